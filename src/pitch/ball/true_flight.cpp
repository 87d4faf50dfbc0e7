#include "pitch/ball/true_flight.h"

#include "pitch/ball/ball_look_up.h"
#include "pitch/basics/pitch.h"
#include "pitch/match/director.h"

namespace HVQEngine::TrueFlight
{
namespace
{
constexpr int kLongestFlight = 150, kMostTries = 16;
/// Room for the ball itself between its path and the woodwork.
constexpr float kClearance = 1.1f;

struct Arrival
{
    Vector3 at;
    int ticks;
    bool isOut; // it gets far enough for the referee to see it
};

/// Where it crosses the goal line at one end, or else where it has got to.
Arrival Fly(BallPhys ball, float end)
{
    std::optional<Arrival> crossing;
    for (int tick = 1; tick <= kLongestFlight; ++tick)
    {
        const Vector3 before = ball.vPosition;
        ball.Update();
        const float beyond = ball.vPosition.z * end - Pitch::GetTop(), stride = (ball.vPosition.z - before.z) * end;
        if (!crossing && beyond >= 0 && stride > 0)
            crossing = {glm::mix(ball.vPosition, before, std::min(beyond / stride, 1.0f)), tick, false};
        if (crossing && beyond > 1.5f)
            return {crossing->at, crossing->ticks, true};
    }
    return crossing.value_or(Arrival{ball.vPosition, kLongestFlight, false});
}

/// Turns, lifts or hurries the ball until its arrival is acceptable. `wanted` says where it should cross instead.
template <class IsAcceptable, class Wanted>
void Steer(BallPhys& ball, float end, IsAcceptable isAcceptable, Wanted wanted)
{
    for (int tries = 0; tries < kMostTries; ++tries)
    {
        const Arrival arrival = Fly(ball, end);
        if (arrival.isOut && isAcceptable(arrival.at))
            return;
        Vector3 target = wanted(arrival.at);
        target.z = (Pitch::GetTop() + (arrival.isOut ? 0 : 1)) * end;
        const int turn = AngleDiff(GetDirTo(ball.vPosition, target), GetDirTo(ball.vPosition, arrival.at));
        VecRotate(ball.vVelocity, turn);
        VecRotate(ball.vSpinAxis, turn);
        if (arrival.isOut)
            ball.vVelocity.y += (target.y - arrival.at.y) / static_cast<float>(arrival.ticks);
        else
            ball.vVelocity *= Vector3(1.15f, 1, 1.15f);
    }
}

float EndOf(Vector3 aim) { return aim.z > 0 ? 1 : -1; }
}

void KeepToRecord(BallPhys& ball, Vector3 aim)
{
    if (Director::EndsIn(EEventFlags::GoalKick))
        return KeepOut(ball, aim);
    constexpr float kWidest = Pitch::kPost - kClearance, kHighest = Pitch::kCrossbar - kClearance;
    Steer(
        ball, EndOf(aim), [](Vector3 at) { return std::abs(at.x) <= kWidest && at.y <= kHighest; },
        [&](Vector3 at) {
            return Vector3(std::clamp(aim.x, 1 - kWidest, kWidest - 1), std::min(at.y, kHighest - 0.7f), 0);
        });
}

void KeepOut(BallPhys& ball, Vector3 aim)
{
    constexpr float kWide = Pitch::kPost + kClearance, kOver = Pitch::kCrossbar + kClearance / 2;
    Steer(
        ball, EndOf(aim), [](Vector3 at) { return std::abs(at.x) >= kWide || at.y >= kOver; },
        [&](Vector3 at) {
            return aim.y > Pitch::kCrossbar ? Vector3(at.x, kOver + 1, 0)
                                            : Vector3(std::copysign(kWide + 1, aim.x), at.y, 0);
        });
}

void KeepInPlay(BallPhys& ball)
{
    constexpr float kMargin = YARDS(2), kGravity = 0.00894f; // feet a tick, in a tick
    const float speed = MagnitudeXZ(ball.vVelocity);
    float room = 2 * Pitch::GetTop();
    for (const auto& [axis, line] : {std::pair(0, Pitch::GetRight()), std::pair(2, Pitch::GetTop())})
        if (const float velocity = ball.vVelocity[axis]; std::abs(velocity) > 0.001f)
            room = std::min(room, (std::copysign(line - kMargin, velocity) - ball.vPosition[axis]) / velocity * speed);
    // A ball in the air meets no grass to slow it until it lands.
    const float rise = std::max(ball.vVelocity.y, 0.0f), highest = ball.vPosition.y + rise * rise / (2 * kGravity);
    const float most = BallLookUp::LookUpStop(std::max(room, 0.0f)) / (1 + 0.15f * highest);
    if (speed > most)
        ball.vVelocity *= Vector3(most / speed, 1, most / speed);
}
}
