/*
 * Shifts a player's formation place to suit the ball and picks what he does in attack, by his role
 * and whether he plays wide. TRoleFuncs::Of maps a slot to three functions: a modifier for
 * defence, one for attack, and a picker. The modifiers rewrite vFormPos step by step, each step
 * working on what the last one left, while vFormPosBase is only read. Most pickers gather the
 * tasks and free runs that suit the ball's position and draw one.
 */
#include "pitch/team/role_modifiers.h"

#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
using Options = OptionPicker<AttSubTask>;

/// 0 for a defensive side, 2 for an attacking one.
float Boldness(const HVQPlayer& p) { return static_cast<float>(p.team->tactics.balance); }
/// The ball's depth, so many yards further up the pitch.
float BallDepth(const HVQPlayer& p, float yards = 0)
{
    return Match::GetBall().zPosRounded + p.fAttackDir * YARDS(yards);
}
// Positive when the ball is nearer than z to the goal he attacks.
float BallAheadOf(const HVQPlayer& p, float z) { return p.fAttackDir * (Match::GetBallPosition().z - z); }

/// Leaves this share of the gap between his place and the ball's side, or a depth.
void Squeeze(HVQPlayer& p, float share) { p.vFormPos.x = std::lerp(Match::GetBallPosition().x, p.vFormPos.x, share); }
// A share of 1 leaves him where he is, 0 puts him at the depth, and more than 1 pushes him away
// from it.
void PullTo(HVQPlayer& p, float depth, float share) { p.vFormPos.z = depth + (p.vFormPos.z - depth) * share; }

void KeepClear(HVQPlayer& p)
{
    // A place level with the ball or behind it is left alone.
    if (BallAheadOf(p, p.vFormPos.z) < 0)
        Constrain_Position(p.vFormPos, Match::GetBallPosition(), YARDS(10), YARDS(10));
}

/// The two nearest midfielders come short for a team-mate under pressure.
void ComeShort(HVQPlayer& p)
{
    const HVQPlayer* carrier = Match::GetLastPlayerTouched();
    // The nearest man gets a range of 7 yards, the second nearest 10.
    if (const float range = YARDS(3 * p.iBallOrder + 7);
        carrier && carrier->pThreatTable.iTotal > 8 && p.iBallOrder <= 1)
        Constrain_PositionWithin(p.vFormPos, Match::GetBallPosition(), range, range);
}

/// At a throw-in everybody moves over to the ball's side, and that is all.
bool SqueezesForThrow(HVQPlayer& p, float share)
{
    if (Match::GetState() != EMatchState::THROWIN)
        return false;
    Squeeze(p, share);
    return true;
}

/// Tight on a ball that is level or behind; never beyond the halfway line.
void DefendersDepth(HVQPlayer& p)
{
    // The base place, not the shifted one, chooses the case. Take a man at -90 who attacks the top
    // end, with the ball at 0: a high line aims 12 yards behind the ball, at -36, and leaves 40%
    // of the gap, so he stands at -57.6. Any other line leaves him at -81.
    if (BallAheadOf(p, p.vFormPosBase.z) < YARDS(3))
        PullTo(p, BallDepth(p), 0.35f);
    else if (p.team->tactics.defLine == Tactics::eDefLine::HIGH)
        PullTo(p, BallDepth(p, -12), 0.4f);
    else
        PullTo(p, BallDepth(p), 0.9f);
    if (p.fAttackDir * p.vFormPos.z > 0)
        p.vFormPos.z = 0;
}

void MidfieldersDepth(HVQPlayer& p)
{
    // The share is 0.8, 0.9 or 1 from defensive to attacking, so a bold side is not pulled here at
    // all. The second pull starts from this result and moves only a man still beyond the ball.
    PullTo(p, BallDepth(p, -14), (Boldness(p) - 3) * 0.1f + 1.1f);
    if (BallAheadOf(p, p.vFormPos.z) < 0)
        PullTo(p, BallDepth(p), 0.75f);
}

void MidfieldersFollow(HVQPlayer& p)
{
    // With the ball ahead the share falls from 0.8 to 0.6 as the side gets bolder; otherwise it
    // rises from 0.5 to 0.8. A bold side thus follows the ball up more closely and back less.
    PullTo(p, BallDepth(p),
           BallAheadOf(p, p.vFormPosBase.z) > 0 ? 0.8f - 0.1f * Boldness(p) : 0.5f + 0.15f * Boldness(p));
}

void AttackersWait(HVQPlayer& p)
{
    const float ballX = Match::GetBallPosition().x;
    p.vFormPos.x = ((p.vFormPos.x - ballX) * 0.9f - ballX) * 0.66f + ballX;
    // Four yards back for a defensive side, four forward for an attacking one, and no change in
    // between.
    p.vFormPos.z += YARDS(4) * p.fAttackDir * (Boldness(p) - 1);
}

