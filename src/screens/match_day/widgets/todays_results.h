#pragma once

#include "engine/scene/node.h"

/// `<todays-results>`: the day's matches in the competition of the user's, with the scores of those that are over.
class TodaysResults : public engine::Component
{
public:
    void Refresh();
};
