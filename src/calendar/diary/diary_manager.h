#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

#include <optional>
#include <span>

class Club;
class Fixture;
class Player;

/// What a day of the club is. Numbers 4 to 13 are events that the user pays for.
enum class DiaryEvent {
    none,
    recovery,
    training,
    match,
    squadStaffLuxuryBreak,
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
/// What the user wants his coaches to work on. The numbers stand in save files.
enum class TrainingFocus {
    Balanced,
    Defending,
    Possession,
    Attacking,
    Finishing,
    Tactics,
    SetPlays,
    Morale,
    Condition
};
enum class DiarySession {
    none,
    analysis,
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

/// One session of a day, and who was picked for it.
struct TrainingSlot
{
    DiarySession session = DiarySession::none;
    std::vector<int> players = {}; // empty: every player who can

    bool Involves(const Player& player) const;
};

/// What is special about a day's training.
struct TrainingTerms
{
    bool replacesDayOff = false, ledByManager = false;
};

/// A day that is planned ahead may also be spent resting, once a week with recovery.
struct Planning
{
    bool ahead = false, mayRecover = false;
};

/// One day of the club's diary.
struct DiaryEntry
{
    static constexpr int dailySessions = 3;
    static constexpr int kBookedByClub = -2; // parameter of an event that cost the user nothing
    using Sessions = std::array<DiarySession, dailySessions>;

    DiaryEvent todaysEvent = DiaryEvent::none;
    int eventParam = 0; // a match's game id, a training day's intensity; a later day of an event names that event
    Sessions todaysSessions{};
    std::array<std::vector<int>, dailySessions> playersInvolved; // empty: every player who can
    /// A day that the user takes himself may have more sessions. They are over before it can be saved, and aren't.
    std::vector<TrainingSlot> laterSessions = {};

    template <class Archive>
    void Fields(Archive& io);
    void SetEvent(DiaryEvent activity, int param);
    bool IsPaidEvent() const
    {
        return todaysEvent >= DiaryEvent::squadStaffLuxuryBreak && todaysEvent <= DiaryEvent::spaDay;
    }
    // calendar/diary/diary_changes.cpp
    void Replan(DiaryEvent activity, int param);
    std::vector<TrainingSlot> GetSlots() const;
    void SetSlots(std::vector<TrainingSlot> slots);
    bool IsDayOff() const
    {
        return todaysEvent == DiaryEvent::training && eventParam == static_cast<int>(TrainingIntensity::dayOff);
    }
    /// The paid event that takes up this day, be it its first or a later one; else none.
    DiaryEvent RunningEvent() const;
    bool IsTravelDay() const;
    /// Of a travel day. Where nobody has chosen, the club travels as it usually does.
    DiarySession GetTravel() const;
    DiarySession GetTravel(bool firstClass) const;
    bool TravelsFirstClass() const { return IsTravelDay() && GetTravel() == GetTravel(true); }
    /// What is done on a recovery day or a day off; nothing on any other day.
    static Sessions GetSessionsOfRest(DiaryEvent activity, int param);
};
using MonthDiary = std::vector<DiaryEntry>;

/// What a training session does to whoever takes part, and to the team's tactics.
struct SessionEffect
{
    float intensity = 0, sharpness = 0, morale = 0, tactical = 0;

    SessionEffect& operator+=(const SessionEffect& more)
    {
        return *this = {intensity + more.intensity, sharpness + more.sharpness, morale + more.morale,
                        tactical + more.tactical};
    }
};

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
    enum class YouthSelection { AllYouth, YouthNeededToFillSquad, NoYouth };

