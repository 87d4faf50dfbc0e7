#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Staff;

/// One club's accounts. In the names lw is last week's figure, tw this week's, net the season's running total; money
/// is in whole currency units.
class FinanceController
{
public:
    enum class InvestmentType { Billionaire, Global, Local, Supporters, Celebrity, MultiMillionaire };
    enum class FinancialHealthMod { Wage, Transfer, TransferReinvest, Development };
    static constexpr int kSponsorSlots = 8;
    static constexpr int kAdvertisingBoards = 10;

    std::int8_t _financialHealth = 0; // 1 to 5
    int _balance = 0;
    int _wageBudget = 0;
    int _devBudget = 0;
    int _initialTransferBudget = 0;
    int _transferBudget = 0;
    float _tvMoney = 0;
    float _supplementaryMoney = 0;
    int _lwCommercialIncome = 0;
    int _lwCompetitionIncome = 0;
    int _lwMerchIncome = 0;
    int _lwSponsorshipIncome = 0;
    int _twSponsorshipIncome = 0;
    int _lwTVIncome = 0;
    int _twTVIncome = 0;
    int _lwGateIncome = 0;
    int _lwTransferFeesIncome = 0;
    int _lwOtherIncome = 0;
    int _twMerchIncome = 0;
    int _twGateIncome = 0;
    int _homeGateReceiptsCollected = 0;
    int _awayGateReceiptsCollected = 0;
    int _neutralGateReceiptsCollected = 0;
    int _netHomeGateReceiptsCollected = 0;
    int _netAwayGateReceiptsCollected = 0;
    int _netNeutralGateReceiptsCollected = 0;
    int _twTransferFeesIncome = 0;
    int _twCompetitionIncome = 0;
    int _twOtherIncome = 0;
    int _netCommercialIncome = 0;
    int _netMerchIncome = 0;
    int _netCompetitionIncome = 0;
    int _netSponsorshipIncome = 0;
    int _netTVIncome = 0;
    int _netGateIncome = 0;
    int _seasonTotalTicketPrice = 0;
    int _netSeasonTotalTicketPrice = 0;
    int _netTransferFeesIncome = 0;
    int _netOtherIncome = 0;
    int _lwDevCosts = 0;
    int _lwTransferCosts = 0;
    int _lwAgentCosts = 0;
    int _lwWageCosts = 0;
    int _lwWageFines = 0;
    int _lwOtherWageCosts = 0;
    int _lwOperatingCosts = 0;
    int _twOperatingCosts = 0;
    int _lwStadCosts = 0;
    int _lwCommercialCosts = 0;
    int _lwTrainingCosts = 0;
    int _lwAcademyCosts = 0;
    int _twDevCosts = 0;
    int _twTransferCosts = 0;
    int _twAgentCosts = 0;
    int _netDevCosts = 0;
    int _netTransferCosts = 0;
    int _netAgentCosts = 0;
    int _netWageCosts = 0;
    int _netOtherWageCosts = 0;
    int _netOperatingCosts = 0;
    int _netStadCosts = 0;
    int _netCommercialCosts = 0;
    int _netTrainingCosts = 0;
    int _netAcademyCosts = 0;
    int _witheldWages = 0;
    int _witheldTransfer = 0;
    int _netWageChanges = 0;
    int _lastYearsTVRevenue = 0;
    int _lastYearsSponsorshipRevenue = 0;
    int _lastYearsGateReceipts = 0;
    int _lastYearsMerchandiseRevenue = 0;
    int _lastYearsCommercialSalesRevenue = 0;
    int _lastYearsCompetitionIncome = 0;
    int _lastYearsTransferProfit = 0;
    int _lastYearsHomeAttendance = 0;
    int _thisYearsHomeAttendance = 0;
    bool _payHitSeasonTargetBonus = false;
    std::array<int, kSponsorSlots> _sponsorshipIds; // by SponsorshipType, -1 for no sponsor
    std::array<int, kSponsorSlots> _sponsorshipExpiryYears;
    std::array<int, kSponsorSlots> _sponsorshipRevenueWeekly{};
    std::array<int, kAdvertisingBoards> _stadiumAdvertisingIds; // -1 for an empty board
    std::array<int, kAdvertisingBoards> _stadiumAdvertisingRevenue{};
    int _remainingStadiumAdvertisingOffers = 0;
    int _remainingStadiumNamingRightsOffers = 0;
    int _remainingStadiumScoreboardPartnerOffers = 0;
    int _remainingStadiumDigitalPartnerOffers = 0;
    int _lastYearsRevenue = 0;
    int _lastYearsNet = 0;
    int _additionalBudgetFromFunds = 0;
    int _seasonTicketSales = 0;
    int _twInterestCharged = 0;
    int _lwInterestCharged = 0;
    int _netInterestCharged = 0;
    int _directorSalary = 0;
    int _lwLoansRecieved = 0;
    int _twLoansRecieved = 0;
    int _lwLoanRepayements = 0;
    int _twLoanRepayements = 0;
    int _netLoanRepayements = 0;
    int _netLoansRecieved = 0;
    int _loanedOutWages = 0; // a week, for players out on loan; built up again after loading
    Club* _club = nullptr;

