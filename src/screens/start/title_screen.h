#pragma once

#include "ui/panels/base_panel.h"

/// The first thing that a player sees: the game's name on a match night, and the way in.
class TitleScreen : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    /// There is nothing before it.
    void GoBack() override {}

protected:
    void ActivePanelUpdate() override;

private:
    bool _hasStartedUp = false;
};
