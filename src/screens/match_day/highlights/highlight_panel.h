#pragma once

#include "presentation/highlights/highlight_viewer.h"
#include "ui/panels/base_panel.h"

/// The picture of a highlight with what is written over it. It is there for as long as the presenter shows something.
class HighlightPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    using BasePanel::Dismiss;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void Dismiss(bool calledByManager) override;
    void GoBack() override { HighlightViewer::Get().Finish(); }

protected:
    void ActivePanelUpdate() override;

private:
    void ShowCaptions();
    void ShowGoalScorer(const Player& player, bool penaltyMissed);

    HighlightViewer::Captions _shown;
    int _latest = 0; // second of the match that was on the clock, replays apart
};
