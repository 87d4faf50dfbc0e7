/*
 * Turns an award into the next state of the match. The record and the possession are set before
 * the state changes, because the states read both when they begin.
 */
#include "pitch/match/referee.h"

#include "pitch/match/match.h"

namespace HVQEngine
{
void Referee::Award(const RefAward& award)
{
    using enum EAward;
    pLastAward = award;
    Match::SetPossessionTeam(award.iTeamFor, false);
    switch (award.type)
    {
    case RAW_THROW:
        return Stoppage::SetStoppage(EMatchState::THROWIN);
    case RAW_GOALKICK:
        Match::View().Play(Commentary::ShotMissed, false);
        return Stoppage::SetStoppage(EMatchState::GOALKICK);
    case RAW_CORNER:
        return Stoppage::SetStoppage(EMatchState::CORNER);
    case RAW_FOUL:
        return Ref_AwardFoul();
    case RAW_GOAL:
    case RAW_OWNGOAL:
        return Match::SetState(EMatchState::CELEBRATE);
    // The other types, RAW_PENALTY and RAW_FREEKICK among them, change the record and the
    // possession but not the state.
    default:
        return;
    }
}

/// A foul off the pitch is none; one in the box is taken from the spot.
void Referee::Ref_AwardFoul()
{
    // A reference into the record, so moving it to the spot also moves what GetAwardPosition
    // returns.
    Vector3& at = pLastAward.vAwardPos;
    if (Pitch::Inside(at, 0) != at)
        return;
    const float end = Match::GetTeam(pLastAward.iTeamFor).fAttackDir;
    if (std::abs(at.x) < YARDS(22) && at.z * end > Pitch::GetTop() - YARDS(18))
        at = Pitch::PenaltySpot(end);
    Stoppage::SetStoppage(EMatchState::FREEKICK);
}
}
