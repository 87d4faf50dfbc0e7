#pragma once

#include "goals/store_manager.h"
#include "world/records/record.h"

#include <optional>
#include <vector>

/// The camps and boosts that the user picks from by himself, without anybody asking for them.
class Upgrades
{
public:
    static std::vector<StoreManager::PurchaseID> OnOfferToday();
    /// The manager's own trip is none.
    static bool HasCampForSquad(const std::vector<StoreManager::PurchaseID>& offers);
    /// As far as the diary is planned: to the end of next month.
    static std::optional<Date> NextDayForCamp();
    /// Not while the season's accounts are being closed.
    static bool CanInvestToday();
    /// A purchase, and a word from those who gain by it.
    static bool Buy(const StoreManager::CurrencyPurchase& purchase);
};
