#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"
#include "world/records/json_archive.h"

template <class Archive>
void TargetsController::Fields(Archive& io)
{
    FIELD_EACH(Int32, targets);
    FIELD_EACH(Int32, targetValues);

    if constexpr (Archive::kReading)
        for (int slot = 0; slot < maxSlots; ++slot)
            if (targets[slot] < TargetType::None || targets[slot] >= TargetType::Max)
            {
                targets[slot] = TargetType::None;
                targetValues[slot] = 0;
            }
}
USER_FIELDS(TargetsController);

template <class Archive>
void RUDAchievement::Fields(Archive& io)
{
    FIELD(Real64, percentCompleted);
    FIELD(Bool, completed);
}
USER_FIELDS(RUDAchievement);
