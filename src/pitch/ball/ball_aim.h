#pragma once
// Dead balls: the direction, power and curl that a taker settles on before his run-up, and balls launched at a point.

#include "pitch/basics/umaths.h"

namespace HVQEngine
{
class HVQBall;
class HVQPlayer;

enum class EBallAim {
    None = 0,
    Corner_TL = 1,
    Corner_TR = 2,
    Corner_BL = 3,
    Corner_BR = 4,
    FreeKick_Indirect = 5,
    FreeKick_Direct = 6,
};

struct BallLaunch
{
    static constexpr float kTopspin = 2000;

    static void BALL_LaunchTo2(HVQBall& ball, Vector3 target, float speed);
    /// The direction in which a curled free kick must set off to arrive in `direction`; it also tunes `vertical`.
    static int ShotLookUp_Iterate(float height, float power, float attackDir, float& vertical, int direction);
};

struct BallAim
{
    static inline HVQPlayer* taker = nullptr;
    static inline EBallAim type = EBallAim::None;
    static inline int iAimDir = 0, iBallSwing = 0;
    static inline float fBallCursorPower = 0, fBallCursorPowerMax = 0, fBallCursorPowerMin = 0, fBallCursorVertical = 0;

    static void Init(Vector3 position, HVQPlayer* byWhom, EBallAim kind);
    static void SetUp();
    static void Launch();
};
}
