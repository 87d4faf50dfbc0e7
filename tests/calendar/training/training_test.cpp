#include "calendar/diary/diary_world.h"
#include "calendar/training/drills.h"
#include "calendar/training/training_policy.h"
#include "engine/core/log.h"
#include "messages/ticker_tape_list.h"

#include <numeric>

using enum DiarySession;
using Sessions = DiaryEntry::Sessions;

class Training : public DiaryWorld
{
protected:
    static DiaryEntry Day(DiaryEvent event, int param, Sessions sessions = {})
    {
        DiaryEntry day;
        day.SetEvent(event, param);
        day.todaysSessions = sessions;
        return day;
    }
    static DiaryEntry TrainingDay(TrainingIntensity intensity, Sessions sessions)
    {
        return Day(DiaryEvent::training, static_cast<int>(intensity), sessions);
    }
    static float Care(const Player& player) { return player.GetSportsScientistScalar() * player.GetWorkRateModifier(); }
};

TEST_F(Training, RestAndWorkChangeThePlayers)
{
    struct Case
    {
        const char* what;
        DiaryEntry day;
        float sharpness, fitnessGain, sharpnessGain, moraleGain; // the gains of a player of 30 with perfect care
    };
    const float night = 100 / 21.0f;
    for (const Case& c : {
             Case{"rest helps the rusty", Day(DiaryEvent::recovery, -1), 60, 3.5f * night, 1, 0},
             Case{"and keeps the rest", Day(DiaryEvent::recovery, -1), 75, 3.5f * night, 0, 0},
             Case{"hard work", TrainingDay(TrainingIntensity::high, {highIntensity}), 75, night - 4, 4, -1},
             Case{"only matches sharpen further", TrainingDay(TrainingIntensity::high, {highIntensity}), 90, night - 4,
                  -0.5f, -1},
             Case{"a day off", TrainingDay(TrainingIntensity::dayOff, {dayOff}), 75, 3 * night, -2, 2},
         })
    {
        Player& player = AddPlayer(50, &mine, PlayingPosition::CM, 70, 30);
        player._fitness = 75;
        player._matchSharpness = c.sharpness;
        player._personality = 89;
        engine::Random::Script({200}); // luck enough to stay fit
        const bool isRest = c.day.todaysEvent == DiaryEvent::recovery;
        if (isRest)
            DiaryManager::ApplyRecoveryDay(&player, &c.day);
        else
            DiaryManager::ApplyTrainingDay(c.day, &player, c.day.eventParam == 0 ? 3 : 1, false);
        const float care = Care(player);
        EXPECT_NEAR(player._fitness, 75 + c.fitnessGain * (isRest ? care : 1), 0.01f) << c.what;
        const float expected = c.sharpnessGain > 1    ? c.sharpnessGain * care
                               : c.sharpnessGain < -1 ? c.sharpnessGain / care
                                                      : c.sharpnessGain;
        EXPECT_NEAR(player._matchSharpness, c.sharpness + expected, 0.01f) << c.what;
        EXPECT_FLOAT_EQ(player._morale, 70 + c.moraleGain) << c.what;
        engine::Random::Script({});
    }
}

TEST_F(Training, NoJourneyTurnsHardWorkIntoFitness)
{
    using enum TrainingIntensity;
    Player& player = AddPlayer(50, &mine, PlayingPosition::CM, 70, 30);
    const auto gain = [&](TrainingIntensity kind, DiarySession work) {
        player._fitness = 75, player._morale = 70;
        DiaryEntry day = TrainingDay(kind, {travelStandardNational, work, work});
        engine::Random::Script(std::vector<double>(100, 200)); // nobody gets hurt
        diary.RunActivity(day);
        engine::Random::Script({});
        return player._fitness - 75;
    };
    const float night = 100 / 21.0f;
    EXPECT_NEAR(gain(gamePrepAwayNational, none), -0.4f * night, 0.01f);
    EXPECT_NEAR(gain(gamePrepAwayNational, boxtoboxruns), -0.4f * night - 10, 0.01f);
    EXPECT_NEAR(gain(medium, none), night, 0.01f) << "the user has taken the day himself";
}

