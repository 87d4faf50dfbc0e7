#pragma once

#include "ui/panels/base_panel.h"

/// Whoever has left his club sees the day pass that follows at once.
class AdvancingPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;

protected:
    void Enabled() override;
    void Disabled() override { _whileEnabled.Leave(); }

private:
    engine::Subscriptions _whileEnabled;
};
