/*
 * Keeps a single shared record of the latest award, which Award replaces as a whole and the match
 * states read afterwards. SetAwardPosition moves only the place; the team and the players stay as
 * awarded.
 */
#pragma once
// The referee: what he has awarded last, and where. A goal starts the celebration; all else stops play.

#include "pitch/basics/umaths.h"

namespace HVQEngine
{
enum class EAward {
    RAW_NONE = 0,
    RAW_GOALKICK = 1,
    RAW_CORNER = 2,
    RAW_FOUL = 3,
    RAW_THROW = 4,
    RAW_FREEKICK = 5,
    RAW_PENALTY = 6,
    RAW_OWNGOAL = 7,
    RAW_GOAL = 8,
};

struct RefAward
{
    EAward type = EAward::RAW_NONE;
    Vector3 vAwardPos{};
    // The team is 0 or 1, and iPlayerFor is a slot within iTeamFor. A player left at 0 still names
    // a real slot, not nobody.
    int iTeamFor = 0, iPlayerFor = 0, iPlayerAgainst = 0;

    RefAward() = default;
    RefAward(EAward what, Vector3 where, int teamFor, int playerFor = 0, int playerAgainst = 0)
        : type(what), vAwardPos(OnGround(where)), iTeamFor(teamFor), iPlayerFor(playerFor),
          iPlayerAgainst(playerAgainst)
    {
    }
};

struct Referee
{
    static inline RefAward pLastAward;

    static void Award(const RefAward& award);
    static Vector3 GetAwardPosition() { return pLastAward.vAwardPos; }
    static void SetAwardPosition(Vector3 position) { pLastAward.vAwardPos = position; }

private:
    static void Ref_AwardFoul();
};
}
