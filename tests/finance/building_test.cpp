#include "finance/construction_controller.h"
#include "finance/facility_upgrade.h"
#include "messages/newspaper_data.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "money_world.h"
#include "squad/morale/user_morale_data.h"

using BuildingWork = MoneyWorld;

TEST_F(BuildingWork, ClosesAFifthOfTheSeatsUntilTheNewOnesAreReady)
{
    GiveUser(*club, UserRole::Director);
    club->_stadiumLevel = 6;
    int seats = 0, cost = 0;
    club->GetSeatingUpgradeDetails(3, seats, cost);
    EXPECT_EQ(cost, 6'000'000);
    const FacilityUpgrade order(ConstructionType::seating, 1, 3, cost);
    EXPECT_FALSE(order.PayWithCash());
    accounts->_transferBudget = 5'500'000;
    ASSERT_TRUE(order.PayWithCash());
    EXPECT_EQ(accounts->GetCurrentWeekPending(), -cost);

    PassDays(DateManager::gameDate.AddDays(160), ConstructionController::UpdateConstruction);
    EXPECT_EQ(club->GetCapacity(true), 4800);
    ConstructionController::UpdateConstruction();
    EXPECT_EQ(club->GetCapacity(true), 6000 + seats);
    EXPECT_FALSE(ConstructionController::AnyJobExists(club->_clubID));
}

