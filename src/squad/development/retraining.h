#pragma once

#include "transfers/profile/deed.h"
#include "world/user/user_dealings.h"

#include <vector>

/// A course of three months that teaches one of the user's players a new position, or adds a point to one skill.
namespace Retraining
{
inline constexpr int kDays = 90;

struct Course
{
    PlayerRetrainingTimer::TrainingType type;
    PlayingPosition position; // Count for a skill
    int before, after;        // his rating in that position, or that skill
    int coins;
};

/// To choose a course, or while one runs to finish it at once.
Deed Training(Player& player);
/// False, once the user has been told, in the holidays or when the player won't have it.
bool AsksPlayer(Player& player);

/// Up to four. What he would be rated there is drawn anew each time, as it is when the course ends.
std::vector<Course> GetPotentialPositions(const Player& player);
/// Only a director or chairman can order these, for a player at his peak.
std::vector<Course> GetAttributeCourses(const Player& player);
/// The nearer a position is to his own, and the younger he is, the cheaper. `retrainOpt` is 1 to 4.
int GetRetrainingCost(const Player& player, int retrainOpt);

/// False when it wasn't paid for.
bool Order(Player& player, const Course& course);
void OnCompleteTraining(Player& player);
}
