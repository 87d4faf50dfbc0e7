#pragma once

#include "screens/match_day/match_day_panel.h"
#include "ui/kit/view.h"

/// The verdict at full time, and what it is worth: coins, experience, confidence and a bonus, one after the other.
class MatchSummaryPanel : public MatchDayPanel
{
public:
    MatchSummaryPanel() : MatchDayPanel(MatchDayStep::Summary) {}
    using BasePanel::BringIn;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void BringInCompleteEvent() override;
    /// Hurries the rewards along; when they are all there, it leads on.
    void Continue() override;
    void OnSkip() { _isHurried = true; }

private:
    struct Confidence
    {
        const char* row;
        int start, current, target;
    };

    void ShowVerdict();
    void ShowFigure();
    void ShowConfidence(const Confidence& confidence);
    engine::Routine GiveRewards();
    engine::Routine Pause(float seconds, std::function<void(float share)> show = {});
    engine::Routine CountUp(MatchPrize* prize, const char* row);
    engine::Routine MoveConfidences();

    std::vector<Confidence> _confidences;
    bool _isHurried = false, _isFinished = false;
};
