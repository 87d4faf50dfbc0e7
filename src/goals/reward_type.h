#pragma once

/// What the user is rewarded for.
enum class RewardType : int {
    None,
    Daily,
    MatchWin,
    ManagerOfTheMonth,
    HitSeasonTarget,
    Promotion,
    WinLeague,
    WinMinorCup,
    WinMajorCup,
    WinChampionsLeague,
    ReturnBonus,
    MatchDraw,
    MonthlyWage,
    Badge,
    Achievement,
    Trophy,
    SigningOnFee,
    DailyDP,
    Dividend,
    Remuneration,
    MatchWinXP,
    JobChange,
    MatchDrawXP,
    HitSeasonTargetXP,
    XPLevelUP,
    SponsorUnlocked,
    OpeningSupermarket,
    LocalRadioGuest,
    FastFoodAdvert,
    CommercialVoiceover,
    PodcastGuest,
    BettingSponsorship,
    MajorTVAdvert,
    KelvanePundit,
    SportsClothingAmbassador,
};

/// What a reward pays.
enum class RewardItemType : int {
    Coins,
    Dp,
    Xp,
    Job,
    None,
};

/// What an achievement or a challenge pays. A challenge's `XP` is a mystery reward.
enum class AchievementRewardType { Coins = 0, DirectorsPoints = 1, XP = 2, None = 3 };
