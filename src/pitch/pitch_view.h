#pragma once
// All that passes between the pitch and whoever shows it. Everything here is in metres.

#include "highlight/highlight.h"
#include "pitch/animation/anim_db.h"
#include "pitch/basics/pitch.h"

namespace HVQEngine
{
/// The bits of Match::GetFrameEvents that the pitch raises.
enum class FrameEvent : std::uint16_t {
    Goal = 1,
    GoalKick = 2,
    Kick = 16,
    Net = 32,
    Post = 64,
    AngryCrowd = 128,
    Pass = 2048,
    TalkAfterGoal = 4096,
};

enum class Commentary {
    CornerIntros,
    FreekickShotIntros,
    FreekickCrossIntros,
    PenaltyIntros,
    OpenPlayIntros,
    CrossTaken,
    ThroughPassLow,
    ThroughPassHigh,
    ShotAttempt,
    ShotLongAttempt,
    CrossAttempt,
    ShotScored,
    ShotMissed,
    ShotSaved,
    HeaderSaved,
};

/// A view reads `players` and `ball` after Match::UpdateVisual and answers the four requests. As it is, it shows
/// nothing.
class PitchView
{
public:
    static constexpr float feetToMeters = 0.3048f, metersToFeet = 1 / feetToMeters;
    static constexpr float kBallRadius = 0.125f;

    struct Pose
    {
        const Anim* anim = nullptr;
        float position = 0; // 0 to 1 through its clip
    };
    struct Figure
    {
        HighlightPlayer who; // slot 0 of a side is dressed as its goalkeeper
        bool hidden = false; // sent off
        Vector3 position{};
        float heading = 0; // degrees, from +z towards +x
        Pose primary, blend;
        float fBlend = 0; // the weight of `blend`, the pose that he is leaving
    };
    struct Ball
    {
        Vector3 position{}; // of its centre
        Quaternion rotation{1, 0, 0, 0};
        int heldBy = -1; // then it is drawn at this figure's right hand
    };

    std::array<Figure, kPlayerCount> players; // the home side first
    Ball ball;

    /// Set by the view. A live highlight lets the celebration run; a replay cuts it short.
    bool isLive = true;
    /// Set by the view as well: this kick decides the shoot-out, and the whole side celebrates.
    bool isLastKick = false;
    std::array<Vector3, 2> toTunnel{{{-20, 0, -53.5f}, {-20, 0, -57}}};

    virtual ~PitchView() = default;
    virtual void Play(Commentary, bool /*queue*/) {}
    virtual void SetFocusTeamEnd(int /*team*/, bool /*attacksBottom*/) {}
    /// The ball hits net 0, at the top end, or net 1. This alone is told in feet, and feet a tick.
    virtual void SetGoal(float /*amplitude*/, int /*net*/, Vector3 /*position*/, Vector3 /*velocity*/) {}
    /// Time for the celebration's camera, which follows this figure from this offset.
    virtual void FollowScorer(int /*figure*/, Vector3 /*targetOffset*/) {}
};
}
