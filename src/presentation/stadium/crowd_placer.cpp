#include "presentation/stadium/crowd_placer.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "presentation/stadium/ground_scene.h"

namespace
{
constexpr int kLevelWithoutCrowd = 2;
constexpr float kHighestFlag = 8;
constexpr float kLargestBlock = 500; // metres; anything larger is a damaged model

/// Against the length of a list of figures: the emptier the ground and the weaker the device, the more empty seats.
int EmptySeatWeight(float density, int level)
{
    const float sold = density > 0 ? std::min(density, 1.0f) : 0;
    return engine::Truncate((1 / (sold + 0.1f) - 1) * CrowdAssetsSO::animatedCrowd * (level + 1)) + 2 + 4 * level;
}

/// So many whole steps fit between two points.
int StepsBetween(glm::vec3 from, glm::vec3 to, float step)
{
    return engine::Truncate(std::min(glm::distance(from, to), kLargestBlock) / step);
}

void AddRows(space::Object& block, std::vector<SeatRow>& rows)
{
    const space::Object *left = block.Find("BL"), *right = block.Find("BR");
    const space::Object *topLeft = block.Find("TL"), *topRight = block.Find("TR");
    if (!left || !right || !topLeft || !topRight)
        return engine::Log::Warning("Missing Crowd Marker {}", block.name);

    const glm::vec3 a = left->WorldPosition(), b = right->WorldPosition();
    if (glm::dot(topRight->WorldPosition() - topLeft->WorldPosition(), b - a) < 0)
        std::swap(topLeft, topRight);
    const glm::vec3 topA = topLeft->WorldPosition(), topB = topRight->WorldPosition();
    const glm::vec3 facing = space::Normalised((a - topA + b - topB) * glm::vec3(0.5f, 0, 0.5f));

    const int depth = StepsBetween(a, topA, ySpacing);
    for (int row = 0; row < depth; ++row)
    {
        const float back = depth > 1 ? static_cast<float>(row) / (depth - 1) : 0;
        const glm::vec3 first = glm::mix(a, topA, back), last = glm::mix(b, topB, back);
        rows.push_back({first, xSpacing * space::Normalised(b - a), StepsBetween(first, last, xSpacing) + 1, facing,
                        glm::mix(left->place.scale, topLeft->place.scale, back),
                        glm::mix(right->place.scale, topRight->place.scale, back)});
    }
}
}

CrowdPlacer::CrowdPlacer(float density, int graphicsLevel)
    : _graphicsLevel(std::clamp(graphicsLevel, 0, kLevelWithoutCrowd)),
      _emptyWeight(EmptySeatWeight(density, _graphicsLevel))
{
}

std::vector<SeatRow> CrowdPlacer::RowsOf(const space::Object& placer) const
{
    std::vector<SeatRow> rows;
    for (const auto& block : placer.Children())
        if (_graphicsLevel != kLevelWithoutCrowd && block->name.find("Crowd_") != std::string::npos)
            AddRows(*block, rows);
    return rows;
}

/// One in three moves at the best graphics level, and one in twenty of those near the pitch has a flag. At the next
/// level one in five moves.
std::optional<Spectator> CrowdPlacer::Seat(float height)
{
    using enum Spectator::Kind;
    auto [kind, figures] = _chance.Between(0, 10 * _graphicsLevel + 14) < 5
                               ? std::pair(Animated, CrowdAssetsSO::animatedCrowd)
                               : std::pair(Static, CrowdAssetsSO::staticCrowd);
    if (_graphicsLevel == 0 && _chance.Between(0, 999) <= 49 && height < kHighestFlag)
        kind = FlagWaving, figures = CrowdAssetsSO::flagWavingCrowd;
    const int figure = _chance.Below(0, _emptyWeight + figures);
    return figure < figures ? std::optional(Spectator{kind, figure}) : std::nullopt;
}
