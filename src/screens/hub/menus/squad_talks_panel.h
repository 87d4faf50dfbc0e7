#pragma once

#include "ui/panels/base_panel.h"

/// The talks with the squad that the club's results call for.
class SquadTalksPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;
};
