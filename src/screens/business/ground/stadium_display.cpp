#include "screens/business/ground/stadium_display.h"

#include "goals/store_manager.h"
#include "presentation/ground/ground_picture.h"
#include "presentation/money/money_views.h"
#include "world/records/club.h"
#include "world/util/utils.h"

void StadiumDisplay::Fill(View screen, Club& club)
{
    using MoneyViews::Grouped;
    screen["picture"].As<GroundPicture>().SetBuilding(club, ConstructionType::stadium);
    screen["currentCapacity"].Term("CurrentCapacityAmount", Grouped(club.GetCapacity(true)));
    if (int seats = 0, cost = 0; club.CanUpgradeSeating(seats, cost))
    {
        screen["newCapacity"].Term("NewCapacityAmount", Grouped(seats));
        screen["cost"].Term("UpgradeCostAmount", Utils::GetFormattedCurrency(cost));
    }
    else if (club.GetStadiumTier() < Club::GetMaxStadiumTier())
    {
        screen["newCapacity"].Term("NewCapacityAmount", Grouped(Club::GetCapacity(club.GetStadiumTier() + 1, 1)));
        screen["cost"].Text(Grouped(StoreManager::GetBasePrice(StoreManager::PurchaseID::StadiumUpgrade)));
    }
}