TEST_F(Training, LessonsTeachOnceAMonth)
{
    Player& student = *data->FindPlayer(1);
    student._cumulativeGrowth = 0.8f; // he hasn't reached his best yet, and must not fall back
    Player& scholar = AddPlayer(60, nullptr);
    scholar._clubID = Player::kFirstYearScholar;
    YouthManager::youthPlayers = {&scholar};
    DiaryEntry day = TrainingDay(TrainingIntensity::low, {specialistFinishing});
    day.playersInvolved[0] = {1, 60};

    const float before = student.GetFinishing(), others = data->FindPlayer(2)->GetFinishing();
    diary.RunActivity(day);
    const float after = student.GetFinishing();
    EXPECT_GT(after, before);
    EXPECT_LT(after, before + 0.5f);
    EXPECT_EQ(data->FindPlayer(2)->GetFinishing(), others);
    EXPECT_EQ(scholar.GetFinishing(), others);
    diary.RunActivity(day);
    EXPECT_EQ(student.GetFinishing(), after);
}

TEST_F(Training, SomePlayersSitOut)
{
    Player& injured = *data->FindPlayer(1);
    injured._injuryIndex = 3;
    data->FindPlayer(2)->_onInternationalDuty = true;
    data->FindPlayer(3)->_fitness = 60; // too tired for hard work
    data->FindPlayer(4)->_dob = Date(2002, 9, 2);
    data->FindPlayer(5)->_overall = 91;
    for (int id = 100; id < 120; ++id)
        YouthManager::youthPlayers.push_back(&AddPlayer(id, nullptr));
    using enum DiaryManager::YouthSelection;
    const auto count = [](DiarySession session, DiaryManager::YouthSelection youth) {
        return DiaryManager::GetPlayersEligibleActivity(session, youth, 0).size();
    };
    EXPECT_EQ(count(gym, NoYouth), 14u);
    EXPECT_EQ(count(highIntensity, NoYouth), 13u);
    EXPECT_EQ(count(gym, YouthNeededToFillSquad), 28u);
    EXPECT_EQ(count(gym, AllYouth), 34u);

    // The first session of a day is a gentle one, and nothing is done twice.
    const Sessions chosen = {passingDrills, gym, none};
    const auto first = DiaryManager::GetAllAvailableSessionsForTrainingDay(chosen, 0, {.ahead = true});
    EXPECT_EQ(first, (std::vector{dayOff, hydroTherapy, lowIntensity, teamBonding, headTennis, passingDrills}));
    const auto third = DiaryManager::GetAllAvailableSessionsForTrainingDay(chosen, 2);
    EXPECT_EQ(std::ranges::count(third, gym) + std::ranges::count(third, dayOff), 0);
    EXPECT_EQ(std::ranges::count(third, none) + std::ranges::count(third, InternalGame), 2);
}

