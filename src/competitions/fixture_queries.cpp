#include "calendar/date_manager.h"
#include "competitions/fixture_index.h"
#include "competitions/fixture_manager.h"
#include "world/records/club.h"

#include <algorithm>

namespace
{
using Fixtures = FixtureManager::Fixtures;

template <class Matches>
Fixtures Select(const Fixtures& fixtures, const Matches& matches)
{
    Fixtures selected;
    std::ranges::copy_if(fixtures, std::back_inserter(selected), matches);
    return selected;
}

template <class Matches>
Fixture* First(const Fixtures& fixtures, const Matches& matches)
{
    const auto found = std::ranges::find_if(fixtures, matches);
    return found == fixtures.end() ? nullptr : *found;
}

template <class Matches>
bool Any(const Fixtures& fixtures, const Matches& matches)
{
    return std::ranges::any_of(fixtures, matches);
}

const Date& DayOf(const Fixture* fixture) { return fixture->_matchDate; }

Fixtures InDateOrder(Fixtures fixtures)
{
    std::ranges::stable_sort(fixtures, {}, DayOf);
    return fixtures;
}

Fixtures NewestFirst(Fixtures fixtures)
{
    std::ranges::stable_sort(fixtures, std::greater(), DayOf);
    return fixtures;
}

Fixtures UpTo(std::size_t count, Fixtures fixtures)
{
    if (count < fixtures.size())
        fixtures.resize(count);
    return fixtures;
}

bool IsBetween(const Fixture* fixture, Date from, Date to)
{
    return fixture->_matchDate >= from && fixture->_matchDate <= to;
}

const Fixtures& OfClub(const Club* club)
{
    static const Fixtures none;
    return club ? FixtureIndex::OfClub(club->_clubID) : none;
}

bool SeasonIsEnding() { return DateManager::gameDate.Month() == 5 || DateManager::gameDate.Month() == 6; }
}

Fixtures FixtureManager::GetAllFixturesForCompetition(CompetitionID compID)
{
    return FixtureIndex::OfCompetition(compID);
}

Fixtures FixtureManager::GetAllFixturesForClub(int clubID) { return FixtureIndex::OfClub(clubID); }

Fixtures FixtureManager::GetAllFixturesForClub(const Club* club) { return OfClub(club); }

Fixtures FixtureManager::GetAllFixturesForClubInCompetition(int clubID, CompetitionID compID)
{
    return Select(FixtureIndex::OfClub(clubID), [&](const Fixture* match) { return match->_compID == compID; });
}

Fixtures FixtureManager::GetAllFixturesBetweenClubs(int clubID1, int clubID2)
{
    return Select(FixtureIndex::OfClub(clubID1), [&](const Fixture* match) {
        return (match->_homeTeamID == clubID1 && match->_awayTeamID == clubID2) ||
               (match->_homeTeamID == clubID2 && match->_awayTeamID == clubID1);
    });
}

Fixtures FixtureManager::GetFixturesForClubFromDate(int clubID, Date date, bool played)
{
    return Select(FixtureIndex::OfClub(clubID),
                  [&](const Fixture* match) { return match->_matchDate >= date && match->_played == played; });
}

Fixtures FixtureManager::GetFixturesForClubFromDate(const Club* club, Date date, bool played)
{
    return club ? GetFixturesForClubFromDate(club->_clubID, date, played) : Fixtures();
}

Fixtures FixtureManager::GetFixturesForClubForMonth(const Club* club, int month)
{
    return Select(OfClub(club), [&](const Fixture* match) { return match->_matchDate.Month() == month; });
}

Fixtures FixtureManager::GetLastXFixturesForClub(int clubID, int count, bool excludeFriendlies)
{
    Fixtures played = NewestFirst(Select(FixtureIndex::OfClub(clubID), [&](const Fixture* match) {
        return match->_played && !(excludeFriendlies && match->_compID == CompetitionID::Friendly);
    }));
    return count > 0 ? UpTo(static_cast<std::size_t>(count), std::move(played)) : played;
}

Fixtures FixtureManager::GetLastXFixturesForClubAndCompetition(int clubID, CompetitionID competitionID, int count)
{
    return UpTo(static_cast<std::size_t>(std::max(count, 0)),
                NewestFirst(Select(FixtureIndex::OfClub(clubID), [&](const Fixture* match) {
                    return match->_played && match->_compID == competitionID;
                })));
}

