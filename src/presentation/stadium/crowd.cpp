#include "presentation/stadium/crowd.h"

#include "engine/core/numbers.h"
#include "engine/space/shapes.h"
#include "presentation/stadium/crowd_placer.h"

#include <cmath>

namespace
{
using Instances = std::vector<space::Instance>;

constexpr int kSectors = 12;
constexpr float kBeatsPerSecond = 3, kCheersPerSecond = 4.5f;

float HeadingOf(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }
space::SharedInstances Shared(Instances instances) { return std::make_shared<const Instances>(std::move(instances)); }

/// From the first seat to the right, as seen from the pitch. It leans back a little, for the cameras above.
space::SharedMesh RunOfSeats(float height)
{
    constexpr float kLean = 0.25f, kMargin = 0.05f; // below the strip above, whose feet would show in a blurred picture
    const float left = xSpacing / 2, right = left - kSeatsInARun * xSpacing, top = height * (1 - kMargin);
    space::Mesh run = space::Face({{left, top, -kLean * top}, {right, top, -kLean * top}, {right, 0, 0}, {left, 0, 0}});
    for (space::Vertex& vertex : run.vertices)
    {
        vertex.uv = {vertex.uv.x * kSeatsInARun / CrowdPicture::kPlaces,
                     std::lerp(kMargin, 0.98f, vertex.uv.y) / CrowdPicture::kStrips};
        vertex.Sway(1);
    }
    return space::Share(std::move(run));
}

/// On a stick, in three bands: the first colour, the second and white.
space::SharedMesh WavedFlag()
{
    constexpr engine::Color kBands[] = {{1, 0, 0}, {0, 1, 0}, {1, 0, 0}};
    space::Mesh flag =
        space::Face({{0.02f, 2.7f, 0}, {-0.02f, 2.7f, 0}, {-0.02f, 1, 0}, {0.02f, 1, 0}}).Paint({0, 0, 1});
    for (int band = 0; band < 3; ++band)
        flag.Add(space::Surface(2, 1,
                                [&](float u, float v) {
                                    return glm::vec3(-1.15f * u, 2.7f - (band + v) * 0.26f - 0.18f * u * u, 0.1f);
                                }),
                 {}, kBands[band]);
    for (space::Vertex& vertex : flag.vertices)
        vertex.Sway((vertex.position.y - 1) / 1.7f, -vertex.position.x * 0.2f);
    return space::Share(std::move(flag));
}

space::Instance InSeat(const SeatRow& row, int seat, engine::RandomStream& chance)
{
    const glm::vec3 light = glm::mix(row.lightAtFirst, row.lightAtLast, (seat + 0.5f) / row.seats);
    const bool runsToTheRight = glm::cross(row.facing, row.step).y < 0;
    return {.position = row.first + row.step * static_cast<float>(seat),
            .heading = HeadingOf(row.facing),
            .scale = {runsToTheRight ? 1 : -1, 1, 1},
            .lag = chance.Real(0, 1),
            .color = space::Packed({light.r, light.g, light.b}),
            .secondColor = space::Packed({light.r, light.g, light.b})};
}

void AddRuns(const SeatRow& row, Instances& runs, engine::RandomStream& chance)
{
    for (int seat = 0; seat < row.seats; seat += kSeatsInARun)
    {
        const int left = row.seats - seat;
        const int start =
            left < kSeatsInARun ? CrowdPicture::kSeats - left : chance.Between(0, CrowdPicture::kSeats - kSeatsInARun);
        runs.emplace_back(InSeat(row, seat, chance)).uvShift = {
            static_cast<float>(start) / CrowdPicture::kPlaces,
            static_cast<float>(chance.Below(0, CrowdPicture::kStrips)) / CrowdPicture::kStrips};
    }
}
}

Crowd::Crowd(const space::Object& placer, float density, int graphicsLevel)
    : picture{density, graphicsLevel}, _seated(RunOfSeats(picture.Height())),
      _standing(RunOfSeats(CrowdPicture{.cheering = true}.Height())), _flag(WavedFlag())
{
    CrowdPlacer rules(density, graphicsLevel);
    engine::RandomStream chance;
    Instances sectors[kSectors], flags, halfOfFlags;
    for (const SeatRow& row : rules.RowsOf(placer))
    {
        AddRuns(row,
                sectors[std::clamp(engine::Truncate((HeadingOf(row.first) + 180) * kSectors / 360), 0, kSectors - 1)],
                chance);
        for (int seat = 0; seat < row.seats; ++seat)
            if (const auto spectator = rules.Seat(row.first.y);
                spectator && spectator->kind == Spectator::Kind::FlagWaving)
            {
                flags.push_back(InSeat(row, seat, chance));
                flags.back().scale *= chance.Real(0.75f, 1);
                if (flags.size() % 2 == 1)
                    halfOfFlags.push_back(flags.back());
            }
    }
    for (Instances& runs : sectors)
        if (!runs.empty())
            _sectors.push_back(Shared(std::move(runs)));
    _flags = Shared(std::move(flags));
    _halfOfFlags = Shared(std::move(halfOfFlags));
}

void Crowd::AddTo(space::Shot& shot) const
{
    if (!shown)
        return;
    const bool cheering = picture.cheering;
    space::Material people{.name = "crowd",
                           .blend = space::Material::Blend::CutOut,
                           .shading = space::Material::Shading::Unlit,
                           .twoSided = true,
                           .lift = {0, cheering ? 0.03f : 0, 0},
                           .sway = cheering ? glm::vec3(0.02f, 0.11f, 0) : glm::vec3(0.02f, 0.008f, 0),
                           .swaysPerSecond = cheering ? 2.2f : 0.4f};
    CrowdPicture now = picture;
    float beats = shot.seconds * (cheering ? kCheersPerSecond : kBeatsPerSecond);
    for (const space::SharedInstances& runs : _sectors)
    {
        now.beat = engine::Truncate(beats += 0.37f) & 1; // no two neighbours keep time
        people.texture = now.AsTexture();
        shot.items.push_back({cheering ? _standing : _seated, people, glm::mat4(1), {}, runs});
    }

    const space::Material cloth{.name = "flags",
                                .dyes = {{picture.colour, picture.colour2, {1, 1, 1}}},
                                .shading = space::Material::Shading::Unlit,
                                .twoSided = true,
                                .lift = {0, cheering ? 0.5f : 0, 0},
                                .sway = {0.45f, 0, 0.15f},
                                .swaysPerSecond = cheering ? 1.1f : 0.55f};
    if (!_flags->empty())
        shot.items.push_back({_flag, cloth, glm::mat4(1), {}, picture.half ? _halfOfFlags : _flags});
}
