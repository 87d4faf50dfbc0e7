#pragma once

#include "world/records/record.h"

class Fixture;
class Player;
class Staff;

enum class AchievementRewardType { Coins, DirectorsPoints, XP, None };

/// A challenge that runs.
struct CurrentTarget
{
    int targetType = 0;
    float targetValue = 0;
    float progress1 = 0;
    float progress2 = 0;
    bool completed = false;
    bool awarded = false;
    int reward = 0;
    AchievementRewardType rewardType = AchievementRewardType::None;

    template <class Archive>
    void Fields(Archive& io);
};

/// How the user has done in challenges of one kind.
struct TargetRecord
{
    int timesTargetSet = 0;
    int timesTargetReached = 0;
    float lastTargetValue = 0;
    std::int8_t completedInARow = 0;

    template <class Archive>
    void Fields(Archive& io);
};

/// The user's weekly challenges.
class WeeklyTargetsController
{
public:
    static constexpr int kPrimaryTypes = 4;
    static constexpr int kWeeklyTypes = 25;
    static constexpr int weeklyTargetSlots = 3;

    CurrentTarget primaryTarget{.targetType = kPrimaryTypes};
    std::array<TargetRecord, kPrimaryTypes> primaryTargetRecords;
    std::array<CurrentTarget, weeklyTargetSlots> weeklyTargets;
    std::array<TargetRecord, kWeeklyTypes> weeklyTargetRecords;
    std::int8_t primaryTargetMatchesRemaining = 0;
    Date targetsExpiryDate;

    WeeklyTargetsController();
    template <class Archive>
    void Fields(Archive& io);
    void AdvanceDay();
    void OnTransferWindowOpen();
    void OnTransferWindowClosed();
    void OnManagerOfTheMonthAnnounced(Staff* manager);
    void OnTeamOfTheWeekAnnounced(const std::vector<Player*>& teamOfTheWeek, const std::vector<Player*>& subs,
                                  Staff* manager);
    void OnMatchFinished(Fixture* fixture);
    void OnWinAfterBeingBehind();
    void OnCoinsSpent(int amount);
    void OnHireAgent();
    void OnSignPlayer(int transferFee);
    void OnSellPlayer(int transferFee);
    void OnPromoteYouthPlayer();
};
