#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

struct CustomFormation
{
    std::array<PitchCoord, 10> positions{};
    std::string customFormationName;

    template <class Archive>
    void Fields(Archive& io);
};

/// The three formations that the user may draw himself.
class CustomFormationManager
{
public:
    static constexpr int customFormationSlots = 3;
    std::array<CustomFormation, customFormationSlots> customFormations;

    template <class Archive>
    void Fields(Archive& io);
    PitchCoord GetPositionOrigin(int slotIdx, int posNum) const;
    static std::string GetDisplayFormationName(int slotIdx);
};