Fixtures FixtureManager::GetFixturesFromDate(Date date) { return FixtureIndex::OnDays(date, Date(9999, 12, 31)); }

Fixtures FixtureManager::GetFixturesForDate(Date date) { return FixtureIndex::OnDays(date, date); }

Fixtures FixtureManager::GetFixturesForCompetitionForDate(CompetitionID compID, Date date)
{
    return GetAllFixturesForCompetitionBetweenDates(compID, date, date);
}

Fixtures FixtureManager::GetAllFixturesForMonth(int month, int year)
{
    return FixtureIndex::OnDays(Date(year, month, 1), Date(year, month, Date::DaysInMonth(year, month)));
}

Fixtures FixtureManager::GetAllFixturesBetweenDates(Date fromInclusive, Date toInclusive)
{
    return FixtureIndex::OnDays(fromInclusive, toInclusive);
}

Fixtures FixtureManager::GetAllFixturesForCompetitionBetweenDates(CompetitionID compID, Date fromInclusive,
                                                                  Date toInclusive)
{
    return Select(FixtureIndex::OfCompetition(compID),
                  [&](const Fixture* match) { return IsBetween(match, fromInclusive, toInclusive); });
}

Fixtures FixtureManager::GetAllFixturesForClubBetweenDates(int clubID, Date fromInclusive, Date toInclusive)
{
    if (clubID < 0) // matches that wait for their clubs
        return {};
    return InDateOrder(Select(FixtureIndex::OfClub(clubID),
                              [&](const Fixture* match) { return IsBetween(match, fromInclusive, toInclusive); }));
}

Fixtures FixtureManager::GetAllFixturesForClubInCompettionBetweenDates(int clubID, CompetitionID compID,
                                                                       Date fromInclusive, Date toInclusive)
{
    return Select(GetAllFixturesForClubBetweenDates(clubID, fromInclusive, toInclusive),
                  [&](const Fixture* match) { return match->_compID == compID; });
}

Fixture* FixtureManager::GetFixture(int fixtureID) { return FixtureIndex::WithID(fixtureID); }

Fixture* FixtureManager::GetNextFixtureForClub(const Club* club)
{
    const Fixtures next = GetNextTwoFixturesForClub(club);
    return next.empty() ? nullptr : next.front();
}

Fixture* FixtureManager::GetNextFixtureForClub(int clubID)
{
    return First(FixtureIndex::OfClub(clubID), [](const Fixture* match) { return !match->_played; });
}

Fixture* FixtureManager::GetNextFixtureForClubInCompetition(const Club* club, CompetitionID competitionID)
{
    return First(OfClub(club),
                 [&](const Fixture* match) { return !match->_played && match->_compID == competitionID; });
}

Fixture* FixtureManager::GetFixtureForClubOnDate(const Club* club, Date date)
{
    return First(OfClub(club), [&](const Fixture* match) { return match->_matchDate == date; });
}

Fixtures FixtureManager::GetNextTwoFixturesForClub(const Club* club)
{
    return club ? UpTo(2, InDateOrder(GetFixturesForClubFromDate(club, DateManager::gameDate, false))) : Fixtures();
}

bool FixtureManager::AnyRemainingSeasonFixtures()
{
    return !SeasonIsEnding() || !GetFixturesFromDate(DateManager::gameDate).empty();
}

bool FixtureManager::AnyRemainingSeasonFixturesInCompetition(CompetitionID compID)
{
    return Any(FixtureIndex::OfCompetition(compID), [](const Fixture* match) { return !match->_played; });
}

bool FixtureManager::AnyRemainingSeasonFixturesForClub(int clubID)
{
    return !SeasonIsEnding() || !GetFixturesForClubFromDate(clubID, DateManager::gameDate, false).empty();
}

bool FixtureManager::IsFinalFixtureForClub(const Fixture* fixture, int clubID)
{
    return !GetFixturesForClubFromDate(clubID, fixture->_matchDate.AddDays(1), false).empty();
}

bool FixtureManager::MatchPlayedInLastXDaysForClub(int days, int clubID)
{
    const Date today = DateManager::gameDate;
    return Any(FixtureIndex::OfClub(clubID),
               [&](const Fixture* match) { return IsBetween(match, today.AddDays(-days), today); });
}
