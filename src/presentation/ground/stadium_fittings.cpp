/*
 * Fits building works and a shadow to a stadium of whatever shape, by sampling the Skyline of its
 * stands. MakeStadiumWorks makes one child for each entry of kStadiumSides, in that order, and
 * SideThatGrows answers with an index into the same order. The caller can so switch on the works
 * of just the sides being built.
 */
#include "presentation/ground/stadium_fittings.h"

#include "engine/space/shapes.h"
#include "presentation/ground/campus_plan.h"

#include <algorithm>

namespace
{
constexpr float kFitting = 6;      // how long a piece of hoarding or scaffold is, and how high the scaffold
constexpr float kCraneHeight = 30; // as it is modelled

struct StadiumSide
{
    // In a side's own frame, x runs along the stand and negative z leads away from the pitch.
    float heading; // of one who stands outside and faces it
    float pitchEnds, halfLength;
};
constexpr StadiumSide kStadiumSides[] = {{90, 42, 42}, {180, 60, 30}, {0, 60, 30}, {270, 42, 42}};
// These are indexes into kStadiumSides, so the two have to keep the same order. A row of
// kSidesThatGrow is a stadium's model and a column the seating it grows from; a side may come
// twice in a row, as kNorth does in the fourth.
enum SideName { kOpposite, kNorth, kSouth, kMain };
// clang-format off
constexpr SideName kSidesThatGrow[][4] = {
    {kOpposite, kNorth, kSouth,    kMain},
    {kOpposite, kMain,  kSouth,    kNorth},
    {kNorth,    kSouth, kOpposite, kMain},
    {kNorth,    kSouth, kOpposite, kNorth},
    {kNorth,    kSouth, kMain,     kOpposite},
};
// clang-format on

void AddCopies(space::Object& parent, space::Object& fitting, std::vector<space::Instance> copies)
{
    // The parts of the clone share one list of positions, so many copies of a fitting cost one
    // object.
    const auto shared = std::make_shared<const std::vector<space::Instance>>(std::move(copies));
    parent.Add(fitting.Clone()).ForEach([&](space::Object& part) { part.instances = shared; });
}
}

std::unique_ptr<space::Object> MakeStadiumWorks(space::Object& fittings, const Skyline& stands, glm::vec3 reach)
{
    auto works = std::make_unique<space::Object>("ConstructionFences");
    for (const StadiumSide& side : kStadiumSides)
    {
        const glm::quat facing = space::Turned(side.heading);
        const auto heightAt = [&](float along, float out) {
            const glm::vec3 point = facing * glm::vec3(along, 0, -out);
            return stands.HeightAt({point.x, point.z});
        };
        float back = side.pitchEnds, height = kFitting;
        // Walks outwards a metre at a time and keeps the last spot where something over 2 metres
        // stands. Taking the lower of two samples 12 metres apart passes over a lone mast. With no
        // stand the works stay at the pitch's end, 6 high.
        for (float out = side.pitchEnds; out < std::abs(dot(facing * space::kAhead, reach)); ++out)
            if (const float here = std::min(heightAt(-kFitting, out), heightAt(kFitting, out)); here > 2)
                back = out, height = std::max(height, here);

        std::vector<space::Instance> scaffolds, hoardings;
        for (float x = kFitting / 2 - side.halfLength; x < side.halfLength; x += kFitting)
        {
            hoardings.push_back({.position = {x, 0, -back - 9}});
            // The first lift goes up whatever the height. A stand 20 high gets three, at 0, 6 and
            // 12, which reach 18.
            for (float y = 0; y == 0 || y + kFitting < height; y += kFitting)
                scaffolds.push_back({.position = {x, y, -back}});
        }
        space::Object& fences = works->Add("Side", {.rotation = facing});
        AddCopies(fences, fittings.Get("Scaffold"), std::move(scaffolds));
        AddCopies(fences, fittings.Get("Hoarding"), std::move(hoardings));
        fences.Add(fittings.Get("BuildersYard").Clone()).place.position = {10, 0, -back - 5};
        // The crane outgrows the stand: at a height of 20 it is scaled by (24 + 18) / 30 = 1.4,
        // which makes it 42 high.
        fences.Add(fittings.Get("Crane").Clone()).place = {
            {-side.halfLength / 2, 0, -back - 5}, space::Turned(50), glm::vec3((height * 1.2f + 18) / kCraneHeight)};
    }
    return works;
}

std::unique_ptr<space::Object> MakeStadiumShadow(const Skyline& stands, glm::vec3 reach)
{
    constexpr int kPatches = 44;
    constexpr float kDarkest = 0.38f, kStep = 4, kSoftness = 3.5f;
    // The sheet reaches out beyond the stands by their own height on each side. perMetre is how
    // far the way to the sun moves sideways for each metre it climbs.
    const glm::vec3 half(reach.x + reach.y, 0, reach.z + reach.y), perMetre = campus::kToSun / campus::kToSun.y;
    space::Mesh shadow = space::Surface(kPatches, kPatches, [&](float u, float v) {
        return glm::vec3(half.x * (2 * u - 1), 0.2f, half.z * (1 - 2 * v));
    });
    for (space::Vertex& vertex : shadow.vertices)
    {
        float hidden = 0; // a mast hides the sun for a step of the way there, a stand for many
        // Climbs from the vertex towards the sun in steps of 4 metres and compares heights at the
        // middle of each step. One hidden step gives 0.38 / 3.5, about 0.11 of darkness, and from
        // four on it is the full 0.38.
        for (float y = 0; y < stands.Highest() && hidden < kSoftness; y += kStep)
            hidden += stands.HeightAt({vertex.position.x + perMetre.x * y, vertex.position.z + perMetre.z * y}) > y + 2;
        vertex.color = space::Packed({0.04f, 0.08f, 0.2f, kDarkest * std::min(hidden / kSoftness, 1.0f)});
    }
    auto object = std::make_unique<space::Object>("Shadow");
    object->mesh = space::Share(std::move(shadow));
    // Skyline passes over what isn't Solid, so the shadow doesn't lift the camera's floor.
    object->material = std::make_shared<space::Material>(
        space::Material{.blend = space::Material::Blend::Glass, .shading = space::Material::Shading::Unlit});
    return object;
}

std::size_t SideThatGrows(int stadium, std::size_t seating)
{
    // Stadiums past the last row use that row. Seating isn't limited, and has to be below 4.
    // Stadium 2 with seating 2 gives kOpposite, which is side 0.
    return kSidesThatGrow[std::min<std::size_t>(stadium, std::size(kSidesThatGrow) - 1)][seating];
}
