#pragma once

#include "engine/scene/node.h"

/// `<match-score>`: who plays, where, and how it stands, under the floodlights.
class MatchScore : public engine::Component
{
public:
    /// Its clock says "Today" before the match and "Full time" after it; in between it is taken for a break.
    void Refresh();
    /// Goals, scorers, and what a second leg or a shoot-out makes of them.
    void ShowScore();
    void ShowClock(const std::string& time, bool isRunning);
};
