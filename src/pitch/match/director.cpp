/*
 * Prepares a highlight and watches over it while it runs. InitScript takes in the record, sets
 * ends and line-ups, and hands over to InitScriptI, which picks the range of touches and lets
 * SetStage put the match into the state that suits the first of them. The script is static and
 * shared by the whole pitch: the front of the list is the current touch, and EndCurrent moves on
 * to the next. Update only raises requestEnd; it doesn't stop the match itself.
 */
#include "pitch/match/director.h"

#include "engine/core/log.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr int kShootOut = 5;

Vector3 AsVector(PossessionPhase::Feet at) { return {at.across, at.height, at.along}; }
// Read from the teams, so the ends must be set before any touch is turned into a place on the
// pitch.
int EndAttackedIn(const PossessionPhase& touch) { return Match::GetTeam(touch.team).fAttackDir > 0 ? 1 : -1; }
}

int Director::InitScript(Match& m, const Highlight& h, int startOffset)
{
    _seed = h.seed;
    // Every stream starts from the highlight's own seed, before anything is set up, so that the
    // same highlight draws the same numbers again.
    iRndSeed.fill(h.seed);
    touches = h.touches;
    // Every kick of a shoot-out is taken at the bottom end.
    const bool homeKicks = !touches.empty() && touches[0].team == 0;
    // In a shoot-out the flag follows the kicker: home kicking flips the ends and gives home -1,
    // away kicking leaves them and gives away -1. Otherwise the ends are flipped in periods 2 and
    // 4.
    m.SetTeamEnds(h.matchPeriod == kShootOut ? homeKicks : h.matchPeriod == 2 || h.matchPeriod == 4);
    SetTeamDataFromHighlight(h);
    return InitScriptI(m, startOffset);
}

void Director::SetTeamDataFromHighlight(const Highlight& h)
{
    for (HVQTeam& team : Match::pCurMatch->pTeams)
    {
        const bool isHome = team.iTeamIndex == 0;
        team.Reset();
        team.tactics.SetTacticsAttFormation(isHome ? h.homeFormation : h.awayFormation);
        team.SetPositionsFromFormation();
        UpdatePlayerVisuals(team.iTeamIndex, isHome ? h.homeTeamPlayers : h.awayTeamPlayers);
    }
}

void Director::UpdatePlayerVisuals(int team, const Highlight::LineUp& players)
{
    for (HVQPlayer* player : Match::GetTeam(team).pPlayers)
    {
        const std::optional<HighlightPlayer>& who = players[player->iIDX];
        PitchView::Figure& figure = Match::View().players[player->Figure()];
        figure.who = who.value_or(HighlightPlayer());
        figure.hidden = !who;
        // Bit 2 is masked out: 0 and 2 give 0, 1 and 3 give 1.
        player->iPreferredFoot = (figure.who.dominantFoot & ~2) != 0;
        // An empty slot still has a player object, so he is sent off as well as hidden;
        // WarpPlayers then leaves him where he is.
        if (!who)
            player->SendOff();
    }
}

int Director::InitScriptI(Match& m, int startOffset)
{
    requestEnd = hasStalled = false;
    highlightData = {};
    list.clear();
    MakePlayable();
    const int firstEnd = FindPhaseEnd(std::max(startOffset, 0));
    // The list is still empty here, and SetStage would read its first element. The match gets a
    // plain start instead, so that it has a state and formations until it is ended.
    if (firstEnd < 0)
    {
        engine::Log::Warning("The highlight with seed {} has no shot or save to show", _seed);
        requestEnd = true;
        m.SetMatchStart({}, 0);
        return -1;
    }
    const int secondEnd = FindPhaseEnd(firstEnd + 1);
    // Only an offset of exactly 0 runs on through the second phase. With ends at 3 and 7, offset 0
    // plays up to 7 and offset -1 searches from 0 too but stops at 3; both return 7.
    const int last = startOffset == 0 && secondEnd >= 0 ? secondEnd : firstEnd;
    Match::View().SetFocusTeamEnd(touches[last].team, EndAttackedIn(touches[last]) < 0);
    ProcessRange(FindFirstTouch(last), last + 1);
    SetStage(m);
    return secondEnd;
}

