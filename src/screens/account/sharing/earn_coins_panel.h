#pragma once

#include "ui/panels/base_panel.h"

/// Coins for a post about the game, and the ways to its makers' pages where there are any.
class EarnCoins_Panel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
};

/// Shares the screen once nothing on it is coming or going.
void ShareWhenStill(bool asPost);
