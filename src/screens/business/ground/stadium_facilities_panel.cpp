#include "screens/business/ground/stadium_facilities_panel.h"

#include "engine/core/numbers.h"
#include "finance/accounts/available_funds.h"
#include "finance/fans/ticket_office.h"
#include "finance/ground/building_ratings.h"
#include "finance/ground/building_site.h"
#include "finance/season_projection.h"
#include "presentation/ground/ground_picture.h"
#include "presentation/money/money_views.h"
#include "screens/business/ground/building_views.h"
#include "screens/business/ground/facilities_upgrade_pop_up.h"
#include "screens/business/ground/stadium_panel.h"
#include "ui/panels/panel_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

/// No word for a ground is kinder than its closed gates.
static View::Fact RoomForFans(const Club& club)
{
    const int spare = TicketOffice::Of(club).SpareSeats();
    return spare < 0 ? View::Fact{"TicketsTurnedAway", MoneyViews::Grouped(-spare), "warn"}
                     : View::Fact{"GroundRoomForFans", GetStadiumRatingString(club)};
}

static std::vector<View::Fact> OverviewOf(const BuildingSite& site)
{
    Club& club = site.club;
    std::vector<View::Fact> facts;
    if (site.type == ConstructionType::seating)
        facts = {RoomForFans(club), {"JobsCapacity", MoneyViews::Grouped(club.GetCapacity(true))}};
    else if (site.type == ConstructionType::facilities)
        facts = {{"GroundVerdict", GetStadiumFacilitiesRatingString(club)},
                 MoneyViews::MoneyFact("GroundPerHead", engine::Truncate(GetMatchdayRevenuePerHead(club)))};
    else if (site.type == ConstructionType::trainingGround)
        facts = {{"GroundVerdict", GetTrainingGroundRatingString(club)}};
    else if (site.type == ConstructionType::academy)
        facts = {{"GroundVerdict", GetAcademyRatingString(club)}};
    return facts;
}

/// As it will be asked of this user: in the club's cash, or where he can't choose that, in coins with a little cash.
/// What is the board's to build costs him no coins. While another building has to grow first, that stands beneath.
static void ShowNextPrice(View card, const BuildingSite& site)
{
    using enum BuildingSite::State;
    const BuildingSite::State state = site.GetState();
    const bool hasPrice = site.type != ConstructionType::seating && state != Complete && state != BeingBuilt;
    if (!card["next"].Show(hasPrice).IsShown())
        return;
    const FacilityUpgrade plan = site.Plan(site.Level() + 1);
    const bool isInCash = plan.HasCashPrice() || !site.CanUserHandleUpgrade();
    card["cash"].Show(isInCash).Money(plan.cost);
    card["inCoins"].Show(!isInCash);
    card["coins"].Coins(plan._coinCost);
    card["clubPays"].Show(!isInCash).Money(plan.discountedCost);
    card["obstacle"].Show(state != Open).Text(BuildingViews::ObstacleAt(site));
}

/// Ordered and hurried as at the ground, where the seats can also be had several steps at a time.
static void OfferWork(View card, const BuildingSite& site)
{
    const ConstructionType building = site.type;
    const ConstructionJob* job = site.Job();
    const int next = site.Level() + 1;
    card["upgrade"].Show(site.CanUserHandleUpgrade() && site.GetState() == BuildingSite::State::Open).OnClick([=] {
        PanelManager::Get<FacilitiesUpgradePopUp>()->SetUpgradeDetails(building, next);
    });
    if (card["expedite"].Show(job && !job->_expedited).IsShown())
        card["expedite"].DirectorPoints(FacilityUpgrade::GetExpediteCost(*job)).OnClick([=] {
            PanelManager::Get<FacilitiesUpgradePopUp>()->SetExpediteDetails(building);
        });
}

void StadiumFacilities_Panel::Fill(View screen, Club& club)
{
    screen["page"]["subtitle"].Text(club.GetGroundName());
    screen["funds"].Money(FundsAvailableAt(club));
    screen["forecast"].Show(User().userRole == UserRole::Chairman).Money(SeasonProjection::Of(club).closingBalance);
    screen["reputation"].Value(engine::Truncate(club.GetClubAttractiveness()));
    screen["buildings"].Rows(BuildingViews::kTour, [&club](View card, ConstructionType building) {
        const BuildingSite site{club, building};
        card.OnClick([building] { Stadium_Panel::Visit(building); });
        card["picture"].As<GroundPicture>().SetBuilding(club, building);
        BuildingViews::ShowLevel(card["level"], site, site.Level());
        const std::vector<View::Fact> facts = OverviewOf(site);
        card["facts"].Show(!facts.empty()).Facts(facts);
        ShowNextPrice(card, site);
        BuildingViews::ShowJob(card["job"], site.Job());
        OfferWork(card, site);
    });
}
