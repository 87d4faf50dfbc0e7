#include "ui/panels/catalogue.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "screens/business/money/budgets_panel.h"
#include "screens/business/money/finances_panel.h"
#include "screens/business/money/raise_finance_screen_util.h"
#include "show/business.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static void SetBankBalance(const std::string& amount) { MyClub()->_financeController->_balance = std::stoi(amount); }

static void SinkIntoDebt()
{
    SetBankBalance("-124500000");
    MyClub()->_financeController->_netTransferFeesIncome = 1'400'000;
    User().userMessageData.OverdraftWarningsTriggered = 3;
    User()._overdraftLimit = 10'000'000;
    User().overdraftExpiryDate = User().GetOverdraftExpiryDate();
    User()._bankLoanOutstanding = 9'000'000;
    User()._bankLoanMonthlyPayment = 1'000'000;
    User()._bankLoanInterestRate = 25;
    User().hittingTargetBonus = 0.1f;
}

/// The transfer budget makes up for it.
static void OverspendOnWages()
{
    FinanceController& accounts = *MyClub()->_financeController;
    const int excess = accounts.GetTotalWageBudget() - accounts.GetProjectedAnnualWage() + 500'000;
    accounts._netWageChanges -= excess;
    accounts._transferBudget += excess;
}

static void ListMoney(Catalogue& area)
{
    // clang-format off
    area.Screen<FinancesPanel>(Layer::Main, SceneID::Hub)
        .Variant("debt").From("chairman").Before(SinkIntoDebt);
    area.Screen<FinancialBreakdown_Panel>(Layer::Main, SceneID::Hub)
        .Variant("debt").From("chairman").Before(SinkIntoDebt);
    area.Screen<BudgetsPanel>(Layer::Main, SceneID::Hub)
        .Variant("debt").From("chairman").Before(SinkIntoDebt)
        .Variant("wages-over").Before(OverspendOnWages)
        .Variant("poorer").Before([] { MyClub()->_financeController->_financialHealth = 1; SetBankBalance("0"); })
        .Variant("very-poor").Before([] { MyClub()->_financeController->_financialHealth = 5; })
        .Variant("coach").From("coach");
    area.Screen<RaiseFinanceScreenUtil>(Layer::Main, SceneID::Hub)
        .Variant("locked").Before([] { MyClub()->_financeController->_transferBudget = Money::kLargestBalance; })
        .Variant("chairman").From("chairman").Before([] { SetBankBalance("-500000"); })
        .Variant("debt").From("chairman").Before(SinkIntoDebt);
    // clang-format on
    area.Answer<FinancesPanel>(Show::Finances);
    area.Answer<FinancialBreakdown_Panel>(Show::FinancialBreakdown);
    area.Answer<BudgetsPanel>(Show::Budgets);
    area.Answer<RaiseFinanceScreenUtil>(Show::RaiseFinance);
    area.Step("bank-balance", SetBankBalance);
}
static const Catalogue::Entry kMoney("business/money", ListMoney);
