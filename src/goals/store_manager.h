#pragma once

#include "engine/core/event.h"
#include "world/records/football.h"

#include <string>

class Club;
class Player;
class Staff;
struct ConstructionJob;

/// What the user can buy for his club with coins and director points. A purchase pays first; when it answers false,
/// nothing has changed, and the caller tells the user why.
class StoreManager
{
public:
    /// What can be bought.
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
        MultiMillionaireInvestment,
        ChooseAnyClubMode,
        EmergingMarketsCampaign,
        PlayerSharpnessProgram,
        PlayerMoraleBoost,
        PlayerPsychologyBoost,
        ClubRepBoost,
        TicketSalesBoost,
        PlayerGrowthBoost,
        RetrainPlayerThirdPos,
        RetrainPlayerFourthPos,
    };

    /// An offer at the price of the moment in which it was made.
    struct CurrencyPurchase
    {
        PurchaseID _type{};
        std::string _name{}, _description{}, _info{};
        int _basePrice = 0;
    };

    /// The programmes are offered to players below these.
    static constexpr int fitnessRequiredForBoost = 80, sharpnessRequiredForBoost = 80;
    /// A campaign or one of the club's two boosts has begun.
    static inline engine::Event<> PurchaseMade;

    // The price list, dearer for the rich: goals/store/price_list.cpp
    static int GetBasePrice(PurchaseID pID);
    static bool IsPaidInDP(PurchaseID pID);
    static CurrencyPurchase GetPurchaseData(PurchaseID pID);

    // Costs that are the same for rich and poor, in coins: goals/store/costs.cpp
    static int GetStaffTrainingPrice(Staff* staff);
    static int GetPlayerRehabPrice(const Player* player);
    static int GetPotentialReportCost(const Player* player);
    static int GetPlayerWeirdRequestCost() { return 400; }
    static int GetOverdraftCost() { return 6400; }
    static int GetAttributeTrainingCost() { return 4000; }
    static int GetAttributeTrainingPoints() { return 1; }
    // In director points
    static int GetDPCostForAgentApproach(bool playerNotStaffAgent, int agent, int playerOrStaffID);
    static int GetPersuadeContractRenewCost(const Player* player);
    static int GetPersuadeContractRenewCost(const Staff* staff);
    static int GetAgentBribeCost(int agent, const Player* player);
    static int GetAgentBribeCost(int agent, const Staff* staff);
    static int GetBackManagerCost(const Club* club);
    static int GetSetCaptainCost();
    static int GetSetPenaltyTakerCost();
    static int GetSoftRestartDpCost();
    static int GetExpeditePotentialReportCost(const Player* player);
    static int GetExpediteScoutReportCost(const Player* player);
    static int GetPersuadeClubForManagementRoleCost(Club* club);
    static int GetPersuadeFacilitiesGoodEnoughCost(const Staff*) { return 2; }
    static int GetPersuadeClubSellPlayerCost(const Player*) { return 5; }
    static int GetConvinceManagerToAllowWeakStaffSigningCost() { return 1; }
    static int GetPersuadeManagerChangeTacticsCost(const Staff*) { return 2; }
    static int GetBoardBackMeDPCost() { return 2; }
    static int GetStandardDirectorsActionCost() { return 1; }
    static int GetCompleteTrainingCost(const Player*) { return 3; }
    static void GetPersuadePlayerToBeFitCost(const Player* player, int& coinCost, int& dpCost);

    // Purchases for the club: goals/store/club_purchases.cpp
    /// Whether MakeCurrencyPurchase would sell it to a user with enough money.
    static bool IsOnSale(PurchaseID pID);
    static bool MakeCurrencyPurchase(const CurrencyPurchase& purchase);
    /// So many levels in one building job.
    static bool PurchaseStadiumUpgrade(int levelIncrease);
    static bool PurchaseExpeditedConstruction(ConstructionJob& job, int cost);
    /// These five only pay: the caller makes the deal.
    static bool PurchaseAdvertisingPush();
    static bool PurchaseDigitalPartner();
    static bool PurchaseScoreboardPartner();
    static bool PurchaseNamingRights();
    static bool ConvinceManagerToAllowWeakStaffSigning();

    // Purchases for one person: goals/store/personal_purchases.cpp
    static bool PurchaseSetClubCaptain(Player* player);
    static bool PurchaseSetClubPenaltyTaker(Player* player);
    static bool PurchasePlayerRehab(Player* player);
    static bool PurchasePersuadePlayerToBeFit(Player* player);
    static bool PurchasePlayerMoraleBoost(Player* player);
    static bool PurchasePlayerPsychologyBoost(Player* player);
    static bool PurchasePlayerGrowthBoost(Player* player);
    static bool PurchasePlayerFitnessProgram(Player* player);
    static bool PurchasePlayerSharpnessProgram(Player* player);
    /// Only pays: the caller sends him on the course.
    static bool PurchaseStaffTraining(Staff* staff);
    static bool PurchaseStaffMoraleBoost(Staff* staff);
    static bool PurchaseScoutReport(Player* player, StaffType scoutRole);
    static bool PurchasePotentialReport(Player* player, int cost, int duration, StaffType staffRole);
    static bool PurchaseScoutAndPotentialReport(Player* player, int cost, int duration, StaffType staffRole);
    static bool PurchaseExpeditePotentialReport(Player* player);
    static bool PurchaseExpediteScoutReport(Player* player);

    // What a camp or a break does when the diary reaches its day: goals/store/camps.cpp
    static void DoLuxuryRetreat();
    static void DoMoraleCamp();
    static void DoRecoveryResort();
    static void DoManagerAwayTrip();
    static void DoTeamBuildingBreak();
    static bool DoSquadRehab();
    static void DoStaffBreak();
    static void DoTeamNightOut();
    static void DoTrainingCamp();
    static void DoSpaDay();

private:
    /// Its price of the moment, in its own currency.
    static bool PayFor(PurchaseID pID);
};
