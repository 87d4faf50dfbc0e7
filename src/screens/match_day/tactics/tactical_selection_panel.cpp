#include "screens/match_day/tactics/tactical_selection_panel.h"

#include "match/day/match_day_controller.h"
#include "match/line_up/side_selection.h"
#include "match/line_up/touchline_changes.h"
#include "match/tactics/duties.h"
#include "screens/match_day/tactics/tactics_board.h"

static MatchSquad& SideOfTheUser() { return TodaysMatch().Side(TodaysMatch().UsersTeam()); }

void TacticalSelectionPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Apply", [this] { DismissPanel(); });
    layout.On("Undo", [this] { ShowTactics(); });
    View(*this).As<TacticsBoard>().changed = [this] { OfferUndo(); };
}

void TacticalSelectionPanel::OnChangeTacticsPreMatch(SideSelection& selection, std::function<void()> closed)
{
    Open([&selection](const TacticSettings& tactics) { selection.SetTactics(tactics); }, std::move(closed));
}

void TacticalSelectionPanel::OnChangeTacticsViaSubsPanel(TouchlineChanges& changes, std::function<void()> closed)
{
    Open([&changes](const TacticSettings& tactics) { changes.SetTactics(tactics); }, std::move(closed));
}

void TacticalSelectionPanel::OnChangeTacticsMidMatch()
{
    Open([](const TacticSettings& to) { ChangeTacticsMidMatch(*TodaysMatch().GetEngine(), SideOfTheUser(), to); },
         [] {});
}

void TacticalSelectionPanel::Open(Apply apply, std::function<void()> closed)
{
    _apply = std::move(apply);
    _closed = std::move(closed);
    _startHolders = Duties::Holders();
    ShowTactics();
    BringIn();
}

/// As the side has them, without what isn't applied yet.
void TacticalSelectionPanel::ShowTactics()
{
    using enum TacticsBoard::LeftToManager;
    const MatchSquad& side = SideOfTheUser();
    const bool preMatch = !TodaysMatch().GetEngine();
    _start = TacticSettings::Of(side);
    View(*this).As<TacticsBoard>().Edit(_start, side._activePlayers,
                                        preMatch && !side.IsRunByUser() ? Aggression : Nothing);
    OfferUndo();
}

void TacticalSelectionPanel::OfferUndo()
{
    View(*this)["undo"].Usable(View(*this).As<TacticsBoard>().Settings() != _start);
}

bool TacticalSelectionPanel::HasUnkeptChanges() const
{
    return View(*this).As<TacticsBoard>().Settings() != _start || Duties::Holders() != _startHolders;
}

void TacticalSelectionPanel::DismissPanel()
{
    if (IsShown() && HasUnkeptChanges())
        _apply(View(*this).As<TacticsBoard>().Settings());
    DismissAndDiscardChanges();
}

void TacticalSelectionPanel::DismissAndDiscardChanges()
{
    if (!IsShown())
        return;
    Dismiss();
    _closed();
}
