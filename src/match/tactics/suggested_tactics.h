#pragma once

#include "match/tactics/tactic_settings.h"

#include <utility>

class Club;
class Staff;

/// What an assistant would have this squad play when nobody has told him anything: a formation for which it has the
/// men, the style that most of them like, and no risk besides.
TacticSettings SuggestTacticsFor(const Club& club);
/// How such a side builds its attacks and creates its chances.
std::pair<BuildTactic, CreateTactic> CraftOf(PlayStyle style);
/// The user, who runs the side as this man, takes up another style, and what only went with the old one changes with
/// it.
void ChangeUsersStyle(Staff& you, PlayStyle style);
