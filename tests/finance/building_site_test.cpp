#include "finance/construction_controller.h"
#include "finance/ground/building_site.h"
#include "finance/ground/building_upkeep.h"
#include "finance/sponsors/advertising_space.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "money_world.h"

class ChairmansGround : public MoneyWorld
{
protected:
    ChairmansGround()
    {
        GiveUser(*club, UserRole::Chairman);
        club->_stadiumLevel = 11;
        club->_trainingLevel = club->_youthLevel = 2;
        accounts->_balance = 400'000'000;
        user->OverrideCoinBalance(100'000);
        DateManager::SetDate(Date(2026, 10, 1));
    }

    void ExpectRefused(ConstructionType building, int level, const char* why)
    {
        const BuildingSite site{*club, building};
        for (const auto payment : {BuildingSite::Payment::Cash, BuildingSite::Payment::Coins})
            EXPECT_EQ(site.Order(level, payment), Sale::NotOnOffer) << why;
        EXPECT_EQ(accounts->GetCurrentWeekPending(), 0) << why;
        EXPECT_EQ(user->GetCoinBalance(), 100'000) << why;
    }
};

TEST_F(ChairmansGround, ChargesNothingForWorkThatMayNotBegin)
{
    using enum ConstructionType;
    ExpectRefused(academy, 3, "the training ground comes first");
    ExpectRefused(trainingGround, 4, "no level is skipped");
    accounts->_balance = 0;
    ExpectRefused(trainingGround, 3, "the bank says no");
    accounts->_financialHealth = 4; // it would grant an overdraft, but none is agreed
    EXPECT_EQ((BuildingSite{*club, trainingGround}.FundsOnShow()), 0);
    accounts->_balance = 400'000'000;
    user->userMessageData.OverdraftWarningsTriggered = 2;
    ExpectRefused(seating, 2, "spending is frozen");
    user->userMessageData.OverdraftWarningsTriggered = 0;
    club->_stadiumLevel = 31;
    ExpectRefused(seating, 2, "the largest stadium has no room for more seats");
    DateManager::SetDate(Date(2027, 6, 5));
    ExpectRefused(trainingGround, 3, "the books are closed");
}

TEST_F(ChairmansGround, IsBuiltWithCoinsWhenTheClubHasThePartThatIsPaidInCash)
{
    const BuildingSite site{*club, ConstructionType::trainingGround};
    accounts->_balance = site.Plan(3).discountedCost;
    EXPECT_EQ(site.Order(3, BuildingSite::Payment::Cash), Sale::NotOnOffer);
    EXPECT_EQ(site.Order(3, BuildingSite::Payment::Coins), Sale::Done);
}

TEST_F(ChairmansGround, BuildsAStandOnceAndHurriesItOnce)
{
    const BuildingSite seats{*club, ConstructionType::seating};
    const int cost = seats.Plan(3).cost;
    EXPECT_EQ(seats.Order(3, BuildingSite::Payment::Cash), Sale::Done);
    EXPECT_EQ(seats.Order(3, BuildingSite::Payment::Cash), Sale::NotOnOffer);
    EXPECT_EQ(accounts->GetCurrentWeekPending(), -cost);
    const Mail* letter = MailManager::GetMail(MailType::UpgradeSeatingConfirmed);
    EXPECT_EQ(std::pair(letter->_value2, letter->_value3), std::pair(cost, club->GetCapacity(true)));

    user->_directorsPoints = 0;
    EXPECT_EQ(seats.Expedite(), Sale::CannotPay);
    user->_directorsPoints = 20;
    EXPECT_EQ(seats.Expedite(), Sale::Done);
    EXPECT_EQ(seats.Expedite(), Sale::NotOnOffer);
}

TEST_F(ChairmansGround, BuildsItsSeatsOnInTheNewStadium)
{
    using enum ConstructionType;
    user->OverrideCoinBalance(250'000);
    const auto order = [this](ConstructionType type, int level) {
        return BuildingSite{*club, type}.Order(level, BuildingSite::Payment::Coins);
    };
    EXPECT_EQ(order(seating, 5), Sale::Done); // 469 days
    EXPECT_EQ(order(stadium, 4), Sale::Done); // 350 days
    EXPECT_FALSE(MailManager::DoesMailExist(MailType::StadiumUpgradeNewContract)) << "he owns the club";
    EXPECT_EQ(order(seating, 5), Sale::NotOnOffer);
    EXPECT_EQ(order(medical, 4), Sale::Done);
    PassDays(DateManager::gameDate.AddDays(470), ConstructionController::UpdateConstruction);
    EXPECT_EQ(club->GetCapacity(true), Club::GetCapacity(4, 5));
    EXPECT_EQ(club->_medicalLevel, 4);
    EXPECT_FALSE(ConstructionController::AnyJobExists(club->_clubID));
}

TEST_F(ChairmansGround, OpensTheBiggestStadiumWithAllItsSeats)
{
    club->_stadiumLevel = 26;
    ConstructionController::BeginNewConstructionJob(club, ConstructionType::seating, 5, 0, false, 4); // 1,057 days
    ConstructionController::BeginNewConstructionJob(club, ConstructionType::stadium, 7, 0, false, 1); // 560 days
    PassDays(DateManager::gameDate.AddDays(560), ConstructionController::UpdateConstruction);
    EXPECT_EQ(club->GetCapacity(true), 120'000) << "nobody builds what is there";
}

TEST_F(ChairmansGround, CostsMoreEachWeekOnceItHasGrownAndSoDoItsNewFans)
{
    using enum ConstructionType;
    const auto upkeep = [this] {
        const FinanceController::Upkeep costs = accounts->GetWeeklyUpkeep();
        return costs.stadium + costs.training + costs.academy;
    };
    for (const auto building : {trainingGround, academy, medical, facilities, stadium})
    {
        const int before = upkeep(), level = club->GetFacilityLevel(building);
        const int growth = BuildingUpkeep::Growth(*club, building, level + 1);
        ConstructionController::BeginNewConstructionJob(club, building, level + 1, 0, false, 1);
        PassDays(DateManager::gameDate.AddDays(400), ConstructionController::UpdateConstruction);
        EXPECT_NEAR(upkeep(), before + growth, 1) << static_cast<int>(building);
        EXPECT_EQ(growth > 0, building != medical);
    }
}

TEST_F(ChairmansGround, SellsOnePushForAllEmptyBoards)
{
    accounts->_remainingStadiumAdvertisingOffers = 0;
    EXPECT_EQ(AdvertisingSpace::PushBillboard(*club, 5), Sale::NotOnOffer) << "the third stadium has five";
    EXPECT_EQ(AdvertisingSpace::PushBillboard(*club, 0), Sale::Done);
    EXPECT_EQ(AdvertisingSpace::PushBillboard(*club, 1), Sale::NotOnOffer);
    EXPECT_EQ(accounts->_remainingStadiumAdvertisingOffers, 15);
    MailManager::ClearMail(true);
    Letter{.kind = MailType::AdvertisingSpaceAvailable, .club = club}.Send(); // had been on its way
    MailReader::OnAccept(*MailManager::GetMail(false).front());
    EXPECT_EQ(user->GetCoinBalance(), 98'400);

    accounts->_remainingStadiumAdvertisingOffers = 0;
    const Date today = DateManager::gameDate;
    DateManager::SetDate(Date(2027, 6, 1));
    EXPECT_EQ(AdvertisingSpace::PushBillboard(*club, 0), Sale::NotOnOffer) << "in the last week nobody looks for any";
    DateManager::SetDate(Date(2027, 5, 31));
    EXPECT_EQ(AdvertisingSpace::PushBillboard(*club, 0), Sale::Done);
    accounts->_remainingStadiumAdvertisingOffers = 0;
    DateManager::SetDate(today);
    club->_staffController->Fire(club->GetStaffMember(StaffType::CommercialManager));
    EXPECT_EQ(AdvertisingSpace::PushBillboard(*club, 0), Sale::NotOnOffer) << "nobody would look for advertisers";
}
