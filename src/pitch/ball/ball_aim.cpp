/*
 * Prepares and strikes dead balls, and lobs a ball at a point. For a dead ball the calls go Init,
 * SetUp, Launch, all sharing BallAim's static fields: Init loads the row of kDeliveries for the
 * kind, SetUp settles direction and power with rolls from kPlayStream, and Launch gives the match
 * ball its velocity and clears the kind. A direct free kick also goes through ShotLookUp_Iterate,
 * which flies copies of the ball until one arrives on line.
 */
#include "pitch/ball/ball_aim.h"

#include "pitch/ball/true_flight.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kPowerPerSpeed = 7.5f, kFreeKickSpin = 4000;

struct Delivery
{
    int direction, swing;
    float power, most, least, vertical;
};
// By EBallAim.
constexpr Delivery kDeliveries[] = {
    {0, 0, 8, 14, 0, 0.5f},        {16384, 0, 4.5f, 8.2f, 4.5f, 0}, {49152, 0, 4.5f, 8.2f, 4.5f, 0}, // throws
    {18976, -1, 10, 18, 10, 0.5f}, {47520, 1, 10, 16, 10, 0.5f},  // corners at the top
    {13792, 1, 10, 18, 10, 0.5f},  {51744, -1, 10, 18, 10, 0.5f}, // and at the bottom
    {0, 0, 0, 14, 0, 0.5f},        {0, 1, 10, 16, 10, 0.46f},     // free kicks
};

void SetOff(BallPhys& ball, int direction, float vertical, float power)
{
    // Power sets the whole speed, whatever the lift: 15 gives 15 / 7.5 = 2, and a larger vertical
    // only tilts it upwards at the cost of pace along the ground.
    ball.vVelocity = Normalized(DirToVec(direction) + Vector3(0, vertical, 0)) * power / kPowerPerSpeed;
    ball.fSpeed = glm::length(ball.vVelocity);
    ball.fSpeedXZ = MagnitudeXZ(ball.vVelocity);
}

void Lob(BallPhys& ball, Vector3 target, float speed)
{
    const Vector3 way = target - ball.vPosition;
    // Estimated flight time: 20 feet at speed 2 give 20 / 2 * 1.7 = 17 ticks. The floor of 1 keeps
    // the division below from meeting zero.
    const float ticks = std::max(glm::length(way) / speed * 1.7f, 1.0f);
    ball.vVelocity = speed * Normalized(way);
    // Replaces the upward part of the straight line with the rise that gravity takes back in that
    // time, times 1.6.
    ball.vVelocity.y = (target.y + BallQ::GRAVITY / 2 * (ticks * ticks) - ball.vPosition.y) / ticks * 1.6f;
}

/// Just inside the post for a goal, just outside it for a miss, at the keeper for a save.
Vector3 FreeKickAim(const HVQPlayer& taker)
{
    // The posts stand 4 yards from the middle of the goal, so 3.55 is inside and 4.55 wide.
    const float x = Director::EndsIn(EEventFlags::GoalKick)     ? 4.55f
                    : Director::EndsIn(Director::kSaveOrCorner) ? 0.55f
                                                                : 3.55f;
    return taker.team->AttackingGoalPosition() + Vector3(YARDS(x), 0, 0);
}

/// One of the three team-mates who stand nearest.
const HVQPlayer& ThrowReceiver(const HVQPlayer& taker)
{
    const HVQPlayer* receiver = &taker;
    int lowest = 15;
    for (int place = 0, asked = 0; place < kPlayersPerTeam && asked < 3; ++place)
    {
        const HVQPlayer& mate = taker.team->GetPlayerNearestFromOrder(place);
        if (&mate == &taker)
            continue;
        ++asked;
        // The lowest roll wins, and the earlier man on a tie: 9, 4, 4 picks the second. Any roll
        // beats the initial 15, so the taker himself is returned only if no mate was asked.
        if (const int roll = Rand_GetRange(kPlayStream, 15); roll < lowest)
        {
            lowest = roll;
            receiver = &mate;
        }
    }
    return *receiver;
}
}

void BallLaunch::BALL_LaunchTo(HVQBall& ball, Vector3 target, float speed)
{
    ball.pBallPhys.SetSpinAxis(0, kTopspin);
    // Here speed is on the scale of power: 10 becomes 10 * 1.5 / 7.5 = 2. BALL_LaunchTo2 takes the
    // ball's own speed and leaves BallQ alone.
    Lob(ball.pBallPhys, target, speed * 1.5f / kPowerPerSpeed);
    Match::GetBallQ().Reset();
}

void BallLaunch::BALL_LaunchTo2(HVQBall& ball, Vector3 target, float speed)
{
    Lob(ball.pBallPhys, target, speed);
    ball.pBallPhys.SetSpinAxis(0, kTopspin);
}

