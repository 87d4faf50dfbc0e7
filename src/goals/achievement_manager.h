#pragma once

#include "goals/reward_type.h"
#include "world/records/record.h"

/// How far the user is with one achievement.
struct RUDAchievement
{
    double percentCompleted = 0;
    bool completed = false;

    template <class Archive>
    void Fields(Archive& io);
};

class AchievementManager
{
public:
    static constexpr int NumAchievements = 117;
    enum class Achievement {
        GiantKiller,
        TenGamesUnbeaten,
        ManagerOfTheMonth,
        EarnNewContract,
        WinLeagueGame,
        KeepCleanSheet,
        DoTheTreble,
        WinE1,
        WinE2,
        WinE3,
        WinE4,
        WinE5,
        WinF1,
        WinF2,
        WinG1,
        WinG2,
        WinI1,
        WinI2,
        WinS1,
        WinS2,
        WinSco1,
        WinSco2,
        WinP1,
        WinBE1,
        WinSE1,
        WinN1,
        WinT1,
        WinR1,
        WinUS1,
        WinA1,
        WinB1,
        WinM1,
        WinEC1,
        WinEC2,
        WinEC3,
        WinEC4,
        WinFC1,
        WinGC1,
        WinIC1,
        WinSC1,
        WinAC1,
        WinBC1,
        WinMC1,
        WinBEC1,
        WinSEC1,
        WinNC1,
        WinPC1,
        WinRC1,
        WinScoC1,
        WinTC1,
        WinUSC1,
        WinW1,
        WinWC1,
        WinRE1,
        WinREC1,
        WinChampionsLeague,
        WinEurpaLeague,
        WinLeagueAndCupDouble,
        WinEurpaConferenceLeague,
        WinSuperCup,
        WinROWChampionsLeague,
        WinClubWorldCup,
        FireManagerAfterLosingStreak,
        SignPlayer1Mil,
        SignPlayer10Mil,
        SignPlayer30Mil,
        SignPlayer50Mil,
        BounceBack,
        UpgradeYouth,
        UpgradeTraining,
        UpgradeSeating,
        UpgradeFacilities,
        Play100ConsecutiveDays,
        Play10Seasons,
        Play20Seasons,
        StadiumSellOut,
        HomeAttendance10000,
        HomeAttendance20000,
        HomeAttendance40000,
        HomeAttendance80000,
        SeasonUnbeaten,
        SellPlayerFor10Mil,
        SellPlayerFor20Mil,
        SellPlayerFor40Mil,
        Achieve1MilRevenue,
        Achieve100MilRevenue,
        Achieve1BilRevenue,
        HireU23Manager,
        HireOverseasScout,
        ManageClubInDifferentCountry,
        Make500PassesInMatch,
        Have20ShotsOnTargetInAMatch,
        Win3LeagueTitles,
        Win5LeagueTitles,
        Win10LeagueTitles,
        BackToBackPromotions,
        Achieve3Promotions,
        Achieve3CupWins,
        Win10GamesInARow,
        Generate10MillTransferProfit,
        Generate50MillTransferProfit,
        Sign50Players,
        Sign100Players,
        ScoreLastMinuteWinner,
        WinOnPenalties,
        Have90PlusRatedSquad,
        Have90PlusRatedStaff,
        Sign10MillSponsorshipDeal,
        Sign100MillSponsorshipDeal,
        BuyAClub,
        AvoidAdministration,
        SellAClub,
        TakeOutALoan,
        ManagerOfTheYear,
        YoungPlayerOfTheYear,
        PlayerOfTheYear,
        ReachTheEndOfCareerMode,
    };

    static void UnlockAchievement(Achievement achievement);
    static std::string GetAchievementWonString(Achievement achievement);
    static AchievementRewardType GetAchievementRewardType(Achievement achievement);
    static float GetAchievementRewardAmount(Achievement achievement);
    static void ClearAchievementPlayerPrefs();
    static void StoreAchivementProgressInPlayerPrefs();

    static void PostHighestPointsTotalToLeaderboard(int points);
    static void PostPPGSeasonToLeaderboard(float pointsPerGame);
    static void PostXPToLeaderboard(int xp);
    static void PostRatingToLeaderboard(int rating);
    static void PostReputationToLeaderboard(int reputation);
    static void PostWinsToLeaderboard(int wins);
    static void PostWinRatioToLeaderboard(int winRatio);
    static void PostPPGCareerToLeaderboard(float ppg);
    static void PostTrophyWinsToLeaderboard(int trophies);
};
