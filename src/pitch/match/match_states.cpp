/*
 * Lines up both sides when a phase of play begins and decides when that phase is over.
 * Match::tStates maps each EMatchState to a shared const object, whose MSInit sets the scene and
 * whose MSUpdate looks for the end. Free kicks take their place from the referee's last award and
 * their sides from the match's possession, so both must be set before the state changes. A kick
 * leads from a set piece to PLAY, while stoppages and celebrations count ticks and then set
 * Director::requestEnd. What must outlast a call lives in statics.
 */
#include "pitch/match/match_states.h"

#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
/// The others watch from the halfway line until the shoot-out is over.
bool IsShootOut() { return Director::IsPlaying(EEventFlags::ShootoutPen); }

void BothSidesTakeShape(Match& m)
{
    for (HVQTeam& team : m.pTeams)
        team.SetFormation();
}

struct Play : MatchState
{
    void MSUpdate(Match& m) const override
    {
        // The collision comes first, so that the check judges the ball where the goal has left it.
        m.pBall.Ball2_GoalCollision();
        m.CheckOutOfPlay();
    }
};

struct KickOff : MatchState
{
    // Static because the state object is const. MSInit must reset it: the taker is called when the
    // count equals 70, which a count left over from an earlier kick-off would already have passed.
    static inline int iKOTimer = 0;

    void MSInit(Match& m) const override
    {
        m.pBall.Reset();
        m.pBallQ.Reset();
        BothSidesTakeShape(m);
        m.WarpPlayers(false);
        iKOTimer = 0;
    }
    void MSUpdate(Match& m) const override
    {
        SetPiece::Update(m);
        if (++iKOTimer != 70)
            return;
        HVQPlayer& taker = Match::GetPossessionTeam().GetNearestPlayer(Match::GetBallPosition(), nullptr);
        if (taker.iAssign != Assign::KICKOFF)
            taker.SetAssign(Assign::KICKOFF);
    }
};

/// Open play's assignments first, so that whoever has no part in the set piece knows what to do after it.
std::pair<HVQTeam&, HVQTeam&> TakeSides()
{
    HVQTeam &attack = Match::GetPossessionTeam(), &defence = Match::GetDefendingTeam();
    defence.SetDefending(true);
    attack.SetPossession(true);
    return {attack, defence};
}

struct SPCorner : SetPiece
{
    void MSInit(Match&) const override
    {
        const auto [attack, defence] = TakeSides();
        attack.SetCorner();
        defence.SetCornerDefend();
    }
};

struct SPFreeKick : SetPiece
{
    /// The record says whether it was shot or crossed; without one the place decides.
    void MSInit(Match& m) const override
    {
        const auto [attack, defence] = TakeSides();
        const Vector3 at = Referee::GetAwardPosition(), toGoal = attack.AttackingGoalPosition() - at;
        const bool isCross = Director::IsPlaying(EEventFlags::Cross), isShot = Director::IsPlaying(EEventFlags::Shoot);
        // fAttackDir turns z so that more means nearer the goal attacked. With fAttackDir -1, z =
        // -20 yards gives 20 and goes on to a shot or cross, while z = 20 yards gives -20 and is
        // passed, unless the record says otherwise.
        if (attack.fAttackDir * at.z < YARDS(16) && !isShot && !isCross)
        {
            defence.SetFormation();
            return attack.SetPassFreeKick();
        }
        // With no record, 25 yards out and 10 across is a shot; 25 out and 25 across is a cross.
        const bool isDirect = isShot || (!isCross && std::abs(toGoal.z) < YARDS(30) && std::abs(toGoal.x) < YARDS(20));
        SetWall(defence);
        isDirect ? attack.SetDirectFreeKick() : attack.SetIndirectFreeKick();
        defence.SetDefendFreeKick();
        if (!isDirect)
            m.WarpPlayers(false);
    }
};

struct SPFreeKickPass : SetPiece
{
    void MSInit(Match& m) const override
    {
        m.pBall.SetPosition(Referee::GetAwardPosition(), 0);
        Match::GetDefendingTeam().SetFormationD();
        Match::GetPossessionTeam().SetPassFreeKick();
    }
};

struct SPGoalKick : SetPiece
{
    void MSInit(Match&) const override
    {
        const auto [attack, defence] = TakeSides();
        defence.SetFormationD();
        attack.SetGoalKick();
    }
};

/// The two sides choose their places without each other: who finds his taken moves outwards along the box.
void StandApart(Match& m)
{
    constexpr float kRoom = YARDS(1);
    for (auto player = m.pPlayers.begin(); player != m.pPlayers.end(); ++player)
    {
        // Only players earlier in the list are compared, so their places are already final. Each
        // step goes a yard further from the middle, and is tested again because it may end beside
        // somebody else.
        const auto isTaken = [&](const HVQPlayer& other) { return DistanceToXZ(other.vDest, player->vDest) < kRoom; };
        while (!player->TestFlags(PLYR_SENTOFF) && std::any_of(m.pPlayers.begin(), player, isTaken))
            player->vDest.x += std::copysign(kRoom, player->vDest.x);
    }
}

struct SPPenalty : SetPiece
{
    void MSInit(Match& m) const override
    {
        const auto [attack, defence] = TakeSides();
        defence.Team_SetDefendPenalty();
        attack.Team_SetPenalty();
        StandApart(m);
    }
};

