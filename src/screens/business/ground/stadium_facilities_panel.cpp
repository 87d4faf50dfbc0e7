#include "screens/business/ground/stadium_facilities_panel.h"

#include "engine/core/numbers.h"
#include "finance/accounts/available_funds.h"
#include "finance/ground/building_ratings.h"
#include "finance/ground/building_site.h"
#include "finance/season_projection.h"
#include "presentation/ground/ground_picture.h"
#include "presentation/money/money_views.h"
#include "screens/business/ground/building_views.h"
#include "screens/business/ground/stadium_panel.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

static std::vector<View::Fact> OverviewOf(const BuildingSite& site)
{
    Club& club = site.club;
    std::vector<View::Fact> facts;
    if (site.type == ConstructionType::seating)
        facts = {{"GroundRoomForFans", GetStadiumRatingString(club)},
                 {"JobsCapacity", MoneyViews::Grouped(club.GetCapacity(true))}};
    else if (site.type == ConstructionType::facilities)
        facts = {{"GroundVerdict", GetStadiumFacilitiesRatingString(club)},
                 MoneyViews::MoneyFact("GroundPerHead", engine::Truncate(GetMatchdayRevenuePerHead(club)))};
    else if (site.type == ConstructionType::trainingGround)
        facts = {{"GroundVerdict", GetTrainingGroundRatingString(club)}};
    else if (site.type == ConstructionType::academy)
        facts = {{"GroundVerdict", GetAcademyRatingString(club)}};
    if (site.type > ConstructionType::facilities && !site.Job() && site.Level() < site.HighestLevel())
        facts.push_back(MoneyViews::MoneyFact("GroundNextLevel", club.GetUpgradeCost(site.type)));
    return facts;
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
        card["facts"].Facts(OverviewOf(site));
        BuildingViews::ShowJob(card["job"], site.Job());
    });
}
