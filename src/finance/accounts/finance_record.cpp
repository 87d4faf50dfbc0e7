#include "finance/finance_controller.h"

#include "world/my_club.h"

FinanceController::FinanceController()
{
    _sponsorshipIds.fill(kNoSponsor);
    _sponsorshipExpiryYears.fill(-1);
    _stadiumAdvertisingIds.fill(kNoSponsor);
}

template <class Archive>
void FinanceController::Fields(Archive& io)
{
    const auto amounts = [&io](auto&... each) { (io.Int32(each), ...); };
    const auto slots = [&io](auto&... lists) {
        const auto each = [&io](auto& list) {
            for (int& entry : list)
                io.Int32(entry);
        };
        (each(lists), ...);
    };

    io.SignedByte(_financialHealth);
    amounts(_balance, _wageBudget, _devBudget, _initialTransferBudget, _transferBudget);
    io.Real(_tvMoney);
    io.Real(_supplementaryMoney);
    amounts(_lwCommercialIncome, _lwCompetitionIncome, _lwMerchIncome, _lwSponsorshipIncome, _twSponsorshipIncome,
            _lwTVIncome, _twTVIncome, _lwGateIncome, _lwTransferFeesIncome, _lwOtherIncome, _twMerchIncome,
            _twGateIncome, _homeGateReceiptsCollected, _awayGateReceiptsCollected, _neutralGateReceiptsCollected,
            _netHomeGateReceiptsCollected, _netAwayGateReceiptsCollected, _netNeutralGateReceiptsCollected,
            _twTransferFeesIncome, _twCompetitionIncome, _twOtherIncome, _netCommercialIncome, _netMerchIncome,
            _netCompetitionIncome, _netSponsorshipIncome, _netTVIncome, _netGateIncome, _seasonTotalTicketPrice,
            _netSeasonTotalTicketPrice, _netTransferFeesIncome, _netOtherIncome, _lwDevCosts, _lwTransferCosts,
            _lwAgentCosts, _lwWageCosts, _lwWageFines, _lwOtherWageCosts, _lwOperatingCosts, _twOperatingCosts,
            _lwStadCosts, _lwCommercialCosts, _lwTrainingCosts, _lwAcademyCosts, _twDevCosts, _twTransferCosts,
            _twAgentCosts, _netDevCosts, _netTransferCosts, _netAgentCosts, _netWageCosts, _netOtherWageCosts,
            _netOperatingCosts, _netStadCosts, _netCommercialCosts, _netTrainingCosts, _netAcademyCosts, _withheldWages,
            _withheldTransfer, _netWageChanges, _lastYearsTVRevenue, _lastYearsSponsorshipRevenue,
            _lastYearsGateReceipts, _lastYearsMerchandiseRevenue, _lastYearsCommercialSalesRevenue,
            _lastYearsCompetitionIncome, _lastYearsTransferProfit, _lastYearsHomeAttendance, _thisYearsHomeAttendance);
    io.Bool(_payHitSeasonTargetBonus);
    slots(_sponsorshipIds, _sponsorshipExpiryYears, _sponsorshipRevenueWeekly, _stadiumAdvertisingIds,
          _stadiumAdvertisingRevenue);
    amounts(_remainingStadiumAdvertisingOffers, _remainingStadiumNamingRightsOffers,
            _remainingStadiumScoreboardPartnerOffers, _remainingStadiumDigitalPartnerOffers, _lastYearsRevenue,
            _lastYearsNet, _additionalBudgetFromFunds, _seasonTicketSales, _twInterestCharged, _lwInterestCharged,
            _netInterestCharged, _directorSalary, _lwLoansReceived, _twLoansReceived, _lwLoanRepayments,
            _twLoanRepayments, _netLoanRepayments, _netLoansReceived);
}
RECORD_FIELDS(FinanceController);

void FinanceController::Initialise(Club* club) { _parentClub = club; }

bool FinanceController::IsMyClub() const { return _parentClub && _parentClub == MyClub(); }
