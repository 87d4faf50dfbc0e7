#pragma once

#include "ui/panels/refreshing_panel.h"

/// The three scouts with their searches, and the reports that are being written.
class ScoutHubPanel : public RefreshingPanel
{
public:
    void RefreshPanel() override;
};