    // The record: finance/finance_record.cpp
    FinanceController();
    template <class Archive>
    void Fields(Archive& io);
    void Initialise(Club* club);

    // Budgets: finance/club_budgets.cpp
    /// Wage and transfer budgets by fans, television money, health and what the board hopes for.
    void CalculateBudgets(bool resetSeasonValues, bool simulateAnyClubMode);
    float GetExpectationsModifier(ExpectedFinish expectedFinish, bool simulateAnyClubMode) const;
    int GetWageBudget(float expectations) const;
    int GetTransferBudget(float expectations) const;
    int GetMaxTransferBudgetForClub() const;
    int GetTotalWageBudget() const { return _wageBudget + _netWageChanges; }
    int GetWeeklyWageBudget() const { return GetTotalWageBudget() / 52; }
    float GetWageCapMultiplier() const;
    int GetWageBudgetWithWageCapMultiplier() const;
    int GetAverageWage() const;
    int GetAverageWageForValuations() const;
    static int GetBoardRecommendWageForDirector(Club* fromClub);
    static int GetBoardRecommendWageForStaffFromClub(Staff* staff, Club* fromClub, StaffType forRole);

    // The club's scale and its health: finance/financial_health.cpp
    int GetThreshold() const;
    static float GetFinancialHealthModifier(FinancialHealthMod type, const Club* club);
    int GetTotalWageBill(bool includeLoanees) const;
    float GetTVMoney() const;

    // The week and the season: finance/season_accounts.cpp
    int GetAnnualRevenue() const;
    int GetAnnualCosts() const;
    int GetAnnualNet() const { return GetAnnualRevenue() - GetAnnualCosts(); }
    int GetEndOfSeasoRewardBonus() const;
    int GetProjectedAnnualWage() const;
    int GetCommittedTransferMoney() const;
    int GetProjectedAnnualSpend() const;
    /// This season's figures become last year's.
    void StartNewSeason();
    int GetCurrentWeekPending() const;
    void UpdateBalance(int amount);
    void SimulateLastYearsFinances();

    // Income and costs: finance/club_accounts.cpp
    void UpdateMonthlyFinances();
    void FinaliseSeasonTicketSales();
    void AccrueOperatingCosts(int amount);
    void GrantAwardMoney(int amount);
    void AwardTvMoney(int amount);
    void PayEndOfSeasonRewardBonus();

    // Transfer fees, agents, severance: finance/transfer_money.cpp
    static int GetAgentFee(int amount, int agent);
    static int GetAgentFee(int wage, int term, int agent);
    void PayAgentFee(int amount, int agent);
    void PayAgentFee(int wage, int term, int agent);
    void PaySigningOnFee(int wage, int term, bool signingFromAnotherClub);
    void PaySigningOnFee(int amount);
    void PaySeverance(int amount);
    void PayTransferFee(Club* payee, int amount, int agent, bool usingWithheldFunds);
    void ReceiveTransferFee(int amount);
    /// Money for an offer that waits for its answer.
    void WitholdTransferFunds(int amount);
    void ReleaseWitheldTransferFunds(int amount);
    int GetRemainingTransferBudget(bool excludeWithheld) const;
    int GetProjectedSurplusDeficit() const;
    /// What the club still pays a week for players it lent out.
    void AddLoaneeWage(int wage) { _loanedOutWages += wage; }
    void RemoveLoaneeWage(int wage) { _loanedOutWages = std::max(_loanedOutWages - wage, 0); }

    // Chairman's finance: finance/chairman_finance.cpp
    int GetOverdraftLimit() const;
    void CheckForAndHandleAdministration();
    void CheckFinanceTargets();
    int GetInvestmentForType(InvestmentType investmentType) const;

    // Sponsors: finance/sponsorship.cpp
    void StartSeasonSponsorship();
    void CheckSponsorshipRenewals();
    void UpdateStadiumAdvertoserEmails();
    int RecalculateRemainingAdvertisingOffers(bool renewal);
    void GenerateNewSponsorshipOffers(SponsorshipType type, bool finalOffer);
    int GetSponsor(SponsorshipType type) const { return _sponsorshipIds[static_cast<int>(type)]; }

private:
    void CoverWagesFromTransferBudget();
    void BookAgentFee(int fee);
};
