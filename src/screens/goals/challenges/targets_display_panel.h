#pragma once

#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

/// The challenge of the next six matches and the three of the week, with their rewards to claim.
class TargetsDisplayPanel : public BasePanel
{
public:
    using BasePanel::BringIn;

    void BringIn(bool calledByManager) override;
    void SetupTargets();

protected:
    void Created() override;
    void ActivePanelUpdate() override { UpdateTimeRemainingText(); }

private:
    void SetupTarget(View entry, int targetIdx);
    void UpdateTimeRemainingText();
    void OnClaim(View entry, int targetIdx);

    engine::Subscriptions _listening;
    std::int64_t _minutesShown = -1;
};
