#pragma once

#include "pitch/pitch_view.h"

#include <bitset>

/// On the pitch players pass through each other, or somebody might get in the way of what is recorded. Here those who
/// have no part in the move step aside, so that nobody is seen to stand in another.
class ElbowRoom
{
public:
    using Figures = std::array<HVQEngine::PitchView::Figure, HVQEngine::kPlayerCount>;

    /// After every UpdateVisual. Whoever is `needed` stays where the pitch has him. With no ticks gone by they take
    /// their places at once. Who stands over a ball at rest does so on its far side, or he would hide it from the main
    /// stand.
    void Make(Figures& players, const std::bitset<HVQEngine::kPlayerCount>& needed, float ticks,
              std::optional<glm::vec3> restingBall = {});

private:
    std::array<glm::vec3, HVQEngine::kPlayerCount> _aside{}; // how far each has stepped
};
