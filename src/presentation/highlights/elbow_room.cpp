/*
 * Shifts the players' figures apart once the pitch has placed them. _aside keeps each man's shift
 * between calls: it first shrinks, then changes where men crowd each other or stand before a
 * resting ball, and its change is limited before it is added to the position. Make therefore needs
 * fresh positions at each call, or the shifts would pile up.
 */
#include "presentation/highlights/elbow_room.h"

#include "engine/space/place.h"

#include <algorithm>

namespace
{
constexpr float kRoom = 0.7f; // metres from man to man
constexpr float kBesideTheBall = 2.5f;
constexpr int kRounds = 4; // one who steps aside may bump into the next

/// Men on the very same spot part to either side of their way.
glm::vec3 Apart(const HVQEngine::PitchView::Figure& one, glm::vec3 gap)
{
    const glm::vec3 way = space::Normalised(gap);
    return way != glm::vec3(0) ? way : space::Turned(one.heading) * space::kRight;
}
}

void ElbowRoom::Make(Figures& players, const std::bitset<HVQEngine::kPlayerCount>& needed, float ticks,
                     std::optional<glm::vec3> restingBall)
{
    constexpr float kReturning = 0.04f, kQuickest = 0.035f; // the share of the way, and metres, in a tick
    const auto before = _aside;
    for (glm::vec3& aside : _aside)
        aside *= std::pow(1 - kReturning, ticks);

    // Minus twice the gap mirrors him across the ball: 0.8 m on the near side becomes 0.8 m on the
    // far side.
    for (std::size_t i = 0; restingBall && i < players.size(); ++i)
        if (const glm::vec3 gap = players[i].position - *restingBall;
            gap.x > 0 && glm::length(gap) < kBesideTheBall && !needed[i])
            _aside[i].x = -2 * gap.x;

    for (int round = 0; round < kRounds; ++round)
        for (std::size_t i = 0; i < players.size(); ++i)
            for (std::size_t j = 0; j < i; ++j)
            {
                const glm::vec3 gap = players[i].position + _aside[i] - players[j].position - _aside[j];
                const float missing = kRoom - glm::length(gap);
                if (missing <= 0 || players[i].hidden || players[j].hidden || (needed[i] && needed[j]))
                    continue;
                const glm::vec3 step = Apart(players[i], gap) * missing;
                // Men 0.5 m apart lack 0.2 m: each moves 0.1 m, or the one who isn't needed moves
                // the whole of it.
                const float share = needed[i] ? 0 : needed[j] ? 1 : 0.5f;
                _aside[i] += step * share;
                _aside[j] -= step * (1 - share);
            }

    for (std::size_t i = 0; i < players.size(); ++i)
    {
        // The change since the last call is held to 0.035 m a tick, so ten ticks allow 0.35 m.
        if (ticks > 0)
        {
            const glm::vec3 step = _aside[i] - before[i];
            _aside[i] = before[i] + step * std::min(kQuickest * ticks / std::max(glm::length(step), 0.001f), 1.0f);
        }
        players[i].position += _aside[i];
    }
}
