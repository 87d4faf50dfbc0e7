#include "calendar/diary/diary_world.h"
#include "calendar/training/training_intensity.h"
#include "calendar/training/week_planner.h"
#include "show/notices.h"

using enum DiaryEvent;

class MonthlyPlan : public DiaryWorld
{
protected:
    /// A letter a day: M match, F friendly, R recovery, E event and + its later days, . nothing. Training: h, a and i
    /// before matches at home, away and abroad, o off, 1 low, 2 medium, 3 high.
    static std::string Show(const MonthDiary& month)
    {
        std::string days;
        for (const DiaryEntry& day : month)
            days += day.todaysEvent == none       ? (day.eventParam > 3 ? '+' : '.')
                    : day.todaysEvent == training ? "ohai123"[day.eventParam]
                    : day.todaysEvent == match    ? 'M'
                    : day.todaysEvent == friendly ? 'F'
                    : day.todaysEvent == recovery ? 'R'
                                                  : 'E';
        return days;
    }
    MonthDiary September() { return diary.SetUpMonth({}, &mine, Date(2026, 9, 1), false); }

    static constexpr int kByUser = -1;
};

TEST_F(MonthlyPlan, LeadsUpToEveryMatch)
{
    EXPECT_EQ(Show(September()), std::string(30, '.'));
    EXPECT_EQ(diary.SetUpMonth({}, nullptr, Date(2028, 2, 1), true).size(), 29u);

    Fixture& home = AddMatch(Date(2026, 9, 10), mine, rival);
    EXPECT_EQ(Show(September()), "o23o13o2hMR...................");
    EXPECT_EQ(September()[9].eventParam, home._gameID);

    AddMatch(Date(2026, 9, 11), rival, mine, FixtureType::Friendly);
    AddMatch(Date(2026, 9, 17), foreigners, mine);
    AddMatch(Date(2026, 10, 3), rival, mine); // shapes the end of September
    EXPECT_EQ(Show(September()), "o23o13o2hMFR3o2iMR2o231o23o13o");
    EXPECT_EQ(Show(diary.SetUpMonth({}, &mine, Date(2026, 9, 11), false)), "..........FR3o2iMR2o231o23o13o");

    user->trainingIntensity = 0;
    EXPECT_EQ(Show(September()).substr(0, 10), "123o2312hM");
}

TEST_F(MonthlyPlan, SquadsAreOnHolidayBeforePreSeason)
{
    AddMatch(Date(2026, 7, 10), mine, rival, FixtureType::Friendly);
    struct Case
    {
        PreSeasonStart start;
        const char* july;
        Date firstTraining;
    };
    for (const Case& c : {Case{PreSeasonStart::standard, "o23o13o2hFR", Date(2026, 7, 1)},
                          Case{PreSeasonStart::late, ".......2hFR", Date(2026, 7, 8)},
                          Case{PreSeasonStart::early, "o23o13o2hFR", Date(2026, 6, 24)}})
    {
        diary.preSeasonStart = c.start;
        EXPECT_EQ(Show(diary.SetUpMonth({}, &mine, Date(2026, 7, 1), false)).substr(0, 11), c.july);
        EXPECT_TRUE(diary.IsTrainingAvailable(c.firstTraining));
        EXPECT_FALSE(diary.IsTrainingAvailable(c.firstTraining.AddDays(-1)));
        EXPECT_FALSE(diary.IsTrainingAvailable(Date(2027, 5, 24)));
    }

    // The new season's diary leaves June free.
    AddMatch(Date(2027, 7, 10), mine, rival, FixtureType::Friendly);
    diary.preSeasonStart = PreSeasonStart::standard;
    DateManager::gameDate = Date(2027, 6, 7);
    diary.InitialiseDiary();
    EXPECT_EQ(Show(diary.thisMonthsDiary), std::string(30, '.'));
    EXPECT_EQ(Show(diary.nextMonthsDiary).substr(0, 11), "o23o13o2hFR");
}

