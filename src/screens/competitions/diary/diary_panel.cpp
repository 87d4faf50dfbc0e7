#include "screens/competitions/diary/diary_panel.h"

#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/short_names.h"
#include "presentation/competitions/diary_day.h"
#include "presentation/competitions/fixture_list.h"
#include "presentation/emblems/competition_badge.h"
#include "screens/competitions/diary/diary_add_remove_event_pop_up.h"
#include "screens/competitions/diary/friendly_team_select.h"
#include "show/goals.h"
#include "ui/kit/pages/toast.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"
#include "world/util/score_text.h"
#include "world/util/utils.h"

static constexpr int kDaysInWeek = 7;

static int DaysSinceMonday(Date day) { return (day.Weekday() + kDaysInWeek - 1) % kDaysInWeek; }

void DiaryPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Month", [this] { RefreshPanel(); });
    layout.On("Confirm", [this] { OnConfirm(); });
    layout.On("ClearAll", [this] {
        _plan->OnClearAll();
        RefreshPanel();
    });
}

void DiaryPanel::ShowDiaryReadOnly()
{
    _plan.reset();
    Open();
}

void DiaryPanel::ShowNextMonthsDiary()
{
    if (MyClub())
        _plan.emplace();
    Open();
}

void DiaryPanel::SetOpenOnEditingToday(bool withDayOff)
{
    ShowDiaryReadOnly();
    const DiaryManager& diary = User().diary;
    _offersDayOff = withDayOff && DiaryManager::CanAddSquadDayOffToday(diary.thisMonthsDiary);
    allowBoostAdditionToday = _offersDayOff || !diary.GetBoostsForToday().empty();
    if (allowBoostAdditionToday)
        OnSelectEntry(DateManager::GetDate());
    else
        Toast::Warn(engine::Terms::Get(diary.IsTrainingAvailable(DateManager::GetDate()) ? "DiaryNoRoomToday"
                                                                                         : "DiaryOnHoliday"));
}

void DiaryPanel::Open()
{
    if (!MyClub())
        return;
    // Both may still point into a plan that is no more.
    if (BasePanel* popUp = PanelManager::GetShown<DiaryAddRemoveEventPopUp>())
        popUp->Dismiss();
    if (BasePanel* choice = PanelManager::GetShown<FriendlyTeamSelect>())
        choice->Dismiss();
    const auto nameOf = [this](int later) { return DateLabel(FirstDay().AddMonths(later), "MMMM"); };
    View(*this)["month"].Options(std::array{0, 1}, nameOf).Choose(0);
    if (IsShown())
        RefreshPanel();
    BringIn();
}

void DiaryPanel::DismissCompleteEvent()
{
    RefreshingPanel::DismissCompleteEvent();
    allowBoostAdditionToday = false;
}

Date DiaryPanel::FirstDay() const
{
    const Date today = DateManager::GetDate();
    return _plan ? _plan->FirstDay() : today.AddDays(1 - today.Day());
}

DiaryPlan* DiaryPanel::PlanFor(Date day) { return _plan && day.Month() == FirstDay().Month() ? &*_plan : nullptr; }

std::optional<DiaryEntry> DiaryPanel::EntryOn(Date day)
{
    if (_plan)
        return PlanFor(day) ? _plan->On(day) : _following.at(static_cast<std::size_t>(day.Day() - 1));
    const DiaryEntry* stored = User().diary.GetDaysEvent(day);
    return stored ? std::optional(*stored) : std::nullopt;
}

const Fixture* DiaryPanel::MatchOn(Date day)
{
    return _plan ? _plan->MatchOn(day) : FixtureManager::GetFixtureForClubOnDate(MyClub(), day);
}

