// Shots and headers, aimed by the record: into a corner, within the keeper's reach, over the bar or wide.
#include "pitch/ball/ball_aim.h"
#include "pitch/ball/ball_look_up.h"
#include "pitch/ball/hvq_ball.h"
#include "pitch/ball/true_flight.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kAimedOver = 9, kLongRange = YARDS(19);

void CallTheShot(const HVQPlayer& shooter, float ballHeight)
{
    if (shooter.fGoalDist > kLongRange)
        Match::View().Play(Commentary::ShotLongAttempt, false);
    else if (shooter.iAssignPrev != Assign::PENALTY && Match::GetState() != EMatchState::PENALTY &&
             shooter.fGoalDist >= YARDS(13))
        Match::View().Play(ballHeight > YARDS(1.8f) ? Commentary::CrossAttempt : Commentary::ShotAttempt, false);
}

/// In feet, from the nearest opponent to the way of the ball. More than a yard is as good as a yard.
float RoomOnTheWay(const HVQTeam& opponents, Vector3 ball, Vector3 aim)
{
    constexpr float kFeetATick = 1.6f;
    const Vector3 way = OnGround(aim - ball);
    float room = YARDS(1);
    for (const HVQPlayer* opponent : opponents.pPlayers)
    {
        const float along = glm::dot(OnGround(opponent->vPos - ball), way) / glm::dot(way, way);
        const Vector3 then = opponent->vPos + opponent->vVel * (along * MagnitudeXZ(way) / kFeetATick);
        if (along > 0 && along < 1)
            room = std::min(room, DistanceToXZ(ball + along * way, then));
    }
    return room;
}

/// -1 or 1: the post that is clear, or else the one that the keeper has left.
float SideToShootAt(const HVQPlayer& shooter, const HVQPlayer& keeper)
{
    const PAI& ai = shooter.team->pAI;
    if (ai.leftPostClear || ai.rightPostClear)
        return ai.leftPostClear ? -1 : 1;
    if (std::abs(keeper.vPos.x) > 1)
        return keeper.vPos.x > 0 ? -1 : 1;
    return Rand_GetFloatOne(kPlayStream) < 0.5f ? -1 : 1;
}
}

Vector3 HVQBall::AimShot(const HVQPlayer& shooter)
{
    const HVQPlayer& keeper = shooter.team->opposing->Keeper();
    const float side = SideToShootAt(shooter, keeper) * Pitch::kPost * 0.7f;
    const float height = YARDS(0.5f) + Rand_GetFloatOne(kPlayStream) * YARDS(1.8f);
    const float z = shooter.team->AttackingGoalPosition().z;
    const bool isSaved = Director::EndsIn(Director::kAnySave), isMissed = Director::EndsIn(EEventFlags::GoalKick);
    const bool isOver = isMissed && Rand_GetRange(kPlayStream, 2) == 1;
    const auto aimAt = [&](float x) {
        return isOver     ? Vector3(x, YARDS(3.1f), z)
               : isMissed ? Vector3(std::copysign(1.12f * Pitch::kPost, x), height, z)
               : isSaved  ? Vector3(keeper.vPos.x + (x - keeper.vPos.x) * 0.5f, YARDS(2.1f), z)
                          : Vector3(x, height, z);
    };

    // Rather the other corner, or a place nearer the middle, than through somebody.
    constexpr float kChoices[] = {1, -1, 0.7f, -0.7f, 0.4f, -0.4f};
    return aimAt(side * std::ranges::max(kChoices, {}, [&](float choice) {
                     return RoomOnTheWay(*shooter.team->opposing, Match::GetBallPosition(), aimAt(choice * side));
                 }));
}

void HVQBall::Shoot(HVQPlayer& shooter, int, bool isHeader)
{
    const Vector3 aim = AimShot(shooter);
    CallTheShot(shooter, pBallPhys.vPosition.y);
    const float roll = Rand_GetFloatOne(kPlayStream);
    const float mph = (Director::EndsIn(EEventFlags::Goal) ? 8 + 7 * roll : 15 * roll) +
                      (isHeader                                    ? 50
                       : Director::EndsIn(Director::kSaveOrCorner) ? 65
                                                                   : 70);
    if (!isHeader && shooter.fGoalDist > kLongRange)
        return Curl(shooter, aim, MPHtoFPF(mph));

    pBallPhys.vVelocity = Normalized(OnGround(aim - pBallPhys.vPosition));
    Elevate(aim, MPHtoFPF(mph), isHeader);
    TrueFlight::KeepToRecord(pBallPhys, aim);

    GameEvents::SetEvent(GEV_SHOT);
    GameEvents::SetEvent(GEV_KICK);
    Match::LetLoose(shooter, isHeader ? EBallAction::HEADER : EBallAction::KICK, 15);
    Match::AddFrameEvent(FrameEvent::Kick);
}

