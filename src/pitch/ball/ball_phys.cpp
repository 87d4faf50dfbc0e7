/*
 * Carries a ball through one tick of flight and gives it its spin. Update turns the forces into a
 * new velocity, moves the ball by it and, once that takes the ball down to the grass, has
 * Ball2_Bounce take pace off. The speed stored at the end of a tick sets the drag and lift of the
 * next.
 */
#include "pitch/ball/ball_phys.h"

namespace HVQEngine
{
namespace
{
constexpr float kWeight = 4.27716f, kPerKilogram = 2.2935781f, kSecondsPerTick = 0.016666668f;
/// Above 50 mph the air breaks away later, and the ball slips through it.
constexpr float kDragCrisis = 1.2222222f, kSlowDrag = -0.013272469f, kFastDrag = -0.0072998577f;
constexpr float kHardBounce = -0.04374453f, kRollingFriction = 0.9792f;

Quaternion AngleAxis(float degrees, Vector3 axis)
{
    axis = Normalized(axis);
    return axis == Vector3(0) ? Quaternion(1, 0, 0, 0) : glm::angleAxis(glm::radians(degrees), axis);
}

/// In newtons.
Vector3 ForceOn(const BallPhys& ball)
{
    const float speed = FPFtoMPS(ball.fSpeed);
    Vector3 lift{};
    if (ball.fSpeed > 0)
    {
        const float spin = ball.fSpin / 60 * XMATH_PI_2 * 0.2f / speed;
        // The root is taken of the size and the sign put back, as a negative number has no real
        // root. Sixteen times the spin ratio only doubles the coefficient.
        const float coefficient = std::copysign(0.39f * std::sqrt(std::sqrt(std::abs(spin))), spin);
        const float factor = coefficient * 0.5f * 1.21f * 0.0375f;
        lift = factor * (speed * speed) * Normalized(glm::cross(ball.vSpinAxis, ball.vVelocity));
    }
    const float drag = ball.fSpeed <= kDragCrisis ? kSlowDrag : kFastDrag;
    return drag * (speed * speed) * Normalized(ball.vVelocity) + lift + Vector3(0, -kWeight, 0);
}
}

void BallPhys::SetPosition(Vector3 pos)
{
    vPosition = pos;
    vVelocity = {};
    iBounces = 0;
    fSpin = fSpeed = fSpeedXZ = 0;
    iBounced = false;
}

void BallPhys::Update()
{
    vVelPrevious = vVelocity;
    vVelocity = (vVelocity * FPFtoMPS(1) + ForceOn(*this) * kPerKilogram * kSecondsPerTick) * MPStoFPF(1);
    vPosition += vVelocity;
    fSpeedXZ = MagnitudeXZ(vVelocity);
    iHeading = VecToDir(vVelocity);

    iBounced = vPosition.y <= 0;
    if (iBounced)
    {
        Ball2_Bounce();
        qAngVel = glm::slerp(qAngVel, AngleAxis(fSpeed * 29, glm::cross({0, 1, 0}, Normalized(vVelocity))), 0.8f);
    }
    fSpeed = glm::length(vVelocity);

    if (fSpin < 0 && fSpeed < 0.85555553f)
        fSpin *= 0.90486f;
    fSpin *= 0.94686f;
    qOrientation = glm::normalize(qAngVel * qOrientation);
}

void BallPhys::Ball2_Bounce()
{
    // On the grass gravity adds about 0.009 feet a tick, well short of the 0.044 that makes a
    // landing hard, so the count climbs and the ball keeps rolling. A hard landing starts again at
    // 1.
    iBounces = vVelocity.y < kHardBounce ? 1 : iBounces + 1;
    vPosition.y = 0;
    if (iBounces > 1)
    {
        fSpin = 0;
        vVelocity *= kRollingFriction;
    }
    else
    {
        const float grip = fSpin * 0.00004f + fSurfaceFriction;
        vVelocity *= Vector3(grip, 1, grip);
    }
    vVelocity.y *= -fSurfaceBounce;
}

void BallPhys::SetSpinAxis(float zRot, float fspin)
{
    Vector3 across(std::sin(zRot), std::cos(zRot), 0);
    VecRotate(across, std::atan2(vVelocity.x, vVelocity.z));
    Vector3 axis = glm::cross(across, vVelocity);
    // With topspin on a ball that goes straight up, `across` and the velocity are parallel and
    // give no axis; this product gives a level one.
    if (glm::length(axis) == 0)
        axis = glm::cross({std::sin(zRot), 0, -std::cos(zRot)}, vVelocity);
    vSpinAxis = Normalized(axis);
    fSpin = fspin;
    qAngVel = AngleAxis(fspin * 0.1f, -vSpinAxis);
}
}
