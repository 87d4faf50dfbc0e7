#include "presentation/people/sitter.h"

#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar_manager.h"

#include <fmt/format.h>

using engine::Placing;
using engine::Rgb;

namespace
{
struct Eyes
{
    float apart, size; // from the middle of the face
};
constexpr Eyes kEyes[AvatarManager::kEyesCount] = {
    {8, 1}, {8.3f, 0.96f}, {8, 1}, {7.8f, 0.95f}, {8.1f, 1.08f}, {7.7f, 0.98f}, {8.2f, 1.03f}, {7.9f, 1.04f},
};
constexpr float kEyeLevel = 47;
}

/// Old faces are the young ones with the years drawn in, and some have grown heavier.
const Sitter::Face& Sitter::FaceOf(const AvatarParts& parts)
{
    // The men's faces 3, 6 and 13 have to suit East Asia.
    static constexpr Face kMen[] = {
        // head, ears, eyes, brows, nose, mouth, marks
        {0, 0, 0, 0, 0, 1, 0}, {1, 0, 1, 2, 1, 0, 3}, {3, 1, 0, 4, 3, 6, 1}, {2, 2, 2, 2, 6, 0, 0},
        {5, 2, 1, 3, 4, 3, 0}, {2, 0, 3, 0, 4, 5, 2}, {3, 0, 2, 1, 2, 1, 0}, {4, 1, 0, 5, 5, 2, 1},
        {1, 2, 3, 6, 0, 1, 0}, {6, 2, 1, 1, 2, 4, 0}, {4, 0, 1, 1, 5, 5, 5}, {0, 1, 0, 5, 4, 2, 4},
        {3, 2, 1, 6, 0, 3, 5}, {0, 0, 2, 3, 3, 6, 0}, {5, 0, 0, 2, 5, 0, 2}, {2, 1, 3, 4, 1, 4, 1},
        {6, 0, 3, 0, 0, 1, 0}, {1, 1, 1, 6, 1, 4, 3}, {4, 1, 0, 4, 4, 0, 0}, {2, 0, 2, 2, 6, 0, 0},
        {5, 0, 1, 3, 5, 2, 5}, {2, 1, 3, 6, 4, 5, 0}, {0, 0, 2, 1, 2, 1, 0}, {4, 1, 3, 5, 5, 6, 4},
        {1, 0, 0, 6, 0, 3, 0}, {6, 1, 1, 2, 2, 0, 3}, {3, 1, 1, 1, 5, 1, 5}, {6, 2, 0, 5, 4, 2, 0},
        {0, 1, 3, 6, 0, 4, 0}, {6, 0, 2, 3, 3, 6, 0}, {5, 1, 0, 0, 5, 0, 0}, {2, 1, 1, 4, 1, 1, 4},
    };
    static constexpr Face kWomen[] = {
        {7, 2, 0, 7, 7, 5, 0}, {8, 2, 1, 7, 6, 3, 0}, {2, 2, 0, 4, 7, 5, 1}, {7, 2, 2, 7, 6, 3, 0},
        {8, 2, 1, 4, 0, 5, 2}, {0, 2, 3, 7, 2, 5, 0}, {7, 2, 0, 4, 3, 3, 4}, {3, 2, 1, 7, 7, 1, 1},
    };
    const int face = AvatarManager::GetFace(parts._faceID, parts._genderID, parts._ageID).value_or(0);
    return parts.IsWoman() ? kWomen[face % std::size(kWomen)] : kMen[face];
}

std::string Sitter::HairOf(const AvatarParts& parts)
{
    const int style = AvatarManager::GetHair(parts._hairStyleID, parts._genderID).value_or(0);
    return fmt::format("{}-{}", parts.IsWoman() ? "woman" : "man", style);
}

Ink Sitter::SheenOf(Ink hair)
{
    return Lightness(hair) > 0.8f ? Shaded(hair, 0.14f)
                                  : Blend(hair, Rgb(0xFFE9D2), Lightness(hair) > 0.5f ? 0.36f : 0.15f);
}

std::string Sitter::Expression::Words() const
{
    return fmt::format("{} {:d} {}", mouth, eyesShut, static_cast<int>(mood));
}

