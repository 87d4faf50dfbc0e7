#pragma once

#include "ui/panels/base_panel.h"

struct ClubRecord;

/// The totals and the records of the user's career, or of one spell at a club.
class RecordsPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    /// Opens with this spell; with none, with the career alone.
    void SetClubHistory(const ClubRecord* history);
    void BringIn(bool calledByManager) override;
    void DismissCompleteEvent() override;

private:
    void Refresh();
    void UpdateHistory();

    const ClubRecord* clubHistory = nullptr; // only while the screen is open
};
