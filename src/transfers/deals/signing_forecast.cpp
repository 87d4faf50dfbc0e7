#include "transfers/deals/signing_forecast.h"

#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "staff/contract_terms.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/deals/talks.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/settlement_days.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

static SigningCost CostOfContract(int wage, int years, int signingOnFee, int agent)
{
    return {std::int64_t{FinanceController::GetAgentFee(wage, years, agent)} + signingOnFee, wage};
}

SigningCost CostOf(const StaffTransferOffer& offer, Staff& staff)
{
    const int years = offer.yearsFromOne > 0 ? offer.yearsFromOne - 1
                                             : StaffTransferMarket::GetLongestHireTerm(staff, *offer._club, offer.role);
    const int signingOnFee = FinanceController::GetSigningOnFee(offer._wageAmount, years, staff.GetClub() != nullptr);
    return CostOfContract(offer._wageAmount, years, signingOnFee, Utils::GetAgent(&staff)).WithFee(offer._feeAmount);
}

namespace
{
SigningCost CostOfRenewal(int wage, int present, int years, int signingOnFee, int agent)
{
    const int fee = signingOnFee < 1 ? FinanceController::GetSigningOnFee(wage, years, false) : signingOnFee;
    SigningCost cost = CostOfContract(wage, years, fee, agent);
    cost.newWages -= present;
    return cost;
}

/// A coach's board may give him the longest contract that clubs give without talks.
int LikelyTerm(const Player& player)
{
    return User().userRole == UserRole::Coach ? ContractTerms::GetClubsPlayerTerms(player).maximum
                                              : ContractTerms::GetAskedPlayerTerm(player);
}
}

SigningCost CostOf(const PlayerTransferOffer& offer, Player& player)
{
    const int years = offer.years >= 0 ? offer.years : LikelyTerm(player);
    const int signingOnFee = offer.signingOnFee >= 0
                                 ? offer.signingOnFee
                                 : ContractTerms::GetUsualSigningOnFee(52.0f * years * offer._wageAmount);
    const int fee = player.GetClub() ? TransferMarket::GetLastPlayerBidAmount(&player) : 0;
    return CostOfContract(offer._wageAmount, years, signingOnFee, Utils::GetAgent(&player)).WithFee(fee);
}

namespace
{
template <class List>
std::int64_t CostOfOurs(const List& list)
{
    const auto ours = std::ranges::find_if(list.offers, [](const auto& offer) { return offer._club == MyClub(); });
    return list.offeree && ours != list.offers.end() ? CostOf(*ours, *list.offeree).Total() : 0;
}
}

SigningCost LikelyCostOfContract(Player& player)
{
    int wage = 0, least = 0;
    player.GetNewMinimumAndAgentDemands(MyClub(), wage, least);
    const int years = LikelyTerm(player);
    return CostOfContract(wage, years, ContractTerms::GetUsualSigningOnFee(52.0f * years * wage),
                          Utils::GetAgent(&player));
}

SigningCost CostOfRenewal(Player& player, int wage, int years, int signingOnFee)
{
    return CostOfRenewal(wage, player.WageAtOwnClub(), years, signingOnFee, Utils::GetAgent(&player));
}

SigningCost CostOfRenewal(Staff& staff, int wage, int years, int signingOnFee)
{
    return CostOfRenewal(wage, staff.Wage(), years, signingOnFee, Utils::GetAgent(&staff));
}

std::optional<int> BoardsLimitOnFees()
{
    const TargetsController& board = User().targets;
    const auto slot =
        std::ranges::find(board.targets, TargetsController::TargetType::TransferFees) - board.targets.begin();
    return board.HasHitTarget(static_cast<int>(slot)) ? std::optional<int>(board.targetValues[slot]) : std::nullopt;
}

bool BreaksBoardsTarget(const SigningCost& cost)
{
    const std::optional<int> limit = BoardsLimitOnFees();
    return limit && MyClub()->_financeController->GetTransferOutgoings() + cost.paidAtOnce > *limit;
}

std::int64_t CostOfOpenOffers(const Player* except)
{
    std::int64_t cost = 0;
    for (const auto& [playerID, list] : TransferMarket::s_activeOffers)
        if (list.offeree != except && TransferMarket::IsPlayerWeighingTerms(list.offeree))
            cost += CostOfOurs(list);
    for (const auto& [staffID, list] : StaffTransferMarket::ActiveOffers)
        cost += CostOfOurs(list);
    return cost;
}

