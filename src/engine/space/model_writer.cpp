/*
 * Turns a model's tree of objects and its clips into the bytes of a binary glTF file. ModelWriter
 * does the work in its constructor: first nodes, with the meshes and materials they need, then
 * skins, then clips, as the last two look nodes up by the indices given in the first step. Bulk
 * data passes through Store into one shared buffer, and maps keyed by address keep shared meshes
 * and materials from being stored twice. Model::Write has tinygltf pack the result, and
 * Model::Save puts it on disk.
 */
#include "engine/space/gltf.h"
#include "engine/space/model.h"
#include "engine/storage/files.h"

#include <algorithm>
#include <glm/ext/vector_uint4_sized.hpp>
#include <map>
#include <sstream>
#include <tiny_gltf.h>

namespace space
{
namespace
{
using tinygltf::Value;

Value Numbers(std::initializer_list<float> numbers)
{
    Value::Array array;
    for (const double number : numbers)
        array.emplace_back(number);
    return Value(array);
}

// Keeps the settings in full beside glTF's own material fields. Blend and shading go in as the
// numbers of their enumerators, so reordering either enum changes the meaning of files already
// written.
Value ExtrasOf(const Material& material)
{
    const Texture& texture = material.texture;
    Value::Object extras{
        {"blend", Value(static_cast<int>(material.blend))},
        {"shading", Value(static_cast<int>(material.shading))},
        {"gloss", Value(double{material.gloss})},
        {"inHaze", Value(material.inHaze)},
        {"order", Value(material.order)},
        {"lift", Numbers({material.lift.x, material.lift.y, material.lift.z})},
        {"sway", Numbers({material.sway.x, material.sway.y, material.sway.z})},
        {"swaysPerSecond", Value(double{material.swaysPerSecond})},
        {"picture", Value(texture.picture)},
        {"width", Value(texture.width)},
        {"height", Value(texture.height)},
        {"repeats", Value(texture.repeats)},
        {"isPrint", Value(texture.isPrint)},
    };
    if (const auto& dyes = material.dyes)
        extras["dyes"] =
            Value(Value::Array{Value((*dyes)[0].ToHex()), Value((*dyes)[1].ToHex()), Value((*dyes)[2].ToHex())});
    return Value(extras);
}

class ModelWriter
{
public:
    explicit ModelWriter(const Model& model) : _root(*model.root)
    {
        file.asset.version = "2.0";
        file.buffers.emplace_back();
        file.scenes.emplace_back().nodes.push_back(AddNode(_root));
        file.defaultScene = 0;
        // A joint may stand anywhere in the tree, even after the mesh it moves, so skins wait
        // until every node has its index.
        _root.ForEach([this](Object& object) { AddSkin(object); });
        for (const Clip& clip : model.clips)
            AddClip(clip);
        // glTF allows no buffer of zero bytes, which a model without meshes or clips would leave
        // behind.
        if (file.buffers[0].data.empty())
            file.buffers.clear();
    }

    tinygltf::Model file;

private:
    /// One value for each of `from`. Returns the accessor.
    template <class From, class Make>
    int Store(const std::vector<From>& from, Make make, int type, int component, bool normalised = false)
    {
        std::vector<unsigned char>& bytes = file.buffers[0].data;
        tinygltf::BufferView& view = file.bufferViews.emplace_back();
        view.buffer = 0;
        view.byteOffset = bytes.size();
        for (const From& each : from)
        {
            const auto value = make(each);
            // The value's memory is copied as it is, so `make` must return exactly what `type` and
            // `component` announce: a vec3 of floats gives 12 bytes.
            const auto* first = reinterpret_cast<const unsigned char*>(&value);
            bytes.insert(bytes.end(), first, first + sizeof value);
        }
        view.byteLength = bytes.size() - view.byteOffset;
        // Keeps the next view aligned, as glTF demands: three short indices take 6 bytes and grow
        // to (6 + 3) / 4 * 4 = 8. The view's length was taken before, so it leaves the padding
        // out.
        bytes.resize((bytes.size() + 3) / 4 * 4);

        tinygltf::Accessor& accessor = file.accessors.emplace_back();
        accessor.bufferView = static_cast<int>(file.bufferViews.size()) - 1;
        accessor.count = from.size();
        accessor.type = type;
        accessor.componentType = component;
        accessor.normalized = normalised;
        return static_cast<int>(file.accessors.size()) - 1;
    }

    int AddNode(const Object& object)
    {
        // The index is taken and its slot filled before any child is added, so the root is 0. The
        // real node is built apart and moved in at the end, because the recursion grows file.nodes
        // and would leave a reference into it dangling.
        const int index = _nodes[&object] = static_cast<int>(file.nodes.size());
        file.nodes.emplace_back();
        // The world is left-handed and glTF right-handed, so positions and turns are mirrored.
        // Scale runs along the object's own axes and stays the same.
        const glm::vec3 at = gltf::Mirrored(object.place.position), scale = object.place.scale;
        const glm::quat turn = gltf::Mirrored(object.place.rotation);
        tinygltf::Node node;
        node.name = object.name;
        node.translation = {at.x, at.y, at.z};
        node.rotation = {turn.x, turn.y, turn.z, turn.w};
        node.scale = {scale.x, scale.y, scale.z};
        if (object.mesh && !object.mesh->triangles.empty())
            node.mesh = AddMesh(*object.mesh, object.material.get());
        for (const auto& child : object.Children())
            node.children.push_back(AddNode(*child));
        file.nodes[index] = std::move(node);
        return index;
    }

