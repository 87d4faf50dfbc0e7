/*
 * Holds the whole state of the ball, shared by the code that strikes it and the code that moves
 * it. The place and speed in pBallPhys are what counts; Locate derives iZone, eBallHeight and
 * zPosRounded from the place. A strike sets speed and spin, and the following calls of Update
 * carry it out.
 */
#pragma once
// The match ball: who has it, whether it is in the net, and every way of striking it.

#include "pitch/ball/ball_phys.h"
#include "pitch/match/referee.h"

#include <optional>

namespace HVQEngine
{
class HVQPlayer;

enum class EBallAction { NONE = 0, DRIBBLE = 1, PASS = 2, KICK = 3, CROSS = 4, DEFLECT = 5, HEADER = 6 };

class HVQBall
{
public:
    enum class EStatus { LOOSE = 0, POSSESSION = 1 };
    // The numbers run against the height: the higher the value, the lower the ball.
    enum class EBallHeight {
        BHEIGHT_TOOHIGH = 0,
        BHEIGHT_HEADER = 1,
        BHEIGHT_HEAD = 2,
        BHEIGHT_CHESTCONTROL = 3,
        BHEIGHT_OKCONTROL = 4,
        BHEIGHT_FLOOR = 5,
    };
    /// Feet for each unit of an animation's hands.
    static constexpr float fff = 0.42f;

    EStatus iStatus = EStatus::LOOSE;
    EBallHeight eBallHeight = EBallHeight::BHEIGHT_FLOOR;
    BallPhys pBallPhys{.vPosition = {0, 10, 0}};
    // Where the ball was before the latest Update; the net needs it to know through which side the
    // ball came.
    Vector3 vPrevPos{};
    float zPosRounded = 0; // to four yards, so that the lines of a side don't follow every roll
    int iZone = 0;
    bool bInGoal = false, bInGoalPrev = false;
    bool bHeld = false; // by the last to touch it
    // Update counts iKicked down and stops at 0. Kick2 leaves its heading in iKickedDir.
    int iKicked = 0, iKickedDir = 0;
    int iTicksSinceTouch = 0;
    // Fill it in before SendToTarget, which takes its aim from here.
    Vector3 vPassTarget{};

    // ball/hvq_ball.cpp
    void Reset();
    void SetPosition(Vector3 v);
    void SetPosition(Vector3 v, float y) { SetPosition({v.x, y, v.z}); }
    int DirToBall(Vector3 p) const { return GetDirTo(p, pBallPhys.vPosition); }
    int DirFromBall(Vector3 p) const { return GetDirTo(pBallPhys.vPosition, p); }
    static EBallHeight GetBallHeight(float h);
    void Update();
    void UpdateVisual() const;
    void Ball2_GoalCollision();
    std::optional<RefAward> CheckGoals() const;

    // ball/passes.cpp
    void Kick2(HVQPlayer& player, int ticks, int heading);
    void Pass(HVQPlayer& passer);
    void Pass_AtTarget(HVQPlayer& passer);
    void Pass_AtHigh(HVQPlayer& passer, bool lead);
    void Ball_GoalyKick(HVQPlayer& keeper);
    static Vector3 Ball_PassGetTarget(const HVQPlayer& passer, HVQPlayer& receiver, bool safe);
    // Unlike the static one above, it writes through `lead` at once, so the pointer must not be
    // null.
    Vector3 Ball_PassGetTarget(const HVQPlayer& passer, HVQPlayer& receiver, int* lead) const;

    // ball/crosses.cpp
    void Cross(HVQPlayer& crosser, int reverseCurl);
    void Ball_IntoBox(HVQPlayer& player);

    // ball/shots.cpp
    void Shoot(HVQPlayer& shooter, int direction, bool isHeader);
    void Ball_LongShot(HVQPlayer& shooter, int direction, int curl);
    int Ball_ShootLongAim(HVQPlayer& shooter, int direction, int curl) const;

private:
    void Locate();
    void GoIntoHands(const HVQPlayer& holder);
    void HitNet() const;
    void BounceOffNet();
    void HoldInNet();
    // `speedFor` is a plain function pointer, so a lambda passed here can't capture anything.
    void SendToTarget(float rise, float (*speedFor)(float distance));
    void ReportPass(HVQPlayer& passer);
    int CurlOf(const HVQPlayer& crosser, int reverseCurl) const;
    float SwingIn(int curl, float run, float rise);
    // It draws chance, so a second call for the same shot may aim elsewhere; call it once and keep
    // the result.
    static Vector3 AimShot(const HVQPlayer& shooter);
    void Curl(HVQPlayer& shooter, Vector3 aim, float speed);
    void Elevate(Vector3 aim, float speed, bool isHeader);
    // Expects vVelocity to be a level direction of length 1, and turns it into a real velocity.
    void ApplyAngToNormalised(float rad, float speed);
};
}
