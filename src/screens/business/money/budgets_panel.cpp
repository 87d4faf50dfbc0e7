#include "screens/business/money/budgets_panel.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/accounts/running_costs.h"
#include "finance/board/board_requests.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "finance/season_projection.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar.h"
#include "screens/business/business_views.h"
#include "squad/morale/board_mood.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

using MoneyViews::MoneyFact;
using MoneyViews::ProfitFact;

namespace
{
bool SetsOwnBudgets() { return User().userRole == UserRole::Chairman; }

int FundsSpent(const FinanceController& accounts)
{
    return Money::Less(accounts._transferBudget, accounts.GetRemainingTransferBudget(true));
}

/// What a chairman has spent, he has evidently allowed himself.
int FundsShown(const FinanceController& accounts)
{
    return SetsOwnBudgets() ? std::max(accounts._transferBudget, FundsSpent(accounts)) : accounts._transferBudget;
}

/// The rules decide how far a step goes, so the stepper only tells which way the user wants.
void OfferSteps(View stepper, int amount, const std::function<bool(int way)>& canGo)
{
    stepper.Range(amount - 1.0 * canGo(-1), amount + 1.0 * canGo(1)).Value(amount);
}
int WayFrom(int amount, int asked) { return asked > amount ? 1 : -1; }

View::Fact WhatIsLeft(int amount)
{
    const bool isOver = amount < 0;
    return {isOver ? "BudgetsOver" : "BudgetsLeft", Utils::GetFormattedCurrency(std::abs(amount)),
            isOver ? MoneyViews::StyleOfOverspending(*MyClub()) : "good"};
}

/// The board looks at the sum: one budget may run over while the other makes up for it.
bool IsCoveredByOther(int amountLeft)
{
    return amountLeft < 0 && MyClub()->_financeController->GetProjectedSurplusDeficit() >= 0;
}

/// Of a user's two budgets one pays for what the other lacks.
View::Fact WhatIsLeftBesideOther(int left)
{
    const int ofBoth = MyClub()->_financeController->GetProjectedSurplusDeficit();
    if (left <= 0)
        return WhatIsLeft(left);
    return ofBoth > 0 ? WhatIsLeft(std::min(left, ofBoth))
                      : View::Fact{"BudgetsForOther", Utils::GetFormattedCurrency(left), "warn"};
}

/// <budget-card>. A coach only looks on.
void ShowBudget(View card, int shown, int budget, int used, const std::function<bool(int way)>& canGo)
{
    const bool mayChange = User().userRole != UserRole::Coach;
    const int left = Money::Less(budget, used);
    const bool isCovered = IsCoveredByOther(left);
    const char* style = isCovered ? "warn" : left < 0 ? MoneyViews::StyleOfOverspending(*MyClub()) : "";
    OfferSteps(card["stepper"].Show(mayChange), shown, canGo);
    card["beyond"].Show(shown != budget).Term("BudgetsSpentBeyond", Utils::GetFormattedCurrency(budget));
    card["atLimit"].Show(SetsOwnBudgets() && !canGo(1) && FundsAvailableAt(*MyClub()) > 0);
    card["atFloor"].Show(SetsOwnBudgets() && !canGo(-1) && shown == budget && left >= 0);
    card["fixed"].Show(!mayChange).Money(budget);
    card["used"].Money(used);
    card["used"]["bar"].Value(used, std::max(budget, 1)).Style(style);
    card["share"].Value(engine::Truncate(100.0 * std::max(used, 0) / std::max(budget, 1))).Style(style);
    card["share"]["bar"].Style(style);
    MoneyViews::ShowFact(card["left"], isCovered
                                           ? View::Fact{"BudgetsFromOther", Utils::GetFormattedCurrency(-left), style}
                                           : WhatIsLeftBesideOther(left));
}

void ShowBank(View screen, const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const SeasonProjection projection = SeasonProjection::Of(club);
    std::vector facts = {MoneyFact("JobsBankBalance", accounts._balance),
                         MoneyFact("AccountsPending", PendingAfterRunningCosts(accounts)),
                         ProfitFact("AccountsProjectedProfit", projection.Profit()),
                         MoneyFact("AccountsProjectedBalance", projection.closingBalance)};
    if (SetsOwnBudgets())
        facts.insert(facts.begin() + 2,
                     {MoneyViews::OverdraftFact(), MoneyFact("FinancesAvailable", FundsAvailableAt(club))});
    screen["bank"].Facts(facts);
    screen["assumption"].Show(accounts.GetRemainingTransferBudget(true) > 0 &&
                              DateManager::GetWeeksUntilEndOfSeason() > 0);
    screen["warning"]
        .Show(projection.WillExceedOverdraft())
        .Term(SetsOwnBudgets() ? "AccountsOverdraftWarning" : "AccountsDebtWarning");
    screen["seller"].As<Avatar>().SetFromStaff(club.GetStaffMember(StaffType::CommercialManager));
    MoneyViews::ShowHealth(screen["health"], club);
}

/// Fresh money has the club rated anew: a poorer one is allowed less, and a richer one costs more to run.
void ShowNewRating(View reason, const FinanceController& accounts, int investment)
{
    const int last = accounts._financialHealth, next = accounts.GetCurrentFinancialHealth(investment);
    const auto runningCosts = [](int health) {
        return engine::PerCent(100.0 / FinanceController::GetOperatingCostsScalar(health), "0.#");
    };
    if (!reason.Show(next != last).IsShown())
        return;
    if (next > last)
        reason.Term("BudgetsBoostRating");
    else
        reason.Term("BudgetsBoostRicher", runningCosts(next), runningCosts(last));
}

void ShowBoost(View card, const Club& club)
{
    const int wait = BudgetBoost::DaysUntilAvailable(), amount = BudgetBoost::GetBudgetBoostAmount(club);
    card["face"].As<Avatar>().SetFromBoard(&club);
    card["mood"].Value(MoodOfBoard(User().userMoraleData));
    card["offer"].Term("BoostsAvailableFundsAmount",
                       Utils::StringFormat("{0} ({1})", Utils::GetFormattedCurrency(amount),
                                           engine::PerCent(BudgetBoost::GetBudgetMultiplier(club))));
    if (wait == 0 && RaiseFinances::IsTooLateToBuyWithIt())
        card["usesLeft"].Term("RaiseTooLateToBuy");
    else
        card["usesLeft"].Term("BudgetsBoostsLeft", BudgetBoost::UsesLeft());
    ShowNewRating(card["rating"], *club._financeController, amount);
    card["buy"]
        .DirectorPoints(BudgetBoost::GetBudgetBoostCoinCost(club))
        .OffUnless(wait == 0, Utils::StringFormat(engine::Terms::Get("BudgetBoostAvailable"), wait));
}

void ShowSalary(View card)
{
    const bool isOpen = BudgetPlanner::IsSalaryNegotiable();
    OfferSteps(card["salary"].Show(isOpen), User().GetDirectorSalaryAsCash(), BudgetPlanner::CanChangeSalary);
    card["salaryLabel"].Show(isOpen);
    card["cash"].Show(!isOpen).Money(User().GetDirectorSalaryAsCash());
    card["coins"].Coins(User().GetDirectorSalaryAsCoins());
}
}