void DiaryPanel::RefreshPanel()
{
    const View screen = *this;
    const Date first = FirstDay().AddMonths(screen["month"].Chosen());
    const Date monday = first.AddDays(-DaysSinceMonday(first));
    if (_plan)
        _following = User().diary.SetUpMonth(_plan->GetDiaryWithChanges(), MyClub(), FirstDay().AddMonths(1), false);

    screen.Mode(_plan ? "planning" : "reading");
    screen["page"]["title"].Term(_plan ? "DiaryPlanTitle" : "DiaryTitle", Utils::ToDateString(FirstDay(), "MMMM"));
    screen["weekdays"].Repeat(kDaysInWeek, [=](View name, int i) { name.Text(DateLabel(monday.AddDays(i), "ddd")); });
    std::vector<Date> days;
    screen["days"].Repeat(first.AddMonths(1) - monday, [&](View cell, int i) {
        const Date day = monday.AddDays(i);
        cell["day"].Show(day >= first);
        if (day >= first)
            SetEntry(cell["day"], days.emplace_back(day));
    });
    ShowDiaryKey(screen["key"]);
    ShowBookings(days);

    if (!_plan)
        return;
    screen["clubCost"].Money(_plan->GetCostToClub());
    const bool isTopDivision = MyClub()->GetTier(true) == 1; // whose trips are first class unless the user says no
    screen["clubsOwn"].Show(std::ranges::any_of(_plan->GetDiaryWithChanges(), [=](const DiaryEntry& day) {
        return (day.IsPaidEvent() && day.eventParam == DiaryEntry::kBookedByClub) ||
               (isTopDivision && day.TravelsFirstClass());
    }));
    screen["confirm"].Coins(std::max(_plan->GetCoinCost(), 0));
    screen["confirm"].OffUnless(
        _plan->CanPlayerProceed(),
        Utils::StringFormat(engine::Terms::Get("DiaryNeedsFriendlies"), DiaryPlan::kPreSeasonFriendlies));
}

void DiaryPanel::SetEntry(View cell, Date day)
{
    const std::optional<DiaryEntry> entry = EntryOn(day);
    const Fixture* match = MatchOn(day);
    const DiaryPlan* plan = PlanFor(day);
    cell.Mark("today", day == DateManager::GetDate()).Mark("past", day < DateManager::GetDate()).Mark("fixture", match);
    cell.OnClick([this, day] { OnSelectEntry(day); });
    cell["date"].Text(day.Day());
    cell["what"].Text(ShowDiaryDay(cell["sign"], entry ? &*entry : nullptr, match));
    cell["break"].Show(CompetitionManager::IsInternationalBreak(day, false));
    cell["free"].Show(plan && !plan->GetPotentialEvents(day).empty());
    cell["competition"].Show(match).As<CompetitionBadge>().SetCompetition(match ? match->_compID : CompetitionID::None);
}

/// The month's matches and events in words, and what each adds to the price of a plan.
void DiaryPanel::ShowBookings(const std::vector<Date>& days)
{
    const auto priceOn = [this](Date day) { return PlanFor(day) ? _plan->GetCoinCost(day) : 0; };
    std::vector<Date> booked;
    std::ranges::copy_if(days, std::back_inserter(booked), [&](Date day) {
        return MatchOn(day) || EntryOn(day).value_or(DiaryEntry()).IsPaidEvent() || priceOn(day) > 0;
    });
    View(*this)["bookings"].Rows(booked, [&](View row, Date day) {
        const DiaryEntry entry = EntryOn(day).value_or(DiaryEntry());
        const Fixture* match = MatchOn(day);
        row.Text(ShowDiaryDay(row["bookedSign"], &entry, match)).OnClick([this, day] { OnSelectEntry(day); });
        row["score"].Text(match && match->_played ? ScoreText(match->GetScoreText(true), match->GetScoreText(false))
                                                  : "");
        const std::string date = DateLabel(day, "ddd d MMM");
        match ? row["caption"].Term("DiaryDateAndCup", date, GetShortCompetitionName(match->_compID))
              : row["caption"].Text(date);
        row["price"].Show(priceOn(day) > 0).Coins(priceOn(day));
    });
}

void DiaryPanel::OnSelectEntry(Date day)
{
    const bool boost = allowBoostAdditionToday && day == DateManager::GetDate();
    PanelManager::Get<DiaryAddRemoveEventPopUp>()->SetupOptions(*this, day, boost, boost && _offersDayOff);
}

void DiaryPanel::OnConfirm()
{
    if (!IsShown())
        return;
    if (!_plan->OnConfirm())
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    Dismiss();
    Toast::Show(Utils::StringFormat(engine::Terms::Get("DiaryPlanned"), Utils::ToDateString(FirstDay(), "MMMM")));
}
