#pragma once

#include "ui/panels/refreshing_panel.h"

/// A page of the hub, from which a button may lead to any other screen.
class LivePage : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
};
