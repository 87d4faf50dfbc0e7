#include "squad/match_readiness.h"
#include "squad/planning/depth_chart.h"
#include "squad/planning/squad_advice.h"
#include "squad/tactics/opponent_report.h"
#include "world/small_world.h"

#include <gmock/gmock.h>

namespace
{
/// Eleven first-choice players for a 4-4-2, fresh, sharp and content, who have drilled everything to the usual level.
class AdviceBeforeAMatch : public SmallWorld
{
protected:
    using Item = MatchReadiness::MatchPrepItem;
    using State = MatchReadiness::MatchPrepItemState;

    AdviceBeforeAMatch()
    {
        for (int id = 0; const PlayingPosition position : PositionsOf(FormationID::Preset_442))
        {
            Player& player = AddPlayer(++id, &club, position);
            player._squadStatus = SquadStatus::FirstString;
            player._dominantFoot = Side::Right;
            player._fitness = 85;
            player._matchSharpness = 95;
        }
        manager._preferredFormation = FormationID::Preset_442;
        GiveUser(club, UserRole::Manager);
        club._clubRating = 70;
        user->diary.tacticalEffectiveness.fill(1);
    }
    static void ExpectItem(Item item, State state, float score)
    {
        float given = 0;
        EXPECT_EQ(MatchReadiness::GetMatchPrepStatus(item, given), state) << static_cast<int>(item);
        EXPECT_NEAR(given, score, 0.001) << static_cast<int>(item);
        EXPECT_EQ(MatchReadiness::GetMatchPrepMessageString(item, state).empty(), state == State::Okay);
    }

