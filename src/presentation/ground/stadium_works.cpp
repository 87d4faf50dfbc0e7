/*
 * Sets building works behind the stands of a ground: for each of the four sides it finds how far
 * back and how high the stand reaches, then puts scaffolds, hoardings, a yard and a crane there.
 * MakeStadiumWorks measures through Skyline::HeightAt and clones its pieces from the fittings. Its
 * children follow kStadiumSides, which keeps the order of SideName, so what SideThatGrows returns
 * can index them.
 */
#include "presentation/ground/stadium_works.h"

#include <algorithm>

namespace
{
constexpr float kFitting = 6;      // how long a piece of hoarding or scaffold is, and how high the scaffold
constexpr float kCraneHeight = 30; // as it is modelled

struct StadiumSide
{
    float heading; // of one who stands outside and faces it
    float pitchEnds, halfLength;
};
constexpr StadiumSide kStadiumSides[] = {{90, 42, 42}, {180, 60, 30}, {0, 60, 30}, {270, 42, 42}};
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
        // Goes outwards a metre at a time; the last row where both probes find more than 2 becomes
        // the back. With no stand, the works keep to pitchEnds and to one tier.
        float back = side.pitchEnds, height = kFitting;
        for (float out = side.pitchEnds; out < std::abs(dot(facing * space::kAhead, reach)); ++out)
            if (const float here = std::min(heightAt(-kFitting, out), heightAt(kFitting, out)); here > 2)
                back = out, height = std::max(height, here);

        std::vector<space::Instance> scaffolds, hoardings;
        for (float x = kFitting / 2 - side.halfLength; x < side.halfLength; x += kFitting)
        {
            hoardings.push_back({.position = {x, 0, -back - 9}});
            // The lowest tier is always set, and another follows while its top stays below the
            // stand's height: 20 gives tiers at 0, 6 and 12.
            for (float y = 0; y == 0 || y + kFitting < height; y += kFitting)
                scaffolds.push_back({.position = {x, y, -back}});
        }
        space::Object& fences = works->Add("Side", {.rotation = facing});
        AddCopies(fences, fittings.Get("Scaffold"), std::move(scaffolds));
        AddCopies(fences, fittings.Get("Hoarding"), std::move(hoardings));
        fences.Add(fittings.Get("BuildersYard").Clone()).place.position = {10, 0, -back - 5};
        // A stand 10 high gives a scale of (12 + 18) / 30 = 1, and one 20 high gives 1.4.
        fences.Add(fittings.Get("Crane").Clone()).place = {
            {-side.halfLength / 2, 0, -back - 5}, space::Turned(50), glm::vec3((height * 1.2f + 18) / kCraneHeight)};
    }
    return works;
}

std::size_t SideThatGrows(int stadium, std::size_t seating)
{
    // A stadium past the end of the table, or a negative one once converted, takes the last row.
    // Seating isn't clamped and must be below 4.
    return kSidesThatGrow[std::min<std::size_t>(stadium, std::size(kSidesThatGrow) - 1)][seating];
}
