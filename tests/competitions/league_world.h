#pragma once

#include "clubs.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/points_adjustments.h"
#include "engine/core/numbers.h"
#include "test_folders.h"
#include "world/persistence/career_file.h"
#include "world/records/fixture.h"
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
                    DrawResult(*match);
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
        CareerFile::Save();
        CompetitionManager::HardReset();
        for (Club* club : data->Clubs)
        {
            club->ClearLeagueInfo();
            club->_currentLeague = nullptr;
            club->_leagueRank = 1;
        }
        FixtureManager::LoadFixtures(engine::Files::Read(file));
        CareerFile::Load();
        CompetitionManager::InitialiseLoadedGame(false);
    }
    void PlaySeason() { PlayUntil(Date(DateManager::fixtureWeekOne.Year() + 1, 6, 7)); }

private:
    /// These clubs have a rating but no players: the competitions need a likely result, not a match.
    static void DrawResult(Fixture& match)
    {
        DrawGoals(match, 1);
        if (CompetitionManager::GoToExtraTime(match))
            DrawGoals(match, 1 / 3.0f);
        if (CompetitionManager::GoToExtraTime(match))
        {
            for (int kick = 1; kick <= 5 || match._homePenalties == match._awayPenalties; ++kick)
                for (std::uint8_t* penalties : {&match._homePenalties, &match._awayPenalties})
                    *penalties += engine::Random::Below(0, 100) < 75;
            match._homeScore += match._homePenalties;
            match._awayScore += match._awayPenalties;
        }
        match._played = true;
        CompetitionManager::ReportMatchResult(match, false);
    }

    static void DrawGoals(Fixture& match, float length)
    {
        const auto score = [](std::uint8_t& goals, float usual) {
            for (float chance = engine::Random::Real(0, 1); chance > std::exp(-usual); ++goals)
                chance *= engine::Random::Real(0, 1);
        };
        const float edge = std::exp(0.045f * (match._homeTeam->GetClubRating() - match._awayTeam->GetClubRating()));
        score(match._homeScore, length * 1.45f * edge);
        score(match._awayScore, length * 1.15f / edge);
    }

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
