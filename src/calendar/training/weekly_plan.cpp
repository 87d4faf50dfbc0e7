#include "calendar/training/drills.h"
#include "calendar/training/training_policy.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "messages/ticker_tape_list.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <initializer_list>
#include <span>

namespace
{
using enum DiarySession;
using Sessions = std::vector<DiarySession>;
using Pool = std::span<const DiarySession>;

constexpr DiarySession kLowIntensity[] = {
    tacticalMeeting, attackingSetPlays, defendingSetPlays, lowIntensity,      teamBonding, gym,
    hydroTherapy,    fiveaside,         passingDrills,     shootingFinishing, headTennis,
};
constexpr DiarySession kMediumIntensity[] = {
    shootingFinishing,  lowIntensity,       teamBonding,         defendingTheBox,
    attackingCrosses,   attackingWideAreas, attackingCentrally,  passingPossession,
    counterAttacking,   longPassing,        playingForwardEarly, defendingCrosses,
    defendingWideAreas, defendingCentrally, medIntensity,        gym,
    hydroTherapy,       fiveaside,          passingDrills,
};
constexpr DiarySession kHighIntensity[] = {
    teamBonding,       medIntensity,     highPress,    highIntensity,       gym,
    hydroTherapy,      InternalGame,     boxtoboxruns, fiveaside,           headTennis,
    passingPossession, counterAttacking, longPassing,  playingForwardEarly,
};
constexpr DiarySession kMatchPreparation[] = {
    tacticalMeeting,  attackingSetPlays,  defendingSetPlays,  attackingCrosses, attackingWideAreas, attackingCentrally,
    defendingCrosses, defendingWideAreas, defendingCentrally, defendingTheBox,  highPress,          passingDrills,
};

// The groups by which a training focus chooses.
constexpr DiarySession kAttacking[] = {attackingCrosses, attackingWideAreas, attackingCentrally, shootingFinishing};
constexpr DiarySession kSetPlays[] = {attackingSetPlays, defendingSetPlays};
constexpr DiarySession kFinishing[] = {attackingCrosses, shootingFinishing};
constexpr DiarySession kDefending[] = {defendingCrosses, defendingWideAreas, defendingCentrally, highPress,
                                       defendingTheBox};
constexpr DiarySession kPossession[] = {attackingWideAreas, attackingCentrally, passingPossession, fiveaside,
                                        passingDrills,      InternalGame,       lowIntensity,      medIntensity};
constexpr DiarySession kGeneral[] = {tacticalMeeting, lowIntensity,  teamBonding,  medIntensity,
                                     highIntensity,   gym,           hydroTherapy, fiveaside,
                                     InternalGame,    passingDrills, boxtoboxruns, headTennis};

bool IsIn(Pool pool, DiarySession session) { return std::ranges::find(pool, session) != pool.end(); }
float IntensityOf(DiarySession session) { return DiaryManager::GetSessionEffect(session).intensity; }

template <class Test>
Sessions Select(Pool pool, const Test& test)
{
    Sessions selected;
    std::ranges::copy_if(pool, std::back_inserter(selected), test);
    return selected;
}

/// A session that serves one style of play fits when the manager or the head coach plays it. Others always fit.
bool SuitsOurStyle(DiarySession session)
{
    const Club* club = MyClub();
    const Staff* manager = club ? club->GetStaffMember(StaffType::Manager) : nullptr;
    const Staff* coach = club ? club->GetStaffMember(StaffType::HeadCoach) : nullptr;
    if (!manager)
        return true;
    const auto plays = [&](PlayStyle style) {
        return manager->GetPreferredPlaystyle() == style || (coach && coach->GetPreferredPlaystyle(true) == style);
    };
    switch (session)
    {
    case passingPossession:
        return plays(PlayStyle::Possession);
    case counterAttacking:
        return plays(PlayStyle::Counter);
    case longPassing:
        return plays(PlayStyle::LongBall);
    case playingForwardEarly:
        return plays(PlayStyle::Direct);
    default:
        return true;
    }
}
bool ServesOneStyle(DiarySession session) { return session >= passingPossession && session <= playingForwardEarly; }

/// Fills one training day: a gentle start, then more until the day is as hard as it should be.
class DayPlan
{
public:
    DayPlan(const DiaryManager& diary, TrainingFocus focus, const Sessions& alreadyUsed)
        : _diary(diary), _focus(focus), _used(alreadyUsed)
    {
    }

