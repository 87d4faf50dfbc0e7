#include "presentation/bodies/wardrobe.h"

#include "engine/drawing/drawn_pictures.h"
#include "engine/ui/layout/theme.h"
#include "presentation/bodies/cloth_layout.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar_manager.h"

#include <fmt/format.h>

namespace
{
using Trousers = Wardrobe::TrouserType;

constexpr int kReportersClothes = 15;
enum ShoeType { Trainers, Brogues, Loafers };

struct Outfit
{
    enum class Cloth { OfItsType, SuitCloth, TightCloth, Jacket };

    Trousers trousers;
    Cloth cloth = Cloth::OfItsType;
};
using Cloth = Outfit::Cloth;

/// Under a suit's jacket, or with a shirt and tie, an odd beard goes with suit trousers.
Outfit OutfitOf(int clothes, int facialHair)
{
    using enum Wardrobe::TrouserType;
    constexpr Outfit kOutfits[] = {
        {Tracksuit},               // polo shirt
        {Tracksuit},               // track top
        {Shorts},                  // training shirt
        {Tracksuit},               // banded top
        {Tracksuit},               // padded coat
        {Tracksuit},               // hooded top
        {Suit, Cloth::Jacket},     // suit
        {Suit},                    // shirt and tie
        {Suit, Cloth::TightCloth}, // three pieces
        {Tight, Cloth::SuitCloth}, // blazer
        {Suit, Cloth::Jacket},     // club scarf
        {Tight, Cloth::SuitCloth}, // jumper
        {Suit, Cloth::TightCloth}, // roll neck
        {Suit, Cloth::TightCloth}, // waistcoat
        {Suit, Cloth::TightCloth}, // bow tie
        {Suit, Cloth::Jacket},     // reporter
    };
    if ((clothes == 6 || clothes == 7) && facialHair % 2 != 1)
        return {Tight};
    return kOutfits[std::clamp(clothes, 0, kReportersClothes)];
}

ShoeType ShoesWith(Trousers trousers)
{
    return trousers == Trousers::Suit ? Brogues : trousers == Trousers::Tight ? Loafers : Trainers;
}

bool WearsSkirt(const AvatarParts& parts)
{
    return parts.IsWoman() && ShoesWith(OutfitOf(parts._clothesID, 0).trousers) != Trainers;
}

constexpr int kShades = 7;
using Shades = unsigned[kShades];
constexpr Shades kTightTrousers = {0xFFEDB8, 0x1D1D1D, 0x79726E, 0x3A3635, 0x804F3B, 0x2F4E8E, 0x769DEF};
constexpr Shades kSuitTrousers = {0x484848, 0x726B6B, 0xA9A0A0, 0x4F3826, 0x304B74, 0xFBEF9C, 0x8580A9};
constexpr unsigned kTrainingGrey = 0x3F3F3F, kPlainSkirt = 0x2F3648;
constexpr int kHersWithoutJacket[] = {7, 11, 13, 14};
// By shoe type: the upper, the sole, the trim.
constexpr Shades kShoes[3][3] = {
    {{0xFFFFFF, 0x0EA8FF, 0xE0432F, 0x000000, 0x746E6E, 0xFFFFFF, 0xFFFFFF},
     {0xFFFFFF, 0xFFFFFF, 0x434242, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0x685353},
     {0x000000, 0x000000, 0x000000, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF}},
    {{0x82441A, 0xFFA04E, 0x985D29, 0x3D3B39, 0x252322, 0xDB8F43, 0x5C3D1E},
     {0xFFFFFF, 0xFFFFFF, 0x000000, 0x000000, 0x000000, 0x80511D, 0x80511D},
     {}},
    {{0x5C3D1E, 0x988878, 0x575553, 0x222222, 0x222222, 0xA26F82, 0xDBDBDB},
     {0x80511D, 0x80511D, 0x80511D, 0x80511D, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF},
     {0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0x8C8282, 0x8C8282, 0x8C8282, 0x8C8282}},
};

Ink ShadeOf(const Shades& shades, int variable)
{
    return engine::Rgb(variable % kShades < 0 ? 0 : shades[variable % kShades]);
}

Ink ShoeColour(int shoeType, int piece, int variable)
{
    return shoeType >= Trainers && shoeType <= Loafers ? ShadeOf(kShoes[shoeType][piece], variable) : engine::Rgb(0);
}

Ink TrousersOf(const Attire& attire, const Wardrobe::Colours& top)
{
    const AvatarParts& parts = attire.likeness.parts;
    const Outfit outfit = OutfitOf(parts._clothesID, parts._facialHairID);
    if (attire.IsKit())
        return attire.shorts.value_or(top.at("second"));
    if (WearsSkirt(parts))
        return std::ranges::count(kHersWithoutJacket, parts._clothesID) > 0 ? engine::Rgb(kPlainSkirt)
                                                                            : top.at("suitDark");
    if (outfit.cloth == Cloth::Jacket)
        return top.at("suit");
    return Wardrobe::GetTrouserColor(outfit.cloth == Cloth::SuitCloth    ? Trousers::Suit
                                     : outfit.cloth == Cloth::TightCloth ? Trousers::Tight
                                                                         : outfit.trousers,
                                     parts._faceID);
}

void DrawCloth(engine::Easel& easel, std::istream& words)
{
    const int style = ReadWhole(words);
    const Ink first = ReadInk(words);
    const engine::Sheet &kits = engine::Sheet::Get("kits"), &sheet = engine::Sheet::Get("cloth");
    easel.LookAt({{0, 0}, glm::vec2(cloth::kSize)});
    easel.SetColor("first", first);
    easel.SetColor("second", ReadInk(words));
    easel.SetColor("number", Wardrobe::NumberColourOn(first));

    easel.Draw(sheet, "ground");
    if (const std::string pattern = KitColorer::PatternOf(style); style > 0)
        easel.Draw(sheet.Has(pattern) ? sheet : kits, pattern);
    for (int digit = 0; digit < 10; ++digit)
    {
        const glm::vec2 middle = cloth::kDigits + cloth::kDigitSize * glm::vec2(digit + 0.5f, 0.5f);
        easel.Draw(kits, fmt::format("number-{}", digit), engine::Placing::At(middle.x, middle.y, 0.52f));
    }
    easel.Draw(sheet, "arm-tattoo", engine::Placing::Moved(cloth::kArmTattoo.x, cloth::kArmTattoo.y));
    easel.Draw(sheet, "neck-tattoo", engine::Placing::Moved(cloth::kNeckTattoo.x, cloth::kNeckTattoo.y));
}
}

