#include "finance/accounts/season_closing.h"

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
constexpr float kAverageLuck = 0.5f; // of 0 to 1: the more, the larger the sum

/// A rich board has costs that nobody expected, and that of a broken club puts money in.
int GetHelpFromBoard(const FinanceController& accounts, float luck)
{
    const int threshold = accounts.GetThreshold(), amount = Truncate((0.3f + 0.2f * luck) * threshold);
    return accounts._balance > 2.5 * threshold ? -amount : accounts._balance < -2.5 * threshold ? amount : 0;
}

/// A quarter of a profit is taxed, a quarter of a loss refunded.
int GetTaxRefund(int net) { return Truncate(Utils::RoundToIncrement(-net * kTaxRate, 25)); }

/// A club that was healthy a year ago and has earned something since.
bool PaysDividend(const FinanceController& accounts, int net)
{
    return (accounts._financialHealth == 1 || accounts._financialHealth == 2) && net > 0;
}

/// The richer the club, the more of its balance the owners take.
float GetDividendShare(double balance, double threshold, float luck)
{
    const auto oneOf = [luck](float low, float middle, float high) {
        return luck < 3 / 9.0f ? low : luck < 7 / 9.0f ? middle : high;
    };
    if (balance > 800'000'000)
        return 0.55f + 0.05f * luck;
    if (balance > 400'000'000)
        return 0.3f + 0.1f * luck;
    if (balance > 8 * threshold)
        return luck < 0.5f ? 0.5f : 0.6f;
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
    const float share = GetDividendShare(accounts._balance, accounts.GetThreshold(), Random::Real(0, 1));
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

int GetBoardsPartOfBudget(const FinanceController& accounts)
{
    return std::max(accounts.GetRemainingTransferBudget(true), 0) / 5;
}

ClosingSums ForeseeClosing(const FinanceController& accounts)
{
    const int spent = GetBoardsPartOfBudget(accounts), net = Money::Less(accounts.GetAnnualNet(), spent);
    const int change = Money::Sum(GetHelpFromBoard(accounts, kAverageLuck), GetTaxRefund(net), -spent);
    const int left = Money::Sum(accounts._balance, change);
    const float dividend =
        PaysDividend(accounts, net) ? GetDividendShare(left, accounts.GetThreshold(), kAverageLuck) : 0;
    return {.balance = Money::Less(change, Truncate(dividend * left)), .net = -spent};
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
    const int help = IsMyClub() ? GetHelpFromBoard(*this, Random::Real(0, 1)) : 0;
    if (help == 0 || (help < 0 && boardWillDevelopNewStadium))
        return;
    UpdateBalance(help);
    if (help > 0)
        Letter{.kind = MailType::InjectedFunds, .club = _parentClub, .values = {help}}.Send();
    else if (UserRunsBusiness())
        Letter{.kind = MailType::UnexpectedCosts, .club = _parentClub, .values = {-help}, .expiry = 14}.Send();
}

void FinanceController::ProcessTaxAndDividends(bool boardWillDevelopNewStadium)
{
    const int refund = GetTaxRefund(GetAnnualNet());
    UpdateBalance(refund);
    if (!IsMyClub())
        return;
    if (refund != 0 && UserRunsBusiness())
        Letter{.kind = refund > 0 ? MailType::AnnualTaxRebate : MailType::AnnualTaxPaid,
               .values = {std::abs(refund), _balance},
               .urgency = Urgency::None}
            .Send();

    if (!boardWillDevelopNewStadium && PaysDividend(*this, GetAnnualNet()) && _balance > 0)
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
