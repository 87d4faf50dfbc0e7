/*
 * Runs the simulation tick by tick and keeps the record of who touched the ball last. Each Update
 * moves the ball and its prediction first, then refreshes what the players know, then lets teams,
 * players and the current match state act on it. The static functions work through pCurMatch,
 * which the constructor sets. When a player lets the ball go, LetLoose stores the toucher and the
 * kind of touch, and CheckOutOfPlay later judges from these who gets the restart.
 */
#include "pitch/match/match.h"

#include "pitch/ball/ball_aim.h"
#include "pitch/ball/ball_look_up.h"
#include "pitch/match/director.h"

namespace HVQEngine
{
SetUp::SetUp()
{
    // The animations are loaded once for the whole program, the look-up tables again with each
    // SetUp.
    if (!AnimDB::db)
        AnimDB::Initialise();
    BallLookUp::Create();
    BallLookUpCross::Create();
    // Each FormationData is a temporary and is dropped at once; nothing here keeps what it loaded.
    for (const TDBFormInfo* formation : TDBFormInfo::kBaseFormations)
        FormationData().Load(formation->fname);
}

Match::Match(const SetUp& setup, PitchView& view) : pSetup(setup), hvqVisual(&view)
{
    // Set before Reset, so that whatever goes through the static functions there finds this match.
    // The view is kept as a pointer and must outlive the match.
    pCurMatch = this;
    Reset();
}

Match::~Match()
{
    // A newer match may have taken over the pointer, and then it isn't this one's to clear.
    if (pCurMatch != this)
        return;
    pCurMatch = nullptr;
    BallAim::taker = nullptr;
}

void Match::Reset()
{
    iLastBallAction = EBallAction::NONE;
    bPlayedIntentionally = false;
    frameEvents = 0;
    iAttackingTeam = iThreatPlayer = iTotalTicks = iPlayers_InMotion = 0;
    pPlayerLastTouch = pPlayerLastTouchPrev = nullptr;
    iTeamLastTouch = iTeamLastTouchPrev = 0;
    pBall.bHeld = false;
    GameEvents::bFrameEvents = {};
    BallAim::Init({}, nullptr, EBallAim::None);

    for (int side = 0; side < 2; ++side)
    {
        // The assignment wipes the whole team, so the link to its opponents and its players are
        // set afterwards. The opposing team may not be rebuilt yet, but its address in the array
        // doesn't change.
        HVQTeam& team = pTeams[side] = HVQTeam(side);
        team.opposing = &pTeams[1 - side];
        // Both sides share one array: with eleven a side, slot 3 of side 1 is player 14.
        for (int slot = 0; slot < kPlayersPerTeam; ++slot)
            team.SetPlayer(slot, pPlayers[side * kPlayersPerTeam + slot] = HVQPlayer(side, slot));
        team.Reset();
        team.SetPositionsFromFormation();
        team.PlacePlayers();
    }
}

void Match::SetTeamEnds(bool flipped)
{
    pTeams[0].fAttackDir = flipped ? -1 : 1;
    pTeams[1].fAttackDir = -pTeams[0].fAttackDir;
}

void Match::Update()
{
    GameEvents::ClearFrame();
    pBall.Update();
    // A held ball has no flight to predict.
    if (!pBall.bHeld)
    {
        pBallQ.Step();
        pBallQ.Update(BallQ::kStatesPerTick);
    }
    // Comes after the ball has moved and before anybody decides, so that cached values such as the
    // direction to the ball belong to this tick.
    UpdatePlayers();
    for (HVQTeam& team : pTeams)
        team.Update();
    for (HVQPlayer& player : pPlayers)
        player.Update();
    tStates[static_cast<int>(state)]->MSUpdate(*this);
    // SetState zeroes this counter, so a state entered during MSUpdate counts 1 here. A match left
    // in NONE kicks off on its tenth tick.
    if (++iMatchStateTicks == 10 && state == EMatchState::NONE)
        DoKickOff();
    ++iTotalTicks;
}

void Match::UpdatePlayers()
{
    if (state != EMatchState::NONE)
    {
        // Looking around is spread out: one player a tick, so each has his turn again after
        // kPlayerCount ticks.
        iThreatPlayer = (iThreatPlayer + 1) % kPlayerCount;
        HVQPlayer& player = pPlayers[iThreatPlayer];
        player.pThreatTable.Assess(player, 1 - player.iTeam);
    }
    pZoneSys.Clear();
    iPlayers_InMotion = 0;
    for (HVQPlayer& player : pPlayers)
    {
        player.CacheValues();
        pZoneSys.AddPlayer(player);
        // Those who jostle for position at a set piece aren't counted, or a taker waiting on
        // HasSettled would wait for them too.
        const bool isJostling = player.iAssign == Assign::SP_ATTACK || player.iAssign == Assign::SP_MARK;
        iPlayers_InMotion += player.fSpeed > HVQPlayer::kStandingSpeed && !isJostling;
    }
    if (state == EMatchState::PLAY)
        Players_Collision();
}

/// Two opponents run into each other, and now and then the defender loses his footing. Whoever the script needs never
/// does, nor does an attacker: he might fall over the ball.
void Match::Players_Collision()
{
    constexpr float kTouching = 2.2f, kHard = 0.25f, kInFullStride = 0.9f; // feet, and feet a tick
    constexpr int kOneIn = 3;
    for (HVQPlayer* defender : GetDefendingTeam().Outfield())
    {
        const bool canFall = defender->fSpeed >= kInFullStride && !defender->TestFlags(PLYR_LOCKED) &&
                             !defender->TestFlags(PLYR_ANIMLOCKED) &&
                             !Director::TakesPart(defender->iTeam, defender->iIDX);
        const auto runsInto = [&](const HVQPlayer* attacker) {
            // Only the tick of first contact counts, with the last positions found by taking off
            // the velocity. At 2.0 feet now and closing by 0.4, they were 2.4 apart and have just
            // met; a tick later, at 1.6 after 2.0, it is no new collision.
            return DistanceToXZ(attacker->vPos, defender->vPos) < kTouching &&
                   DistanceToXZ(attacker->vPos - attacker->vVel, defender->vPos - defender->vVel) >= kTouching &&
                   MagnitudeXZ(attacker->vVel - defender->vVel) >= kHard;
        };
        // The draw comes last, so a random number is used up only when there really is a
        // collision.
        if (canFall && std::ranges::any_of(GetPossessionTeam().Outfield(), runsInto) &&
            Rand_GetRange(kVarietyStream, kOneIn) == 0)
            defender->InsertAssign(Assign::FALL);
    }
}

void Match::UpdateVisual() const
{
    for (const HVQPlayer& player : pPlayers)
        player.UpdateVisual();
    pBall.UpdateVisual();
}

void Match::WarpPlayers(bool toForm)
{
    pZoneSys.Clear();
    for (HVQPlayer& player : pPlayers)
    {
        // A player who was sent off isn't moved, but he is still cached and added to the zones.
        if (!player.TestFlags(PLYR_SENTOFF))
            player.vPos = toForm ? player.vFormPos : player.vDest;
        player.CacheValues();
        pZoneSys.AddPlayer(player);
        // Everybody ends up facing the ball. The ball must therefore be in place before the call,
        // and CacheValues must follow the move, as it is iBallDir that is copied.
        player.iFacing = player.iFacingDesired = player.iHeading = player.iDir = player.iBallDir & DIRMASK;
    }
}

void Match::SetState(EMatchState newState)
{
    pCurMatch->state = newState;
    pCurMatch->iMatchStateTicks = 0;
    // State and counter are changed first, so MSInit already sees the new state. Passing the
    // current state starts it afresh.
    tStates[static_cast<int>(newState)]->MSInit(*pCurMatch);
}

void Match::DoKickOff() { SetState(EMatchState::KICKOFF); }

bool Match::HasSettled(int mostInMotion)
{
    constexpr int kRefereesPatience = 240;
    return pCurMatch->iPlayers_InMotion <= mostInMotion || pCurMatch->iMatchStateTicks > kRefereesPatience;
}

void Match::SetPossessionTeam(int iTeam, bool bSetAssignments)
{
    pCurMatch->iAttackingTeam = iTeam;
    if (!bSetAssignments)
        return;
    // Which team defends follows from iAttackingTeam, so that is set before either team is given
    // its assignments.
    GetDefendingTeam().SetDefending(true);
    GetDefendingTeam().SortBallOrder();
    GetPossessionTeam().SetPossession(true);
}

void Match::Play_SetPossessionTeam(int iTeam)
{
    if (GetState() == EMatchState::PLAY)
        SetPossessionTeam(iTeam, false);
}

bool Match::SetLastPlayerTouched(HVQPlayer& player)
{
    Match& m = *pCurMatch;
    // A second touch by the same man changes nothing, so the previous toucher is always somebody
    // else, though he may be a team-mate.
    if (m.pPlayerLastTouch == &player)
        return false;
    m.pPlayerLastTouchPrev = std::exchange(m.pPlayerLastTouch, &player);
    m.iTeamLastTouchPrev = std::exchange(m.iTeamLastTouch, player.iTeam);
    return true;
}

void Match::SetBallAction(EBallAction action, bool intent, int iKickTime)
{
    pCurMatch->iLastBallAction = action;
    pCurMatch->bPlayedIntentionally = intent;
    GetBall().iKicked = iKickTime;
    GetBall().iTicksSinceTouch = 0;
    // Predictions made for the old path no longer hold once the ball has been played.
    GetBallQ().Reset();
}

void Match::LetLoose(HVQPlayer& player, EBallAction action, int iKickTime)
{
    SetLastPlayerTouched(player);
    SetBallAction(action, action != EBallAction::DEFLECT, iKickTime);
    SetBallStatus(HVQBall::EStatus::LOOSE);
}

/// Nobody looks at the lines after a dribble or a pass: the move isn't over.
void Match::CheckOutOfPlay()
{
    std::optional<RefAward> award = pBall.CheckGoals();
    if (!award && iLastBallAction != EBallAction::DRIBBLE && iLastBallAction != EBallAction::PASS)
        award = CheckBallOutOfPlay();
    if (award)
        Referee::Award(*award);
}

std::optional<RefAward> Match::CheckBallOutOfPlay() const
{
    const Vector3 ball = pBall.pBallPhys.vPosition;
    const float side = ball.x > 0 ? 1 : -1, end = ball.z > 0 ? 1 : -1;
    const int others = 1 - iTeamLastTouch;
    // The goal line is tested before the touchline, so a ball past both counts as over the goal
    // line.
    if (std::abs(ball.z) > Pitch::GetTop() + 1)
    {
        // If the last toucher doesn't attack this end, he defends it, and it is a corner. With
        // fAttackDir 1, his ball over the end at z > 0 gives a goal kick, over the other end a
        // corner, both to the opponents.
        if (pTeams[iTeamLastTouch].fAttackDir != end)
            return RefAward(EAward::RAW_CORNER, {Pitch::GetRight() * side, 0, Pitch::GetTop() * end}, others);
        AddFrameEvent(FrameEvent::GoalKick);
        return RefAward(EAward::RAW_GOALKICK, Pitch::GoalKickSpot(side, end), others);
    }
    if (std::abs(ball.x) > Pitch::GetRight())
        return RefAward(EAward::RAW_THROW, {Pitch::GetRight() * side, 0, ball.z}, others);
    return std::nullopt;
}

/// A rough race between a man at full speed and the ball: with its carrier, to where it drops, or as it rolls.
float Match::GetBallInterceptTime3(const HVQPlayer& p) const
{
    const auto squared = [](float value) { return value * value; };
    const BallPhys& ball = pBall.pBallPhys;
    const Vector3 gap = ball.vPosition - p.vPos;
    // Solves a*t*t + b*t + c = 0 for the time at which he can have covered the gap: c is the gap
    // squared, b tells whether the ball comes nearer, and a is its speed squared less his.
    float a = 0, b = 0, c = MagnitudeXZSqr(gap), eagerness = 1;
    if (IsBallUnderControl() && pPlayerLastTouch)
    {
        a = squared(pPlayerLastTouch->fSpeed * p.fSpdScale * 0.025f) - squared(2 * p.fSpdScale);
        b = 2 * ebVecDotXZ(gap, pPlayerLastTouch->vVel);
    }
    else if (const TBallPredict2& drop = pBallQ.GetHeadHeight(); drop.iTime >= 1)
    {
        // The place is fixed, so b stays 0 and the time is distance over speed: 44 feet at
        // fSpdScale 1 give 44 / 2.2 = 20 ticks. That is how long he needs, not when the ball
        // drops.
        a = -squared(2.2f * p.fSpdScale);
        c = MagnitudeXZSqr(drop.vPos - p.vPos);
    }
    else
    {
        a = squared(0.25035f * ball.fSpeedXZ) - squared(2 * p.fSpdScale);
        b = 2 * 0.25035f * ebVecDotXZ(gap, ball.vVelocity);
        // Shortens the time for a rolling ball: one at rest 26 feet away takes 13 ticks at speed
        // 2, and counts as 10.
        eagerness = 1.3f;
    }

    const float discriminant = b * b - 4 * a * c;
    if (discriminant < 0)
        return kNever;
    // At equal speeds the equation is linear, and he meets the ball only if it comes towards him:
    // b = -4 and c = 40 give 10.
    if (a == 0)
        return b < 0 && c > 0 ? -c / b : kNever;
    const float root = std::sqrt(discriminant), first = (-b - root) / (2 * a * eagerness),
                second = (root - b) / (2 * a * eagerness);
    // Dividing by a negative a swaps the roots, so they are put in order before the first that
    // isn't negative is taken. If both are negative the meeting lies in the past, and the answer
    // is kNever.
    const float sooner = std::min(first, second), later = std::max(first, second);
    return later < 0 ? kNever : std::min(sooner >= 0 ? sooner : later, kNever);
}
}
