#include "screens/training/take_training_panel.h"

#include "engine/text/terms.h"
#include "screens/training/session_pickers.h"
#include "screens/training/training_look.h"
#include "show/goals.h"
#include "show/hub.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"
#include "world/util/utils.h"

void TakeTrainingPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Start", [this] { OnStartTraining(); });
    layout.On("Finish", [this] { OnFinished(); });
}

/// Where the squad alone is too small for a session, some boys from the academy join in. Otherwise all of them train.
static std::string DateAndPupils(const UserTraining& day)
{
    const std::string date = DateLabel(DateManager::GetDate(), "ddd d MMM");
    return day.slots.empty() ? date : TrainingLook::WithBoys(date, day.GetPick(0).GetPlayers());
}

/// Whoever leads it makes a usual day of it.
static bool IsLightDay()
{
    const DiaryEntry* today = User().diary.GetScheduleForToday();
    const auto intensity = static_cast<TrainingIntensity>(today ? today->eventParam : 0);
    return intensity == TrainingIntensity::low || intensity == TrainingIntensity::gamePrepHome;
}

void TakeTrainingPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _day = UserTraining::OfToday();
    _wasCommentedOn = false;
    View(*this)["plan"]["subtitle"].Text(DateAndPupils(_day));
    View(*this)["plan"]["body"].ScrollTo(0);
    SetState(TrainingState::idle);
}

/// The day has had its effects since it started, so nothing is lost when something else takes the screen.
void TakeTrainingPanel::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    StopSessionSound();
    if (trainingState != TrainingState::idle)
        Show::NavButtons(true);
}

void TakeTrainingPanel::GoBack()
{
    if (trainingState == TrainingState::idle)
        BasePanel::GoBack();
    else if (trainingState == TrainingState::finished)
        OnFinished();
}

void TakeTrainingPanel::SetState(TrainingState newState)
{
    constexpr const char* kModes[] = {"idle", "running", "completed", "finished"};
    trainingState = newState;
    timeInState = 0;
    View(*this).Mode(kModes[static_cast<int>(newState)]);
    switch (newState)
    {
    case TrainingState::idle:
        return UpdateTrainingEffects();
    case TrainingState::inProgress:
        Show::NavButtons(false);
        View(*this)["pitch"].Draw([this](const Sketch& pitch) { DrawSession(pitch); });
        currentTrainingSession = -1;
        return StartNextSession();
    case TrainingState::reportDelay:
        SoundManager::Get().PlaySoundEffect(SFX::endwhistle);
        SoundManager::Get().PlaySoundEffect(SFX::tweet);
        return;
    case TrainingState::finished:
        Show::NavButtons(true);
        return SetupAndShowTrainingReport();
    }
}

void TakeTrainingPanel::UpdateTrainingEffects()
{
    constexpr float kFullBar = 8, kFullTactics = 0.15f, kTiring = 3, kHard = 5;
    constexpr int kMostSessions = 5;
    const View screen = *this;
    const bool isOn = !_day.slots.empty();
    screen["planning"].Show(isOn);
    screen["nothing"].Show(!isOn);
    screen["start"].Show(isOn).DirectorPoints(_day.GetCost());
    screen["start"].OffUnless(!isOn || _day.CanStart(), engine::Terms::Get("TrainingNeedsFirstSession"));
    if (!isOn)
        return;

    const bool hasPupils = _day.CreateSessionOptions(_day.SpecialistSlot()).size() > 1;
    screen["sessions"].Repeat(_day.SpecialistSlot() + hasPupils,
                              [this](View card, int slot) { ShowSession(card, slot); });
    screen["moreRoom"].Show(_day.SpecialistSlot() < kMostSessions);
    screen["restLost"].Show(_day.trainingReplacingDayOff || IsLightDay());
    screen["whatRest"].Term(_day.trainingReplacingDayOff ? "TrainingOnDayOff" : "TrainingOnLightDay");
    for (const char* host : {"planHost", "runHost", "reportHost"})
        TrainingLook::ShowHost(screen[host], StaffType::HeadCoach);

    const SessionEffect total = DiaryManager::GetEffectOfDay(_day.slots, _day.trainingReplacingDayOff);
    const char* strain = total.intensity > kHard ? "bad" : total.intensity > kTiring ? "warn" : "good";
    screen["load"].Value(std::abs(total.intensity), kFullBar).Text(TrainingLook::Signed(-total.intensity));
    screen["load"]["bar"].Style(strain);
    screen["edge"].Value(std::max(total.sharpness, 0.0f), kFullBar).Text(TrainingLook::Signed(total.sharpness));
    screen["drilling"].Value(total.tactical, kFullTactics).Term(TrainingLook::TacticalTerm(total.tactical));
    screen["spirits"].Value(TrainingLook::MoodOf(total.morale, true));
    screen["warning"].Show(total.intensity > kTiring).Style(strain);
    screen["warningText"].Term(total.intensity > kHard ? "HighIntenseWarning" : "MedIntenseWarning");
}

void TakeTrainingPanel::ShowSession(View card, int slot)
{
    const TrainingSlot& chosen = _day.slots[slot];
    const bool isSpecialist = slot == _day.SpecialistSlot(), isEmpty = chosen.session == DiarySession::none;
    card["heading"].Term(isSpecialist ? "TrainingSpecialist" : "TrainingSessionNumber", slot + 1);
    card["about"].Show(isSpecialist && isEmpty);
    card["price"].Show(isSpecialist && !isEmpty).Text(_day.GetCost());
    TrainingLook::ShowSlot(card["slot"], chosen, _day.GetPick(slot).Count(),
                           !DiaryManager::IsTravelSession(chosen.session));
    if (isSpecialist && isEmpty)
        card["slot"]["session"].Term("TrainingChooseSkill");
    TrainingLook::ShowEffects(card["effects"].Show(!isEmpty),
                              DiaryManager::GetSessionEffect(chosen.session, _day.trainingReplacingDayOff));
    card["slot"]["pick"].OnClick([this, slot] { OnSelectPlayers(slot); });
    card["slot"]["choose"].OnClick([this, slot] {
        PanelManager::Get<TrainingSessionOptions>()->CreateAndShowSessionOptions(
            _day.CreateSessionOptions(slot), _day.slots.at(slot).session, _day.trainingReplacingDayOff,
            [this, slot](DiarySession session) { OnChangeSession(slot, session); });
    });
}

void TakeTrainingPanel::OnChangeSession(int slot, DiarySession newSession)
{
    _day.OnChangeSession(slot, newSession);
    UpdateTrainingEffects();
}

void TakeTrainingPanel::OnSelectPlayers(int slot)
{
    PanelManager::Get<TrainingPlannerPlayers>()->ShowPlayerSelection(
        _day.GetPick(slot), _day.trainingReplacingDayOff, [this, slot](std::vector<int> players) {
            _day.slots.at(slot).players = std::move(players);
            UpdateTrainingEffects();
        });
}

void TakeTrainingPanel::OnStartTraining()
{
    if (!_day.CanStart())
        return;
    if (_day.OnStartTraining())
        SetState(TrainingState::inProgress);
    else
        Show::BuyCoins(CoinPopUpReason::NotEnoughDP);
}

/// Who has something to say about the day leads the user home afterwards.
void TakeTrainingPanel::OnFinished()
{
    if (!IsShown())
        return;
    if (std::exchange(_wasCommentedOn, true) || !_day.SelectTrainingMessage())
        GoToLastPanel();
}
