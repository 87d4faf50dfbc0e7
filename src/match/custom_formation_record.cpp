#include "match/custom_formation_manager.h"

#include "world/persistence/data_manager.h"
#include "world/records/json_archive.h"
#include "world/user/rud_user.h"

template <class Archive>
void CustomFormation::Fields(Archive& io)
{
    for (PitchCoord& position : positions)
    {
        FIELD(Byte, position.x);
        FIELD(Byte, position.y);
    }
    if constexpr (Archive::kReading)
    {
        std::int16_t length = 0;
        Archive ahead = io;
        Named(ahead, "length").Int16(length);
        if (length < 0)
            io.Refuse("a name has a negative length");
    }
    FIELD(Text, customFormationName);
}
USER_FIELDS(CustomFormation);

template <class Archive>
void CustomFormationManager::Fields(Archive& io)
{
    for (CustomFormation& formation : customFormations)
        formation.Fields(io);
}
USER_FIELDS(CustomFormationManager);

std::string CustomFormationManager::GetDisplayFormationName(int slotIdx)
{
    const DataManager* data = DataManager::Instance();
    const std::string name =
        data && data->CurrentUser ? User().customFormationManager.GetFormationName(slotIdx) : std::string();
    return fmt::format("F{}-{}", slotIdx + 1, name);
}

std::string CustomFormationManager::GetFormationName(int slotIdx) const
{
    return IsCustomFormationAvailable(slotIdx) ? customFormations[slotIdx].customFormationName : "";
}

void CustomFormationManager::SetFormationName(int slotIdx, std::string formationName)
{
    customFormations.at(slotIdx).customFormationName = std::move(formationName);
}

PitchCoord CustomFormationManager::GetPositionOrigin(int slotIdx, int posNum) const
{
    if (!IsCustomFormationAvailable(slotIdx) || posNum < 1 || posNum > 10)
        return {};
    const CustomFormation& drawn = customFormations[slotIdx];
    return drawn.customFormationName.empty() ? GetPositionOriginForDefaultCustomFormations(slotIdx, posNum)
                                             : drawn.GetPositionOrigin(posNum);
}

void CustomFormationManager::SetPositionOrigin(int slotIdx, int posNum, PitchCoord position)
{
    customFormations.at(slotIdx).SetPositionOrigin(posNum, position);
}