/// With the inside of his foot: a right-footed ball bends to the left.
void HVQBall::Curl(HVQPlayer& shooter, Vector3 aim, float speed)
{
    const int curl = shooter.iPreferredFoot == AnimDB::KICK_P2::FOOT_RIGHT ? -1 : 1;
    Ball_LongShot(shooter, Ball_ShootLongAim(shooter, DirFromBall(aim), curl), curl);
    Vector3& velocity = pBallPhys.vVelocity;
    velocity =
        Normalized(OnGround(velocity)) * std::sqrt(speed * speed - velocity.y * velocity.y) + Vector3(0, velocity.y, 0);
    TrueFlight::KeepToRecord(pBallPhys, aim);
    Match::GetBallQ().Reset();
    GameEvents::SetEvent(GEV_SHOT);
    GameEvents::SetEvent(GEV_KICK);
    Match::AddFrameEvent(FrameEvent::Kick);
}

/// The spin is seen from the ball, so it is the same at either end.
void HVQBall::Ball_LongShot(HVQPlayer& shooter, int direction, int curl)
{
    Kick2(shooter, 16, direction);
    pBallPhys.vVelocity.y = 0.4f;
    pBallPhys.SetSpinAxis(curl == -1 ? XMATH_HALF_PI : -XMATH_HALF_PI, 90);
    Match::LetLoose(shooter, EBallAction::KICK, 20);
}

/// Two yards beside the post that he is looking at, on the side from which the ball will bend back.
int HVQBall::Ball_ShootLongAim(HVQPlayer& shooter, int direction, int curl) const
{
    shooter.iNoTouchTimer = 30;
    const float z = (Pitch::GetTop() + 1.2f) * shooter.fAttackDir;
    const auto turnTo = [&](float x) { return AbsAngleDiff(DirFromBall({x, 0, z}), direction); };
    const float post = turnTo(-Pitch::kPost) < turnTo(Pitch::kPost) ? -Pitch::kPost : Pitch::kPost;
    return DirFromBall({post + YARDS(curl == -1 ? 2 : -2) * shooter.fAttackDir, 0, z});
}

/// The tables know the angle that just clears a height; what should stay lower takes a share of it.
void HVQBall::Elevate(Vector3 aim, float speed, bool isHeader)
{
    const bool isOver = aim.y > kAimedOver, isSaved = Director::EndsIn(Director::kSaveOrCorner);
    const BallLookUpShotAdjust& table = isHeader  ? BallLookUp::tHeadOverLookUp
                                        : isOver  ? BallLookUp::tOverLookUp
                                        : isSaved ? BallLookUp::tSaveLookUp
                                                  : BallLookUp::tTopBinsLookUp;
    const std::optional<int> found = table.GetAngleForResult(speed, DistanceToXZ(pBallPhys.vPosition, aim));
    if (!found)
    {
        if (!isOver && !isHeader)
            BallLaunch::BALL_LaunchTo2(*this, aim, speed);
        return;
    }

    float degrees = static_cast<float>(*found);
    if (isHeader && !isOver)
        degrees *= 0.25f * Rand_GetFloatOne(kScatterStream);
    else if (isSaved && !isOver)
        degrees *= 0.7f + 0.2f * Rand_GetFloatOne(kScatterStream);
    else if (!isOver)
    {
        if (pBallPhys.vPosition.y > 0.75f)
            degrees -= pBallPhys.vPosition.y / 0.75f;
        degrees = degrees * 0.6f + Rand_GetFloatOne(kPlayStream) * degrees * 0.35f;
    }
    ApplyAngToNormalised(glm::radians(degrees), speed);
}

void HVQBall::ApplyAngToNormalised(float rad, float speed)
{
    pBallPhys.vVelocity = (pBallPhys.vVelocity * std::cos(rad) + Vector3(0, std::sin(rad), 0)) * speed;
    pBallPhys.SetSpinAxis(0, BallLaunch::kTopspin);
}
}
