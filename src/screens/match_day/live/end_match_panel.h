#pragma once

#include "ui/panels/base_panel.h"

/// A friendly or an under-23 match is over: its figures and its star man. The way on leads home.
class EndMatchPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
};
