#include "finance/fans/fan_concerns.h"
#include "match/match_world.h"
#include "match/tactics/duties.h"
#include "squad/youth/youth_manager.h"

#include <gmock/gmock.h>

using LineUps = MatchWorld;
using Position = PlayingPosition;

TEST_F(LineUps, HoldTheBestWhoAreAvailableAndABalancedBench)
{
    SquadController& squad = *home->_squadController;
    const std::vector<Player*> players = PlayersOf(home); // the better eleven first
    players[1]->InjurePlayer(5);
    players[9]->_fitness = 60;
    home->AddSuspension(*players[0], home->_currentLeague->_compID, 1);
    players[2]->_matchSharpness = 99;
    players[2]->_lastFitnessUpdate -= 3;
    squad.AutoSelectSquad(SelectionPreference::Default);
    EXPECT_EQ(players[2]->_matchSharpness, 99) << "a look at them costs nobody his sharpness";

    MatchSquad& side = SideOf(home);
    std::set<Player*> expected(players.begin() + 2, players.begin() + 11);
    expected.erase(players[9]);
    expected.insert({players[11], players[12], players[20]});
    EXPECT_EQ(std::set(side._activePlayers.begin(), side._activePlayers.end()), expected);
    EXPECT_EQ(side._activePlayers[0], players[11]);
    EXPECT_EQ(side._reserves.size(), 9u);
    EXPECT_EQ(side._reserves.back(), players[9]) << "the tired come last";
    EXPECT_EQ(squad.GetPlayerCount(), 22) << "twenty are enough";
    EXPECT_EQ(squad.GetPredictedLineup(home->_currentLeague->_compID, FormationID::Preset_442)[9], players[9]);

    players[2]->_onInternationalDuty = true;
    AddFootballer(nullptr, Position::CB, 85);
    const Player& freeAgent = AddFootballer(nullptr, Position::CB, 62);
    squad.AutoSelectSquad(SelectionPreference::Default, home->_currentLeague->_compID, true);
    EXPECT_EQ(PlayersOf(home).back(), &freeAgent);
    EXPECT_NE(freeAgent._shirtNumber, 0);
}

TEST_F(LineUps, FollowTheManagersHabitAndTheUsersWishes)
{
    SquadController& squad = *home->_squadController;
    Player& rusty = *PlayersOf(home)[21];
    rusty._matchSharpness = 50;
    squad.AutoSelectSquad(SelectionPreference::Default);
    EXPECT_EQ(SideOf(home).PlayerIndex(&rusty), -1);
    squad.AutoSelectSquad(SelectionPreference::RaiseSharpness);
    EXPECT_GT(SideOf(home).PlayerIndex(&rusty), 0);

    // The squad was built for 4-4-2: a manager who wants something far from it falls back on his other formation.
    Staff& manager = *home->GetStaffMember(StaffType::Manager);
    int fallBacks = 0;
    for (int formation = 0; formation <= static_cast<int>(FormationID::Preset_541); ++formation)
    {
        manager._preferredFormation = static_cast<FormationID>(formation);
        squad.AutoSelectSquad(SelectionPreference::Default);
        EXPECT_THAT(SideOf(home)._formation,
                    testing::AnyOf(manager._preferredFormation, manager.GetSecondaryFormation()));
        EXPECT_EQ(std::set(SideOf(home)._activePlayers.begin(), SideOf(home)._activePlayers.end()).size(), 11u);
        fallBacks += SideOf(home)._formation != manager._preferredFormation;
    }
    EXPECT_GT(fallBacks, 2);

    GiveUser(*home, UserRole::Coach);
    user->userBuildTactic = BuildTactic::PlayInBehind;
    user->userMessageData.UserSetClubPenaltyTaker = PlayersOf(home)[0]->_pID;
    user->userMessageData.UserSetClubCornerLeftTaker = PlayersOf(away)[0]->_pID; // he has left
    squad.AutoSelectSquad(SelectionPreference::Default);
    EXPECT_EQ(SideOf(home).GetBuildTactic(), BuildTactic::PlayInBehind);
    EXPECT_EQ(squad.GetPenaltyTaker(), PlayersOf(home)[0]);
    EXPECT_EQ(squad.GetCornerLeftTaker()->GetRole(), PlayerRole::Midfielder);
    Player& scholar = AddFootballer(nullptr, Position::CF, 50);
    scholar.SetAsUserYouth(2);
    YouthManager::RefreshPlayerList();
    user->userMessageData.UserSetClubFreeKickTaker = scholar._pID;
    EXPECT_EQ(squad.GetFreeKickTaker(20), &scholar) << "he was on offer";
    EXPECT_TRUE(Duties::Candidates(PlayerSelectionOptions::Captain, std::array{&scholar}).empty());
    YouthManager::ReleaseAllYouth(2, false);
    EXPECT_EQ(user->userMessageData.UserSetClubFreeKickTaker, -1) << "a newcomer may get his number one day";
    SideOf(home).SetFormation(FormationID::Custom2);
    squad.AutoSelectSquad(SelectionPreference::Default, CompetitionID::Friendly, false);
    EXPECT_EQ(SideOf(home).GetFormation(true), FormationID::Custom2);
}

