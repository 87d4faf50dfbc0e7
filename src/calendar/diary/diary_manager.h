#pragma once

#include "world/records/record.h"
#include "world/util/color.h"

class Club;
class Fixture;
class Player;

/// What a day of the club is. Numbers 4 to 13 are events that the user pays for.
enum class DiaryEvent {
    none,
    recovery,
    training,
    match,
    squadStaffLuxeryBreak,
    squadMoraleCamp,
    squadRecoveryResort,
    managerAwayTrip,
    teamBuildingBreak,
    squadRehab,
    staffBreak,
    teamNightOut,
    trainingCamp,
    spaDay,
    friendly,
};
enum class TrainingIntensity {
    dayOff,
    gamePrepHome,
    gamePrepAwayNational,
    gamePrepAwayInternational,
    low,
    medium,
    high
};
enum class PreSeasonStart { standard, early, late };
enum class DiarySession {
    none,
    anaylsis,
    dayOff,
    tacticalMeeting,
    recovery,
    lowIntensity,
    teamBonding,
    medIntensity,
    highIntensity,
    attackingSetPlays,
    attackingCrosses,
    attackingWideAreas,
    attackingCentrally,
    shootingFinishing,
    defendingSetPlays,
    defendingCrosses,
    defendingWideAreas,
    defendingCentrally,
    highPress,
    defendingTheBox,
    passingPossession,
    counterAttacking,
    longPassing,
    playingForwardEarly,
    gym,
    hydroTherapy,
    fiveaside,
    InternalGame,
    passingDrills,
    boxtoboxruns,
    headTennis,
    specialistGoalkeeping,
    specialistDefending,
    specialistPassing,
    specialistAttacking,
    specialistFinishing,
    travelStandardNational,
    travelStandardInternational,
    travelFirstClassNational,
    travelFirstClassInternational,
};

/// One day of the club's diary.
struct DiaryEntry
{
    static constexpr int dailySessions = 3;

    DiaryEvent todaysEvent = DiaryEvent::none;
    int eventParam = 0; // a match's game id, a training day's intensity; a later day of an event names that event
    std::array<DiarySession, dailySessions> todaysSessions{};
    std::array<std::vector<int>, dailySessions> playersInvolved; // empty: every player who can

    template <class Archive>
    void Fields(Archive& io);
    void SetEvent(DiaryEvent activity, int param);
};
using MonthDiary = std::vector<DiaryEntry>;

/// The club's diary of this month and the next: matches, training, recovery and paid events.
class DiaryManager
{
public:
    /// How well the squad is drilled in one area of play; 1 is neutral.
    enum TacticalArea {
        AttackingSetPlays,
        AttackingCrosses,
        AttackingWideAreas,
        AttackingCentrally,
        ShootingFinishing,
        DefendingSetPlays,
        DefendingCrosses,
        DefendingWideAreas,
        DefendingCentrally,
        HighPress,
        DefendingTheBox,
        PassingPossession,
        CounterAttacking,
        LongPassing,
        PlayingForwardEarly,
        kTacticalAreas,
    };

    MonthDiary thisMonthsDiary; // element 0 is the month's first day
    MonthDiary nextMonthsDiary;
    PreSeasonStart preSeasonStart = PreSeasonStart::standard;
    int squadRehabCooldownDaysRemaining = 0;
    std::array<float, kTacticalAreas> tacticalEffectiveness{};

    static inline Event<> DiaryChanged;

    DiaryManager();
    template <class Archive>
    void Fields(Archive& io);

    // The monthly plan: calendar/diary/monthly_plan.cpp
    void InitialiseDiary();
    void SetupNextMonthsDiary(Date today);
    void StartNewMonth(Date monthStart);
    void UpdateForNewFixtures();
    void RemoveFixtureOnDate(Date onDate);
    void SetTodaysEvent(DiaryEvent diaryEvent, int param);
    void SetTomorrowsEvent(DiaryEvent diaryEvent, int param);
    void SetEventOnDate(Date onDate, DiaryEvent diaryEvent, int param);
    DiaryEntry* GetDaysEvent(Date date);
    DiaryEntry* GetScheduleForToday();
    MonthDiary GetScheduleForRestOfThisWeek(int currentDay) const;
    bool IsTrainingAvailable(Date today) const;
    Date GetPreSeasonStartDate() const { return GetPreSeasonStartDate(preSeasonStart); }
    static Date GetPreSeasonStartDate(PreSeasonStart preSeasonStart);

    // What a day does to the squad: calendar/diary/daily_activities.cpp
    void Advance(int dayOfMonth, int lastDayOfMonth);
    void RunActivity(DiaryEntry& activity, bool trainingReplacingDayOff, bool managerTakingActivity);
    static float GetDailyFitnessChange(Player* player);

    // Paid events: calendar/diary/diary_events.cpp
    static int GetActivityIAPCost(DiaryEvent activity, int param, bool withDiscount);
    static int GetActivityCostToClub(DiaryEvent activity, int param);
    static std::string GetEventStr(DiaryEvent diaryEvent);

    // The week's training: calendar/diary/weekly_plan.cpp
    void PlanWeekAhead(int currentDay);
    static std::string GetDiarySessionDetails(DiarySession diarySession);
};
