/*
 * Checks the two kinds of money, the user's own coins and the accounts of his club. The fixture
 * makes him chairman of a fourth-tier club whose size sets the bank's threshold at 500,000, and
 * several expected sums below follow from that figure. The tests put a balance, a salary or a date
 * in place and then read what the user or his UserMessageData makes of it. Some switch the role to
 * manager at the end, because the chairman's rules no longer apply then.
 */
#include "finance/finance_controller.h"

#include "squad/morale/user_morale_data.h"
#include "world/small_world.h"

class UserMoney : public SmallWorld
{
protected:
    /// The bank measures this club by 500,000.
    UserMoney()
    {
        mine._fanbase = 100000;
        GiveUser(mine, UserRole::Chairman);
        // If this fails, look here first: the sums in the later tests were worked out from this
        // threshold. An ASSERT can't be used in a constructor.
        EXPECT_EQ(accounts.GetThreshold(), 500000);
    }

    Club& mine = AddClub(1, Country::England, 4);
    // Refers to the controller of mine, so it has to be declared after it.
    FinanceController& accounts = *mine._financeController;
};

TEST_F(UserMoney, CoinsStopAtTheAgentsLimit)
{
    struct Case
    {
        int agent, coins, added, after, earned;
    };
    // The limit is 250,000 without an agent (-1) and 600,000 with agent 3. Coins count as earned
    // only as far as they are credited: 249,000 + 5,000 stops at the limit, so 1,000 are earned. A
    // balance already above the limit is neither raised nor cut.
    for (const Case& c : {
             Case{-1, 249000, 5000, 250000, 1000}, Case{1, 100, 50, 150, 50}, Case{3, 599000, 5000, 600000, 1000},
             Case{-1, 300000, 5000, 300000, 0}, // brought along from an earlier career
         })
    {
        user->currentAgent = c.agent;
        user->_coins = c.coins;
        user->coinsEarnedViaGamePlay = 0;
        user->AddCoins(c.added);
        EXPECT_EQ(user->_coins, c.after);
        EXPECT_EQ(user->coinsEarnedViaGamePlay, static_cast<unsigned>(c.earned));
    }
    EXPECT_EQ(RUDUser::GetStartingCoins(3), 70000);
    EXPECT_EQ(RUDUser::GetStartingCoins(-1), 30000);

    user->_coins = 1000;
    // A refused purchase takes nothing, which is why the full 1000 can be spent on the next line
    // and coinsSpent is exactly 1000.
    EXPECT_FALSE(user->SpendCoins(1001));
    EXPECT_TRUE(user->SpendCoins(1000));
    EXPECT_EQ(user->_coins, 0);
    EXPECT_EQ(user->coinsSpent, 1000u);
    user->OverrideCoinBalance(500);
    // The lower figure is ignored: this call can raise the balance but doesn't reduce it.
    user->OverrideCoinBalance(400);
    EXPECT_EQ(user->_coins, 500);
}

TEST_F(UserMoney, PricesRiseWithWealthAndAgentsOnlyGetBetter)
{
    // Each limit still belongs to the cheaper side: 400,000 gives 1 and one coin more gives 2.
    for (const auto& [coins, multiplier] :
         {std::pair{0, 1}, {400000, 1}, {400001, 2}, {800000, 3}, {1000000, 5}, {1000001, 20}})
    {
        user->_coins = coins;
        EXPECT_EQ(user->GetStoreMultiplier(), multiplier) << coins;
    }
    int changes = 0;
    const auto subscription = RUDUser::AgentChanged.Subscribe([&] { ++changes; });
    user->SetAgent(3);
    // A step back to a lesser agent is ignored and raises no event, so one change is counted.
    user->SetAgent(1);
    EXPECT_EQ(user->GetAgent(), 3);
    EXPECT_EQ(changes, 1);
}

TEST_F(UserMoney, AChairmanSetsHisOwnPay)
{
    accounts._directorSalary = 10000; // a month's standard costs the club 30,000, a step 7,500
    struct Case
    {
        int salary, coins, cash;
    };
    // The salary is a percentage, and 0 counts as the standard 100. Every ten percent is a step:
    // 70 is one step, 90 three, 100 four and 130 seven. The club pays 7,500 a step, and he gets
    // 500 coins plus 250 a step, so 130 gives 500 + 7 * 250 = 2,250.
    for (const Case& c : {Case{70, 750, 7500}, Case{90, 1250, 22500}, Case{0, 1500, 30000}, Case{130, 2250, 52500}})
    {
        user->directorSalary = c.salary;
        EXPECT_EQ(user->GetMonthlyWage(), c.coins) << c.salary;
        EXPECT_EQ(user->GetDirectorSalaryAsCash(), c.cash) << c.salary;
    }
    user->monthlyWage = 900;
    // For a manager the directorSalary no longer matters, and the agreed monthlyWage is returned
    // as it is.
    user->userRole = UserRole::Manager;
    EXPECT_EQ(user->GetMonthlyWage(), 900);
}

