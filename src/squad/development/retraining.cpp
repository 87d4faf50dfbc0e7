#include "squad/development/retraining.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "goals/store_manager.h"
#include "goals/weekly_targets_controller.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace Retraining
{
namespace
{
using Type = PlayerRetrainingTimer::TrainingType;

bool IsInUsersCare(const Player& player) { return MyClub() && player.HomeClub() == MyClub() && !player.IsOnLoan(); }

/// He has to see a future at the club, at least to the end of the course, and be well, content and young enough. One
/// course a season will do.
bool IsWilling(const Player& player)
{
    return player.GetRemainingContractDays() >= std::max(player.GetDaysToContractDeadline(), kDays) &&
           !player.GetWontRenewContract() && !player.IsRetiring() && player._morale >= 40 && !player.IsInjured() &&
           player.GetAge() < 33 &&
           std::ranges::count(User().userMessageData.playersTrainedThisSeason, player._pID) == 0;
}
}

Deed Training(Player& player)
{
    if (!IsInUsersCare(player))
        return {};
    if (User().IsPlayerRetraining(player._pID))
        return {.term = "FinishRetraining", .directorPoints = StoreManager::GetCompleteTrainingCost(&player)};
    const bool hasNoCourse = player._position == PlayingPosition::GK && GetAttributeCourses(player).empty();
    return hasNoCourse ? Deed{} : Deed{"TrainingButton"};
}

bool AsksPlayer(Player& player)
{
    if (!IsInUsersCare(player))
        return false;
    if (IsJune())
        BoardSays("NoSpecialistTrainingOnVacation");
    else if (!IsWilling(player))
        TickerTapeList::ShowWarning(&player, engine::Terms::Get("NotInterestedInSpecialistTraining"));
    else
        return true;
    return false;
}

std::vector<Course> GetPotentialPositions(const Player& player)
{
    std::vector<PlayingPosition> positions;
    std::vector<int> ratings;
    player.GetPotentialPositions(positions, ratings);

    std::vector<Course> courses;
    for (int i = 0; i < std::ssize(positions); ++i)
    {
        PlayingPosition reached = positions[i];
        const int after = player.GetRetrainForNewPositionExactRating(ratings[i], positions[i], reached);
        courses.push_back({Type::newPosition, reached, ratings[i], after, GetRetrainingCost(player, i + 1)});
    }
    return courses;
}

std::vector<Course> GetAttributeCourses(const Player& player)
{
    std::vector<Course> courses;
    const auto offer = [&](Type type, float skill, int ceiling) {
        const int now = engine::Truncate(skill);
        if (now < ceiling)
            courses.push_back({type, PlayingPosition::Count, now, now + StoreManager::GetAttributeTrainingPoints(),
                               StoreManager::GetAttributeTrainingCost()});
    };
    if (!HasHiredManager() || !player.IsPlayerAtPeakGrowth())
        return courses;
    if (player._position == PlayingPosition::GK)
        offer(Type::attributeGK, player.GetGoalkeeping(), 90);
    else if (player.GetRoundedOverallRating() < 90)
    {
        offer(Type::attributeDef, player.GetDefending(), 87);
        offer(Type::attributeMid, player.GetMidfielding(), 87);
        offer(Type::attributeAtt, player.GetAttacking(), 87);
        offer(Type::attributeFin, player.GetFinishing(), 87);
    }
    return courses;
}

/// The list price is that for a player of 25; each year adds or takes a tenth, but the last tenth always stays.
int GetRetrainingCost(const Player& player, int retrainOpt)
{
    using enum StoreManager::PurchaseID;
    constexpr StoreManager::PurchaseID kByOption[] = {RetrainPlayerFirstPos, RetrainPlayerSecondPos,
                                                      RetrainPlayerThirdPos, RetrainPlayerFourthPos};
    const int tenths = std::max(player.GetAge() - 15, 1);
    return StoreManager::GetBasePrice(kByOption[std::clamp(retrainOpt, 1, 4) - 1]) * tenths / 10;
}

bool Order(Player& player, const Course& course)
{
    RUDUser& user = User();
    if (!IsInUsersCare(player) || user.IsPlayerRetraining(player._pID) ||
        !Deed{.coins = course.coins}.Paid(user.SpendCoins(course.coins)))
        return false;
    user.AddRetrainingTimer(player._pID, kDays, course.type, course.position);
    if (course.type == Type::newPosition)
        user.weeklyTargets.OnRetrainPlayer();
    else
        user.weeklyTargets.OnBoostPlayerAttribute();
    return true;
}

void OnCompleteTraining(Player& player)
{
    const PlayerRetrainingTimer* timer = User().GetPlayerRetrainingTimer(player._pID);
    if (const Deed deed = Training(player);
        timer && deed.IsPossible() && deed.Paid(User().SpendDP(deed.directorPoints)))
        User().ForceCompleteTraining(*timer);
}
}
