#include "finance/facility_upgrade.h"

#include "engine/core/numbers.h"
#include "finance/accounts/running_costs.h"
#include "finance/club_post.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "goals/store_manager.h"
#include "messages/letter.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>

namespace
{
using Purchase = StoreManager::PurchaseID;

int UsersStadiumTier() { return MyClub() ? MyClub()->GetStadiumTier() : 1; }
}

FacilityUpgrade::FacilityUpgrade(ConstructionType upgradeType, int oldLevel, int newLevel, int totalCost)
    : upgrade(upgradeType), upgradeToLevel(newLevel), cost(totalCost),
      _coinCost(GetUpgradeCoinCost(upgradeType, newLevel))
{
    discountedCost = GetDiscountedConstructionCost(upgradeType, totalCost, oldLevel, newLevel, discountedMonths);
}

/// The more coins the user has, the more everything costs; of a stadium only the part for each tier that it climbs.
int FacilityUpgrade::GetUpgradeCoinCost(ConstructionType upgradeType, int newLevel)
{
    const int multiplier = User().GetStoreMultiplier();
    switch (upgradeType)
    {
    case ConstructionType::stadium:
        return newLevel == Club::GetMaxStadiumTier() ? 100'000 + GetStadiumCoinsOnShow(newLevel - 1)
                                                     : 15'000 * newLevel + GetStadiumCoinsOnShow(newLevel);
    case ConstructionType::seating:
        return multiplier * (2500 * newLevel + 5000);
    case ConstructionType::facilities:
        return std::min(multiplier * (1000 * newLevel + 4000), 20'000);
    case ConstructionType::trainingGround:
    case ConstructionType::academy:
        return multiplier * (5000 * newLevel + 10'000);
    default:
        return multiplier * (5000 * newLevel + 5000);
    }
}

int FacilityUpgrade::GetDiscountedConstructionCost(ConstructionType upgradeType, int initialCost, int /*oldLevel*/,
                                                   int newLevel, int& discountedMonths)
{
    const bool isStadium = upgradeType == ConstructionType::stadium;
    discountedMonths = isStadium ? std::min(6 * newLevel + 6, 24) : 0;
    return engine::Truncate((isStadium ? 0.1f : 0.05f) * initialCost);
}

/// One stadium is paid off before the next. Otherwise the cash part mustn't ruin the club, which is no worry of a
/// manager or coach.
bool FacilityUpgrade::CanFinanceUpgrade(ConstructionType upgrade, int currentLevel, int upgradeToLevel,
                                        int discountedCost)
{
    if (upgrade == ConstructionType::stadium && discountedCost > 0)
    {
        if (User().userMessageData.StadiumConstructionPaymentDaysRemaining > 0)
            return false;
        if (upgradeToLevel == currentLevel + 1)
            return true;
    }
    if (!MyClub())
        return false;
    const FinanceController& accounts = *MyClub()->_financeController;
    return Money::Less(accounts._balance, discountedCost / 2) >= Money::Times(accounts.GetThreshold(), -3) ||
           !UserRunsBusiness();
}

bool FacilityUpgrade::CanFinanceUpgrade() const
{
    return CanFinanceUpgrade(upgrade, UsersStadiumTier(), upgradeToLevel, discountedCost);
}

/// Club facilities and the biggest stadium are for coins only.
bool FacilityUpgrade::HasCashPrice() const
{
    const bool isBiggestStadium = upgrade == ConstructionType::stadium && upgradeToLevel == Club::GetMaxStadiumTier();
    return UserRunsBusiness() && cost != 0 && upgrade != ConstructionType::facilities && !isBiggestStadium;
}

/// A chairman asks his bank; others may stretch the transfer budget by a tenth.
bool FacilityUpgrade::CanAffordUpgrade() const
{
    if (!MyClub())
        return false;
    if (User().userRole == UserRole::Chairman)
        return User().userMessageData.WillBankSanctionSpendingOnFacilities(cost);
    return MyClub()->_financeController->GetProjectedSurplusDeficitWithThreshold(1.1f, 1) >= cost;
}

std::optional<ConstructionJob> FacilityUpgrade::PayWithCash() const
{
    if (!CanAffordUpgrade())
        return {};
    MyClub()->_financeController->SpendDevFunds(cost);
    return ProcessUpgrade();
}

std::optional<ConstructionJob> FacilityUpgrade::PayWithCoins() const
{
    if (!MyClub() || !User().SpendCoins(_coinCost))
        return {};
    UserMessageData& plan = User().userMessageData;
    if (upgrade != ConstructionType::stadium)
        ExtraCosts::PayBuilders(discountedCost);
    else if (discountedCost > 0)
    {
        plan.StadiumConstructionInstalmentsAmount = Money::Shared(discountedCost, discountedMonths);
        plan.StadiumConstructionPaymentDaysRemaining = discountedMonths * ConstructionController::kDaysEachInstalment;
    }
    return ProcessUpgrade();
}

/// Who builds a stadium for a club that isn't his own may stay a year longer.
ConstructionJob FacilityUpgrade::ProcessUpgrade() const
{
    Club* club = MyClub();
    const int steps = upgrade == ConstructionType::seating ? upgradeToLevel - club->GetSeatingTier() : 1;
    const ConstructionJob job =
        ConstructionController::BeginNewConstructionJob(club, upgrade, upgradeToLevel, cost, false, steps);
    if (upgrade == ConstructionType::stadium && !User().playingAnyClubMode && !User().OwnsHisClub())
    {
        User().ExtendContract(1);
        Letter{.kind = MailType::StadiumUpgradeNewContract}.Send();
    }
    return job;
}

/// By every fifty days that are left.
int FacilityUpgrade::GetExpediteCost(const ConstructionJob& job)
{
    const bool isStadium = job._jobType == ConstructionType::stadium;
    const int price =
        StoreManager::GetBasePrice(isStadium ? Purchase::StadiumExpedite : Purchase::ConstructionExpedite);
    return std::max(price * (job.GetRemainingJobDuration() / 50), isStadium ? 5 : 1);
}

/// The biggest stadium is shown only to those who have one of the next two.
int FacilityUpgrade::GetHighestStadiumTierOnShow()
{
    return Club::GetMaxStadiumTier() - (UsersStadiumTier() < Club::GetMaxStadiumTier() - 2);
}

int FacilityUpgrade::GetStadiumCoinsOnShow(int stadiumTier)
{
    return StoreManager::GetBasePrice(Purchase::StadiumUpgrade) * (stadiumTier - UsersStadiumTier());
}

int FacilityUpgrade::GetStadiumFanbaseIncreasePercent(int stadiumTier)
{
    return engine::Truncate(engine::Rounded((std::pow(1.1, stadiumTier - UsersStadiumTier()) - 1) * 100));
}

int FacilityUpgrade::GetFacilitiesFanbaseIncrease(int faclevel)
{
    if (faclevel < 11)
        return 10;
    return faclevel < 21 ? 5 : 3;
}