    DiaryEntry::Sessions Low()
    {
        _open = Select(kLowIntensity, [&](auto session) { return IsFresh(session); });
        Take(GentlestOf(Select(_open, [](auto session) { return IntensityOf(session) < 1.25f; })));
        TakeUpTo(kAnyIntensity, 2.5f);
        return _chosen;
    }

    DiaryEntry::Sessions Medium()
    {
        const auto isGentle = [](auto session) { return IntensityOf(session) >= 0 && IntensityOf(session) <= 1; };
        _open = Select(kMediumIntensity, [&](auto session) { return IsFresh(session) && Fits(session); });
        if (std::ranges::none_of(_open, isGentle)) // then the focus can wait
            for (const DiarySession session : kMediumIntensity)
                if (IsFresh(session) && !IsIn(_open, session))
                    _open.push_back(session);
        Take(GentlestOf(Select(_open, isGentle)));
        TakeUpTo(1.5f, 4);
        return _chosen;
    }

    DiaryEntry::Sessions High()
    {
        constexpr float kHardDay = 4;
        _open = Select(kHighIntensity, [&](auto session) { return IsFresh(session) && Fits(session); });
        if (_open.empty())
            _open = Select(kHighIntensity, [&](auto session) { return IsOpen(session) && Fits(session); });
        if (_open.empty()) // the focus can wait, but the day isn't wasted
            _open = Select(kHighIntensity, [&](auto session) { return IsFresh(session); });
        Take(Opening(kHighIntensity));
        Take(_open);
        if (_intensity < kHardDay && DiaryManager::GetMaxAvailableSessions() > 2)
        {
            const Sessions hard =
                Select(_open, [&](auto session) { return _intensity + IntensityOf(session) >= kHardDay; });
            Take(hard.empty() ? _open : hard);
        }
        return _chosen;
    }

    DiaryEntry::Sessions BeforeHomeMatch()
    {
        _open = Select(kMatchPreparation, [&](auto session) { return IsFresh(session); });
        Take(Opening(kMatchPreparation));
        TakeUpTo(kAnyIntensity, 3);
        return _chosen;
    }

private:
    static constexpr float kAnyIntensity = -10;

    /// Not drilled to perfection yet.
    bool IsOpen(DiarySession session) const { return !_diary.HasExceededTacticalEffectivenessForEvent(session); }
    bool IsFresh(DiarySession session) const { return IsOpen(session) && !IsIn(_used, session); }
    /// What the user wants worked on, and whatever has fallen behind meanwhile.
    bool Fits(DiarySession session) const
    {
        constexpr float kBehind = 1;
        const auto area = DiaryManager::AreaOf(session);
        return DiaryManager::DoesSessionFitTrainingFocus(session, _focus) ||
               (!_isAboutPlayers && area && Drills::CountsInMatches(*area) &&
                _diary.tacticalEffectiveness[*area] < kBehind);
    }

    static Sessions GentlestOf(Sessions sessions)
    {
        Sessions light = Select(sessions, DiaryManager::IsLightSession);
        return light.empty() ? sessions : light;
    }

    /// A light session of the day's own pool, else one of the low pool, else anything.
    Sessions Opening(Pool own) const
    {
        Sessions light = Select(_open, DiaryManager::IsLightSession);
        if (light.empty())
            light = Select(kLowIntensity, [&](auto session) {
                return !IsIn(own, session) && IsFresh(session) && DiaryManager::IsLightSession(session);
            });
        return light.empty() ? _open : light;
    }

