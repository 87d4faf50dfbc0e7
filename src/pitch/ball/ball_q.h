#pragma once
// Where the ball will be if nobody touches it. A copy flies ahead of it, five ticks further in every tick.

#include "pitch/ball/ball_phys.h"

#include <optional>

namespace HVQEngine
{
struct TBallPredict2
{
    int iTime = -1; // ticks from now; -1 for nothing
    Vector3 vPos{};
};

class BallQ
{
public:
    static constexpr int QLEN = 512, kStatesPerTick = 5;
    static constexpr float GRAVITY = 0.008938f;
    static constexpr float kHeadHeight = YARDS(2.3f);

    int iQLen = 0;

    explicit BallQ(const BallPhys& ball) : _ball(ball) { Init(); }
    void Init() { Reset(); }
    void Reset();
    void Step();
    void Update(int n);

    const BallPhys& Read(int t) const { return tBallQ[(t + iCurrentQ) & (QLEN - 1)]; }
    /// Flies on as far as it has to.
    const BallPhys& IterateTime(int t);
    /// Beyond what has been flown, a guess without drag or bounce.
    BallPhys Ball2_GetBallPhysAtTime(int t) const;
    /// When the ball next drops through head height.
    const TBallPredict2& GetHeadHeight() const { return tHeadHeight[iHHNextRead]; }
    int BallQ_ScanForNextHeight(float h);
    std::optional<TBallPredict2> BallQ2_SearchForCrossZ(float z) const;

private:
    TBallPredict2 Answer(int time, int state) const { return {time, Read(state).vPosition}; }

    const BallPhys& _ball;
    std::array<BallPhys, QLEN> tBallQ;
    int iCurrentQ = 0, iBallQPos = 0;
    std::array<TBallPredict2, 4> tHeadHeight;
    int iHHNextWrite = 0, iHHNextRead = 0;
};
}
