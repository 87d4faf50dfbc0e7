#include "engine/core/numbers.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "show/notices.h"
#include "squad/morale/morale_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// What an investor brings, in base investments and percent of new fans, and which count of the season he raises.
struct Investor
{
    float money, fans;
    TickerTapePanelType news;
    int UserMessageData::*count;
};
constexpr Investor kInvestors[] = {
    {1.75f, 3, TickerTapePanelType::NewBillionaireInvestmentNonewDeal,
     &UserMessageData::BillionaireInvestmentsThisSeason},
    {0.75f, 1, TickerTapePanelType::NewBillionaireInvestmentNonewDeal, &UserMessageData::GlobalInvestmentsThisSeason},
    {0.3f, 0, TickerTapePanelType::GlobalLocalInvestment, nullptr}, // local
    {0.4f, 1, TickerTapePanelType::GlobalLocalInvestment, nullptr}, // supporters
    {0.6f, 1, TickerTapePanelType::GlobalLocalInvestment, nullptr}, // celebrity
    {1, 2, TickerTapePanelType::NewBillionaireInvestmentNonewDeal, &UserMessageData::MillionaireInvestmentsThisSeason},
};

Investor InvestorOf(FinanceController::InvestmentType type)
{
    return Money::Step(kInvestors, static_cast<int>(type) + 1, Investor{});
}

/// All of it is in the bank at once: it is no income, of which the running costs and the taxman would take a share.
void Invest(FinanceController& accounts, int amount)
{
    accounts.UpdateBalance(amount);
    Money::Add(accounts._transferBudget, amount);
}
}

void FinanceController::NewBoardInvestment(int transferBudgetIncrease)
{
    Invest(*this, transferBudgetIncrease);
    _financialHealth = static_cast<std::int8_t>(GetCurrentFinancialHealth());
}

/// New owners spend a quarter of the transfer budget on other things.
int FinanceController::NewBoardInvestmentReduction()
{
    const int cut = _transferBudget / 4;
    SpendDevFunds(cut);
    return cut;
}

int FinanceController::GetBaseInvestment() const
{
    constexpr int kForEachFan[] = {15, 4, 2};
    const int level = _parentClub->GetTier(true);
    const int amount =
        std::max(Money::Times(_parentClub->_fanbase, Money::Step(kForEachFan, level, 1) * level), 500'000);
    const float step = amount >= 10'000'000 ? 5'000'000 : amount >= 1'000'000 ? 1'000'000 : 250'000;
    return engine::Truncate(Utils::RoundToIncrement(amount, step));
}

int FinanceController::GetInvestmentForType(InvestmentType investmentType) const
{
    return engine::Truncate(InvestorOf(investmentType).money * GetBaseInvestment());
}

void FinanceController::GetInvestmentIncrease(InvestmentType investmentType, int& addedFunds,
                                              float& fanbaseIncrease) const
{
    addedFunds = GetInvestmentForType(investmentType);
    fanbaseIncrease = InvestorOf(investmentType).fans;
}

void FinanceController::ClubInvestment(InvestmentType investmentType, bool viaPlayerPurchase)
{
    RUDUser& user = User();
    const Investor investor = InvestorOf(investmentType);
    const int amount = GetInvestmentForType(investmentType);
    Invest(*this, amount);
    if (investor.count)
        Money::Add(user.userMessageData.*investor.count, 1);

    const bool isBillionaire = investmentType == InvestmentType::Billionaire;
    const bool isNoticed = !isBillionaire || IsMyClub();
    const bool isNews = investmentType != InvestmentType::Supporters || viaPlayerPurchase;
    const bool earnsNewDeal = isBillionaire && !user.playingAnyClubMode && !_parentClub->IsCustomClub();
    if (isNoticed)
        _parentClub->AdjustFanbaseByPercentage(1 + investor.fans / 100, false);
    if (isNoticed && isNews)
        TellUser(_parentClub, earnsNewDeal ? TickerTapePanelType::NewBillionaireInvestment : investor.news, 1, amount);
    if (IsMyClub())
    {
        MoraleManager::IncreaseMoraleAfterInvestment(investmentType);
        user.ExtendContractAfterInvestment(static_cast<int>(investmentType));
        _parentClub->CheckBudgets(false);
    }
    if (isNews)
        Show::NotifiedSave();
}
