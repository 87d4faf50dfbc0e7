/*
 * Holds the reward of every achievement and takes each one from progress to completion to a
 * claimed reward. Progress arrives through UnlockAchievement or SetAchievementProgress and is kept
 * in the user's record by ReportProgress. Completion pays nothing by itself: the reward waits
 * until Claim pays it and marks it as given. The achievement's number is the index into the reward
 * table and into both of the user's arrays, so the table has to keep the order of the enum.
 */
#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "goals/rewards_list.h"
#include "goals/store/exchange.h"
#include "show/notices.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using enum AchievementManager::Achievement;
using enum AchievementRewardType;

// Boardroom feats are for users for whom IsFootballRole is false, Dugout feats for those for whom
// it is true.
enum class Roles { All, Boardroom, Dugout };

// One row of the reward table. Rows that leave out the role are open to everybody through the
// default.
struct Feat
{
    AchievementManager::Achievement achievement;
    int amount;
    AchievementRewardType reward;
    Roles roles = Roles::All;
};
// clang-format off
constexpr Feat kFeats[] = {
    {GiantKiller,                      200, XP},
    {TenGamesUnbeaten,                 200, XP},
    {ManagerOfTheMonth,                200, XP},
    {EarnNewContract,                  250, XP},
    {WinLeagueGame,                    100, XP},
    {KeepCleanSheet,                   100, XP},
    {DoTheTreble,                     2000, XP},
    {WinE1,                           1000, XP},
    {WinE2,                            400, XP},
    {WinE3,                            200, XP},
    {WinE4,                            200, XP},
    {WinE5,                            100, XP},
    {WinF1,                           1000, XP},
    {WinF2,                            300, XP},
    {WinG1,                           1000, XP},
    {WinG2,                            300, XP},
    {WinI1,                           1000, XP},
    {WinI2,                            300, XP},
    {WinS1,                            500, XP},
    {WinS2,                            300, XP},
    {WinSco1,                          200, XP},
    {WinSco2,                          200, XP},
    {WinP1,                            300, XP},
    {WinBE1,                           300, XP},
    {WinSE1,                           300, XP},
    {WinN1,                            500, XP},
    {WinT1,                            500, XP},
    {WinR1,                            500, XP},
    {WinUS1,                           500, XP},
    {WinA1,                            500, XP},
    {WinB1,                            500, XP},
    {WinM1,                            300, XP},
    {WinEC1,                           500, XP},
    {WinEC2,                           250, XP},
    {WinEC3,                           200, XP},
    {WinEC4,                           200, XP},
    {WinFC1,                           500, XP},
    {WinGC1,                           500, XP},
    {WinIC1,                           500, XP},
    {WinSC1,                           500, XP},
    {WinAC1,                           250, XP},
    {WinBC1,                           250, XP},
    {WinMC1,                           250, XP},
    {WinBEC1,                          250, XP},
    {WinSEC1,                          250, XP},
    {WinNC1,                           250, XP},
    {WinPC1,                           250, XP},
    {WinRC1,                           250, XP},
    {WinScoC1,                         250, XP},
    {WinTC1,                           250, XP},
    {WinUSC1,                          250, XP},
    {WinW1,                            500, XP},
    {WinWC1,                           250, XP},
    {WinRE1,                           500, XP},
    {WinREC1,                          250, XP},
    {WinChampionsLeague,              4000, XP},
    {WinEuropaLeague,                  1000, XP},
    {WinLeagueAndCupDouble,           2500, XP},
    {WinEuropaConferenceLeague,        2000, XP},
    {WinSuperCup,                      250, XP},
    {WinROWChampionsLeague,           4000, XP},
    {WinClubWorldCup,                  250, XP},
    {FireManagerAfterLosingStreak,    1000, Coins, Roles::Boardroom},
    {SignPlayer1Mil,                  1500, Coins},
    {SignPlayer10Mil,                 2000, Coins},
    {SignPlayer30Mil,                 3000, Coins},
    {SignPlayer50Mil,                 3000, Coins},
    {BounceBack,                       500, XP},
    {UpgradeYouth,                       1, DirectorsPoints},
    {UpgradeTraining,                    1, DirectorsPoints},
    {UpgradeSeating,                     1, DirectorsPoints, Roles::Boardroom},
    {UpgradeFacilities,                  1, DirectorsPoints, Roles::Boardroom},
    {Play100ConsecutiveDays,          2000, Coins},
    {Play10Seasons,                   4000, Coins},
    {Play20Seasons,                   8000, Coins},
    {StadiumSellOut,                  2000, Coins},
    {HomeAttendance10000,             1000, Coins},
    {HomeAttendance20000,             1000, Coins},
    {HomeAttendance40000,             1000, Coins},
    {HomeAttendance80000,             2000, Coins},
    {SeasonUnbeaten,                 10000, Coins},
    {SellPlayerFor10Mil,               500, Coins},
    {SellPlayerFor20Mil,              1000, Coins},
    {SellPlayerFor40Mil,              2000, Coins},
    {Achieve1MilRevenue,               500, Coins},
    {Achieve100MilRevenue,            1000, Coins},
    {Achieve1BilRevenue,              3000, Coins},
    {HireU23Manager,                   500, Coins},
    {HireOverseasScout,                500, Coins},
    {ManageClubInDifferentCountry,     500, XP},
    {Make500PassesInMatch,             200, Coins},
    {Have20ShotsOnTargetInAMatch,      200, Coins},
    {Win3LeagueTitles,                3000, Coins},
    {Win5LeagueTitles,                5000, Coins},
    {Win10LeagueTitles,               2000, XP},
    {BackToBackPromotions,            1000, XP},
    {Achieve3Promotions,              2000, Coins},
    {Achieve3CupWins,                 1500, Coins},
    {Win10GamesInARow,                5000, Coins},
    {Generate10MillTransferProfit,    1000, Coins},
    {Generate50MillTransferProfit,    1500, Coins},
    {Sign50Players,                    200, XP},
    {Sign100Players,                   500, XP},
    {ScoreLastMinuteWinner,            200, Coins},
    {WinOnPenalties,                   200, Coins},
    {Have90PlusRatedSquad,             500, Coins},
    {Have90PlusRatedStaff,             500, Coins},
    {Sign10MillSponsorshipDeal,       1000, Coins, Roles::Boardroom},
    {Sign100MillSponsorshipDeal,      3000, Coins, Roles::Boardroom},
    {BuyAClub,                           5, DirectorsPoints, Roles::Boardroom},
    {AvoidAdministration,              500, XP, Roles::Boardroom},
    {SellAClub,                          3, DirectorsPoints, Roles::Boardroom},
    {TakeOutALoan,                       2, DirectorsPoints, Roles::Boardroom},
    {ManagerOfTheYear,                1000, Coins},
    {YoungPlayerOfTheYear,             500, Coins},
    {PlayerOfTheYear,                 1000, Coins},
    {ReachTheEndOfCareerMode,           10, DirectorsPoints, Roles::Dugout},
};
// clang-format on
static_assert(std::size(kFeats) == AchievementManager::NumAchievements);
// FeatOf finds a row by its position, not by searching. With two rows swapped, say GiantKiller
// after TenGamesUnbeaten, each would pay the other's reward, so the build stops instead.
static_assert(std::ranges::is_sorted(kFeats, {}, &Feat::achievement));

