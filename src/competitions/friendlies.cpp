#include "calendar/date_manager.h"
#include "calendar/game_controller.h"
#include "competitions/fixture_manager.h"
#include "competitions/league.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using Fixtures = FixtureManager::Fixtures;
using Countries = std::vector<Country>;

constexpr int kStarterFriendlyDay = 4; // days after the game's first one

const Countries kAmericas{Country::Mexico, Country::Brazil, Country::Argentina, Country::US};
const Countries kEast{Country::Serbia, Country::Russia, Country::Turkey, Country::RestOfEurope};
const Countries kWest{Country::England, Country::Scotland, Country::Portugal,
                      Country::Spain,   Country::Belgium,  Country::Netherlands};

bool Holds(const Countries& countries, Country country)
{
    return std::ranges::find(countries, country) != countries.end();
}

Countries Together(Countries countries, const Countries& more)
{
    countries.insert(countries.end(), more.begin(), more.end());
    return countries;
}

/// Where a club finds opponents for its first matches of the summer.
Countries Neighbours(Country country)
{
    static const Countries kGroups[] = {kAmericas,
                                        kEast,
                                        {Country::Belgium, Country::Netherlands},
                                        {Country::England, Country::Scotland},
                                        {Country::Portugal, Country::Spain}};
    for (const Countries& group : kGroups)
        if (Holds(group, country))
            return group;
    return {country};
}

/// Where the clubs of the upper two divisions travel for a big match.
Countries FarOpponents(Country country)
{
    const Countries overseas = Together(kAmericas, {Country::RestOfWorld}), europe = Together(kWest, kEast);
    if (Holds(overseas, country))
        return overseas;
    return Holds(europe, country) ? europe : Together(overseas, europe);
}

Club* AnyOf(const std::vector<Club*>& clubs)
{
    return clubs.empty() ? nullptr
                         : clubs[static_cast<std::size_t>(engine::Random::Below(0, static_cast<int>(clubs.size())))];
}

std::unique_ptr<Fixture> NewFriendly(Date day, Club* home, Club* away)
{
    auto match = std::make_unique<Fixture>();
    match->_compID = CompetitionID::Friendly;
    match->_fixtureType = FixtureType::Friendly;
    match->_matchDate = day;
    match->SetClubs(home, away);
    return match;
}

/// A club that is taken over in the middle of the summer finds its first friendlies played.
void PlayIfMissed(Fixture& match)
{
    if (DateManager::gameDate <= match._matchDate)
        return;
    const auto winnersGoals = static_cast<std::uint8_t>(engine::Random::Between(1, 3));
    const auto losersGoals = static_cast<std::uint8_t>(engine::Random::Between(0, winnersGoals - 2));
    const bool homeWins = match._homeTeam->GetClubRating() >= match._awayTeam->GetClubRating();
    match._homeScore = homeWins ? winnersGoals : losersGoals;
    match._awayScore = homeWins ? losersGoals : winnersGoals;
    match._played = true;
}

bool PlaysOn(const Club* club, Date day) { return FixtureManager::GetFixtureForClubOnDate(club, day) != nullptr; }

/// Clubs of another country or division that are free on this day and not yet among the opponents.
std::vector<Club*> Opponents(const Club& club, const Countries& countries, const std::vector<const Club*>& opponents,
                             Date day)
{
    std::vector<Club*> pool;
    for (Club* other : DataManager::Instance()->Clubs)
        if (Holds(countries, other->_countryID) && std::ranges::find(opponents, other) == opponents.end() &&
            (other->_countryID != club._countryID || other->_tier != club._tier) && !PlaysOn(other, day))
            pool.push_back(other);
    return pool;
}

std::vector<Club*> RatedBetween(const std::vector<Club*>& pool, int from, int to)
{
    std::vector<Club*> clubs;
    std::ranges::copy_if(pool, std::back_inserter(clubs),
                         [&](Club* club) { return club->GetClubRating() >= from && club->GetClubRating() <= to; });
    return clubs;
}

/// When nobody is that strong, a little weaker and stronger clubs as well.
std::vector<Club*> RatedAround(const std::vector<Club*>& pool, int from, int to)
{
    std::vector<Club*> clubs = RatedBetween(pool, from, to);
    while (clubs.empty() && !pool.empty())
        clubs = RatedBetween(pool, from -= 3, to += 3);
    return clubs;
}

bool HasMatchAround(const Club& club, Date day)
{
    return !FixtureManager::GetAllFixturesForClubBetweenDates(club._clubID, day.AddDays(-3), day.AddDays(3)).empty();
}
}

