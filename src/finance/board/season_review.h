#pragma once

#include <optional>

class Club;

// The board judges the user's season: finance/board/season_review.cpp
void EndOfSeasonReview(Club& club);
int GetDaysUntilReview();
void ShowNewSeasonMessagesFromClub(Club& club, int delay, bool promoted);
void ShowNewSeasonMessagesFromMisc();

// What it counts: finance/board/review_score.cpp
int GetSeasonReviewScore(Club& club);
int GetSeasonReviewUpgradesScore();
int GetMidSeasonTakeOverConsolationPoints();
/// The kind of the continental target that the user missed.
std::optional<int> GetMissedMajorCupTarget();
bool WillBeFiredOrReleased(Club& club, int score);