    // In glTF the material belongs to the mesh's primitive, so each pair of mesh and material gets
    // its own entry, while vertices are stored once per Mesh. One Mesh in two materials gives two
    // glTF meshes that point to the same accessors.
    int AddMesh(const Mesh& mesh, const Material* material)
    {
        const auto [known, isNew] = _meshes.try_emplace({&mesh, material}, file.meshes.size());
        if (!isNew)
            return known->second;
        if (!_shapes.contains(&mesh))
            _shapes[&mesh] = ShapeOf(mesh, material && material->shading == Material::Shading::Unlit);
        tinygltf::Primitive& primitive = file.meshes.emplace_back().primitives.emplace_back(_shapes[&mesh]);
        if (material)
            primitive.material = AddMaterial(*material);
        return known->second;
    }

    tinygltf::Primitive ShapeOf(const Mesh& mesh, bool isUnlit)
    {
        constexpr int kReal = TINYGLTF_COMPONENT_TYPE_FLOAT, kByte = TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE;
        // glTF wants vertex colours linear. They get 16 bits because 8 would merge dark shades,
        // and the 256 possible inputs are worked out just once.
        static const auto kLinear = [] {
            std::array<std::uint16_t, 256> table;
            for (int seen = 0; seen < 256; ++seen)
                table[seen] = static_cast<std::uint16_t>(std::lround(gltf::ToLinear(seen / 255.0f) * 65535));
            return table;
        }();
        const std::vector<Vertex>& all = mesh.vertices;
        tinygltf::Primitive shape;
        shape.mode = TINYGLTF_MODE_TRIANGLES;

        // Starts inside out, so that the first vertex sets both corners. `position` widens the
        // bounds while Store runs it, so they can be read only afterwards; glTF demands them for
        // POSITION.
        glm::vec3 low(INFINITY), high(-INFINITY);
        const auto position = [&](const Vertex& vertex) {
            const glm::vec3 at = gltf::Mirrored(vertex.position);
            low = glm::min(low, at), high = glm::max(high, at);
            return at;
        };
        shape.attributes["POSITION"] = Store(all, position, TINYGLTF_TYPE_VEC3, kReal);
        file.accessors.back().minValues = {low.x, low.y, low.z};
        file.accessors.back().maxValues = {high.x, high.y, high.z};

        const auto normal = [](const Vertex& vertex) { return gltf::Mirrored(vertex.normal); };
        const auto color = [](const Vertex& vertex) {
            // Alpha isn't converted, only widened to fill the 16 bits: 255 * 257 = 65535.
            const glm::u8vec4 seen = vertex.color;
            return glm::u16vec4(kLinear[seen.r], kLinear[seen.g], kLinear[seen.b], seen.a * 257);
        };
        // Normals are left out only if the shape is unlit and all of them point straight up; a
        // single other one brings them back for every vertex.
        if (!isUnlit || std::ranges::any_of(all, [](const Vertex& vertex) { return vertex.normal != kUp; }))
            shape.attributes["NORMAL"] = Store(all, normal, TINYGLTF_TYPE_VEC3, kReal);
        shape.attributes["COLOR_0"] =
            Store(all, color, TINYGLTF_TYPE_VEC4, TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT, true);
        if (std::ranges::any_of(all, [](const Vertex& vertex) { return vertex.uv != glm::vec2(0); }))
            shape.attributes["TEXCOORD_0"] = Store(all, std::mem_fn(&Vertex::uv), TINYGLTF_TYPE_VEC2, kReal);
        if (!mesh.joints.empty())
            shape.attributes["JOINTS_0"] = Store(all, std::mem_fn(&Vertex::joints), TINYGLTF_TYPE_VEC4, kByte);
        // The same four bytes serve two ends: skin weights with joints, the sway attribute
        // without. Being normalised, 255 reads as 1.
        if (std::ranges::any_of(all, [](const Vertex& vertex) { return vertex.weights != glm::u8vec4(0); }))
            shape.attributes[mesh.joints.empty() ? gltf::kSwayAttribute : "WEIGHTS_0"] =
                Store(all, std::mem_fn(&Vertex::weights), TINYGLTF_TYPE_VEC4, kByte, true);

        // Mirroring swaps the front and back of each triangle, so the corners are turned round
        // too, on a copy that leaves the model alone.
        Mesh mirrored{{}, mesh.triangles, {}};
        const auto& corners = mirrored.TurnInsideOut().triangles;
        const auto shortened = [](std::uint32_t corner) { return static_cast<std::uint16_t>(corner); };
        // Up to 65534 vertices get short indices, more get four bytes each. So the short form
        // never holds 65535, which glTF forbids because it restarts primitives.
        shape.indices =
            all.size() < UINT16_MAX
                ? Store(corners, shortened, TINYGLTF_TYPE_SCALAR, TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT)
                : Store(corners, std::identity(), TINYGLTF_TYPE_SCALAR, TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT);
        return shape;
    }

