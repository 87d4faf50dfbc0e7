#include "competitions/league_world.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;

class OneMatchCompetitions : public LeagueWorld
{
protected:
    OneMatchCompetitions()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        FixtureManager::Reset(true);
    }
    static const Fixture* Find(const FixtureManager::NewFixtures& fixtures, ID id)
    {
        const auto found = std::ranges::find(fixtures, id, [](const auto& match) { return match->_compID; });
        return found == fixtures.end() ? nullptr : found->get();
    }
};
}

TEST_F(OneMatchCompetitions, LetTheCupWinnerMeetTheChampion)
{
    const auto cups = FixtureManager::GenerateWinnersCups();
    ASSERT_EQ(cups.size(), 13u);
    const Fixture& england = *Find(cups, ID::EnglandSuperCup);
    EXPECT_EQ(england._homeTeamID, 139);
    EXPECT_EQ(england._awayTeamID, 26);
    EXPECT_EQ(england._matchDate, Date(2026, 8, 1));
    EXPECT_EQ(Find(cups, ID::ArgentinaSuperCup)->_matchDate, Date(2026, 7, 25));
    EXPECT_EQ(Find(cups, ID::FranceSuperCup)->_awayTeam->_lastSeasonRank, 2) << "the champion won the cup as well";

    user->SetDomCupWinner(ID::SpainCup1, -1);
    EXPECT_FALSE(Find(FixtureManager::GenerateWinnersCups(), ID::SpainSuperCup));
}

TEST_F(OneMatchCompetitions, LetTheContinentsChampionsMeet)
{
    const auto cups = FixtureManager::GenerateSuperCups();
    ASSERT_EQ(cups.size(), 2u);
    EXPECT_EQ(Find(cups, ID::ClubWC)->_awayTeamID, 182);
    EXPECT_EQ(Find(cups, ID::SuperCup)->_awayTeamID, 74);

    Fixture& match = *cups.front();
    EXPECT_TRUE(CompetitionManager::GoToExtraTime(match));
    match._played = true;
    match._homeScore = 1;
    match._homeTeam->_clubHistoryStats._cupsWon = 0;
    CompetitionManager::GetCompetition(match._compID).ReportMatchResult(match, false);
    EXPECT_EQ(match._homeTeam->_clubHistoryStats._cupsWon, 1);

    user->copaWinner = -1;
    EXPECT_EQ(FixtureManager::GenerateSuperCups().size(), 1u);
}
