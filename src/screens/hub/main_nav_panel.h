#pragma once

#include "ui/panels/base_panel.h"

/// The navigation around the hub's pages: a bar below them, or a rail beside them.
class MainNavPanel : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void EnableNavButtons(bool enable);

protected:
    void Created() override;
    void Destroyed() override;
    void ActivePanelUpdate() override;

private:
    void UpdateFields();
    void LightPlace();
    void ClubChanged();

    engine::Subscriptions _events;
};
