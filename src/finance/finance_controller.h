#pragma once

#include "finance/money.h"
#include "world/records/football.h"
#include "world/records/record.h"

#include <optional>

class Club;
class Fixture;
class Staff;

/// At an any-club job the board gives the user less to work with.
enum class BudgetsFor { NewSeason, RestOfSeason, AnyClubJob };

/// One club's accounts. In the names lw is last week's figure, tw this week's, net the season's running total; money
/// is in whole currency units. Bookings collect during the week and change the balance when the week is settled.
class FinanceController
{
public:
    enum class InvestmentType { Billionaire, Global, Local, Supporters, Celebrity, MultiMillionaire };
    enum class FinancialHealthMod { Wage, Transfer, TransferReinvest, Development };
    static constexpr int kSponsorSlots = 8;
    static constexpr int kAdvertisingBoards = 10; // the last two belong to the scoreboard and the digital partner
    static constexpr int kNoSponsor = -1;
    static constexpr int kSeasonsOfName = 3; // the stadium's is paid for in so many parts

    std::int8_t _financialHealth = 0; // 1 very good to 5 very poor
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
    int _withheldWages = 0;
    int _withheldTransfer = 0;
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
    int _lwLoansReceived = 0;
    int _twLoansReceived = 0;
    int _lwLoanRepayments = 0;
    int _twLoanRepayments = 0;
    int _netLoanRepayments = 0;
    int _netLoansReceived = 0;
    int _loanedOutWages = 0; // a week, for players out on loan; built up again after loading
    Club* _parentClub = nullptr;

    /// At the end of every weekly settlement.
    Event<> FinancesUpdated;

    // The record: finance/accounts/finance_record.cpp
    FinanceController();
    template <class Archive>
    void Fields(Archive& io);
    void Initialise(Club* club);

    // Bookings. They reach the balance with the weekly settlement: finance/accounts/bookings.cpp
    void ReceiveFunds(int amount) { Money::Add(_twOtherIncome, amount); }
    void ReceiveSponsorshipBonus(int amount) { Money::Add(_twSponsorshipIncome, amount); }
    void AwardTvMoney(int amount) { Money::Add(_twTVIncome, amount); }
    void GrantAwardMoney(int amount) { Money::Add(_twCompetitionIncome, amount); }
    void AccrueOperatingCosts(int amount) { Money::Add(_twOperatingCosts, amount); }
    void SpendDevFunds(int amount) { Money::Add(_twDevCosts, amount); }
    void FinePlayer(int amount) { Money::Add(_lwWageFines, amount); }
    void PaySeverance(int amount) { Money::Add(_twTransferCosts, amount); }
    void PaySigningOnFee(int amount) { Money::Add(_twTransferCosts, amount); }
    void PaySigningOnFee(int wage, int term, bool signingFromAnotherClub);
    static int GetSigningOnFee(int wage, int term, bool signingFromAnotherClub);
    static int GetAgentFee(int amount, int agent);
    static int GetAgentFee(int wage, int term, int agent);
    void PayAgentFee(int amount, int agent);
    void PayAgentFee(int wage, int term, int agent);
    void PayTransferFee(Club* payee, int amount, int agent, bool usingWithheldFunds);
    void ReceiveTransferFee(int amount);
    /// What the board lets the user spend of a fee for one of his players.
    int GetReinvestedPart(int fee) const;
    void ResetTransferCosts() { _twTransferCosts = 0; }
    /// Money for an offer that waits for its answer.
    void WithholdTransferFunds(int amount) { Money::Add(_withheldTransfer, amount); }
    void ReleaseWithheldTransferFunds(int amount);
    /// What the club still pays a week for players it lent out.
    void AddLoaneeWage(int wage) { Money::Add(_loanedOutWages, wage); }
    void RemoveLoaneeWage(int wage);
    void PayEndOfSeasonRewardBonus() { _payHitSeasonTargetBonus = true; }
    /// A year's parachute payment.
    void SetSupplementaryPayment(int amount) { _supplementaryMoney = static_cast<float>(amount); }
    /// At once, and past the accounts.
    void UpdateBalance(int amount);