// A negative number turns into a huge one here, so the single upper bound in FeatOf rejects it as
// well.
constexpr std::size_t PlaceOf(AchievementManager::Achievement achievement)
{
    return static_cast<std::size_t>(achievement);
}

// Null for a number outside the table, which callers use as their test for a valid achievement
// before they index the user's arrays. The row itself is static, so the pointer stays good.
const Feat* FeatOf(AchievementManager::Achievement achievement)
{
    return PlaceOf(achievement) < std::size(kFeats) ? &kFeats[PlaceOf(achievement)] : nullptr;
}

// The manager is tested before its user, since either may be absent when progress is reported.
// Without a user, reports are dropped.
bool HasUser() { return DataManager::Instance() && DataManager::Instance()->CurrentUser; }
}

// Records progress in percent and completes the achievement once it reaches 100. Completion is
// final: later reports return at once, so the message can be shown only the first time.
void RUDAchievement::ReportProgress(double progress, AchievementManager::Achievement achievement,
                                    bool showRewardMessages)
{
    // At 40 percent, a report of 30 or 40 is ignored and one of 55 is kept. A report of 100 or
    // more passes even if percentCompleted already stands there, so that an entry without its
    // completed flag can still receive it.
    if (completed || (progress <= percentCompleted && progress < completedPercentage))
        return;
    percentCompleted = progress;
    completed = progress >= completedPercentage;
    if (completed && showRewardMessages)
        Show::AchievementMessage(AchievementManager::GetAchievementWonString(achievement));
}

// Completes the achievement in one step, with the message. The any-club mode is tested here and
// not in SetAchievementProgress, which records progress in either mode.
void AchievementManager::UnlockAchievement(Achievement achievement)
{
    if (HasUser() && !User().playingAnyClubMode)
        SetAchievementProgress(achievement, RUDAchievement::completedPercentage, true);
}

// Does nothing without a user or for an unknown number. The role isn't looked at, so a feat can be
// completed in a role that can't claim it; IsAchievementAvailable holds it back until the role
// fits.
void AchievementManager::SetAchievementProgress(Achievement achievement, double progress, bool showRewardMessages)
{
    if (HasUser() && FeatOf(achievement))
        User().achievementProgress[PlaceOf(achievement)].ReportProgress(progress, achievement, showRewardMessages);
}

