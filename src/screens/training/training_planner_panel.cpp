#include "screens/training/training_planner_panel.h"

#include "engine/text/terms.h"
#include "screens/training/session_pickers.h"
#include "screens/training/training_look.h"
#include "show/hub.h"
#include "show/training.h"
#include "ui/kit/pages/toast.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"

void TrainingPlannerPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Submit", [this] { OnSubmit(); });
    layout.On("Effectiveness", [this] {
        skipSetupOnReturn = true;
        Show::TacticalEffectiveness();
    });
    _returnHome = Show::OnReturnHome.Subscribe([this] { skipSetupOnReturn = false; });
}

void TrainingPlannerPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    if (!std::exchange(skipSetupOnReturn, false))
    {
        _week.SetupTrainingSessions();
        View(*this)["page"]["body"].ScrollTo(0);
    }
    UpdateTrainingDays();
}

void TrainingPlannerPanel::UpdateTrainingDays()
{
    const View screen = *this;
    screen["days"].Show(!_week.days.empty());
    screen["days"].Repeat(static_cast<int>(_week.days.size()), [this](View card, int day) { ShowDay(card, day); });
    screen["over"].Show(_week.days.empty());
    constexpr int kPlaces = 6; // once Monday is over, one is free for the coach
    if (screen["coach"].Show(MyClub() && _week.days.size() < kPlaces).IsShown())
        TrainingLook::ShowHost(screen["host"], StaffType::HeadCoach);
    screen["submit"].Show(_week.HasAnythingToPlan());
}

void TrainingPlannerPanel::ShowDay(View card, int day)
{
    const auto& [date, entry] = _week.days[day];
    TrainingLook::ShowDay(card.Mark("planning"), date, entry, DiaryManager::GetMaxAvailableSessions(),
                          [this, day](View row, int slot) {
                              row["choose"].OnClick([=, this] { OnSelectSession(day, slot); });
                              row["pick"].OnClick([=, this] { OnSelectPlayers(day, slot); });
                          });
    const auto change = [this, day](void (WeekPlanner::*turn)(int)) {
        return [=, this] {
            std::invoke(turn, _week, day);
            IgnoreDoubleTap();
            UpdateTrainingDays();
        };
    };
    card["recover"].Show(_week.CanDoRecoveryDay()).OnClick(change(&WeekPlanner::OnSetRecoveryDay));
    card["train"].OnClick(change(&WeekPlanner::OnSetTrainingDay));
    card["cancel"].OnClick(change(&WeekPlanner::OnCancelSessions));
}

void TrainingPlannerPanel::OnSelectSession(int day, int slot)
{
    PanelManager::Get<TrainingSessionOptions>()->CreateAndShowSessionOptions(
        _week.CreateSessionOptions(day, slot), _week.days.at(day).entry.todaysSessions.at(slot), false,
        [=, this](DiarySession session) {
            _week.OnChangeSession(day, slot, session);
            UpdateTrainingDays();
        });
}

void TrainingPlannerPanel::OnSelectPlayers(int day, int slot)
{
    const SessionPick pick(_week.days.at(day).entry.GetSlots().at(slot), DiaryManager::YouthSelection::AllYouth, 0);
    PanelManager::Get<TrainingPlannerPlayers>()->ShowPlayerSelection(pick, false, [=, this](std::vector<int> players) {
        _week.days.at(day).entry.playersInvolved.at(slot) = std::move(players);
        UpdateTrainingDays();
    });
}

void TrainingPlannerPanel::OnSubmit()
{
    if (!IsShown())
        return;
    _week.OnSubmit();
    GoToLastPanel();
    Toast::Show(engine::Terms::Get("PlannerSaved"));
}