TEST_F(Training, TacticsAreLearntAndForgotten)
{
    const float rating = static_cast<float>(mine.GetClubRating());
    for (const StaffType role : {StaffType::Manager, StaffType::HeadCoach})
        mine.GetStaffMember(role)->SetRating(static_cast<int>(rating), role);
    const int lead = (mine.GetStaffMember(StaffType::Manager)->GetRating() +
                      mine.GetStaffMember(StaffType::HeadCoach)->GetRating()) /
                         2 -
                     mine.GetClubRating();
    const float coaching = lead * 0.1f < -0.45f ? 0.6f : std::min(lead * 0.1f, 0.4f) + 1.05f;

    const auto& known = diary.tacticalEffectiveness;
    DiaryEntry setPlays = TrainingDay(TrainingIntensity::low, {attackingSetPlays, attackingSetPlays});
    diary.RunActivity(setPlays);
    EXPECT_NEAR(diary.GetTacticalEffectivenessForEvent(attackingSetPlays), 0.9f + 0.1f * coaching, 0.0001f);

    for (int meeting = 0; meeting < 100; ++meeting)
        diary.ApplyTacticalEffectAndPlaystyle(TrainingDay(TrainingIntensity::low, {tacticalMeeting, highPress}), false);
    EXPECT_FLOAT_EQ(known[DiaryManager::HighPress], 1.1f);
    EXPECT_FLOAT_EQ(known[DiaryManager::PassingPossession], 1.1f); // the manager's own game
    EXPECT_FLOAT_EQ(known[DiaryManager::LongPassing], 0.9f);
    EXPECT_TRUE(diary.HasExceededTacticalEffectivenessForEvent(highPress));

    user->TrainingFocus = static_cast<int>(TrainingFocus::Finishing);
    diary.tacticalEffectiveness.fill(1);
    diary.tacticalEffectiveness[DiaryManager::HighPress] = 0.905f;
    for (int week = 0; week < 10; ++week)
        diary.ApplyWeeklyTacticalEffectAndPlaystyleFatigue();
    EXPECT_FLOAT_EQ(known[DiaryManager::HighPress], 0.9f);
    EXPECT_NEAR(known[DiaryManager::DefendingCrosses], 0.95f, 0.0001f); // half of what nobody works on
    EXPECT_FLOAT_EQ(known[DiaryManager::ShootingFinishing], 1.1f); // as good as it gets, however long they work on it
}

TEST_F(Training, DaysAreFilledWithSessionsThatFitTheirIntensity)
{
    const auto load = [](const Sessions& day) {
        return std::accumulate(day.begin(), day.end(), 0.0f, [](float sum, DiarySession session) {
            return sum + DiaryManager::GetSessionEffect(session).intensity;
        });
    };
    diary.tacticalEffectiveness[DiaryManager::DefendingTheBox] = 1.095f; // needs no more
    const std::vector used = {lowIntensity, teamBonding, hydroTherapy};
    for (int seed = 0; seed < 200; ++seed)
    {
        engine::Random::Seed(seed);
        mine._trainingLevel = seed % 2 ? 2 : 4;
        const auto choose = [&](TrainingIntensity intensity, TrainingFocus focus = TrainingFocus::Balanced) {
            const Sessions day = diary.GetAvailableSessionsForTrainingEvent(focus, intensity, used);
            for (const DiarySession session : day)
                EXPECT_TRUE(session == none || std::ranges::count(used, session) == 0);
            EXPECT_EQ(std::ranges::count(day, defendingTheBox), 0);
            EXPECT_NE(day[0], none);
            return day;
        };
        const Sessions low = choose(TrainingIntensity::low);
        EXPECT_TRUE(DiaryManager::IsLightSession(low[0]));
        EXPECT_LE(load(low), 2.5f);
        const Sessions medium = choose(TrainingIntensity::medium, TrainingFocus::Possession);
        EXPECT_EQ(medium[0], passingDrills);
        EXPECT_GE(load(medium), 1.5f);
        EXPECT_LE(load(medium), 4);
        const Sessions high = choose(TrainingIntensity::high);
        EXPECT_EQ(high[2] != none, mine._trainingLevel == 4 && load({high[0], high[1]}) < 4);
        const Sessions beforeMatch = choose(TrainingIntensity::gamePrepHome);
        EXPECT_EQ(beforeMatch[0], passingDrills);
        EXPECT_LE(load(beforeMatch), 3);
    }
    // Nothing that suits the focus needs more work: then the focus waits.
    diary.tacticalEffectiveness.fill(1.095f);
    EXPECT_GE(load(diary.GetAvailableSessionsForTrainingEvent(TrainingFocus::Tactics, TrainingIntensity::high, used)),
              2)
        << "a hard day is never empty";
    // Who wants good spirits or fit players gets them, however weak the drills.
    diary.tacticalEffectiveness.fill(0.9f);
    for (const TrainingFocus focus : {TrainingFocus::Morale, TrainingFocus::Condition})
        for (const TrainingIntensity intensity : {TrainingIntensity::medium, TrainingIntensity::high})
            for (int day = 0; day < 50; ++day)
                for (const DiarySession session : diary.GetAvailableSessionsForTrainingEvent(focus, intensity, {}))
                    EXPECT_TRUE(session == none || DiaryManager::DoesSessionFitTrainingFocus(session, focus));
    const Sessions journey = diary.GetAvailableSessionsForTrainingEvent(
        TrainingFocus::Balanced, TrainingIntensity::gamePrepAwayInternational, {});
    EXPECT_EQ(journey, (Sessions{travelStandardInternational}));
}

