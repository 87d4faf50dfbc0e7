#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "finance/construction_controller.h"
#include "goals/achievement_manager.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>

using engine::Truncate;

namespace
{
/// A final draws the fans of both clubs to a big ground.
int NeutralAttendance(const Fixture& match)
{
    const Club &home = *match._homeTeam, &away = *match._awayTeam;
    const float fans = static_cast<float>(home._fanbase) + away._fanbase;
    const int demand = Truncate(0.75f * (home.FanDesire() + away.FanDesire()) * fans) +
                       (match._fixtureType == FixtureType::Playoffs ? 15'000 : 0);
    return std::min(demand, Club::GetCapacity(Club::GetMaxStadiumTier(), Club::GetMaxSeatingTier()));
}

/// How many would come to the home club's ground: more for a big visitor or one from a higher division.
int Demand(const Fixture& match)
{
    const Club &home = *match._homeTeam, &away = *match._awayTeam;
    const float visitors = 0.85f + 0.15f * away._fanbase / home._fanbase;
    const float step = 0.0015f * (home.GetTier(true) - away.GetTier(true));
    const int demand = Truncate(std::ceil(home._fanbase * (home.FanDesire() * visitors + step)));
    if (match._fixtureType == FixtureType::U23)
        return demand / 10;
    if (match._fixtureType == FixtureType::Playoffs && match._round == 1)
        return demand + Truncate(demand * 1.75f);
    return demand;
}

/// Sold out again and again although the ground could grow: the fans blame whoever runs the club.
void CountSoldOutMatches(Club& club, bool isSoldOut)
{
    constexpr int kPatience = 4;
    RUDUser& user = User();
    int& soldOut = user.userMessageData.GamesTicketWhereDemandExceededAvailability;
    const bool isBuilding = ConstructionController::JobExists(club._clubID, ConstructionType::stadium) ||
                            ConstructionController::JobExists(club._clubID, ConstructionType::seating);
    if (!isSoldOut || isBuilding || user.userRole == UserRole::Coach)
    {
        soldOut = std::max(soldOut - 1, 0);
        return;
    }
    int seats = 0, cost = 0;
    const auto story = NewsPaperHeadline::FansUnhappyWithTicketAvailability;
    if (++soldOut < kPatience || IsFootballRole(user.userRole) ||
        !(club.CanUpgradeStadium() || club.CanUpgradeSeating(seats, cost)) ||
        !user.userMessageData.CanTriggerHeadline(story))
        return;
    Newspaper::SetPendingNewspaper(story);
    MoraleManager::UpdateFansConfidenceInYou(-8);
    TickerTapeList::NewMessage(&club, TickerTapePanelType::TicketAvailability, "", "ButtonOkay", 1);
}

void UnlockForAttendance(int attendance, int capacity)
{
    using Achievement = AchievementManager::Achievement;
    constexpr std::pair<int, Achievement> kCrowds[] = {{10'000, Achievement::HomeAttendance10000},
                                                       {20'000, Achievement::HomeAttendance20000},
                                                       {40'000, Achievement::HomeAttendance40000},
                                                       {80'000, Achievement::HomeAttendance80000}};
    for (const auto& [crowd, achievement] : kCrowds)
        if (attendance > crowd)
            AchievementManager::UnlockAchievement(achievement);
    if (attendance >= capacity)
        AchievementManager::UnlockAchievement(Achievement::StadiumSellOut);
}

/// The club remembers its biggest crowd, and the user the biggest of his time there.
void RecordCrowd(const Fixture& match, int attendance, int capacity)
{
    Club& home = *match._homeTeam;
    ClubHistoryStats& history = home._clubHistoryStats;
    if (attendance > history._highestAttendance)
    {
        history._highestAttendance = attendance;
        history._highestAttendanceOpponent = static_cast<std::int16_t>(match._awayTeamID);
    }
    if (&home != MyClub())
        return;
    for (std::optional<ClubRecord>* record : {&User()._currentClubRecords, &User()._currentManagerRecords})
        if (*record && attendance > (*record)->highestAttendanceAmount)
        {
            (*record)->highestAttendanceAmount = attendance;
            (*record)->highestAttendanceSeason = DateManager::gameDate.Year();
            (*record)->highestAttendanceOpponent = match._awayTeamID;
        }
    UnlockForAttendance(attendance, capacity);
}
}

int Fixture::GetAttendance(bool onMatchCompletion)
{
    if (CompetitionManager::GetRevenueType(*this) == RevenueType::Neutral)
        return NeutralAttendance(*this);
    const int demand = Demand(*this);
    const int capacity = _homeTeam->GetCapacity(true);
    const int attendance = std::min(demand, capacity);
    if (onMatchCompletion)
    {
        if (_homeTeam == MyClub())
            CountSoldOutMatches(*_homeTeam, demand >= capacity);
        RecordCrowd(*this, attendance, capacity);
    }
    return attendance;
}

namespace
{
/// The famous cups matter most, and each of them more from round to round.
float CupImportance(const Fixture& match, int clubRating, int step)
{
    const CupData* cup = CompetitionManager::GetCupByID(match._compID);
    const bool isMinor = match._fixtureType == FixtureType::WinnersCup || (cup && cup->_tier > 1);
    const int rounds = CompetitionManager::GetRoundCount(match._compID);
    return std::min(75 - clubRating + (isMinor ? 80 : 100) + match._round + 1 - 5 * rounds, 90) + step;
}
}

/// About 80 for an ordinary league match; 0 for one that doesn't count. Stronger opponents matter more, and so does
/// every league match of a club that is behind its target.
float Fixture::GetFixtureImportanceRating(Club& forTeam) const
{
    if (_fixtureType == FixtureType::Playoffs) // whose opponents may not be known yet
        return 95;
    Club& opponent = *(&forTeam == _homeTeam ? _awayTeam : _homeTeam);
    const int rating = forTeam.GetClubRating();
    const int step = std::min(opponent.GetClubRating() - rating, 3);
    if (IsCup())
        return CupImportance(*this, rating, step);
    return _fixtureType == FixtureType::League ? 80 + 3 * step + std::clamp(3 * forTeam.GetRankDifference(), 0, 20) : 0;
}
