#pragma once

#include "ui/panels/base_panel.h"

/// Stands over everything while a new season is prepared, and says how far that is.
class ProcessingPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;
    void StageUpdated(int stage);

protected:
    void Enabled() override;
    void Disabled() override { _whileEnabled.Leave(); }

private:
    engine::Subscriptions _whileEnabled;
};
