#include "engine/text/terms.h"
#include "match/line_up/side_selection.h"

#include "match/custom_formation_manager.h"
#include "match/day/match_story.h"
#include "match/line_up/touchline_changes.h"
#include "match/match_world.h"
#include "match/tactics/duties.h"
#include "match/tactics/formation_draft.h"
#include "squad/eleven.h"
#include "squad/planning/squad_advice.h"
#include "staff/desk/staff_notes.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
TeamSheet::Place Slot(int index) { return {SelectionState::StartingEleven, index}; }
TeamSheet::Place Seat(int index) { return {SelectionState::Substitute, index}; }
constexpr TeamSheet::Place kLeftOut{SelectionState::Unpicked, 99};

template <class Change>
TacticSettings With(const MatchSquad& side, Change change)
{
    TacticSettings tactics = TacticSettings::Of(side);
    change(tactics);
    return tactics;
}
}

class PickingASide : public MatchWorld
{
protected:
    SideSelection Open(UserRole role, FixtureType type = FixtureType::League)
    {
        GiveUser(*home, role);
        const Fixture& match = NewMatch(type);
        MatchDay::PickSides(match);
        return {SideOf(home), match};
    }
};

TEST_F(PickingASide, PlayersTradePlacesAndNobodyIsLostOrDoubled)
{
    SideSelection selection = Open(UserRole::Manager);
    const TeamSheet was = selection.Sheet();
    ASSERT_EQ(was.unpicked.size(), 2);
    selection.Move({SelectionState::Unpicked, 1}, Slot(9));
    EXPECT_EQ(SideOf(home)._activePlayers[9], was.unpicked[1]);
    EXPECT_EQ(was.unpicked[1]->_lastActiveRole, PlayerRole::Forward);
    EXPECT_THAT(selection.Sheet().unpicked, ElementsAre(was.unpicked[0], was.eleven[9]));
    selection.Move(Seat(3), kLeftOut);
    EXPECT_EQ(SideOf(home)._reserves[3], was.bench[4]);

    std::vector<Player*> squad = PlayersOf(home);
    const auto anywhere = [] {
        const auto state = static_cast<SelectionState>(engine::Random::Below(0, 3));
        return TeamSheet::Place{state, engine::Random::Below(0, 11)};
    };
    for (int move = 0; move < 500; ++move)
    {
        const TeamSheet::Place from = anywhere();
        selection.Move(from, anywhere());
        const TeamSheet sheet = selection.Sheet();
        std::vector<Player*> all = sheet.bench;
        all.insert(all.end(), sheet.unpicked.begin(), sheet.unpicked.end());
        std::ranges::copy_if(sheet.eleven, std::back_inserter(all), std::identity());
        ASSERT_TRUE(std::ranges::is_permutation(all, squad));
        ASSERT_LE(sheet.bench.size(), TeamSheet::kBenchSeats);
    }
}

TEST_F(PickingASide, ItTakesElevenAndFiveSubstitutesWhileThereAreAny)
{
    using enum SideSelection::Refusal;
    SideSelection selection = Open(UserRole::Coach);
    selection.Move(Slot(4), kLeftOut);
    EXPECT_EQ(selection.Check(), ElevenIncomplete);
    selection.Move(Seat(0), Slot(4));
    for (int dropped = 0; dropped < 3; ++dropped)
        selection.Move(Seat(0), kLeftOut);
    EXPECT_EQ(selection.Check(), None);
    selection.Move(Seat(0), kLeftOut);
    EXPECT_EQ(selection.Check(), BenchNotFilled);
    home->_squadController->_backupPlayers.clear();
    EXPECT_EQ(selection.Check(), None);
    SideOf(home)._reserves.resize(2);
    EXPECT_EQ(selection.Check(), TooFewSubstitutes);
}