TEST_F(UserMoney, AnOverdraftLastsToTheEndOfTheMonthNextYear)
{
    DateManager::gameDate = Date(2027, 2, 15);
    user->ApplyOverDraft(100000);
    // The day is the last of the month in the year of expiry, so a leap year gives the 29th
    // although the overdraft was taken in a year without one.
    EXPECT_EQ(user->overdraftExpiryDate, Date(2028, 2, 29));
    DateManager::gameDate = Date(2028, 2, 28);
    user->CheckForAndHandleOverdraftExpiry();
    EXPECT_EQ(user->_overdraftLimit, 100000);
    // The limit falls on the expiry day itself, not on the day after.
    DateManager::gameDate = Date(2028, 2, 29);
    user->CheckForAndHandleOverdraftExpiry();
    EXPECT_EQ(user->_overdraftLimit, 0);
}

TEST_F(UserMoney, AChairmanRaisesMoney)
{
    struct Case
    {
        int balance, coins, money;
    };
    // A debt of 1,200,000 is met with three times the threshold, 1,500,000, the next full step of
    // 500,000. Without a debt one step is offered. The extra million costs 5,000 coins more.
    for (const Case& c : {Case{-1200000, 27500, 1500000}, Case{500000, 22500, 500000},
                          Case{0, 22500, 500000}}) // nobody pays coins for nothing
    {
        accounts._balance = c.balance;
        int coins = 0, money = 0;
        user->GetPersonalInvestmentDetails(coins, money);
        EXPECT_EQ(coins, c.coins) << c.balance;
        EXPECT_EQ(money, c.money) << c.balance;
    }
    user->userMoraleData.fansConfidenceInYou = 75;
    int coins = 0, money = 0;
    user->GetSupportersFundraiserDetails(coins, money);
    // Five times the threshold, with the fans' confidence at 75.
    EXPECT_EQ(money, 2500000);

    user->userMessageData.OverdraftDefaultStatus = 3;
    user->DoChairmanCashInjection(1500000, true);
    EXPECT_EQ(user->userMessageData.OverdraftDefaultStatus, 2); // out of administration
    EXPECT_EQ(user->userMessageData.BillionaireInvestmentsThisSeason, 1);

    user->SetupBankLoan(600000, 660000, 50000, 10);
    EXPECT_EQ(accounts._twLoansReceived, 600000);
    // What is owed is entered as the 600,000 received, not as the 660,000 in the second argument.
    EXPECT_EQ(user->_bankLoanOutstanding, 600000);
}

TEST_F(UserMoney, TheBankWatchesAChairmansSpending)
{
    UserMessageData& state = user->userMessageData;
    accounts._balance = 100000;
    // What is pending this week is part of the sum, so the limits are built on it and don't assume
    // that it is 0.
    const int free = 100000 + accounts.GetCurrentWeekPending();
    // For players the bank goes beyond the money at hand by two and a half thresholds, 1,250,000,
    // and refuses one more. For facilities it goes no further than the money itself.
    EXPECT_TRUE(state.WillBankSanctionSpendingOnPlayers(free + 1250000));
    EXPECT_FALSE(state.WillBankSanctionSpendingOnPlayers(free + 1250001));
    EXPECT_TRUE(state.WillBankSanctionSpendingOnFacilities(free));
    EXPECT_FALSE(state.WillBankSanctionSpendingOnFacilities(free + 1));
    state.OverdraftWarningsTriggered = 1;
    EXPECT_FALSE(state.IsSpendingLocked());
    state.OverdraftWarningsTriggered = 2;
    EXPECT_TRUE(state.IsSpendingLocked());

    // The two warnings are still in place here, so it is the role alone that unlocks the spending.
    user->userRole = UserRole::Manager; // somebody else's worry
    EXPECT_FALSE(state.IsSpendingLocked());
    EXPECT_TRUE(state.WillBankSanctionSpendingOnFacilities(1000000000));
}
