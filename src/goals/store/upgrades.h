#pragma once

#include "goals/store_manager.h"

#include <vector>

/// The camps and boosts that the user picks from by himself, without anybody asking for them.
class Upgrades
{
public:
    static std::vector<StoreManager::PurchaseID> OnOfferToday();
    /// Not while the season's accounts are being closed.
    static bool CanInvestToday();
    /// A purchase, and a word from those who gain by it.
    static bool Buy(const StoreManager::CurrencyPurchase& purchase);
};