/// How many yards the ball is from the goal line that he attacks.
float YardsToGo(const HVQPlayer& p) { return (Pitch::GetTop() - Match::GetBallPosition().z * p.fAttackDir) / YARDS(1); }
bool IsOnBallSide(const HVQPlayer& p) { return Match::GetBallPosition().x * p.vPos.x > 0; }
bool HasPlayedItForward(const HVQPlayer& p) { return Match::GetLastPlayerTouched() == &p && p.fBallZD > 0; }
eAttRun Wide(const HVQPlayer& p) { return p.vDest.x < 0 ? eAttRun::WIDEL : eAttRun::WIDER; }

void AddRunsIntoBox(Options& options, const HVQPlayer& p)
{
    // Near post if the ball is on his side; a ball or player exactly on the middle line gives the
    // far post.
    p.team->AddRunsIfFree(options, {eAttRun::PENSPOT, IsOnBallSide(p) ? eAttRun::NEARP : eAttRun::FARP});
}

void AddSpaceIfMarked(Options& options, const HVQPlayer& p)
{
    if (p.pThreatTable.fNearestGoalSide < YARDSSQR(5))
        options.Add(PLYATT_SPACE);
}

/// Between 18 and 38 yards out he runs the channels; with the ball behind him he does nothing else.
void AddChannelRuns(Options& options, const HVQPlayer& p)
{
    using enum FormPlayer::ESIDE;
    if (YardsToGo(p) <= 18 || YardsToGo(p) >= 38)
        return;
    // This drops what the caller has added so far, so anything that must survive is added after
    // this function. PLYATT_FWD below keeps the list from ending up empty when all the runs are
    // taken.
    if (p.fBallZD < 0)
        options.Clear();
    // A central man may take either gap; a wide man gets one gap and the penalty spot.
    if (p.pFP->side != RIGHT)
        p.team->AddRunIfFree(options, eAttRun::CBRBGAP);
    if (p.pFP->side != LEFT)
        p.team->AddRunIfFree(options, eAttRun::CBLBGAP);
    if (p.pFP->side != CENTER)
        p.team->AddRunIfFree(options, eAttRun::PENSPOT);
    options.Add(PLYATT_FWD);
}

Options OptionsOf(std::initializer_list<AttSubTask> tasks)
{
    // These tasks depend on no free run, so there is something to pick even when every run is
    // taken.
    Options options(kPlayStream);
    for (AttSubTask task : tasks)
        options.Add(task);
    return options;
}

struct Def_C
{
    static void DefFormationModifier(HVQPlayer& p)
    {
        Squeeze(p, 0.9f);
        DefendersDepth(p);
    }
    static void AttFormationModifier(HVQPlayer& p)
    {
        if (SqueezesForThrow(p, 0.76f))
            return;
        Squeeze(p, 0.9f * Director::fPosWidthScale);
        PullTo(p, BallDepth(p, -10), 0.7f);
        KeepClear(p);
    }
    static AttSubTask AttSubRolePicker(const HVQPlayer&) { return PLYATT_FORM; }
};

struct Def_W
{
    static void DefFormationModifier(HVQPlayer& p)
    {
        Squeeze(p, 0.8f);
        DefendersDepth(p);
    }
    static void AttFormationModifier(HVQPlayer& p)
    {
        if (!SqueezesForThrow(p, 0.76f))
        {
            Squeeze(p, 0.9f);
            PullTo(p, BallDepth(p, -10), 0.7f);
        }
        // Applies at a throw-in too, unlike in the other roles, which return before it.
        KeepClear(p);
    }
    static AttSubTask AttSubRolePicker(const HVQPlayer& p)
    {
        Options options = OptionsOf({PLYATT_FORM});
        if (YardsToGo(p) < 30 && HasPlayedItForward(p))
            p.team->AddRunIfFree(options, eAttRun::OFFPLAYER);
        return options.Pick();
    }
};

struct Mid_C
{
    static void DefFormationModifier(HVQPlayer& p) { MidfieldersDepth(p); }
    static void AttFormationModifier(HVQPlayer& p)
    {
        if (SqueezesForThrow(p, 0.66f))
            return;
        MidfieldersFollow(p);
        Squeeze(p, 0.8f * Director::fPosWidthScale);
        // ComeShort has the last word here; in Mid_W the two are swapped, and keeping clear does.
        KeepClear(p);
        ComeShort(p);
    }
    static AttSubTask AttSubRolePicker(const HVQPlayer& p)
    {
        Options options = OptionsOf({PLYATT_FORM, PLYATT_FORMRND});
        if (p.pThreatTable.fNearest < YARDSSQR(3))
            options.Add(PLYATT_SPACE);
        if (YardsToGo(p) < 18)
            p.team->AddRunIfFree(options, eAttRun::PENSPOT);
        if (YardsToGo(p) < 30)
            options.Add(PLYATT_FWD);
        if (const HVQPlayer* last = Match::GetLastPlayerTouched(); last && last->pFP->role == FormPlayer::EROLE::ATT)
            options.Add(PLYATT_FWD);
        if (YardsToGo(p) < 30 && p.fBallZD > 0)
            p.team->AddRunIfFree(options, eAttRun::OFFPLAYER);
        return options.Pick();
    }
};

