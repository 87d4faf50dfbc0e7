#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

struct CustomFormation
{
    std::array<PitchCoord, 10> positions{};
    std::string customFormationName;

    template <class Archive>
    void Fields(Archive& io);
    /// The outfield slots are 1 to 10.
    PitchCoord GetPositionOrigin(int posNum) const { return positions.at(posNum - 1); }
    void SetPositionOrigin(int posNum, PitchCoord position) { positions.at(posNum - 1) = position; }
};

/// The three formations that the user may draw himself. One counts as drawn once it has a name.
class CustomFormationManager
{
public:
    static constexpr int customFormationSlots = 3;
    std::array<CustomFormation, customFormationSlots> customFormations;

    template <class Archive>
    void Fields(Archive& io);
    static bool IsCustomFormationAvailable(int slotIdx) { return slotIdx >= 0 && slotIdx < customFormationSlots; }
    std::string GetFormationName(int slotIdx) const;
    void SetFormationName(int slotIdx, std::string formationName);
    /// Of the loaded game's user.
    static std::string GetDisplayFormationName(int slotIdx);
    PitchCoord GetPositionOrigin(int slotIdx, int posNum) const;
    void SetPositionOrigin(int slotIdx, int posNum, PitchCoord position);

private:
    static PitchCoord GetPositionOriginForDefaultCustomFormations(int slotIdx, int posNum);
};