Sitter::Expression Sitter::Expression::Read(std::istream& words)
{
    return {ReadWhole(words), ReadWhole(words) != 0, Mood(ReadWhole(words))};
}

Sitter::Sitter(engine::Easel& easel, const Likeness& likeness) : _easel(easel), _likeness(likeness) { MixColours(); }

void Sitter::MixColours()
{
    const Ink skin = AvatarManager::GetSkinColor(_parts._skinColorID);
    const Ink hair = AvatarManager::GetHairColor(_parts._hairColorID);
    const auto deepened = [&](float share) {
        return Ink{skin.r * (1 - share * 0.7f), skin.g * (1 - share), skin.b * (1 - share * 1.1f), 1};
    };
    const bool fairHair = Lightness(hair) > 0.5f, darkSkin = Lightness(skin) < 0.5f;
    const Ink lip = Blend(deepened(0.2f), Rgb(0xC93A52), _parts.IsWoman() ? 0.6f : 0.13f);

    const std::pair<const char*, Ink> palette[] = {
        {"skin", skin},
        {"skinShade", deepened(darkSkin ? 0.24f : 0.16f)},
        {"skinLine", deepened(darkSkin ? 0.55f : 0.36f)},
        {"lip", lip},
        {"mouth", Rgb(darkSkin ? 0x40191A : 0x7A3430)},
        {"blush", Rgb(darkSkin ? 0xC9503F : 0xFF6B6B)},
        {"iris", AvatarManager::GetEyeColor(_parts._eyesID)},
        {"hair", hair},
        {"hairDark", {hair.r * 0.85f, hair.g * 0.8f, hair.b * 0.77f, 1}},
        {"hairLight", SheenOf(hair)},
        {"brow", Shaded(hair, fairHair ? 0.3f : 0.2f)},
    };
    for (const auto& [swatch, colour] : palette)
        _easel.SetColor(swatch, colour);
    for (const auto& [swatch, colour] : _likeness.ClothesColours())
        _easel.SetColor(swatch, colour);
}

void Sitter::DrawFacePart(std::string_view kind, int number, const Placing& placing)
{
    _easel.Draw(_faces, fmt::format("{}-{}", kind, number), placing);
}

void Sitter::DrawBust()
{
    if (_hair.Has(_hairStyle + "-behind"))
        _easel.Draw(_hair, _hairStyle + "-behind");
    DrawBody();
    DrawHead();
    _easel.Draw(_hair, _hairStyle);
}

void Sitter::DrawBody()
{
    const float breadth = _parts.IsWoman() ? 0.88f : 1.07f;
    const Placing build = Placing::Scaled({breadth, 1}, {50, 0});
    _easel.Draw(_faces, "neck", build);
    if (_parts._tattoosID != 0 && !_parts.IsWoman())
        _easel.Draw(_faces, "tattoo");
    if (_likeness.kit != Likeness::kOwnClothes)
        return DrawKit(build);
    const std::string hers = fmt::format("hers-{}", _parts._clothesID);
    _easel.Draw(_clothes, _parts.IsWoman() && _clothes.Has(hers) ? hers : fmt::format("clothes-{}", _parts._clothesID),
                build);
}

void Sitter::DrawKit(const Placing& build)
{
    const int cut = std::clamp(_likeness.kit, 0, 2);
    const auto shirt = [&] { _easel.Draw(_clothes, fmt::format("kit-{}", cut), build); };
    shirt();
    if (cut == 2)
        _easel.Within(shirt, [&] { _easel.Draw(_clothes, KitColorer::PatternOf(_likeness.kit - 1), build); });
    if (cut > 0)
        _easel.Draw(_clothes, fmt::format("trim-{}", cut), build);
}

void Sitter::DrawHead()
{
    const auto head = [&] { DrawFacePart("head", _face.head); };
    const auto shade = [&] { _easel.Draw(_faces, "shade"); };
    DrawFacePart("ears", _face.ears);
    if (WearsEarrings(_parts))
        _easel.Draw(_faces, "earrings");
    head();
    _easel.Within(head, [&] {
        shade();
        DrawFacePart("head", _face.head, Placing::Moved(-2.2f, -0.6f));
        _easel.Within([&] { _easel.Draw(_hair, _hairStyle, Placing::Moved(0, 1.3f)); }, shade);
    });

    DrawComplexion();
    if (const auto beard = AvatarManager::GetFacialHair(_parts._facialHairID, _parts._genderID))
    {
        constexpr int kFullBeards = 3;
        const float thickness = *beard < kFullBeards ? 1.03f : 1;
        _easel.Within(
            [&] {
                DrawFacePart("head", _face.head, Placing::Scaled({thickness, thickness}, {50, 40}));
            },
            [&] { DrawFacePart("beard", *beard); });
        if (_faces.Has(fmt::format("chin-{}", *beard)))
            DrawFacePart("chin", *beard);
    }
    DrawFacePart("nose", _face.nose);
}

