#pragma once

#include "transfers/profile/player_reports.h"
#include "ui/kit/view.h"
#include "world/user/user_dealings.h"

// What the profile and its pop-ups say alike.

/// The position that a course teaches, or the skill.
std::string NameOfCourse(PlayerRetrainingTimer::TrainingType type, PlayingPosition position);
/// The six that count for him. Those that still grow are multiplied by `growth`.
std::vector<View::Bar> SkillsOf(const Player& player, float growth = 1);
/// A goalkeeper counts clean sheets where others count goals.
const char* TermOfTally(const Player& player);
int SeasonTally(const Player& player);
