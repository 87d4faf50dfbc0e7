#include "calendar/diary/diary_manager.h"
#include "calendar/training/training_intensity.h"
#include "calendar/training/week_planner.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using Fixtures = FixtureManager::Fixtures;
using enum DiaryEvent;

constexpr int kNoParameter = -1;

bool IsOneOf(const DiaryEntry& day, std::initializer_list<DiaryEvent> events)
{
    return std::ranges::find(events, day.todaysEvent) != events.end();
}
bool IsFree(const DiaryEntry& day) { return IsOneOf(day, {none, recovery, training}); }
bool IsMatch(const DiaryEntry& day) { return IsOneOf(day, {match, friendly}); }
bool IsEvent(const DiaryEntry& day) { return day.todaysEvent > match; }

/// The plan is brought up to date after every match of the world. A day off that the user gave today must outlast that.
bool MayChange(const DiaryEntry& day, Date date)
{
    const bool isOff = day.todaysEvent == training && day.eventParam == static_cast<int>(TrainingIntensity::dayOff);
    return IsFree(day) && !(isOff && date == DateManager::gameDate);
}

Date FirstOf(Date month) { return Date(month.Year(), month.Month(), 1); }
Date LastOf(Date month) { return FirstOf(month).AddMonths(1).AddDays(-1); }

/// The days of a month that may still be planned.
struct OpenDays
{
    MonthDiary& month;
    Date from;

    DiaryEntry* On(Date date) const
    {
        const bool isOpen = date >= from && date <= LastOf(from) && date.Day() <= static_cast<int>(month.size());
        return isOpen ? &month[date.Day() - 1] : nullptr;
    }
};

/// The diary as it stood before the club's fixtures were looked at again. What still fits them stays as it is, for the
/// user may have planned it by hand. Without such a diary every day is planned anew.
struct FormerPlan
{
    DiaryManager* diary = nullptr;

    const DiaryEntry* On(Date date) const { return diary ? diary->GetDaysEvent(date) : nullptr; }
    bool Knows(const Fixture& fixture) const
    {
        const DiaryEntry* day = On(fixture._matchDate);
        if (!day)
            return diary && fixture._matchDate < DateManager::gameDate;
        return IsMatch(*day) && day->eventParam == fixture._gameID;
    }
    /// A day that a match has left, for one. The later days of an event have no event of their own either.
    bool HasGapOn(Date date) const
    {
        const DiaryEntry* day = On(date);
        return day && day->todaysEvent == none && day->eventParam <= static_cast<int>(match);
    }
};

/// Where the club plays decides such a day, not the user.
bool IsMatchEve(const DiaryEntry& day)
{
    return day.todaysEvent == training && day.eventParam >= static_cast<int>(TrainingIntensity::gamePrepHome) &&
           day.eventParam <= static_cast<int>(TrainingIntensity::gamePrepAwayInternational);
}

/// What the user asked of his coaches, for the days before a match: the second day before it comes first.
constexpr std::string_view kTrainingPatterns[] = {
    "MLHMDHMLHLHDHMLHLH", // hard
    "MDHLDHMDLHMDMMMMMM", // normal
    "LDMLDHLDMHLDLLLLLL", // light
};

TrainingIntensity IntensityByPattern(int pattern, int daysBefore)
{
    switch (kTrainingPatterns[std::clamp(pattern, 0, 2)][daysBefore - 2])
    {
    case 'D':
        return TrainingIntensity::dayOff;
    case 'L':
        return TrainingIntensity::low;
    case 'M':
        return TrainingIntensity::medium;
    default:
        return TrainingIntensity::high;
    }
}

TrainingIntensity IntensityBefore(const Fixture& fixture, int daysBefore, const Club& club)
{
    if (daysBefore > 1)
        return IntensityByPattern(User().trainingIntensity, daysBefore);
    if (fixture._homeTeamID == club._clubID)
        return TrainingIntensity::gamePrepHome;
    const bool isAbroad = fixture._homeTeam && fixture._homeTeam->_countryID != club._countryID;
    return isAbroad ? TrainingIntensity::gamePrepAwayInternational : TrainingIntensity::gamePrepAwayNational;
}

Fixtures FixturesAround(Date from, const Club& club)
{
    return FixtureManager::GetAllFixturesForClubBetweenDates(club._clubID, from.AddDays(-1),
                                                             LastOf(from).AddDays(DiaryManager::preMatchTrainingDays));
}

