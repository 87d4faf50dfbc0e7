#include "presentation/bodies/person.h"

#include "presentation/bodies/cloth_layout.h"
#include "presentation/bodies/mesh_tools.h"
#include "presentation/bodies/model_db.h"

using HVQVIS::MeshTools;
using HVQVIS::ModelDB;

namespace
{
space::Mesh Dressed(const Attire& attire, Person::Detail detail)
{
    const AvatarParts& looks = attire.likeness.parts;
    const bool hasTattoos = looks._tattoosID != 0 && !looks.IsWoman();
    const Wardrobe::Colours colours = Wardrobe::ColoursOf(attire);
    std::vector<MeshTools::SimpleCombine> parts;
    const auto wear = [&](const space::Object& piece) {
        if (!piece.mesh || !piece.material)
            return;
        const auto own = colours.find(piece.name);
        parts.push_back({piece.mesh.get(), own != colours.end() ? own->second : piece.material->color});
        if (piece.name == "skin" && !hasTattoos)
            parts.back().uv = cloth::kPlain / cloth::kSize;
    };

    for (const std::string& garment : Wardrobe::GarmentsOf(attire))
        for (const auto& piece : ModelDB::Garment(looks._genderID, detail, garment).Children())
            wear(*piece);
    if (attire.IsKit() && attire.number)
        for (const std::string& digit : Wardrobe::DigitsOf(*attire.number))
            for (const auto& piece : ModelDB::Garment(looks._genderID, detail, "Numbers").Children())
                if (piece->name == digit)
                    wear(*piece);
    return MeshTools::MergeMeshes(parts, detail == Person::Detail::Near);
}

std::shared_ptr<space::Material> Fabric(const Attire& attire, Person::Detail detail)
{
    constexpr int kPixels = 512;
    auto fabric = std::make_shared<space::Material>();
    fabric->texture = {Wardrobe::ClothOf(attire), kPixels, kPixels};
    fabric->shading = detail == Person::Detail::Near ? space::Material::Shading::Fine : space::Material::Shading::Plain;
    return fabric;
}
}

Person::Person(const Attire& attire, Detail detail)
    : _attire(attire), _root(ModelDB::Skeleton(attire.likeness.parts._genderID).Clone()), _rig(*_root)
{
    SetDetail(detail);
}

void Person::SetDetail(Detail detail)
{
    space::Object*& wanted = _bodies[static_cast<int>(detail)];
    if (wanted && wanted->on)
        return;
    if (!wanted)
    {
        auto body = std::make_unique<space::Object>("Body");
        body->mesh = space::Share(Dressed(_attire, detail));
        body->material = Fabric(_attire, detail);
        body->on = false;
        body->BindTo(*_root);
        wanted = &_root->Add(std::move(body));
    }
    _head = Head(Joint("MR_Head"), _attire.likeness.parts, detail);
    for (space::Object* body : _bodies)
        if (body)
            body->on = body == wanted;
}
