#pragma once

#include "squad/medical/treatment_plan.h"
#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"

/// The medical centre: treatments for those who are short of their best, and the injured.
class TreatmentCenterPanel : public RefreshingPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;
    /// Brings it in. Where both don't fit, one of the two lists comes first.
    void Open(bool onInjuries);

private:
    void ActivePanelUpdate() override;
    void ShowTreatments();
    void ShowTreatment(View row, int index);
    void OnTreatPlayers(bool isPaidInTokens);

    TreatmentPlan _plan;
    /// From the payment on, which delivers everything; the rows only show it happen.
    std::optional<float> treatmentTimeElapsed;
};
