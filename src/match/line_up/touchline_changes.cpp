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
    _opening = TacticSettings::Of(_side, false);
    _openingPlan = _side.GetGamePlan();
    _openingFormation = _side.GetFormation(true);
    _haveKeySettingsChanged = false;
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

/// A new formation drops the manager's plan. Who goes back to the one that was played keeps it: he has only looked.
void TouchlineChanges::SetTactics(const TacticSettings& tactics)
{
    const TacticSettings before = TacticSettings::Of(_side);
    _haveKeySettingsChanged = _haveKeySettingsChanged || tactics.HaveKeySettingsChanged(before);
    tactics.ApplyTo(_side, before, false);
    if (tactics.formation == _openingFormation && !_haveKeySettingsChanged)
    {
        _side.SetFormation(_opening.formation);
        _side.UpdateActivePlayers();
        _side.ForceSetGamePlan(_openingPlan);
    }
}

int TouchlineChanges::ChangesRemaining() const
{
    return _match.subCount - _side._stats._subsMade - static_cast<int>(_pending.size());
}

bool TouchlineChanges::HasChanges() const
{
    return _sheet.eleven != _side._activePlayers || TacticSettings::Of(_side, false) != _opening ||
           _side.GetFormation(true) != _openingFormation;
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

bool TouchlineChanges::HasNewApproach() const
{
    return _side.GetFormation(true) != _openingFormation || _haveKeySettingsChanged ||
           !TacticSettings::Of(_side).HasSameApproach(_baseline);
}

bool TouchlineChanges::WouldEndPlan() const
{
    const bool hasPlan = _openingPlan != GamePlan::Normal && !_side.ignoreGamePlan;
    return hasPlan && !_side.IsRunByUser() && HasChanges() && HasNewApproach();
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
    if (HasNewApproach())
        _side.CancelGamePlan();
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
    const TacticSettings now = TacticSettings::Of(_side, false);
    TacticSettings restored = now;
    restored.formation = _opening.formation;
    restored.mentality = _opening.mentality;
    restored.defensiveTactic = _opening.defensiveTactic;
    restored.aggression = _opening.aggression;
    restored.ApplyTo(_side, now, false);
    if (_side.GetGamePlan() != _openingPlan)
        _side.ForceSetGamePlan(_openingPlan);
    const bool isAllUndone = restored == _opening;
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