void Wardrobe::Register() { engine::DrawnPictures::AddKind("cloth", DrawCloth); }

std::vector<std::string> Wardrobe::GarmentsOf(const Attire& attire)
{
    constexpr const char *kTrousers[] = {"Tight", "Suit", "Tracksuit", "Shorts"},
                         *kShoeTypes[] = {"Trainers", "Brogues", "Loafers"};
    if (attire.IsKit() && attire.isKeeper)
        return {"KeepersKit", "Gloves", "Trainers"};
    if (attire.IsKit())
        return {attire.likeness.kit > 1 ? "MatchKit" : "TrainingKit", "Hands", "Trainers"};

    const AvatarParts& parts = attire.likeness.parts;
    const TrouserType trousers = BottomsFromClothes(parts._clothesID, parts._facialHairID);
    std::vector<std::string> garments = {fmt::format("Outfit{:02}", parts._clothesID), "Hands",
                                         WearsSkirt(parts) ? "Skirt" : kTrousers[static_cast<int>(trousers)],
                                         WearsSkirt(parts) ? "CourtShoes" : kShoeTypes[ShoesWith(trousers)]};
    if (attire.holdsMicrophone)
        garments.push_back("Microphone");
    return garments;
}

/// A number that doesn't fit a back is left off.
std::vector<std::string> Wardrobe::DigitsOf(int number)
{
    if (number < 0 || number > 99)
        return {};
    if (number < 10)
        return {fmt::format("Kit_Number_C_{}", number)};
    return {fmt::format("Kit_Number_L_{}", number / 10), fmt::format("Kit_Number_R_{}", number % 10)};
}

Wardrobe::Colours Wardrobe::ColoursOf(const Attire& attire)
{
    const AvatarParts& parts = attire.likeness.parts;
    Colours colours = attire.likeness.ClothesColours();
    const int shoes = attire.IsKit() ? Trainers : ShoesWith(BottomsFromClothes(parts._clothesID, parts._facialHairID));
    colours["skin"] = AvatarManager::GetSkinColor(parts._skinColorID);
    colours["trousers"] = TrousersOf(attire, colours);
    if (WearsSkirt(parts))
        return colours;
    colours["shoe"] = GetShoePrimaryColor(shoes, parts._faceID);
    colours["sole"] = GetShoeSecondaryColor(shoes, parts._faceID);
    colours["shoeTrim"] = GetShoeTertiaryColor(shoes, parts._faceID);
    return colours;
}

std::string Wardrobe::ClothOf(const Attire& attire)
{
    if (!attire.IsKit())
        return "cloth:0 FFFFFF FFFFFF";
    const Colours colours = attire.likeness.ClothesColours();
    return fmt::format("cloth:{} {} {}", std::max(attire.likeness.kit - 1, 0), colours.at("first").ToHex(),
                       colours.at("second").ToHex());
}

Wardrobe::TrouserType Wardrobe::BottomsFromClothes(int clothes, int facialHairID)
{
    return OutfitOf(clothes, facialHairID).trousers;
}

Ink Wardrobe::GetTrouserColor(TrouserType trousers, int variable)
{
    if (ShoesWith(trousers) == Trainers)
        return engine::Rgb(kTrainingGrey);
    return ShadeOf(trousers == TrouserType::Tight ? kTightTrousers : kSuitTrousers, variable);
}

Ink Wardrobe::GetShoePrimaryColor(int shoeType, int variable) { return ShoeColour(shoeType, 0, variable); }
Ink Wardrobe::GetShoeSecondaryColor(int shoeType, int variable) { return ShoeColour(shoeType, 1, variable); }
Ink Wardrobe::GetShoeTertiaryColor(int shoeType, int variable) { return ShoeColour(shoeType, 2, variable); }

Ink Wardrobe::NumberColourOn(Ink shirt)
{
    constexpr float kReadable = 3; // large letters need no more
    constexpr Ink kWhite = engine::Rgb(0xFFFFFF), kBlack = engine::Rgb(0x000000);
    return engine::Theme::Contrast(kWhite, shirt) >= kReadable ? kWhite : kBlack;
}
