#include "calendar/diary/diary_plan.h"
#include "calendar/diary/diary_world.h"
#include "competitions/leagues/league.h"

#include <gmock/gmock.h>

namespace
{
/// The last week of June, with three friendlies in July and the league's start after them.
class PlanningAMonth : public DiaryWorld
{
protected:
    PlanningAMonth()
    {
        DateManager::gameDate = Date(2026, 6, 23);
        for (Club* club : data->Clubs)
            club->_currentLeague = &league;
        giants._fanbase = 3'000'000;
        for (const int day : {11, 18, 25})
            AddMatch(July(day), day == 11 ? mine : foreigners, day == 11 ? foreigners : mine, FixtureType::Friendly);
        AddMatch(Date(2026, 8, 8), mine, rival);
        diary.InitialiseDiary();
        user->_coins = 20'000;
    }
    static Date July(int day) { return Date(2026, 7, day); }
    static std::vector<std::pair<DiaryEvent, int>> Outline(const MonthDiary& month)
    {
        std::vector<std::pair<DiaryEvent, int>> days;
        for (const DiaryEntry& day : month)
            days.emplace_back(day.todaysEvent, day.eventParam);
        return days;
    }

    League league{CompetitionID::EnglandLeague3, "", "", Country::England, 3, 2, 0, 0, {}, {}, false, false};
    Club& giants = AddClub(4, Country::England, 2);
    Club& minnows = AddClub(5, Country::England, 4);
};

TEST_F(PlanningAMonth, APlanThatIsDroppedOrCannotBePaidLeavesNoTrace)
{
    const auto before = Outline(diary.nextMonthsDiary);
    DiaryPlan plan;
    plan.OnSelectTeam(July(4), {&giants, true});
    plan.OnSelectTeam(July(11), {&minnows, false});
    plan.OnSetEvent(July(14), DiaryEvent::spaDay);
    EXPECT_EQ(plan.GetCoinCost(), 6000 + 1600);
    user->_coins = 7599;
    EXPECT_FALSE(plan.OnConfirm());

    EXPECT_EQ(user->_coins, 7599);
    EXPECT_EQ(Outline(diary.nextMonthsDiary), before);
    EXPECT_EQ(FixtureManager::GetAllFixtures().size(), 4u);
    EXPECT_EQ(FixtureManager::GetFixtureForClubOnDate(&mine, July(11))->_awayTeam, &foreigners);
}

TEST_F(PlanningAMonth, ConfirmingPaysOnceAndKeepsAllThatWasChosen)
{
    diary.GetDaysEvent(July(22))->playersInvolved[0] = {3, 4};
    Fixture& theirOther = AddMatch(July(5), giants, rival, FixtureType::Friendly);
    DiaryPlan plan;
    plan.OnSelectTeam(July(4), {&giants, false});
    plan.OnSelectTeam(July(11), {&minnows, true});
    plan.OnSetEvent(July(14), DiaryEvent::spaDay);
    plan.OnSetEvent(July(17), DiaryEvent::trainingCamp); // the eve of a match
    plan.SetTravel(July(3), true);
    plan.SetTravel(July(17), true);
    ASSERT_TRUE(plan.OnConfirm());

    EXPECT_EQ(user->_coins, 20'000 - 1000 - 1600 - 250 - 750);
    DiaryPlan unchanged;
    EXPECT_EQ(unchanged.GetCoinCost(), 0);
    unchanged.SetTravel(July(3), false);
    EXPECT_EQ(unchanged.GetCoinCost(), 0) << "a fare isn't given back";
    const Fixture* arranged = FixtureManager::GetFixture(diary.GetDaysEvent(July(4))->eventParam);
    EXPECT_EQ(arranged->_homeTeam, &giants);
    EXPECT_FALSE(theirOther.Involves(&giants));
    EXPECT_EQ(FixtureManager::GetFixtureForClubOnDate(&mine, July(11))->_awayTeam, &minnows);
    EXPECT_EQ(diary.GetDaysEvent(July(5))->todaysEvent, DiaryEvent::recovery);
    EXPECT_EQ(diary.GetDaysEvent(July(14))->todaysEvent, DiaryEvent::spaDay);
    EXPECT_EQ(diary.GetDaysEvent(July(17))->todaysSessions[0], DiarySession::travelFirstClassInternational);
    EXPECT_THAT(diary.GetDaysEvent(July(22))->playersInvolved[0], testing::ElementsAre(3, 4));
}

TEST_F(PlanningAMonth, ClearingAllGivesBackTheMonthAsItWas)
{
    DiaryPlan plan;
    plan.OnSelectTeam(July(4), {&giants, false});
    plan.OnSetEvent(July(28), DiaryEvent::trainingCamp);
    plan.SetTravel(July(24), true);
    EXPECT_EQ(plan.On(July(30)).RunningEvent(), DiaryEvent::trainingCamp);
    EXPECT_EQ(plan.GetCostToClub(), 30'000);

    plan.OnClearAll();
    EXPECT_EQ(plan.GetCoinCost(), 0);
    EXPECT_EQ(Outline(plan.GetDiaryWithChanges()), Outline(diary.nextMonthsDiary));
}

TEST_F(PlanningAMonth, WhoHasUndoneAllHasChangedNothingAndLosesNothing)
{
    DiaryEntry& byHand = *diary.GetDaysEvent(July(22));
    byHand.SetEvent(DiaryEvent::training, static_cast<int>(TrainingIntensity::low));
    byHand.todaysSessions = {DiarySession::gym, DiarySession::highPress};
    diary.GetDaysEvent(July(14))->SetEvent(DiaryEvent::spaDay, 250); // paid for

    const auto friendly = [](Date day, Club& club) {
        return [=, &club](DiaryPlan& plan) { plan.OnSelectTeam(day, {&club, false}); };
    };
    const auto event = [](Date day, DiaryEvent chosen) {
        return [=](DiaryPlan& plan) { plan.OnSetEvent(day, chosen); };
    };
    const auto clear = [](Date day) { return [=](DiaryPlan& plan) { plan.OnClearEvent(day); }; };
    const auto firstClass = [](bool isWanted) { return [=](DiaryPlan& plan) { plan.SetTravel(July(17), isWanted); }; };
    const std::pair<std::function<void(DiaryPlan&)>, std::function<void(DiaryPlan&)>> kSecondThoughts[] = {
        {event(July(22), DiaryEvent::teamNightOut), clear(July(22))},
        {event(July(28), DiaryEvent::trainingCamp), clear(July(28))},
        {friendly(July(4), giants), clear(July(4))},
        {friendly(July(11), minnows), clear(July(11))}, // it was fixed, with another opponent
        {clear(July(14)), event(July(14), DiaryEvent::spaDay)},
        {firstClass(true), firstClass(false)},
    };
    for (int number = 0; const auto& [change, undo] : kSecondThoughts)
    {
        SCOPED_TRACE(number++);
        DiaryPlan plan;
        change(plan);
        EXPECT_TRUE(plan.HasChanges());
        undo(plan);
        EXPECT_FALSE(plan.HasChanges());
        EXPECT_EQ(plan.GetCoinCost(), 0);
        EXPECT_EQ(plan.On(July(22)).todaysSessions, byHand.todaysSessions);
    }
}

TEST_F(PlanningAMonth, APreSeasonNeedsThreeFriendlies)
{
    FixtureManager::RemoveFixture(FixtureManager::GetFixtureForClubOnDate(&mine, July(18)));
    diary.InitialiseDiary();
    DiaryPlan plan;
    EXPECT_FALSE(plan.OnConfirm());
    plan.OnSelectTeam(July(18), {&minnows, true});
    EXPECT_TRUE(plan.OnConfirm());
}

TEST_F(PlanningAMonth, OpponentsAreFreeStrangersAndAskByTheirSize)
{
    DiaryPlan plan;
    const auto offered = [&](int day) {
        std::vector<Club*> clubs;
        std::ranges::transform(plan.GetFriendlyOffers(July(day)), std::back_inserter(clubs),
                               &FriendlyOpponents::Offer::club);
        return clubs;
    };
    AddMatch(July(30), minnows, foreigners, FixtureType::DomCup);
    EXPECT_THAT(offered(4), testing::ElementsAre(&giants, &minnows));
    EXPECT_THAT(offered(28), testing::ElementsAre(&giants));
    plan.OnSelectTeam(July(4), {&giants, true});
    EXPECT_THAT(offered(28), testing::IsEmpty());

    giants._countryID = Country::France;
    EXPECT_EQ(plan.GetFee(July(4), {&giants, true}), 8000);
    EXPECT_EQ(plan.GetFee(July(4), {&giants, false}), 2000);
    EXPECT_EQ(plan.GetFee(July(11), {&giants, true}), 0);
}

TEST_F(PlanningAMonth, ABoostCostsTheFullPriceAndWorksEvenAfterTheDaysTraining)
{
    EXPECT_FALSE(diary.BuyBoost(DiaryEvent::spaDay)) << "in June";
    DateManager::gameDate = July(6);
    diary.InitialiseDiary();
    user->userMessageData.managerTookTodaysTraining = true;
    const float before = data->Players.front()->_fitness;

    EXPECT_TRUE(diary.BuyBoost(DiaryEvent::spaDay));
    EXPECT_FALSE(diary.BuyBoost(DiaryEvent::spaDay));
    EXPECT_EQ(user->_coins, 18'000);
    diary.Advance(6, false);
    EXPECT_GT(data->Players.front()->_fitness, before);
}
}