    /// The drill that needs it most, as long as one falls short of what the staff aim at.
    DiarySession ChooseFrom(const Sessions& from) const
    {
        if (_isAboutPlayers)
            return engine::Random::AnyOf(from);
        const auto level = [&](DiarySession session) {
            const auto area = DiaryManager::AreaOf(session);
            return area && Drills::CountsInMatches(*area) ? _diary.GetTacticalEffectivenessForEvent(session)
                                                          : DiaryManager::maxTacticalEffectiveness;
        };
        const DiarySession weakest = *std::ranges::min_element(from, {}, level);
        return level(weakest) < _aim ? weakest : engine::Random::AnyOf(from);
    }

    void Take(const Sessions& from)
    {
        if (from.empty())
            return;
        const DiarySession session = ChooseFrom(from);
        _chosen[_count++] = session;
        _intensity += IntensityOf(session);
        std::erase(_open, session);
    }

    /// One more session that brings the day's intensity into this range.
    void TakeUpTo(float least, float most)
    {
        Take(Select(_open, [&](auto session) {
            const float sum = _intensity + IntensityOf(session);
            return sum >= least && sum <= most;
        }));
    }

    const DiaryManager& _diary;
    TrainingFocus _focus;
    const bool _isAboutPlayers = TrainingPolicy::IsAboutPlayers(_focus);
    const Sessions& _used;
    const float _aim = Drills::StaffsAim();
    Sessions _open; // still to choose from
    DiaryEntry::Sessions _chosen{};
    int _count = 0;
    float _intensity = 0;
};

constexpr int kDaysAWeek = 7, kFirstWeekOfUsersFocus = 7;

/// Counted from the start of the day's own pre-season, also while the season before it still lasts.
int GameWeekOf(Date day, const DiaryManager& diary)
{
    const Date start = diary.GetPreSeasonStartDate();
    return (day - Date(SeasonYear(day), start.Month(), start.Day())) / kDaysAWeek + 1;
}

/// The sessions of the two days before, and every drill of this week: the next has its turn.
Sessions RecentSessions(const std::vector<DiaryEntry*>& week, std::size_t today)
{
    Sessions recent;
    for (std::size_t day = 0; day < today; ++day)
        for (const DiarySession session : week[day]->todaysSessions)
            if (session != none && !IsIn(recent, session) && (day + 2 >= today || DiaryManager::AreaOf(session)))
                recent.push_back(session);
    return recent;
}

/// Now and then the head coach, or else the assistant, shows a user who runs the football what he has planned.
void ReportPlan(const DiaryManager& diary, Date today)
{
    const Club* club = MyClub();
    if (!club || !diary.IsTrainingAvailable(today) || !IsFootballRole(User().userRole) ||
        (today.Month() == May && FixtureManager::GetFixturesForClubFromDate(club, today, false).empty()))
        return;
    Staff* coach = club->GetStaffMember(StaffType::HeadCoach);
    Staff* speaker = coach ? coach : club->GetAssistantManager();
    if (speaker && engine::Random::Below(0, 4) == 0 &&
        !TickerTapeList::IsTickerTapePending(TickerTapePanelType::CoachIntro)) // he introduces himself first
        TickerTapeList::NewMessage(speaker, TickerTapePanelType::CoachSessionPlanned, "ButtonOkay", "Training", 1);
}
}

/// On a Sunday: the sessions of the week from Monday to Sunday. For who comes in the middle of it, it may have begun in
/// a month that his diary doesn't know.
void DiaryManager::PlanWeekAhead(Date currentDay)
{
    if (currentDay.Weekday() != Sunday)
        return engine::Log::Error("Week planning called on wrong day");
    std::vector<DiaryEntry*> week;
    for (int day = 1; day <= kDaysAWeek; ++day)
        if (DiaryEntry* entry = GetDaysEvent(currentDay.AddDays(day)))
            week.push_back(entry);
    if (week.empty())
        return engine::Log::Error("Week planning called when diaries have not been set up");

    const TrainingFocus focus = GetTrainingFocusForGameWeek(GameWeekOf(DateManager::gameDate, *this));
    for (std::size_t i = 0; i < week.size(); ++i)
    {
        DiaryEntry& day = *week[i];
        const auto intensity = static_cast<TrainingIntensity>(day.eventParam);
        if (day.todaysEvent != DiaryEvent::training || intensity == TrainingIntensity::dayOff)
        {
            day.todaysSessions = DiaryEntry::GetSessionsOfRest(day.todaysEvent, day.eventParam);
            continue;
        }
        const DiarySession first = day.todaysSessions[0];
        const bool wasPlannedByHand = day.todaysSessions[1] != none || IsTravelSession(first);
        day.todaysSessions = GetAvailableSessionsForTrainingEvent(focus, intensity, RecentSessions(week, i));
        if (IsTravelSession(day.todaysSessions[0]) && wasPlannedByHand)
            day.todaysSessions[0] = first;
    }
    ReportPlan(*this, currentDay);
}

