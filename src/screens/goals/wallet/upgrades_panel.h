#pragma once

#include "ui/panels/base_panel.h"

/// The camps and boosts that can be had today.
class UpgradesPanel : public BasePanel
{
public:
    using BasePanel::BringIn;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshButtons();

protected:
    void Created() override;

private:
    engine::Subscriptions _listening;
};