TEST_F(PickingASide, ADirectorPaysOnceForEachKindOfChange)
{
    SideSelection selection = Open(UserRole::Director);
    MatchSquad& side = SideOf(home);
    selection.Move(Seat(1), Seat(2));
    selection.SetTactics(With(side, [](auto& to) { to.shooting = ShootingTactic::ShootEarly; }));
    EXPECT_EQ(selection.GetChangesCost(), 0);
    selection.Move(Slot(1), Slot(2));
    EXPECT_EQ(selection.GetChangesCost(), 6);
    selection.SetTactics(With(side, [](auto& to) {
        to.mentality = Mentality::Attacking;
        to.defensiveTactic = DefensiveTactic::HighPressing;
    }));
    EXPECT_EQ(selection.GetChangesCost(), 10) << "he keeps his eleven while the formation stays";
    selection.SetFormation(FormationID::Preset_352);
    EXPECT_EQ(selection.GetChangesCost(), 16);
    EXPECT_TRUE(side.HasPlanBeenAlteredPreMatch());
    selection.SetPolicy(SelectionPreference::RestPlayers);
    EXPECT_EQ(selection.GetChangesCost(), 0);
}

TEST_F(PickingASide, ADirectorGetsTheTacticsThatHeSawWhateverTheManagersPlanWas)
{
    SideSelection selection = Open(UserRole::Director);
    SideOf(home).ForceSetGamePlan(GamePlan::VeryDefensive);
    selection.SetPolicy(SelectionPreference::Default);
    const TacticSettings seen = TacticSettings::Of(SideOf(home));
    selection.SetTactics(seen); // he has named a taker
    selection.SetFormation(FormationID::Preset_433);
    EXPECT_EQ(selection.GetChangesCost(), 12) << "formation and eleven, nothing else";
    selection.SetFormation(seen.formation);
    selection.SetTactics(With(SideOf(home), [](auto& to) { to.mentality = Mentality::Attacking; }));
    selection.SetTactics(seen);
    EXPECT_EQ(TacticSettings::Of(SideOf(home)), seen);
    EXPECT_EQ(selection.GetChangesCost(), 0);
    EXPECT_EQ(SideOf(home).GetGamePlan(), GamePlan::VeryDefensive) << "he has only looked";
    EXPECT_FALSE(SideOf(home).HasPlanBeenAlteredPreMatch());

    TacticSettings wanted = With(SideOf(home), [](auto& to) { to.exploit = ExploitTactic::LeftSide; });
    selection.SetTactics(wanted);
    wanted.aggression = SideOf(home).GetAggressionTactic(true); // always the manager's
    EXPECT_EQ(TacticSettings::Of(SideOf(home)), wanted);
    EXPECT_EQ(wanted.formation, FormationID::Preset_541);
}

TEST_F(PickingASide, EachMatchBeginsWithHisUsualTacticsAndMenWhomTheStaffPickAnew)
{
    GiveUser(*home, UserRole::Manager);
    user->PreferredPlaystyle = 1;
    home->_staffController->_allStaff[static_cast<int>(StaffType::Manager)] = user->GetYourselfAsManager(-1, -1);
    const MatchSquad& side = SideOf(home);
    SideSelection first = Open(UserRole::Manager);
    EXPECT_FALSE(first.CanUseLastMatchTactics());
    const TacticSettings usual = TacticSettings::Of(side);
    const MatchSquad::Players picked = side._activePlayers;
    const TacticSettings bold{
        FormationID::Preset_424,      FormationID::Preset_532,       PlayStyle::Counter,
        Mentality::Attacking,         DefensiveTactic::HighPressing, AggressionTactic::MoreAggressive,
        ShootingTactic::ShootEarly,   Final3rdTactic::CrossEarly,    ExploitTactic::RightSide,
        BuildTactic::PlayUpToStriker, CreateTactic::PlayIntoStriker};
    first.SetTactics(bold);
    first.Move(Seat(4), Slot(9));
    EXPECT_TRUE(first.IsHandPicked());
    first.Move(Seat(4), Slot(9));
    EXPECT_FALSE(first.IsHandPicked()) << "second thoughts";
    first.Move(Seat(4), Slot(9));
    SideSelection::Remember(side);

    SideSelection next = Open(UserRole::Manager);
    EXPECT_EQ(TacticSettings::Of(side), usual);
    EXPECT_EQ(side._activePlayers, picked);
    next.UseLastMatchTactics();
    EXPECT_EQ(TacticSettings::Of(side), bold);
    EXPECT_FALSE(next.IsHandPicked()) << "only the tactics are back";
    ASSERT_TRUE(next.CanSetAsDefaultTactics());
    next.SetAsDefaultTactics();
    EXPECT_FALSE(next.CanSetAsDefaultTactics());
    Open(UserRole::Manager);
    EXPECT_EQ(TacticSettings::Of(side), bold);
}