bool TrainingPolicy::IsAboutPlayers(TrainingFocus focus)
{
    return focus == TrainingFocus::Morale || focus == TrainingFocus::Condition;
}

engine::Date TrainingPolicy::FocusCountsFrom()
{
    const Date today = DateManager::gameDate;
    Date sunday = today.AddDays((kDaysAWeek - today.Weekday()) % kDaysAWeek);
    const auto isPlannedForHim = [](Date day) {
        return GameWeekOf(day, User().diary) >= kFirstWeekOfUsersFocus &&
               User().diary.IsTrainingAvailable(day.AddDays(kDaysAWeek));
    };
    while (!isPlannedForHim(sunday))
        sunday = sunday.AddDays(kDaysAWeek);
    return sunday.AddDays(1);
}

/// Pre-season starts with good spirits and ends with tactics; then the user's wish counts.
TrainingFocus DiaryManager::GetTrainingFocusForGameWeek(int weekNumber)
{
    if (weekNumber == 1)
        return TrainingFocus::Morale;
    if (weekNumber < 5)
        return TrainingFocus::Balanced;
    return weekNumber < kFirstWeekOfUsersFocus ? TrainingFocus::Tactics
                                               : static_cast<TrainingFocus>(User().TrainingFocus);
}

bool DiaryManager::DoesSessionFitTrainingFocus(DiarySession diarySession, TrainingFocus focus)
{
    const auto isIn = [&](Pool group) { return IsIn(group, diarySession); };
    switch (focus)
    {
    case TrainingFocus::Defending:
        return !isIn(kAttacking) && !isIn(kFinishing) && !isIn(kSetPlays);
    case TrainingFocus::Possession:
        return isIn(kPossession);
    case TrainingFocus::Attacking:
        return !isIn(kDefending) && !isIn(kSetPlays);
    case TrainingFocus::Finishing:
        return isIn(kGeneral) || isIn(kFinishing);
    case TrainingFocus::Tactics:
        return !isIn(kGeneral) && SuitsOurStyle(diarySession);
    case TrainingFocus::SetPlays:
        return isIn(kGeneral) || isIn(kSetPlays);
    case TrainingFocus::Morale:
        return GetSessionEffect(diarySession).morale >= 0;
    case TrainingFocus::Condition:
        return ServesOneStyle(diarySession) ? SuitsOurStyle(diarySession) : isIn(kGeneral);
    default:
        return SuitsOurStyle(diarySession);
    }
}

DiaryEntry::Sessions DiaryManager::GetAvailableSessionsForTrainingEvent(TrainingFocus trainingFocus,
                                                                        TrainingIntensity intensity,
                                                                        const Sessions& alreadyUsed) const
{
    DayPlan plan(*this, trainingFocus, alreadyUsed);
    switch (intensity)
    {
    case TrainingIntensity::low:
        return plan.Low();
    case TrainingIntensity::medium:
        return plan.Medium();
    case TrainingIntensity::high:
        return plan.High();
    case TrainingIntensity::gamePrepHome:
        return plan.BeforeHomeMatch();
    case TrainingIntensity::gamePrepAwayNational:
    case TrainingIntensity::gamePrepAwayInternational:
        return {GetDefaultTravelSession(intensity, MyClub())};
    default:
        return {};
    }
}
