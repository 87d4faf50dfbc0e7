/*
 * Turns a few keys and a path into a movement that can be asked for any frame. The constructor
 * does the work in a fixed order: it sums the path into places, uses them to pin planted feet to
 * the grass, derives slopes from the corrected keys, and then replaces the slopes of the planted
 * feet. After that the const methods only read: PlaceAt and FacingAt give the root, and PoseAt
 * blends two keys and has the result solved into a pose.
 */
#include "tools/pitch/figure/movement.h"

#include <algorithm>
#include <bit>

namespace figure
{
namespace
{
/// The path's value at a frame, evenly between its entries.
template <class Value>
auto AlongPath(const std::vector<Pace>& path, float frame, Value value)
{
    // The path must be sorted and have at least one entry. Before the first and from the last
    // onwards the value is held. In between, the entry found lies strictly later than the frame,
    // so the division below is never by zero.
    const auto next = std::ranges::upper_bound(path, frame, {}, &Pace::frame);
    if (next == path.begin() || next == path.end())
        return value(next == path.end() ? path.back() : path.front());
    const Pace& last = next[-1];
    return glm::mix(value(last), value(*next), (frame - last.frame) / (next->frame - last.frame));
}

glm::vec3 VelocityOf(const Pace& pace)
{
    // Metres a frame, along the heading alone: where he looks plays no part, so he can move
    // sideways.
    return Turn{0, pace.heading}.Rotation() * glm::vec3(0, 0, pace.speed / kFramesPerSecond);
}

/// Flat at a turning point and never steep enough to overshoot, so a curve stays between its keys.
float GentleSlope(float before, float after) { return before * after <= 0 ? 0 : 2 * before * after / (before + after); }
}

Movement Mirrored(Movement movement)
{
    for (Key& key : movement.keys)
        key.stance = Mirrored(key.stance);
    for (Pace& pace : movement.path)
        pace = {pace.frame, pace.speed, -pace.heading, -pace.facing};
    return movement;
}

Motion::Motion(Movement movement) : _movement(std::move(movement)), _places(1, glm::vec3(0))
{
    // The velocity is taken in the middle of each frame, which is exact while it changes evenly:
    // from 0 to 4 in four frames the samples are 0.5, 1.5, 2.5 and 3.5, together 8. There is one
    // place more than there are frames.
    for (int frame = 0; frame < Frames(); ++frame)
        _places.push_back(_places.back() + AlongPath(_movement.path, frame + 0.5f, VelocityOf));
    PlantFeet(&Stance::left);
    PlantFeet(&Stance::right);
    FindSlopes();
    KeepPlanted(&Stance::left);
    KeepPlanted(&Stance::right);
}

glm::vec3 Motion::PlaceAt(float frame) const
{
    // Only the index is clamped, not the fraction, so a frame slightly outside continues the first
    // or last step. KeepPlanted needs this, as it looks a quarter of a frame past both ends.
    const int whole = std::clamp(static_cast<int>(frame), 0, Frames() - 1);
    return glm::mix(_places[whole], _places[whole + 1], frame - whole);
}

float Motion::FacingAt(float frame) const
{
    return AlongPath(_movement.path, frame, [](const Pace& pace) { return pace.facing; });
}

glm::vec3 Motion::OnGround(float frame, glm::vec3 point) const
{
    return PlaceAt(frame) + Turn{0, FacingAt(frame)}.Rotation() * point;
}

/// The same spot on the grass, seen from the root at another time.
Foot Motion::Carried(const Foot& foot, float from, float to) const
{
    // Out to the ground at one time and back to the root at the other. If he has gone 0.1 straight
    // ahead, a foot at z 0.26 is now at 0.16.
    const glm::vec3 spot = Turn{0, -FacingAt(to)}.Rotation() * (OnGround(from, {foot.x, foot.y, foot.z}) - PlaceAt(to));
    return {spot.x, spot.y, spot.z, {foot.turn.pitch, foot.turn.yaw + FacingAt(from) - FacingAt(to), foot.turn.roll}};
}

void Motion::PlantFeet(Foot Stance::*side)
{
    std::vector<Key>& keys = _movement.keys;
    const auto plant = [&](std::size_t i, int with) {
        Foot& foot = keys[i].stance.*side;
        if (foot.plantedWith != with)
            return;
        // Throws if the first key leans on an earlier one or the last on a later one.
        const Key& anchor = keys.at(i + with);
        const Foot spot = Carried(anchor.stance.*side, anchor.frame, keys[i].frame);
        // Place, yaw and roll come from the anchor; the pitch remains the key's own, so the heel
        // can lift while the foot stays.
        foot = {spot.x, spot.y, spot.z, {foot.turn.pitch, spot.turn.yaw, spot.turn.roll}, foot.plantedWith};
    };
    // Forwards for feet held from the key before, then backwards for those held from the key
    // after. That way an anchor is already settled when its neighbour copies it, and a foot can
    // stay through several keys.
    for (std::size_t i = 0; i < keys.size(); ++i)
        plant(i, -1);
    for (std::size_t i = keys.size(); i-- > 0;)
        plant(i, 1);
}

void Motion::FindSlopes()
{
    // Needs at least two keys, with rising frames.
    const std::vector<Key>& keys = _movement.keys;
    const std::size_t last = keys.size() - 1;
    const auto rise = [&](std::size_t segment, std::size_t channel) {
        const Key &from = keys[segment], &to = keys[segment + 1];
        return (std::bit_cast<Channels>(to.stance)[channel] - std::bit_cast<Channels>(from.stance)[channel]) /
               (to.frame - from.frame);
    };
    for (std::size_t i = 0; i <= last; ++i)
    {
        // At the ends a loop looks across the seam to the segment on the other side. Otherwise the
        // one neighbouring segment is used twice, which yields its own slope.
        const std::size_t before = i > 0     ? i - 1
                                   : Loops() ? last - 1
                                             : 0,
                          after = i < last  ? i
                                  : Loops() ? 0
                                            : last - 1;
        Channels slopes;
        // Rises of 2 and 6 give a slope of 3, nearer to the gentler one; 4 and -1 give 0.
        for (std::size_t channel = 0; channel < slopes.size(); ++channel)
            slopes[channel] = GentleSlope(rise(before, channel), rise(after, channel));
        _slopes.push_back(std::bit_cast<Stance>(slopes));
    }
}

/// A planted foot goes backwards exactly as fast as he goes forwards.
void Motion::KeepPlanted(Foot Stance::*side)
{
    constexpr float kMoment = 0.25f;
    const std::vector<Key>& keys = _movement.keys;
    for (std::size_t i = 0; i < keys.size(); ++i)
    {
        const Foot& foot = keys[i].stance.*side;
        // An anchor is not marked itself, but is held just the same if a neighbour leans on it.
        const bool isHeld = (i > 0 && (keys[i - 1].stance.*side).plantedWith > 0) ||
                            (i + 1 < keys.size() && (keys[i + 1].stance.*side).plantedWith < 0);
        if (foot.plantedWith == 0 && !isHeld)
            continue;
        // The slope is measured a quarter of a frame to either side, with the foot fixed to the
        // ground. Height and pitch keep the slopes they had.
        const Foot sooner = Carried(foot, keys[i].frame, keys[i].frame - kMoment),
                   later = Carried(foot, keys[i].frame, keys[i].frame + kMoment);
        Foot& slope = _slopes[i].*side;
        slope.x = (later.x - sooner.x) / (2 * kMoment);
        slope.z = (later.z - sooner.z) / (2 * kMoment);
        slope.turn.yaw = (later.turn.yaw - sooner.turn.yaw) / (2 * kMoment);
    }
    // The last key of a loop is the first one again, and unequal slopes would show as a jerk at
    // the seam.
    if (Loops())
        _slopes.back().*side = _slopes.front().*side;
}

Pose Motion::PoseAt(float frame) const
{
    const std::vector<Key>& keys = _movement.keys;
    // The first and last keys are left out of the search, so there is always a key on both sides.
    // Frames outside the clip hold its first or last stance.
    const auto next = std::ranges::upper_bound(keys.begin() + 1, keys.end() - 1, frame, {}, &Key::frame) - keys.begin();
    const float span = keys[next].frame - keys[next - 1].frame,
                t = std::clamp((frame - keys[next - 1].frame) / span, 0.0f, 1.0f);
    const auto from = std::bit_cast<Channels>(keys[next - 1].stance), to = std::bit_cast<Channels>(keys[next].stance);
    const auto leaving = std::bit_cast<Channels>(_slopes[next - 1]), arriving = std::bit_cast<Channels>(_slopes[next]);
    Channels now;
    // A cubic curve that meets both keys with their slopes, which are per frame and so are scaled
    // by the span. With both slopes zero, a quarter of the time covers about 0.16 of the way, and
    // half covers half.
    for (std::size_t i = 0; i < now.size(); ++i)
        now[i] = glm::mix(from[i], to[i], t * t * (3 - 2 * t)) +
                 span * t * (1 - t) * (leaving[i] * (1 - t) - arriving[i] * t);
    return Solve(std::bit_cast<Stance>(now));
}
}
