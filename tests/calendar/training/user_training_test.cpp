#include "calendar/diary/diary_world.h"
#include "calendar/training/training_intensity.h"
#include "calendar/training/training_policy.h"
#include "calendar/training/user_training.h"
#include "calendar/training/week_planner.h"
#include "messages/ticker_tape_list.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

/// Tuesday, in a month of hard training days.
class TrainingGround : public DiaryWorld
{
protected:
    using Kind = DiarySession;

    TrainingGround()
    {
        diary.thisMonthsDiary.assign(30, {DiaryEvent::training,
                                          static_cast<int>(TrainingIntensity::medium),
                                          {Kind::lowIntensity, Kind::boxtoboxruns},
                                          {}});
    }
    Player& Number(int id) { return *mine._squadController->_allPlayers.at(id - 1); }
};

TEST_F(TrainingGround, ThePlanReachesTheDiaryOnlyWhenSubmitted)
{
    WeekPlanner week;
    week.SetupTrainingSessions();
    ASSERT_EQ(week.days.size(), 5u);
    week.days[0].entry.playersInvolved[0] = {1, 2};
    week.OnChangeSession(0, 1, Kind::recovery);
    EXPECT_THAT(week.CreateSessionOptions(1, 1), testing::Not(testing::Contains(Kind::recovery)));
    week.OnChangeSession(1, 2, Kind::dayOff);
    week.OnChangeSession(2, 1, Kind::gym);
    week.OnChangeSession(3, 1, Kind::gym);
    diary.thisMonthsDiary[4].Replan(DiaryEvent::spaDay, 0); // booked meanwhile
    EXPECT_EQ(diary.thisMonthsDiary[1].todaysEvent, DiaryEvent::training);

    week.OnSubmit();
    EXPECT_TRUE(diary.thisMonthsDiary[2].IsDayOff());
    EXPECT_THAT(diary.thisMonthsDiary[3].todaysSessions, ElementsAre(Kind::lowIntensity, Kind::gym, Kind::none));
    EXPECT_EQ(diary.thisMonthsDiary[4].todaysEvent, DiaryEvent::spaDay);

    Number(9)._fitness = 75;
    diary.RunActivity(diary.thisMonthsDiary[1]);
    EXPECT_GT(Number(9)._fitness, 88) << "a recovery day has none of the work that it replaced";
}

TEST_F(TrainingGround, PicksSuitTheSessionAndNobodyIsNotEverybody)
{
    Number(1)._position = PlayingPosition::GK;
    Number(2)._position = PlayingPosition::LB;
    Number(3)._position = PlayingPosition::RW;
    Number(4).m_goalkeeping = 200;
    Number(5)._fitness = 69.9f;
    const auto picked = [](Kind session, SessionPick::Group group) {
        SessionPick pick({session}, DiaryManager::YouthSelection::AllYouth, 0);
        pick.Select(group);
        return pick;
    };
    using enum SessionPick::Group;
    EXPECT_THAT(picked(Kind::gym, Wide).GetPlayersInvolved(), ElementsAre(2, 3));
    EXPECT_THAT(picked(Kind::attackingCrosses, AutoPick).GetIDs(), ElementsAre(1, 2, 3));
    EXPECT_TRUE(picked(Kind::attackingCrosses, AutoPick).HasTooFew());
    EXPECT_THAT(picked(Kind::specialistGoalkeeping, AutoPick).GetIDs(), ElementsAre(1, 4));
    EXPECT_TRUE(picked(Kind::specialistGoalkeeping, All).HasTooMany());
    EXPECT_EQ(picked(Kind::gym, WithoutTired).Count(), 15);
    EXPECT_THAT(picked(Kind::gym, All).GetPlayersInvolved(), ElementsAre());
    EXPECT_TRUE(picked(Kind::gym, None).HasTooFew());
}

