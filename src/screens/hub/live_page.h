#pragma once

#include "ui/panels/base_panel.h"

/// A page that reads the world anew when it comes in, and whenever a pop-up that may have changed the world has gone.
class LivePage : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    virtual void RefreshPanel() = 0;

protected:
    void ActivePanelUpdate() override;
    /// Once, in the next frame in which it is shown.
    void RefreshSoon() { _isStale = true; }

private:
    bool _isStale = false, _wasCovered = false;
};