void Director::SetStage(Match& m)
{
    using enum EEventFlags;
    using enum Commentary;
    // A copy, because EndCurrent erases the front of the list further down and a reference would
    // then show the next touch.
    const PossessionPhase first = list[0];
    const Vector3 ball = BallStart(first);
    const bool isLost = first.TestOutcomeFlags(Turnover), isFreeKick = first.TestActionFlags(FreeKick) && !isLost;
    const auto introduce = [](Commentary cue) { Match::View().Play(cue, false); };
    m.SetMatchStart(ball, first.team);

    if (first.TestActionFlags(ShootoutPen))
        m.SetMatchStatePenaltyShootout(first.team);
    else if (first.TestOutcomeFlags(Foul) && GetNext())
    {
        introduce(PenaltyIntros);
        // The foul itself isn't shown. Once it is dropped, list[0] is the kick, and its team takes
        // the penalty; without a next touch this branch isn't entered.
        EndCurrent();
        m.SetMatchStatePenalty(list[0].team);
    }
    else if (first.TestActionFlags(Corner) && !isLost)
    {
        introduce(CornerIntros);
        m.SetMatchStateCorner(first.team, ball);
    }
    else if (first.TestActionFlags(GoalKick))
        m.SetMatchStateGoalKick(first);
    else if (isFreeKick && first.TestActionFlags(Shoot))
    {
        introduce(FreekickShotIntros);
        m.SetMatchStateFreeKickDirect(first.team, ball);
    }
    else if (isFreeKick && first.TestActionFlags(Cross))
    {
        introduce(FreekickCrossIntros);
        m.SetMatchStateFreeKickCross(first.team, ball);
    }
    else if (isFreeKick && first.playerIndex != first.targetPlayerIndex)
        m.SetMatchStateFreeKickPass(first.team, ball);
    else
    {
        const HVQTeam& team = Match::GetTeam(first.team);
        // At least 16 yards from the goal, but no more than 40 from its goal line. Multiplying z
        // by fAttackDir lets one test serve both ends.
        const bool isPromising = DistanceToXZ(ball, team.AttackingGoalPosition()) >= YARDS(16) &&
                                 ball.z * team.fAttackDir >= Pitch::GetTop() - YARDS(40);
        if (isPromising && !isFreeKick)
            introduce(OpenPlayIntros);
        // After a turnover the team is still the one that lost the ball, while the player index
        // belongs to the opponent who won it. SetMatchStateOpenPlay changes possession before it
        // looks him up.
        m.SetMatchStateOpenPlay(first.team, isLost ? first.targetPlayerIndex : first.playerIndex,
                                isLost ? BallAction(first) : ball, isLost);
    }
}

bool Director::TakesPart(int team, int slot)
{
    return std::ranges::any_of(list, [&](const PossessionPhase& touch) {
        // A lost ball ends with the other side: if team 0 loses it to slot 7, it is slot 7 of team
        // 1 who takes part.
        const bool isLost = touch.TestOutcomeFlags(EEventFlags::Turnover);
        return (touch.team == team && touch.playerIndex == slot) ||
               ((isLost ? 1 - touch.team : touch.team) == team && touch.targetPlayerIndex == slot);
    });
}

bool Director::IsLastKick() { return IsPlaying(EEventFlags::ShootoutPen) && Match::View().isLastKick; }

/// Once he is up again.
void Director::CelebrateGoalkeeper()
{
    const HVQTeam& winners = Match::GetTeam(1 - GetCurrent()->team);
    // Clears the request to end, unless there is no keeper to celebrate. While he is locked in an
    // animation nothing else happens, and a later call needs requestEnd to be raised again.
    requestEnd = winners.Keeper().TestFlags(PLYR_SENTOFF);
    if (requestEnd || winners.Keeper().TestFlags(PLYR_ANIMLOCKED))
        return;
    // Set before SetState, which starts the celebration at once.
    Referee::pLastAward = {EAward::RAW_NONE, winners.Keeper().vPos, winners.iTeamIndex};
    Match::SetState(EMatchState::CELEBRATE);
}

void Director::Update()
{
    if (requestEnd && !hasStalled && Match::View().isLive && IsLastKick() &&
        Match::GetState() != EMatchState::CELEBRATE)
        CelebrateGoalkeeper();
    const bool isStuck = Match::pCurMatch->iTotalTicks >= kLongestMove || Match::GetBall().bInGoal;
    if (requestEnd || !isStuck || Match::GetState() == EMatchState::CELEBRATE)
        return;
    // hasStalled keeps a stalled last kick from being taken for a save and celebrated above;
    // requestEnd keeps the warning from being logged again.
    requestEnd = hasStalled = true;
    engine::Log::Warning("The highlight with seed {} stalled, with {} of its touches to play", _seed, list.size());
}

void Director::EndCurrent()
{
    // One touch is left in place, so GetCurrent doesn't become null through this. A pointer it
    // gave out earlier must not be used after the erase.
    if (list.size() > 1)
        list.erase(list.begin());
}

Vector3 Director::BallStart(const PossessionPhase& touch) { return AsVector(touch.GetBallStart(EndAttackedIn(touch))); }
Vector3 Director::BallAction(const PossessionPhase& touch)
{
    return AsVector(touch.GetBallAction(EndAttackedIn(touch)));
}
}
