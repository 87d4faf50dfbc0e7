#include "match/custom_formation_manager.h"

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
