#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/accounts/running_costs.h"
#include "finance/club_post.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "finance/ground/building_upkeep.h"
#include "finance/raise_finances.h"
#include "goals/achievement_manager.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Truncate;

namespace
{
constexpr float kCostOfCommerce = 0.15f;

/// Closes one line of the accounts: it becomes last week's figure and counts towards the season.
void Settle(int amount, int& lastWeek, int& season)
{
    lastWeek = amount;
    Money::Add(season, amount);
}

/// What was booked this week. The next week starts with nothing.
int Collect(int& thisWeek) { return std::exchange(thisWeek, 0); }

/// Everybody who neither plays nor coaches: a seventh of the wage budget, a little less when the squad is dear and a
/// little more when it is cheap.
int OtherWages(const FinanceController& accounts, int wageBill)
{
    const int leeway = std::abs(accounts._wageBudget / (12 * Money::kWeeks));
    const int unspent = Money::Less(accounts.GetWeeklyWageBudget(), wageBill);
    return accounts._wageBudget / (7 * Money::kWeeks) + std::clamp(unspent, -leeway, leeway);
}

int StadiumCosts(const Club& club)
{
    return Money::Sum(BuildingUpkeep::AtLevel(club, ConstructionType::facilities, club._facilitiesLevel, club._fanbase),
                      BuildingUpkeep::OfSeats(club, club.GetStadiumTier(), club.GetCapacity(true), club._fanbase));
}

void UnlockForRevenue(int revenue)
{
    using Achievement = AchievementManager::Achievement;
    constexpr std::pair<int, Achievement> kRevenues[] = {{1'000'000, Achievement::Achieve1MilRevenue},
                                                         {100'000'000, Achievement::Achieve100MilRevenue},
                                                         {1'000'000'000, Achievement::Achieve1BilRevenue}};
    for (const auto& [above, achievement] : kRevenues)
        if (revenue > above)
            AchievementManager::UnlockAchievement(achievement);
}
}

void FinanceController::UpdateWeeklyFinances()
{
    SettleIncome();
    SettleCosts();
    SettleBalance();
    if (IsMyClub())
    {
        User()._adminFundsReceived = std::min(User()._adminFundsReceived, 0); // it is in the bank now
        UnlockForRevenue(GetAnnualRevenue());
        CheckFinanceTargets();
        CheckFinancesAgainstLastYears();
    }
    FinancesUpdated.Raise();
}

/// Only the user's club has sponsors of its own; the others get what is usual for their size.
void FinanceController::SettleIncome()
{
    const int sponsors = IsMyClub() ? GetSponsorshipRevenue(SponsorshipType::Max, false)
                                    : GetBaseSponsorshipAmount(SponsorshipType::Max, false);
    const int television = Truncate(_tvMoney / Money::kWeeks);

    Settle(GetWeeklyCommercialIncome(), _lwCommercialIncome, _netCommercialIncome);
    Settle(Money::Sum(Collect(_twTVIncome), television), _lwTVIncome, _netTVIncome);
    Settle(Money::Sum(Collect(_twSponsorshipIncome), sponsors), _lwSponsorshipIncome, _netSponsorshipIncome);
    Settle(Collect(_twGateIncome), _lwGateIncome, _netGateIncome);
    Settle(Money::Sum(Collect(_twMerchIncome), GetWeeklyMerchIncome()), _lwMerchIncome, _netMerchIncome);
    Settle(Collect(_twTransferFeesIncome), _lwTransferFeesIncome, _netTransferFeesIncome);
    Settle(Money::Sum(Collect(_twOtherIncome), GetWeeklyGrants()), _lwOtherIncome, _netOtherIncome);
    Settle(Collect(_twCompetitionIncome), _lwCompetitionIncome, _netCompetitionIncome);
    Settle(Collect(_twLoansReceived), _lwLoansReceived, _netLoansReceived);

    Money::Add(_netHomeGateReceiptsCollected, Collect(_homeGateReceiptsCollected));
    Money::Add(_netAwayGateReceiptsCollected, Collect(_awayGateReceiptsCollected));
    Money::Add(_netNeutralGateReceiptsCollected, Collect(_neutralGateReceiptsCollected));
    Money::Add(_netSeasonTotalTicketPrice, Collect(_seasonTotalTicketPrice));
}

FinanceController::Upkeep FinanceController::GetWeeklyUpkeep(int newWages) const
{
    const Club& club = *_parentClub;
    const int campaigns = IsMyClub() ? User().campaignController.GetWeeklyCosts(&club) : 0;
    return {.otherWages = OtherWages(*this, Money::Sum(GetTotalWageBill(true), newWages)),
            .stadium = StadiumCosts(club),
            .commercial = Truncate(GetWeeklyCommercialIncome() * kCostOfCommerce) + campaigns,
            .training =
                BuildingUpkeep::AtLevel(club, ConstructionType::trainingGround, club._trainingLevel, club._fanbase),
            .academy = BuildingUpkeep::AtLevel(club, ConstructionType::academy, club._youthLevel, club._fanbase)};
}

void FinanceController::SettleCosts()
{
    const Upkeep upkeep = GetWeeklyUpkeep();
    int wages = Money::Less(GetTotalWageBill(true), Collect(_lwWageFines));
    if (std::exchange(_payHitSeasonTargetBonus, false) && IsMyClub())
    {
        Money::Add(wages, GetEndOfSeasonRewardBonus());
        User().hittingTargetBonus = 0;
    }
    const int running = RunningCostsOf(*this, GetLastWeekRevenue());
    if (IsMyClub())
        ExtraCosts::Settle(_twOperatingCosts);

    Settle(wages, _lwWageCosts, _netWageCosts);
    Settle(upkeep.otherWages, _lwOtherWageCosts, _netOtherWageCosts);
    Settle(Money::Sum(Collect(_twOperatingCosts), running), _lwOperatingCosts, _netOperatingCosts);
    Settle(upkeep.stadium, _lwStadCosts, _netStadCosts);
    Settle(upkeep.commercial, _lwCommercialCosts, _netCommercialCosts);
    Settle(upkeep.training, _lwTrainingCosts, _netTrainingCosts);
    Settle(upkeep.academy, _lwAcademyCosts, _netAcademyCosts);
    Settle(Collect(_twDevCosts), _lwDevCosts, _netDevCosts);
    Settle(Collect(_twTransferCosts), _lwTransferCosts, _netTransferCosts);
    Settle(Collect(_twAgentCosts), _lwAgentCosts, _netAgentCosts);
    Settle(Collect(_twLoanRepayments), _lwLoanRepayments, _netLoanRepayments);
    Settle(Collect(_twInterestCharged), _lwInterestCharged, _netInterestCharged);
}

/// Who ends the week in the red pays interest on it.
void FinanceController::SettleBalance()
{
    const int closing = Money::Sum(_balance, GetLastWeekNet());
    const int interest = closing < 0 ? Truncate(-closing * kWeeklyOverdraftInterest) : 0;
    _balance = std::clamp(Money::Less(closing, interest), -Money::kLargestBalance, Money::kLargestBalance);
    Money::Add(_lwInterestCharged, interest);
    Money::Add(_netInterestCharged, interest);
}

int FinanceController::GetWeeklyGrants() const
{
    const int forUnder23s = _parentClub->GetStaffMember(StaffType::U23Manager) ? GetWeeklyWageBudget() / 8 : 0;
    return Money::Sum(Truncate(_supplementaryMoney / Money::kWeeks), forUnder23s);
}

int FinanceController::GetLastWeekRevenue() const
{
    return Money::Sum(_lwCommercialIncome, _lwCompetitionIncome, _lwMerchIncome, _lwSponsorshipIncome, _lwTVIncome,
                      _lwGateIncome, _lwTransferFeesIncome, _lwOtherIncome);
}

int FinanceController::GetLastWeekIncome() const { return Money::Sum(GetLastWeekRevenue(), _lwLoansReceived); }

int FinanceController::GetLastWeekOutgoings() const
{
    return Money::Sum(_lwDevCosts, _lwTransferCosts, _lwAgentCosts, _lwWageCosts, _lwOtherWageCosts, _lwOperatingCosts,
                      _lwStadCosts, _lwCommercialCosts, _lwTrainingCosts, _lwAcademyCosts, _lwInterestCharged,
                      _lwLoanRepayments);
}

int FinanceController::GetCurrentWeekRevenue() const
{
    return Money::Sum(_twTransferFeesIncome, _twCompetitionIncome, _twGateIncome, _twMerchIncome, _twOtherIncome,
                      _twSponsorshipIncome, _twTVIncome);
}

int FinanceController::GetCurrentWeekCosts() const
{
    return Money::Sum(_twTransferCosts, _twAgentCosts, _twDevCosts, _twInterestCharged, _twOperatingCosts);
}

int FinanceController::GetCurrentWeekPending() const
{
    return Money::Less(Money::Sum(GetCurrentWeekRevenue(), _twLoansReceived),
                       Money::Sum(GetCurrentWeekCosts(), _twLoanRepayments));
}

/// Once a season for each, a director or chairman hears that last year's figure is beaten.
void FinanceController::CheckFinancesAgainstLastYears()
{
    if (!IsMyClub() || !UserRunsBusiness())
        return;
    const auto compare = [this](int thisYear, int lastYear, bool& wasTold, const char* term) {
        if (wasTold || lastYear <= 0 || thisYear <= lastYear)
            return;
        wasTold = true;
        TickerTapeList::NewMessage(_parentClub, TickerTapePanelType::KeyFinancialsExceeded, "", "ButtonOkay", 0, -1, -1,
                                   -1, engine::Terms::Get(term));
    };
    UserMessageData& told = User().userMessageData;
    compare(_netGateIncome, _lastYearsGateReceipts, told.lastYearsGateReceiptsExceeded, "Gate_Receipts");
    compare(GetAnnualRevenue(), _lastYearsRevenue, told.lastYearsRevenuesExceeded, "Revenues");
    compare(_netCompetitionIncome, _lastYearsCompetitionIncome, told.lastYearsCompetitionIncomeExceeded,
            "Competition_Income");
    compare(_netCommercialIncome, _lastYearsCommercialSalesRevenue, told.lastYearsCommercialSalesExceeded,
            "Commercial_Sales");
}
