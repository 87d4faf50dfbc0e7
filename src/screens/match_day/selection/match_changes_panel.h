#pragma once

#include "match/line_up/touchline_changes.h"
#include "screens/match_day/match_day_panel.h"

/// Substitutions, swaps and a new shape, while the match stands still.
class MatchChangesPanel : public MatchDayPanel
{
public:
    MatchChangesPanel() : MatchDayPanel(MatchDayStep::Changes) { m_allowBackOnEsc = true; }
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void GoBack() override { Cancel(); }
    bool HasUnkeptChanges() const override { return _changes && _changes->HasChanges(); }

    void Confirm();
    void Cancel();

private:
    void Refresh();
    void ShowPendingChanges();
    void ShowVerdict();
    bool IsUsersTurn() const { return TodaysMatch().CurrentStep() == _step; }

    std::optional<TouchlineChanges> _changes;
    bool _hasToldOfPlan = false;
};
