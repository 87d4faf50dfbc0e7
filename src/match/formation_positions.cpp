#include "match/formation_manager.h"

using enum PlayingPosition;

namespace
{
/// A stretch of the pitch up to (not including) a row, and who plays there.
struct Band
{
    int endRow;
    PlayingPosition left, centre, right;
};
constexpr Band kBands[] = {
    {2, GK, GK, GK}, {10, LB, CB, RB}, {14, LWB, CDM, RWB}, {17, LM, CM, RM}, {20, LW, CAM, RW}, {256, LW, CF, RW},
};
constexpr int kFirstCentralColumn = 4, kLastCentralColumn = 16;
}

PlayingPosition FormationManager::GetPosForPitchCoord(PitchCoord location)
{
    const Band* band = kBands;
    while (location.y >= band->endRow)
        ++band;
    if (location.x < kFirstCentralColumn)
        return band->left;
    return location.x > kLastCentralColumn ? band->right : band->centre;
}

PlayerRole FormationManager::GetRoleForPitchCoord(PitchCoord location)
{
    if (location.y == 0)
        return PlayerRole::GoalKeeper;
    if (location.y < 10)
        return PlayerRole::Defender;
    return location.y < 17 ? PlayerRole::Midfielder : PlayerRole::Forward;
}
