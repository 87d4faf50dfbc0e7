#include "goals/weekly_targets_controller.h"

#include "world/persistence/career_file.h"
#include "world/records/json_archive.h"

#include <algorithm>

namespace
{
/// Of a kind that the game doesn't know, there is no challenge.
template <class Archive, class Challenge>
void ChallengeFields(Archive& io, Challenge& challenge)
{
    using Kind = decltype(challenge.targetType);
    FIELD(Byte, challenge.targetType);
    challenge.Fields(io);
    if constexpr (Archive::kReading)
    {
        ReplaceUnknown(challenge.rewardType, AchievementRewardType::None, AchievementRewardType::None);
        if (challenge.targetType < Kind{} || challenge.targetType >= Kind::Max)
            challenge = {};
    }
}
}

bool& WeeklyTargetsController::highlightNewChallenges = OfCareer("newChallenges", false);

template <class Archive>
void CurrentTarget::Fields(Archive& io)
{
    FIELD(Real, targetValue);
    FIELD(Real, progress1);
    FIELD(Real, progress2);
    FIELD(Bool, completed);
    FIELD(Bool, awarded);
    FIELD(Int32, reward);
    FIELD(Byte, rewardType);
}

template <class Archive>
void TargetRecord::Fields(Archive& io)
{
    FIELD(Int32, timesTargetSet);
    FIELD(Int32, timesTargetReached);
    FIELD(Real, lastTargetValue);
    FIELD(SignedByte, completedInARow);
}

template <class Archive>
void WeeklyTargetsController::Fields(Archive& io)
{
    ChallengeFields(io, primaryTarget);
    for (TargetRecord& record : primaryTargetRecords)
        record.Fields(io);
    for (WeeklyTarget& challenge : weeklyTargets)
        ChallengeFields(io, challenge);
    for (TargetRecord& record : weeklyTargetRecords)
        record.Fields(io);
    FIELD(SignedByte, primaryTargetMatchesRemaining);
    DateText(io, targetsExpiryDate);
}
USER_FIELDS(WeeklyTargetsController);

void TargetRecord::TargetSet(float withTargetVal)
{
    ++timesTargetSet;
    lastTargetValue = withTargetVal;
}

void TargetRecord::TargetCompleted()
{
    ++timesTargetReached;
    completedInARow = static_cast<std::int8_t>(std::min(completedInARow + 1, 100));
}