TEST_F(PickingASide, AnElevenPickedByHandStaysTogetherInEveryFormation)
{
    for (const auto& [role, type] :
         {std::pair(UserRole::Manager, FixtureType::League), std::pair(UserRole::Coach, FixtureType::Friendly),
          std::pair(UserRole::Director, FixtureType::League)})
    {
        SCOPED_TRACE(testing::Message() << static_cast<int>(role) << " " << static_cast<int>(type));
        SideSelection selection = Open(role, type);
        const MatchSquad& side = SideOf(home);
        const auto men = [&] { return std::set<Player*>(side._activePlayers.begin(), side._activePlayers.end()); };
        selection.SetFormation(FormationID::Preset_442);
        selection.Move(Seat(6), Slot(9));
        selection.Move(Slot(2), Slot(4));
        const std::set<Player*> his = men();
        const MatchSquad::Players first = side._activePlayers;

        selection.SetFormation(FormationID::Preset_433);
        EXPECT_TRUE(std::equal(first.begin(), first.begin() + 5, side._activePlayers.begin()))
            << "four at the back, as he set them up";
        for (int formation = 0; formation <= static_cast<int>(FormationID::Preset_541); ++formation)
        {
            const MatchSquad::Players before = side._activePlayers;
            const auto strength = [&](const MatchSquad::Players& eleven) {
                float sum = 0;
                for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
                    sum += eleven[slot]->GetRatingForPosition(
                        FormationManager::GetRoleForPos(side.GetFormation(true), slot), {.inTodaysForm = true});
                return sum;
            };
            if (formation % 2)
                selection.SetFormation(static_cast<FormationID>(formation));
            else
                selection.SetTactics(With(side, [&](auto& to) { to.formation = static_cast<FormationID>(formation); }));
            ASSERT_EQ(men(), his);
            EXPECT_EQ(side._activePlayers[0], first[0]);
            EXPECT_GE(strength(side._activePlayers), strength(before) - 0.2f);
            EXPECT_EQ(side._activePlayers[7]->_lastActivePos, FormationManager::GetPositionOrigin(side._formation, 7));
        }
        selection.SetFormation(FormationID::Preset_442);
        EXPECT_EQ(side._activePlayers, first) << "as he had left them";
        EXPECT_TRUE(selection.IsHandPicked());
        selection.Autopick();
        EXPECT_NE(men(), his);
        selection.SetFormation(FormationID::Preset_442);
        EXPECT_FALSE(selection.IsHandPicked());
    }
}

TEST_F(PickingASide, AnUnder23SideMovesToTheNewFormationWithoutLosingAnybody)
{
    GiveUser(*home, UserRole::Coach);
    const Fixture& match = NewMatch(FixtureType::U23);
    MatchDay::PickSides(match);
    MatchSquad& side = *home->_squadController->GetU23MatchDaySquad(false);
    SideSelection selection(side, match);
    const MatchSquad::Players before = side._activePlayers;
    const std::vector<Player*> bench = side._reserves;
    for (const FormationID formation : {FormationID::Preset_352, FormationID::Preset_424, FormationID::Preset_541})
    {
        selection.SetFormation(formation);
        EXPECT_EQ(side._formation, formation);
        EXPECT_TRUE(std::ranges::is_permutation(side._activePlayers, before));
        EXPECT_EQ(side._reserves, bench);
    }
}