int BallLaunch::ShotLookUp_Iterate(float height, float power, float attackDir, float& vertical, int direction)
{
    constexpr int kFlights = 10;
    const Vector3 start = Match::GetBallPosition();
    int tried = direction;
    for (int flight = 1;; ++flight)
    {
        BallPhys ball = Match::GetBallPhys();
        SetOff(ball, tried, vertical, power);
        ball.SetSpinAxis(XMATH_PI / 4, kFreeKickSpin);
        while (ball.vPosition.z * attackDir < Pitch::GetTop() - 2)
        {
            ball.Update();
            // The ball won't reach the goal line, so the search gives up with the direction asked
            // for; vertical keeps the changes of earlier flights.
            if (ball.vVelocity.z * attackDir < 0.25f)
                return direction;
        }

        const int error = AngleDiff(GetDirTo(start, ball.vPosition), direction);
        // An error of 1 halves to 0 in whole numbers and couldn't be corrected further, so it
        // counts as on line.
        const bool isOnLine = std::abs(error) <= 1;
        // The caller's height steers only flights that are off line; once on line, the ball must
        // arrive between 6.6 and 7.95 feet.
        const float low = isOnLine ? YARDS(2.2f) : height, high = isOnLine ? YARDS(2.65f) : height + YARDS(0.45f);
        const float lift = ball.vPosition.y > high ? -0.01f : ball.vPosition.y < low ? 0.01f : 0;
        // On the last flight an on-line result keeps the vertical it was flown with.
        if (!isOnLine || flight < kFlights)
            vertical += lift;
        if (flight == kFlights || (isOnLine && lift == 0))
            return tried;
        // Half the error at a time: arriving 40 off moves the next start by 20.
        tried -= error / 2;
    }
}

void BallAim::Init(Vector3 position, HVQPlayer* byWhom, EBallAim kind)
{
    type = kind;
    taker = byWhom;
    if (type == EBallAim::None)
        return;
    const Delivery& delivery = kDeliveries[static_cast<int>(type)];
    iAimDir = delivery.direction;
    iBallSwing = delivery.swing;
    fBallCursorPower = delivery.power;
    fBallCursorPowerMax = delivery.most;
    fBallCursorPowerMin = delivery.least;
    fBallCursorVertical = delivery.vertical;
    if (type != EBallAim::FreeKick_Direct)
        return;
    // The results are dropped, but each draw moves kPlayStream on; without them every later roll
    // from it would change.
    Rand_GetFloatOne(kPlayStream);
    if (Director::EndsIn(EEventFlags::GoalKick | Director::kSaveOrCorner))
        Rand_GetFloatOne(kPlayStream);
    iAimDir = GetDirTo(position, FreeKickAim(*taker));
}

// Call it once after each Init, since it adds to the values that Init loaded. An indirect free
// kick keeps those values as they are.
void BallAim::SetUp()
{
    const float spread = fBallCursorPowerMax - fBallCursorPowerMin;
    if (type >= EBallAim::Corner_TL && type <= EBallAim::Corner_BR)
    {
        iAimDir += Rand_GetRange(kPlayStream, 64) * iBallSwing;
        const float first = Rand_GetFloatOne(kPlayStream), second = Rand_GetFloatOne(kPlayStream);
        // Averaging two rolls favours the middle: 0.2 and 0.6 in a corner with a spread of 8 add
        // 0.4 * 8 = 3.2.
        fBallCursorPower += (first + second) * 0.5f * spread;
    }
    else if (type == EBallAim::Throw_Left || type == EBallAim::Throw_Right)
    {
        iAimDir = Match::GetBall().DirFromBall(ThrowReceiver(*taker).vPos);
        fBallCursorPower = (fBallCursorPowerMin + fBallCursorPowerMax) / 2;
    }
    else if (type == EBallAim::FreeKick_Direct)
    {
        const float roll = Rand_GetFloatOne(kPlayStream);
        // Negative when nearer than 19 yards, which lowers both lift and power. From 25 yards it
        // is 6: vertical rises by 0.084, and a roll of 0.5 gives a power of 10 + 1.8 + 1.05 + 0.54
        // = 13.39.
        const float yardsBeyondBox = (Pitch::GetTop() - Match::GetBallPosition().z * taker->fAttackDir - YARDS(19)) / 3;
        fBallCursorVertical += yardsBeyondBox * 0.014f;
        fBallCursorPower = fBallCursorPowerMin + spread * 0.3f + spread * 0.35f * roll + yardsBeyondBox * 0.09f;
        const float height = YARDS(Director::EndsIn(EEventFlags::GoalKick) ? 3.2f : 2.2f);
        iAimDir =
            BallLaunch::ShotLookUp_Iterate(height, fBallCursorPower, taker->fAttackDir, fBallCursorVertical, iAimDir);
    }
}

void BallAim::Launch()
{
    BallPhys& ball = Match::GetBallPhys();
    if (taker)
        Match::SetLastPlayerTouched(*taker);
    SetOff(ball, iAimDir, fBallCursorVertical, fBallCursorPower);
    if (type == EBallAim::FreeKick_Direct)
    {
        // Has to be the same spin that ShotLookUp_Iterate flew with, or the direction it found no
        // longer fits; the table's swing of 1 makes them equal.
        ball.SetSpinAxis(iBallSwing * XMATH_PI / 4, kFreeKickSpin);
        TrueFlight::KeepToRecord(ball, FreeKickAim(*taker));
    }
    type = EBallAim::None;
    Match::SetBallAction(EBallAction::KICK, false, 10);
}
}
