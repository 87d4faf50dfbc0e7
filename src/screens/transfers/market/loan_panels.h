#pragma once

#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"

struct LoanOffer;
struct LoanRecord;

/// The clubs that would like to borrow one of the user's players.
class LoanOffersPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

private:
    void SetLoanOffer(View card, const LoanOffer& offer);
};

/// How the players whom he has lent are getting on.
class LoanWatchPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

private:
    void SetLoanInfo(View card, const LoanRecord& record);
};