bool AchievementManager::IsAchievementAvailable(Achievement achievement)
{
    const Feat* feat = FeatOf(achievement);
    // For a feat with a role, both sides must agree. BuyAClub is a Boardroom feat, so its right
    // side is false and it is available only when IsFootballRole is false too.
    // ReachTheEndOfCareerMode is a Dugout feat and needs true.
    return feat && (feat->roles == Roles::All || IsFootballRole(User().userRole) == (feat->roles == Roles::Dugout));
}

// An unknown number counts as not completed, and the test comes first so that the array is never
// indexed with it.
bool AchievementManager::IsCompleted(Achievement achievement)
{
    return FeatOf(achievement) && User().achievementProgress[PlaceOf(achievement)].IsCompleted();
}

bool AchievementManager::CanClaim(Achievement achievement)
{
    // The order matters: availability fails for a number outside the table, so
    // achievementAwardGiven is reached only with a valid index.
    return IsAchievementAvailable(achievement) && IsCompleted(achievement) &&
           !User().achievementAwardGiven[PlaceOf(achievement)];
}

// Pays at most once for each achievement, since the mark it sets makes CanClaim fail from then on.
bool AchievementManager::Claim(Achievement achievement)
{
    if (!CanClaim(achievement))
        return false;
    RUDUser& user = User();
    // Marked before the payment, so anything that asks CanClaim while the reward is being paid
    // already finds it taken.
    user.achievementAwardGiven[PlaceOf(achievement)] = true;

    // Can't be null here, because CanClaim has already found the row.
    const Feat& feat = *FeatOf(achievement);
    // Only coins are cut to what the wallet can hold. If 300 of 1000 fit, 300 are paid and the
    // other 700 are lost, as the award is already marked as given.
    const int paid = feat.reward == Coins ? Exchange::CoinsThatFit(feat.amount) : feat.amount;
    // Whatever is neither coins nor directors' points is paid as XP, so a new kind of reward needs
    // a branch of its own.
    if (feat.reward == Coins)
        user.AddCoins(paid, RUDUser::CoinsEarnedMethod::InGame, false);
    else if (feat.reward == DirectorsPoints)
        user.AddDP(feat.amount, RUDUser::CoinsEarnedMethod::InGame, false);
    else
        user.AddXP(feat.amount);
    // The text is made from what was paid, not from the table's amount, so a cut coin reward is
    // shown at its real size.
    RewardsList::NewReward(RewardType::Achievement, static_cast<int>(achievement), GetRewardString(feat.reward, paid),
                           -1);
    return true;
}

std::vector<AchievementManager::Achievement> AchievementManager::GetAvailableAchievements()
{
    std::vector<Achievement> available;
    for (const Feat& feat : kFeats)
        if (IsAchievementAvailable(feat.achievement))
            available.push_back(feat.achievement);
    // False sorts before true. A claimable feat has the key (false, true), an open one (true,
    // false) and a claimed one (true, true), which gives the three groups in that order. The
    // stable sort keeps the table's order within each group.
    std::ranges::stable_sort(available, {},
                             [](Achievement each) { return std::pair(!CanClaim(each), IsCompleted(each)); });
    return available;
}

// CanClaim also tests the role, so a completed feat that belongs to the other role isn't counted.
int AchievementManager::GetNumUnclaimedAchievementRewards()
{
    return static_cast<int>(std::ranges::count_if(kFeats, CanClaim, &Feat::achievement));
}

// An unknown number gives None, matching the amount of 0 from GetAchievementRewardAmount.
AchievementRewardType AchievementManager::GetAchievementRewardType(Achievement achievement)
{
    const Feat* feat = FeatOf(achievement);
    return feat ? feat->reward : AchievementRewardType::None;
}

// The amount in the table, before any cut that Claim makes for a full wallet.
int AchievementManager::GetAchievementRewardAmount(Achievement achievement)
{
    const Feat* feat = FeatOf(achievement);
    return feat ? feat->amount : 0;
}

std::string AchievementManager::GetRewardString(AchievementRewardType reward, int amount)
{
    // Indexed by the reward's number, so the words must stand in the order of
    // AchievementRewardType. Only the three kinds that the table uses have a word; no other value
    // may be passed.
    constexpr const char* kWords[] = {"AchievementPaysCoins", "AchievementPaysPoints", "AchievementPaysXP"};
    return Utils::StringFormat(engine::Terms::Get(kWords[static_cast<int>(reward)]), amount);
}

std::string AchievementManager::GetTitleTerm(Achievement achievement)
{
    if (achievement == ManagerOfTheMonth)
        return "ManagerOfTheMonthDesc";
    return achievement == ReachTheEndOfCareerMode ? "CompleteCareer" : engine::NameOf(achievement);
}

// An unknown number is returned as digits, so 200 gives "200" and no term is looked up for it.
std::string AchievementManager::GetAchievementWonString(Achievement achievement)
{
    return FeatOf(achievement) ? engine::Terms::Get(GetTitleTerm(achievement))
                               : std::to_string(static_cast<int>(achievement));
}
