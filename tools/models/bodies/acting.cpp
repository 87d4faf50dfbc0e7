#include "tools/models/bodies/acting.h"

#include <algorithm>
#include <bit>

namespace bodies
{
namespace
{
constexpr float kSamplesPerSecond = 20;
/// The head leads a gesture, and wrist and fingers trail it.
constexpr float kHeadLeads = 0.06f, kWristTrails = 0.07f;

Beat BeatAt(const std::vector<Beat>& beats, float seconds)
{
    using Channels = std::array<float, sizeof(Beat) / sizeof(float)>;
    const auto next = std::ranges::upper_bound(beats.begin() + 1, beats.end() - 1, seconds, {}, &Beat::seconds);
    const float share = glm::smoothstep(next[-1].seconds, next->seconds, seconds);
    auto now = std::bit_cast<Channels>(next[-1]);
    const auto then = std::bit_cast<Channels>(*next);
    for (std::size_t i = 0; i < now.size(); ++i)
        now[i] = glm::mix(now[i], then[i], share);
    return std::bit_cast<Beat>(now);
}

void CurlFingers(std::vector<glm::quat>& turns, float side, const Hand& hand)
{
    for (const auto& [knuckle, curl] : {std::pair(Index1, hand.index), {Finger1, hand.curl}})
    {
        turns[OnSide(side, knuckle)] = About(kForward, -side * 80 * curl);
        turns[OnSide(side, knuckle) + 1] = About(kForward, -side * 100 * curl);
    }
    turns[OnSide(side, Thumb)] = About(kUpward, -side * 52 * hand.curl) * About(kAcross, 10 * hand.curl);
}

/// The forearm takes half of the roll, so that neither elbow nor wrist is wrung.
void Reach(std::vector<glm::quat>& turns, Gender gender, float side, const Hand& hand, float shrug)
{
    const int collarbone = OnSide(side, figure::RightShoulder), arm = collarbone + 1;
    const float upper = -figure::kSkeleton[arm + 1].offset.y, lower = -figure::kSkeleton[arm + 2].offset.y;
    turns[collarbone] = About(kForward, side * (shrug + 18 * glm::smoothstep(1.4f, 1.9f, hand.wrist.y)));
    const glm::vec3 root = ModelledPlace(gender, collarbone).at;
    const glm::vec3 shoulder = root + turns[collarbone] * (ModelledPlace(gender, arm).at - root);
    const glm::vec3 toWrist = hand.wrist * glm::vec3(side, 1, 1) - shoulder, way = glm::normalize(toWrist);
    const float reach = std::min(glm::length(toWrist), 0.995f * (upper + lower));

    const glm::vec3 elbow = About(way, side * hand.elbow) * glm::normalize(glm::cross(kAcross, way));
    const float atShoulder = std::acos((upper * upper + reach * reach - lower * lower) / (2 * upper * reach));
    const float atElbow = std::acos((upper * upper + lower * lower - reach * reach) / (2 * upper * lower));
    const glm::vec3 up = -(way * std::cos(atShoulder) + elbow * std::sin(atShoulder)),
                    ahead = way * std::sin(atShoulder) - elbow * std::cos(atShoulder);
    const glm::quat halfRoll = About(kUpward, side * hand.roll / 2);
    turns[arm] = glm::inverse(turns[collarbone]) * glm::quat_cast(glm::mat3(glm::cross(up, ahead), up, ahead));
    turns[arm + 1] = About(kAcross, glm::degrees(atElbow) - 180) * halfRoll;
    turns[arm + 2] = halfRoll * About(kForward, -side * hand.flex);
    CurlFingers(turns, side, hand);
}

/// With his weight on one leg that hip rises, and the shoulders make up for it.
figure::Pose Stand(Gender gender, Bearing bearing, float breath)
{
    const float apart = gender == Gender::Woman ? 0.09f : 0.135f, hitch = -90 * bearing.sway;
    figure::Stance stance;
    stance.hips = {bearing.sway, 0.976f - bearing.dip - 0.1f * std::abs(bearing.sway), -0.7f * bearing.dip};
    stance.pelvis = {bearing.chest.pitch * 0.3f, bearing.chest.yaw * 0.3f, hitch};
    stance.chest = {bearing.chest.pitch * 0.7f - breath, bearing.chest.yaw * 0.7f, bearing.chest.roll - 1.2f * hitch};
    stance.head = {bearing.head.pitch + breath, bearing.head.yaw, bearing.head.roll};
    stance.left.x = -apart;
    stance.right.x = apart;
    return figure::Solve(stance);
}
}

std::vector<glm::quat> AtEase()
{
    std::vector<glm::quat> turns(kBones, glm::quat(1, 0, 0, 0));
    for (float side : kSides)
        CurlFingers(turns, side, {.wrist{}, .curl = 0.35f, .index = 0.25f});
    return turns;
}

space::Clip Performed(const Act& act, Gender gender)
{
    constexpr float kBreath = 3.6f; // seconds
    const float length = act.beats.back().seconds, breaths = std::max(std::round(length / kBreath), 1.0f);
    space::Clip clip{act.name, {}};
    for (const figure::Bone& bone : SkeletonOf(gender))
        clip.tracks.push_back({bone.name, {}, {}, {}});

    const int samples = static_cast<int>(std::ceil(length * kSamplesPerSecond));
    for (int sample = 0; sample <= samples; ++sample)
    {
        const float seconds = length * sample / samples;
        const float breath = 0.7f * std::sin(glm::two_pi<float>() * breaths * seconds / length);
        const Beat now = BeatAt(act.beats, seconds), past = BeatAt(act.beats, seconds - kWristTrails);
        Bearing bearing = now.bearing;
        bearing.head = BeatAt(act.beats, seconds + kHeadLeads).bearing.head;

        const figure::Pose pose = Stand(gender, bearing, breath);
        std::vector<glm::quat> turns(pose.turns.begin(), pose.turns.end());
        turns.resize(kBones);
        for (float side : kSides)
        {
            Hand hand = side > 0 ? past.right : past.left;
            hand.wrist = (side > 0 ? now.right : now.left).wrist;
            hand.elbow = (side > 0 ? now.right : now.left).elbow;
            Reach(turns, gender, side, hand, bearing.shrug + breath);
        }
        for (int bone = 0; bone < kBones; ++bone)
        {
            clip.tracks[bone].times.push_back(seconds);
            clip.tracks[bone].rotations.push_back(turns[bone]);
        }
        clip.tracks[figure::Reference].positions.push_back(pose.hips);
    }

    // The root stays where it is put; its track carries the hips' way instead.
    clip.tracks[figure::Reference].object = figure::kSkeleton[figure::Hips].name;
    clip.tracks[figure::Reference].rotations.clear();
    if (act.isLeftArmOnly)
        std::erase_if(clip.tracks, [](const space::Clip::Track& track) {
            return !track.object.starts_with("MR_Left") || track.object.ends_with("Leg") ||
                   track.object.ends_with("Foot") || track.object.ends_with("ToeBase");
        });
    return clip;
}
}