TEST_F(TrainingGround, ADayOfSixSessionsIsPaidAndRunOnce)
{
    mine._trainingLevel = 7;
    Number(7)._overall = Number(8)._overall = 60;
    Number(3)._fitness = 60; // too tired for the runs
    Number(9)._matchSharpness = 92;
    UserTraining day = UserTraining::OfToday();
    ASSERT_EQ(day.SpecialistSlot(), 5);
    day.OnChangeSession(4, Kind::defendingTheBox);
    EXPECT_THAT(day.CreateSessionOptions(2), testing::Not(testing::Contains(Kind::defendingTheBox)));
    day.OnChangeSession(5, Kind::specialistPassing);
    EXPECT_THAT(day.slots[5].players, ElementsAre(7, 8));

    user->_directorsPoints = 6;
    EXPECT_FALSE(day.OnStartTraining());
    EXPECT_TRUE(UserTraining::IsPossible());
    user->_directorsPoints = 20;
    engine::Random::Script(std::vector<double>(1000, 200)); // nobody gets hurt
    EXPECT_TRUE(day.OnStartTraining());
    engine::Random::Script({});
    EXPECT_FALSE(day.OnStartTraining());
    EXPECT_EQ(user->_directorsPoints, 13);
    EXPECT_GT(Number(7).m_midfielding, Number(9).m_midfielding);
    EXPECT_GT(diary.GetTacticalEffectivenessForEvent(Kind::defendingTheBox), 0.92f);
    const auto workOf = [&](int id) {
        return std::ranges::find(day.work, &Number(id), &UserTraining::Work::player)->effect;
    };
    const auto loadOf = [&](int id) { return workOf(id).intensity; };
    EXPECT_THAT((std::array{loadOf(3), loadOf(9), loadOf(7)}), ElementsAre(3, 8, 10));
    EXPECT_GT(workOf(7).sharpness, 0);
    EXPECT_EQ(workOf(9).sharpness, -0.5f) << "the report claims no gain for whom only matches help";

    const float fitness = Number(9)._fitness;
    diary.Advance(1, false);
    EXPECT_EQ(Number(9)._fitness, fitness);
}

TEST_F(TrainingGround, WhoIsLeftOutRestsAndAPaidDayIsNeverTrainedOver)
{
    mine._trainingLevel = 1;
    Number(16)._matchSharpness = 90;
    UserTraining day = UserTraining::OfToday();
    day.slots[0].players = day.slots[1].players = {1, 2};
    Number(1)._fitness = Number(16)._fitness = 80;
    ASSERT_TRUE(day.OnStartTraining());
    EXPECT_LT(Number(16)._matchSharpness, 89.01f);
    EXPECT_GT(Number(16)._fitness, Number(1)._fitness + 6);

    user->userMessageData.managerTookTodaysTraining = false;
    diary.thisMonthsDiary[0].Replan(DiaryEvent::spaDay, 0);
    EXPECT_FALSE(day.OnStartTraining());
    EXPECT_EQ(diary.thisMonthsDiary[0].todaysEvent, DiaryEvent::spaDay);
}

TEST_F(TrainingGround, CommentsFitTheDay)
{
    using enum TickerTapePanelType;
    const UserTraining day = UserTraining::OfToday(); // load 6, sharpness 3, morale -1
    user->trainingIntensity = kBalancedTraining;
    engine::Random::Script({69, 2, 50, 0, 13});
    EXPECT_THAT(day.GetComments(1), ElementsAre(TrainingComment2, TrainingComment13, TrainingComment20,
                                                TrainingComment21, TrainingComment27, TrainingComment28));
    user->trainingIntensity = kVeryIntenseTraining;
    engine::Random::Script({69, 2, 50, 0, 13});
    EXPECT_THAT(day.GetComments(1), Not(Contains(TrainingComment28))) << "nobody can be worked harder than that";
}

TEST_F(TrainingGround, ADirectorHasToAskTheCoach)
{
    TrainingPolicy::OnToggleIntensity(2);
    EXPECT_EQ(user->trainingIntensity, 2);
    user->userRole = UserRole::Chairman;
    TrainingPolicy::OnToggleIntensity(1);
    EXPECT_EQ(user->trainingIntensity, 2);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePendingWithParams(TickerTapePanelType::CoachTrainingAmend, 1, ""));
}
