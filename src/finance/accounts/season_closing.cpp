#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/accounts/running_costs.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "goals/rewards_list.h"
#include "messages/letter.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;
using engine::Truncate;

namespace
{
constexpr float kTaxRate = 0.25f;
constexpr int kCoinsForOwnClubsDividend = 6000, kCoinsForDividend = 4000;

/// The richer the club, the more of its balance the owners take.
float DrawDividendShare(double balance, double threshold)
{
    const auto oneOf = [](float low, float middle, float high) {
        if (Random::Below(0, 90) < 30)
            return low;
        return Random::Below(0, 90) < 60 ? middle : high;
    };
    if (balance > 800'000'000)
        return Random::Real(0.55f, 0.6f);
    if (balance > 400'000'000)
        return Random::Real(0.3f, 0.4f);
    if (balance > 8 * threshold)
        return Random::Below(0, 100) < 50 ? 0.5f : 0.6f;
    if (balance > 6 * threshold)
        return oneOf(0.25f, 0.3f, 0.4f);
    if (balance > 4.5 * threshold)
        return oneOf(0.2f, 0.25f, 0.3f);
    return balance > 2.5 * threshold ? oneOf(0.1f, 0.15f, 0.2f) : 0;
}

/// A director or chairman gets his part in coins.
void PayDividend(FinanceController& accounts)
{
    RUDUser& user = User();
    const float share = DrawDividendShare(accounts._balance, accounts.GetThreshold());
    const int dividend = Utils::RoundFigure(share * accounts._balance);
    user.lastDividend = 0;
    if (dividend < 1)
        return;
    accounts.UpdateBalance(-dividend);
    if (!UserRunsBusiness())
        return;

    Letter{.kind = MailType::Dividends, .values = {dividend}, .urgency = Urgency::None}.Send();
    if (accounts._parentClub->IsCustomClub())
        user.lastDividend = kCoinsForOwnClubsDividend;
    else if (!user.playingAnyClubMode)
        user.lastDividend = kCoinsForDividend;
    if (user.lastDividend > 0)
        RewardsList::NewReward(RewardType::Dividend);
}
}

/// A rich board spends on its buildings, that of a broken club puts money in.
void FinanceController::ProcessEndOfSeasonCostsForAIClubs()
{
    if (IsMyClub())
        return;
    const auto threshold = static_cast<float>(GetThreshold());
    if (_balance > 4.0 * threshold)
        SpendDevFunds(Truncate(Random::Real(0.5f, 1.25f) * threshold));
    if (_balance > 3.0 * threshold)
        SpendDevFunds(Truncate(Random::Real(0.5f, 1) * threshold));
    if (_balance < -4.0 * threshold)
        ReceiveFunds(Truncate(Random::Real(0.2f, 1) * threshold));
}

void FinanceController::ProcessEndOfSeasonCostsForOurClub(bool boardWillDevelopNewStadium)
{
    const bool isRich = _balance > 2.5 * GetThreshold() && !boardWillDevelopNewStadium;
    const bool isPoor = _balance < -2.5 * GetThreshold();
    if (!IsMyClub() || !(isRich || isPoor))
        return;
    const int amount = Truncate(Random::Real(0.3f, 0.5f) * GetThreshold());
    UpdateBalance(isRich ? -amount : amount);
    if (isPoor)
        Letter{.kind = MailType::InjectedFunds, .club = _parentClub, .values = {amount}}.Send();
    else if (UserRunsBusiness())
        Letter{.kind = MailType::UnexpectedCosts, .club = _parentClub, .values = {amount}, .expiry = 14}.Send();
}

/// A quarter of a profit is taxed, a quarter of a loss refunded.
void FinanceController::ProcessTaxAndDividends(bool boardWillDevelopNewStadium)
{
    const int refund = Truncate(Utils::RoundToIncrement(-GetAnnualNet() * kTaxRate, 25));
    UpdateBalance(refund);
    if (!IsMyClub())
        return;
    if (refund != 0 && UserRunsBusiness())
        Letter{.kind = refund > 0 ? MailType::AnnualTaxRebate : MailType::AnnualTaxPaid,
               .values = {std::abs(refund), _balance},
               .urgency = Urgency::None}
            .Send();

    const bool isHealthy = _financialHealth == 1 || _financialHealth == 2;
    if (!boardWillDevelopNewStadium && isHealthy && GetAnnualNet() > 0 && _balance > 0)
        PayDividend(*this);
}

