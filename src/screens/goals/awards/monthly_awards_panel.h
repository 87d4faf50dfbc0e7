#pragma once

#include "ui/panels/base_panel.h"

/// Last month's manager and the leading scorers of each league in the user's country.
class MonthlyAwardsPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;
};