    Club& club = AddClub(1);
    Staff& manager = AddStaff(1, &club, StaffType::Manager);
    std::vector<Player*>& squad = club._squadController->_allPlayers;
};

TEST_F(AdviceBeforeAMatch, ReadinessFollowsInjuriesAndDrills)
{
    float fresh = 0, weakened = 0;
    MatchReadiness::GetGoodMatchPrepItemsWithTotalScore(fresh);
    ExpectItem(Item::keyPlayersCondition, State::Good, 15);
    ExpectItem(Item::keyPlayersInjuries, State::Good, 10);
    ExpectItem(Item::squadPlayersSharpness, State::Bad, 0);

    for (Player* player : squad | std::views::take(4))
        player->_injuryIndex = 0, player->_fitness = 10;
    user->userMessageData.UserSetClubCaptain = squad[0]->_pID;
    manager.SetPreferredPlaystyle(PlayStyle::LongBall);
    user->PreferredPlaystyle = static_cast<std::int8_t>(PlayStyle::LongBall);
    user->diary.tacticalEffectiveness[DiaryManager::LongPassing] = 0.95f;
    user->diary.tacticalEffectiveness[DiaryManager::AttackingSetPlays] = 1.05f;
    user->diary.tacticalEffectiveness[DiaryManager::DefendingSetPlays] = 1.04f;

    ExpectItem(Item::keyPlayersCondition, State::Good, 15);
    ExpectItem(Item::keyPlayersInjuries, State::Bad, -5);
    ExpectItem(Item::captain, State::Bad, 0);
    ExpectItem(Item::playstyle, State::Okay, 0); // costs nothing in a match
    ExpectItem(Item::setPieceAttacking, State::Good, 2.5f);
    ExpectItem(Item::setPieceDefending, State::Okay, 2);
    MatchReadiness::GetGoodMatchPrepItemsWithTotalScore(weakened);
    EXPECT_NEAR(fresh - weakened, 15 - 2.5 - 2, 0.001);

    for (const auto& [sharpness, remedy] : {std::pair(85.0f, MatchReadiness::MatchPrepActionType::none),
                                            {75.0f, MatchReadiness::MatchPrepActionType::training}})
    {
        for (Player* player : squad)
            player->_matchSharpness = sharpness;
        ExpectItem(Item::keyPlayersSharpness, State::Bad, std::max(sharpness - 90, -10.0f));
        EXPECT_EQ(MatchReadiness::GetMatchPrepActionType(Item::keyPlayersSharpness), remedy) << sharpness;
    }
}

TEST_F(AdviceBeforeAMatch, TheScoutsReportIsAsGoodAsHeIsAndTheRestIsSoldOnce)
{
    using OpponentReport::Level;
    EXPECT_EQ(OpponentReport::GetLevel(), Level::Basic);
    Staff& scout = AddStaff(2, &club, StaffType::HeadScout, 70);
    for (const auto& [behind, level] : {std::pair(0, Level::Full), {1, Level::Partial}, {10, Level::Basic}})
    {
        club._clubRating = scout.GetRating() + behind;
        EXPECT_EQ(OpponentReport::GetLevel(), level);
    }

    user->_coins = 499;
    EXPECT_FALSE(OpponentReport::OnPurchaseFullScoutReport());
    user->_coins = 1000;
    EXPECT_TRUE(OpponentReport::OnPurchaseFullScoutReport());
    EXPECT_TRUE(OpponentReport::OnPurchaseFullScoutReport());
    EXPECT_EQ(user->_coins, 500);

    auto& theirs = user->userMessageData.nextOppTacticalEffectiveness;
    theirs.fill(1);
    theirs[DiaryManager::AttackingCrosses] = 1.08f;
    theirs[DiaryManager::DefendingTheBox] = theirs[DiaryManager::HighPress] = 0.95f;
    theirs[DiaryManager::LongPassing] = 0.9f; // a style is neither
    EXPECT_EQ(OpponentReport::Strength(), DiarySession::attackingCrosses);
    EXPECT_EQ(OpponentReport::Weakness(), DiarySession::highPress) << "of equals the first";
}

TEST_F(AdviceBeforeAMatch, TheDepthChartPutsCoverBehindAndLeftFootersOnTheLeft)
{
    Player& understudy = AddPlayer(20, &club, PlayingPosition::GK, 50);
    understudy.m_goalkeeping = 100;
    Player* leftFooter = BestByTrade(squad, PlayingPosition::CB);
    leftFooter->_dominantFoot = Side::Left;

    const DepthChart chart = DepthChartOf(squad, FormationID::Preset_442, 3);
    EXPECT_THAT(chart[0], testing::ElementsAre(squad[0], &understudy));
    const Eleven roles = PositionsOf(FormationID::Preset_442);
    const auto across = [&](auto isHis) {
        const auto slot = std::ranges::find_if(chart, [&](const auto& place) { return isHis(place.at(0)); });
        return FormationManager::GetPositionOrigin(FormationID::Preset_442, static_cast<int>(slot - chart.begin())).x -
               10;
    };
    EXPECT_GT(across([&](Player* player) { return player == leftFooter; }) *
                  across([](Player* player) { return player->_position == PlayingPosition::LB; }),
              0)
        << "on the side of the left back";
    EXPECT_EQ(chart[10].at(0)->_position, roles[10]);

    AddPlayer(21, &club, PlayingPosition::CB, 50);
    const DepthChart withSpare = DepthChartOf(squad, FormationID::Preset_442, 3);
    for (int slot = 1; slot < 11; ++slot)
        EXPECT_EQ(LacksCover(withSpare, FormationID::Preset_442, slot), roles[slot] != PlayingPosition::CB)
            << "one man to spare covers both centre backs";
}

TEST_F(AdviceBeforeAMatch, OnlyWhoPicksTheTeamChangesItsFormationByTryingOne)
{
    const FormationID other = FormationManager::GetNextUserFormation(FormationID::Preset_442);
    user->userRole = UserRole::Director;
    SquadAdvice::TryFormation(other);
    EXPECT_EQ(SquadAdvice(club, other).showingFormation, other);
    EXPECT_EQ(SquadAdvice(club).showingFormation, FormationID::Preset_442);

    user->userRole = UserRole::Coach;
    SquadAdvice::TryFormation(other);
    EXPECT_EQ(SquadAdvice(club).showingFormation, other);
    EXPECT_EQ(user->userFormation, other);
}
}
