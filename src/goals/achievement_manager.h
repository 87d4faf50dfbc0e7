#pragma once

#include "goals/reward_type.h"
#include "world/records/record.h"

template <class T>
struct Reply;
struct LeaderboardRow;

/// The feats of the user's whole life in football, and the leaderboards on which he meets other people.
class AchievementManager
{
public:
    static constexpr int NumAchievements = 117;
    /// Careers are saved in this order, so a new one comes last. Its reward stands in
    /// goals/achievements/achievements.cpp.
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
        WinEuropaLeague,
        WinLeagueAndCupDouble,
        WinEuropaConferenceLeague,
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

    enum class LeaderboardType {
        xP,
        reputation,
        rating,
        trophies,
        ppgSeason,
        ppgCareer,
        winRatio,
        pointsTotal,
        wins,
        max
    };
    using LeaderboardCallback = std::function<void(const Reply<std::vector<LeaderboardRow>>&)>;

    static constexpr int leaderpointFloatingPointMultiplier = 10000;
    static constexpr int leaderboardResults = 50;

    // goals/achievements/achievements.cpp
    /// What the rules call. Nothing is earned in the any-club mode.
    static void UnlockAchievement(Achievement achievement);
    static void SetAchievementProgress(Achievement achievement, double progress, bool showRewardMessages);
    static bool IsAchievementAvailable(Achievement achievement);
    static bool IsCompleted(Achievement achievement);
    /// Completed, and its reward still waits.
    static bool CanClaim(Achievement achievement);
    /// Pays the reward, as far as it fits into the wallet, and has it shown; false when there is none to claim.
    static bool Claim(Achievement achievement);
    /// Those of the user's role: what he can claim first, then what is open, then what is done with.
    static std::vector<Achievement> GetAvailableAchievements();
    static int GetNumUnclaimedAchievementRewards();
    static AchievementRewardType GetAchievementRewardType(Achievement achievement);
    static int GetAchievementRewardAmount(Achievement achievement);
    static std::string GetRewardString(AchievementRewardType reward, int amount);
    static std::string GetTitleTerm(Achievement achievement);
    static std::string GetAchievementWonString(Achievement achievement);
    static std::string GetAchievementObtainString(Achievement achievement)
    {
        return GetAchievementWonString(achievement);
    }

    // From one career to the next, through the settings, until the first save: goals/achievements/carry_over.cpp
    static void StoreAchievementProgressInPlayerPrefs();
    /// Into a user who has just been made.
    static void MovePlayerPrefsBackToAchievements();
    static void ClearAchievementPlayerPrefs();
    /// These two stand around a restart that must leave the settings' achievements as they were.
    static void StoreAchievementProgressPlayerPrefsLocally();
    static void RestoreAchievementProgressPlayerPrefsFromLocal();

    // goals/achievements/leaderboards.cpp
    static void PostToLeaderboard(int score, const std::string& leaderboard);
    static void PostXPToLeaderboard(int level);
    static void PostReputationToLeaderboard(int reputation);
    static void PostRatingToLeaderboard(int rating);
    static void PostTrophyWinsToLeaderboard(int trophies);
    static void PostPPGSeasonToLeaderboard(float pointsPerGame);
    static void PostPPGCareerToLeaderboard(float pointsPerGame);
    static void PostWinRatioToLeaderboard(int winRatio);
    static void PostHighestPointsTotalToLeaderboard(int points);
    static void PostWinsToLeaderboard(int wins);
    static bool IsEntryValid(LeaderboardType type, int score);
    /// As the service knows it.
    static std::string GetLeaderboardName(LeaderboardType type);
    static std::string GetLeaderboardTitle(LeaderboardType type);
    static std::string GetScoreText(LeaderboardType type, int score);
    /// False when the service is out of reach; then no answer comes. A failure answers with no ranking.
    static bool GetLeaderboardTop(const std::string& leaderboard, LeaderboardCallback displayCallback);
    static bool GetPlayerLeaderboard(const std::string& leaderboard, LeaderboardCallback displayCallback);
};

/// How far the user is with one achievement.
struct RUDAchievement
{
    static constexpr double completedPercentage = 100;

    double percentCompleted = 0;
    bool completed = false;

    template <class Archive>
    void Fields(Archive& io);
    /// Progress never falls.
    void ReportProgress(double progress, AchievementManager::Achievement achievement, bool showRewardMessages);
    bool IsCompleted() const { return completed; }
    double GetPercentCompleted() const { return percentCompleted; }
};

/// What the user's record keeps of each, by AchievementManager::Achievement.
struct AchievementAwards : std::array<bool, AchievementManager::NumAchievements>
{
};
struct AchievementProgress : std::array<RUDAchievement, AchievementManager::NumAchievements>
{
};
