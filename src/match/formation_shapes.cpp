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

/// Without the ball a side closes up. Only a few formations have a way of their own.
struct DefensiveShape
{
    FormationID formation;
    Shape shape;
};
constexpr DefensiveShape kOutOfPossession[] = {
    {FormationID::Preset_442,
     {{{8, 7}, {12, 7}, {4, 8}, {16, 8}, {8, 13}, {12, 13}, {4, 14}, {16, 14}, {7, 18}, {13, 18}}}},
    {FormationID::Preset_4321,
     {{{8, 7}, {12, 7}, {4, 8}, {16, 8}, {10, 11}, {5, 12}, {15, 12}, {6, 15}, {14, 15}, {10, 19}}}},
    {FormationID::Preset_4132,
     {{{8, 7}, {12, 7}, {4, 8}, {16, 8}, {10, 10}, {10, 14}, {5, 15}, {15, 15}, {6, 20}, {14, 20}}}},
    {FormationID::Preset_532,
     {{{10, 6}, {6, 7}, {14, 7}, {3, 9}, {17, 9}, {10, 11}, {5, 13}, {15, 13}, {6, 19}, {14, 19}}}},
    {FormationID::Preset_541,
     {{{10, 6}, {6, 7}, {14, 7}, {3, 10}, {17, 10}, {7, 12}, {13, 12}, {4, 14}, {16, 14}, {10, 18}}}},
};
constexpr Shape kUsualDefence = {
    {{8, 7}, {12, 7}, {4, 8}, {16, 8}, {10, 10}, {7, 13}, {13, 13}, {4, 15}, {16, 15}, {10, 19}}};

/// What the user starts from when he draws a formation of his own.
constexpr Shape kUndrawn[CustomFormationManager::customFormationSlots] = {
    {{{7, 7}, {13, 7}, {1, 8}, {19, 8}, {5, 13}, {15, 13}, {10, 17}, {1, 19}, {19, 19}, {10, 22}}},
    {{{10, 6}, {4, 7}, {16, 7}, {1, 9}, {19, 9}, {10, 11}, {5, 14}, {15, 14}, {5, 20}, {15, 20}}},
    {{{10, 6}, {4, 7}, {16, 7}, {5, 13}, {15, 13}, {1, 15}, {19, 15}, {5, 18}, {15, 18}, {10, 22}}},
};

constexpr PitchCoord kGoalkeeper = {10, 0};
constexpr PitchCoord kNowhere = {5, 0};

const Shape& DefensiveShapeOf(FormationID formation)
{
    for (const DefensiveShape& own : kOutOfPossession)
        if (own.formation == formation)
            return own.shape;
    return kUsualDefence;
}
}

PitchCoord FormationManager::GetPositionOrigin(FormationID form, int posNum, bool isDefensive)
{
    if (posNum == 0)
        return kGoalkeeper;
    if (posNum < 0 || posNum > 10)
        return kNowhere;
    if (isDefensive)
        return DefensiveShapeOf(form)[posNum - 1];
    if (form < FormationID::Preset_352 || form >= FormationID::Count)
        return kNowhere;
    if (form >= FormationID::Custom1)
    {
        const int custom = static_cast<int>(form) - static_cast<int>(FormationID::Custom1);
        return User().customFormationManager.GetPositionOrigin(custom, posNum);
    }
    return kInPossession[static_cast<int>(form)][posNum - 1];
}

/// A side that drops off stands two rows deeper, one that presses a row higher.
PitchCoord FormationManager::GetPositionOrigin(FormationID form, int posNum, DefensiveTactic defStrat)
{
    const PitchCoord home = GetPositionOrigin(form, posNum, true);
    if (posNum == 0)
        return home;
    if (defStrat == DefensiveTactic::DropOff)
        return Cell(home.x, std::max(home.y - 2, 0));
    return Cell(home.x, home.y + (defStrat == DefensiveTactic::HighPressing));
}

/// A cautious player stands as deep as his position allows, an attacking one as high.
PitchCoord FormationManager::GetPositionOrigin(FormationID form, int posNum, Mentality ment)
{
    const PitchCoord home = GetPositionOrigin(form, posNum);
    if (ment == Mentality::Cautious)
        return {home.x, GetPositionMinY(GetPosForPitchCoord(home))};
    return ment == Mentality::Attacking ? PitchCoord{home.x, GetPositionMaxY(GetPosForPitchCoord(home))} : home;
}

PlayingPosition FormationManager::GetRoleForPos(FormationID form, int posID)
{
    return GetPosForPitchCoord(GetPositionOrigin(form, posID));
}

FormationID FormationManager::GetNextUserFormation(FormationID current)
{
    return static_cast<FormationID>((static_cast<int>(current) + 1) % static_cast<int>(FormationID::Count));
}

PitchCoord CustomFormationManager::GetPositionOriginForDefaultCustomFormations(int slotIdx, int posNum)
{
    return kUndrawn[slotIdx][posNum - 1];
}
