#pragma once

#include "clubs.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/points_adjustments.h"
#include "engine/core/numbers.h"
#include "match/match_engine.h"
#include "test_folders.h"
#include "world/small_world.h"

/// A world in memory with every club that the competitions ask for: the 43 leagues, the clubs below them, and last
/// season's winners.
class LeagueWorld : public SmallWorld
{
protected:
    LeagueWorld()
    {
        for (const Division& division : Divisions())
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
                    MatchEngine().QuickSimFixture(match, false, false, false);
            CompetitionManager::CheckInternationalSchedule(today);
            const int lastDay = Date::DaysInMonth(today.Year(), today.Month());
            if (today.Day() == (today.Month() == 6 ? 23 : lastDay - 8))
                FixtureManager::CheckNextMonthsFixturesForSundayClashes(today);
            DateManager::SetDate(today.AddDays(1));
        }
    }
    /// What a saved game keeps of the competitions: the matches, and points that weren't won on the pitch.
    void SaveAndLoad()
    {
        const TemporaryFolder folder;
        const std::string file = folder.Path() / DataManager::fixturesBinary;
        FixtureManager::SaveFixtureListBinary(file);
        data->GlobalFilePath = folder.Path().string() + "/";
        PointsAdjustments::Save();
        CompetitionManager::HardReset();
        for (Club* club : data->Clubs)
        {
            club->ClearLeagueInfo();
            club->_currentLeague = nullptr;
            club->_leagueRank = 1;
        }
        FixtureManager::LoadFixtures(file);
        PointsAdjustments::Load();
        CompetitionManager::InitialiseLoadedGame(false);
    }
    void PlaySeason() { PlayUntil(Date(DateManager::fixtureWeekOne.Year() + 1, 6, 7)); }

private:
    void AddClubOf(const Division& division, int rank)
    {
        Club& club = AddClub(NextID(division, rank), division.country, division.tier);
        const float place = static_cast<float>(rank - 1) / static_cast<float>(division.clubs);
        club._lastSeasonRank = static_cast<std::int8_t>(rank);
        club._clubRating = engine::Truncate(division.best + place * (division.worst - division.best));
        club._countryNS = 100 * division.tier + rank;
    }

    int NextID(const Division& division, int rank)
    {
        for (const KnownClubs& known : ClubsOfHistory())
            if (known.country == division.country && division.tier == 1 && rank <= static_cast<int>(known.ids.size()))
                return known.ids[static_cast<std::size_t>(rank - 1)];
        return ++_lastID;
    }

    int _lastID = 1000; // behind the clubs that history knows
};
