#pragma once
// The flight of a football: gravity, drag, the lift of its spin, and bounces. The real ball, its prediction and the
// tables all run this one step, so they agree to the bit.

#include "pitch/basics/umaths.h"

namespace HVQEngine
{
struct BallPhys
{
    static constexpr float fSurfaceFriction = 0.80783f, fSurfaceBounce = 0.7f;

    Vector3 vPosition{}, vVelocity{}, vVelPrevious{}; // height 0 is a ball that lies on the grass
    Vector3 vSpinAxis{};
    Quaternion qAngVel{1, 0, 0, 0}, qOrientation{1, 0, 0, 0};
    float fSpin = 0; // revolutions a minute
    /// As of the last update. Drag and lift go by it, so a strike that doesn't set it flies its first tick by the old
    /// one.
    float fSpeed = 0;
    float fSpeedXZ = 0;
    bool iBounced = false;
    int iBounces = 0; // soft ones in a row: from the second on the ball rolls
    int iHeading = 0;

    void Copy(const BallPhys& src) { *this = src; }
    void Reset() { *this = {}; }
    void SetPosition(Vector3 pos);
    void Update();
    void Ball2_Bounce();
    /// 0 is topspin; a quarter turn either way is pure curl. Takes the axis from the velocity that the ball has now.
    void SetSpinAxis(float zRot, float fspin);
};
}
