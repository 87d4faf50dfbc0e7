#include "match/custom_formation_manager.h"
#include "match/formation_manager.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

namespace
{
/// Where the ten outfield players stand.
using Shape = std::array<PitchCoord, 10>;

constexpr Shape kInPossession[] = {
    {{{10, 6}, {4, 7}, {16, 7}, {7, 12}, {13, 12}, {1, 13}, {19, 13}, {10, 17}, {6, 21}, {14, 21}}},  // 352
    {{{10, 6}, {4, 7}, {16, 7}, {7, 12}, {13, 12}, {1, 14}, {19, 14}, {3, 20}, {17, 20}, {10, 21}}},  // 343
    {{{10, 6}, {4, 7}, {16, 7}, {10, 12}, {5, 14}, {15, 14}, {2, 20}, {18, 20}, {7, 22}, {13, 22}}},  // 334
    {{{10, 6}, {4, 7}, {16, 7}, {6, 12}, {14, 12}, {2, 15}, {18, 15}, {10, 17}, {6, 22}, {14, 22}}},  // 3412
    {{{10, 6}, {4, 7}, {16, 7}, {6, 12}, {14, 12}, {1, 15}, {19, 15}, {6, 18}, {14, 18}, {10, 22}}},  // 3421
    {{{10, 6}, {4, 7}, {16, 7}, {10, 11}, {5, 14}, {15, 14}, {10, 17}, {2, 20}, {18, 20}, {10, 22}}}, // 343D
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {10, 11}, {6, 14}, {14, 14}, {1, 15}, {19, 15}, {10, 21}}},   // 451
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {7, 14}, {13, 14}, {1, 15}, {19, 15}, {7, 20}, {13, 20}}},    // 442
    {{{6, 7}, {14, 7}, {1, 9}, {19, 9}, {10, 10}, {5, 14}, {15, 14}, {10, 17}, {6, 22}, {14, 22}}},   // 442D
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {7, 14}, {13, 14}, {1, 19}, {19, 19}, {7, 21}, {13, 21}}},    // 424
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {10, 12}, {5, 17}, {15, 17}, {1, 19}, {19, 19}, {10, 21}}},   // 433
    {{{7, 7}, {13, 7}, {1, 8}, {19, 8}, {6, 13}, {14, 14}, {10, 17}, {3, 19}, {17, 19}, {10, 22}}},   // 4231
    {{{7, 7}, {13, 7}, {1, 8}, {19, 8}, {10, 11}, {4, 13}, {16, 13}, {6, 18}, {14, 18}, {10, 22}}},   // 4321
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {7, 13}, {13, 13}, {1, 16}, {19, 16}, {10, 17}, {10, 22}}},   // 4411
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {10, 11}, {6, 15}, {14, 15}, {2, 16}, {18, 16}, {10, 21}}},   // 4141
    {{{7, 7}, {13, 7}, {2, 8}, {18, 8}, {10, 10}, {10, 16}, {4, 17}, {16, 17}, {6, 22}, {14, 22}}},   // 4132
    {{{7, 7}, {13, 7}, {1, 9}, {19, 9}, {7, 12}, {13, 12}, {6, 17}, {14, 17}, {7, 22}, {13, 22}}},    // 4222
    {{{7, 7}, {13, 7}, {2, 9}, {18, 9}, {10, 11}, {5, 14}, {15, 14}, {2, 20}, {18, 20}, {10, 22}}},   // 433F
    {{{7, 7}, {13, 7}, {1, 8}, {19, 8}, {7, 12}, {13, 12}, {10, 17}, {3, 20}, {17, 20}, {10, 21}}},   // 4213
    {{{10, 6}, {5, 7}, {15, 7}, {1, 10}, {19, 10}, {10, 11}, {6, 14}, {14, 14}, {6, 21}, {14, 21}}},  // 532
    {{{10, 6}, {5, 7}, {15, 7}, {1, 10}, {19, 10}, {7, 12}, {13, 12}, {4, 15}, {16, 15}, {10, 21}}},  // 541
};

constexpr PitchCoord kGoalkeeper = {10, 0};
constexpr PitchCoord kNowhere = {5, 0};
}

/// The home of a slot while the team has the ball. Slot 0 is the goalkeeper.
PitchCoord FormationManager::GetPositionOrigin(FormationID formation, int slot)
{
    if (slot == 0)
        return kGoalkeeper;
    if (slot < 0 || slot > 10 || formation < FormationID::Preset_352 || formation >= FormationID::Count)
        return kNowhere;
    if (formation >= FormationID::Custom1)
    {
        const int custom = static_cast<int>(formation) - static_cast<int>(FormationID::Custom1);
        return User().customFormationManager.GetPositionOrigin(custom, slot);
    }
    return kInPossession[static_cast<int>(formation)][slot - 1];
}

PlayingPosition FormationManager::GetRoleForPos(FormationID formation, int slot)
{
    return slot == 0 ? PlayingPosition::GK : GetPosForPitchCoord(GetPositionOrigin(formation, slot));
}

/// A formation without a name was never drawn: it starts from a usual shape.
PitchCoord CustomFormationManager::GetPositionOrigin(int slotIdx, int posNum) const
{
    static constexpr Shape kUndrawn[customFormationSlots] = {
        {{{7, 7}, {13, 7}, {1, 8}, {19, 8}, {5, 13}, {15, 13}, {10, 17}, {1, 19}, {19, 19}, {10, 22}}},
        {{{10, 6}, {4, 7}, {16, 7}, {1, 9}, {19, 9}, {10, 11}, {5, 14}, {15, 14}, {5, 20}, {15, 20}}},
        {{{10, 6}, {4, 7}, {16, 7}, {5, 13}, {15, 13}, {1, 15}, {19, 15}, {5, 18}, {15, 18}, {10, 22}}},
    };
    if (slotIdx < 0 || slotIdx >= customFormationSlots || posNum < 1 || posNum > 10)
        return {};
    const CustomFormation& drawn = customFormations[slotIdx];
    return (drawn.customFormationName.empty() ? kUndrawn[slotIdx] : drawn.positions)[posNum - 1];
}