/// Three Saturdays in July. Who looks after the team himself gets a fourth one, if a week is free for it.
std::vector<TargetDate> FixtureManager::GetTargetDatesForFriendlies(const Club& club)
{
    std::vector<TargetDate> dates{
        {1, DayOfWeek::Saturday, 1, 1}, {2, DayOfWeek::Saturday, 1, 2}, {3, DayOfWeek::Saturday, 1, 3}};
    const UserRole role = User().userRole;
    if (role != UserRole::Manager && role != UserRole::Coach)
        return dates;
    for (const int week : {4, 5})
    {
        const TargetDate fourth{week, DayOfWeek::Saturday, 1, 4};
        if (HasMatchAround(club, GetGameDateFromTargetDate(fourth)))
            continue;
        dates.push_back(fourth);
        break;
    }
    return dates;
}

/// One at home against a weaker club, then away to equals, to stronger ones, and to one more of these.
void FixtureManager::GenerateFriendlies(Club* userClub, bool teamSwitch, bool /*newSeason*/)
{
    constexpr std::pair<int, int> kStrength[] = {{-10, -5}, {-2, 3}, {1, 6}}; // against the club's own rating

    Club* club = userClub ? userClub : MyClub();
    if (!GameController::Instance() || !club)
        return;
    Fixtures existing = GetAllFixturesForClub(club);
    std::erase_if(existing, [](const Fixture* match) { return match->_fixtureType != FixtureType::Friendly; });
    if (existing.size() > 2)
    {
        engine::Log::Info("Friendlies for this club already exist");
        return;
    }

    std::vector<const Club*> opponents{club};
    for (const Fixture* match : existing)
        opponents.insert(opponents.end(), {match->_homeTeam, match->_awayTeam});
    Countries countries = Neighbours(club->_countryID);
    std::vector<Club*> candidates;
    NewFixtures matches;
    const std::vector<TargetDate> dates = GetTargetDatesForFriendlies(*club);
    for (std::size_t i = 0; i < dates.size(); ++i)
    {
        const Date day = GetGameDateFromTargetDate(dates[i]);
        if (std::ranges::find(existing, day, &Fixture::GetMatchDate) != existing.end())
            break;
        if (PlaysOn(club, day)) // for a super cup
            continue;
        if (i == 2 && club->_tier <= 2)
            countries = FarOpponents(club->_countryID);
        if (i < std::size(kStrength))
            candidates =
                RatedAround(Opponents(*club, countries, opponents, day), club->GetClubRating() + kStrength[i].first,
                            club->GetClubRating() + kStrength[i].second);
        else
            std::erase_if(candidates, [&](const Club* other) { return PlaysOn(other, day); });
        Club* opponent = AnyOf(candidates);
        if (!opponent)
            continue;
        std::erase(candidates, opponent);
        opponents.push_back(opponent);

        matches.push_back(i == 0 ? NewFriendly(day, club, opponent) : NewFriendly(day, opponent, club));
        PlayIfMissed(*matches.back());
    }
    AddFixtures(std::move(matches));
    if (teamSwitch) // otherwise they get their ids with the rest of the season
        NumberNewFixtures();
}

/// For whoever takes over a club in the game's first days: a match against a club of the same country and strength.
std::unique_ptr<Fixture> FixtureManager::GeneratePreSeasonStarterFriendlyForMyClub()
{
    constexpr int kNarrowest = 2, kWidest = 9; // ratings apart
    Club* club = MyClub();
    const Date day = DateManager::GetGameStartDate().AddDays(kStarterFriendlyDay);
    if (!club || DateManager::gameDate >= day)
        return nullptr;

    std::vector<const Club*> excluded{club};
    for (const Fixture* match : GetAllFixturesForClubInCompetition(club->_clubID, CompetitionID::Friendly))
        excluded.insert(excluded.end(), {match->_homeTeam, match->_awayTeam});
    std::vector<Club*> pool;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(pool), [&](const Club* other) {
        return other->_countryID == club->_countryID && std::ranges::find(excluded, other) == excluded.end();
    });

    const int rating = club->GetClubRating();
    std::vector<Club*> candidates;
    for (int apart = kNarrowest; apart <= kWidest && candidates.size() < 2; ++apart)
        candidates = RatedBetween(pool, rating - apart, rating + apart);
    Club* opponent = AnyOf(candidates);
    if (!opponent)
        return nullptr;
    if (club->_currentLeague)
        AddOccupiedDate(day, {club->_currentLeague->_compID});
    return NewFriendly(day, club, opponent);
}
