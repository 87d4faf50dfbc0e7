#include "competitions/league_world.h"

#include <algorithm>
#include <gmock/gmock.h>
#include <map>

namespace
{
using ID = CompetitionID;

class Continents : public LeagueWorld
{
protected:
    Continents() { CompetitionManager::InitialiseLoadedGame(true); }

    /// Only the continental matches of a season, qualifying rounds drawn.
    void StartContinents()
    {
        FixtureManager::Reset(true);
        FixtureManager::AddFixtures(FixtureManager::GenerateCopaLibertadoresFixtures());
        FixtureManager::AddFixtures(FixtureManager::GenerateChampionsLeagueFixtures());
        FixtureManager::AddFixtures(FixtureManager::GenerateEuropaFixtures());
        FixtureManager::AddFixtures(FixtureManager::GenerateEuropaConferenceFixtures());
        FixtureManager::NumberNewFixtures();
        CompetitionManager::Copa->Initialise();
        CompetitionManager::ChampsLeague->InitialiseQualifiers();
        CompetitionManager::EuroLeague->InitialiseQualifiers();
    }

    static std::vector<Fixture*> GetRound(const ContinentalCompetition& competition, int round)
    {
        std::vector<Fixture*> matches = FixtureManager::GetAllFixturesForCompetition(competition._format.id);
        std::erase_if(matches, [&](const Fixture* match) { return match->_round != round; });
        return matches;
    }

    static std::vector<ContinentalCompetition*> All()
    {
        return {CompetitionManager::ChampsLeague.get(), CompetitionManager::EuroLeague.get(),
                CompetitionManager::EuroConf.get(), CompetitionManager::Copa.get()};
    }

    Club* AnyClub(std::initializer_list<Country> countries, int lowestTier)
    {
        std::vector<Club*> clubs;
        for (Club* club : data->Clubs)
            if (std::ranges::find(countries, club->_countryID) != countries.end() && club->_tier <= lowestTier)
                clubs.push_back(club);
        return clubs[static_cast<std::size_t>(engine::Random::Below(0, static_cast<int>(clubs.size())))];
    }
};
}

TEST_F(Continents, HaveOnePlaceForAClubWhoeverWonLastSeason)
{
    using enum Country;
    const auto european = {England,  France,      Germany, Italy,  Spain,  Portugal,    Belgium,
                           Scotland, Netherlands, Turkey,  Russia, Serbia, RestOfEurope};
    for (int season = 0; season < 60; ++season)
    {
        user->champsWinner = AnyClub(european, 1)->_clubID;
        do
            user->uefaWinner = AnyClub(european, 2)->_clubID;
        while (user->uefaWinner == user->champsWinner);
        user->europaConfWinner = AnyClub(european, 2)->_clubID;
        user->copaWinner = AnyClub({Brazil, Argentina, Mexico, US, RestOfWorld}, 2)->_clubID;
        for (const auto& cup : CompetitionManager::Cups)
            user->SetDomCupWinner(cup->_compID, season % 10 == 0 ? -1 : AnyClub({cup->_country}, 2)->_clubID);
        // Often a holder wins his country's cup, too.
        const Club* holder = data->FindClub(season % 2 ? user->champsWinner : user->uefaWinner);
        user->SetDomCupWinner(CompetitionManager::GetCupID(holder->_countryID, 1), holder->_clubID);

        StartContinents();
        PlayUntil(FixtureManager::weekOne.AddDays(40));
        std::set<const Club*> clubs;
        for (const ContinentalCompetition* competition : All())
            for (const CupEntry& row : competition->GetLeagueData())
                EXPECT_TRUE(clubs.insert(row._club).second) << row._club->_clubName << " plays twice";
        EXPECT_EQ(clubs.size(), 36u + 36 + 32 + 32);
        for (const int winner : {user->champsWinner, user->uefaWinner, user->copaWinner, user->europaConfWinner})
            EXPECT_TRUE(clubs.contains(data->FindClub(winner))) << winner << " may defend his title";
        DateManager::SetDate(DateManager::GetGameStartDate());
    }
}

