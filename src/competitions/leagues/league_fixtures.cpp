#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

#include <algorithm>
#include <unordered_set>

namespace
{
Date FirstSaturday(const League& league)
{
    int daysFromJuly = 32;
    if (league._compID == CompetitionID::EnglandLeague1)
        daysFromJuly = 39;
    if (league._compID == CompetitionID::ArgentinaLeague1)
        daysFromJuly = 25;
    return OnOrAfter(FixtureManager::dayOne.AddDays(daysFromJuly), Saturday);
}

/// The days of a league's rounds: first every free Saturday of the season, then every other Tuesday, then the Tuesdays
/// between them, and at last seven Thursdays that nobody plans with.
class RoundDates
{
public:
    RoundDates(const League& league, int rounds) : _league(league), _rounds(static_cast<std::size_t>(rounds))
    {
        const Date saturday = FirstSaturday(league);
        _firstTuesday = saturday.AddDays(3);
        _next = saturday;
        _dates.push_back(saturday);
        while (!IsFull())
            AddNext();
        std::ranges::sort(_dates);
    }

    const std::vector<Date>& Dates() const { return _dates; }
    bool UsesThursdays() const { return _usesThursdays; }

private:
    enum Pass { kSaturdays, kTuesdays, kTuesdaysBetween, kThursdays, kLast = 20 };

    bool IsFull() const { return _dates.size() >= _rounds; }

    void AddNext()
    {
        do
            Step();
        while (FixtureManager::IsDateOccupied(_next, _league._compID, _league._tier < 3) && _pass < kLast);
        if (_pass >= kThursdays)
            AddThursdays();
        if (!IsFull())
            _dates.push_back(_next);
    }

    void Step()
    {
        const bool isSaturday = _next.Weekday() == Saturday;
        _next = _next.AddDays(isSaturday ? 7 : 14);
        if ((_next - FixtureManager::weekOne) / 7 < FixtureManager::GetLeagueDuration(_league._tier))
            return;
        _next = _firstTuesday.AddDays(isSaturday ? 21 : 0);
        ++_pass;
    }

    void AddThursdays()
    {
        constexpr int kDaysFromWeekOne[] = {121, 184, 247, 86, 219, 100, 282};
        if (!IsFull())
            _dates.push_back(_firstTuesday.AddDays(7));
        for (const int days : kDaysFromWeekOne)
        {
            if (IsFull())
                return;
            _dates.push_back(FixtureManager::weekOne.AddDays(days));
            _usesThursdays = true;
        }
    }

    const League& _league;
    std::size_t _rounds;
    Date _firstTuesday, _next;
    int _pass = kSaturdays;
    std::vector<Date> _dates;
    bool _usesThursdays = false;
};

/// Where a match of a round is played when not on the round's own day: half of the matches a day later, so that there
/// is football on both days, but never for a club with a continental match ahead.
Date DayOfMatch(const League& league, const RoundDates& rounds, Date round, std::size_t pairing,
                bool hasContinentalClub)
{
    const bool isTuesday = round.Weekday() == Tuesday;
    if (round == rounds.Dates().back() || round.Weekday() == Thursday || (rounds.UsesThursdays() && isTuesday))
        return round;
    const int week = DateManager::GetFixtureWeek(round);
    if (isTuesday && CompetitionManager::IsWeekInternationalBreak(week - 2)) // the players are just back
        return round.AddDays(1);
    if (league._country == Country::England && league._tier >= 3)
        return round;
    return pairing % 2 == 1 || hasContinentalClub ? round : round.AddDays(1);
}

void AddRounds(FixtureManager::NewFixtures& fixtures, const League& league,
               const std::unordered_set<Club*>& continental)
{
    std::vector<Club*> clubs = league.GetLeagueTable();
    Utils::Shuffle(clubs);
    const int count = static_cast<int>(clubs.size());
    const auto seeds = FixtureManager::GenerateMatchSeeds(count, league._country == Country::Scotland ? 4 : 2);
    const RoundDates dates(league, static_cast<int>(seeds.size()));

    for (std::size_t round = 0; round < seeds.size(); ++round)
        for (std::size_t pairing = 0; pairing < seeds[round].size(); ++pairing)
        {
            const auto [home, away] = seeds[round][pairing];
            if (home >= count || away >= count) // a free day in a league with an odd number of clubs
                continue;
            Club *host = clubs[static_cast<std::size_t>(home)], *guest = clubs[static_cast<std::size_t>(away)];
            const bool hasContinentalClub = continental.contains(host) || continental.contains(guest);
            const Date day = DayOfMatch(league, dates, dates.Dates()[round], pairing, hasContinentalClub);
            fixtures.push_back(FixtureManager::NewMatch(league._compID, day, static_cast<int>(round) + 1));
            fixtures.back()->SetClubs(host, guest);
        }
}
}

FixtureManager::NewFixtures FixtureManager::GenerateLeagueFixtures()
{
    const std::vector<Club*> entrants = CompetitionManager::GetInternationalCupParticipantsFromCountry(Country::Count);
    const std::unordered_set<Club*> continental(entrants.begin(), entrants.end());
    NewFixtures fixtures;
    for (const auto& league : CompetitionManager::Leagues)
    {
        AddRounds(fixtures, *league, continental);
        for (const TargetDate& date : league->GetPlayoffDates())
            fixtures.push_back(NewMatch(league->_playoffID, GetGameDateFromTargetDate(date), date.round));
    }
    return fixtures;
}

/// Round robin: one club stays where it is, the others walk around it. Neighbouring rounds are taken from both ends of
/// the walk, so that home and away matches alternate.
std::vector<std::vector<FixtureManager::MatchSeed>> FixtureManager::GenerateMatchSeeds(int teams,
                                                                                       int timesToPlayEachother)
{
    const int fixedClub = teams + teams % 2 - 1; // as many as a cycle has rounds
    const int pairings = (fixedClub + 1) / 2;

    std::vector<std::vector<MatchSeed>> rounds;
    for (int round = 0; round < fixedClub; ++round)
    {
        const int step = round % 2 == 0 ? round / 2 : pairings + (round - 1) / 2;
        auto& matches = rounds.emplace_back();
        for (int pairing = 0; pairing < pairings; ++pairing)
            matches.push_back(
                {(step + pairing) % fixedClub, pairing == 0 ? fixedClub : (fixedClub + step - pairing) % fixedClub});
        if (round % 2 == 1)
            std::swap(matches[0].home, matches[0].away);
    }
    for (int round = fixedClub; round < fixedClub * timesToPlayEachother; ++round)
    {
        std::vector<MatchSeed> matches = rounds[static_cast<std::size_t>(round - fixedClub)];
        for (MatchSeed& match : matches)
            std::swap(match.home, match.away);
        rounds.push_back(std::move(matches));
    }
    return rounds;
}
