#pragma once

#include "screens/business/business_panel.h"

/// Where the club's money comes from and where it goes, this season against the last.
class FinancesPanel : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;
};

/// Last week and the season line by line, and where the season will end.
class FinancialBreakdown_Panel : public BusinessPanel
{
public:
    void Bind(engine::Binder& layout) override;

protected:
    void Fill(View screen, Club& club) override;
};
