#include "career/season_books.h"

#include "competitions/leagues/league.h"
#include "goals/achievement_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using Achievement = AchievementManager::Achievement;

constexpr int kFansForTitle = 100000;
constexpr int kLeastMatchesForLeaderboard = 30;

/// New fans for the title. The more often in a row, the fewer: half as many for each title directly before it.
int FansForTitle(const RUDUser& user, CompetitionID league)
{
    const auto hasWonIn = [&](int year) {
        return std::ranges::any_of(user.trophiesWon, [&](const TrophiesWon& trophy) {
            return trophy.competitionID == league && trophy.year == year;
        });
    };
    int fans = kFansForTitle;
    for (int year = DateManager::gameDate.Year() - 1; year >= DateManager::startYear && hasWonIn(year); --year)
        fans /= 2;
    return fans;
}

/// The user's two records: of his spell at the club and of the current manager.
template <class Change>
void ChangeRecords(RUDUser& user, const Change& change)
{
    for (auto* record : {&user._currentClubRecords, &user._currentManagerRecords})
        if (*record)
            change(**record);
}

void EnterPromotion(RUDUser& user)
{
    const int year = DateManager::gameDate.Year();
    ChangeRecords(user, [](ClubRecord& record) { ++record.promotions; });
    if (year == user.lastRelegationYear + 1)
        AchievementManager::UnlockAchievement(Achievement::BounceBack);
    if (year == user.LastPromotionYear + 1)
        AchievementManager::UnlockAchievement(Achievement::BackToBackPromotions);
    user.LastPromotionYear = year;
    if (user.GetTotalPromotions() >= 3)
        AchievementManager::UnlockAchievement(Achievement::Achieve3Promotions);
}

void EnterRelegation(RUDUser& user)
{
    user.lastRelegationYear = static_cast<std::int16_t>(DateManager::gameDate.Year());
    ChangeRecords(user, [](ClubRecord& record) { ++record.relegations; });
}

void EnterGoals(RUDUser& user, const Club& club)
{
    const int season = DateManager::gameDate.Year();
    int scored = 0, conceded = 0;
    club.GetGoalsScoredAndConcededThisSeason(scored, conceded);
    ChangeRecords(user, [&](ClubRecord& record) {
        if (scored > record.mostGoalsScoredAmount)
        {
            record.mostGoalsScoredAmount = scored;
            record.mostGoalsScoredSeason = season;
        }
        if (record.leastGoalsConcededSeason == -1 || conceded < record.leastGoalsConcededAmount)
        {
            record.leastGoalsConcededAmount = conceded;
            record.leastGoalsConcededSeason = season;
        }
    });
}

void PostPoints(const RUDUser& user, const LeagueInfo& row)
{
    const bool isCredible = row.played > 0 && row.points <= kPointsForWin * row.played;
    if (!isCredible || !user._currentClubRecords || user._currentClubRecords->_played < kLeastMatchesForLeaderboard)
        return;
    AchievementManager::PostHighestPointsTotalToLeaderboard(row.points);
    AchievementManager::PostPPGSeasonToLeaderboard(static_cast<float>(row.points) / static_cast<float>(row.played));
}
}

void SeasonBooks::Close()
{
    Club* club = MyClub();
    if (!club || !club->_currentLeague)
        return;
    RUDUser& user = User();
    const CompetitionID league = club->_currentLeague->_compID;
    const bool isChampion = club->_leagueRank == 1;
    if (isChampion && club->_tier == 1) // they come whoever has won it
        club->AdjustFanbase(FansForTitle(user, league));
    if (!user.HasPartInSeason())
        return;

    if (isChampion)
        user.IncreaseLeagueTitles(league, DateManager::gameDate.Year());
    user.AdjustReputation(0, true);
    if (club->CheckForPromotion())
        EnterPromotion(user);
    else if (club->CheckForRelegation())
        EnterRelegation(user);
    EnterGoals(user, *club);
    PostPoints(user, club->_leagueInfo);
}