struct Celebrate : MatchState
{
    void MSInit(Match&) const override
    {
        HVQTeam& scorers = Match::GetTeam(Referee::pLastAward.iTeamFor);
        if (!IsShootOut() || Director::IsLastKick())
            scorers.SetCelebrate();
        // Comes after SetCelebrate, so that the scorer gets his own assignment even when his whole
        // side celebrates.
        scorers.pPlayers[Referee::pLastAward.iPlayerFor]->SetAssign(Assign::CELEBRATION);
        scorers.opposing->StopPlaying();
    }
    void MSUpdate(Match& m) const override
    {
        m.pBall.Ball2_GoalCollision();
        if (m.iMatchStateTicks > 20)
            if (const int slot = Rand_GetRange(kPlayStream, 100); slot < kPlayersPerTeam)
                Match::GetTeam(1 - Referee::pLastAward.iTeamFor).SetReaction(slot, false);

        // After the last kick of a shoot-out the others have half the pitch to run.
        const bool isLive = Match::View().isLive, isWon = Director::IsLastKick();
        if (isLive && m.iMatchStateTicks == 60 && Referee::pLastAward.type != EAward::RAW_NONE)
            Match::AddFrameEvent(FrameEvent::TalkAfterGoal);
        // A replay ends at tick 80, a live goal at 280 and the deciding kick of a shoot-out at
        // 480.
        if (m.iMatchStateTicks >= (isLive ? isWon ? 480 : 280 : 80))
            Director::requestEnd = true;
    }
};

struct WalkOffState : MatchState
{
    void MSInit(Match& m) const override
    {
        m.pBall.Reset();
        // This place holds only while the sides line up and are warped; afterwards the ball goes
        // to the origin.
        m.pBall.SetPosition(Pitch::GetRandom(0.8f));
        m.pTeams[0].SetFormation();
        m.pTeams[1].SetFormationD();
        m.WarpPlayers(false);
        m.pBall.SetPosition({});
        for (HVQPlayer& player : m.pPlayers)
            player.SetAssign(Assign::WALKOFF);
    }
};

// One object serves every slot of its type, so a state must not keep data of its own in members.
template <class State>
const State kThe;

/// The straighter in front of the goal and the nearer, the more men; -1 from the goal line.
int MenInWall(int angle, float distance, float across)
{
    if (angle >= 16000)
        return -1;
    if (angle >= DIR8TH)
        return std::abs(across) > YARDS(22) ? 1 : 2;
    // Below 4800, a ball 30 yards out gets one man, 26 yards two and 22 yards four; a wider angle
    // makes that last wall three.
    return distance > YARDS(28) ? 1 : distance > YARDS(24) ? 2 : angle < 4800 ? 4 : 3;
}
}

// Indexed by the value of EMatchState, so the order must follow the enum: PENALTY is 12 and finds
// SPPenalty.
const std::array<const MatchState*, static_cast<int>(EMatchState::NUM)> Match::tStates = {
    &kThe<MatchState>, &kThe<Play>,       &kThe<KickOff>,    &kThe<Stoppage>,   &kThe<SetPiece>,
    &kThe<SPGoalKick>, &kThe<SPCorner>,   &kThe<MatchState>, &kThe<SPFreeKick>, &kThe<SPFreeKickPass>,
    &kThe<SetPiece>,   &kThe<SetPiece>,   &kThe<SPPenalty>,  &kThe<Celebrate>,  &kThe<WalkOffState>,
    &kThe<MatchState>, &kThe<MatchState>,
};

void Stoppage::SetStoppage(EMatchState rsume)
{
    eResumeState = rsume;
    Match::SetState(EMatchState::STOPPAGE);
}

void Stoppage::MSInit(Match& m) const
{
    // In a shoot-out the players who are watching must not be called back into formation.
    if (!IsShootOut())
        BothSidesTakeShape(m);
}

/// The nets are still there: a ball that has gone over must not drop through the roof.
void Stoppage::MSUpdate(Match& m) const
{
    m.pBall.Ball2_GoalCollision();
    if (m.iMatchStateTicks > 30)
        Director::requestEnd = true;
}

void SetPiece::Update(Match&)
{
    if (GameEvents::CheckFrameEvent(GEV_KICK))
        Match::SetState(EMatchState::PLAY);
}

/// Ten yards from the ball, the first man covering the near post and the others beside him towards the middle.
void SetPiece::SetWall(const HVQTeam& defending)
{
    const Vector3 at = Referee::GetAwardPosition(), goal = defending.DefendingGoalPosition();
    const int angle = AbsAngleDiff(Match::GetBall().DirToBall(goal), defending.iAttackDirFull);
    iInWall = MenInWall(angle, defending.fAttackDir * (at.z - goal.z), at.x);
    fWallDepth = 0;

    const float side = at.x > 0 ? 1 : -1;
    // A ball 10 yards off the middle has its first man in line with a point 4 yards out on the
    // same side; one within 3 yards, with a point 2 yards out.
    const Vector3 covered(side * YARDS(std::abs(at.x) > YARDS(3) ? 4 : 2), 0, goal.z);
    Vector3 place = at + YARDS(10) * Normalized(covered - at);
    // MenInWall returns at most four, which is all that vWallPoss holds. With -1 nothing is
    // written and the old places remain, so iInWall tells how many count.
    for (int man = 0; man < iInWall; ++man)
    {
        vWallPoss[man] = place;
        fWallDepth = std::max(fWallDepth, std::abs(place.z));
        // Turning about the ball keeps each man ten yards away, and six degrees there set
        // neighbours about 1.05 yards apart.
        VecRotateAround(place, at, glm::radians(6.0f) * (at.z < 0 ? side : -side));
    }
}
}