TEST_F(PickingASide, ItIsSetUpInHisFormationThoughAnotherWouldSuitTheSquad)
{
    GiveUser(*home, UserRole::Coach);
    Staff& manager = *home->GetStaffMember(StaffType::Manager);
    int fallBacks = 0;
    for (int formation = 0; formation <= static_cast<int>(FormationID::Preset_541); ++formation)
    {
        manager._preferredFormation = static_cast<FormationID>(formation);
        MatchDay::PickSides(NewMatch());
        fallBacks += SideOf(home)._formation != manager._preferredFormation;
        Open(UserRole::Coach);
        EXPECT_EQ(SideOf(home).GetFormation(true), manager._preferredFormation);
    }
    EXPECT_GT(fallBacks, 2);
}

TEST_F(PickingASide, WhoeverKnowsThePlaceStandsInForAMissingMan)
{
    Open(UserRole::Manager);
    int place = 1;
    while (FormationManager::GetRoleForPos(SideOf(home).GetFormation(true), place) != PlayingPosition::RB)
        ++place;
    for (Player* player : PlayersOf(home))
        if (player->_position == PlayingPosition::RB)
            player->_injuryIndex = 0;
    Player& rightBack = AddFootballer(home, PlayingPosition::RB, 66);
    Player& star = AddFootballer(home, PlayingPosition::CF, 99);
    for (Player* reserve : {&rightBack, &star})
        reserve->_fitness = reserve->_matchSharpness = 90;
    EXPECT_GT(star.GetRatingForPosition(PlayingPosition::RB), rightBack.GetRatingForPosition(PlayingPosition::RB));
    Open(UserRole::Manager);
    EXPECT_NE(FitOf(*SideOf(home)._activePlayers[place], PlayingPosition::RB), PositionFit::OutOfPosition);
}

TEST_F(PickingASide, TheManagerNamesWhoIsMissingAndTakersAreListedBestFirst)
{
    for (int spare = 0; spare < 3; ++spare)
        AddFootballer(home, PlayingPosition::CM);
    const std::vector<Player*> squad = PlayersOf(home);
    for (const int hurt : {1, 2, 3})
        squad[hurt]->_injuryIndex = 0;
    for (const int banned : {3, 4})
        home->AddSuspension(*squad[banned], home->_currentLeague->_compID, 1);
    EXPECT_THAT(Open(UserRole::Director).ManagersRemark(),
                HasSubstr(squad[1]->GetSurnameOnly() + ", " + squad[2]->GetSurnameOnly() + " and " +
                          squad[3]->GetSurnameOnly() + " are out injured. " + squad[4]->GetSurnameOnly() +
                          " is suspended."));
    Player& tired = AddFootballer(home, PlayingPosition::CM, 80);
    tired._fitness = 72;
    tired._matchSharpness = 90;
    const SideSelection selection = Open(UserRole::Manager);
    ASSERT_EQ(SideOf(home).PlayerIndex(&tired), -1);
    EXPECT_THAT(selection.ManagersRemark(), HasSubstr(tired.GetSurnameOnly() + " is rested"));
    EXPECT_THAT(Duties::Candidates(PlayerSelectionOptions::PenaltyTaker,
                                   std::array<Player*, 4>{squad[2], squad[10], nullptr, squad[1]}),
                ElementsAre(squad[10], squad[2], squad[1]));
}

