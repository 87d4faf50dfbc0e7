#include "calendar/date_manager.h"
#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixture_index.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <optional>

namespace
{
using Fixtures = FixtureManager::Fixtures;

constexpr int kDaysWanted = 2; // between two matches of a club
constexpr int kMostDaysForFinal = 30;

bool PlaysBetween(int clubID, Date from, Date to)
{
    return !FixtureManager::GetAllFixturesForClubBetweenDates(clubID, from, to).empty();
}

/// A final may wait until the end of May, any other cup match until the next round, a league match until the club's
/// last one. Matches of other competitions stay where they are.
std::optional<Date> LastPossibleDay(const Fixture& match)
{
    if (CompetitionManager::IsLeagueOrPlayoffID(match._compID))
    {
        const Fixtures season = FixtureManager::GetAllFixturesForClubInCompetition(match._homeTeamID, match._compID);
        return std::ranges::max(season, {}, &Fixture::GetMatchDate)->GetMatchDate().AddDays(-1);
    }
    const CupData* cup = CompetitionManager::GetCupByID(match._compID);
    if (!cup)
        return {};
    if (match._round == cup->GetRoundCount())
        return std::min(match._matchDate.AddDays(kMostDaysForFinal),
                        Date(DateManager::GetEndOfSeasonDate().Year(), 5, 31));

    std::optional<Date> nextRound;
    for (const Fixture* next : FixtureIndex::OfCompetition(match._compID))
        if (next->_round == match._round + 1)
            nextRound = std::min<Date>(nextRound.value_or(next->_matchDate), next->_matchDate);
    if (!nextRound)
        return {};
    const bool mayBeReplayed =
        match._replay == -1 && cup->GetRound(match._round)->_roundType == CupData::RoundType::ReplayOnDraw;
    return nextRound->AddDays(mayBeReplayed ? -CupData::kDaysUntilReplay - 1 : -1);
}

/// The days on which a match's clubs play, or may have to: a match that waits for its clubs could be theirs.
class BusyDays
{
public:
    explicit BusyDays(const Fixture& match)
        : _restOnBreaks(match._homeTeam->GetTier(true) < 3 || match._awayTeam->GetTier(true) < 3)
    {
        for (const int club : {-1, int{match._homeTeamID}, int{match._awayTeamID}})
            for (const Fixture* other : FixtureIndex::OfClub(club))
                if (other != &match)
                    _days.push_back(other->_matchDate);
        std::ranges::sort(_days);
    }

    bool AreAround(Date day, int daysApart) const
    {
        const Date from = day.AddDays(-daysApart), to = day.AddDays(daysApart);
        if (_restOnBreaks && (CompetitionManager::IsInternationalBreak(from, true) ||
                              CompetitionManager::IsInternationalBreak(to, true)))
            return true;
        const auto next = std::ranges::lower_bound(_days, from);
        return next != _days.end() && *next <= to;
    }

private:
    std::vector<Date> _days;
    bool _restOnBreaks; // players of the lower divisions are seldom called up
};

void Move(Fixture& match, Date day)
{
    const Date oldDay = match._matchDate;
    match.SetMatchDate(day);
    const Club* myClub = MyClub();
    if (!myClub || (match._homeTeam != myClub && match._awayTeam != myClub))
        return;
    User().diary.RemoveFixtureOnDate(oldDay);
    User().diary.UpdateForNewFixtures();
}
}

void FixtureManager::RescheduleGameIfCupClash(Fixture* newFixture, bool /*isReplay*/)
{
    if (!newFixture->HasClubs() || CompetitionManager::IsLeagueOrPlayoffID(newFixture->_compID))
        return;
    const Date day = newFixture->_matchDate;
    if (CompetitionManager::IsInternationalBreak(day, true))
    {
        RescheduleMatch(newFixture, 0, kDaysWanted);
        return;
    }

    Fixtures clashes;
    for (const int club : {int{newFixture->_homeTeamID}, int{newFixture->_awayTeamID}})
        for (Fixture* clash : GetAllFixturesForClubBetweenDates(club, day.AddDays(-1), day.AddDays(1)))
            if (clash != newFixture && std::ranges::find(clashes, clash) == clashes.end())
                clashes.push_back(clash);
    int daysToNearest = -1; // unset; a match of the day before counts as unset, too
    bool clashesWithCup = false;
    for (const Fixture* clash : clashes)
    {
        const int days = clash->_matchDate - day;
        daysToNearest = daysToNearest == -1 ? days : std::min(days, daysToNearest);
        int rounds = 0, roundType = 0;
        clashesWithCup |= CompetitionManager::GetCupFixtureDetails(*clash, rounds, roundType);
    }

    // League matches make room for cups, cups for each other.
    if (clashesWithCup)
        clashes = {newFixture};
    for (Fixture* match : clashes)
        RescheduleMatch(match, daysToNearest, kDaysWanted);
}

/// To the first day that leaves enough rest on both sides; when there is none, to one with less. A match that finds no
/// day at all stays where it is.
void FixtureManager::RescheduleMatch(Fixture* rescheduleFixture, int daysUntilNearestGame,
                                     int daysDesiredBetweenMatches)
{
    Fixture& match = *rescheduleFixture;
    const std::optional<Date> last = match.HasClubs() ? LastPossibleDay(match) : std::nullopt;
    if (!last)
        return;

    const BusyDays busyDays(match);
    int daysApart = daysDesiredBetweenMatches + 1;
    Date day = match._matchDate.AddDays(daysApart);
    while (day <= *last && daysApart > 0)
    {
        if (!busyDays.AreAround(day, daysApart))
        {
            Move(match, day);
            return;
        }
        day = day.AddDays(1);
        if (day >= *last)
        {
            day = match._matchDate.AddDays(1);
            daysApart = daysApart - 1 < daysUntilNearestGame ? 0 : daysApart - 1;
        }
    }
}

void FixtureManager::CheckNextMonthsFixturesForSundayClashes(Date today)
{
    const Date first = Date(today.Year(), today.Month(), 1).AddMonths(1);
    for (Date day = first; day.Month() == first.Month(); day = day.AddDays(1))
        if (day.Weekday() == static_cast<int>(DayOfWeek::Sunday))
            MoveSundayLeagueFixtureForCupGames(day);
}

/// A club that plays again on Monday or Tuesday plays on Saturday instead, unless one of the two has just played.
void FixtureManager::MoveSundayLeagueFixtureForCupGames(Date startDate)
{
    const Date sunday = startDate.AddDays((7 - startDate.Weekday()) % 7);
    for (Fixture* match : GetFixturesForDate(sunday))
    {
        const int home = match->_homeTeamID, away = match->_awayTeamID;
        const auto oneOfThemPlays = [&](int from, int to) {
            return PlaysBetween(home, sunday.AddDays(from), sunday.AddDays(to)) ||
                   PlaysBetween(away, sunday.AddDays(from), sunday.AddDays(to));
        };
        if (home >= 0 && away >= 0 && oneOfThemPlays(1, 2) && !oneOfThemPlays(-2, -1))
            match->SetMatchDate(sunday.AddDays(-1));
    }
}
