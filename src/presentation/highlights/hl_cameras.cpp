/*
 * Works out where the camera of a highlight stands, what it looks at and how wide it sees.
 * UpdateCamera comes first in a frame: it eases the followed point and parts of the play towards
 * their latest values. LensFor then passes these through Aim to the current camera's rule and lets
 * Framing fit the result to the picture. The table of cameras ties a mode to its rule, easing and
 * kind of framing, so a new mode needs a row there. Places are in metres.
 */
#include "presentation/highlights/hl_cameras.h"

#include "pitch/pitch_view.h"

#include <algorithm>
#include <utility>

namespace
{
using glm::vec3;

constexpr float kFoV = HLCameras::defaultCameraFoV;
constexpr vec3 kUsersManager{36, 0, -5.6f};

/// What a camera's rule may ask.
struct Sighting
{
    vec3 p;    // what is followed
    vec3 key;  // the man who finishes the move
    float s;   // the end that he attacks
    vec3 tv;   // the ground's gantry
    vec3 side; // from a scorer to his camera
    // An angle in radians that grows with time, read only by the two stadium cameras. At 0.07 a
    // second a full turn takes about 90 seconds.
    float swing;
};

Lens CamTVStandard(const Sighting& at)
{
    const vec3 p = at.p;
    // The camera slides along the touchline by a quarter of the ball's way, and the view widens as
    // the ball comes nearer: 41 degrees at x = 20, 25 at x = -20.
    return {{at.tv.x, at.tv.y, 0.25f * p.z}, {0.8f * p.x, 0.5f * p.y, p.z}, kFoV + 0.4f * p.x};
}

Lens CamTVAlt1(const Sighting& at)
{
    const vec3 p = at.p;
    return {{40, 23.8f, 0.6f * p.z}, {0.7f * p.x, 0.5f * p.y, p.z}, kFoV + 2 + 0.3f * p.x};
}

Lens CamTVAlt2(const Sighting& at)
{
    const vec3 p = at.p;
    return {{20, 14, 0.01f * p.z}, {p.x, 0.15f * p.y, p.z}, kFoV + 0.3f * p.x};
}

Lens CamTopDown(const Sighting& at)
{
    // The end attacked decides which way is forward: at z = 10 with s = 1 the camera stands at -5
    // and looks at 15, with s = -1 it stands at 25 and looks at 5.
    const float along = at.p.z - 0.2f * std::max(at.p.z - 20, 0.0f);
    return {{0.7f * at.p.x, 19, along - 15 * at.s}, {0.8f * at.p.x, 0, along + 5 * at.s}, kFoV + 30};
}

Lens CamTopDown_LP(const Sighting& at)
{
    // Beyond 45 the camera follows only a fifth of the way, so z = 50 counts as 46.
    const float along = at.p.z - 0.8f * (at.p.z - std::clamp(at.p.z, -45.0f, 45.0f));
    return {{0.7f * at.p.x, 30, along - 10}, {0.3f * at.p.x, 0, along + 5}, kFoV + 20, space::kAhead};
}

Lens CamTV_LP(const Sighting& at)
{
    const vec3 p = at.p;
    // Near the goal lines the camera stops following: from z = 47 on it stays at 51.7.
    const float along = std::clamp(p.z, -47.0f, 47.0f);
    return {{37.6f, 18.2f, 1.1f * along},
            {0.68f * (std::max(p.x, 0.0f) + 5), 0.15f * p.y, 1.05f * along},
            kFoV + 12 + 0.1f * p.x};
}

Lens CamTVAboveGoal(const Sighting& at)
{
    return {{0.2f * at.p.x, 10, 66 * at.s}, {0.75f * at.p.x, 0.5f * at.p.y + 5, at.p.z}, 40};
}

/// A step aside, or the goalkeeper would hide a penalty.
Lens CamTVBehindGoal(const Sighting& at)
{
    return {{2.2f - 0.2f * at.p.x, 2.3f, 58 * at.s}, {0.55f * at.p.x, 0.125f * at.p.y + 0.25f, at.p.z}, 70};
}

/// Ten metres behind him on his line to the goal; while the ball is still further back, behind that. Behind the boards
/// it would stand among the crowd.
Lens CamBehindShooter(const Sighting& at)
{
    using namespace HVQEngine;
    // Pitch reckons in feet, so the place is converted for the clamp and back again. Before that,
    // with the shooter at z = 30 facing a goal at 56, a ball at 15 puts the camera at 5, and a
    // ball already past him leaves it at 20.
    constexpr float kBeyondTheLines = Pitch::kSurround - YARDS(0.5f);
    const vec3 toGoal = Normalized({-at.key.x, 0, 56 * at.s - at.key.z});
    const vec3 place = at.key - toGoal * (10 + std::max(glm::dot(at.key - at.p, toGoal), 0.0f));
    const vec3 free = Pitch::Inside(place * PitchView::metersToFeet, -kBeyondTheLines) * PitchView::feetToMeters;
    return {{free.x, 4, free.z}, {at.p.x, 0.5f * at.p.y, at.p.z}, 32};
}

Lens CamManager(const Sighting&) { return {{30.15f, 3.84f, -6.34f}, kUsersManager + vec3(0, 1.5f, 0), 11}; }
Lens CamManagerFront(const Sighting&) { return {{27.55f, 3.77f, -6.3f}, kUsersManager + vec3(0, 1.3f, 0), 12}; }
Lens CamStadiumPan(const Sighting& at) { return {{-38, 1.7f, 0}, {62, 15.7f, 50 * std::sin(at.swing)}, 35}; }

Lens CamStadiumIntro(const Sighting& at)
{
    // The camera circles the ground at a radius of 90 and looks slightly past the centre to the
    // far side.
    const float across = std::sin(at.swing), along = std::cos(at.swing);
    return {{-90 * across, 100.5f, -90 * along}, {15 * across, 0, 20 * along}, 35};
}

Lens CamCelebration(const Sighting& at)
{
    // The height is fixed, so a leap or a slide of the scorer doesn't rock the camera.
    const vec3 chest{at.p.x, 1.2f, at.p.z};
    return {chest + at.side, chest, 55};
}

enum class Subject { Play, Manager, Ground };

struct CameraRow
{
    ECamModes mode;
    Lens (*aim)(const Sighting&);
    float easing; // the share of the way that it catches up in a tick
    Subject subject;
    // Zero where the subject isn't the play, since only Framing::Action is given this share.
    float manShare; // of the height of a picture, which the man on the ball should fill
};

// clang-format off
constexpr CameraRow kCameraRows[] = {
    {ECamModes::TV_STANDARD,    CamTVStandard,    0.1f, Subject::Play,    0.12f},
    {ECamModes::TV_ALT,         CamTVAlt1,        0.1f, Subject::Play,    0.12f},
    {ECamModes::TV_ALT2,        CamTVAlt2,        0.1f, Subject::Play,    0.12f},
    {ECamModes::TOPDOWN,        CamTopDown,       0.1f, Subject::Play,    0.14f},
    {ECamModes::TOPDOWN_LP,     CamTopDown_LP,    0.1f, Subject::Play,    0.15f},
    {ECamModes::SIDE_LP,        CamTV_LP,         0.1f, Subject::Play,    0.12f},
    {ECamModes::ABOVEGOAL,      CamTVAboveGoal,   0.2f, Subject::Play,    0.12f},
    {ECamModes::BEHINDGOAL,     CamTVBehindGoal,  0.1f, Subject::Play,    0.10f},
    {ECamModes::SHOOTER_BEHIND, CamBehindShooter, 0.2f, Subject::Play,    0.12f},
    {ECamModes::MANAGERSIDE,    CamManager,       0.2f, Subject::Manager, 0},
    {ECamModes::MANAGERFRONT,   CamManagerFront,  0.2f, Subject::Manager, 0},
    {ECamModes::STADIUMPAN,     CamStadiumPan,    0.6f, Subject::Ground,  0},
    {ECamModes::STADIUMINTRO,   CamStadiumIntro,  1,    Subject::Ground,  0},
    {ECamModes::CELEBRATION,    CamCelebration,   0.2f, Subject::Play,    0.42f},
};
// clang-format on

const CameraRow& RowOf(ECamModes mode)
{
    // A mode without a row gets the standard camera, and CameraSetType stores the mode of the row
    // found.
    const auto row = std::ranges::find(kCameraRows, mode, &CameraRow::mode);
    return row == std::end(kCameraRows) ? kCameraRows[0] : *row;
}

template <class Value>
void EaseTowards(Value& value, Value goal, float shareOfATick, float ticks)
{
    // The power makes the pace independent of the frame rate: at a share of 0.1, one step of two
    // ticks leaves 0.81 of the gap, just as two steps of one do. Zero ticks change nothing.
    value = glm::mix(goal, value, std::pow(1 - shareOfATick, ticks));
}
}

