#pragma once
// Plays one animation for one player, and tells how far it has carried and turned him in each tick.

#include "pitch/animation/anim_db.h"

namespace HVQEngine
{
class AnimCtrl
{
public:
    const Anim* pCur = nullptr;
    AnimState eState = AnimState::STAND;
    float fAnimTime = 0, fTimeToNext = 0; // 32 to a frame
    int iOpCode = 0;
    float fPosNorm = 0;
    float fBlendTime = 0; // the weight of the pose before
    int iFacingAtStart = 0;
    int iRotDelta = 0;
    int iRotAdjust = 0; // the turn that is still owed to line the animation up with its aim
    bool bFinished = false, bLooped = false;
    Vector3 vHand{};
    Vector2 vAnimVel{};
    Vector2 vAnimVel2{}; // the last tick's movement on the pitch, in feet
    std::uint32_t iAnimFlags = 0;
    Vector3 vPosS{};

    /// Unless forced, an animation of the same state goes on at the same proportion: a jog becomes a run in its stride.
    void StartAnim(const Anim& pNew, int iOriginalFacing, Vector3 vPos, bool forcestart);
    /// Returns his new facing.
    int Update2(float fSpeedScale, int iFaceCur);
    void FastForward(int iTime);
    static int OpcodeSeek(const Anim& pNew, int iFrames);
    /// Where it takes him in the next tick, played at this rate.
    Vector2 NextStep(float fSpeedScale) const;
    float TicksToContact(float fSpeedScale) const
    {
        return (static_cast<float>(pCur->iActionFrame * AnimDB::kTimePerFrame) - fAnimTime) /
               (fSpeedScale * AnimDB::kTimePerFrame / AnimDB::kTicksPerFrame);
    }
    bool HasReachedContact() const
    {
        return fAnimTime >= static_cast<float>(pCur->iActionFrame * AnimDB::kTimePerFrame);
    }

private:
    void ProcessOpcodes();
    int Advance(float time);
    Vector2 StepIn(float time) const;
};
}