/// Training leads up to a match, back to the match before it.
void TrainFor(const Fixture& fixture, const Fixtures& fixtures, const OpenDays& days, const Club& club,
              Date trainingStarts, const FormerPlan& former)
{
    bool hasChanged = !former.Knows(fixture);
    for (int daysBefore = 1; daysBefore <= DiaryManager::preMatchTrainingDays; ++daysBefore)
    {
        const Date date = fixture._matchDate.AddDays(-daysBefore);
        DiaryEntry* day = days.On(date);
        const bool isMatchDay = std::ranges::find(fixtures, date, &Fixture::_matchDate) != fixtures.end();
        if (date < days.from || isMatchDay || (day && day->todaysEvent == recovery))
            return;
        hasChanged |= former.HasGapOn(date);
        if (!day || !MayChange(*day, date) || date < trainingStarts)
            continue;
        if (hasChanged || day->todaysEvent == none || IsMatchEve(*day))
            day->Replan(training, static_cast<int>(IntensityBefore(fixture, daysBefore, club)));
    }
}

/// Where a match takes the day, the user hears that his coins come back.
void CallOff(const DiaryEntry& booked, Date date)
{
    const int coins = User().GetCoinBalance();
    DiaryManager::HandleRefundIfApplicable(booked.todaysEvent, booked.eventParam);
    if (User().GetCoinBalance() > coins)
        Show::Notification(
            DiaryManager::GetEventStr(booked.todaysEvent),
            Utils::StringFormat(engine::Terms::Get("DiaryCalledOff"), Utils::ToDateString(date, "d MMMM")), true);
}

void LayFixtures(const Fixtures& fixtures, const OpenDays& days, const Club& club, Date trainingStarts, bool refund,
                 const FormerPlan& former = {})
{
    for (const Fixture* fixture : fixtures)
    {
        if (DiaryEntry* day = days.On(fixture->_matchDate))
        {
            if (refund)
                CallOff(*day, fixture->_matchDate);
            day->Replan(fixture->_fixtureType == FixtureType::Friendly ? friendly : match, fixture->_gameID);
        }
        // True while more matches follow, but none of them soon.
        const bool isBeforeLongPause =
            fixture == fixtures.back() && FixtureManager::IsFinalFixtureForClub(fixture, club._clubID);
        const Date nextDay = fixture->_matchDate.AddDays(1);
        DiaryEntry* dayAfter = days.On(nextDay);
        if (dayAfter && MayChange(*dayAfter, nextDay) && !isBeforeLongPause &&
            (!former.Knows(*fixture) || dayAfter->todaysEvent == none))
            dayAfter->Replan(recovery, kNoParameter);
        TrainFor(*fixture, fixtures, days, club, trainingStarts, former);
    }
}

/// What the user paid for stays in the plan, unless a match takes the day.
void KeepBookings(const MonthDiary& oldPlan, const OpenDays& days)
{
    for (std::size_t i = days.from.Day() - 1; i < std::min(oldPlan.size(), days.month.size()); ++i)
    {
        const DiaryEntry& booked = oldPlan[i];
        if (!IsEvent(booked) || IsMatch(booked) || booked.eventParam == DiaryEntry::kBookedByClub)
            continue;
        if (IsMatch(days.month[i]))
            CallOff(booked, days.from.AddDays(static_cast<int>(i) + 1 - days.from.Day()));
        else
            days.month[i].SetEvent(booked.todaysEvent, booked.eventParam);
    }
}

/// The coaches plan sessions on Sundays. A day of their week that has now become training can't wait for that.
void PlanSessionsOfChangedDays(DiaryManager& diary, DiaryManager& former)
{
    constexpr int kDaysPlanned = 7;
    const Date today = DateManager::gameDate;
    for (Date date = today; date <= today.AddDays(kDaysPlanned - today.Weekday()); date = date.AddDays(1))
    {
        DiaryEntry* day = diary.GetDaysEvent(date);
        if (!day || day->todaysEvent != training || day->todaysSessions != DiaryEntry::Sessions{})
            continue;
        const DiaryEntry& before = *former.GetDaysEvent(date);
        if (before.todaysEvent != training || before.eventParam != day->eventParam)
            day->todaysSessions = diary.GetAvailableSessionsForTrainingEvent(
                static_cast<TrainingFocus>(User().TrainingFocus), static_cast<TrainingIntensity>(day->eventParam), {});
    }
}

/// Of an event that began last month only the later days say that it lasts until then.
void KeepRunningEvent(const MonthDiary& former, MonthDiary& month)
{
    for (std::size_t i = 0; i < former.size() && !IsEvent(former[i]) && former[i].RunningEvent() != none; ++i)
        if (IsFree(month[i]))
            month[i] = former[i];
}

