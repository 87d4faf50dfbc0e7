#pragma once

#include "world/records/football.h"

/// Where a selector looks next when a position is poorly filled. `Count` for the positions that nobody else covers.
constexpr PlayingPosition GetNeighbouringPosition(PlayingPosition position)
{
    using enum PlayingPosition;
    constexpr PlayingPosition kNeighbours[][2] = {{LB, LWB}, {RB, RWB}, {LWB, LB}, {RWB, RB}, {CDM, CM}, {CM, CDM},
                                                  {CAM, CM}, {LM, LW},  {RM, RW},  {LW, LM},  {RW, RM}};
    for (const auto& [from, to] : kNeighbours)
        if (from == position)
            return to;
    return Count;
}