Sentence CautionOfOpenOffers(const SigningCost& cost, const Player* player)
{
    const std::int64_t left = cost.FundsLeft(), others = CostOfOpenOffers(player);
    return left >= 0 && left < others ? Sentence{"TalksOpenOffers", {engine::SpokenMoney(others)}} : Sentence{};
}

/// It looks a week before the summer window shuts; in winter the user only has to sell first.
std::optional<Date> GetLastDayOverBudget()
{
    const Date lastDay = TransferMarket::GetSummerWindowEndDate().AddDays(-8), today = DateManager::gameDate;
    const bool isAhead = today >= Date(today.Year(), June, kSeasonChangeDay) && today <= lastDay;
    return isAhead && User().userRole != UserRole::Chairman ? std::optional(lastDay) : std::nullopt;
}

/// In good health a club can't overspend so much before the next season.
bool MayBoardSellItself()
{
    constexpr int kGoodHealth = 2;
    if (!MyClub()) // letters outlast a job
        return false;
    const FinanceController& accounts = *MyClub()->_financeController;
    return accounts._financialHealth > kGoodHealth || accounts.ShouldForceSell();
}

Sentence CautionOfOverspending(std::int64_t cost)
{
    const bool mayBoardSell = MayBoardSellItself();
    const std::string sum = engine::SpokenMoney(cost);
    if (const std::optional<Date> lastDay = GetLastDayOverBudget())
        return {mayBoardSell ? "TalksOverBudgetSummer" : "TalksOverBudgetTrust",
                {sum, Utils::ToDateString(*lastDay, "d MMMM")}};
    return {mayBoardSell ? "TalksOverBudget" : "TalksOverBudgetSellFirst", {sum}};
}

PurchasesOfJuly PurchasesAhead()
{
    PurchasesOfJuly due;
    const Date today = DateManager::gameDate;
    const int weeks = CountSettlementDays(Date(today.Year(), July, 1), DateManager::GetEndOfSeasonDate());
    if (!MyClub() || today.Month() != June || weeks == 0) // as long as the old season lasts
        return due;
    const auto add = [&](const auto& agreement, int agentsFee) {
        if (agreement.toClubID != MyClub()->_clubID)
            return;
        Money::Add(due.fees, Money::Sum(agreement.signingFee, agentsFee));
        Money::Add(due.wages, Money::Times(agreement.wage, weeks));
    };
    for (const LoanAgreement& agreement : User().loanAgreementManager.loanAgreements)
        if (agreement.loanType == LoanType::ObligationToBuy)
            add(agreement, std::max(agreement.fee, 0));
    for (const PreContractAgreement& agreement : User().preContractManager.preContractAgreements)
        add(agreement, 0);
    return due;
}

Sentence CautionOfCost(const SigningCost& cost, const Player* renewed)
{
    if (cost.IsOverFunds() && User().userRole != UserRole::Chairman)
    {
        const std::int64_t sum = cost.paidAtOnce + std::max<std::int64_t>(cost.WagesSetAside(), 0);
        if (!MyClub()) // letters outlast a job
            return CautionOfOverspending(sum);
        const int soonFree = WagesOfLeaversAt(*MyClub(), renewed); // in June, when the new season's budgets are there
        const PurchasesOfJuly ahead = PurchasesAhead();
        const bool isEnough = soonFree > 0 && cost.FundsLeft() + soonFree >= Money::Sum(ahead.fees, ahead.wages);
        return isEnough ? Sentence{"TalksWagesSoonFree", {engine::SpokenMoney(sum), engine::SpokenMoney(soonFree)}}
                        : CautionOfOverspending(sum);
    }
    if (cost.IsOverFunds())
        return {"TalksOverOverdraft"};
    if (cost.IsOverTransferBudget())
        return {"TalksOverTransferBudget"};
    return BreaksBoardsTarget(cost) ? Sentence{"TalksBreaksTarget"} : Sentence{};
}

SigningCost LikelyCostOfDeal(Player& player)
{
    const int fee = std::max(Utils::RoundFigure(player.GetGenericPlayerValuation()), player._listedValue);
    return LikelyCostOfContract(player).WithFee(player.GetClub() ? fee : 0);
}

std::optional<int> TransferBudgetOfChairman()
{
    if (User().userRole != UserRole::Chairman || !MyClub())
        return std::nullopt;
    return MyClub()->_financeController->GetRemainingTransferBudget(true);
}
