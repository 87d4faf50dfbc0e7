#pragma once

#include "finance/accounts/season_closing.h"

#include <optional>

class Club;

// The board judges the user's season: finance/board/season_review.cpp
/// What the board itself has just spent on buildings isn't held against him.
void EndOfSeasonReview(Club& club, int spentByBoard = 0);
int GetDaysUntilReview();
/// From March on: whether the user would be dismissed if the season ended as the table stands. Once it has, whether he
/// will be.
bool IsUsersJobAtRisk(Club& club);
void ShowNewSeasonMessagesFromClub(Club& club, int delay, bool promoted);
void ShowNewSeasonMessagesFromMisc();

// What it counts: finance/board/review_score.cpp
int GetSeasonReviewScore(Club& club, const ClosingSums& toCome = {});
int GetSeasonReviewUpgradesScore();
int GetMidSeasonTakeOverConsolationPoints();
/// The kind of the continental target that the user missed.
std::optional<int> GetMissedMajorCupTarget();
bool WillBeFiredOrReleased(Club& club, int score);
