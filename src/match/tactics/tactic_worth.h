#pragma once

#include "match/tactics/tactic_settings.h"

#include <functional>
#include <string>

/// One setting that would bring a side more than what it has now.
struct BetterTactic
{
    std::string setting, choice; // as the tactics page calls them
    float points = 0;            // a match
};
/// The one that would bring most. It brings 0 when nothing would bring more. Only those styles count that `isWelcome`.
BetterTactic FindBetterTactic(const TacticSettings& now, const std::function<bool(PlayStyle)>& isWelcome);