TEST_F(MonthlyPlan, TheClubRestsATiredSquadAtItsOwnCost)
{
    for (const int day : {2, 5, 9, 12, 16, 28})
        AddMatch(Date(2026, 9, day), mine, rival);
    diary.InitialiseDiary();
    EXPECT_EQ(Show(diary.thisMonthsDiary), "hMRhMR2hMRhMR2hME++23o13o2hMR." + std::string());
    EXPECT_EQ(diary.thisMonthsDiary[16].todaysEvent, squadStaffLuxuryBreak);

    // A new match on that day: nobody gets coins for what the club had paid.
    AddMatch(Date(2026, 9, 17), mine, rival);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(diary.thisMonthsDiary[16].todaysEvent, match);
    EXPECT_EQ(user->_coins, 0);
}

TEST_F(MonthlyPlan, WhatTheUserPaidForIsKeptOrPaidBack)
{
    std::vector<std::string> calledOff;
    const auto notification = ::Show::Notification;
    ::Show::Notification.Answer([&](const std::string& what, const std::string&, bool) { calledOff.push_back(what); });
    AddMatch(Date(2026, 10, 24), mine, rival);
    diary.InitialiseDiary();
    diary.SetEventOnDate(Date(2026, 10, 5), squadMoraleCamp, kByUser);
    diary.SetEventOnDate(Date(2026, 10, 12), spaDay, kByUser);
    DateManager::gameDate = Date(2026, 9, 22);
    AddMatch(Date(2026, 10, 12), rival, mine);
    diary.SetupNextMonthsDiary(DateManager::gameDate); // October is planned anew
    EXPECT_EQ(diary.nextMonthsDiary[4].todaysEvent, squadMoraleCamp);
    EXPECT_EQ(Show(diary.nextMonthsDiary).substr(0, 12), "31o2E+13o2aM");
    EXPECT_EQ(user->_coins, 1600); // the spa day, at the price of planning ahead

    AddMatch(Date(2026, 10, 6), rival, mine); // the camp's second day
    diary.UpdateForNewFixtures();
    EXPECT_EQ(user->_coins, 1600);
    AddMatch(Date(2026, 10, 5), rival, mine);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(user->_coins, 8400);
    EXPECT_THAT(calledOff,
                testing::ElementsAre(DiaryManager::GetEventStr(spaDay), DiaryManager::GetEventStr(squadMoraleCamp)));

    // Confirming a plan pays also for what the club had booked.
    MonthDiary plan = diary.nextMonthsDiary;
    plan[19].SetEvent(spaDay, DiaryEntry::kBookedByClub);
    diary.ConfirmNextMonth(plan);
    AddMatch(Date(2026, 10, 20), rival, mine);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(user->_coins, 10000);
    ::Show::Notification = notification;
}

TEST_F(MonthlyPlan, ADayOffStandsWhileOthersPlay)
{
    constexpr int kDayOff = static_cast<int>(TrainingIntensity::dayOff);
    AddMatch(Date(2026, 8, 31), mine, rival);
    AddMatch(Date(2026, 9, 10), mine, rival);
    for (const Date today : {Date(2026, 9, 1), Date(2026, 9, 3)}) // for recovery, for hard work
    {
        DateManager::gameDate = today;
        diary.InitialiseDiary();
        diary.SetTodaysEvent(training, kDayOff);
        diary.UpdateForNewFixtures(); // as after every match of the world
        EXPECT_EQ(diary.GetScheduleForToday()->todaysEvent, training) << today.ToText();
        EXPECT_EQ(diary.GetScheduleForToday()->eventParam, kDayOff) << today.ToText();
    }
}

TEST_F(MonthlyPlan, WhatTheUserPlannedByHandChangesOnlyWithTheFixturesAroundIt)
{
    AddMatch(Date(2026, 9, 10), mine, rival);
    AddMatch(Date(2026, 9, 20), mine, rival);
    Fixture& october = AddMatch(Date(2026, 10, 2), mine, rival);
    AddMatch(Date(2026, 10, 9), mine, rival);
    diary.InitialiseDiary();
    ASSERT_EQ(Show(diary.thisMonthsDiary), "o23o13o2hMR23o13o2hMR1o23o13o2");

    const DiaryEntry::Sessions own{DiarySession::gym, DiarySession::highPress, DiarySession::fiveaside};
    for (const int day : {4, 11, 14})
    {
        diary.SetEventOnDate(Date(2026, 9, day), training, static_cast<int>(TrainingIntensity::high));
        diary.thisMonthsDiary[day - 1].todaysSessions = own;
    }
    diary.SetEventOnDate(Date(2026, 9, 3), training, static_cast<int>(TrainingIntensity::dayOff));
    diary.UpdateForNewFixtures();
    EXPECT_EQ(Show(diary.thisMonthsDiary), "o2o313o2hM323313o2hMR1o23o13o2");

    // A new match changes the days that lead up to it, and none of them is left without sessions.
    AddMatch(Date(2026, 9, 5), mine, rival);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(0, 20), "oo2hMRo2hM323313o2hM");
    EXPECT_NE(diary.thisMonthsDiary[2].todaysSessions, DiaryEntry::Sessions());
    for (const int day : {11, 14})
        EXPECT_EQ(diary.thisMonthsDiary[day - 1].todaysSessions, own) << day;

    // So does one that is called off, also across the month's end.
    diary.RemoveFixtureOnDate(october._matchDate);
    FixtureManager::RemoveFixture(&october);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(20), Show(September()).substr(20));
}

