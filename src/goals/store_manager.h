#pragma once

/// What the user can buy with coins for his club.
class StoreManager
{
public:
    static int GetBasePrice(int pID);
    static void DoLuxaryRetreat();
    static void DoMoraleCamp();
    static void DoRecoveryResort();
    static void DoManagerAwayTrip();
    static void DoTeamBuildingBreak();
    static bool DoSquadRehab();
    static void DoStaffBreak();
    static void DoTeamNightOut();
    static void DoTrainingCamp();
    static void DoSpaDay();
};

class PurchaseCoinsPopUp
{
public:
    static int GetBadgeTrainingTimeInDays(int forBadge);
};
