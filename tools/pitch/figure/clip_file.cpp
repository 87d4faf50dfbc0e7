/*
 * Samples a Motion at even steps and packs it into one binary glTF file. A Clip gathers two things
 * that grow together: the floats of the binary part, and the JSON that says where each run of them
 * lies. ClipFile stores the times first, because the channels all name accessor 0 as their input,
 * then the hips' positions and the joints' rotations. Packed comes last, once the buffer's length
 * is known, and joins both parts behind the header.
 */
#include "tools/pitch/figure/clip_file.h"

#include "engine/core/bytes.h"

#include <nlohmann/json.hpp>

namespace figure
{
namespace
{
using Json = nlohmann::json;

constexpr int kSamplesPerFrame = 2;

Json Nodes()
{
    Json nodes = Json::array();
    // A node's index is its joint's number, which the channels rely on. A parent must come before
    // its children in the skeleton, since its node is changed here.
    for (int joint = 0; const Bone& bone : kSkeleton)
    {
        nodes.push_back({{"name", bone.name}, {"translation", {-bone.offset.x, bone.offset.y, bone.offset.z}}});
        if (bone.parent >= 0)
            nodes[bone.parent]["children"].push_back(joint);
        ++joint;
    }
    return nodes;
}

class Clip
{
public:
    Json file;
    std::vector<float> numbers;

    /// Returns its accessor.
    int Store(const std::vector<float>& values, const char* type, int width)
    {
        constexpr int kFloat = 5126;
        // Each accessor gets a view of its own, so one index serves both.
        const int index = static_cast<int>(file["accessors"].size());
        // The offset is the size of the buffer before these values are appended. After 41 times,
        // the hips begin at byte 164 and take 492 bytes.
        file["bufferViews"].push_back(
            {{"buffer", 0}, {"byteOffset", 4 * numbers.size()}, {"byteLength", 4 * values.size()}});
        file["accessors"].push_back(
            {{"bufferView", index}, {"componentType", kFloat}, {"count", values.size() / width}, {"type", type}});
        numbers.insert(numbers.end(), values.begin(), values.end());
        return index;
    }

    /// The first accessor holds the times of all channels.
    void Animate(int joint, const char* path, int accessor)
    {
        Json& animation = file["animations"][0];
        // The channel is written before its sampler, so the present number of samplers is the
        // index the new one will get.
        animation["channels"].push_back(
            {{"sampler", animation["samplers"].size()}, {"target", {{"node", joint}, {"path", path}}}});
        animation["samplers"].push_back({{"input", 0}, {"output", accessor}, {"interpolation", "LINEAR"}});
    }
};

/// Of the two quaternions for a rotation each takes the one nearer to the last, so that any player turns the short way.
std::vector<float> Rotations(const std::vector<Pose>& poses, int joint)
{
    std::vector<float> values;
    // Starting from no rotation gives the first sample a w that is not negative.
    glm::quat last(1, 0, 0, 0);
    for (const Pose& pose : poses)
    {
        const glm::quat turn = glm::normalize(pose.turns[joint]);
        last = glm::dot(last, turn) < 0 ? -turn : turn;
        values.insert(values.end(), {last.x, -last.y, -last.z, last.w});
    }
    return values;
}

std::vector<std::uint8_t> Packed(const Clip& clip)
{
    constexpr std::uint32_t kMagic = 0x46546C67, kJsonChunk = 0x4E4F534A, kBinaryChunk = 0x004E4942;
    std::string text = clip.file.dump();
    // Chunks must be multiples of four bytes long, and JSON is padded with spaces: 101 characters
    // become 104. The floats need no padding.
    text.resize((text.size() + 3) / 4 * 4, ' ');
    engine::ByteWriter out;
    // The 28 bytes are the header's 12 and 8 for each of the two chunk headers. With 1000
    // characters and 500 floats the total is 3028.
    for (std::size_t word : {std::size_t{kMagic}, std::size_t{2}, 28 + text.size() + 4 * clip.numbers.size(),
                             text.size(), std::size_t{kJsonChunk}})
        out.Int32(word);
    for (char letter : text)
        out.Byte(letter);
    out.Int32(4 * clip.numbers.size());
    out.Int32(kBinaryChunk);
    for (float number : clip.numbers)
        out.Real(number);
    return out.Take();
}
}

std::vector<std::uint8_t> ClipFile(const Motion& motion, const std::string& name)
{
    std::vector<Pose> poses;
    std::vector<float> times, hips;
    // The end is included, so 20 frames give 41 samples and the last one falls exactly on the
    // closing key.
    for (int sample = 0; sample <= motion.Frames() * kSamplesPerFrame; ++sample)
    {
        const float frame = static_cast<float>(sample) / kSamplesPerFrame;
        const Pose& pose = poses.emplace_back(motion.PoseAt(frame));
        times.push_back(frame / kFramesPerSecond);
        hips.insert(hips.end(), {-pose.hips.x, pose.hips.y, pose.hips.z});
    }

    Clip clip;
    clip.file["asset"]["version"] = "2.0";
    clip.file["scene"] = 0;
    clip.file["scenes"][0]["nodes"] = Json::array({int{Reference}});
    clip.file["nodes"] = Nodes();
    clip.file["animations"][0]["name"] = name;
    clip.Store(times, "SCALAR", 1);
    // glTF requires the bounds of an animation's input times.
    clip.file["accessors"][0]["min"] = Json::array({times.front()});
    clip.file["accessors"][0]["max"] = Json::array({times.back()});
    // Only the hips' place relative to the root goes into the clip. His way across the pitch is
    // left out here and travels in the database's commands.
    clip.Animate(Hips, "translation", clip.Store(hips, "VEC3", 3));
    for (int joint = Hips; joint < kJoints; ++joint)
        clip.Animate(joint, "rotation", clip.Store(Rotations(poses, joint), "VEC4", 4));
    clip.file["buffers"][0]["byteLength"] = 4 * clip.numbers.size();
    return Packed(clip);
}
}
