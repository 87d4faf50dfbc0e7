#include "finance/accounts/budget_planner.h"
#include "finance/board/board_requests.h"
#include "finance/construction_controller.h"
#include "finance/fans/fan_concerns.h"
#include "finance/fans/ticket_office.h"
#include "finance/sponsorship_manager.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "money_world.h"
#include "squad/morale/user_morale_data.h"

class FrontOffice : public MoneyWorld
{
protected:
    void Manage(UserRole role)
    {
        GiveUser(*club, role);
        accounts->_wageBudget = 52'000'000;
        accounts->_initialTransferBudget = accounts->_transferBudget = 6'000'000;
        DateManager::SetDate(Date(2026, 10, 1));
    }
};

TEST_F(FrontOffice, MovesMoneyBetweenBudgetsWithoutMakingAny)
{
    Manage(UserRole::Director);
    BudgetPlanner planner(*club);
    for (int press = 0; press < 5; ++press)
        planner.MoveMoney(1);
    EXPECT_EQ(accounts->_transferBudget, 800'000) << "a third step of 2.6 million isn't there";
    for (int press = 0; press < 50; ++press)
        planner.MoveMoney(-1);
    EXPECT_GE(accounts->GetWeeklyWageBudget(), accounts->GetTotalWageBill(true));
    EXPECT_EQ(accounts->GetTotalWageBudget() + accounts->_transferBudget, 58'000'000);
}

TEST_F(FrontOffice, TakesAStepBackAlsoWhenWagesExceedTheirBudget)
{
    Manage(UserRole::Director);
    accounts->AddLoaneeWage(1'100'000); // of a million a week
    BudgetPlanner planner(*club);
    planner.MoveMoney(1);
    EXPECT_EQ(accounts->_transferBudget, 3'400'000);
    for (int press = 0; press < 2; ++press)
        planner.MoveMoney(-1);
    EXPECT_EQ(accounts->_transferBudget, 6'000'000) << "and no further";
}

TEST_F(FrontOffice, LetsAChairmanSetBudgetsBetweenHalfAndDouble)
{
    Manage(UserRole::Chairman);
    BudgetPlanner planner(*club);
    for (const auto& [way, funds] : {std::pair(1, 12'000'000), std::pair(-1, 3'000'000)})
    {
        for (int press = 0; press < 30; ++press)
            planner.ChangeAvailableFunds(way);
        EXPECT_EQ(accounts->_transferBudget, funds);
    }

    accounts->_transferBudget = 15'000'000; // the fans have collected money
    BudgetPlanner afterGift(*club);
    afterGift.ChangeAvailableFunds(-1);
    EXPECT_LT(accounts->_transferBudget, 15'000'000);
    afterGift.ChangeAvailableFunds(1);
    EXPECT_EQ(accounts->_transferBudget, 15'000'000) << "a step can be taken back";
}

TEST_F(FrontOffice, SellsFourBoostsEachDearerAndThenRests)
{
    Manage(UserRole::Director);
    user->_directorsPoints = 1;
    EXPECT_EQ(BudgetBoost::Buy(*club), Sale::CannotPay);
    EXPECT_EQ(accounts->_transferBudget, 6'000'000);

    user->_directorsPoints = 20;
    for (int boost = 0; boost < 4; ++boost)
    {
        const int foretold = accounts->GetCurrentFinancialHealth(BudgetBoost::GetBudgetBoostAmount(*club));
        EXPECT_EQ(BudgetBoost::Buy(*club), Sale::Done);
        EXPECT_EQ(accounts->_financialHealth, foretold);
    }
    EXPECT_EQ(user->_directorsPoints, 20 - 2 - 3 - 4 - 5);
    EXPECT_EQ(BudgetBoost::Buy(*club), Sale::NotOnOffer);
    EXPECT_EQ(BudgetBoost::DaysUntilAvailable(), 90);

    DateManager::SetDate(Date(2027, 1, 10));
    user->userMessageData.lastBudgetBoost = static_cast<std::int16_t>(DateManager::dayIndex);
    for (const Date day : {Date(2027, 1, 10), Date(2027, 2, 28), Date(2027, 3, 1)})
    {
        DateManager::SetDate(day);
        EXPECT_EQ(day.AddDays(BudgetBoost::DaysUntilAvailable()), Date(2027, 6, 10)) << "whenever he asks";
    }
    user->userMessageData.PrepareNewSeason();
    DateManager::SetDate(Date(2027, 6, 9));
    EXPECT_EQ(BudgetBoost::DaysUntilAvailable(), 1);
}

TEST_F(FrontOffice, IsPointedToABoostOnlyWhereHeCanHaveOne)
{
    Manage(UserRole::Director);
    club->_expectedRank = 1; // nothing more can be asked of him
    for (const auto& [day, isOnOffer] : {std::pair(Date(2026, 10, 1), true), {Date(2027, 4, 20), false}})
    {
        DateManager::SetDate(day);
        MailManager::ClearMail(true);
        accounts->RequestAllBudgetsIncrease();
        const std::string letter = MailReader::Compose(*MailManager::GetMail(false).at(0)).body;
        EXPECT_EQ(letter.find("Budget boost") != std::string::npos, isOnOffer) << letter;
    }
}

TEST_F(FrontOffice, AngersFansOnlyWithASteepRise)
{
    Manage(UserRole::Chairman);
    float& trust = user->userMoraleData.fansConfidenceInYou = 70;
    TicketOffice::SetPrice(110);
    EXPECT_EQ(trust, 70);
    TicketOffice::SetPrice(900);
    EXPECT_EQ(user->GatePrice(), 140);
    EXPECT_LT(trust, 60);
}

TEST_F(FrontOffice, FansMindADearTicketOnlyBesideEmptySeats)
{
    Manage(UserRole::Director);
    const struct
    {
        int stadiumLevel, price, concern;
    } seasons[] = {{1, 140, 0}, {31, 100, 0}, {31, 130, 1}};
    for (const auto& season : seasons)
    {
        club->_stadiumLevel = static_cast<std::int8_t>(season.stadiumLevel);
        user->gatePrice = season.price;
        EXPECT_EQ(GetFanConcernLevel(club, FanConcerns::ticketPrices), season.concern) << season.price;
    }
}

TEST_F(FrontOffice, FansMissTicketsOnlyWhenSomebodyWantsOne)
{
    Manage(UserRole::Chairman);
    club->_stadiumLevel = 1;
    club->_fanbase = Club::maxFanbase;
    EXPECT_EQ(GetFanConcernLevel(club, FanConcerns::ticketavailability), 2);
    for (const int beyondDemand : {0, 1})
    {
        accounts->_seasonTicketSales = club->GetTicketDemand() + beyondDemand;
        EXPECT_EQ(GetFanConcernLevel(club, FanConcerns::ticketavailability), 0);
    }
    for (const auto& [level, concern] : {std::pair(4, 0), std::pair(3, 1), std::pair(2, 2)})
    {
        club->_trainingLevel = level;
        EXPECT_EQ(GetFanConcernLevel(club, FanConcerns::trainingGround), concern);
    }
}

TEST_F(FrontOffice, PaysForASponsorsOfferOnce)
{
    Manage(UserRole::Chairman);
    SponsorshipManager::FinaliseSponsorshipOffer(SponsorshipType::Shirt, 3, false);
    const SponsorshipOffer offer = *SponsorshipManager::GetPendingSponsorshipOffer(SponsorshipType::Shirt);
    const int coins = user->GetCoinBalance();
    SponsorshipManager::AcceptOffer(offer);
    SponsorshipManager::AcceptOffer(offer);
    EXPECT_EQ(user->GetCoinBalance(), coins + offer.userRewardAmount);
}

TEST_F(FrontOffice, SellsNoBackingForAManagerWhoIsMissing)
{
    Manage(UserRole::Director);
    user->userMoraleData.boardConfidenceInManager = 20;
    user->_directorsPoints = 1;
    EXPECT_EQ(BoardRequests::BuyBackingForManager(), Sale::NotOnOffer);
    EXPECT_EQ(user->GetDPBalance(), 1);
    AddStaff(club->_clubID, club, StaffType::Manager);
    EXPECT_EQ(BoardRequests::BuyBackingForManager(), Sale::Done);
}

TEST_F(FrontOffice, LeavesANewManagerToPayForHisOwnBuilding)
{
    Manage(UserRole::Manager);
    club->_medicalLevel = 1;
    BoardRequests::AskFor(ConstructionType::medical);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::UpgradeRequestWithCoins));
    EXPECT_FALSE(ConstructionController::JobExists(club->_clubID, ConstructionType::medical));
}
