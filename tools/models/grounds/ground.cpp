// Puts a ground together, under the names by which the game knows its pieces.
#include "tools/models/grounds/lighting.h"

namespace grounds
{
namespace
{
using space::Material;

struct Materials
{
    static std::shared_ptr<Material> Unlit(Material material)
    {
        material.shading = Material::Shading::Unlit;
        return std::make_shared<Material>(std::move(material));
    }

    static constexpr std::array<Color, 3> kDyes{Rgb(0x2F6FD0), Rgb(0xF2F2F2), Rgb(0xF2F2F2)};

    // What hides most is drawn first, beginning with the crowd.
    using Shared = std::shared_ptr<Material>;
    Shared trim = Unlit({.name = "seat colours", .dyes = kDyes});
    Shared flags =
        Unlit({.name = "flags", .dyes = kDyes, .twoSided = true, .sway = {0.3f, 0.05f, 0}, .swaysPerSecond = 1.1f});
    Shared adverts = Unlit({.name = "adverts", .texture = {"grounds/boards", 384, 1920}});
    Shared seats = Unlit({.name = "seats", .dyes = kDyes, .texture = {"grounds/seat", 32, 32, true}, .order = 1});
    Shared grass = Unlit({.name = "grass", .texture = {"grounds/grass", 256, 256, true}, .order = 1});
    Shared paint = Unlit({.name = "paint", .order = 2});
    Shared land = Unlit({.name = "land", .order = 3});
    Shared sky = Unlit({.name = "sky", .inHaze = false, .order = 4});
    Shared shadows = Unlit({.name = "shadows", .blend = Material::Blend::Glass, .twoSided = true, .order = -1});
    Shared halos = Unlit({.name = "halos", .blend = Material::Blend::Glow, .twoSided = true, .inHaze = false});
};

/// Without what need not be stored once the light is painted in.
Mesh Stripped(Mesh mesh, const Material& material)
{
    for (space::Vertex& vertex : mesh.vertices)
    {
        vertex.normal = kUp;
        if (material.texture.picture.empty())
            vertex.uv = {};
    }
    return mesh;
}

space::Object& HandOver(Lot& lot, space::Object& part, const Lighting& lighting, const Materials& materials)
{
    lighting.PaintInto(lot.painted, false);
    lighting.PaintInto(lot.grass, false);
    for (Mesh* dyed : {&lot.dyed, &lot.seats, &lot.flags})
        lighting.PaintInto(*dyed, true);
    const auto add = [&](const char* name, Mesh& mesh, const std::shared_ptr<Material>& material) {
        if (!mesh.vertices.empty())
            part.Add(name, Stripped(std::move(mesh), *material), material);
    };
    add("Painted", lot.painted.Add(lot.shining), part.name == "Surroundings" ? materials.land : materials.paint);
    add("Grass", lot.grass, materials.grass);
    add("Trim", lot.dyed, materials.trim);
    add("Seats", lot.seats, materials.seats);
    add("Flags", lot.flags, materials.flags);
    add("Adverts", lot.adverts, materials.adverts);
    add("Shadows", lot.shadows, materials.shadows);
    add("Halos", lot.halos, materials.halos);
    return part;
}

/// A marker's scale is the light that falls on whoever sits there.
void MarkSeats(space::Object& placer, const std::vector<SeatBlock>& blocks, const Lighting& lighting)
{
    constexpr vec3 kGlowOfFaces{1.08f, 1, 0.9f}; // a crowd in full shade would look grey
    for (const SeatBlock& block : blocks)
    {
        space::Object& row = placer.Add("Crowd_" + std::to_string(placer.Children().size()));
        const vec3 facing = glm::normalize(glm::normalize(glm::cross(kUp, block.frontRight - block.frontLeft)) + kUp);
        for (const auto& [name, at] : {std::pair("BL", block.frontLeft),
                                       {"BR", block.frontRight},
                                       {"TL", block.backLeft},
                                       {"TR", block.backRight}})
            row.Add(name, {.position = at, .scale = glm::mix(lighting.On(at + kUp, facing), kGlowOfFaces, 0.4f)});
    }
}
}

space::Model MakeGround(GroundScene scene)
{
    Site site{scene};
    LayPitch(site);
    FurnishPitch(site);
    BuildStands(site);
    const Mesh solid =
        site.stands.painted; // a mast is too thin to be seen by the sun, and its lamps alone look like dirt
    RaiseFloodlights(site);
    BuildSurroundings(site);

    const Lighting lighting(scene, solid);
    const Materials materials;
    space::Model model;
    space::Object& root = *model.root;
    root.name = scene.Name();
    HandOver(site.pitch, root.Add("Pitch"), lighting, materials);
    MarkSeats(HandOver(site.stands, root.Add("Stands"), lighting, materials).Add("CrowdPlacer"), site.blocks, lighting);
    HandOver(site.surroundings, root.Add("Surroundings"), lighting, materials);
    root.Add("Sky", Stripped(Sky(scene), *materials.sky), materials.sky);

    // In front of every roof, so that the play looks the same in all grounds.
    root.Add("TVCameraLocator", {{43, 18, 0}});
    root.Add("Waypoint", {{kTunnelX, 0, -53.5f}}).Add("Tunnel", {{0, 0, -3.5f}});
    return model;
}
}
