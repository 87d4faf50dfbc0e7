#include "match/formation_manager.h"

namespace
{
using enum PlayingPosition;

/// A stretch of the pitch up to (not including) a row, and who plays there.
struct Band
{
    int endRow;
    PlayingPosition left, centre, right;
};
constexpr Band kBands[] = {
    {2, GK, GK, GK}, {10, LB, CB, RB}, {14, LWB, CDM, RWB}, {17, LM, CM, RM}, {20, LW, CAM, RW}, {256, LW, CF, RW},
};

/// The rows between which a mentality moves a position's home, and the area that he never leaves.
struct Range
{
    std::uint8_t deepest, highest;
    LivePosition::Area area;
};
constexpr Range kRanges[] = {
    {0, 0, {8, 12, 0, 3}},      // GK
    {5, 9, {3, 17, 2, 14}},     // CB
    {6, 9, {0, 7, 3, 17}},      // LB
    {6, 9, {12, 20, 3, 17}},    // RB
    {10, 13, {0, 7, 4, 19}},    // LWB
    {10, 13, {12, 20, 4, 19}},  // RWB
    {10, 13, {5, 15, 4, 16}},   // CDM
    {14, 16, {3, 17, 6, 20}},   // CM
    {14, 16, {0, 7, 7, 20}},    // LM
    {14, 16, {12, 20, 7, 20}},  // RM
    {17, 19, {4, 16, 8, 25}},   // CAM
    {17, 21, {0, 7, 10, 26}},   // LW
    {17, 21, {12, 20, 10, 26}}, // RW
    {20, 22, {5, 11, 14, 26}},  // CF: off centre, and the scores of the whole world rest on it
};

const Range& RangeOf(PlayingPosition position)
{
    return kRanges[IsPosition(position) ? static_cast<int>(position) : 0];
}

constexpr LivePosition kInGoal = {{10, 0}, false, {10, 10, 0, 0}};
}

PlayingPosition FormationManager::GetPosForPitchCoord(PitchCoord location)
{
    const Band* band = kBands;
    while (location.y >= band->endRow)
        ++band;
    if (location.IsCentral())
        return band->centre;
    return location.x < 10 ? band->left : band->right;
}

PlayerRole FormationManager::GetRoleForPitchCoord(PitchCoord location)
{
    if (location.y == 0)
        return PlayerRole::GoalKeeper;
    if (location.y < 10)
        return PlayerRole::Defender;
    return location.y < 17 ? PlayerRole::Midfielder : PlayerRole::Forward;
}

std::uint8_t FormationManager::GetPositionMinY(PlayingPosition pos) { return RangeOf(pos).deepest; }
std::uint8_t FormationManager::GetPositionMaxY(PlayingPosition pos) { return RangeOf(pos).highest; }

LivePosition FormationManager::GetLivePosition(FormationID form, int posNum, Mentality ment)
{
    if (posNum == 0)
        return kInGoal;
    return {GetPositionOrigin(form, posNum, ment), false, RangeOf(GetRoleForPos(form, posNum)).area};
}

/// In open play the defensive tactic moves the line by one row either way.
LivePosition FormationManager::GetLivePosition(FormationID form, int posNum, DefensiveTactic defStrat)
{
    if (posNum == 0)
        return kInGoal;
    const PitchCoord home = GetPositionOrigin(form, posNum, true);
    const int line = (defStrat == DefensiveTactic::HighPressing) - (defStrat == DefensiveTactic::DropOff);
    return {Cell(home.x, std::max(home.y + line, 0)), true, RangeOf(GetRoleForPos(form, posNum)).area};
}

PitchCoord FormationManager::GetLivePositionOrigin(FormationID form, int posNum, Mentality ment,
                                                   PitchCoord relativeBallPos)
{
    return GetLivePosition(form, posNum, ment).At(relativeBallPos);
}

PitchCoord FormationManager::GetLiveDefPositionOrigin(FormationID form, int posNum, DefensiveTactic defStrat,
                                                      PitchCoord relativeBallPos)
{
    return GetLivePosition(form, posNum, defStrat).At(relativeBallPos);
}

FormationManager::Vector FormationManager::GetScreenPosFromPitchCoord(PitchCoord playerLoc)
{
    return {(playerLoc.y - 11.5f) / 21 * 0.85f, (10 - playerLoc.x) / 23.0f};
}
