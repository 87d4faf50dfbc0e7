#include "calendar/shipped_game.h"
#include "finance/facility_upgrade.h"
#include "finance/finance_controller.h"
#include "finance/raise_finances.h"
#include "finance/season_projection.h"
#include "finance/sponsorship_manager.h"
#include "goals/weekly_targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"

class ChairmansSeason : public ShippedGame
{
protected:
    static FinanceController& Books() { return *MyClub()->_financeController; }

    /// Every week on the way, the balance must move by what the accounts show, and by nothing else.
    void FollowUntil(Date day)
    {
        const auto onWeek = Books().FinancesUpdated.Subscribe([this] {
            EXPECT_EQ(Books()._balance, balance + Books().GetLastWeekNet()) << DateManager::gameDate.ToText();
            balance = Books()._balance;
            ++weeks;
        });
        ASSERT_TRUE(UnattendedPlay::Until(day));
        EXPECT_EQ(Books()._balance, balance) << day.ToText();
    }

    int balance = 0, weeks = 0;
};

TEST_F(ChairmansSeason, MovesTheBalanceByExactlyWhatTheAccountsShow)
{
    constexpr int kFee = 1'500'000;
    UnattendedPlay::TakeJob(UserRole::Chairman);
    TickerTapeList::ClearAllMessages(); // the supporters welcome him with money that is in no week's accounts
    User().OverrideCoinBalance(300'000);
    const int opening = balance = Books()._balance;
    EXPECT_NEAR(Books().GetTotalWageBill(true), Books().GetWeeklyWageBudget(), Books().GetWeeklyWageBudget() / 2);
    EXPECT_GT(Books()._transferBudget, 0);
    User().ApplyOverDraft(100'000'000); // no administrator sells anything behind the test's back
    const auto onChallenge = WeeklyTargetsController::TargetCompleted.Subscribe([] { // nor does a mystery reward pay
        User().weeklyTargets.primaryTarget.rewardType = AchievementRewardType::Coins;
        for (WeeklyTarget& challenge : User().weeklyTargets.weeklyTargets)
            challenge.rewardType = AchievementRewardType::Coins;
    });

    FollowUntil(Date(2026, 7, 4)); // a Saturday: the week has just been settled
    Club* seller = CompetitionManager::GetLeague(Country::Spain, 2)->_teams.front();
    MyClub()->_squadController->Hire(seller->_squadController->GetHighestRatedPlayer(), 5000, kFee, 3, 0);
    const LoanTerms loan = RaiseFinances::GetShortLoanDetails(MyClub());
    ASSERT_TRUE(RaiseFinances::TakeLoan(loan));
    const int tier = MyClub()->GetStadiumTier();
    const FacilityUpgrade stadium(ConstructionType::stadium, tier, tier + 1, Club::GetNewStadiumCost(tier + 1));
    ASSERT_TRUE(stadium.PayWithCoins());
    const SponsorshipOffer shirt{.sponsorshipType = SponsorshipType::Shirt, .offerLength = 2, .amount = 77'700};
    User().userMessageData.sponsorshipOffers.push_back(shirt);
    SponsorshipManager::AcceptOffer(shirt);
    Books()._remainingStadiumAdvertisingOffers = 0; // no advertiser pays in this week
    const int sponsors = Books().GetSponsorshipRevenue(SponsorshipType::Max, false);

    FollowUntil(Date(2026, 7, 11));
    EXPECT_GE(Books()._lwTransferCosts, kFee);
    EXPECT_GE(seller->_financeController->_lwTransferFeesIncome, kFee);
    EXPECT_EQ(Books()._lwLoansReceived, loan.amount);
    EXPECT_GE(Books()._lwSponsorshipIncome, sponsors); // he may sign another

    FollowUntil(Date(2026, 12, 31)); // in the middle of a week, on the eve of an instalment
    const int pending = Books().GetCurrentWeekPending();
    DataManager::Instance()->SaveGame();
    UnattendedPlay::LoadGame();
    EXPECT_EQ(Books().GetCurrentWeekPending(), pending);
    const SeasonProjection forecast = SeasonProjection::Of(*MyClub());
    const int soldByThen = Books().GetTransferIncome();

    FollowUntil(Date(2027, 5, 30));
    EXPECT_EQ(weeks, 49);
    EXPECT_EQ(Books()._balance, opening + Books().GetAnnualNet() + loan.amount - Books()._netLoanRepayments);
    EXPECT_EQ(Books()._netLoanRepayments, 10 * loan.MonthlyRepayment());
    EXPECT_EQ(Books().GetSponsorshipRevenue(SponsorshipType::Shirt, false), 77'700);
    const int runningCosts = Books().GetAnnualRevenue() / Books().GetOperatingCostsScalar();
    EXPECT_GE(Books()._netOperatingCosts + weeks, runningCosts + stadium.discountedCost / 24 * 10);
    const int soldSince = Books().GetTransferIncome() - soldByThen; // no forecast knows January's offers
    EXPECT_NEAR(forecast.income, Books().GetAnnualRevenue() - soldSince, 0.3 * forecast.income);
    EXPECT_EQ(forecast.loanRepayments, 6 * loan.MonthlyRepayment());

    // The last week: what the owners add or take lies within half a threshold, and the taxman takes a quarter.
    int net = 0;
    const auto onLastWeek = Books().FinancesUpdated.Subscribe([&] {
        EXPECT_NEAR(Books()._balance, balance + Books().GetLastWeekNet(), Books().GetThreshold() / 2);
        balance = Books()._balance;
        net = Books().GetAnnualNet();
        Books()._financialHealth = 3; // no dividend
    });
    ASSERT_TRUE(UnattendedPlay::Until(Date(2027, 6, 8)));
    EXPECT_NEAR(Books()._balance, balance - net / 4, 25);
    EXPECT_EQ(Books()._lastYearsNet, net);
    EXPECT_EQ(Books().GetAnnualRevenue(), 0);
}
