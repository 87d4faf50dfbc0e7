#pragma once

#include "competitions/competition_manager.h"
#include "competitions/fixture_manager.h"
#include "match/match_engine.h"
#include "test_folders.h"
#include "world/small_world.h"

#include <set>

namespace league_world
{
struct Division
{
    Country country;
    int tier;
    int clubs;
    std::vector<int> knownClubs = {}; // ids that rules name: cup winners, holders, champions of old
};
inline const Division kDivisions[] = {
    {Country::Argentina, 1, 30, {799}},
    {Country::Argentina, 2, 3},
    {Country::Brazil, 1, 20, {214, 182}},
    {Country::Brazil, 2, 20},
    {Country::Brazil, 3, 20},
    {Country::Brazil, 4, 4},
    {Country::Mexico, 1, 18, {402}},
    {Country::Mexico, 2, 6},
    {Country::US, 1, 16, {822}},
    {Country::US, 2, 16},
    {Country::Russia, 1, 16, {143}},
    {Country::Russia, 2, 8},
    {Country::Turkey, 1, 18, {71}},
    {Country::Turkey, 2, 20},
    {Country::Turkey, 3, 4},
    {Country::Belgium, 1, 18, {267}},
    {Country::Belgium, 2, 16},
    {Country::England, 1, 20, {26, 36, 139, 132, 80, 25, 90}},
    {Country::England, 2, 24},
    {Country::England, 3, 24},
    {Country::England, 4, 24},
    {Country::England, 5, 24},
    {Country::England, 6, 24},
    {Country::England, 7, 24},
    {Country::England, 8, 16},
    {Country::England, 9, 2},
    {Country::France, 1, 18, {3}},
    {Country::France, 2, 18},
    {Country::France, 3, 18},
    {Country::France, 4, 10},
    {Country::Germany, 1, 18, {69, 74}},
    {Country::Germany, 2, 18},
    {Country::Germany, 3, 20},
    {Country::Germany, 4, 8},
    {Country::Italy, 1, 20, {154, 24}},
    {Country::Italy, 2, 20},
    {Country::Italy, 3, 4},
    {Country::Netherlands, 1, 18, {368}},
    {Country::Netherlands, 2, 20},
    {Country::Portugal, 1, 18, {82}},
    {Country::Portugal, 2, 18},
    {Country::Portugal, 3, 2},
    {Country::Scotland, 1, 12, {227}},
    {Country::Scotland, 2, 10},
    {Country::Scotland, 3, 10},
    {Country::Serbia, 1, 16, {65}},
    {Country::Serbia, 2, 2},
    {Country::Spain, 1, 20, {38}},
    {Country::Spain, 2, 22},
    {Country::Spain, 3, 4},
    {Country::RestOfEurope, 1, 24, {768}},
    {Country::RestOfEurope, 2, 20},
    {Country::RestOfWorld, 1, 20, {833}},
    {Country::RestOfWorld, 2, 22},
    {Country::RestOfWorld, 3, 22},
};
}

/// A world in memory with every club that the competitions ask for: the 43 leagues, the clubs below them, and last
/// season's winners.
class LeagueWorld : public SmallWorld
{
protected:
    LeagueWorld()
    {
        for (const league_world::Division& division : league_world::kDivisions)
            for (int rank = 1; rank <= division.clubs; ++rank)
                AddClubOf(division, rank);
    }
    ~LeagueWorld() override
    {
        CompetitionManager::HardReset();
        FixtureManager::HardReset();
    }

    void StartNewGame()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        StartSeason(true);
    }

    void StartSeason(bool isFirst)
    {
        FixtureManager::GenerateFixtures(isFirst);
        CompetitionManager::Copa->Initialise();
        CompetitionManager::ChampsLeague->InitialiseQualifiers();
        CompetitionManager::EuroLeague->InitialiseQualifiers();
    }

    /// Every match until this day, in the way of the day loop.
    void PlayUntil(Date end)
    {
        for (Date today = DateManager::gameDate; today < end; today = DateManager::gameDate)
        {
            for (Fixture* match : FixtureManager::GetFixturesForDate(today))
                if (!match->_played && match->HasClubs())
                    MatchEngine::QuickSimFixture(match, false, false, false);
            CompetitionManager::CheckInternationalSchedule(today);
            const int lastDay = Date::DaysInMonth(today.Year(), today.Month());
            if (today.Day() == (today.Month() == 6 ? 23 : lastDay - 8))
                FixtureManager::CheckNextMonthsFixturesForSundayClashes(today);
            DateManager::SetDate(today.AddDays(1));
        }
    }
    /// What a saved game keeps of the competitions: the matches alone.
    void SaveAndLoad()
    {
        const TemporaryFolder folder;
        const std::string file = folder.Path() / DataManager::fixturesBinary;
        FixtureManager::SaveFixtureListBinary(file);
        CompetitionManager::HardReset();
        for (Club* club : data->Clubs)
        {
            club->ClearLeagueInfo();
            club->_currentLeague = nullptr;
            club->_leagueRank = 1;
        }
        FixtureManager::LoadFixtures(file);
        CompetitionManager::InitialiseLoadedGame(false);
    }
    void PlaySeason() { PlayUntil(Date(DateManager::fixtureWeekOne.Year() + 1, 6, 7)); }

private:
    using Division = league_world::Division;

    void AddClubOf(const Division& division, int rank)
    {
        const bool isKnown = rank <= static_cast<int>(division.knownClubs.size());
        Club& club = AddClub(isKnown ? division.knownClubs[static_cast<std::size_t>(rank - 1)] : NextFreeID(),
                             division.country, division.tier);
        club._lastSeasonRank = static_cast<std::int8_t>(rank);
        club._clubRating = 86 - 6 * division.tier - rank / 2;
        club._countryNS = 100 * division.tier + rank;
    }

    int NextFreeID()
    {
        static const std::set<int> known = [] {
            std::set<int> ids{159}; // no ordinary club
            for (const Division& division : league_world::kDivisions)
                ids.insert(division.knownClubs.begin(), division.knownClubs.end());
            return ids;
        }();
        do
            ++_lastID;
        while (known.contains(_lastID));
        return _lastID;
    }

    int _lastID = 0;
};
