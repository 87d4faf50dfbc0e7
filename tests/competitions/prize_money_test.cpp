#include "competitions/league_world.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;

class PrizeMoney : public LeagueWorld
{
protected:
    PrizeMoney() { CompetitionManager::InitialiseLoadedGame(true); }
};
}

TEST_F(PrizeMoney, TelevisionLikesUnderdogsAndFinals)
{
    FixtureManager::Reset(true);
    CupData& cup = *CompetitionManager::GetCupByID(ID::ScotlandCup1);
    FixtureManager::AddFixtures(FixtureManager::GenerateFixturesForCup(cup));
    FixtureManager::NumberNewFixtures();

    const auto gap = [](const Fixture* match) {
        return std::abs(match->_homeTeam->GetClubRating() - match->_awayTeam->GetClubRating());
    };
    std::vector<const Fixture*> shown, hidden;
    for (const Fixture* match : FixtureManager::GetAllFixtures())
        if (match->_round == 1)
            (CompetitionManager::WillFixtureBeTelevised(*match, nullptr) ? shown : hidden).push_back(match);
        else
            EXPECT_EQ(match->_round >= 4, CompetitionManager::WillFixtureBeTelevised(*match, nullptr))
                << "before they are drawn, only semi-finals and final are sure";
    ASSERT_EQ(shown.size(), 4u);
    EXPECT_GE(gap(std::ranges::min(shown, {}, gap)), gap(std::ranges::max(hidden, {}, gap)));

    Fixture final = *FixtureManager::GetAllFixtures().back();
    EXPECT_EQ(CompetitionManager::GetBroadcastMatchTVMoney(final), 1000000) << "half of what an English one is worth";
    final._compID = ID::EnglandLeague3_Playoff;
    final._fixtureType = FixtureType::Playoffs;
    final._round = 3;
    final._homeTeam = CompetitionManager::GetLeague(Country::England, 3)->_teams.front();
    EXPECT_EQ(CompetitionManager::GetBroadcastMatchTVMoney(final), 1000000);

    auto replay = std::make_unique<Fixture>(*shown.front());
    replay->_replay = shown.front()->_gameID;
    FixtureManager::AddFixture(std::move(replay));
    for (const Fixture* match : shown)
        EXPECT_TRUE(CompetitionManager::WillFixtureBeTelevised(*match, nullptr)) << "whoever has to play again";
}

TEST_F(PrizeMoney, OfAContinentPaysEveryPlace)
{
    const auto forPlace = [](ID competition, int round, int place) {
        return CompetitionManager::GetInternationalCupAwardMoney(competition, round,
                                                                 CompetitionManager::leaguePositionStart + place);
    };
    EXPECT_EQ(forPlace(ID::ChampionsLeague, 3, 36), 230000);
    EXPECT_EQ(forPlace(ID::Copa, 1, 1), 36 * 120000);
    EXPECT_EQ(
        CompetitionManager::GetInternationalCupAwardMoney(ID::ChampionsLeague, 3, CompetitionManager::groupStageTop),
        11000000)
        << "the first eight get the play-off's prize without playing it";
    EXPECT_EQ(CompetitionManager::GetInternationalCupAwardMoney(ID::EuropaLeague, 6, 1), 0);
    EXPECT_EQ(CompetitionManager::GetInternationalCupAwardMoney(ID::EnglandCup1, 1, 1), 0);
    EXPECT_EQ(CompetitionManager::GetDomesticCupAwardMoney(3, 6, 6, -1), 25000);
}
