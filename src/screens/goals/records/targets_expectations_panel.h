#pragma once

#include "engine/scene/node.h"

/// `<board-targets/>`: the board's targets of the season, how each stands and what it is worth.
class TargetsExpectationsPanel : public engine::Component
{
public:
    void UpdatePanel();
};