int BudgetsPanel::CountUp::At(float progress) const
{
    return engine::Truncate(std::lerp<double>(from, to, std::min(progress, 1.0f)));
}

void BudgetsPanel::Bind(engine::Binder& layout)
{
    BusinessPanel::Bind(layout);
    layout.On("MeetTheBoard", BoardRequests::MeetTheBoard);
    layout.On("Boost", [this] { Settle(BudgetBoost::Buy(*MyClub()), CoinPopUpReason::NotEnoughDP); });
    layout.On("Wages",
              [this](int asked) { ChangeWages(WayFrom(MyClub()->_financeController->GetTotalWageBudget(), asked)); });
    layout.On("Funds", [this](int asked) { ChangeFunds(WayFrom(FundsShown(*MyClub()->_financeController), asked)); });
    layout.On("Salary", [this](int asked) {
        BudgetPlanner::ChangeSalary(WayFrom(User().GetDirectorSalaryAsCash(), asked));
        RefreshPanel();
    });
}

void BudgetsPanel::BringIn(bool calledByManager)
{
    if (calledByManager)
        _planner.reset();
    BusinessPanel::BringIn(calledByManager);
}

void BudgetsPanel::Fill(View screen, Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const int budget = Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget);
    _annualBudget = {_annualBudget.At(newBudgetLerp), budget};
    _surplus = {_surplus.At(newBudgetLerp), accounts.GetProjectedSurplusDeficit()};
    newBudgetLerp = _planner ? 0 : 1;
    if (!_planner || !_planner->IsFor(club))
        _planner.emplace(club);

    ShowTotals();
    screen["spend"].Money(accounts.GetProjectedAnnualSpend());
    const int soonFree = WagesOfLeaversAt(club);
    screen["soonFree"]
        .Show(soonFree > 0 && accounts.GetProjectedSurplusDeficit() < 0)
        .Term("BudgetsWagesSoonFree", Utils::GetFormattedCurrency(soonFree));
    screen["howTo"]
        .Show(User().userRole != UserRole::Coach)
        .Term(SetsOwnBudgets() ? "BudgetsChairmanHint" : "BudgetsMoveHint",
              Utils::GetFormattedCurrency(_planner->AnnualMove()));
    ShowWages(screen["wages"], club);
    ShowFunds(screen["funds"], club);
    ShowBank(screen, club);
    ShowBoost(screen["boost"].Show(!SetsOwnBudgets()), club);
    if (screen["pay"].Show(SetsOwnBudgets()).IsShown())
        ShowSalary(screen["pay"]);
    screen["meet"].Show(!SetsOwnBudgets());
    // A chairman goes to his bank, which is open all year.
    screen["raise"].OffUnless(SetsOwnBudgets() || !RaiseFinances::IsTooLateForInvestments(),
                              engine::Terms::Get("RaiseSeasonOver"));
}