TEST_F(BuildingWork, OfAStadiumForCoinsIsPaidOffInInstalmentsAndCanBeHurried)
{
    GiveUser(*club, UserRole::Director);
    club->_stadiumLevel = 5;
    const FacilityUpgrade order(ConstructionType::stadium, 1, 2, Club::GetNewStadiumCost(2));
    EXPECT_FALSE(order.PayWithCoins());
    user->OverrideCoinBalance(order._coinCost);
    const int contract = user->contractExpiry;
    ASSERT_TRUE(order.PayWithCoins());
    EXPECT_EQ(user->contractExpiry, contract + 1);
    EXPECT_FALSE(order.CanFinanceUpgrade()) << "one stadium is paid off before the next";

    const Date ordered = DateManager::gameDate;
    PassDays(ordered.AddDays(29), ConstructionController::UpdateConstruction);
    EXPECT_EQ(accounts->GetCurrentWeekPending(), -44'444);
    ConstructionController::ExpediteConstruction(club->_clubID, ConstructionType::stadium);
    const int daysToGo =
        ConstructionController::FindJob(club->_clubID, ConstructionType::stadium)->GetRemainingJobDuration();
    PassDays(ordered.AddDays(29 + daysToGo - 1), ConstructionController::UpdateConstruction);
    EXPECT_EQ(club->GetCapacity(true), 5000);
    ConstructionController::UpdateConstruction();
    EXPECT_EQ(club->GetCapacity(true), 6000);
    EXPECT_EQ(club->_fanbase, 550'000);
    PassDays(ordered.AddDays(700), ConstructionController::UpdateConstruction);
    EXPECT_EQ(accounts->GetCurrentWeekPending(), -18 * 44'444);
}

TEST_F(BuildingWork, GoesOnAtAClubThatTheUserHasLeft)
{
    GiveUser(*club, UserRole::Manager);
    ConstructionController::BeginNewConstructionJob(club, ConstructionType::medical, 4, 0, false, 1);
    ConstructionController::BeginNewConstructionJob(club, ConstructionType::facilities, 8, 0, false, 1);
    GiveUser(*rival, UserRole::Manager);
    PassDays(DateManager::gameDate.AddDays(252), ConstructionController::UpdateConstruction);
    EXPECT_EQ(club->_medicalLevel, 4);
    EXPECT_EQ(rival->_medicalLevel, 3);
    EXPECT_EQ(club->_facilitiesLevel, 8);
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::FacilitiesUpgradeRestaurant))
        << "his present club has no restaurant";
}

TEST_F(BuildingWork, IsGrantedByARichBoardOnlyWhereThereIsRoom)
{
    GiveUser(*club, UserRole::Manager);
    const struct
    {
        ConstructionType request;
        int stadiumLevel, balance;
        bool isBuilt;
    } seasons[] = {
        {ConstructionType::seating, 9, 20'000'000, true},   {ConstructionType::seating, 9, 5'000'000, false},
        {ConstructionType::seating, 10, 20'000'000, false}, // a sixth tier of seats would be a new stadium
        {ConstructionType::academy, 24, 90'000'000, false}, // as good as the training ground already
        {ConstructionType::scouting, 24, 90'000'000, true},
    };
    for (const auto& season : seasons)
    {
        DateManager::SetDate(Date(2027, 6, 4));
        user->constructionJobs.clear();
        user->userMessageData.pendingConstructionRequest = season.request;
        user->userMoraleData.boardConfidenceInYou = user->userMoraleData.boardConfidenceInFinances = 60;
        club->_stadiumLevel = static_cast<std::int8_t>(season.stadiumLevel);
        accounts->_wageBudget = 10'000'000;
        accounts->_financialHealth = 2;
        accounts->_balance = season.balance;
        club->FinalWeeklyUpdate();
        EXPECT_EQ(ConstructionController::JobExists(club->_clubID, season.request), season.isBuilt)
            << &season - seasons;
        EXPECT_EQ(user->userMessageData.pendingConstructionRequest, ConstructionType::max);
    }
}

TEST_F(BuildingWork, IsNeverGivenTwiceForOneBuilding)
{
    GiveUser(*club, UserRole::Manager);
    DateManager::SetDate(Date(2027, 6, 4));
    user->userMoraleData.boardConfidenceInYou = user->userMoraleData.boardConfidenceInFinances = 90;
    club->_stadiumLevel = 24;
    accounts->_wageBudget = 10'000'000;
    accounts->_balance = 90'000'000;
    for (int type = static_cast<int>(ConstructionType::facilities); type <= 7; ++type)
        ConstructionController::BeginNewConstructionJob(club, ConstructionType(type), 4, 0, false, 1);
    club->FinalWeeklyUpdate();
    EXPECT_EQ(user->constructionJobs.size(), 6u);
}

TEST_F(BuildingWork, OfTheBoardsOwnStadiumLeavesTheClubOneThresholdInDebt)
{
    GiveUser(*club, UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 4));
    club->_fanbase = 1'000'000;
    club->_leagueRank = 5;
    accounts->_financialHealth = 2;
    accounts->_balance = 22'000'000;
    club->FinalWeeklyUpdate();
    EXPECT_EQ(ConstructionController::FindJob(club->_clubID, ConstructionType::stadium)->_newLevel, 3);
    EXPECT_EQ(accounts->_balance, -20'000'000);
    EXPECT_EQ(std::ranges::count(user->userMessageData.newspaperData, NewsPaperHeadline::NewStadiumPlanned,
                                 &NewspaperData::PendingNewsPaperHeadline),
              1);
}

TEST_F(BuildingWork, OfAStadiumBeginsForAManagerWhoCouldNotDoBetter)
{
    GiveUser(*club, UserRole::Manager);
    for (const int rank : {2, 1})
    {
        DateManager::SetDate(Date(2027, 6, 4));
        user->userMoraleData.boardConfidenceInYou = user->userMoraleData.boardConfidenceInFinances = 80;
        club->_stadiumLevel = 6;
        club->_fanbase = 1'500'000;
        club->_leagueRank = rank;
        club->_expectedRank = 1;
        accounts->_financialHealth = 2;
        accounts->_balance = 50'000'000;
        club->FinalWeeklyUpdate();
        EXPECT_EQ(ConstructionController::JobExists(club->_clubID, ConstructionType::stadium), rank == 1);
    }
}
