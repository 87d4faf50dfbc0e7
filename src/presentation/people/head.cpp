#include "presentation/people/head.h"

#include "engine/drawing/drawn_pictures.h"
#include "engine/space/model.h"
#include "presentation/people/avatar_manager.h"
#include "presentation/people/head_measures.h"

#include <fmt/format.h>

namespace
{
constexpr Ink kBleach = engine::Rgb(0xE6CB8A);
constexpr std::size_t kMostHeadModels = 24;

/// None when the file has no such part. Files are read when first needed, and forgotten once there are many.
space::SharedMesh HeadPart(const std::string& file, std::string_view part)
{
    static std::map<std::string, space::Model> s_models;
    if (!s_models.contains(file))
    {
        if (s_models.size() >= kMostHeadModels)
            s_models.clear();
        s_models.emplace(file, space::Model::Load("3DAssets/Heads/" + file));
    }
    const space::Object* found = s_models.at(file).root->Find(part);
    return found ? found->mesh : nullptr;
}

void HangPart(space::Object& head, const char* name, space::SharedMesh mesh, std::shared_ptr<space::Material> material)
{
    if (!mesh)
        return;
    space::Object& part = head.Add(name);
    part.mesh = std::move(mesh);
    part.material = std::move(material);
}

std::shared_ptr<space::Material> Finely(space::Material material, float gloss)
{
    material.shading = space::Material::Shading::Fine;
    material.gloss = gloss;
    return std::make_shared<space::Material>(std::move(material));
}

/// Clothes don't show on a head, so those who differ only in them share their pictures.
int SeedAboveNeck(AvatarParts parts)
{
    parts._clothesID = parts._tattoosID = 0;
    return parts.Seed();
}

void PaintFace(engine::Easel& easel, std::istream& words)
{
    const Likeness likeness{AvatarParts::FromSeed(ReadWhole(words)), Likeness::kOwnClothes, {}};
    const bool isFar = ReadWhole(words) != 0;
    easel.LookAt(head_measures::kFaceView);
    Sitter sitter(easel, likeness);
    sitter.PaintFace(Sitter::Expression::Read(words));
    if (isFar)
        sitter.DrawGlasses();
}

void PaintProfile(engine::Easel& easel, std::istream& words)
{
    easel.LookAt(head_measures::kProfileView);
    Sitter(easel, {AvatarParts::FromSeed(ReadWhole(words)), Likeness::kOwnClothes, {}}).PaintBackOfHead();
}
}

void Head::Register()
{
    engine::DrawnPictures::AddKind("face", PaintFace);
    engine::DrawnPictures::AddKind("back-of-head", PaintProfile);
}

Head::Head(space::Object& joint, const AvatarParts& parts, Detail detail) : _parts(parts), _detail(detail)
{
    auto head = std::make_unique<space::Object>("Head");
    const Ink skin = AvatarManager::GetSkinColor(parts._skinColorID);
    const Ink hair = AvatarManager::GetHairColor(parts._hairColorID);
    const std::string style = Sitter::HairOf(parts);
    const auto face = detail == Detail::Far ? std::make_shared<space::Material>() : Finely({}, 0.08f);
    if (detail == Detail::Far)
    {
        HangPart(*head, "Face", HeadPart("far", "front"), face);
        HangPart(*head, "Hair", HeadPart("far", style),
                 std::make_shared<space::Material>(space::Material{.dyes = {{hair, skin, kBleach}}}));
    }
    else
    {
        const Sitter::Face& own = Sitter::FaceOf(parts);
        const std::string shape = fmt::format("head-{}", own.head);
        const auto locks = Finely({.dyes = {{hair, Sitter::SheenOf(hair), kBleach}}}, 0.22f), trim = Finely({}, 0.5f);
        const space::Texture profile{fmt::format("back-of-head:{}", SeedAboveNeck(parts)), 96, 144};
        HangPart(*head, "Face", HeadPart(shape, "front"), face);
        HangPart(*head, "Nose", HeadPart("features", fmt::format("nose-{}", own.nose)), face);
        HangPart(*head, "Back", HeadPart(shape, "back"), Finely({.texture = profile}, face->gloss));
        HangPart(*head, "Ears", HeadPart("features", fmt::format("ears-{}", own.ears)), Finely({.color = skin}, 0));
        HangPart(*head, "Hair", HeadPart(style, "hair"), locks);
        HangPart(*head, "Band", HeadPart(style, "band"), trim);
        if (const auto beard = AvatarManager::GetFacialHair(parts._facialHairID, parts._genderID))
            HangPart(*head, "Beard", HeadPart(shape, fmt::format("beard-{}", *beard)), locks);
        if (const auto glasses = AvatarManager::GetAccessory(parts._accessoryID))
            HangPart(*head, "Glasses", HeadPart("features", fmt::format("glasses-{}", *glasses)), trim);
        if (Sitter::WearsEarrings(parts))
            HangPart(*head, "Earrings", HeadPart("features", "earrings"), trim);
    }
    head->Get("Face"); // throws when the model is damaged

    if (const space::Object* former = joint.Find("Head"); former && former->Parent() == &joint)
        joint.Take(*former);
    joint.Add(std::move(head));
    _face = face.get();
    Show({.mood = detail == Detail::Far ? Sitter::Mood::Neutral : Sitter::Mood::Pleased});
}

void Head::Show(Sitter::Expression expression)
{
    const bool isFar = _detail == Detail::Far;
    const glm::ivec2 pixels = head_measures::kFaceView.Size() * (isFar ? 2.0f : 8.0f);
    _face->texture = {fmt::format("face:{} {:d} {}", SeedAboveNeck(_parts), isFar, expression.Words()), pixels.x,
                      pixels.y};
}
