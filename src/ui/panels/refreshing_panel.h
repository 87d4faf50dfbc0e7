#pragma once

#include "ui/panels/base_panel.h"

/// A screen that fills itself: when it comes in, whenever a pop-up that may have changed the world has gone, and in the
/// new words when the language has changed.
class RefreshingPanel : public BasePanel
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
    void Refresh();

    bool _isStale = false, _wasCovered = false;
    engine::Subscription _languageChanged;
};
