#include "match/custom_formation_manager.h"

#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

template <class Archive>
void CustomFormation::Fields(Archive& io)
{
    for (PitchCoord& position : positions)
    {
        io.Byte(position.x);
        io.Byte(position.y);
    }
    io.Text(customFormationName);
}
RECORD_FIELDS(CustomFormation);

template <class Archive>
void CustomFormationManager::Fields(Archive& io)
{
    for (CustomFormation& formation : customFormations)
        formation.Fields(io);
}
RECORD_FIELDS(CustomFormationManager);

std::string CustomFormationManager::GetDisplayFormationName(int slotIdx)
{
    const std::string number = "F" + std::to_string(slotIdx + 1) + "-";
    const DataManager* data = DataManager::Instance();
    if (!data || !data->CurrentUser)
        return number;
    return number + data->CurrentUser->customFormationManager.customFormations.at(slotIdx).customFormationName;
}