void HLCameras::CameraSetType(ECamModes mode, bool bFastCut)
{
    iCamMode = RowOf(mode).mode;
    // This overwrites an instant change asked for earlier by SetTargetObject, which can itself
    // only add one. The later call of the two therefore matters.
    bSkipTending = bFastCut;
}

void HLCameras::SetTargetObject(const vec3* targetObj, bool setInstant)
{
    // Only the address is kept, so the target must outlive its use here. Null means that nobody is
    // followed.
    camTargetObject = targetObj;
    bSkipTending = bSkipTending || setInstant;
}

void HLCameras::UpdateCamera(const Play& play, float ticks)
{
    constexpr float kEasingOfTheZoom = 0.035f;
    const vec3 target = camTargetObject ? *camTargetObject : vec3();
    _seconds += ticks / 60;
    // A cut lasts for one update. It is also the only moment when the end attacked and the
    // celebration flag are taken over; the easing below leaves them alone, so a change to either
    // needs a fast cut to show.
    if (std::exchange(bSkipTending, false))
    {
        _followed = target;
        _play = play;
    }
    const float easing = RowOf(iCamMode).easing;
    EaseTowards(_followed, target, easing, ticks);
    EaseTowards(_play.keyPlayer, play.keyPlayer, easing, ticks);
    EaseTowards(_play.destination, play.destination, kEasingOfTheZoom, ticks);
    EaseTowards(_play.overview, play.overview, kEasingOfTheZoom, ticks);
}