    // The week: finance/accounts/weekly_settlement.cpp
    void UpdateWeeklyFinances();
    /// What a week costs however quiet it is, apart from the wages of players and staff.
    struct Upkeep
    {
        int otherWages, stadium, commercial, training, academy;

        int Total() const { return Money::Sum(otherWages, stadium, commercial, training, academy); }
    };
    Upkeep GetWeeklyUpkeep(int newWages = 0) const; // which are about to join the wage bill
    /// The parachute payment, and what the league gives for an under-23 squad.
    int GetWeeklyGrants() const;
    int GetLastWeekIncome() const;
    int GetLastWeekOutgoings() const;
    int GetLastWeekNet() const { return Money::Less(GetLastWeekIncome(), GetLastWeekOutgoings()); }
    // What was booked since the last settlement; the pending sum counts loans and their repayment too.
    int GetCurrentWeekRevenue() const;
    int GetCurrentWeekCosts() const;
    int GetCurrentWeekPending() const;
    /// One part in so many of the income goes into running the club.
    int GetOperatingCostsScalar() const { return GetOperatingCostsScalar(_financialHealth); }
    static int GetOperatingCostsScalar(int health) { return 2 * health + 2; }
    void CheckFinancesAgainstLastYears();

    // The season so far, and what it will cost: finance/accounts/season_accounts.cpp
    int GetAnnualRevenue() const;
    int GetAnnualCosts() const;
    int GetAnnualNet() const { return Money::Less(GetAnnualRevenue(), GetAnnualCosts()); }
    int GetTransferIncome() const { return Money::Sum(_netTransferFeesIncome, _twTransferFeesIncome); }
    int GetTransferOutgoings() const;
    int GetTransferProfitLoss() const { return Money::Less(GetTransferIncome(), GetTransferOutgoings()); }
    /// Wages and fees in percent of the revenue.
    int GetFinancialFairPlay() const;
    /// Wage bills are a week's.
    int GetTotalWageBill(bool includeLoanees) const;
    int GetTotalPlayerWageBill(bool includeLoanees) const;
    int GetAveragePlayerWageBill() const;
    int GetEndOfSeasonRewardBonus() const;
    int GetProjectedAnnualWage() const;
    int GetProjectedAnnualWagewithoutbonus() const;
    int GetCommittedTransferMoney() const;
    int GetProjectedAnnualSpend() const;
    int GetAnnualBudget() const;
    int GetProjectedSurplusDeficit() const;
    /// The same when the season's last wages have been paid.
    int GetFinalSurplusDeficit() const;
    int GetProjectedSurplusDeficitWithThreshold(float transferBudgetScalar, float wageBudgetScalar) const;

    // Closing the books: finance/accounts/season_closing.cpp
    void ProcessEndOfSeasonCostsForAIClubs();
    void ProcessEndOfSeasonCostsForOurClub(bool boardWillDevelopNewStadium);
    void ProcessTaxAndDividends(bool boardWillDevelopNewStadium);
    /// This season's figures become last year's.
    void StartNewSeason();
    void SimulateLastYearsFinances();

    // The club's scale and its health: finance/accounts/financial_health.cpp
    /// What counts as much money at this club.
    int GetThreshold() const;
    /// By today's balance; `_financialHealth` is that of the last season's end.
    int GetCurrentFinancialHealth(int investment = 0) const; // with so much more in the bank
    void AdjustFinancialHealth(bool myClub);
    void SetCreateAClubBalance();
    static float GetFinancialHealthModifier(FinancialHealthMod type, const Club* club);
    static std::string GetFinancialHealthString(int health);
    /// The board's, 5 to 99.
    int GetFinancialConfidence() const;
    bool ShouldForceSell() const;

