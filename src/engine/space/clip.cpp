/*
 * Poses a tree of objects from keyed tracks. A Rig notes the objects by name once, when it is
 * made; Pose looks up a track's object there, takes the keys on either side of the moment and
 * blends them into its place.
 */
#include "engine/space/clip.h"

#include <algorithm>

namespace space
{
float Clip::Seconds() const
{
    float seconds = 0;
    for (const Track& track : tracks)
        if (!track.times.empty())
            seconds = std::max(seconds, track.times.back());
    return seconds;
}

Rig::Rig(Object& root)
{
    // Where a name occurs twice, the object met first keeps it.
    root.ForEach([this](Object& object) { _named.try_emplace(object.name, &object); });
}

void Rig::Pose(const Clip& clip, float position, float weight)
{
    const float now = position * clip.Seconds();
    for (const Clip::Track& track : clip.tracks)
    {
        const auto named = _named.find(track.object);
        if (named == _named.end() || track.times.empty())
            continue;
        // With times 0, 1, 2 and now at 1.5, passed is 2, from 1, to 2 and share 0.5. Outside the
        // keys from and to are equal, and share is 0.
        const std::size_t passed = std::ranges::upper_bound(track.times, now) - track.times.begin();
        const std::size_t from = passed > 0 ? passed - 1 : 0, to = std::min(passed, track.times.size() - 1);
        const float span = track.times[to] - track.times[from];
        const float share = span > 0 ? (now - track.times[from]) / span : 0;

        Place& place = named->second->place;
        if (!track.positions.empty())
            place.position =
                glm::mix(place.position, glm::mix(track.positions[from], track.positions[to], share), weight);
        if (!track.rotations.empty())
        {
            const glm::quat turn = glm::slerp(track.rotations[from], track.rotations[to], share);
            place.rotation = glm::normalize(weight < 1 ? glm::slerp(place.rotation, turn, weight) : turn);
        }
    }
}
}
