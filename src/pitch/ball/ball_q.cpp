/*
 * Flies copies of the ball ahead of time and keeps them in a ring, where state 0 is now. Reset
 * starts again from the real ball and is needed whenever something changes its course. Step drops
 * the oldest state as a tick goes by, and Update adds new ones at the far end.
 */
#include "pitch/ball/ball_q.h"

namespace HVQEngine
{
namespace
{
constexpr int kMostStates = BallQ::QLEN - 1;
}

void BallQ::Reset()
{
    iBallQPos = iCurrentQ = iHHNextWrite = iHHNextRead = 0;
    iQLen = 1;
    tBallQ[0] = _ball;
    tHeadHeight = {};
    Update(kStatesPerTick);
}

void BallQ::Step()
{
    --iQLen;
    iCurrentQ = (iCurrentQ + 1) % QLEN;
    // Stops at -1, which marks a record as past or empty.
    for (TBallPredict2& record : tHeadHeight)
        record.iTime -= record.iTime >= 0;
}

void BallQ::Update(int n)
{
    const int records = static_cast<int>(tHeadHeight.size());
    for (; n > 0 && iQLen < kMostStates; --n, ++iQLen)
    {
        const BallPhys& before = tBallQ[iBallQPos];
        iBallQPos = (iBallQPos + 1) % QLEN;
        BallPhys& next = tBallQ[iBallQPos] = before;
        next.Update();
        if (before.vPosition.y > kHeadHeight && next.vVelocity.y < 0 && next.vPosition.y < kHeadHeight)
        {
            // `iQLen` has not grown yet, so it is the very index of `next`, in ticks from now.
            tHeadHeight[iHHNextWrite] = {iQLen, next.vPosition};
            iHHNextWrite = (iHHNextWrite + 1) % records;
        }
    }
    if (const int next = (iHHNextRead + 1) % records; GetHeadHeight().iTime <= 0 && tHeadHeight[next].iTime >= 0)
        iHHNextRead = next;
}

const BallPhys& BallQ::IterateTime(int t)
{
    // With 6 states, asking for tick 20 flies 15 more, which makes 21. When the ring is full the
    // last state answers instead.
    if (t >= iQLen)
        Update(t - iQLen + 1);
    return Read(std::min(t, iQLen - 1));
}

BallPhys BallQ::Ball2_GetBallPhysAtTime(int t) const
{
    if (t < iQLen)
        return Read(std::max(t, 0));
    const BallPhys& last = Read(iQLen - 1);
    const float k = static_cast<float>(t - iQLen);
    BallPhys guess;
    guess.vPosition = last.vPosition + k * last.vVelocity - Vector3(0, GRAVITY / 2 * (k * k), 0);
    guess.vVelocity = last.vVelocity - Vector3(0, GRAVITY * k, 0);
    return guess;
}

int BallQ::BallQ_ScanForNextHeight(float h)
{
    int time = GetHeadHeight().iTime;
    while (time >= 0 && time < kMostStates - 1 && IterateTime(time).vPosition.y > h)
        ++time;
    return time;
}

std::optional<TBallPredict2> BallQ::BallQ2_SearchForCrossZ(float z) const
{
    const float way = _ball.vPosition.z < z ? 1 : -1;
    const auto hasCrossed = [&](int time) { return (Read(time).vPosition.z - z) * way >= 0; };
    // The last state must lie beyond `z`, or the loop below would have no end.
    if (_ball.vVelocity.z * way < 0.003f || !hasCrossed(iQLen - 1))
        return std::nullopt;
    int time = 0;
    while (!hasCrossed(time))
        ++time;
    return Answer(time, time);
}
}
