#pragma once
// Dead balls: the direction, power and curl that a taker settles on before his run-up, and balls launched at a point.

#include "pitch/basics/umaths.h"

namespace HVQEngine
{
class HVQBall;
class HVQPlayer;

enum class EBallAim {
    None = 0,
    Throw_Left = 1,
    Throw_Right = 2,
    Corner_TL = 3,
    Corner_TR = 4,
    Corner_BL = 5,
    Corner_BR = 6,
    FreeKick_Indirect = 7,
    FreeKick_Direct = 8,
};

struct BallLaunch
{
    static constexpr float kTopspin = 2000;

    static void BALL_LaunchTo(HVQBall& ball, Vector3 target, float speed);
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