TEST_F(PickingASide, AManagerSaysThatOthersGetAGameOnlyWhenTheyDo)
{
    Staff& manager = *home->GetStaffMember(StaffType::Manager);
    const struct
    {
        SelectionPreference policy;
        const char* words;
        void (*favour)(Player&);
    } cases[] = {
        {SelectionPreference::Tinkerer, "ManagersThoughtsYoung",
         [](Player& reserve) { reserve._dob = Date(DateManager::gameDate.Year() - 19, 1, 1); }},
        {SelectionPreference::RaiseSharpness, "ManagersThoughtsMinutes",
         [](Player& reserve) { reserve._matchSharpness = 50; }},
    };
    Player& reserve = *PlayersOf(home).back();
    for (const auto& test : cases)
    {
        const auto remark = [&] {
            SideSelection selection = Open(UserRole::Director);
            selection.SetPolicy(test.policy);
            return selection.ManagersRemark();
        };
        EXPECT_THAT(remark(), HasSubstr(engine::Terms::Get("ManagersThoughtsStarting"))) << "these are his best";
        test.favour(reserve);
        EXPECT_THAT(remark(), HasSubstr(engine::Terms::Get(test.words)));
        reserve._dob = PlayersOf(home)[0]->_dob;
    }
    manager._selection = static_cast<std::int8_t>(SelectionPreference::Tinkerer);
    EXPECT_EQ(std::ranges::count(StaffNotes::BoardReport(manager), engine::Terms::Get("StaffPlaysTheYoung"),
                                 &StaffNotes::Finding::text),
              1);
    for (const auto& [personality, words] :
         {std::pair(2, "ManagerPlaysTheYoung"), std::pair(5, "ManagerInsistsOnTheYoung")})
    {
        manager._personality = static_cast<std::int8_t>(personality);
        EXPECT_EQ(std::ranges::count(StaffNotes::Remarks(manager), engine::Terms::Get(words)), 1);
    }
}

TEST_F(PickingASide, AManagerOpensEachMatchWithOtherWords)
{
    const SideSelection selection = Open(UserRole::Director);
    const std::string remark = selection.ManagersRemark();
    EXPECT_EQ(selection.ManagersRemark(), remark) << "however often he is asked";
    const int friendly = FixtureManager::AddFixture(FixtureManager::NewFriendly(DateManager::gameDate, home, away));
    FixtureManager::GetFixture(friendly)->_played = true;
    EXPECT_NE(selection.ManagersRemark(), remark);
}

TEST_F(PickingASide, AManagerWhoIsOverruledSaysSoBeforeTheMatch)
{
    SideSelection selection = Open(UserRole::Director);
    SideOf(home)._manager->_personality = 3;
    const std::string his = selection.ManagersRemark();
    selection.Move(Seat(0), Slot(9));
    EXPECT_EQ(selection.ManagersRemark(), engine::Terms::Get("ManagerThoughtsNotHappy"));
    const int id = std::exchange(SideOf(home)._manager->_staffID, Staff::kCaretaker);
    EXPECT_EQ(selection.ManagersRemark(), engine::Terms::Get("ManagerThoughtsChangesAcceptable"))
        << "who only stands in has no team of his own";
    SideOf(home)._manager->_staffID = id;
    selection.Move(Seat(0), Slot(9));
    EXPECT_EQ(selection.ManagersRemark(), his);
}

class ChangingASide : public MatchWorld
{
protected:
    TouchlineChanges InPlay(UserRole role)
    {
        GiveUser(*home, role);
        Start(match, NewMatch());
        side._injuries = 99; // nobody is hurt by chance
        StepUntil(match, [&] { return match.GetMatchTicks() >= 100; });
        return {match, side};
    }

    MatchEngine match;
    MatchSquad& side = SideOf(home);
};