    int AddMaterial(const Material& material)
    {
        const auto [known, isNew] = _materials.try_emplace(&material, file.materials.size());
        if (!isNew)
            return known->second;
        const Color color = material.color;
        tinygltf::Material& stored = file.materials.emplace_back();
        stored.name = material.name;
        stored.pbrMetallicRoughness.baseColorFactor = {gltf::ToLinear(color.r), gltf::ToLinear(color.g),
                                                       gltf::ToLinear(color.b), color.a};
        // Has to be set, as glTF's default is 1, fully metal.
        stored.pbrMetallicRoughness.metallicFactor = 0;
        stored.doubleSided = material.twoSided;
        // Any blend besides Solid and CutOut becomes BLEND here; the exact one survives in the
        // extras.
        stored.alphaMode = material.blend == Material::Blend::Solid    ? "OPAQUE"
                           : material.blend == Material::Blend::CutOut ? "MASK"
                                                                       : "BLEND";
        stored.extras = ExtrasOf(material);
        return known->second;
    }

    void AddSkin(const Object& object)
    {
        if (!object.mesh || object.mesh->joints.empty() || object.mesh->triangles.empty())
            return;
        const std::vector<Mesh::Joint>& joints = object.mesh->joints;
        file.nodes[_nodes.at(&object)].skin = static_cast<int>(file.skins.size());
        tinygltf::Skin& skin = file.skins.emplace_back();
        // Joints found by BindTo are used if there are as many as the mesh has; otherwise they are
        // looked up by name from the root, which throws if one is missing. Bound joints must stand
        // in this tree, or `at` throws.
        const bool isBound = object.Joints().size() == joints.size();
        for (std::size_t i = 0; i < joints.size(); ++i)
            skin.joints.push_back(_nodes.at(isBound ? object.Joints()[i] : &_root.Get(joints[i].name)));
        const auto fromRest = [](const Mesh::Joint& joint) { return gltf::Mirrored(joint.fromRest); };
        skin.inverseBindMatrices = Store(joints, fromRest, TINYGLTF_TYPE_MAT4, TINYGLTF_COMPONENT_TYPE_FLOAT);
    }

    void AddClip(const Clip& clip)
    {
        constexpr int kReal = TINYGLTF_COMPONENT_TYPE_FLOAT;
        const auto position = [](glm::vec3 at) { return gltf::Mirrored(at); };
        const auto rotation = [](glm::quat ours) {
            const glm::quat turn = gltf::Mirrored(ours);
            return glm::vec4(turn.x, turn.y, turn.z, turn.w);
        };
        tinygltf::Animation& animation = file.animations.emplace_back();
        animation.name = clip.name;
        for (const Clip::Track& track : clip.tracks)
        {
            // Both channels of a track share these times. glTF requires their bounds, and first
            // and last are those only if the times ascend. A track without times throws at
            // `at(0)`.
            const int times = Store(track.times, std::identity(), TINYGLTF_TYPE_SCALAR, kReal);
            file.accessors.back().minValues = {track.times.at(0)};
            file.accessors.back().maxValues = {track.times.back()};
            const auto animate = [&](const char* path, int values) {
                tinygltf::AnimationChannel& channel = animation.channels.emplace_back();
                channel.sampler = static_cast<int>(animation.samplers.size());
                channel.target_node = _nodes.at(&_root.Get(track.object));
                channel.target_path = path;
                tinygltf::AnimationSampler& sampler = animation.samplers.emplace_back();
                sampler.input = times;
                sampler.output = values;
            };
            // A track may move, turn or do both; what it lacks gets no channel, so the node keeps
            // its own value.
            if (!track.positions.empty())
                animate("translation", Store(track.positions, position, TINYGLTF_TYPE_VEC3, kReal));
            if (!track.rotations.empty())
                animate("rotation", Store(track.rotations, rotation, TINYGLTF_TYPE_VEC4, kReal));
        }
    }

    Object& _root;
    std::map<const Object*, int> _nodes;
    std::map<const Mesh*, tinygltf::Primitive> _shapes;
    std::map<std::pair<const Mesh*, const Material*>, int> _meshes;
    std::map<const Material*, int> _materials;
};
}

engine::Bytes Model::Write() const
{
    ModelWriter writer(*this);
    std::ostringstream out;
    constexpr bool kIndented = false, kBinary = true;
    if (!tinygltf::TinyGLTF().WriteGltfSceneToStream(&writer.file, out, kIndented, kBinary))
        throw std::runtime_error("The model \"" + root->name + "\" cannot be written");
    const std::string_view bytes = out.view();
    return {bytes.begin(), bytes.end()};
}

void Model::Save(const std::filesystem::path& file) const
{
    engine::Files::CreateFolder(file.parent_path());
    // Write() finishes before the file is touched, so a model that can't be packed leaves an older
    // file as it was.
    engine::Files::Write(file, Write());
}
}