TEST_F(LineUps, PutAManWhoBettersSeveralPlacesIntoTheFirstOfThem)
{
    // 4-3-3 with one holding and two attacking midfielders, and nobody's place is in the centre.
    home->GetStaffMember(StaffType::Manager)->_preferredFormation = FormationID::Preset_433;
    for (const auto& [position, skill] : {std::pair(Position::CDM, 70), {Position::CAM, 70}, {Position::CAM, 58}})
        AddFootballer(home, position, static_cast<float>(skill));
    std::vector<Player*>& players = PlayersOf(home);
    std::vector<Player*> central = Those(players, [](const Player& he) { return he._position == Position::CM; });
    for (Player* spare : central)
        spare->_injuryIndex = 0;
    Player& versatile = AddFootballer(home, Position::CM, 74);
    Restore(home);
    for (Player* spare : central)
        spare->_injuryIndex = 0;
    home->_squadController->AutoSelectSquad(SelectionPreference::Default);
    const int place = SideOf(home).PlayerIndex(&versatile);
    ASSERT_GT(place, 0);
    EXPECT_EQ(FormationManager::GetRoleForPos(FormationID::Preset_433, place), Position::CDM);
}

TEST_F(LineUps, HoldAScholarWhoIsGoodEnoughButNoneForHisAgeOrHisPlaceAlone)
{
    GiveUser(*home, UserRole::Director);
    const auto addScholar = [this](float skill) -> Player& {
        Player& scholar = AddFootballer(nullptr, Position::CB, skill);
        scholar._clubID = Player::kSecondYearScholar;
        scholar._dob = DateManager::gameDate.AddYears(-17);
        return scholar;
    };
    Player &scholar = addScholar(90), &beginner = addScholar(30);
    YouthManager::youthPlayers = {&scholar, &beginner};
    SquadController& squad = *home->_squadController;
    const auto isPicked = [&](const Player& player) { return SideOf(home).PlayerIndex(&player) > 0; };
    squad.AutoSelectSquad(SelectionPreference::Default);
    EXPECT_TRUE(isPicked(scholar));
    squad.AutoSelectSquad(SelectionPreference::Tinkerer);
    EXPECT_FALSE(isPicked(scholar));
    squad.AutoSelectSquad(SelectionPreference::Tinkerer, CompetitionID::Friendly, true);
    EXPECT_TRUE(isPicked(scholar));

    for (Player* player : PlayersOf(home))
        if (player->_position == Position::CB)
            player->InjurePlayer(30);
    squad.AutoSelectSquad(SelectionPreference::Default);
    EXPECT_TRUE(isPicked(scholar));
    EXPECT_FALSE(isPicked(beginner)) << "a man from elsewhere is better there";
    YouthManager::youthPlayers.clear();
}

TEST_F(LineUps, KeepGoalkeepersInGoalAndThereWhileTheyAreFit)
{
    for (Player* player : PlayersOf(home))
        player->_fitness = player->_position == Position::GK ? 100 : 45;
    home->_squadController->AutoSelectSquad(SelectionPreference::RestPlayers);
    EXPECT_EQ(std::ranges::count(SideOf(home)._activePlayers, Position::GK, &Player::_position), 1);

    MatchEngine match;
    Start(match, NewMatch());
    Player& keeper = *SideOf(home)._activePlayers[0];
    Restore(home);
    keeper._matchRating[0] = 100;
    match.ProcessSubstitution(0, true);
    EXPECT_EQ(SideOf(home)._activePlayers[0], &keeper);
    keeper.InjurePlayer(30);
    match.ProcessSubstitution(0, false);
    EXPECT_NE(SideOf(home)._activePlayers[0], &keeper);

    Restore(home);
    MatchEngine another;
    Start(another, NewMatch());
    MatchSquad::Players& eleven = SideOf(home)._activePlayers;
    eleven[0] = std::exchange(eleven[10], nullptr); // the keeper was sent off
    another.ProcessSubstitution(0, true);
    EXPECT_EQ(SideOf(home)._activePlayers[0]->_position, Position::GK) << "the reserve keeper relieves the stand-in";
}

