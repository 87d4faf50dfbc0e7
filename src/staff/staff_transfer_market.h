#pragma once

/// How clubs look for staff and win them from each other.
class StaffTransferMarket
{
public:
    static inline bool loadComplete = false;

    static void Load(bool loadLocal);
    static bool Save();
    static void HardReset();
    static void DailyUpdate();
    static void ProcessSearches();
    static void ProcessOffers();
    static void ClearSearchRequests();
    static void ClearPlayerBids();
};