TEST_F(MonthlyPlan, ANewIntensityCountsFromTomorrowButNotForWhatTheUserPlannedByHand)
{
    AddMatch(Date(2026, 9, 10), mine, rival);
    diary.InitialiseDiary();
    diary.SetEventOnDate(Date(2026, 9, 7), training, static_cast<int>(TrainingIntensity::high));
    ASSERT_EQ(Show(diary.thisMonthsDiary).substr(0, 10), "o23o1332hM");
    ChangeTrainingIntensity(kVeryIntenseTraining);
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(0, 10), "o23o2332hM");
    EXPECT_NE(diary.thisMonthsDiary[4].todaysSessions, DiaryEntry::Sessions()) << "this week's are planned already";

    WeekPlanner week;
    week.SetupTrainingSessions();
    week.OnChangeSession(0, 2, DiarySession::gym);
    week.OnSubmit();
    ChangeTrainingIntensity(kRelaxedTraining);
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(0, 10), "o23o1231hM");

    // All else is as if it had been so from the start, also on the eve of matches that are further off than the diary.
    for (const Date day : {Date(2026, 10, 10), Date(2026, 11, 3), Date(2026, 11, 8)})
        AddMatch(day, mine, rival);
    const auto plan = [&] { return Show(diary.thisMonthsDiary).substr(1) + Show(diary.nextMonthsDiary); };
    for (const int former : {kVeryIntenseTraining, kBalancedTraining, kRelaxedTraining})
        for (const int now : {kVeryIntenseTraining, kBalancedTraining, kRelaxedTraining})
        {
            user->trainingIntensity = former;
            diary.InitialiseDiary();
            ChangeTrainingIntensity(now);
            const std::string changed = plan();
            diary.InitialiseDiary();
            EXPECT_EQ(changed, plan()) << former << " to " << now;
        }
}

TEST_F(MonthlyPlan, JulyIsBalancedFromItsFirstMondayWhateverWasAskedFor)
{
    AddMatch(Date(2026, 7, 18), mine, rival, FixtureType::Friendly);
    for (const int asked : {kVeryIntenseTraining, kBalancedTraining, kRelaxedTraining})
    {
        DateManager::gameDate = Date(2026, 7, 5);
        user->trainingIntensity = asked;
        diary.InitialiseDiary();
        EXPECT_EQ(GetDayOfNewSeasonIntensity(), Date(2026, 7, 6));
        DateManager::gameDate = Date(2026, 7, 6);
        SetIntensityForNewSeason();
        EXPECT_EQ(Show(diary.thisMonthsDiary).substr(6, 13), "31o23o13o2hFR") << asked;
        EXPECT_FALSE(GetDayOfNewSeasonIntensity());
    }
}

TEST_F(MonthlyPlan, NobodyTravelsToAMatchThatWasMoved)
{
    Fixture& away = AddMatch(Date(2026, 9, 5), rival, mine);
    diary.InitialiseDiary();
    DiaryEntry& eve = diary.thisMonthsDiary[3];
    eve.todaysSessions = {DiarySession::travelStandardNational};
    diary.UpdateForNewFixtures();
    EXPECT_EQ(eve.todaysSessions[0], DiarySession::travelStandardNational);
    away.SetMatchDate(Date(2026, 9, 12));
    diary.RemoveFixtureOnDate(Date(2026, 9, 5));
    diary.UpdateForNewFixtures();
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(0, 13), "31o23o13o2aMR");
    EXPECT_FALSE(DiaryManager::IsTravelSession(eve.todaysSessions[0]));
}