TEST_F(ChangingASide, SecondThoughtsCostNoSubstitutionAndTheRightMenChange)
{
    TouchlineChanges changes = InPlay(UserRole::Manager);
    const TeamSheet was = changes.Sheet();
    changes.Move(Seat(1), Slot(3));
    EXPECT_EQ(changes.ChangesRemaining(), 4);
    changes.Move(Slot(3), Seat(1));
    EXPECT_EQ(changes.ChangesRemaining(), 5);
    changes.Move(Seat(1), Slot(3));
    changes.Move(Seat(2), Slot(3)); // another man instead
    changes.Move(Seat(1), Slot(5)); // and the starter stays on, for somebody else
    EXPECT_EQ(side._activePlayers, was.eleven);

    std::vector<Player*> told;
    const auto listening = match.SubstitutionEvent.Subscribe([&](Club*, Player* on, Player* off) { told = {on, off}; });
    ASSERT_TRUE(changes.Confirm());
    EXPECT_THAT(told, ElementsAre(was.bench[2], was.eleven[5]));
    EXPECT_EQ(std::tuple(side._activePlayers[3], side._activePlayers[5]), std::tuple(was.bench[2], was.eleven[3]));
    EXPECT_EQ(changes.Sheet().bench.size(), 8) << "he can't come back";
    EXPECT_EQ(match.GetMeddlingCost(), 6);

    for (int seat = 0; seat < 5; ++seat)
        changes.Move(Seat(seat), Slot(6 + seat));
    EXPECT_EQ(changes.Check(), TouchlineChanges::Refusal::TooManySubstitutions);
    EXPECT_FALSE(changes.Confirm());
    EXPECT_EQ(side._stats._subsMade, 1);
}

TEST_F(ChangingASide, WhoGoesOffIsRememberedWhereHePlayed)
{
    TouchlineChanges changes = InPlay(UserRole::Manager);
    MatchStory story;
    story.Follow(match);
    StepUntil(match, [&] { return match.GetMatchTicks() >= 101; });
    const MatchSquad::Players was = side._activePlayers;
    changes.Move(Seat(1), Slot(3));
    changes.Move(Slot(3), Slot(10)); // the striker drops back, and the newcomer plays up front
    ASSERT_TRUE(changes.Confirm());
    StepUntil(match, [&] { return match.GetMatchTicks() >= 103; });
    const Eleven positions = PositionsOf(side.GetFormation(true));
    EXPECT_EQ(story.places.at(was[3]), positions[3]);
    EXPECT_EQ(story.places.at(was[10]), positions[3]);
    EXPECT_EQ(story.places.at(side._activePlayers[10]), positions[10]);
}

TEST_F(ChangingASide, AnInjuredManComesOffWhileSomebodyCanComeOn)
{
    using enum TouchlineChanges::Refusal;
    TouchlineChanges changes = InPlay(UserRole::Coach);
    side._reserves.resize(1);
    side._activePlayers[0]->_injuryIndex = 0;
    changes.Open();
    EXPECT_EQ(changes.Check(), InjuredPlayerOnPitch);
    changes.Move(Seat(0), Slot(0));
    EXPECT_EQ(changes.Check(), None);
    changes.Reset();
    changes.Move(Seat(0), Slot(7));
    EXPECT_TRUE(changes.Confirm()) << "the bench is empty, though substitutions are left";
}

TEST_F(ChangingASide, TenMenCanMoveTheirGapButNotFillItOrLeaveTheGoal)
{
    TouchlineChanges changes = InPlay(UserRole::Manager);
    side._activePlayers[10] = nullptr;
    changes.Open();
    EXPECT_FALSE(changes.Move(Seat(0), Slot(10)));
    EXPECT_FALSE(changes.Move(Slot(0), Slot(10)));
    EXPECT_FALSE(changes.Move(Slot(4), Seat(9)));
    EXPECT_TRUE(changes.Move(Slot(1), Slot(10)));
    EXPECT_TRUE(changes.Confirm());
    match.SkipToEnd();
    EXPECT_FALSE(match.IsActive());
}

