#pragma once

#include "transfers/browsing/club_requirements.h"
#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"

/// What other clubs are looking for, and which of the user's players he could offer them.
class ClubRequirementsPanel : public RefreshingPanel
{
public:
    using RefreshingPanel::BringIn;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;

private:
    void SetUpEntry(View row, const SearchRequirementMatch& match);
    void SetUpList(const SearchRequirementMatch& match);

    PlayerSearch _chosen;
};
