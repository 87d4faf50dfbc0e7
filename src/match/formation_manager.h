#pragma once

#include "world/records/football.h"

/// The shapes in which teams play.
class FormationManager
{
public:
    static PitchCoord GetPositionOrigin(FormationID formation, int slot);
    static PlayingPosition GetRoleForPos(FormationID formation, int slot);
    static PlayingPosition GetPosForPitchCoord(PitchCoord location);
    static PlayerRole GetRoleForPitchCoord(PitchCoord location);

    /// The least positional effectiveness with which a player counts as able to play out of position.
    static constexpr float outOfPositionAllowance = 0.95f;
};
