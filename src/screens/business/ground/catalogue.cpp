#include "ui/panels/catalogue.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "screens/business/ground/facilities_upgrade_pop_up.h"
#include "screens/business/ground/stadium_advertising_panel.h"
#include "screens/business/ground/stadium_facilities_panel.h"
#include "screens/business/ground/stadium_panel.h"
#include "show/business.h"
#include "world/my_club.h"
#include "world/records/club.h"

static void SetStadiumLevel(const std::string& level)
{
    MyClub()->_stadiumLevel = static_cast<std::int8_t>(std::stoi(level));
}

static void StartOnAStand()
{
    SetStadiumLevel("12");
    ConstructionController::BeginNewConstructionJob(MyClub(), ConstructionType::seating, 4, 0, false, 2);
    ConstructionController::FindJob(MyClub()->_clubID, ConstructionType::seating)->_daysPassed = 60;
}

static void SellSomeAdvertising()
{
    FinanceController& accounts = *MyClub()->_financeController;
    for (const int sponsor : {3, 11, 20})
        accounts.UpdateStadiumAdvertiser(sponsor, 5'800);
    accounts.UpdatePremiumStadiumAdvertiser(PremiumAdvertisingType::DigitalPartner, 7, 44'000);
    accounts.UpdateSponsorship(SponsorshipType::NamingRights, 15, 2029, 45'000'000);
    accounts._remainingStadiumAdvertisingOffers = 2;
}

static void ListGround(Catalogue& area)
{
    using enum ConstructionType;
    const auto at = [](ConstructionType building) {
        return [=](Stadium_Panel& ground) { ground.SetActiveDisplay(building); };
    };
    const auto ordering = [](ConstructionType building) {
        return [=](FacilitiesUpgradePopUp& popUp) {
            popUp.SetUpgradeDetails(building, MyClub()->GetFacilityLevel(building) + 1);
        };
    };
    // clang-format off
    area.Screen<Stadium_Panel>(Layer::Main, SceneID::Stadium).First().From("chairman").Before([] { SetStadiumLevel("17"); })
        .Variant("works").Before(StartOnAStand)
        .Variant("grandest").Before([] { SetStadiumLevel("31"); })
        .Variant("request").From("manager").Before([] { SetStadiumLevel("1"); })
        .Variant("facilities").SetUp(at(facilities))
        .Variant("academy").From("manager").SetUp(at(academy));
    area.Screen<FacilitiesUpgradePopUp>(Layer::PopUp, {SceneID::Stadium, SceneID::Hub}).From("chairman").SetUp(ordering(stadium))
        .Variant("coins").From("manager").SetUp(ordering(medical))
        .Variant("refused").Before([] { MyClub()->_financeController->_balance = -1; }).SetUp(ordering(fitness))
        .Variant("expedite").Before(StartOnAStand).SetUp([](auto& popUp) { popUp.SetExpediteDetails(seating); });
    area.Screen<StadiumUpgrade_Popup>(Layer::PopUp, SceneID::Stadium).From("chairman");
    area.Screen<StadiumFacilities_Panel>(Layer::Main, SceneID::Hub)
        .Variant("works").Before(StartOnAStand);
    area.Screen<StadiumAdvertisingPanel>(Layer::Main, {SceneID::Hub, SceneID::Stadium}).From("chairman")
        .Variant("sold").Before(SellSomeAdvertising)
        .Variant("manager").From("manager");
    // clang-format on
    area.Answer<StadiumFacilities_Panel>(Show::Facilities);
    area.Answer<StadiumAdvertisingPanel>(Show::StadiumAdvertising);
    Show::Stadium.Answer([] { Stadium_Panel::Visit(seating); });
    Show::Building.Answer(Stadium_Panel::Visit);
    area.Step("stadium-level", SetStadiumLevel);
}
static const Catalogue::Entry kGround("business/ground", ListGround);