TEST_F(LineUps, BendToTheGamePlanUnlessTheUserRunsThem)
{
    home->_squadController->AutoSelectSquad(SelectionPreference::Default);
    MatchSquad& side = SideOf(home);
    struct Case
    {
        int ratingGap, lead, minute;
        bool atHome;
        GamePlan plan;
    };
    for (const auto& [gap, lead, minute, atHome, plan] : {
             Case{10, 0, 0, true, GamePlan::Attacking},
             Case{0, -2, 50, true, GamePlan::Normal},
             Case{0, -2, 60, true, GamePlan::AllOutAttack},
             Case{20, 0, 85, false, GamePlan::Normal},
             Case{-20, 0, 85, true, GamePlan::Attacking},
             Case{0, 1, 85, false, GamePlan::VeryDefensive},
         })
        EXPECT_EQ(side.GetSuggestedGamePlan(70 + gap, 70, atHome, 2 + lead, 2, minute, 90 - minute), plan) << minute;

    side.ForceSetGamePlan(GamePlan::VeryDefensive);
    const auto settings = [&] {
        return std::tuple(side.GetFormation(true), side.GetPlayStyle(true), side.GetMentality(true));
    };
    const auto asSetUp = std::tuple(FormationID::Preset_442, PlayStyle::Possession, Mentality::Balanced);
    GiveUser(*home, UserRole::Manager);
    EXPECT_EQ(settings(), asSetUp);
    GiveUser(*home, UserRole::Director);
    EXPECT_EQ(settings(), std::tuple(FormationID::Preset_541, PlayStyle::Counter, Mentality::Cautious));
    side.CancelGamePlan();
    EXPECT_EQ(settings(), asSetUp);
}

TEST_F(LineUps, AreAsGoodAsTheirStaffAndTheirNumbers)
{
    for (Player* player : PlayersOf(home))
    {
        player->_overall = 70;
        player->_preferredPlaystyle = 2;
    }
    for (const StaffType role : {StaffType::AssistantManager1, StaffType::HeadCoach})
        home->GetStaffMember(role)->SetPreferredPlaystyle(PlayStyle::Direct);
    home->_squadController->AutoSelectSquad(SelectionPreference::Default);
    MatchSquad& side = SideOf(home);
    EXPECT_NEAR(side.GetStaffMod(), 1.00225f, 1e-5f);

    home->GetStaffMember(StaffType::Manager)->AdjustRatingByAmount(-30);
    home->_squadController->AutoSelectSquad(SelectionPreference::Default);
    EXPECT_EQ(side.GetStaffMod(), MatchSquad::staffModMin) << "worked out anew for every match";

    MatchSquad::Players ten = side._activePlayers;
    ten[10] = nullptr;
    MatchSquad preview = MatchSquad::CreateMatchSquadFromSquadAndPlayersListToGetRatings(side, ten);
    EXPECT_LT(preview.GetAttackRating(), 0.85f * side.GetAttackRating());
}

TEST_F(LineUps, AreCompletedForAMatchAndNotForALook)
{
    GiveUser(*home, UserRole::Director);
    PlayersOf(home).resize(5);
    for (int concern = 0; concern < static_cast<int>(FanConcerns::max); ++concern)
        GetFanConcernLevel(home, static_cast<FanConcerns>(concern));
    EXPECT_EQ(PlayersOf(home).size() + YouthManager::youthPlayers.size(), 5u) << "the fans' page is only read";
    MatchDay::PickSides(NewMatch());
    EXPECT_EQ(MatchEngine::GetRemainingPlayers(&SideOf(home)), 11);
}

TEST_F(LineUps, OfOpponentsAreSeenAsTheyWillRunOut)
{
    GiveUser(*home, UserRole::Manager);
    for (Club* club : {home, away})
    {
        Restore(club, 60, 60);
        for (Player* player : PlayersOf(club))
            player->_lastFitnessUpdate -= 3;
        const SquadController& squad = *club->_squadController;
        EXPECT_EQ(squad.GetAverageSquadCondition() > 60, club == away) << "the user's squad trains day by day";
        EXPECT_EQ(squad.GetAverageSquadSharpness() > 60, club == away);
        EXPECT_EQ(PlayersOf(club).front()->_fitness, 60);
    }
}

TEST_F(LineUps, OfNobodyHaveNoFigures)
{
    const SquadController& squad = *AddClub(9999)._squadController;
    float firstTeam = -1;
    EXPECT_EQ(squad.GetSquadDepthRating(firstTeam) + firstTeam + squad.GetAverageSquadMoraleChange(), 0);
    EXPECT_EQ(squad.GetSquadAverageAge() + squad.GetAverageSquadSharpness() + squad.GetAverageSquadCondition(), 0);
    EXPECT_EQ(squad.GetLastMatchSpokesman(true), nullptr);
}
