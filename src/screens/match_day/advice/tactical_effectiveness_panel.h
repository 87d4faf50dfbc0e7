#pragma once

#include "ui/panels/refreshing_panel.h"

/// How well the squad has learnt each of the fifteen things that it drills.
class TacticalEffectivenessPanel : public RefreshingPanel
{
public:
    void RefreshPanel() override;
};
