#pragma once
// Who sits where: the rules of the crowd, without its looks.

#include "engine/core/random.h"
#include "engine/space/object.h"

/// How many different figures each list has.
struct CrowdAssetsSO
{
    static constexpr int staticCrowd = 24, animatedCrowd = 24, flagWavingCrowd = 24;
};

struct Spectator
{
    enum class Kind { Static, Animated, FlagWaving };
    Kind kind;
    int figure; // in the list of his kind
};

/// A straight row of seats, each xSpacing from the last.
struct SeatRow
{
    glm::vec3 first, step;
    int seats;
    glm::vec3 facing;
    glm::vec3 lightAtFirst, lightAtLast;
};

class CrowdPlacer
{
public:
    CrowdPlacer(float density, int graphicsLevel);

    /// The rows of all blocks below `placer`, front rows first. A block is a child whose name contains "Crowd_", with
    /// the markers "BL", "BR", "TL" and "TR". There are none at the lowest graphics level.
    std::vector<SeatRow> RowsOf(const space::Object& placer) const;
    /// Who takes the next seat, this high above the pitch; nobody when it stays empty.
    std::optional<Spectator> Seat(float height);

private:
    int _graphicsLevel, _emptyWeight;
    engine::RandomStream _chance;
};