    // Tickets, shop and television: finance/accounts/match_day_income.cpp. A gate price is in percent of the usual one.
    static int GetBaseVenueTicketPrice(const Club* ground);
    static float GetActualTicketPrice(int gatePrice);
    static int GetHomeVenueTicketPrice(const Club* ground);
    static int GetNeutralVenueTicketPrice(const Club* home, const Club* away);
    int GetDefaultSeasonTicketPrice() const;
    int GetSeasonTicketPrice(int gatePrice) const;
    /// How many would be sold today.
    int GetSeasonTicketDemand() const;
    /// When so many want to come.
    int GetSeasonTicketDemand(int ticketDemand) const;
    void FinaliseSeasonTicketSales();
    /// For both clubs of a played match.
    void AddFixtureRevenue(Fixture* fixture);
    float GetMatchDayMerchRevenuePerFan() const;
    float GetUpgradedMatchDayMerchRevenuePerFan() const;
    float GetFanbaseMerchRevenuePerFan() const;
    float GetUpgradedFanbaseMerchRevenuePerFan() const;
    int GetWeeklyMerchIncome() const;
    int GetWeeklyCommercialIncome() const;
    float GetTVMoney() const;
    static float GetTVModifier(int financialTier);
    // What a match brings in; 0 before the first. Season tickets are spread over the season that they pay for.
    float GetGateReceiptsPerGame() const;
    float GetMerchRevenuePerGame() const { return PerMatch(_netMerchIncome); }
    float GetAverageTicketPrice() const { return PerMatch(_netSeasonTotalTicketPrice); }

    // What the rest of the season should bring: finance/accounts/income_to_come.cpp
    void GetProjectedGateAndMerchIncome(int& gateIncome, int& merchIncome) const;
    int GetProjectedFinishingPositionTVMoney() const;
    int GetProjectedDomesticCupIncomeInGamesNotYetPlayed() const;
    int GetProjectedContinentalCupIncomeInGamesNotYetPlayed() const;

    // Budgets: finance/accounts/club_budgets.cpp
    /// Wage and transfer budgets by fans, television money, health and what the board hopes for.
    void CalculateBudgets(BudgetsFor purpose);
    float GetExpectationsModifier(ExpectedFinish expectedFinish, bool simulateAnyClubMode = false) const;
    static float GetWageModifier(int financialTier);
    int GetWageBudget(float expectations) const;
    int GetTransferBudget(float expectations) const;
    int GetMaxTransferBudgetForClub() const;
    int GetTotalWageBudget() const { return Money::Sum(_wageBudget, _netWageChanges); }
    int GetWeeklyWageBudget() const { return GetTotalWageBudget() / Money::kWeeks; }
    int GetInitialWeeklyWageBudget() const { return _wageBudget / Money::kWeeks; }
    float GetWageCapMultiplier() const;
    int GetInitialWeeklyWageBudgetWithWageCapMultiplier() const;
    int GetWageBudgetWithWageCapMultiplier() const;
    int GetRemainingWageBudget(bool perWeek) const;
    /// What may be added to a week's wages before the cap is reached.
    int GetMaxWageDeficit() const;
    int GetRemainingTransferBudget(bool excludeWithheld) const;
    void TransferToWageBudget(int amount, bool ignoreBudgetLimit);
    void WageToTransferBudget(int amount);
    int GetAverageWage() const;
    int GetAverageWageForValuations() const;
    static int GetBoardRecommendWageForDirector(Club* fromClub);
    static int GetBoardRecommendWageForStaffFromClub(Staff* staff, Club* fromClub, StaffType forRole);

    // Asking the board for other budgets: finance/accounts/budget_requests.cpp
    bool CanAffordWageBudgetIncrease() const;
    bool GetNewBudgetsIfWageIncreaseRequestAccepted(int& newWageBudget, int& newTransferBudget) const;
    bool CanIncreaseBudgets() const;
    void GetNewBudgetsIfIncreaseAccepted(int& newWageBudget, int& newTransferBudget) const;
    void GetNewBudgetsIfTargetsLowered(int& newWageBudget, int& newTransferBudget) const;
    void RequestAllBudgetsIncrease();
    void AcceptAllBudgetIncreaseRequest();
    void AcceptAllBudgetDecreaseRequest();
    void GiveAllBudgetBoost();
    void RequestBudgetIncreaseForSeating();
    void ClampBudgetsToCurrentSpending();

