#pragma once

#include "match/tactics/tactic_settings.h"

#include <string>

/// One setting that would bring a side more than what it has now.
struct BetterTactic
{
    std::string setting, choice; // as the tactics page calls them
    float points = 0;            // a match
};
/// The one that would bring most. It brings 0 when nothing would bring more.
BetterTactic FindBetterTactic(const TacticSettings& now);
