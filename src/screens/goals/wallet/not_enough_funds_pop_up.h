#pragma once

#include "ui/panels/base_panel.h"

/// The board says that the club can't pay.
class NotEnoughFundsPopUp : public BasePanel
{
public:
    using BasePanel::BringIn;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
};