TEST_F(ChangingASide, CancelUndoesThisLookOnlyWhileTheCostRemembersTheFirst)
{
    TouchlineChanges changes = InPlay(UserRole::Manager);
    changes.SetFormation(FormationID::Preset_433);
    changes.Confirm();
    const TacticSettings confirmed = TacticSettings::Of(side);
    changes.SetFormation(FormationID::Preset_541);
    changes.SetTactics(With(side, [](auto& to) { to.mentality = Mentality::Cautious; }));
    changes.Move(Seat(0), Slot(0));
    EXPECT_TRUE(changes.Cancel());
    EXPECT_EQ(TacticSettings::Of(side), confirmed);
    EXPECT_EQ(side._activePlayers[5]->_lastActivePos, FormationManager::GetPositionOrigin(FormationID::Preset_433, 5));
    EXPECT_EQ(match.GetMeddlingCost(), 6);
    changes.Confirm();
    EXPECT_EQ(match.GetMeddlingCost(), 12);
    EXPECT_EQ(side._stats._subsMade, 0);
    changes.SetTactics(With(side, [](auto& to) { to.shooting = ShootingTactic::ShootEarly; }));
    EXPECT_FALSE(changes.Cancel()) << "they keep shooting, and the user has to be told";
}

TEST_F(ChangingASide, AManagerMindsMoreWithEachChangeAndThenGivesUpHisPlan)
{
    using enum Meddling::Verdict;
    TouchlineChanges changes = InPlay(UserRole::Director);
    side._manager->_personality = 3;
    EXPECT_EQ(changes.ManagersVerdict(), NoChanges);
    changes.SetTactics(With(side, [](auto& to) { to.mentality = Mentality::Attacking; }));
    EXPECT_EQ(changes.ManagersVerdict(), ChangesAcceptable);
    changes.Move(Slot(1), Slot(2));
    EXPECT_EQ(changes.ManagersVerdict(), NotHappy);
    match.AddMeddling(4);
    EXPECT_EQ(changes.ManagersVerdict(), TooMuchInterference);
    changes.Confirm();
    EXPECT_TRUE(side.ignoreGamePlan);
}

TEST_F(ChangingASide, TheFormationThatADirectorChoosesStandsEvenHisManagersUsualOne)
{
    using enum FormationID;
    InPlay(UserRole::Director);
    side.SetFormation(Preset_4231);
    for (const auto& [plan, chosen] : {std::pair(GamePlan::Cautious, Preset_4231), {GamePlan::Normal, Preset_532}})
    {
        side.ignoreGamePlan = false;
        side.ForceSetGamePlan(plan);
        TouchlineChanges changes(match, side);
        changes.SetFormation(chosen);
        EXPECT_EQ(changes.WouldEndPlan(), plan != GamePlan::Normal);
        ASSERT_TRUE(changes.Confirm());
        side.UpdateGamePlan(70, 70, true, 0, 2, 85, 5);
        EXPECT_EQ(side.GetFormation(true), chosen);
    }
}

TEST_F(ChangingASide, ADirectorWhoOnlyLooksAtAnotherFormationEndsNoPlan)
{
    InPlay(UserRole::Director);
    side.SetFormation(FormationID::Preset_4231);
    side.SetPlaystyle(PlayStyle::LongBall);
    for (const GamePlan plan : {GamePlan::Normal, GamePlan::Cautious})
    {
        side.ForceSetGamePlan(plan);
        TacticSettings was = TacticSettings::Of(side);
        TouchlineChanges changes(match, side);
        changes.SetFormation(FormationID::Preset_532);
        changes.SetFormation(was.formation);
        EXPECT_FALSE(changes.HasChanges());
        changes.SetTactics(With(side, [](auto& to) { to.mentality = Mentality::Attacking; }));
        was.shooting = ShootingTactic::ShootEarly;
        changes.SetTactics(was); // nothing else is left of his orders
        changes.Move(Seat(1), Slot(3));
        EXPECT_FALSE(changes.WouldEndPlan());
        ASSERT_TRUE(changes.Confirm());
        EXPECT_FALSE(side.ignoreGamePlan) << engine::NameOf(plan);
        EXPECT_EQ(TacticSettings::Of(side), was) << engine::NameOf(plan);
        EXPECT_EQ(side.GetPlayStyle(false), PlayStyle::LongBall) << "his manager's usual one";
    }
}

