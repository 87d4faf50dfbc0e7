#pragma once

#include "finance/construction_job.h"

#include <optional>

/// One building that the user could order for his club, with its two prices: the club's cash, or his own coins and a
/// small part of that cash. finance/ground/facility_upgrade.cpp
struct FacilityUpgrade
{
    ConstructionType upgrade{};
    int upgradeToLevel = 0;
    int cost = 0; // in cash
    int _coinCost = 0;
    int discountedCost = 0;   // the cash that goes with the coins
    int discountedMonths = 0; // in how many instalments; only a stadium has any

    FacilityUpgrade(ConstructionType upgradeType, int oldLevel, int newLevel, int totalCost);

    static int GetUpgradeCoinCost(ConstructionType upgradeType, int newLevel);
    static int GetDiscountedConstructionCost(ConstructionType upgradeType, int initialCost, int oldLevel, int newLevel,
                                             int& discountedMonths);
    /// Whether it may be paid in coins.
    static bool CanFinanceUpgrade(ConstructionType upgrade, int currentLevel, int upgradeToLevel, int discountedCost);
    bool CanFinanceUpgrade() const;
    /// Whether this user is offered to pay this building in cash at all, and whether the club has the money.
    bool HasCashPrice() const;
    bool CanAffordUpgrade() const;

    /// The job that began. None when the money or the coins are lacking; nothing is charged then.
    std::optional<ConstructionJob> PayWithCash() const;
    std::optional<ConstructionJob> PayWithCoins() const;

    /// In director points.
    static int GetExpediteCost(const ConstructionJob& job);

    // What the user is told of a bigger stadium before he orders it.
    static int GetHighestStadiumTierOnShow();
    static int GetStadiumCoinsOnShow(int stadiumTier);
    static int GetStadiumFanbaseIncreasePercent(int stadiumTier);
    /// Of the club facilities, in percent too.
    static int GetFacilitiesFanbaseIncrease(int faclevel);

private:
    ConstructionJob ProcessUpgrade() const;
};
