#pragma once

#include "screens/business/business_panel.h"

/// How many fans there are, what worries them, and the campaigns that win more.
class FanbaseHomepagePanel : public BusinessPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

protected:
    void Fill(View screen, Club& club) override;
};
