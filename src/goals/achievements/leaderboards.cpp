/*
 * Sends the user's figures to the online leaderboards and asks for rankings. StatisticOf holds
 * what is known of each board, and the names, titles and limits come from there. The typed Post
 * methods go through PostScore, which drops scores above the board's limit, and then
 * PostToLeaderboard. Posts and queries alike end in AskService, which needs a connection and a
 * logged-in player.
 */
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/text/format.h"
#include "goals/achievement_manager.h"
#include "online/cloud_data_manager.h"
#include "world/user/rud_user.h"

#include <limits>

namespace
{
using Board = AchievementManager::LeaderboardType;

// Scores are whole numbers, so averages are multiplied by this to keep four decimals.
constexpr int kScale = AchievementManager::leaderpointFloatingPointMultiplier;
// No int is above it, so a board with this limit accepts every score.
constexpr int kAnyScore = std::numeric_limits<int>::max();

struct Statistic
{
    const char* name = "";
    const char* title = nullptr; // none: it is posted, but never shown
    int most = kAnyScore;        // a higher score can't be honest
};

// LeaderboardType::max, or a number that isn't a board, gives the empty defaults: no name, no
// title and no limit.
Statistic StatisticOf(Board board)
{
    switch (board)
    {
    case Board::xP:
        return {"XP", "MostXP", RUDUser::GetNumXPLevels()};
    case Board::reputation:
        return {"Reputation", "HighRep", RUDUser::maxReputation};
    case Board::rating:
        return {"Rating", "HighRated", RUDUser::maxRating};
    case Board::trophies:
        return {"Trophies", "TrophiesWon"};
    case Board::ppgSeason:
        // No average can beat a win in every match, so the limit is the points for a win, scaled
        // like the scores themselves.
        return {"Points Per Game Season", "BestSeason", kPointsForWin * kScale};
    case Board::ppgCareer:
        return {"Points Per Game Career", "BestCareer", kPointsForWin * kScale};
    case Board::winRatio:
        return {"Win Ratio", "BestWinRatio", 100};
    case Board::pointsTotal:
        return {"Highest Points Total"};
    case Board::wins:
        return {"Wins"};
    case Board::max:
        break;
    }
    return {};
}

void PostScore(Board board, int score)
{
    // A score over the limit is dropped without a message. PostToLeaderboard itself doesn't check,
    // so a direct caller has to ask IsEntryValid first.
    if (AchievementManager::IsEntryValid(board, score))
        AchievementManager::PostToLeaderboard(score, AchievementManager::GetLeaderboardName(board));
}

/// False when the request couldn't be sent. The game goes on whatever happens to it.
bool AskService(const std::function<void(OnlineService&)>& request)
{
    if (!CloudDataManager::internetAvailable)
        return false;
    if (!OnlineService::Get().IsLoggedIn())
    {
        engine::Log::Info("PostToLeaderboard, player not logged in!");
        return false;
    }
    try
    {
        request(OnlineService::Get());
        // Says only that the request was handed over without an exception; a ranking comes later,
        // through the callback.
        return true;
    }
    catch (const std::exception& error)
    {
        // Errors end here in the log, so callers see a plain false and need no handler of their
        // own for standard exceptions.
        engine::Log::Error("A leaderboard could not be reached: {}", error.what());
        return false;
    }
}
}

void AchievementManager::PostToLeaderboard(int score, const std::string& leaderboard)
{
    // The result is ignored on purpose: a score that couldn't be sent is not kept or tried again
    // here.
    AskService([&](OnlineService& service) { service.UpdateStatistic(leaderboard, score); });
}

void AchievementManager::PostXPToLeaderboard(int level) { PostScore(Board::xP, level); }
void AchievementManager::PostReputationToLeaderboard(int reputation) { PostScore(Board::reputation, reputation); }
void AchievementManager::PostRatingToLeaderboard(int rating) { PostScore(Board::rating, rating); }
void AchievementManager::PostTrophyWinsToLeaderboard(int trophies) { PostScore(Board::trophies, trophies); }
void AchievementManager::PostWinRatioToLeaderboard(int winRatio) { PostScore(Board::winRatio, winRatio); }
void AchievementManager::PostHighestPointsTotalToLeaderboard(int points) { PostScore(Board::pointsTotal, points); }
void AchievementManager::PostWinsToLeaderboard(int wins) { PostScore(Board::wins, wins); }

void AchievementManager::PostPPGSeasonToLeaderboard(float pointsPerGame)
{
    // Decimals past the fourth are cut, not rounded: 1.23456 is posted as 12345.
    PostScore(Board::ppgSeason, engine::Truncate(pointsPerGame * kScale));
}

void AchievementManager::PostPPGCareerToLeaderboard(float pointsPerGame)
{
    PostScore(Board::ppgCareer, engine::Truncate(pointsPerGame * kScale));
}

bool AchievementManager::IsEntryValid(LeaderboardType type, int score) { return score <= StatisticOf(type).most; }

std::string AchievementManager::GetLeaderboardName(LeaderboardType type) { return StatisticOf(type).name; }

std::string AchievementManager::GetLeaderboardTitle(LeaderboardType type)
{
    // Highest points total and wins have no title, and a null must not reach Terms::Get, so they
    // give an empty string.
    const char* title = StatisticOf(type).title;
    return title ? engine::Terms::Get(title) : std::string();
}

std::string AchievementManager::GetScoreText(LeaderboardType type, int score)
{
    // Only the two averages are scaled back: 25000 is shown as 2.5000, while 25000 on another
    // board stays 25000. A new scaled board has to be added here as well as in its Post method.
    const bool isScaled = type == Board::ppgSeason || type == Board::ppgCareer;
    return isScaled ? engine::FormatText("{0, number, 0.0000}", static_cast<double>(score) / kScale)
                    : std::to_string(score);
}

bool AchievementManager::GetLeaderboardTop(const std::string& leaderboard, LeaderboardCallback displayCallback)
{
    // AskService runs the lambda before it returns, so capturing the parameters by reference holds
    // for the call itself.
    return AskService(
        [&](OnlineService& service) { service.GetLeaderboard(leaderboard, leaderboardResults, displayCallback); });
}

bool AchievementManager::GetPlayerLeaderboard(const std::string& leaderboard, LeaderboardCallback displayCallback)
{
    return AskService(
        [&](OnlineService& service) { service.GetLeaderboardAroundPlayer(leaderboard, 1, displayCallback); });
}