TEST_F(Training, TheWeekIsPlannedOnSunday)
{
    AddMatch(Date(2026, 10, 1), mine, rival);
    AddMatch(Date(2026, 10, 4), rival, mine);
    DateManager::gameDate = Date(2026, 9, 27);
    diary.InitialiseDiary();
    diary.GetDaysEvent(Date(2026, 10, 3))->todaysSessions[0] = travelFirstClassNational; // the user paid for it
    diary.Advance(27, false);
    const auto sessions = [&](Date date) { return diary.GetDaysEvent(date)->todaysSessions; };
    EXPECT_NE(sessions(Date(2026, 9, 28))[0], none);
    EXPECT_NE(sessions(Date(2026, 9, 30))[0], none);
    EXPECT_EQ(sessions(Date(2026, 10, 1)), Sessions());
    EXPECT_EQ(sessions(Date(2026, 10, 2)), (Sessions{recovery, analysis}));
    EXPECT_EQ(sessions(Date(2026, 10, 3)), (Sessions{travelFirstClassNational}));

    EXPECT_EQ(DiaryManager::GetTrainingFocusForGameWeek(1), TrainingFocus::Morale);
    EXPECT_EQ(DiaryManager::GetTrainingFocusForGameWeek(-3), TrainingFocus::Balanced);
    EXPECT_EQ(DiaryManager::GetTrainingFocusForGameWeek(6), TrainingFocus::Tactics);
}

TEST_F(Training, TheUserIsToldFromWhichWeekHisFocusCounts)
{
    for (const auto& [today, monday] : {std::pair(Date(2026, 10, 7), Date(2026, 10, 12)),
                                        {Date(2026, 10, 11), Date(2026, 10, 12)},
                                        {Date(2026, 7, 2), Date(2026, 8, 17)},
                                        {Date(2027, 5, 25), Date(2027, 8, 16)}})
    {
        DateManager::gameDate = today;
        EXPECT_EQ(TrainingPolicy::FocusCountsFrom(), monday) << today.Month() << " " << today.Day();
    }
}

TEST_F(Training, TheCoachIntroducesHimselfBeforeHeTalksOfTheWeek)
{
    using enum TickerTapePanelType;
    DateManager::gameDate = Date(2026, 9, 27);
    diary.InitialiseDiary();
    const auto liveThroughWeekends = [&] {
        for (int i = 0; i < 100; ++i)
            for (const int day : {26, 27})
            {
                DateManager::gameDate = Date(2026, 9, day);
                diary.Advance(day, false);
            }
    };
    TickerTapeList::NewMessage(mine.GetStaffMember(StaffType::HeadCoach), CoachIntro, "", "ButtonOkay", 6);
    liveThroughWeekends();
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(CoachThemeRequest));
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(CoachSessionPlanned));

    TickerTapeList::ClearAllMessages();
    liveThroughWeekends();
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(CoachThemeRequest));
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(CoachSessionPlanned));
}