/// Puts an event on the first recovery day that has enough free days after it.
bool ScheduleEvent(MonthDiary& month, DiaryEvent event)
{
    const std::ptrdiff_t needed = std::max(DiaryManager::GetDaysNeededForActivity(event), 1);
    for (auto day = month.begin(); month.end() - day >= needed; ++day)
        if (day->todaysEvent == recovery && std::all_of(day, day + needed, IsFree))
        {
            day->SetEvent(event, DiaryEntry::kBookedByClub);
            return true;
        }
    return false;
}

bool HasAny(const MonthDiary& month, std::initializer_list<DiaryEvent> events)
{
    return std::ranges::any_of(month, [&](const DiaryEntry& day) { return IsOneOf(day, events); });
}

/// Whether so many matches come within so many days.
bool IsCrowded(const Fixtures& fixtures, std::size_t matches, int days)
{
    for (std::size_t last = matches - 1; last < fixtures.size(); ++last)
        if (fixtures[last]->_matchDate - fixtures[last + 1 - matches]->_matchDate <= days)
            return true;
    return false;
}

/// The club looks after tired legs and low spirits by itself: one event for each, the better ones first.
void BookEvents(MonthDiary& month, const Fixtures& fixtures, const Club& club)
{
    constexpr float kLow = 40, kUneasy = 50;
    const float harmony = club._squadController->GetDressingRoomRating();
    bool isRested = HasAny(month, {squadStaffLuxuryBreak, squadRecoveryResort, teamNightOut});
    bool isCheered = HasAny(month, {squadMoraleCamp, teamBuildingBreak, staffBreak});

    if (!isRested && IsCrowded(fixtures, 5, 15))
        isRested = ScheduleEvent(month, squadStaffLuxuryBreak);
    if (!isCheered && club._squadController->GetSquadMorale() < kLow)
        isCheered = ScheduleEvent(month, squadMoraleCamp);
    if (!isRested && IsCrowded(fixtures, 4, 12))
        isRested = ScheduleEvent(month, squadRecoveryResort);
    if (!isCheered)
    {
        if (harmony < kLow && ScheduleEvent(month, teamBuildingBreak))
            return;
        if (club._staffController->GetAverageStaffMorale() < kLow)
            ScheduleEvent(month, staffBreak);
    }
    if (!isRested && harmony < kUneasy && IsCrowded(fixtures, 3, 9))
        ScheduleEvent(month, teamNightOut);
}
}

MonthDiary DiaryManager::SetUpMonth(const MonthDiary& lastMonth, Club* forClub, Date from, bool scheduleEvents,
                                    const MonthDiary& oldPlan) const
{
    MonthDiary month(LastOf(from).Day());
    if (!forClub)
        return month;
    const Fixtures fixtures = FixturesAround(from, *forClub);
    const OpenDays days{month, from};
    LayFixtures(fixtures, days, *forClub, GetPreSeasonStartDate(), false);
    KeepBookings(oldPlan, days);
    RemoveTrainingDaysForScheduledEvents(lastMonth, month);
    if (scheduleEvents)
    {
        BookEvents(month, fixtures, *forClub);
        RemoveTrainingDaysForScheduledEvents(lastMonth, month);
    }
    return month;
}

void DiaryManager::CheckMonthForNewFixtures(const MonthDiary& lastMonth, MonthDiary& month, Club* forClub, Date from,
                                            bool refundClashes, DiaryManager* former) const
{
    if (!forClub)
        return;
    LayFixtures(FixturesAround(from, *forClub), {month, from}, *forClub, GetPreSeasonStartDate(), refundClashes,
                {former});
    RemoveTrainingDaysForScheduledEvents(lastMonth, month);
}

void DiaryManager::PlanAround(const Fixtures& fixtures, MonthDiary& nextMonth, Date first) const
{
    LayFixtures(fixtures, {nextMonth, first}, *MyClub(), GetPreSeasonStartDate(), false);
    RemoveTrainingDaysForScheduledEvents(thisMonthsDiary, nextMonth);
}

/// Nobody trains while a longer event lasts, also when it began last month.
void DiaryManager::RemoveTrainingDaysForScheduledEvents(const MonthDiary& lastMonth, MonthDiary& month)
{
    int daysLeft = 0;
    DiaryEvent running = none;
    for (std::size_t i = 0; i < lastMonth.size(); ++i)
    {
        const int reach = GetActivityDuration(lastMonth[i].todaysEvent) - static_cast<int>(lastMonth.size() - i);
        if (IsEvent(lastMonth[i]) && reach > daysLeft)
        {
            daysLeft = reach;
            running = lastMonth[i].todaysEvent;
        }
    }
    for (DiaryEntry& day : month)
    {
        if (daysLeft > 0)
        {
            --daysLeft;
            if (IsFree(day))
                day.Replan(none, static_cast<int>(running));
        }
        else if (IsEvent(day))
        {
            running = day.todaysEvent;
            daysLeft = GetActivityDuration(running) - 1;
        }
    }
}