TEST_F(MonthlyPlan, EventsReachIntoTheNextMonthAndLeaveMatchesAlone)
{
    AddMatch(Date(2026, 10, 2), mine, rival);
    AddMatch(Date(2026, 10, 9), mine, rival);
    diary.InitialiseDiary();
    diary.SetEventOnDate(Date(2026, 9, 30), squadStaffLuxuryBreak, kByUser);
    EXPECT_EQ(Show(diary.nextMonthsDiary).substr(0, 4), "+MR1");

    int changes = 0;
    const auto subscription = DiaryManager::DiaryChanged.Subscribe([&] { ++changes; });
    diary.SetTodaysEvent(squadRehab, kByUser); // works at once
    EXPECT_EQ(diary.GetScheduleForToday()->todaysEvent, none);
    EXPECT_EQ(diary.squadRehabCooldownDaysRemaining, 30);
    DateManager::gameDate = Date(2026, 9, 30);
    diary.SetTomorrowsEvent(spaDay, kByUser);
    EXPECT_EQ(diary.GetDaysEvent(Date(2026, 10, 1))->todaysEvent, spaDay);
    EXPECT_EQ(changes, 2);

    diary.RemoveFixtureOnDate(Date(2026, 10, 2));
    EXPECT_EQ(diary.GetDaysEvent(Date(2026, 10, 2))->todaysEvent, none);
    EXPECT_EQ(diary.GetDaysEvent(Date(2026, 11, 2)), nullptr);
    EXPECT_EQ(diary.GetScheduleForRestOfThisWeek(Date(2026, 9, 30)).size(), 4u); // Thursday to Sunday
}

TEST_F(MonthlyPlan, WhoIsAwayOverTheMonthsEndStaysAwayWhateverIsPlayedMeanwhile)
{
    AddMatch(Date(2026, 10, 10), mine, rival);
    diary.InitialiseDiary();
    diary.SetEventOnDate(Date(2026, 9, 30), trainingCamp, kByUser);
    diary.SetEventOnDate(Date(2026, 10, 5), staffBreak, kByUser);
    DateManager::gameDate = Date(2026, 9, 30);
    diary.Advance(30, true);
    DateManager::gameDate = Date(2026, 10, 1);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(0, 11), "++3oE+o2hMR");
    EXPECT_FALSE(DiaryManager::CanAddSquadDayOffToday(diary.thisMonthsDiary));

    // A new match takes the day of the break; the camp has begun.
    AddMatch(Date(2026, 10, 5), mine, rival);
    diary.UpdateForNewFixtures();
    EXPECT_EQ(Show(diary.thisMonthsDiary).substr(0, 11), "++2hMRo2hMR");
    EXPECT_EQ(user->_coins, 2000);
}

TEST_F(MonthlyPlan, EventsNeedTheirDays)
{
    AddMatch(Date(2026, 9, 9), mine, rival);
    AddMatch(Date(2026, 10, 2), mine, rival);
    MonthDiary month = September();
    const auto offered = [&](int day, DiaryEvent event) {
        const auto events = DiaryManager::GetPotentialEventsForDay(month, Date(2026, 9, day));
        return std::ranges::find(events, event) != events.end();
    };
    EXPECT_TRUE(offered(6, teamNightOut)); // the match is in 3 days
    EXPECT_FALSE(offered(6, squadStaffLuxuryBreak));
    EXPECT_FALSE(offered(9, spaDay));
    EXPECT_TRUE(offered(14, squadStaffLuxuryBreak));
    EXPECT_FALSE(offered(14, managerAwayTrip)); // the user manages the team himself
    EXPECT_FALSE(offered(14, friendly));        // only in July
    EXPECT_EQ(DiaryManager::GetDaysUntilMatchOrEvent(month, Date(2026, 9, 30)), 3);

    month[13].SetEvent(squadMoraleCamp, kByUser);
    EXPECT_FALSE(offered(17, spaDay));
    EXPECT_TRUE(offered(18, spaDay));

    EXPECT_EQ(DiaryManager::GetActivityIAPCost(trainingCamp, 0, true), 8000);
    EXPECT_EQ(DiaryManager::GetActivityCostToClub(squadStaffLuxuryBreak, 0), 36000);
    EXPECT_EQ(DiaryManager::GetActivityCostToClub(recovery, 0), 0);
}
