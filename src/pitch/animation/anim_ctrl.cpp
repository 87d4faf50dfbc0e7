/*
 * Steps an animation through its command words and turns them into movement and turning for each
 * tick. StartAnim chooses the frame to begin at and runs a zero-length Update2, which carries out
 * the commands found there. Later Update2 calls cut the tick at frame boundaries: Advance plays
 * each stretch, and ProcessOpcodes reads the commands in between. iOpCode counts words from the
 * entry's own offset.
 */
#include "pitch/animation/anim_ctrl.h"

namespace HVQEngine
{
namespace
{
using Opcode = AnimDB::EOPCODE;

constexpr float kTimePerTick = 16, kFramesPerTime = 0.03125f;
}

void AnimCtrl::StartAnim(const Anim& pNew, int iOriginalFacing, Vector3 vPos, bool forcestart)
{
    // Needs the old fAnimTime and pCur, so it comes before both are overwritten. Half-way through
    // 640 units, a new length of 512 gives 0.5 * 512 / 32 = frame 8, and fAnimTime becomes 256.
    const bool goesOn = pCur && pCur->iState == pNew.iState && !forcestart;
    const int frame = goesOn ? Truncate(fAnimTime / pCur->iLength * pNew.iLength * kFramesPerTime) : 0;
    vAnimVel = {};
    bFinished = false;
    vPosS = vPos;
    iFacingAtStart = iOriginalFacing;
    fTimeToNext = 0;
    fAnimTime = static_cast<float>(frame * AnimDB::kTimePerFrame);
    iOpCode = goesOn ? OpcodeSeek(pNew, frame + 1) : 0;
    pCur = &pNew;
    Update2(0, 0);

    // These follow Update2, which takes 0.1 off fBlendTime and may set flags.
    bFinished = bLooped = false;
    fBlendTime = 1;
    iAnimFlags = 0;
    eState = pNew.iState;
}

int AnimCtrl::Update2(float fSpeedScale, int iFaceCur)
{
    if (bFinished)
        return iFaceCur;
    vAnimVel2 = {};
    float time = fSpeedScale * kTimePerTick;
    // With 32 units to the boundary and a scale of 3, the tick's 48 units split: 32 at the old
    // velocity, then the commands, then 16 at the new one.
    while (fTimeToNext <= time && !bFinished)
    {
        iFaceCur += Advance(fTimeToNext);
        time -= fTimeToNext;
        ProcessOpcodes();
        fTimeToNext = AnimDB::kTimePerFrame;
    }
    fTimeToNext -= time;
    iFaceCur += Advance(time);
    fPosNorm = std::min(fAnimTime / pCur->iLength, 1.0f);
    fBlendTime = std::max(fBlendTime - 0.1f, 0.0f);
    return iFaceCur;
}

/// Plays a stretch within one frame, and returns its turn.
int AnimCtrl::Advance(float time)
{
    vAnimVel2 += StepIn(time);
    fAnimTime += time;
    return Truncate(time * iRotDelta * 0.5f);
}

Vector2 AnimCtrl::StepIn(float time) const
{
    Vector2 move = vAnimVel * (time * kFramesPerTime);
    // The path keeps to the facing he started with, so turning on the way doesn't bend it.
    Vec2Rotate(move, iFacingAtStart);
    return move * AnimDB::kFeetPerUnit;
}

Vector2 AnimCtrl::NextStep(float fSpeedScale) const { return StepIn(fSpeedScale * kTimePerTick); }

void AnimCtrl::ProcessOpcodes()
{
    const auto word = [this] { return AnimDB::GetOpcode(pCur->iOPCodeOffset + iOpCode++); };
    // Words are unsigned, so negative numbers come wrapped: 65472 is -64, a velocity of -1.
    const auto number = [&] { return static_cast<std::int16_t>(word()); };
    for (;;)
        switch (static_cast<Opcode>(word()))
        {
        case Opcode::EOFrame:
            bLooped = false;
            return;
        case Opcode::EOAnim:
            if (!(pCur->iFlags & AnimDB::ANIMFLAG_LOOP))
            {
                iRotDelta = 0;
                bFinished = true;
                fAnimTime = static_cast<float>(pCur->iLength);
                return;
            }
            iOpCode = 0;
            bLooped = true;
            fAnimTime -= static_cast<float>(pCur->iLength);
            break;
        case Opcode::SetFlag:
            iAnimFlags |= 1u << word() % 32;
            break;
        case Opcode::ClearFlag:
            iAnimFlags &= ~(1u << word() % 32);
            break;
        case Opcode::Rotation:
            iRotDelta = number();
            break;
        case Opcode::Velocity:
            for (int axis = 0; axis < 2; ++axis)
                vAnimVel[axis] = number() / 64.0f;
            break;
        case Opcode::SetHands:
            for (int axis = 0; axis < 3; ++axis)
                vHand[axis] = number() / 16.0f;
            break;
        }
}

int AnimCtrl::OpcodeSeek(const Anim& pNew, int iFrames)
{
    int at = 0;
    while (iFrames > 0)
    {
        const auto code = static_cast<Opcode>(AnimDB::GetOpcode(pNew.iOPCodeOffset + at));
        // Operands are stepped over unread, since one of 0 would pass for EOFrame.
        at = code == Opcode::EOAnim ? 0 : at + 1 + AnimDB::OperandsOf(code);
        iFrames -= code == Opcode::EOFrame;
    }
    return at;
}

void AnimCtrl::FastForward(int iTime)
{
    const int frames = iTime / AnimDB::kTicksPerFrame;
    // Counted from the animation's beginning, not from the current frame. 7 ticks make 3 frames.
    iOpCode = OpcodeSeek(*pCur, frames + 1);
    fAnimTime += static_cast<float>(frames * AnimDB::kTimePerFrame);
}
}