TEST_F(Training, NobodyAsksForAFocusThatNextWeekWouldIgnore)
{
    for (const auto& [saturday, mayAsk] : {std::pair(Date(2026, 7, 18), false), {Date(2026, 8, 15), true}})
    {
        DateManager::gameDate = saturday;
        diary.InitialiseDiary();
        for (int i = 0; i < 100; ++i)
            diary.Advance(saturday.Day(), false);
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::CoachThemeRequest), mayAsk);
    }
}

TEST_F(Training, TheDayRunsOnceAndTheMonthsMoveOn)
{
    AddMatch(Date(2026, 10, 20), mine, rival);
    DateManager::gameDate = Date(2026, 9, 30);
    diary.InitialiseDiary();
    diary.thisMonthsDiary[29] = TrainingDay(TrainingIntensity::low, {gym});
    const Player& player = *data->FindPlayer(1);
    const float fitness = player._fitness;
    user->userMessageData.managerTookTodaysTraining = true; // the user did it himself
    diary.Advance(30, false);
    EXPECT_EQ(player._fitness, fitness);
    diary.SetTodaysEvent(DiaryEvent::training, static_cast<int>(TrainingIntensity::dayOff)); // the gym stays closed
    EXPECT_EQ(diary.thisMonthsDiary[29].todaysSessions, (Sessions{dayOff}));
    diary.Advance(30, true);
    EXPECT_GT(player._fitness, fitness);
    EXPECT_EQ(diary.thisMonthsDiary.size(), 31u);
    EXPECT_EQ(diary.thisMonthsDiary[19].todaysEvent, DiaryEvent::match);
    EXPECT_EQ(diary.nextMonthsDiary.size(), 30u);
}

TEST_F(Training, ASeasonKeepsTheSquadFitForEveryRole)
{
    constexpr int kSaturday = 6;
    const Date firstDay(2026, 6, 23), lastDay(2027, 5, 20);
    for (Date day(2026, 7, 18); day < lastDay; day = day.AddDays(day.Weekday() == kSaturday ? 4 : 3)) // twice a week
        day.Weekday() == kSaturday ? AddMatch(day, mine, rival) : AddMatch(day, rival, mine);

    const auto errors = engine::Log::ErrorCount();
    for (const UserRole role : {UserRole::Director, UserRole::Chairman, UserRole::Manager, UserRole::Coach})
    {
        GiveUser(mine, role);
        diary = {};
        DateManager::gameDate = firstDay;
        diary.InitialiseDiary();
        Player& player = *data->FindPlayer(1);
        int sessions = 0;
        for (Date today = firstDay; today < lastDay; DateManager::gameDate = today = today.AddDays(1))
        {
            const int daysInMonth = Date::DaysInMonth(today.Year(), today.Month());
            if (today == firstDay || today.Day() == daysInMonth - 8)
                diary.SetupNextMonthsDiary(today);
            const DiaryEntry& day = *diary.GetScheduleForToday();
            sessions += day.todaysEvent == DiaryEvent::training && day.todaysSessions[0] != none;
            if (day.todaysEvent == DiaryEvent::match && !player.IsInjured())
            {
                EXPECT_GT(player._fitness, 60) << today.ToText();
                player.ApplyFitnessChange(-20);
                player.AdjustMatchSharpness(5);
            }
            diary.Advance(today.Day(), today.Day() == daysInMonth);
        }
        EXPECT_GT(sessions, 120);
        EXPECT_GT(player._matchSharpness, 65);
        float drilled = 0;
        for (int area = 0; area < DiaryManager::kTacticalAreas; ++area)
            if (Drills::CountsInMatches(static_cast<DiaryManager::TacticalArea>(area)))
                drilled += diary.tacticalEffectiveness[area] / 10;
        EXPECT_TRUE(drilled > 0.97f || !IsFootballRole(role)) << "for the others each opponent counts: " << drilled;
    }
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
}
