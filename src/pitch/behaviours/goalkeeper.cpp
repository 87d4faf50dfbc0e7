// The goalkeeper on his feet: he narrows the angle, comes out at a man who is through, and picks his moment to dive.
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
using KeeperState = Goalie::EGKState;

/// He comes for a ball that he could reach in so many ticks.
constexpr float kComesWithin = 50;

void Enter(HVQPlayer& p, KeeperState state) { p.iAssData0 = static_cast<int>(state); }

void ShuffleTo(HVQPlayer& p, Vector3 place)
{
    p.vDest = place;
    p.RunToPos(place, EStopMode::Decelerate);
    p.StrafeIf(true, p.iBallDir);
}

/// Where the shot passes him, a little in front, or else where it is about to cross his line.
std::optional<TBallPredict2> CheckBallCrossingKeeper(const HVQPlayer& p)
{
    constexpr int kLongestShot = 150;
    BallQ& flight = Match::GetBallQ();
    const Vector3 ahead = DirToVec(p.iFacing);
    for (int time = 0; time < kLongestShot; ++time)
    {
        const BallPhys& ball = flight.IterateTime(time);
        if (GKDive::HasReached(p, ahead, ball.vPosition))
            return TBallPredict2{time, ball.vPosition};
    }
    return std::nullopt;
}

/// He doesn't throw himself at what is yards wide.
bool CheckForDive(HVQPlayer& p)
{
    if (!Goalie::IsShotComing(p))
        return false;
    const auto atLine = Match::GetBallQ().BallQ2_SearchForCrossZ(p.team->DefendingGoalPosition().z);
    if (!Director::EndsIn(Director::kAnySave) && (!atLine || std::abs(atLine->vPos.x) > 2 * Pitch::kPost))
        return false;
    Enter(p, KeeperState::PreDive);
    return Goalie::GKPreDive(p);
}

/// He stays on his line when he is going to have a save to make.
void GKPosition(HVQPlayer& p)
{
    ShuffleTo(p, Goalie::GK_Position(p, Pitch::Inside(Match::BallIn(60), YARDS(2))));
    if (!p.HasPossession() && !CheckForDive(p) && p.fIntercept < kComesWithin &&
        !Director::EndsIn(Director::kAnySave) && Match::GetState() == EMatchState::PLAY && !Goalie::IsShotComing(p))
        Enter(p, KeeperState::CloseDown);
}

void GKCloseDown(HVQPlayer& p)
{
    const Vector3 ball = Match::BallIn(30);
    ShuffleTo(p, Goalie::GK_Position(p, Pitch::Inside(ball, YARDS(2))) +
                     DirToVec(p.iBallDir, std::min(YARDS(6), p.fBallDist / 2)));
    if (!CheckForDive(p) && p.fIntercept > kComesWithin)
        Enter(p, KeeperState::Position);
}

void GKPenalty(HVQPlayer& p)
{
    ShuffleTo(p, p.vDest);
    CheckForDive(p);
}
}

/// On the line from the ball between the posts, a little off his own, and the nearer the post the wider the ball.
Vector3 Goalie::GK_Position(const HVQPlayer& p, Vector3 ball)
{
    const float line = p.team->DefendingGoalPosition().z + YARDS(0.25f) * p.fAttackDir;
    const Vector3 nearPost(ball.x > 0 ? Pitch::kPost : -Pitch::kPost, 0, line), farPost(-nearPost.x, 0, line);
    const Vector3 level = ball + DistanceToXZ(ball, nearPost) * Normalized(OnGround(farPost - ball));
    const float across = 1 - std::min(0.64f, (std::abs(ball.x) + YARDS(8)) / YARDS(16));
    return {std::clamp(nearPost.x + across * (level.x - nearPost.x), YARDS(-3.2f), YARDS(3.2f)), 0,
            line + 0.36f * (level.z - line)};
}

bool Goalie::IsShotComing(const HVQPlayer& p)
{
    const EBallAction last = Match::GetLastBallAction();
    return (last == EBallAction::KICK || last == EBallAction::HEADER) && Match::GetLastTeamTouched() != p.iTeam &&
           Match::GetState() != EMatchState::STOPPAGE && Match::GetState() != EMatchState::CELEBRATE;
}

void Goalie::GKSetPenalty(HVQPlayer& p)
{
    p.vDest = p.team->DefendingGoalPosition();
    Enter(p, KeeperState::Penalty);
}

/// Until the moment comes he steps across towards a shot that he will save.
bool Goalie::GKPreDive(HVQPlayer& p)
{
    const bool saves = Director::EndsIn(Director::kAnySave);
    const auto meeting = IsShotComing(p) ? CheckBallCrossingKeeper(p) : std::nullopt;
    if (!meeting || (meeting->iTime == 0 && !saves))
    {
        Enter(p, KeeperState::Position);
        return false;
    }
    const Vector3 target = Rotated(meeting->vPos - p.vPos, -p.iFacing);
    const bool isPointBlank = meeting->iTime < 12 && target.y < YARDS(0.5f);
    const Anim* dive =
        isPointBlank ? p.FindGKBlockAnimaction(target) : p.FindGKDiveAnimaction(target, std::max(meeting->iTime, 12));
    if (dive && meeting->iTime <= dive->TicksToContact())
        GKDive::Start(p, *dive, *meeting);
    else
        p.RunToPos(saves ? OnGround(meeting->vPos) : p.vPos, EStopMode::Decelerate);
    return true;
}

void Goalie::PLInit(HVQPlayer& p) const
{
    Enter(p, KeeperState::Position);
    p.vDest = p.vFormPos = GK_Position(p, Match::GetBallPosition());
}

bool Goalie::PLUpdate(HVQPlayer& p) const
{
    switch (Match::GetBall().bInGoal ? KeeperState::Position : static_cast<KeeperState>(p.iAssData0))
    {
    case KeeperState::PreDive:
        GKPreDive(p);
        break;
    case KeeperState::CloseDown:
        GKCloseDown(p);
        break;
    case KeeperState::Penalty:
        GKPenalty(p);
        break;
    default:
        GKPosition(p);
    }
    GKDive::SaveIfDue(p);
    return true;
}
}