void Sitter::DrawComplexion()
{
    _easel.Draw(_faces, "cheeks");
    DrawFacePart("marks", _face.marks);
    if (_parts._ageID == 1)
        _easel.Draw(_faces, _parts.IsWoman() ? "lines-soft" : fmt::format("lines-{}", _parts._faceID % 4));
}

void Sitter::PaintFace(Expression expression)
{
    _easel.Draw(_faces, "bare-skin");
    _easel.Draw(_faces, "modelling");
    DrawComplexion();
    if (const auto beard = AvatarManager::GetFacialHair(_parts._facialHairID, _parts._genderID))
        for (const char* kind : {"beard", "chin"})
            if (_faces.Has(fmt::format("{}-{}", kind, *beard)))
                DrawFacePart(kind, *beard);
    _easel.Within([&] { _easel.Draw(_hair, _hairStyle, Placing::Moved(0, 1.3f)); },
                  [&] { _easel.Draw(_faces, "brow-shade"); });
    DrawExpression(expression);
    _easel.Draw(_hair, _hairStyle);
}

/// A part of a style that is shaved, and so only painted, has a view in profile.
void Sitter::PaintBackOfHead()
{
    _easel.Draw(_faces, "bare-skin");
    for (const engine::Sheet::Part* use : _hair.GetPart(_hairStyle).parts)
        if (_hair.Has(use->uses + "-profile"))
            _easel.Draw(_hair, use->uses + "-profile");
}

void Sitter::DrawEye(float side, bool shut)
{
    const Eyes& eyes = kEyes[_parts._eyesID];
    const float middle = 50 + side * eyes.apart;
    const Placing eye = Placing::At(middle, kEyeLevel, eyes.size) * Placing::Scaled({-side, 1});
    if (shut)
        return _easel.Draw(_faces, "eye-shut", eye);
    const auto opening = [&] { DrawFacePart("eye", _face.eyes, eye); };
    opening();
    _easel.Within(opening,
                  [&] { _easel.Draw(_faces, "iris", Placing::At(middle - side * 0.2f, kEyeLevel - 0.3f, eyes.size)); });
    DrawFacePart("lid", _face.eyes, eye);
    if (_parts.IsWoman())
        _easel.Draw(_faces, "lashes", eye);
}

/// Only the smile is his own.
void Sitter::DrawMouth(Expression expression)
{
    constexpr const char* kSpeaking[] = {"speaks", "says", "snaps"}; // by mood
    const bool isCross = expression.mood == Mood::Cross;
    if (expression.mouth != 0)
        DrawFacePart(kSpeaking[static_cast<int>(expression.mood)], expression.mouth);
    else if (expression.mood == Mood::Pleased)
        DrawFacePart("mouth", _face.mouth);
    else
        _easel.Draw(_faces, fmt::format("{}-{}", _parts.IsWoman() ? "lips" : "mouth", isCross ? "cross" : "level"));
}

void Sitter::DrawFeatures(Expression expression)
{
    DrawExpression(expression);
    DrawGlasses();
}

void Sitter::DrawExpression(Expression expression)
{
    DrawMouth(expression);
    DrawEye(-1, expression.eyesShut);
    DrawEye(1, expression.eyesShut);
    if (expression.mood == Mood::Cross)
        _easel.Draw(_faces, "brows-cross");
    else
        DrawFacePart("brows", _face.brows, Placing::Moved(0, expression.mouth == 0 ? 0 : -0.6f));
}

void Sitter::DrawGlasses()
{
    if (const auto glasses = AvatarManager::GetAccessory(_parts._accessoryID))
        DrawFacePart("glasses", *glasses);
}