    static constexpr int totalSquadRehabCooldownDays = 30;
    static constexpr int preMatchTrainingDays = 19;
    static constexpr int minPlayersRequiredForSelection = 28;
    static constexpr float minTacticalEffectiveness = 0.9f;
    static constexpr float maxTacticalEffectiveness = 1.1f;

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
    /// Plans the month of `from`, starting on that day. What the user paid for in an older plan of it is kept.
    MonthDiary SetUpMonth(const MonthDiary& lastMonth, Club* forClub, Date from, bool scheduleEvents,
                          const MonthDiary& oldPlan = {}) const;
    /// With a `former` diary, only the days around fixtures that it doesn't know are planned anew.
    void CheckMonthForNewFixtures(const MonthDiary& lastMonth, MonthDiary& month, Club* forClub, Date from,
                                  bool refundClashes, DiaryManager* former = nullptr) const;
    /// The same around matches that need not be in the fixture list yet, given in the order of their days.
    void PlanAround(const std::vector<Fixture*>& fixtures, MonthDiary& nextMonth, Date first) const;
    static void RemoveTrainingDaysForScheduledEvents(const MonthDiary& lastMonth, MonthDiary& month);
    void UpdateForNewFixtures();
    void RefundBookings();

    // Days, looked up and changed: calendar/diary/diary_changes.cpp
    void RemoveFixtureOnDate(Date onDate);
    /// The user has paid for every event of this plan of next month.
    void ConfirmNextMonth(MonthDiary plan);
    void SetTodaysEvent(DiaryEvent diaryEvent, int param);
    void SetTomorrowsEvent(DiaryEvent diaryEvent, int param);
    void SetEventOnDate(Date onDate, DiaryEvent diaryEvent, int param);
    DiaryEntry* GetDaysEvent(Date date);
    DiaryEntry* GetScheduleForToday();
    std::vector<DiaryEntry*> GetScheduleForRestOfThisWeek(Date today);
    bool IsTrainingAvailable(Date today) const;
    Date GetPreSeasonStartDate() const { return GetPreSeasonStartDate(preSeasonStart); }
    static Date GetPreSeasonStartDate(PreSeasonStart preSeasonStart);

    // What a day does to the squad: calendar/diary/daily_activities.cpp
    void Advance(int dayOfMonth, bool lastDayOfMonth);
    void RunActivity(DiaryEntry& activity, TrainingTerms terms = {});
    static std::vector<Player*> SquadAndAcademy(const Club& club);
    static bool IsPlayerAvailableForTodaysActivity(const Player* player);
    static float GetDailyFitnessChange(const Player* player);
    static void ApplyRecoveryDay(Player* forPlayer, const DiaryEntry* activity);
    static void ApplyTrainingDay(const DiaryEntry& activity, Player* forPlayer, float fitnessMultiplier,
                                 bool trainingReplacingDayOff);

    // What it does to the team's play: calendar/training/tactical_training.cpp
    void ApplyTacticalEffectAndPlaystyle(const DiaryEntry& activity, bool managerTakingActivity);
    void ApplyWeeklyTacticalEffectAndPlaystyleFatigue();
    /// What a tactical session drills; none for any other.
    static std::optional<TacticalArea> AreaOf(DiarySession session);
    static TacticalArea AreaOf(PlayStyle style);
    float GetTacticalEffectivenessForEvent(DiarySession session) const;
    bool HasExceededTacticalEffectivenessForEvent(DiarySession session) const;

    // Paid events: calendar/diary/diary_events.cpp
    static int GetActivityDuration(DiaryEvent activity);
    static int GetDaysNeededForActivity(DiaryEvent activity);
    static int GetActivityIAPCost(DiaryEvent activity, int param, bool withDiscount);
    static int GetActivityCostToClub(DiaryEvent activity, int param);
    static void HandleRefundIfApplicable(DiaryEvent activity, int param);
    static int GetFitnessChange(DiaryEvent fromEvent);
    static float GetSharpnessChange(DiaryEvent fromEvent);
    static int GetMoraleChange(DiaryEvent fromEvent);
    static int GetBehaviourChange(DiaryEvent fromEvent);
    static std::string GetEventStr(DiaryEvent diaryEvent);
    static void RunEvent(DiaryEvent diaryEvent);

