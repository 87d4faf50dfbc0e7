#pragma once

#include "ui/panels/refreshing_panel.h"

/// How ready the side is for its next match: what to put right, what is going well, and the state of every player.
class MatchPreparationPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
};