void FinanceController::StartNewSeason()
{
    _lastYearsHomeAttendance = _thisYearsHomeAttendance;
    _lastYearsSponsorshipRevenue = _netSponsorshipIncome;
    _lastYearsGateReceipts = _netGateIncome;
    _lastYearsTVRevenue = Truncate(_tvMoney);
    _lastYearsMerchandiseRevenue = _netMerchIncome;
    _lastYearsCommercialSalesRevenue = _netCommercialIncome;
    _lastYearsCompetitionIncome = _netCompetitionIncome;
    _lastYearsRevenue = GetAnnualRevenue();
    _lastYearsNet = GetAnnualNet();
    _lastYearsTransferProfit = Money::Less(_netTransferFeesIncome, _netTransferCosts);

    using Money::Clear; // what is booked since the last settlement waits for the next one
    Clear(_thisYearsHomeAttendance, _withheldTransfer, _netWageChanges);
    Clear(_lwCommercialIncome, _lwCompetitionIncome, _lwMerchIncome, _lwSponsorshipIncome, _lwTVIncome, _lwGateIncome,
          _lwTransferFeesIncome, _lwOtherIncome);
    Clear(_netHomeGateReceiptsCollected, _netAwayGateReceiptsCollected, _netNeutralGateReceiptsCollected,
          _netSeasonTotalTicketPrice);
    Clear(_netCommercialIncome, _netMerchIncome, _netCompetitionIncome, _netSponsorshipIncome, _netTVIncome,
          _netGateIncome, _netTransferFeesIncome, _netOtherIncome);
    Clear(_lwDevCosts, _lwTransferCosts, _lwAgentCosts, _lwWageCosts, _lwOtherWageCosts, _lwOperatingCosts,
          _lwStadCosts, _lwCommercialCosts, _lwTrainingCosts, _lwAcademyCosts);
    Clear(_netDevCosts, _netTransferCosts, _netAgentCosts, _netWageCosts, _netOtherWageCosts, _netOperatingCosts,
          _netStadCosts, _netCommercialCosts, _netTrainingCosts, _netAcademyCosts);
    Clear(_lwInterestCharged, _netInterestCharged, _netLoanRepayments, _netLoansReceived);
    ClearAllAdvertisingSlots(); // sold for one season, also by a user who has left since
    if (IsMyClub())
        ExtraCosts::StartNewSeason();
}

/// The world has no accounts from before its first season: these give the user something to compare his own with.
void FinanceController::SimulateLastYearsFinances()
{
    const Club& club = *_parentClub;
    const auto about = [](float low, float high, float amount) { return Truncate(Random::Real(low, high) * amount); };
    const int threshold = GetThreshold();
    _lastYearsTransferProfit = about(0.6f, 1.4f, threshold);
    _lastYearsSponsorshipRevenue = about(0.6f, 0.7f, GetBaseSponsorshipAmount(SponsorshipType::Max, true));
    _lastYearsTVRevenue = about(0.9f, 1.1f, GetTVMoney());
    _lastYearsCompetitionIncome = Money::Sum(threshold, club._lastSeasonRank, threshold / Random::Between(10, 29));

    const int crowd = std::min(club.GetTicketDemand(), club.GetCapacity(true));
    const int matches = club._currentLeague ? club._currentLeague->GetTeamCount() : 0;
    const float fromEachSeat = Random::Real(0.6f, 0.65f) * GetHomeVenueTicketPrice(&club) * matches + 6;
    _lastYearsGateReceipts = Truncate(fromEachSeat * crowd);
    _lastYearsHomeAttendance = Money::Sum(Money::Times(crowd, matches), 6);
    _lastYearsMerchandiseRevenue = about(1.8f, 2, Money::Times(GetWeeklyMerchIncome(), Money::kWeeks));
    _lastYearsCommercialSalesRevenue = about(1, 1.2f, Money::Times(GetWeeklyCommercialIncome(), Money::kWeeks));

    _lastYearsRevenue = Money::Sum(_lastYearsSponsorshipRevenue, _lastYearsTransferProfit, _lastYearsTVRevenue,
                                   _lastYearsCompetitionIncome, _lastYearsGateReceipts, _lastYearsMerchandiseRevenue,
                                   _lastYearsCommercialSalesRevenue);
    _lastYearsNet = about(-0.1f, 0.1f, _lastYearsRevenue);
}
