#include "screens/match_day/selection/match_changes_panel.h"

#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/side/team_board.h"
#include "screens/match_day/tactics/formation_choice.h"
#include "screens/match_day/tactics/tactical_selection_panel.h"
#include "ui/kit/pages/toast.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Terms;

void MatchChangesPanel::Bind(engine::Binder& layout)
{
    MatchDayPanel::Bind(layout);
    layout.On("Confirm", [this] { Confirm(); });
    layout.On("Cancel", [this] { Cancel(); });
    layout.On("Reset", [this] {
        _changes->Reset();
        Refresh();
    });
    layout.On("Tactics", [this] {
        PanelManager::Get<TacticalSelectionPanel>()->OnChangeTacticsViaSubsPanel(*_changes, [this] { Refresh(); });
    });
    layout.On("Advice", [this] {
        User().showActionableAdvice = !User().showActionableAdvice;
        Toast::Show(Terms::Get(User().showActionableAdvice ? "AdviceSwitchedOn" : "AdviceSwitchedOff"));
        Refresh();
    });
    View(*this).As<TeamBoard>().moved = [this](TeamSheet::Place from, TeamSheet::Place to) {
        if (!_changes->Move(from, to))
            Toast::Warn(Terms::Get(from.IsOnPitch() ? "GoalCannotBeEmpty" : "SentOffCannotBeReplaced"));
        Refresh();
    };
}

void MatchChangesPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    SoundManager::Get().StopSoundEffect(SFX::musicresult);
    MatchDay_Controller& day = TodaysMatch();
    if (_changes)
        _changes->Open();
    else
        _changes.emplace(*day.GetEngine(), day.Side(day.UsersTeam()));
    Refresh();
}

void MatchChangesPanel::Confirm()
{
    if (IsUsersTurn() && _changes->Confirm())
        Continue();
}

void MatchChangesPanel::Cancel()
{
    if (IsUsersTurn() && !_changes->Cancel())
        Toast::Show(Terms::Get("OtherTacticsStay"));
    Continue();
}

void MatchChangesPanel::Refresh()
{
    const View screen = *this;
    MatchDay_Controller& day = TodaysMatch();
    const MatchEngine& match = *day.GetEngine();
    const MatchSquad& side = day.Side(day.UsersTeam());
    const int ours = match.Goals(day.UsersTeam()), theirs = match.Goals(1 - day.UsersTeam());
    const char* standing = ours > theirs ? "WinningAtMinute" : ours < theirs ? "LosingAtMinute" : "LevelAtMinute";
    screen["page"]["subtitle"].Term(standing, match.GetMatchTimeString(true), ours, theirs);
    if (const Player* injured = _changes->Injured())
        screen["page"]["subtitle"].Term("InjuredAtMinute", match.GetMatchTimeString(true), injured->_playerName);
    screen["advice"].Show(day.UserRunsSide()).Mark("chosen", User().showActionableAdvice);
    screen["advice"].Term(User().showActionableAdvice ? "AssistantsAdviceOn" : "AssistantsAdviceOff");
    screen["reset"].Usable(_changes->Sheet().eleven != side._activePlayers);
    const Mentality mentality = side.GetMentality(true);
    const DefensiveTactic line = side.GetDefensiveTactic(true);
    const bool isPlain = mentality == Mentality::Balanced && line == DefensiveTactic::Balanced;
    screen["approach"].Text(Utils::GetMentalityString(mentality) +
                            (isPlain ? "" : " · " + Utils::GetTacticString(line)));
    screen["formation"].As<FormationPicker>().Show(side.GetFormation(true), [this](FormationID chosen) {
        _changes->SetFormation(chosen);
        Refresh();
    });
    screen.As<TeamBoard>().Show(_changes->Sheet(), side.GetFormation(true), _changes->Ratings(),
                                TeamBoard::Use::InMatch);
    ShowPendingChanges();
    ShowVerdict();
}

void MatchChangesPanel::ShowPendingChanges()
{
    const View screen = *this;
    const int remaining = _changes->ChangesRemaining();
    screen["board"]["benchNote"]
        .Term("RemainingSubstitutesAmount", std::max(remaining, 0))
        .Style(remaining < 0 ? "bad" : "plain");
    for (const auto& [on, off] : _changes->Pending())
    {
        screen.As<TeamBoard>().MarkerOf(on)->SetMovementState(PlayerSelectMarker::Movement::ComingOn);
        screen.As<TeamBoard>().MarkerOf(off)->SetMovementState(PlayerSelectMarker::Movement::GoingOff);
    }
    screen["pending"].Rows(_changes->Pending(), [](View row, const TouchlineChanges::Substitution& change) {
        row["on"].Text(change.on->_playerName);
        row["off"].Term("ComesOnFor", change.off->_playerName);
    });
    screen["nonePending"]
        .Show(_changes->Pending().empty())
        .Term(remaining > 0 ? "NoPendingSubstitutions" : "RemainingSubstitutesAmount", 0);
}

void MatchChangesPanel::ShowVerdict()
{
    using enum TouchlineChanges::Refusal;
    const View screen = *this;
    const TouchlineChanges::Refusal refusal = _changes->Check();
    const bool isOnlyLooking = refusal == None && !_changes->HasChanges();
    screen.Mark("looking", isOnlyLooking)["advance"].Term(!isOnlyLooking                      ? "Cancel"
                                                          : TodaysMatch().IsChangingAtBreak() ? "Back"
                                                                                              : "BackToTheMatch");
    screen["backToMatchBtn"].OffUnless(
        refusal == None, refusal == InjuredPlayerOnPitch
                             ? Utils::StringFormat(Terms::Get("TakeInjuredOffFirst"), _changes->Injured()->_playerName)
                             : Terms::Get("TooManySubstitutions"));

    const Meddling::Verdict verdict = _changes->ManagersVerdict();
    const View thoughts = screen["managersThoughts"].Show(!TodaysMatch().UserRunsSide());
    thoughts.As<Avatar>().SetFromStaff(TodaysMatch().Side(TodaysMatch().UsersTeam())._manager);
    thoughts["thoughts"].Term("ManagerThoughts" + engine::NameOf(verdict));
    thoughts["thoughts"].Style(verdict == Meddling::Verdict::TooMuchInterference ? "bad"
                               : verdict == Meddling::Verdict::NotHappy          ? "warn"
                                                                                 : "");
    const bool hadTold = std::exchange(_hasToldOfPlan, _changes->WouldEndPlan());
    if (_hasToldOfPlan && !hadTold)
        Toast::Show(Terms::Get("ManagerThoughtsPlanEnds"));
}
