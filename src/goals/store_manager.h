#pragma once

struct ConstructionJob;

/// What the user can buy with coins for his club.
class StoreManager
{
public:
    /// What can be bought. Screen layouts hold these numbers.
    enum class PurchaseID {
        PlayerRehab,
        BoostReputation,
        FitnessCamp,
        MoraleCamp,
        LuxuryRetreat,
        SquadRehabilitation,
        TrainStaff,
        MoraleBoost,
        SpeedUpScout,
        ChangeRole,
        PRCampaign,
        BillionaireInvestment,
        LocalInvestment,
        GlobalInvestment,
        SupportersInvestment,
        CelebrityInvestment,
        FanbaseIncrease,
        StadiumUpgrade,
        StadiumExpedite,
        ConstructionExpedite,
        PlayerTraining,
        ManagerAwayTrip,
        StadiumAdvertisingPush,
        NamingRights,
        ScoreboardPartner,
        DigitalPartner,
        LuxuryStay,
        PlayerFitnessProgram,
        RetrainPlayerFirstPos,
        RetrainPlayerSecondPos,
        MultiMillionareInvestment,
        ChooseAnyClubMode,
        EmergingMarketsCampaign,
        PlayerSharpnessProgram,
        PlayerMoraleBoost,
        PlayerPsycologyBoost,
        ClubRepBoost,
        TicketSalesBoost,
        PlayerGrowthBoost,
        RetrainPlayerThirdPos,
        RetrainPlayerFourthPos,
    };

    static int GetBasePrice(PurchaseID pID);
    /// False when the user lacks the director points.
    static bool PurchaseExpeditedConstruction(ConstructionJob& job, int cost);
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