    // Where they fit: calendar/diary/event_days.cpp
    static std::vector<DiaryEvent> GetPotentialEventsForDay(const MonthDiary& diary, Date day);
    /// The same without the friendly, which needs planning.
    static std::vector<DiaryEvent> GetPotentialBoostsForDay(const MonthDiary& diary, Date day);
    /// Of this month or the next.
    std::vector<DiaryEvent> GetPotentialBoostsForDay(Date day) const;
    bool HasRoomFor(DiaryEvent boost, Date day) const;
    static int GetDaysUntilMatchOrEvent(const MonthDiary& diary, Date day);
    static int GetDaysUntilInternational(Date day);
    static bool CanAddSquadDayOffToday(const MonthDiary& diary);

    // What is booked on the day itself: calendar/diary/todays_boosts.cpp
    std::vector<DiaryEvent> GetBoostsForToday() const;
    /// At the full price. False, and nothing happens, when it doesn't fit today or the user can't pay.
    bool BuyBoost(DiaryEvent event);
    void GiveSquadDayOff();

    // Training sessions: calendar/training/training_sessions.cpp
    static SessionEffect GetSessionEffect(DiarySession sessionType, bool trainingReplacingDayOff = false);
    static SessionEffect GetEffectOfDay(std::span<const TrainingSlot> slots, bool trainingReplacingDayOff = false);
    /// -1 for no minimum or maximum.
    static int GetPlayersNeededForSession(DiarySession sessionType);
    static int GetMaxPlayersForSession(DiarySession sessionType) { return IsSpecialistTraining(sessionType) ? 2 : -1; }
    static bool IsTravelSession(DiarySession sessionType);
    static bool IsSpecialistTraining(DiarySession sessionType);
    /// A gentle way to start a day.
    static bool IsLightSession(DiarySession sessionType);
    static DiarySession GetDefaultTravelSession(TrainingIntensity forTrainingType, const Club* forClub);
    static int GetUpgradeTravelCost(DiarySession currentTravel);
    /// In director points.
    static void GetDiarySessionCosts(DiarySession diarySession, int& baseCost, int& perPlayerCost);
    static Color GetSessionColour(DiarySession session);
    static Color GetTrainingIntensityColour(const DiaryEntry& diaryEntry);
    static std::string GetDiarySessionDetails(DiarySession diarySession);

    // Who takes part, and in what: calendar/training/session_choice.cpp
    static bool CanPlayerTakePart(const Player& player, DiarySession session, float minFitness = 0);
    static std::vector<Player*> GetPlayersEligibleActivity(DiarySession session, YouthSelection youthSelection,
                                                           float minFitness);
    static int GetMaxAvailableSessions();
    /// What the user may put into one slot of a day, given the sessions that the day has already.
    static std::vector<DiarySession> GetAllAvailableSessionsForTrainingDay(std::span<const DiarySession> chosen,
                                                                           int slot, Planning planning = {});
    static std::vector<DiarySession> GetAllAvailableSpecialistSessionsForTrainingDay();
    static bool HasSessionGotTacticalTrainingRelevance(DiarySession diarySession,
                                                       const std::vector<Player*>& selectedPlayers,
                                                       float& tacticalRelevanceAsPercentage);

    // The week's training: calendar/training/weekly_plan.cpp
    void PlanWeekAhead(Date currentDay);
    static TrainingFocus GetTrainingFocusForGameWeek(int weekNumber);
    static bool DoesSessionFitTrainingFocus(DiarySession diarySession, TrainingFocus focus);
    /// Sessions for a training day of this intensity, chosen anew each time. Used ones come again after two days.
    DiaryEntry::Sessions GetAvailableSessionsForTrainingEvent(TrainingFocus trainingFocus, TrainingIntensity intensity,
                                                              const std::vector<DiarySession>& alreadyUsed) const;
};
