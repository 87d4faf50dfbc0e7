#pragma once

#include "world/records/football.h"

#include <algorithm>

/// How one player of a formation follows the ball: the whole side shifts with it, each man within his own area.
struct LivePosition
{
    struct Area
    {
        int left = 0, right = 0, back = 0, front = 0;

        PitchCoord Hold(int x, int y) const
        {
            return Cell(std::min(std::max(x, left), right), std::min(std::max(y, back), front));
        }
    };

    PitchCoord home;          // where he stands with the ball in the centre of row 15
    bool isDefending = false; // without the ball he follows it sideways twice as far
    Area area;

    PitchCoord At(PitchCoord ball) const
    {
        const int sideways = ball.x - 10;
        return area.Hold(home.x + (isDefending ? sideways / 2 : sideways / 4), home.y + ball.y - 15);
    }
};

/// The shapes in which teams play. A formation has eleven slots; slot 0 is the goalkeeper's.
class FormationManager
{
public:
    /// The least positional effectiveness with which a player counts as able to play out of position.
    static constexpr float outOfPositionAllowance = 0.95f;

    // Where a slot is at home: match/formation_shapes.cpp
    static PitchCoord GetPositionOrigin(FormationID form, int posNum, bool isDefensive = false);
    static PitchCoord GetPositionOrigin(FormationID form, int posNum, DefensiveTactic defStrat);
    static PitchCoord GetPositionOrigin(FormationID form, int posNum, Mentality ment);
    static PlayingPosition GetRoleForPos(FormationID form, int posID);
    static FormationID GetNextUserFormation(FormationID current);

    // Positions, and how they move with the ball: match/formation_positions.cpp
    static PlayingPosition GetPosForPitchCoord(PitchCoord location);
    static PlayerRole GetRoleForPitchCoord(PitchCoord location);
    static std::uint8_t GetPositionMinY(PlayingPosition pos);
    static std::uint8_t GetPositionMaxY(PlayingPosition pos);
    static LivePosition GetLivePosition(FormationID form, int posNum, Mentality ment);
    static LivePosition GetLivePosition(FormationID form, int posNum, DefensiveTactic defStrat);
    static PitchCoord GetLivePositionOrigin(FormationID form, int posNum, Mentality ment, PitchCoord relativeBallPos);
    static PitchCoord GetLiveDefPositionOrigin(FormationID form, int posNum, DefensiveTactic defStrat,
                                               PitchCoord relativeBallPos);

    /// In lengths and widths of a drawn pitch, from its centre, with y upward. The side attacks to the right.
    struct Vector
    {
        float x = 0, y = 0;
    };
    static Vector GetScreenPosFromPitchCoord(PitchCoord playerLoc);
};