TEST_F(Continents, GiveEveryClubEightMatches)
{
    StartContinents();
    PlayUntil(FixtureManager::weekOne.AddDays(40));
    for (const ContinentalCompetition* competition : All())
    {
        struct Schedule
        {
            std::multiset<const Club*> opponents;
            int home = 0;
        };
        std::map<const Club*, Schedule> schedules;
        const std::vector<Fixture*> matches = GetRound(*competition, competition->_format.leaguePhase);
        const std::size_t matchDay = matches.size() / 8;
        for (std::size_t i = 0; i < matches.size(); ++i)
        {
            const Fixture& match = *matches[i];
            schedules[match._homeTeam].opponents.insert(match._awayTeam);
            schedules[match._awayTeam].opponents.insert(match._homeTeam);
            ++schedules[match._homeTeam].home;
            for (const Club* club : {match._homeTeam, match._awayTeam})
                EXPECT_EQ(schedules[club].opponents.size(), i / matchDay + 1) << "one match on each match day";
        }
        EXPECT_EQ(schedules.size(), static_cast<std::size_t>(competition->_format.clubs));
        std::map<int, int> clubsByHomeMatches;
        for (const auto& [club, schedule] : schedules)
        {
            ++clubsByHomeMatches[schedule.home];
            const std::set<const Club*> different(schedule.opponents.begin(), schedule.opponents.end());
            EXPECT_GE(different.size(), competition->_format.clubs == 36 ? 8u : 5u);
        }
        EXPECT_EQ(clubsByHomeMatches, competition->_format.clubs == 36 ? (std::map<int, int>{{3, 1}, {4, 34}, {5, 1}})
                                                                       : (std::map<int, int>{{3, 8}, {4, 16}, {5, 8}}));
    }
}

TEST_F(Continents, PlayOnToAFinal)
{
    Club& favourite = *data->FindClub(3);
    GiveUser(favourite, UserRole::Manager);
    favourite._clubRating = 200;
    StartContinents();
    PlayUntil(Date(2027, 2, 10));
    for (ContinentalCompetition* competition : All())
    {
        const int playoff = competition->_format.leaguePhase + 1;
        EXPECT_EQ(competition->GetCurrentRound(), playoff);

        // A reload finds the same table.
        const std::vector<CupEntry> table = competition->GetLeagueData();
        competition->Load();
        for (std::size_t place = 0; place < table.size(); ++place)
        {
            EXPECT_EQ(competition->GetLeagueData()[place]._club, table[place]._club);
            EXPECT_EQ(table[place]._info.played, 8);
        }
        const std::vector<Fixture*> ties = GetRound(*competition, playoff);
        EXPECT_EQ(ties[0]->_homeTeam, table[23]._club);
        EXPECT_EQ(ties[0]->_awayTeam, table[8]._club);
        EXPECT_EQ(ties[8]->_homeTeam, table[8]._club);
    }

    PlayUntil(Date(2027, 3, 1));
    for (const ContinentalCompetition* competition : All())
        EXPECT_EQ(GetRound(*competition, competition->_format.leaguePhase + 2)[0]->_awayTeam,
                  competition->GetLeagueData()[0]._club)
            << "the first of the table begins away, against the winner of ninth and 24th";

    PlaySeason();
    std::set<int> winners;
    for (const ContinentalCompetition* competition : All())
    {
        for (const Fixture* match : FixtureManager::GetAllFixturesForCompetition(competition->_format.id))
            EXPECT_TRUE(match->_played);
        const Club* winner = CompetitionManager::GetCompetitionWinner(competition->_format.id);
        ASSERT_TRUE(winner);
        EXPECT_EQ(user->*competition->_format.holder, winner->_clubID);
        EXPECT_EQ(winner->_clubHistoryStats._cupsWon, 1);
        winners.insert(winner->_clubID);
    }
    EXPECT_EQ(winners.size(), 4u);
    EXPECT_TRUE(favourite.HasWonInternationalCup());
}