    // The chairman and his bank: finance/chairman/administration.cpp
    /// What the bank would allow; what it has agreed stands in the user's record.
    int GetOverdraftLimit() const;
    bool IsOverdrawn() const;
    void UpdateMonthlyFinances();
    void CheckFinanceTargets();
    void CheckForAndHandleAdministration();

    // New money: finance/chairman/investments.cpp
    void NewBoardInvestment(int transferBudgetIncrease);
    int NewBoardInvestmentReduction();
    int GetBaseInvestment() const;
    int GetInvestmentForType(InvestmentType investmentType) const;
    /// The fans grow by so many percent.
    void GetInvestmentIncrease(InvestmentType investmentType, int& addedFunds, float& fanbaseIncrease) const;
    void ClubInvestment(InvestmentType investmentType, bool viaPlayerPurchase);

    // What sponsors pay; `Max` stands for all of them: finance/sponsors/sponsorship_amounts.cpp
    int GetBaseSponsorshipAmount(SponsorshipType type, bool annual) const;
    int GetPremiumSponsorshipAmount(PremiumAdvertisingType type, bool annual) const;
    static int RoundSponsorship(float amount);
    int GetBaseAmountForNewContract(SponsorshipType type) const;
    int GetSponsorshipRevenue(SponsorshipType type, bool annual) const;

    // The deals of the user's club: finance/sponsors/sponsorship_deals.cpp
    int GetSponsor(SponsorshipType type) const { return _sponsorshipIds.at(static_cast<std::size_t>(type)); }
    Date GetSponsorExpiry(SponsorshipType type) const;
    /// `revenue` is a week's; for the stadium's name that of the whole deal.
    void UpdateSponsorship(SponsorshipType type, int sponsor, int expiryYear, int revenue);
    static void CheckForSponsorshipAchievements(int annualRevenue);
    void SetSponsorsForNewManager();
    void CheckSponsorshipRenewals();
    void GenerateNewSponsorshipOffers(SponsorshipType type, bool finalOffer);
    void CreateSponsorOffer(SponsorshipType type, int sponsor, bool finalOffer);

    // Boards around the pitch, and partners: finance/sponsors/stadium_advertising.cpp
    int GetNumStadiumAdvertisingSlots() const;
    int GetStadiumAdvertisingSlotsAvailable() const;
    bool IsStadiumAdvertisingSlotAvailable() const { return GetStadiumAdvertisingSlotsAvailable() > 0; }
    int RecalculateRemainingAdvertisingOffers(bool renewal);
    void UseAdvertisingOffer();
    void SetRemainingAdvertisingOffers(PremiumAdvertisingType type, int amount);
    int GetRemainingPremiumAdvertisingOffers(PremiumAdvertisingType type) const;
    void ClearAllAdvertisingSlots();
    void UpdateStadiumAdvertiser(int sponsor, int weeklyRevenue);
    void UpdatePremiumStadiumAdvertiser(PremiumAdvertisingType type, int sponsor, int weeklyRevenue);
    int GetStadiumAdvertiser(int index) const;
    int GetStadiumAdvertiser(PremiumAdvertisingType type) const;
    int GetPremiumStadiumAdvertiser(PremiumAdvertisingType type) const { return GetStadiumAdvertiser(type); }
    int GetStadiumAdvertiserRevenue(int index) const;
    int GetStadiumAdvertiserRevenue(PremiumAdvertisingType type) const;
    void StartSeasonSponsorship();
    void UpdateStadiumAdvertiserEmails();

private:
    static constexpr float kClubsShareOfTicket = 0.45f;
    static constexpr float kShoppersForEachSeat = 1.1f;

    bool IsMyClub() const;
    /// Of whoever talks to sponsors. A director or chairman without a commercial manager has nobody.
    std::optional<int> GetNegotiatorsRating() const;
    void BookAgentFee(int fee);
    void SettleIncome();
    void SettleCosts();
    void SettleBalance();
    int GetLastWeekRevenue() const;
    float PerMatch(int seasonTotal) const;
    void CoverWagesFromTransferBudget(int weeklyRise);
    int GetRoundWageBudget(float expectations) const;
    int GetTransferBudgetForOtherTarget(float expectations, float change) const;
};
