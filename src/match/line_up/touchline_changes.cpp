#include "match/line_up/touchline_changes.h"

#include "match/match_engine.h"
#include "world/records/staff.h"

#include <algorithm>

static bool HasBeenTakenOff(const Player* player) { return player->_lastMatchStats._endTime >= 0; }
static bool IsHurt(const Player* player) { return player && player->IsInjured(); }

TouchlineChanges::TouchlineChanges(MatchEngine& match, MatchSquad& side)
    : _match(match), _side(side), _baseline(TacticSettings::Of(side))
{
    Open();
}

void TouchlineChanges::Open()
{
    _opening = _side;
    _haveKeySettingsChanged = false;
    if (!_side.IsRunByUser() && !_side.ignoreGamePlan) // nobody pays for what the manager has changed himself
        _baseline = TacticSettings::Of(_side);
    Reset();
}

void TouchlineChanges::Reset()
{
    _sheet = {_side._activePlayers, _side._reserves};
    std::erase_if(_sheet.bench, HasBeenTakenOff);
    _pending.clear();
}

bool TouchlineChanges::Move(TeamSheet::Place from, TeamSheet::Place to)
{
    Player *moved = _sheet.At(from), *displaced = _sheet.At(to);
    const bool mayLeaveGap = from.IsOnPitch() && to.IsOnPitch() && from.index != 0;
    if ((!displaced && !mayLeaveGap) || !_sheet.Move(from, to))
        return false;
    if (from.IsOnPitch() != to.IsOnPitch())
        NoteSubstitution(to.IsOnPitch() ? moved : displaced, to.IsOnPitch() ? displaced : moved);
    return true;
}

/// Who was only about to come on, or to go off, hands his part in that change on to the other man.
void TouchlineChanges::NoteSubstitution(Player* on, Player* off)
{
    if (const auto undone = std::ranges::find(_pending, off, &Substitution::on); undone != _pending.end())
    {
        off = undone->off;
        _pending.erase(undone);
    }
    if (const auto undone = std::ranges::find(_pending, on, &Substitution::off); undone != _pending.end())
    {
        on = undone->on;
        _pending.erase(undone);
    }
    if (on != off)
        _pending.push_back({on, off});
}

void TouchlineChanges::SetFormation(FormationID formation)
{
    TacticSettings tactics = TacticSettings::Of(_side);
    tactics.formation = formation;
    SetTactics(tactics);
}

/// An order ends the manager's plan at once, so that the user sees what will be played and what it costs. Who takes it
/// back, or goes back to the formation that was played, has only looked: the plan stands.
void TouchlineChanges::SetTactics(const TacticSettings& tactics)
{
    const TacticSettings before = TacticSettings::Of(_side);
    // What has changed only because another formation was tried is no order.
    _haveKeySettingsChanged = tactics.HaveKeySettingsChanged(TacticSettings::Of(_opening)) &&
                              (_haveKeySettingsChanged || tactics.HaveKeySettingsChanged(before));
    tactics.ApplyTo(_side, before, false);
    if (_haveKeySettingsChanged || tactics.formation != _opening.GetFormation(true))
        return _side.CancelGamePlan();
    _side.SetPlaystyle(_opening._playStyle);
    RestoreApproach();
}

void TouchlineChanges::RestoreApproach()
{
    const FormationID tried = _side.GetFormation(true);
    _side.SetFormation(_opening._formation);
    _side.SetMentality(_opening._mentality);
    _side.SetDefensiveTactic(_opening._defenseTactic);
    _side.SetAggressionTactic(_opening._aggressionTactic);
    _side.ForceSetGamePlan(_opening.GetGamePlan());
    _side.ignoreGamePlan = _opening.ignoreGamePlan;
    _side.ClearCachedRatings();
    if (_side.GetFormation(true) != tried)
        _side.UpdateActivePlayers();
}

int TouchlineChanges::ChangesRemaining() const
{
    return _match.subCount - _side._stats._subsMade - static_cast<int>(_pending.size());
}

bool TouchlineChanges::HasChanges() const
{
    return _sheet.eleven != _side._activePlayers || TacticSettings::Of(_side) != TacticSettings::Of(_opening);
}

SideRatings TouchlineChanges::Ratings() const
{
    MatchSquad tried = MatchSquad::CreateMatchSquadFromSquadAndPlayersListToGetRatings(_side, _sheet.eleven);
    return SideRatings::Of(tried, true);
}

int TouchlineChanges::GetChangesCost() const
{
    return Meddling::GetChangesCost(_baseline, TacticSettings::Of(_side), _sheet.eleven != _side._activePlayers);
}

Meddling::Verdict TouchlineChanges::ManagersVerdict() const
{
    return Meddling::VerdictOf(_side._manager, GetChangesCost(), _match.GetMeddlingCost());
}

bool TouchlineChanges::WouldEndPlan() const
{
    return _opening.GetGamePlan() != GamePlan::Normal && _side.ignoreGamePlan != _opening.ignoreGamePlan;
}

TouchlineChanges::Refusal TouchlineChanges::Check() const
{
    if (ChangesRemaining() < 0)
        return Refusal::TooManySubstitutions;
    const auto couldComeOn = [&](const Player* player) { return !IsHurt(player) && _side.PlayerIndex(player) < 0; };
    const bool canReplace = ChangesRemaining() > 0 && std::ranges::any_of(_sheet.bench, couldComeOn);
    return _side.IsRunByUser() && canReplace && Injured() ? Refusal::InjuredPlayerOnPitch : Refusal::None;
}

const Player* TouchlineChanges::Injured() const
{
    const auto hurt = std::ranges::find_if(_sheet.eleven, IsHurt);
    return hurt == _sheet.eleven.end() ? nullptr : *hurt;
}

bool TouchlineChanges::Confirm()
{
    if (Check() != Refusal::None)
        return false;
    _match.AddMeddling(GetChangesCost());

    // Those who have left the pitch stay with the side, behind those who may still come on.
    TeamSheet sheet = _sheet;
    std::ranges::stable_partition(sheet.bench, [this](const Player* player) { return _side.PlayerIndex(player) < 0; });
    std::ranges::copy_if(_side._reserves, std::back_inserter(sheet.bench), HasBeenTakenOff);
    sheet.ApplyTo(_side);
    for (const Substitution& change : std::exchange(_pending, {}))
        _match.ManualSubstitution(_side._club, change.on, change.off);
    Open();
    return true;
}

bool TouchlineChanges::Cancel()
{
    RestoreApproach();
    const bool isAllUndone = TacticSettings::Of(_side, false) == TacticSettings::Of(_opening, false);
    Open();
    return isAllUndone;
}

void ChangeTacticsMidMatch(MatchEngine& match, MatchSquad& side, const TacticSettings& tactics)
{
    const TacticSettings before = TacticSettings::Of(side);
    tactics.ApplyTo(side, before, false);
    ManagerMatchAdviceManager* assistant = match.GetManagerMatchAdviceManager();
    if (!assistant)
        return;
    if (tactics.shooting != before.shooting)
        assistant->HandleShootingTacticChange(tactics.shooting);
    if (tactics.final3rd != before.final3rd)
        assistant->HandleFinal3rdTacticChange(tactics.final3rd);
    if (tactics.exploit != before.exploit)
        assistant->HandleExploitTacticChange(tactics.exploit);
    if (tactics.playStyle != before.playStyle)
        assistant->HandlePlayStyleChange(tactics.playStyle);
}