TEST_F(ChangingASide, ADirectorHearsThatHisOrderEndsThePlanAndWhatItCosts)
{
    InPlay(UserRole::Director);
    side.ForceSetGamePlan(GamePlan::AllOutAttack);
    TouchlineChanges changes(match, side);
    changes.Move(Seat(1), Slot(3));
    EXPECT_FALSE(changes.WouldEndPlan());
    changes.Reset();
    changes.SetTactics(With(side, [](auto& to) { to.mentality = Mentality::Balanced; })); // his manager's usual one
    EXPECT_TRUE(changes.HasChanges());
    EXPECT_TRUE(changes.WouldEndPlan());
    const int cost = changes.GetChangesCost();
    ASSERT_TRUE(changes.Confirm());
    EXPECT_EQ(match.GetMeddlingCost(), cost);
    EXPECT_EQ(TacticSettings::Of(side), TacticSettings::Of(side, false));

    side.ignoreGamePlan = false;
    side.ForceSetGamePlan(GamePlan::Cautious);
    changes.Open();
    EXPECT_EQ(changes.GetChangesCost(), 0) << "the manager's own plan";
}

using DrawingAFormation = SmallWorld;

TEST_F(DrawingAFormation, EachSlotsFirstShapeFitsTheGridAndIsStoredAsItWas)
{
    for (int slot = 0; slot < CustomFormationManager::customFormationSlots; ++slot)
    {
        const auto shape = [&] {
            std::vector<PitchCoord> cells;
            for (int posNum = 1; posNum <= 10; ++posNum)
                cells.push_back(user->customFormationManager.GetPositionOrigin(slot, posNum));
            return cells;
        };
        const std::vector<PitchCoord> first = shape();
        ASSERT_TRUE(FormationDraft(slot).Save(" "));
        EXPECT_EQ(user->customFormationManager.GetFormationName(slot), "CF-" + std::to_string(slot + 1));
        EXPECT_EQ(shape(), first);
    }
}

TEST_F(DrawingAFormation, OffersWhatFitsAndNamesTheFirstRuleThatIsBroken)
{
    using enum FormationNotValidReason;
    FormationDraft draft(0); // four at the back, two holding, three behind a striker
    EXPECT_FALSE(draft.IsOffered({10, 6}));
    draft.Toggle({5, 13});
    EXPECT_EQ(std::tuple(draft.Count(), draft.Check()), std::tuple(8, NotEnoughCentralMidPlayers));
    EXPECT_FALSE(draft.Save("Mine"));
    for (const PitchCoord closed : {PitchCoord{1, 9}, {1, 12}, {1, 15}, {10, 15}, {10, 20}})
        EXPECT_FALSE(draft.IsOffered(closed)) << +closed.x << " " << +closed.y;
    draft.Toggle({5, 14});
    EXPECT_EQ(draft.Check(), NotEnoughPlayers);
    EXPECT_FALSE(draft.IsOffered({15, 13})) << "his partner would stand right behind the midfielder";
    draft.Toggle({19, 8});
    draft.Toggle({10, 6});
    draft.Toggle({15, 14});
    EXPECT_EQ(draft.Check(), LeftBackSelectedWithoutCorrespondingRightBack);
    draft.Toggle({1, 8});
    draft.Toggle({10, 11});
    EXPECT_FALSE(draft.Save("<size=300>")) << "it would blow up every sentence that names the formation";
    ASSERT_TRUE(draft.Save("Mine"));
    EXPECT_EQ(FormationManager::GetPositionOrigin(FormationID::Custom1, 2), (PitchCoord{4, 7}));
    FormationDraft::Reset(0);
    EXPECT_EQ(FormationManager::GetPositionOrigin(FormationID::Custom1, 2), (PitchCoord{13, 7}));
}