struct Mid_W
{
    static void DefFormationModifier(HVQPlayer& p)
    {
        Squeeze(p, 0.8f);
        MidfieldersDepth(p);
    }
    static void AttFormationModifier(HVQPlayer& p)
    {
        if (SqueezesForThrow(p, 0.66f))
            return;
        MidfieldersFollow(p);
        Squeeze(p, 0.9f);
        ComeShort(p);
        KeepClear(p);
    }
    static AttSubTask AttSubRolePicker(const HVQPlayer& p)
    {
        Options options = OptionsOf({PLYATT_FORM, PLYATT_FORMRND, PLYATT_FWD});
        if (YardsToGo(p) < 30)
        {
            if (p.fBallZD > 0)
                options.Add(PLYATT_FWD);
            if (IsOnBallSide(p))
                p.team->AddRunIfFree(options, Wide(p));
            if (std::abs(Match::GetBallPosition().x) > YARDS(29) && HasPlayedItForward(p))
                p.team->AddRunIfFree(options, eAttRun::OFFPLAYER);
        }
        return options.Pick();
    }
};

struct Att_C
{
    static void DefFormationModifier(HVQPlayer& p) { AttackersWait(p); }
    static void AttFormationModifier(HVQPlayer& p)
    {
        if (SqueezesForThrow(p, 0.66f))
            return;
        // The line is the depth of the opponents' second deepest outfield player, from their own
        // last ranking. The gap to it shrinks to 0.9, 0.8 or 0.7, less for a bolder side.
        PullTo(p, p.team->opposing->OffsideLine(), 0.9f - 0.1f * Boldness(p));
        KeepClear(p);
    }
    static AttSubTask AttSubRolePicker(const HVQPlayer& p)
    {
        const bool isNearGoal = YardsToGo(p) < 18;
        Options options = isNearGoal ? OptionsOf({PLYATT_SPACE, PLYATT_FORM})
                                     : OptionsOf({PLYATT_SPACE, PLYATT_FORMRND, PLYATT_FORM});
        if (isNearGoal)
            AddRunsIntoBox(options, p);
        // Channel runs need more than 18 yards to go and box runs fewer, so clearing the list here
        // cannot lose a box run. The space and off-player options come later and survive it.
        AddChannelRuns(options, p);
        AddSpaceIfMarked(options, p);
        if (HasPlayedItForward(p))
            p.team->AddRunIfFree(options, eAttRun::OFFPLAYER);
        return options.Pick();
    }
};

struct Att_W
{
    static void DefFormationModifier(HVQPlayer& p) { AttackersWait(p); }
    static void AttFormationModifier(HVQPlayer& p)
    {
        if (SqueezesForThrow(p, 0.66f))
            return;
        // The shares are 1.33, 1.155 and 0.98, so only an attacking side draws him towards this
        // depth. A man 30 feet short of it ends up 39.9 short in a defensive side and 29.4 in an
        // attacking one.
        PullTo(p, p.team->opposing->OffsideLine() + p.fAttackDir * YARDS(6), (1.9f - 0.25f * Boldness(p)) * 0.7f);
        KeepClear(p);
    }
    static AttSubTask AttSubRolePicker(const HVQPlayer& p)
    {
        const bool isNearGoal = YardsToGo(p) < 18;
        Options options = OptionsOf({PLYATT_FORMRND, isNearGoal ? PLYATT_SPACE : PLYATT_FORM});
        if (isNearGoal)
            AddRunsIntoBox(options, p);
        AddChannelRuns(options, p);
        AddSpaceIfMarked(options, p);
        if (YardsToGo(p) > 30 && YardsToGo(p) < 58 && IsOnBallSide(p))
            p.team->AddRunIfFree(options, Wide(p));
        return options.Pick();
    }
};

template <class Role>
constexpr TRoleFuncs kRole = {Role::DefFormationModifier, Role::AttFormationModifier, Role::AttSubRolePicker};
}

const TRoleFuncs& TRoleFuncs::Of(const FormPlayer& slot)
{
    static constexpr TRoleFuncs tRoleFuncs[] = {kRole<Def_C>, kRole<Def_C>, kRole<Def_C>, kRole<Def_W>,
                                                kRole<Mid_C>, kRole<Mid_W>, kRole<Att_C>, kRole<Att_W>};
    // Two entries for each role, central then wide: a left midfielder gives 2 * 2 + 1 = 5, which
    // is Mid_W. Left and right share an entry, and the goalkeeper's two both hold Def_C. The table
    // depends on the numbering of EROLE.
    return tRoleFuncs[static_cast<int>(slot.role) * 2 + (slot.side != FormPlayer::ESIDE::CENTER)];
}
}