void BudgetsPanel::ShowWages(View card, const Club& club) const
{
    const FinanceController& accounts = *club._financeController;
    const int budget = accounts.GetTotalWageBudget();
    ShowBudget(card, budget, budget, accounts.GetProjectedAnnualWage(), [this](int way) {
        return SetsOwnBudgets() ? _planner->CanChangeWageBudget(way) : _planner->CanMoveMoney(way);
    });
    std::vector facts = {MoneyFact("BudgetsFirstBudget", accounts._wageBudget),
                         MoneyFact("BudgetsWeeklyBudget", WeeklyWageBudgetAt(club)),
                         MoneyFact("BudgetsPlayersWages", accounts.GetTotalPlayerWageBill(true)),
                         MoneyFact("BudgetsStaffWages", club._staffController->GetTotalStaffWage()),
                         MoneyFact("BudgetsAllWages", accounts.GetTotalWageBill(true))};
    if (!SetsOwnBudgets())
        facts.insert(facts.begin() + 2,
                     MoneyFact("BudgetsHighestWeekly", accounts.GetInitialWeeklyWageBudgetWithWageCapMultiplier()));
    card["facts"].Facts(facts);
    const int bonus = accounts.GetEndOfSeasonRewardBonus();
    const View screen = *this;
    // The board looks at the sum of both budgets.
    screen["oneBudget"]
        .Show(!SetsOwnBudgets() && accounts.GetProjectedAnnualWage() > budget &&
              accounts.GetProjectedSurplusDeficit() >= 0)
        .Term(_planner->CanMoveMoney(1) ? "MarketOneBudget" : "BudgetsWagesCovered");
    screen["beforeBonus"].Show(bonus > 0).Money(accounts.GetProjectedAnnualWagewithoutbonus());
    screen["bonus"].Show(bonus > 0).Money(bonus)["label"].Term("CommittedBonusPercentage",
                                                               engine::Truncate(User().hittingTargetBonus * 100));
}

void BudgetsPanel::ShowFunds(View card, const Club& club) const
{
    const FinanceController& accounts = *club._financeController;
    ShowBudget(card, FundsShown(accounts), accounts._transferBudget, FundsSpent(accounts), [this](int way) {
        return SetsOwnBudgets() ? _planner->CanChangeAvailableFunds(way) : _planner->CanMoveMoney(-way);
    });
    card["facts"].Facts({MoneyFact("BudgetsFeesPaid", accounts.GetTransferOutgoings()),
                         MoneyFact("AccountsSales", accounts.GetTransferIncome())});
    const float percent = 100 * FinanceController::GetFinancialHealthModifier(
                                    FinanceController::FinancialHealthMod::TransferReinvest, &club);
    View(*this)["reinvestment"].Term(percent > 0 ? "BoardAllowPerOfTransferFee" : "BudgetsBoardKeepsFees",
                                     engine::Truncate(percent), engine::Truncate(percent * 0.25f),
                                     Utils::GetFormattedCurrency(Utils::RoundFigure(accounts.GetThreshold() * 3.0f)));
}

void BudgetsPanel::ShowTotals() const
{
    const View screen = *this;
    screen["total"].Money(_annualBudget.At(newBudgetLerp));
    MoneyViews::ShowFact(screen["surplus"], WhatIsLeft(_surplus.At(newBudgetLerp)));
}

void BudgetsPanel::ChangeWages(int way)
{
    SetsOwnBudgets() ? _planner->ChangeWageBudget(way) : _planner->MoveMoney(way);
    ShowChange(way, SetsOwnBudgets() ? 0 : -way);
}

void BudgetsPanel::ChangeFunds(int way)
{
    SetsOwnBudgets() ? _planner->ChangeAvailableFunds(way) : _planner->MoveMoney(-way);
    ShowChange(SetsOwnBudgets() ? 0 : -way, way);
}

void BudgetsPanel::ShowChange(int wagesWay, int fundsWay)
{
    const View screen = *this;
    screen["wages"]["change"].Show(wagesWay != 0).Value(wagesWay);
    screen["funds"]["change"].Show(fundsWay != 0).Value(fundsWay);
    timeToRemoveArrows = wagesWay || fundsWay ? timeToShowArrows : 0;
    RefreshPanel();
}

void BudgetsPanel::ActivePanelUpdate()
{
    BusinessPanel::ActivePanelUpdate();
    const float seconds = static_cast<float>(engine::Time::FrameSeconds());
    if (timeToRemoveArrows > 0 && (timeToRemoveArrows -= seconds) <= 0)
        ShowChange(0, 0);
    if (newBudgetLerp < 1)
    {
        newBudgetLerp += seconds;
        ShowTotals();
    }
}
