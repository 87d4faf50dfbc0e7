#pragma once

#include "match/tactics/tactic_settings.h"

class Club;

/// What an assistant would have this squad play when nobody has told him anything: a formation for which it has the
/// men, the style that most of them like, and no risk besides.
TacticSettings SuggestTacticsFor(const Club& club);