/// For a new job or a new season.
void DiaryManager::InitialiseDiary()
{
    const Date today = DateManager::gameDate;
    WeekPlanner::daysPlannedByHand.clear();
    thisMonthsDiary = SetUpMonth({}, MyClub(), today, true, thisMonthsDiary);
    nextMonthsDiary = SetUpMonth(thisMonthsDiary, MyClub(), FirstOf(today).AddMonths(1), true, nextMonthsDiary);
}

/// Towards the end of a month its successor is planned anew, and the user is asked to look at it.
void DiaryManager::SetupNextMonthsDiary(Date today)
{
    Club* club = MyClub();
    if (!club)
        return;
    const Date nextMonth = FirstOf(today).AddMonths(1);
    const bool isPlaying =
        today.Month() != May &&
        (today.Month() == December || !FixtureManager::GetFixturesForClubFromDate(club, nextMonth, false).empty());
    nextMonthsDiary = SetUpMonth(thisMonthsDiary, club, nextMonth, isPlaying, nextMonthsDiary);
    if (!isPlaying)
        return;

    const auto tell = [&](auto* speaker) {
        TickerTapeList::NewMessage(speaker, TickerTapePanelType::PlanForNextMonth, "KeepPlan", "OpenDiary", 0,
                                   today.Month());
    };
    if (Staff* assistant = club->GetAssistantManager())
        tell(assistant);
    else if (Staff* manager = club->GetStaffMember(StaffType::Manager))
        tell(manager);
    else
        tell(club);
}

void DiaryManager::StartNewMonth(Date monthStart)
{
    thisMonthsDiary = std::move(nextMonthsDiary);
    nextMonthsDiary = SetUpMonth(thisMonthsDiary, MyClub(), FirstOf(monthStart).AddMonths(1), true);
}

/// Called after every match of the world, so mostly nothing has changed.
void DiaryManager::UpdateForNewFixtures()
{
    if (!MyClub())
        return;
    const Date today = DateManager::gameDate;
    DiaryManager former = *this;
    CheckMonthForNewFixtures({}, thisMonthsDiary, MyClub(), today, true, &former);
    KeepRunningEvent(former.thisMonthsDiary, thisMonthsDiary);
    CheckMonthForNewFixtures(thisMonthsDiary, nextMonthsDiary, MyClub(), FirstOf(today).AddMonths(1), true, &former);
    PlanSessionsOfChangedDays(*this, former);
}

void ChangeTrainingIntensity(int intensity)
{
    const int previous = std::exchange(User().trainingIntensity, intensity);
    if (!MyClub() || previous == intensity)
        return;
    DiaryManager& diary = User().diary;
    DiaryManager former = diary;
    const Date tomorrow = DateManager::gameDate.AddDays(1), lastDay = LastOf(FirstOf(tomorrow).AddMonths(1));
    const Fixtures fixtures = FixtureManager::GetAllFixturesForClubBetweenDates(
        MyClub()->_clubID, tomorrow, lastDay.AddDays(DiaryManager::preMatchTrainingDays));
    for (const Fixture* fixture : fixtures)
        for (int daysBefore = 2; daysBefore <= DiaryManager::preMatchTrainingDays; ++daysBefore)
        {
            const Date date = fixture->_matchDate.AddDays(-daysBefore);
            DiaryEntry* day = diary.GetDaysEvent(date);
            const bool isMatchDay = std::ranges::find(fixtures, date, &Fixture::_matchDate) != fixtures.end();
            if (date < tomorrow || isMatchDay || (day && day->todaysEvent == recovery))
                break;
            const int before = static_cast<int>(IntensityByPattern(previous, daysBefore));
            const int now = static_cast<int>(IntensityByPattern(intensity, daysBefore));
            if (!day || day->todaysEvent != training || day->eventParam != before || before == now ||
                std::ranges::count(WeekPlanner::daysPlannedByHand, date) > 0)
                continue;
            day->Replan(training, now);
            if (!day->IsDayOff())
                day->todaysSessions = {};
        }
    PlanSessionsOfChangedDays(diary, former);
    DiaryManager::DiaryChanged.Raise();
}

/// What the user booked for one squad is of no use to another.
void DiaryManager::RefundBookings()
{
    for (Date date = DateManager::gameDate; DiaryEntry* day = GetDaysEvent(date); date = date.AddDays(1))
        if (IsEvent(*day) && !IsMatch(*day))
        {
            HandleRefundIfApplicable(day->todaysEvent, day->eventParam);
            day->Replan(none, kNoParameter);
        }
}
