#include "competitions/competition_history_manager.h"
#include "competitions/league_world.h"

namespace
{
using ID = CompetitionID;

class CompetitionHistory : public LeagueWorld
{
protected:
    CompetitionHistory()
    {
        CompetitionManager::InitialiseLeagues();
        CompetitionManager::InitialiseCups();
    }
    CompetitionHistoryManager history;
};
}

TEST_F(CompetitionHistory, KeepsAListForEachLeagueAndCup)
{
    EXPECT_EQ(CompetitionHistoryManager::GetNumManageableLeagues(), 43);
    EXPECT_EQ(CompetitionHistoryManager::GetNumManageableCups(), 27);
    const std::pair<ID, int> leagues[] = {{ID::ArgentinaLeague1, 0},        {ID::EnglandLeague8, 19},
                                          {ID::SerbianLeague1, 35},         {ID::RoWLeague3, 42},
                                          {ID::EnglandLeague2_Playoff, -1}, {ID::None, -1}};
    for (const auto& [id, slot] : leagues)
        EXPECT_EQ(CompetitionHistoryManager::GetLeagueIdx(id), slot) << engine::NameOf(id);
    const std::pair<ID, int> cups[] = {{ID::ChampionsLeague, 0}, {ID::SuperCup, 4},      {ID::ClubWC, 5},
                                       {ID::ArgentinaCup1, 6},   {ID::EnglandCup4, 16},  {ID::RoWCup1, 26},
                                       {ID::Friendly, -1},       {ID::SpainSuperCup, -1}};
    for (const auto& [id, slot] : cups)
        EXPECT_EQ(CompetitionHistoryManager::GetCupIdx(id), slot) << engine::NameOf(id);
}

TEST_F(CompetitionHistory, RemembersWinnersAndASeasonWithoutOne)
{
    history.AddLeagueWinner(ID::SpainLeague1, -1, false);
    history.AddLeagueWinner(ID::SpainLeague1, 38, true);
    history.AddCupWinner(ID::Copa, 182, true);
    history.AddCupWinner(ID::SpainSuperCup, 38, true); // has no list
    history = engine::FromBytes<CompetitionHistoryManager>("the save", engine::ToBytes(history));

    EXPECT_EQ(*history.GetLeagueWinners(ID::SpainLeague1), (std::vector{-1, 38}));
    EXPECT_EQ(*history.GetCupWinners(ID::Copa), std::vector{182});
    EXPECT_FALSE(history.GetCupWinners(ID::SpainSuperCup));
    EXPECT_TRUE(history.LeagueWonThisSeason(ID::SpainLeague1));
    EXPECT_TRUE(history.CupWonThisSeason(ID::Copa));
    EXPECT_FALSE(history.LeagueWonThisSeason(ID::SpainLeague2));

    history.StartNewSeason();
    EXPECT_FALSE(history.LeagueWonThisSeason(ID::SpainLeague1));
    EXPECT_EQ(history.GetLeagueWinners(ID::SpainLeague1)->size(), 2u);
}
