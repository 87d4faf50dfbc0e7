#pragma once

#include "match/tactics/tactic_settings.h"
#include "ui/panels/base_panel.h"

class SideSelection;
class TouchlineChanges;

/// The tactics for today's match. Nothing but the duties reaches the side before they are applied.
class TacticalSelectionPanel : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void GoBack() override { DismissAndDiscardChanges(); }
    bool HasUnkeptChanges() const override;

    // The three ways in. `closed` is called on either way out.
    void OnChangeTacticsPreMatch(SideSelection& selection, std::function<void()> closed);
    void OnChangeTacticsViaSubsPanel(TouchlineChanges& changes, std::function<void()> closed);
    void OnChangeTacticsMidMatch();

    void DismissPanel();
    void DismissAndDiscardChanges();
    void ShowTactics();

private:
    using Apply = std::function<void(const TacticSettings&)>;
    void Open(Apply apply, std::function<void()> closed);
    void OfferUndo();

    TacticSettings _start;
    std::vector<int> _startHolders;
    Apply _apply;
    std::function<void()> _closed;
};