Lens HLCameras::Aim() const
{
    constexpr float kRadiansASecond = 0.07f;
    // The values go in by position, and four of them are vectors, so their order must match
    // Sighting.
    return RowOf(iCamMode).aim(
        {_followed, _play.keyPlayer, _play.fZMulti, tvCamPos, vCamTargOffset, kRadiansASecond * _seconds});
}

Lens HLCameras::LensFor(float aspect) const
{
    constexpr float kShareOfAScorer = 0.24f;
    const CameraRow& row = RowOf(iCamMode);
    Lens lens = Aim();
    // Without a target even a camera of the play is framed as scenery, as when the players walk
    // off.
    if (row.subject == Subject::Ground || !camTargetObject)
        return Framing::Scenery(lens, aspect);
    if (row.subject == Subject::Manager)
        return Framing::Portrait(lens, aspect);
    // In open play the goal is in sight from behind the shooter anyway, and it is he who would drop out of the picture.
    const vec3 company = iCamMode == ECamModes::SHOOTER_BEHIND
                             ? glm::mix(_play.keyPlayer, _play.destination, _play.overview)
                             : _play.destination;
    const auto destination = _play.isCelebrating ? std::nullopt : std::optional(company);
    // The framing gets both the true place of the target and the eased one that lags behind it.
    Framing::Subject subject{.ball = *camTargetObject,
                             .followed = _followed,
                             .destination = destination,
                             .manShare = row.manShare,
                             .overview = _play.overview};
    // The celebration camera has its own larger share in the table; the others go up to 0.24 while
    // a scorer is followed.
    if (_play.isCelebrating && iCamMode != ECamModes::CELEBRATION)
    {
        subject.manShare = kShareOfAScorer;
        subject.pull = 1;
    }
    return Framing::Action(lens, aspect, subject);
}
