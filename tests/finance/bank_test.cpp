#include "finance/accounts/available_funds.h"
#include "finance/accounts/running_costs.h"
#include "finance/construction_controller.h"
#include "finance/raise_finances.h"
#include "finance/season_projection.h"
#include "finance/sponsorship_manager.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "money_world.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"

#include <gmock/gmock.h>

class Bank : public MoneyWorld
{
protected:
    Bank() { GiveUser(*club, UserRole::Chairman); }
    void Until(Date day)
    {
        PassDays(day, [this] { accounts->CheckForAndHandleAdministration(); });
    }
    UserMessageData& state = user->userMessageData;
};

TEST_F(Bank, LendsOnceAndIsRepaidWithInterest)
{
    accounts->_financialHealth = 2;
    const LoanTerms shortLoan = RaiseFinances::GetShortLoanDetails(club),
                    longLoan = RaiseFinances::GetLongLoanDetails(club);
    EXPECT_EQ(shortLoan.TotalRepayable(), 18'000'000);
    EXPECT_EQ(longLoan.MonthlyPayment(), 2'166'667);
    EXPECT_EQ((LoanTerms{550'000, 110'000, 20, 0, 12}.MonthlyPayment()), 55'000) << "a twelfth of all, to the pound";
    accounts->_balance = 50'000'000;
    EXPECT_FALSE(RaiseFinances::CanApplyForLoan());
    accounts->_balance = -1;
    EXPECT_TRUE(RaiseFinances::CanApplyForLoan());

    EXPECT_FALSE(RaiseFinances::TakeLoan(longLoan));
    user->OverrideCoinBalance(longLoan.fee);
    ASSERT_TRUE(RaiseFinances::TakeLoan(longLoan));
    EXPECT_FALSE(RaiseFinances::CanApplyForLoan());
    EXPECT_EQ(accounts->GetCurrentWeekPending(), 30'000'000);
    for (int month = 0; month < 24; ++month)
        accounts->UpdateMonthlyFinances();
    EXPECT_EQ(accounts->_twLoanRepayments, 30'000'000);
    EXPECT_NEAR(accounts->_twInterestCharged, 9'000'000, 24);
}

TEST_F(Bank, ShowsALoanAndAPurchaseFromTheFirstDay)
{
    DateManager::SetDate(Date(2026, 12, 2));
    accounts->_balance = -5'000'000;
    club->_fanbase = 512'345; // a sum that twelve months don't divide
    const LoanTerms loan = RaiseFinances::GetShortLoanDetails(club);
    const int funds = FundsAvailableAt(*club), forecast = SeasonProjection::Of(*club).closingBalance;
    user->OverrideCoinBalance(loan.fee);
    ASSERT_TRUE(RaiseFinances::TakeLoan(loan));
    EXPECT_FALSE(accounts->IsOverdrawn());
    EXPECT_EQ(FundsAvailableAt(*club), funds + loan.amount);
    EXPECT_GT(SeasonProjection::Of(*club).closingBalance, forecast) << "not all of it is paid back this season";
    EXPECT_EQ(RaiseFinances::GetRunningLoan().months, 12);
    EXPECT_EQ(RaiseFinances::GetRunningLoan().balance, loan.TotalRepayable());
    EXPECT_EQ(RaiseFinances::GetRunningLoan().monthlyPayment, loan.MonthlyPayment());

    accounts->SpendDevFunds(1'000'000);
    EXPECT_EQ(FundsAvailableAt(*club), funds + loan.amount - 1'000'000);
    for (int month = 0; month < 12; ++month)
        accounts->UpdateMonthlyFinances();
    EXPECT_EQ(user->_bankLoanOutstanding, 0);
}

TEST_F(Bank, ForeseesTheSameBalanceAllThroughAQuietSeason)
{
    accounts->_balance = 60'000'000;
    accounts->_tvMoney = 20'000'000;
    accounts->_wageBudget = 5'000'000;
    DateManager::SetDate(Date(2027, 6, 8));
    const int forecast = SeasonProjection::Of(*club).closingBalance;
    PassDays(Date(2028, 5, 26), [&] {
        EXPECT_NEAR(SeasonProjection::Of(*club).closingBalance, forecast, 5000) << DateManager::gameDate.ToText();
        if (DateManager::IsWeeklyProcessDay())
            club->WeeklyUpdate();
        if (DateManager::gameDate == Date(2027, 6, 30))
            accounts->FinaliseSeasonTicketSales();
    });
}

TEST_F(Bank, ForeseesEveryInstalmentOfAStadium)
{
    constexpr int kInstalment = 44'444;
    for (const auto& [months, expected] : {std::pair{18, 9}, {4, 4}, {0, 0}})
    {
        DateManager::SetDate(Date(2026, 9, 1));
        accounts->_twOperatingCosts = 0;
        state.StadiumConstructionPaymentDaysRemaining = 0;
        const int forecast = SeasonProjection::Of(*club).closingBalance;
        state.StadiumConstructionPaymentDaysRemaining = months * ConstructionController::kDaysEachInstalment;
        state.StadiumConstructionInstalmentsAmount = kInstalment;
        EXPECT_EQ(forecast - SeasonProjection::Of(*club).closingBalance, expected * kInstalment) << months;
        PassDays(DateManager::GetEndOfSeasonDate(), [] { ConstructionController::UpdateConstruction(); });
        EXPECT_EQ(accounts->_twOperatingCosts, expected * kInstalment) << months;
    }
}

TEST_F(Bank, ForeseesWhoIsBoughtInJuly)
{
    Player &borrowed = AddPlayer(1, rival), &free = AddPlayer(2, nullptr);
    accounts->_balance = 60'000'000;
    accounts->_wageBudget = 20'000'000;
    DateManager::SetDate(Date(2027, 6, 5));
    const int lastSeasons = SeasonProjection::Of(*club).closingBalance;
    user->loanAgreementManager.AddLoanAgreement(
        {borrowed, rival, *club, 90'000, 390'000, 3, 7'000'000, LoanType::ObligationToBuy});
    user->preContractManager.AddPreContractAgreement(free, nullptr, *club, 8'000, 2, 50'000);
    EXPECT_EQ(SeasonProjection::Of(*club).closingBalance, lastSeasons);

    DateManager::SetDate(Date(2027, 6, 30));
    const int forecast = SeasonProjection::Of(*club).closingBalance;
    PreContractManager::TransferPlayersUsingPreContractAgreements();
    LoanAgreementManager::TransferPlayersUsingLoanOptionAgreements();
    EXPECT_EQ(accounts->_twTransferCosts, 7'140'000);
    EXPECT_NEAR(SeasonProjection::Of(*club).closingBalance, forecast, 50'000) << "newcomers please the fans";
}

TEST_F(Bank, FinishesTheForecastWithTheSeason)
{
    accounts->_balance = 3'000'000;
    accounts->_tvMoney = 20'000'000;
    accounts->_transferBudget = 8'000'000;
    DateManager::SetDate(Date(2027, 6, 7));
    EXPECT_EQ(SeasonProjection::Of(*club).closingBalance, 3'000'000) << "nothing comes after the last day";
}

TEST_F(Bank, WritesWhenAnOverdraftEnds)
{
    user->ApplyOverDraft(1'000'000);
    PassDays(Date(2027, 6, 30), [this] { user->CheckForAndHandleOverdraftExpiry(); });
    EXPECT_EQ(user->GetOverDraftLimit(), 0);
    EXPECT_TRUE(MailManager::DoesMailExist(MailType::OverdraftExpired));
}

TEST_F(Bank, ForgivesWhoComesBackWithinHisOverdraft)
{
    accounts->_balance = -1'000'000;
    Until(Date(2026, 12, 31));
    EXPECT_EQ(state.OverdraftWarningsTriggered, 2) << "a small debt without an overdraft brings no final warning";
    EXPECT_TRUE(state.IsSpendingLocked());
    EXPECT_TRUE(RaiseFinances::IsFundraiserOffered());

    user->ApplyOverDraft(accounts->GetOverdraftLimit());
    EXPECT_FALSE(state.IsSpendingLocked());
    Until(Date(2027, 3, 1));
    EXPECT_EQ(state.OverdraftWarningsTriggered, 0);
}

TEST_F(Bank, SeesWhatASaleHasBroughtSinceFriday)
{
    accounts->_balance = -5'000'000;
    accounts->_twTransferFeesIncome = 9'000'000;
    DateManager::SetDate(Date(2026, 9, 30));
    Until(Date(2026, 10, 1));
    EXPECT_EQ(state.OverdraftWarningsTriggered, 0);
    accounts->_twTransferFeesIncome = 0;
    Until(Date(2026, 12, 1));
    EXPECT_EQ(state.OverdraftWarningsTriggered, 2);
    accounts->_twTransferFeesIncome = 5'000'000;
    Until(Date(2027, 1, 1));
    EXPECT_EQ(state.OverdraftWarningsTriggered, 2) << "what is left of the debt is small";
}

TEST_F(Bank, SendsAnAdministratorWhoSellsUntilTheClubIsSound)
{
    club->_stadiumLevel = 18;
    accounts->_balance = -60'000'000;
    Until(Date(2026, 10, 2));
    EXPECT_EQ(state.OverdraftWarningsTriggered, 3);
    EXPECT_FALSE(state.IsInAdministration());

    const int facilitiesFetch = 4 * club->GetUpgradeCost(ConstructionType::facilities);
    Until(Date(2026, 10, 3)); // a Saturday
    EXPECT_TRUE(state.IsInAdministration());
    EXPECT_EQ(std::ranges::count(TickerTapeList::tickerMessages, TickerTapePanelType::AdvisorOverdraft,
                                 &TickerTapeEntry::panelType),
              3)
        << "with each warning; now it's too late to talk to the bank";
    EXPECT_EQ(club->_leagueInfo.points, -12);
    EXPECT_EQ(club->_facilitiesLevel, 1);
    EXPECT_EQ(club->_medicalLevel, 3) << "one sale a day";
    EXPECT_EQ(accounts->GetCurrentWeekPending(), facilitiesFetch);

    accounts->_balance = -70'000'000;
    Until(Date(2026, 10, 9));
    EXPECT_EQ(club->_trainingLevel, 1);
    EXPECT_EQ(club->_stadiumLevel, 13) << "one tier was enough";
    EXPECT_EQ(club->_ground, "New " + club->_clubName + " Ground");
    EXPECT_EQ(state.OverdraftDefaultStatus, UserMessageData::kOutOfAdministration);
    EXPECT_FALSE(RaiseFinances::CanApplyForOverdraft());
}

TEST_F(Bank, WaitsForTheSupportersMoneyThatIsHandedOverTomorrow)
{
    constexpr int kCollected = 70'000'000;
    accounts->_balance = -60'000'000;
    Until(Date(2026, 10, 2));
    ASSERT_EQ(state.OverdraftWarningsTriggered, 3);
    user->DoSupportersFundraiser(kCollected);
    Until(Date(2026, 10, 3));
    EXPECT_FALSE(state.IsInAdministration());

    TickerTapeList::ClearAllMessages();
    state.OverdraftWarningsTriggered = 3;
    Until(Date(2026, 11, 7));
    ASSERT_TRUE(state.IsInAdministration());
    const int medical = club->_medicalLevel;
    user->DoSupportersFundraiser(kCollected);
    Until(Date(2026, 11, 8));
    EXPECT_EQ(club->_medicalLevel, medical) << "nothing more is sold";
}

TEST_F(Bank, SellsNoMoreOfABuildingThanTheDebtTakes)
{
    club->_facilitiesLevel = 10;
    accounts->_balance = -20'000'000;
    Until(Date(2026, 10, 3));
    EXPECT_EQ(club->_facilitiesLevel, 8);
    EXPECT_EQ(state.OverdraftDefaultStatus, UserMessageData::kOutOfAdministration);
}

TEST_F(Bank, SellsForGoodWhateverIsBeingBuilt)
{
    constexpr auto kPlace = SponsorshipType::Matchday;
    club->_facilitiesLevel = 10;
    accounts->UpdateSponsorship(kPlace, 4, 2029, 10'000);
    const auto build = [this](int level) {
        ConstructionController::BeginNewConstructionJob(club, ConstructionType::facilities, level, 0, false, 1);
        PassDays(DateManager::gameDate.AddDays(105), [this] {
            accounts->CheckForAndHandleAdministration();
            ConstructionController::UpdateConstruction();
        });
    };
    accounts->_balance = -20'000'000;
    build(11);
    EXPECT_EQ(club->_facilitiesLevel, 9) << "two levels were sold, and one is new";
    build(10);
    EXPECT_EQ(club->_facilitiesLevel, 10);
    EXPECT_EQ(SponsorshipManager::GetNumberPendingSponsorshipOffers(kPlace), 0) << "the sponsor is still there";
}

TEST_F(Bank, KeepsThePointsForLaterWhenAdministrationComesInSpring)
{
    DateManager::SetDate(Date(2026, 12, 2));
    accounts->_balance = -900'000'000;
    Until(Date(2027, 4, 20));
    EXPECT_TRUE(state.IsInAdministration());
    EXPECT_TRUE(state.PointsDeductionPending);
    EXPECT_EQ(club->_leagueInfo.points, 0);
    EXPECT_EQ(club->GetStadiumTier(), 1);
}

TEST_F(Bank, PromisesAChairmanWhatFridayWillReallyBring)
{
    accounts->_balance = 20'000'000;
    accounts->UpdateWeeklyFinances();
    accounts->UpdateWeeklyFinances();
    const int quietWeek = accounts->GetLastWeekNet(), funds = FundsAvailableAt(*club);
    accounts->ReceiveFunds(1'600'000);
    ExtraCosts::PayBuilders(175'000);
    accounts->AccrueOperatingCosts(4000);
    const ExtraCosts& costs = ExtraCosts::OfUsersClub();
    const int promised = FundsAvailableAt(*club);
    EXPECT_EQ(promised, funds + 1'600'000 - 200'000 - 179'000) << "an eighth goes into running the club";
    accounts->UpdateWeeklyFinances();
    EXPECT_NEAR(FundsAvailableAt(*club), promised + quietWeek, 1);
    EXPECT_EQ(costs.lwBuilding, 175'000);
    EXPECT_EQ(costs.lwOther, 4000);
    accounts->UpdateWeeklyFinances();
    EXPECT_EQ(costs.lwBuilding + costs.lwOther, 0);
    EXPECT_EQ(costs.netBuilding + costs.netOther, 179'000);
}

TEST_F(Bank, WarnsOfAnOverdraftThatEndsBeforeTheSeason)
{
    const SeasonProjection forecast{.closingBalance = -77'000};
    DateManager::SetDate(Date(2026, 6, 23));
    user->_overdraftLimit = 600'000;
    user->overdraftExpiryDate = Date(2026, 6, 30);
    EXPECT_TRUE(forecast.WillExceedOverdraft());
    user->overdraftExpiryDate = Date(2027, 6, 30);
    EXPECT_FALSE(forecast.WillExceedOverdraft());
}

TEST_F(Bank, ForecastsNothingBetterForHigherWages)
{
    DateManager::SetDate(Date(2026, 7, 2));
    accounts->_wageBudget = 5'200'000;
    accounts->_transferBudget = 1'000'000;
    Player& player = AddPlayer(1, club);
    for (const UserRole role : {UserRole::Chairman, UserRole::Manager})
    {
        user->userRole = role;
        // Shares of a pound, each week; and where a board's wages begin to use up its transfer budget, one small step.
        const int slack = role == UserRole::Chairman ? 100 : 25'000;
        std::int64_t before = std::numeric_limits<int>::max();
        for (int wage = 0; wage <= 200'000; wage += 5000)
        {
            player.SetWage(wage);
            const int closing = SeasonProjection::Of(*club).closingBalance;
            EXPECT_LE(closing, before + slack) << wage;
            before = closing;
        }
    }
}

TEST_F(Bank, BanksAnInvestorsMoneyOnceAndInFull)
{
    accounts->_balance = 1'000'000;
    accounts->UpdateWeeklyFinances();
    const int funds = FundsAvailableAt(*club), opening = accounts->_balance - accounts->GetLastWeekNet();
    const float wageCap = accounts->GetWageCapMultiplier();
    accounts->ClubInvestment(FinanceController::InvestmentType::Billionaire, true);
    EXPECT_EQ(FundsAvailableAt(*club), funds + 14'000'000);
    EXPECT_EQ(accounts->_balance - accounts->GetLastWeekNet(), opening) << "the statement of last week still adds up";
    const int banked = accounts->_balance;
    accounts->UpdateWeeklyFinances();
    EXPECT_EQ(accounts->_balance, banked + accounts->GetLastWeekNet());
    EXPECT_EQ(accounts->_lwOtherIncome, 0);
    EXPECT_EQ(accounts->_transferBudget, 14'000'000);
    EXPECT_NEAR(club->_fanbase, 515'000, 1);
    EXPECT_FLOAT_EQ(accounts->GetWageCapMultiplier(), wageCap + 0.15f);
    EXPECT_FALSE(RaiseFinances::IsBillionaireOffered());
}
