#include "finance/accounts/available_funds.h"
#include "finance/accounts/running_costs.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/season_projection.h"
#include "messages/mail/mail.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "money_world.h"

using Accounts = MoneyWorld;
using engine::Random;

TEST_F(Accounts, SettleAWeekOnceAndChargeForBeingInTheRed)
{
    AddPlayer(1, club).SetWage(100'000);
    accounts->_tvMoney = 5'200'000;
    accounts->_wageBudget = 3'640'000;
    accounts->FinePlayer(1000);
    accounts->GrantAwardMoney(80'000);
    accounts->PayTransferFee(rival, 2'000'000, -1, false);
    EXPECT_EQ(accounts->_balance, 0);
    EXPECT_EQ(rival->_financeController->GetCurrentWeekPending(), 1'800'000) << "the seller pays the agent";
    EXPECT_EQ(rival->_financeController->_transferBudget, 1'000'000);

    club->WeeklyUpdate();
    // Commerce 67,307, television 100,000, sponsors 153,800, shop 37,500 and the prize.
    EXPECT_NEAR(accounts->GetLastWeekIncome(), 438'607, 1);
    EXPECT_EQ(accounts->_lwWageCosts, 99'000);
    EXPECT_EQ(accounts->_lwOtherWageCosts, 10'000 - 5833);
    EXPECT_EQ(accounts->_lwOperatingCosts, accounts->GetLastWeekIncome() / 8);
    EXPECT_EQ(accounts->_lwStadCosts, 14'285 + 8653);
    EXPECT_NEAR(accounts->_lwInterestCharged, 4600, 5);
    EXPECT_EQ(accounts->_balance, accounts->GetLastWeekNet());
    EXPECT_EQ(accounts->_balance, accounts->GetAnnualNet());

    accounts->ReceiveFunds(5'000'000);
    club->WeeklyUpdate();
    EXPECT_EQ(accounts->_lwTransferCosts + accounts->_lwCompetitionIncome, 0);
    EXPECT_EQ(accounts->_lwInterestCharged, 0) << "the week ended in the black";
    EXPECT_EQ(accounts->_balance, accounts->GetAnnualNet());
}

TEST_F(Accounts, ChargeWhatTheUserPromisedToHisClubAlone)
{
    GiveUser(*club, UserRole::Director);
    AddPlayer(1, club).SetWage(10'000);
    AddPlayer(2, rival).SetWage(10'000);
    const int rivalsWages = rival->_financeController->GetProjectedAnnualWage();
    user->hittingTargetBonus = 0.25f;
    user->campaignController.StartCampaign(FanbaseCampaignController::CampaignType::SocialMedia);
    EXPECT_EQ(rival->_financeController->GetProjectedAnnualWage(), rivalsWages);

    accounts->PayEndOfSeasonRewardBonus();
    rival->WeeklyUpdate();
    club->WeeklyUpdate();
    EXPECT_EQ(accounts->_lwCommercialCosts, rival->_financeController->_lwCommercialCosts + 2500);
    EXPECT_EQ(accounts->_lwWageCosts, 14 * accounts->GetTotalWageBill(true)) << "a week and a quarter of a year";
    club->WeeklyUpdate();
    EXPECT_EQ(accounts->_lwWageCosts, accounts->GetTotalWageBill(true));
}

TEST_F(Accounts, LeaveTheUserAShareOfHisSalesAndLittleOnceTheyMadeAFortune)
{
    GiveUser(*club, UserRole::Director);
    accounts->_financialHealth = 3;
    accounts->_wageBudget = accounts->_transferBudget = 10'000'000;
    const int fortune = 3 * accounts->GetThreshold();
    accounts->_financialHealth = 5;
    EXPECT_FALSE(SalesBeforeBoardKeepsMore(*club, fortune)) << "there's no more than all";
    accounts->_financialHealth = 3;
    EXPECT_EQ(SalesBeforeBoardKeepsMore(*club, fortune), fortune) << "his next like sale brings him less";
    EXPECT_FALSE(SalesBeforeBoardKeepsMore(*club, fortune / 2));
    for (const auto& [fee, share] : {std::pair(fortune, 0.5f), std::pair(800'000, 0.125f)})
    {
        const int before = accounts->_transferBudget, promised = accounts->GetReinvestedPart(fee);
        rival->_financeController->PayTransferFee(club, fee, 0, false);
        EXPECT_EQ(accounts->_transferBudget - before, promised);
        EXPECT_NEAR(promised, share * fee, 1);
    }
    EXPECT_FALSE(SalesBeforeBoardKeepsMore(*club, fortune)) << "it has come to that";
    EXPECT_NEAR(ReinvestedPartNextSeason(*club, 800'000), 400'000, 1);

    accounts->_financialHealth = 2;
    accounts->_transferBudget = accounts->_wageBudget = 0; // the board keeps most only of what isn't needed
    EXPECT_EQ(ReinvestedPartNextSeason(*club, 48'000'000), 28'800'000) << "to the pound";
}

TEST_F(Accounts, ForeseeTheSameWagesOnEveryDayOfASeason)
{
    GiveUser(*club, UserRole::Director);
    AddPlayer(1, club).SetWage(10'000);
    const int year = 52 * accounts->GetTotalWageBill(true);
    for (const int end : {2028, 2029, 2030, 2031}) // 7 June is a Wednesday, a Thursday, a Friday and a Saturday
    {
        accounts->StartNewSeason();
        for (Date day(end - 1, 6, 8); day <= Date(end, 6, 7); day = day.AddDays(1))
        {
            DateManager::SetDate(day);
            ASSERT_EQ(accounts->GetProjectedAnnualWage(), year) << day.ToText();
            if (DateManager::IsWeeklyProcessDay())
                club->WeeklyUpdate();
        }
    }
}

TEST_F(Accounts, NameTheSameShortageBeforeAndAfterTheStaffMoveToTheirNewDivisionsPay)
{
    GiveUser(*club, UserRole::Director);
    Staff& coach = AddStaff(5000, club, StaffType::HeadCoach);
    coach.SetContract(Date(2026, 7, 1), Date(2029, 6, 30));
    accounts->_wageBudget = accounts->_transferBudget = 0;
    for (const auto& [lastTier, tier] : {std::pair(1, 2), std::pair(2, 1)})
    {
        coach.SetWage(10'000);
        club->_lastTier = static_cast<std::int8_t>(lastTier);
        club->_tier = static_cast<std::int8_t>(tier);
        DateManager::SetDate(Date(2027, 6, 8));
        const int shortage = WagesBeyondBudgetsAt(*club);
        DateManager::SetDate(Date(2027, 6, 9));
        club->_staffController->RenegotiateContractsAndDetermineRetirees(false);
        DateManager::SetDate(Date(2027, 6, 10));
        EXPECT_NE(coach.Wage(), 10'000);
        EXPECT_EQ(WagesBeyondBudgetsAt(*club), shortage) << "in division " << tier;
    }
}

TEST_F(Accounts, LeaveOutOfAShortageWhoIsGoneInJuly)
{
    DateManager::SetDate(Date(2026, 6, 25));
    Player& leaving = AddPlayer(1, club);
    leaving.SetWage(100'000);
    accounts->_wageBudget = accounts->_transferBudget = 0;
    leaving.SetContract(Date(2024, 7, 1), Date(2028, 6, 30));
    const int shortage = WagesBeyondBudgetsAt(*club);
    leaving.SetContract(Date(2024, 7, 1), Date(2026, 6, 30));
    EXPECT_EQ(shortage - WagesBeyondBudgetsAt(*club), (DateManager::GetWeeksUntilEndOfSeason() - 1) * leaving.Wage());
}

TEST_F(Accounts, SettleInTheNewSeasonWhatWasBookedOnItsEve)
{
    const auto drift = [&](int prize, int cost) {
        accounts->_balance = 10'000'000;
        accounts->GrantAwardMoney(prize);
        accounts->SpendDevFunds(cost);
        accounts->StartNewSeason();
        accounts->UpdateWeeklyFinances();
        return accounts->_balance;
    };
    const int quiet = drift(0, 0);
    EXPECT_EQ(drift(0, 4'000'000), quiet - 4'000'000);
    EXPECT_GT(drift(4'000'000, 0), quiet + 3'000'000);
    EXPECT_EQ(accounts->_netCompetitionIncome, 4'000'000);
}

TEST_F(Accounts, FindNobodyOverBudgetForHisLastWagesOrForWhatTheBoardItselfSpends)
{
    GiveUser(*club, UserRole::Director);
    user->ClearCurrentClubRecords();
    AddPlayer(1, club).SetWage(10'000);
    DateManager::SetDate(Date(2030, 5, 31)); // a Friday
    enum Blamed { Nobody, User, Board };
    for (const auto& [fromTransfers, left, blamed] :
         {std::tuple(false, 0, Nobody), {false, -1, User}, {true, 100, Board}, {true, -1, User}})
    {
        TickerTapeList::ClearAllMessages();
        accounts->StartNewSeason();
        const int budget = accounts->GetTotalWageBill(true) + left;
        accounts->_wageBudget = fromTransfers ? 0 : budget;
        accounts->_transferBudget = fromTransfers ? budget : 0;
        club->FinalWeeklyUpdate();
        const auto& said = TickerTapeList::tickerMessages;
        const auto reproach =
            std::ranges::find(said, TickerTapePanelType::EndSeasonReviewFinance5, &TickerTapeEntry::panelType);
        EXPECT_EQ(reproach == said.end()  ? Nobody
                  : reproach->param1 == 1 ? Board
                                          : User,
                  blamed)
            << fromTransfers << left;
    }
}

TEST_F(Accounts, BlameNobodyForWhatWasSpentBeforeHeCame)
{
    GiveUser(*club, UserRole::Director);
    for (const auto& [start, bought, isBlamed] : {std::tuple(Date(2029, 6, 24), 0, true),
                                                  {Date(2029, 10, 22), 0, false},
                                                  {Date(2029, 10, 22), 1'000'000, true}})
    {
        DateManager::SetDate(start);
        user->ClearCurrentClubRecords();
        ClubRecord::Started(user->_currentClubRecords).transfersInValue = bought;
        DateManager::SetDate(Date(2030, 5, 31));
        TickerTapeList::ClearAllMessages();
        accounts->StartNewSeason();
        accounts->_wageBudget = 0;
        accounts->_transferBudget = -1'000'000;
        club->FinalWeeklyUpdate();
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::EndSeasonReviewFinance5), isBlamed)
            << start.ToText() << " " << bought;
    }
}

TEST_F(Accounts, CalmTheBoardOnTheDayOfASale)
{
    GiveUser(*club, UserRole::Director);
    accounts->_financialHealth = 4;
    accounts->_balance = -accounts->GetThreshold();
    EXPECT_TRUE(accounts->ShouldForceSell());
    accounts->_twTransferFeesIncome = 2 * accounts->GetThreshold();
    EXPECT_FALSE(accounts->ShouldForceSell());
}

TEST_F(Accounts, NeverTurnAFortuneIntoADebt)
{
    GiveUser(*club, UserRole::Chairman);
    club->_fanbase = Club::maxFanbase;
    for (int week = 0; week < 5; ++week)
    {
        for (int sale = 0; sale < 3; ++sale)
            rival->_financeController->PayTransferFee(club, 900'000'000, 0, false);
        accounts->ClubInvestment(FinanceController::InvestmentType::Billionaire, true);
        club->WeeklyUpdate();
        rival->WeeklyUpdate();
        EXPECT_EQ(accounts->_balance, 999'999'999);
        EXPECT_EQ(rival->_financeController->_balance, -999'999'999);
        EXPECT_GT(accounts->GetAnnualRevenue(), 2'000'000'000);
        EXPECT_GT(accounts->_transferBudget, 0);
        EXPECT_GT(SeasonProjection::Of(*club).income, 0);
        EXPECT_LT(rival->_financeController->GetProjectedSurplusDeficit(), 0);
    }
}

TEST_F(Accounts, ShareOutTheGateByTheKindOfMatch)
{
    StartSeason(true);
    accounts->FinaliseSeasonTicketSales();
    EXPECT_EQ(accounts->_seasonTicketSales, 5625);
    EXPECT_NEAR(accounts->_twGateIncome, 28 * 0.8 * 19 * 5625, 1);

    Fixture match;
    match.SetClubs(club, rival);
    const auto play = [&](FixtureType type, CompetitionID competition, int round) {
        match._fixtureType = type;
        match._compID = competition;
        match._round = static_cast<std::uint8_t>(round);
        std::vector<int> gates;
        for (Club* each : {club, rival})
        {
            each->_financeController->_twGateIncome = 0;
            each->_financeController->AddFixtureRevenue(&match);
            gates.push_back(each->_financeController->_twGateIncome);
        }
        return gates;
    };
    const CompetitionID league = club->_currentLeague->_compID, cup = CompetitionManager::GetCupID(Country::England, 1);
    const std::vector<int> inLeague = play(FixtureType::League, league, 1);
    EXPECT_NEAR(inLeague[0], 28 * 0.45 * (match.GetAttendance(false) - 5625), 1);
    EXPECT_EQ(inLeague[1], 0);
    const std::vector<int> friendly = play(FixtureType::Friendly, CompetitionID::Friendly, 1);
    EXPECT_NEAR(friendly[0], 28 * 0.45 * match.GetAttendance(false), 1) << "season tickets don't count";
    accounts->_thisYearsHomeAttendance = 0;
    const std::vector<int> shared = play(FixtureType::DomCup, cup, 1);
    EXPECT_NEAR(shared[0], 28 * 0.45 * match.GetAttendance(false) / 2, 1);
    EXPECT_EQ(shared[1], shared[0]);
    EXPECT_EQ(accounts->_thisYearsHomeAttendance, match.GetAttendance(false)) << "at home, whoever is paid";
    const std::vector<int> final = play(FixtureType::DomCup, cup, CompetitionManager::GetRoundCount(cup));
    EXPECT_NEAR(final[0], 50 * 0.45 * match.GetAttendance(false) / 2, 1);
    EXPECT_EQ(final[1], final[0]);
    accounts->_seasonTicketSales = 100'000;
    EXPECT_EQ(play(FixtureType::League, league, 1)[0], 0);
}

TEST_F(Accounts, SpreadSeasonTicketsOverTheMatchesThatTheyPayFor)
{
    GiveUser(*club, UserRole::Director);
    StartSeason(true);
    accounts->FinaliseSeasonTicketSales();
    accounts->UpdateWeeklyFinances();
    EXPECT_EQ(accounts->GetGateReceiptsPerGame(), 0) << "nobody has played yet";

    const int tickets = accounts->_netGateIncome;
    EXPECT_EQ(MailManager::GetMail(MailType::SeasonTicketSales)->_value2, tickets) << "after their number";
    const auto play = [this](Fixture& match) {
        match._played = true;
        DateManager::SetDate(match.GetMatchDate().AddDays(7));
        accounts->AddFixtureRevenue(&match);
        accounts->UpdateWeeklyFinances();
    };
    Fixture friendly;
    friendly.SetClubs(club, rival);
    friendly.SetMatchDate(DateManager::gameDate);
    friendly._fixtureType = FixtureType::Friendly;
    friendly._compID = CompetitionID::Friendly;
    play(friendly);
    EXPECT_NEAR(accounts->GetGateReceiptsPerGame(), accounts->_netGateIncome - tickets, 1) << "they don't pay for it";

    float afterFirst = 0;
    for (Fixture* match : FixtureManager::GetAllFixturesForClub(club))
    {
        if (match->_homeTeam != club || match->_fixtureType != FixtureType::League)
            continue;
        play(*match);
        if (afterFirst == 0)
            afterFirst = accounts->GetGateReceiptsPerGame();
    }
    const float seasonsMean = static_cast<float>(accounts->_netGateIncome) / accounts->_netHomeGateReceiptsCollected;
    EXPECT_NEAR(accounts->GetGateReceiptsPerGame(), seasonsMean, 1);
    EXPECT_NEAR(afterFirst, seasonsMean, 0.15 * seasonsMean);

    accounts->AddFixtureRevenue(FixtureManager::GetAllFixturesForClub(club).front());
    accounts->UpdateWeeklyFinances();
    const float before = accounts->GetGateReceiptsPerGame();
    user->gatePrice = RUDUser::IncreaseMax;
    EXPECT_EQ(accounts->GetGateReceiptsPerGame(), before) << "a new price changes nothing that was paid";
}

TEST_F(Accounts, SpreadTheSeasonTicketsThatWereSoldBeforeTheUserCame)
{
    StartSeason(true);
    accounts->FinaliseSeasonTicketSales();
    const std::vector<Fixture*> matches = FixtureManager::GetAllFixturesForClub(club);
    Fixture& first = **std::ranges::find_if(matches, [this](const Fixture* match) {
        return match->_homeTeam == club && match->_fixtureType == FixtureType::League;
    });
    first._played = true;
    DateManager::SetDate(first.GetMatchDate().AddDays(7));
    accounts->AddFixtureRevenue(&first);
    accounts->UpdateWeeklyFinances();
    controller->SetClub(club, 3, UserRole::Director);
    EXPECT_GT(accounts->GetGateReceiptsPerGame(), 0);
    const float spread = accounts->GetGateReceiptsPerGame();
    EXPECT_LT(spread, accounts->_netGateIncome / 4) << "one match has been played";
    ExtraCosts::OfUsersClub() = {};
    ExtraCosts::CompleteOlderSave();
    EXPECT_EQ(accounts->GetGateReceiptsPerGame(), spread) << "a save that didn't keep what they were sold for";
}

TEST_F(Accounts, ForeseeWhatFullHousesBuyOnMatchDays)
{
    StartSeason(true);
    const int television = accounts->GetProjectedFinishingPositionTVMoney();
    club->_leagueRank += 5;
    EXPECT_EQ(accounts->GetProjectedFinishingPositionTVMoney(), television) << "the table follows the alphabet so far";
    club->_fanbase = Club::maxFanbase;
    int gate = 0, merchandise = 0, booked = 0;
    accounts->GetProjectedGateAndMerchIncome(gate, merchandise);
    for (Fixture* match : FixtureManager::GetAllFixturesForClub(club))
        if (match->_homeTeam == club)
        {
            accounts->_twMerchIncome = 0;
            accounts->AddFixtureRevenue(match);
            booked += accounts->_twMerchIncome;
        }
    EXPECT_GT(booked, 0);
    EXPECT_NEAR(merchandise, booked, 0.05 * booked);
}

TEST_F(Accounts, CloseASeasonWithTaxDividendAndANewHealth)
{
    const struct
    {
        int health, balance, net, balanceAfter, healthAfter;
    } seasons[] = {
        {3, 0, 1000, -250, 3},
        {3, 500, -1000, 750, 3},
        {3, 30'000'000, 10, 30'000'000, 2}, // on the bound, and too weak a club for a dividend
        {3, -30'000'000, 0, -30'000'000, 5},
        {2, 102'000'000, 8'000'000, 50'000'000, 1},
        {1, 100'000'000, -400, 100'000'100, 1}, // no dividend from a loss
    };
    GiveUser(*club, UserRole::Director);
    for (const auto& season : seasons)
    {
        accounts->_financialHealth = static_cast<std::int8_t>(season.health);
        accounts->_balance = season.balance;
        accounts->_netOtherIncome = season.net;
        Random::Script({0});
        accounts->ProcessTaxAndDividends(false);
        accounts->AdjustFinancialHealth(true);
        EXPECT_EQ(accounts->_balance, season.balanceAfter);
        EXPECT_EQ(accounts->_financialHealth, season.healthAfter) << season.balance;
    }
    Random::Script({});
    EXPECT_EQ(user->lastDividend, 4000);
    EXPECT_EQ(MailManager::GetMail(MailType::AnnualTaxRebate)->_value1, 250) << "of the second season";
}

TEST_F(Accounts, InventALastSeasonThatHardlyEverBreaksEven)
{
    int even = 0;
    for (int career = 0; career < 4000; ++career)
    {
        accounts->SimulateLastYearsFinances();
        even += std::abs(accounts->_lastYearsNet) < accounts->_lastYearsRevenue / 1000;
    }
    EXPECT_LT(even, 80);
}

TEST_F(Accounts, HaveOwnersWhoDontLetADebtGrowForEver)
{
    accounts->_balance = -30 * accounts->GetThreshold();
    accounts->AdjustFinancialHealth(false);
    EXPECT_EQ(accounts->_balance, -5 * accounts->GetThreshold());
}

TEST_F(Accounts, UseUpWhatARelegatedClubIsPaidOnlyAsSeasonsPass)
{
    accounts->SetSupplementaryPayment(30'000'000);
    accounts->CalculateBudgets(BudgetsFor::NewSeason);
    accounts->CalculateBudgets(BudgetsFor::RestOfSeason); // the owner has thought of another target
    EXPECT_EQ(accounts->_supplementaryMoney, 18'000'000);
}

TEST_F(Accounts, MoveBudgetsWithTheBoardsHopesAndTheUsersRequests)
{
    GiveUser(*club, UserRole::Director);
    accounts->CalculateBudgets(BudgetsFor::NewSeason);
    EXPECT_EQ(accounts->_tvMoney, 20'000'000);
    EXPECT_EQ(accounts->_wageBudget, 25'000'000);
    EXPECT_EQ(accounts->_transferBudget, 21'000'000);

    accounts->AcceptAllBudgetIncreaseRequest();
    EXPECT_EQ(club->GetExpectedFinish(), ExpectedFinish::TopSix);
    EXPECT_EQ(accounts->_transferBudget, 22'000'000);
    const int raised = accounts->_wageBudget;
    EXPECT_GT(raised, 25'000'000);

    int wages = 0, transfers = 0;
    accounts->_transferBudget = 101'400'000;
    accounts->GetNewBudgetsIfIncreaseAccepted(wages, transfers);
    EXPECT_EQ(transfers, 101'400'000) << "rounding takes no money away";
    accounts->_transferBudget = 22'000'000;
    ASSERT_TRUE(accounts->GetNewBudgetsIfWageIncreaseRequestAccepted(wages, transfers));
    EXPECT_NEAR(wages, raised * 1.11, raised * 0.03);
    EXPECT_EQ(transfers, 19'000'000);
    user->userMessageData.NumberWageBudgetRequests = 3;
    EXPECT_FALSE(accounts->CanAffordWageBudgetIncrease());

    accounts->TransferToWageBudget(22'000'000, false);
    EXPECT_EQ(accounts->GetTotalWageBudget(), raised) << "not all of it";
    for (const auto& [day, month] : {std::pair(Date(2027, 4, 1), 0), {Date(2027, 6, 8), 6}, {Date(2027, 9, 1), 6}})
    {
        DateManager::SetDate(day);
        accounts->RequestAllBudgetsIncrease();
        EXPECT_EQ(user->userMessageData.BudgetChangedRequested, month) << day.ToText();
    }
    accounts->GetNewBudgetsIfIncreaseAccepted(wages, transfers);
    EXPECT_EQ(MailManager::GetMail(MailType::AllBudgetsIncreaseRequest)->_value2, transfers) << "after the wages";

    AddPlayer(1, club).SetWage(10'000);
    accounts->SpendDevFunds(700);
    accounts->ClampBudgetsToCurrentSpending();
    EXPECT_EQ(accounts->GetRemainingWageBudget(true), 0);
    EXPECT_EQ(accounts->GetRemainingTransferBudget(true), 0);
}
