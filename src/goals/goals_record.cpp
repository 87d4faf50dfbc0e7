#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"

template <class Archive>
void TargetsController::Fields(Archive& io)
{
    for (TargetType& target : targets)
        io.Int32(target);
    for (int& value : targetValues)
        io.Int32(value);
}
RECORD_FIELDS(TargetsController);

template <class Archive>
void RUDAchievement::Fields(Archive& io)
{
    io.Real64(percentCompleted);
    io.Bool(completed);
}
RECORD_FIELDS(RUDAchievement);

template <class Archive>
void CurrentTarget::Fields(Archive& io)
{
    io.Byte(targetType);
    io.Real(targetValue);
    io.Real(progress1);
    io.Real(progress2);
    io.Bool(completed);
    io.Bool(awarded);
    io.Int32(reward);
    io.Byte(rewardType);
}
RECORD_FIELDS(CurrentTarget);

template <class Archive>
void TargetRecord::Fields(Archive& io)
{
    io.Int32(timesTargetSet);
    io.Int32(timesTargetReached);
    io.Real(lastTargetValue);
    io.SignedByte(completedInARow);
}
RECORD_FIELDS(TargetRecord);

WeeklyTargetsController::WeeklyTargetsController()
{
    for (CurrentTarget& target : weeklyTargets)
        target.targetType = kWeeklyTypes; // no challenge
}

template <class Archive>
void WeeklyTargetsController::Fields(Archive& io)
{
    const auto all = [&io](auto& list) {
        for (auto& entry : list)
            entry.Fields(io);
    };
    primaryTarget.Fields(io);
    all(primaryTargetRecords);
    all(weeklyTargets);
    all(weeklyTargetRecords);
    io.SignedByte(primaryTargetMatchesRemaining);
    DateText(io, targetsExpiryDate);

    if constexpr (Archive::kReading)
    {
        primaryTarget.targetType = std::min(primaryTarget.targetType, kPrimaryTypes);
        for (CurrentTarget& target : weeklyTargets)
            target.targetType = std::min(target.targetType, kWeeklyTypes);
    }
}
RECORD_FIELDS(WeeklyTargetsController);
