/*
 * Turns a binary glTF file into a tree of objects, their meshes and materials, and clips. Load
 * finds the file and names it in errors, Read lets tinygltf parse it, and ModelReader walks the
 * result: materials first, then nodes with their meshes, then the binding of joints, and clips
 * last. Numbers from the buffers come through Values, which checks their range. Positions, turns
 * and matrices are mirrored in x as they are read. Whatever breaks a rule throws, so a caller
 * never gets half a model.
 */
#include "engine/space/gltf.h"
#include "engine/space/model.h"
#include "engine/storage/files.h"

#include <algorithm>
#include <cstring>
#include <glm/gtc/type_ptr.hpp>
#include <map>
#include <tiny_gltf.h>

namespace space
{
namespace
{
void Require(bool holds, const char* complaint)
{
    if (!holds)
        throw std::runtime_error(complaint);
}

// The way to follow an index from the file. glTF links things by number and tinygltf uses -1 for a
// link that is absent, so that is refused here as well. The result refers into the list and lasts
// no longer than it.
template <class T>
const T& Entry(const std::vector<T>& list, int index)
{
    Require(index >= 0 && static_cast<std::size_t>(index) < list.size(), "it points at something that isn't there");
    return list[index];
}

/// The values of an accessor as reals, whatever they are stored as.
class Values
{
public:
    Values(const tinygltf::Model& file, int index) : _accessor(Entry(file.accessors, index))
    {
        const tinygltf::BufferView& view = Entry(file.bufferViews, _accessor.bufferView);
        const std::vector<unsigned char>& bytes = Entry(file.buffers, view.buffer).data;
        _size = tinygltf::GetComponentSizeInBytes(_accessor.componentType);
        _width = tinygltf::GetNumComponentsInType(_accessor.type);
        const int stride = _accessor.ByteStride(view);
        // Number copies up to four bytes into a value of four, so wider components are refused.
        Require(_size > 0 && _size <= 4 && _width > 0 && stride > 0, "it holds numbers of an unknown kind");
        _stride = stride;
        const std::size_t start = view.byteOffset + _accessor.byteOffset;
        // Both offsets and the count are held to the buffer's size first, so that huge ones can't
        // wrap the sum that follows. The last entry needs only its own bytes, not a full stride:
        // three tight positions of 12 bytes need 2 * 12 + 12 = 36.
        Require(std::max({view.byteOffset, _accessor.byteOffset, Count()}) <= bytes.size() && Count() > 0 &&
                    start + (Count() - 1) * _stride + _size * _width <= bytes.size(),
                "its numbers reach beyond its end");
        _first = bytes.data() + start;
    }

    std::size_t Count() const { return _accessor.count; }
    /// What it has no value for is 1, like the alpha of a colour of three channels.
    glm::vec4 At(std::size_t index, int from = 0) const
    {
        // Callers loop by the count of another accessor, such as the positions or the key times,
        // so a shorter list shows up here.
        Require(index < Count(), "one of its lists is too short");
        glm::vec4 value(1);
        // Starts at component `from` and takes four at most, which lets a matrix of 16 be read a
        // column at a time.
        for (int i = from; i < std::min(_width, from + 4); ++i)
            value[i - from] = Number(_first + index * _stride + i * _size);
        return value;
    }

private:
    float Number(const unsigned char* at) const
    {
        if (_accessor.componentType == TINYGLTF_COMPONENT_TYPE_FLOAT)
        {
            float real;
            std::memcpy(&real, at, sizeof real);
            Require(std::isfinite(real), "it holds something that is no number");
            return real;
        }
        std::uint32_t whole = 0;
        // Fills the low bytes of a number that starts as zero, which relies on a little-endian
        // machine.
        std::memcpy(&whole, at, _size);
        // Normalised integers stand for shares: a byte of 51 becomes 51 / 255 = 0.2. Others, such
        // as joints and corners, keep their value.
        return static_cast<float>(whole) / (_accessor.normalized ? (_size == 1 ? 255.0f : 65535.0f) : 1);
    }

    const tinygltf::Accessor& _accessor;
    const unsigned char* _first;
    std::size_t _stride;
    int _size, _width;
};

// Alpha is a share and not an amount of light, so it passes unchanged.
Color SeenColor(glm::vec4 linear)
{
    return {gltf::ToSeen(linear.r), gltf::ToSeen(linear.g), gltf::ToSeen(linear.b), linear.a};
}

glm::u8vec4 PackedShares(glm::vec4 shares) { return Packed({shares.x, shares.y, shares.z, shares.w}); }
// The file stores w last, while glm's constructor takes it first.
glm::quat TurnOf(glm::vec4 xyzw) { return gltf::Mirrored(glm::quat(xyzw.w, xyzw.x, xyzw.y, xyzw.z)); }

// Overwrites only the fields that the extras name, so the others keep what the material already
// has.
void ReadExtras(const tinygltf::Value& extras, Material& material)
{
    const auto number = [&](const char* name, auto& field, double least, double most) {
        using Field = std::remove_reference_t<decltype(field)>;
        // Limited before the cast, so that a number always lands on an enumerator: a blend of 9
        // becomes 3, which is Glow.
        if (extras.Has(name) && extras.Get(name).IsNumber())
            field = static_cast<Field>(std::clamp(extras.Get(name).GetNumberAsDouble(), least, most));
    };
    const auto flag = [&](const char* name, bool& field) {
        if (extras.Has(name))
            field = extras.Get(name).Get<bool>();
    };
    // A list that hasn't exactly three entries is passed over.
    const auto three = [&](const char* name, const auto& take) {
        if (extras.Has(name) && extras.Get(name).ArrayLen() == 3)
            for (int i = 0; i < 3; ++i)
                take(i, extras.Get(name).Get(i));
    };
    constexpr double kLargestTexture = 2048;
    number("blend", material.blend, 0, static_cast<int>(Material::Blend::Glow));
    number("shading", material.shading, 0, static_cast<int>(Material::Shading::Fine));
    number("gloss", material.gloss, 0, 10);
    number("order", material.order, -1e6, 1e6);
    number("swaysPerSecond", material.swaysPerSecond, -100, 100);
    number("width", material.texture.width, 1, kLargestTexture);
    number("height", material.texture.height, 1, kLargestTexture);
    flag("inHaze", material.inHaze);
    flag("repeats", material.texture.repeats);
    flag("isPrint", material.texture.isPrint);
    three("lift", [&](int i, const tinygltf::Value& value) { material.lift[i] = value.GetNumberAsDouble(); });
    three("sway", [&](int i, const tinygltf::Value& value) { material.sway[i] = value.GetNumberAsDouble(); });
    // The first colour creates the array and the next two find it there.
    three("dyes", [&](int i, const tinygltf::Value& value) {
        (material.dyes ? *material.dyes : material.dyes.emplace())[i] = Color::FromHex(value.Get<std::string>());
    });
    if (extras.Has("picture"))
        material.texture.picture = extras.Get("picture").Get<std::string>();
}

Material MaterialOf(const tinygltf::Material& stored)
{
    Material material{.name = stored.name, .twoSided = stored.doubleSided};
    if (const std::vector<double>& color = stored.pbrMetallicRoughness.baseColorFactor; color.size() == 4)
        material.color = SeenColor(glm::make_vec4(color.data()));
    material.blend = stored.alphaMode == "BLEND"  ? Material::Blend::Glass
                     : stored.alphaMode == "MASK" ? Material::Blend::CutOut
                                                  : Material::Blend::Solid;
    // After the alpha mode, so that a blend in the extras wins. glTF has no alpha mode for Glow,
    // which can only come from there.
    ReadExtras(stored.extras, material);
    return material;
}

Place PlaceOf(const tinygltf::Node& node)
{
    Place place;
    if (node.matrix.size() == 16)
    {
        // A node gives either a matrix or its separate parts; with a matrix the parts below aren't
        // looked at.
        const glm::mat4 matrix = gltf::Mirrored(glm::mat4(glm::make_mat4(node.matrix.data())));
        const glm::mat3 axes(matrix);
        // The fourth column is the position. The lengths of the other three are the scale, and
        // what remains of them at length 1 is the turn.
        return {matrix[3],
                glm::quat_cast(glm::mat3(Normalised(axes[0]), Normalised(axes[1]), Normalised(axes[2]))),
                {glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])}};
    }
    if (node.translation.size() == 3)
        place.position = gltf::Mirrored(glm::vec3(glm::make_vec3(node.translation.data())));
    if (node.rotation.size() == 4)
        place.rotation = TurnOf(glm::make_vec4(node.rotation.data()));
    // Needs no mirroring: a scale along the axes is the same after x is mirrored before and after
    // it.
    if (node.scale.size() == 3)
        place.scale = glm::make_vec3(node.scale.data());
    return place;
}

// Reads one parsed file, once: nodes are marked as they are read, so a second Read would be
// refused. It refers to the file, which must outlive it.
class ModelReader
{
public:
    explicit ModelReader(const tinygltf::Model& file) : _file(file), _isRead(file.nodes.size())
    {
        // Made before any mesh, because ReadMesh asks a material whether it is lit. Objects with
        // the same material share one.
        for (const tinygltf::Material& material : file.materials)
            _materials.push_back(std::make_shared<Material>(MaterialOf(material)));
    }

    Model Read()
    {
        Model model;
        // Without a default scene the index is -1, and the first scene is taken.
        const std::vector<int>& tops = Entry(_file.scenes, std::max(_file.defaultScene, 0)).nodes;
        // A single top node becomes the root itself, which keeps its name and place. Several are
        // gathered under an empty root.
        if (tops.size() == 1)
            model.root = ReadNode(tops[0]);
        else
            for (const int top : tops)
                model.root->Add(ReadNode(top));
        // Waits for the whole tree, as a mesh may be bound to joints in a branch that is read
        // after it.
        model.root->ForEach([&](Object& object) { object.BindTo(*model.root); });
        for (const tinygltf::Animation& animation : _file.animations)
            model.clips.push_back(ReadClip(animation));
        return model;
    }

private:
    std::unique_ptr<Object> ReadNode(int index, int depth = 0)
    {
        constexpr int kDeepest = 200;
        const tinygltf::Node& node = Entry(_file.nodes, index);
        // A node met twice has two parents or contains itself, and would otherwise be read again
        // without end. The depth is limited because each level is a call on the stack.
        Require(!_isRead[index] && depth < kDeepest, "its nodes are no tree");
        _isRead[index] = true;
        auto object = std::make_unique<Object>(node.name);
        object->place = PlaceOf(node);
        if (node.mesh >= 0)
            for (const tinygltf::Primitive& primitive : Entry(_file.meshes, node.mesh).primitives)
            {
                // The first primitive goes on the object itself, and further ones on children that
                // bear the same name.
                Object& shown = object->mesh ? object->Add(node.name) : *object; // one material to an object
                // Primitives with the same accessors and skin share one mesh. The entry is empty
                // at first and is filled on the next line.
                SharedMesh& mesh = _meshes[{primitive.attributes, primitive.indices, node.skin}];
                shown.mesh = mesh = mesh ? mesh : Share(ReadMesh(primitive, node.skin));
                if (primitive.material >= 0)
                    shown.material = Entry(_materials, primitive.material);
            }
        for (const int child : node.children)
            object->Add(ReadNode(child, depth + 1));
        return object;
    }

    Mesh ReadMesh(const tinygltf::Primitive& primitive, int skin) const
    {
        Require(primitive.mode == TINYGLTF_MODE_TRIANGLES && primitive.attributes.contains("POSITION"),
                "a mesh isn't made of triangles");
        Mesh mesh;
        // The positions set the number of vertices, and the other attributes must have at least as
        // many entries.
        mesh.vertices.resize(Values(_file, primitive.attributes.at("POSITION")).Count());
        // Returns whether the mesh has the attribute; an absent one leaves the vertices as they
        // are.
        const auto read = [&](const char* attribute, const auto& take) {
            const auto stored = primitive.attributes.find(attribute);
            if (stored == primitive.attributes.end())
                return false;
            const Values values(_file, stored->second);
            for (std::size_t i = 0; i < mesh.vertices.size(); ++i)
                take(mesh.vertices[i], values.At(i));
            return true;
        };
        read("POSITION", [](Vertex& vertex, glm::vec3 value) { vertex.position = gltf::Mirrored(value); });
        read("TEXCOORD_0", [](Vertex& vertex, glm::vec2 value) { vertex.uv = value; });
        read("COLOR_0", [](Vertex& vertex, glm::vec4 value) { vertex.color = Packed(SeenColor(value)); });
        // The same four bytes hold joint weights in a mesh with a skin and the sway in one
        // without.
        read(skin >= 0 ? "WEIGHTS_0" : gltf::kSwayAttribute,
             [](Vertex& vertex, glm::vec4 value) { vertex.weights = PackedShares(value); });
        if (skin >= 0)
        {
            mesh.joints = ReadJoints(Entry(_file.skins, skin));
            // All four places are checked, even those whose weight is 0. With 3 joints, only 0 to
            // 2 pass.
            read("JOINTS_0", [count = static_cast<float>(mesh.joints.size())](Vertex& vertex, glm::vec4 value) {
                Require(value == glm::clamp(value, 0.0f, count - 1), "a vertex follows a joint that isn't there");
                vertex.joints = value;
            });
        }
        mesh.triangles = ReadTriangles(primitive.indices, mesh.vertices.size());
        // Mirroring x makes the cross product of two edges point away from the viewer, so the
        // corners are swapped back. It has to come before the normals: it would negate those that
        // are read, and Smooth takes their direction from the corners.
        mesh.TurnInsideOut();
        const bool isLit =
            primitive.material < 0 || Entry(_materials, primitive.material)->shading != Material::Shading::Unlit;
        // Normals are worked out only where the file has none and the light needs them.
        if (!read("NORMAL", [](Vertex& vertex, glm::vec3 value) { vertex.normal = gltf::Mirrored(value); }) && isLit)
            mesh.Smooth();
        return mesh;
    }

    std::vector<std::uint32_t> ReadTriangles(int accessor, std::size_t vertexCount) const
    {
        const std::optional corners = accessor >= 0 ? std::optional(Values(_file, accessor)) : std::nullopt;
        // Without indices the vertices are the corners, in order. Corners that make no whole
        // triangle are dropped: 8 become 6.
        std::vector<std::uint32_t> triangles((corners ? corners->Count() : vertexCount) / 3 * 3);
        for (std::size_t i = 0; i < triangles.size(); ++i)
        {
            // Checked before the cast, as Mesh::Smooth and others use corners as indices without
            // looking.
            const double corner = corners ? corners->At(i).x : static_cast<double>(i);
            Require(corner >= 0 && corner < vertexCount, "a triangle has a corner that isn't there");
            triangles[i] = static_cast<std::uint32_t>(corner);
        }
        return triangles;
    }

    std::vector<Mesh::Joint> ReadJoints(const tinygltf::Skin& skin) const
    {
        // Joints are kept in a byte for each vertex, and Mesh sets the limit.
        Require(!skin.joints.empty() && skin.joints.size() <= Mesh::kMostJoints, "a mesh has too many joints, or none");
        std::vector<Mesh::Joint> joints;
        for (std::size_t i = 0; i < skin.joints.size(); ++i)
        {
            glm::mat4 fromRest(1);
            if (skin.inverseBindMatrices >= 0)
                for (int column = 0; column < 4; ++column)
                    fromRest[column] = Values(_file, skin.inverseBindMatrices).At(i, 4 * column);
            // The node's name is kept rather than its index, since joints are matched by name when
            // meshes are added together.
            joints.push_back({Entry(_file.nodes, skin.joints[i]).name, gltf::Mirrored(fromRest)});
        }
        return joints;
    }

    Clip ReadClip(const tinygltf::Animation& animation) const
    {
        Clip clip{animation.name, {}};
        for (const tinygltf::AnimationChannel& channel : animation.channels)
        {
            const bool turns = channel.target_path == "rotation";
            // Tracks have only positions and rotations, so channels for scale or anything else are
            // left out.
            if (!turns && channel.target_path != "translation")
                continue;
            const tinygltf::AnimationSampler& sampler = Entry(animation.samplers, channel.sampler);
            const Values times(_file, sampler.input), values(_file, sampler.output);
            const bool hasTangents = sampler.interpolation == "CUBICSPLINE"; // before and after each value
            Clip::Track& track = clip.tracks.emplace_back();
            track.object = Entry(_file.nodes, channel.target_node).name;
            for (std::size_t key = 0; key < times.Count(); ++key)
            {
                // A cubic spline stores three entries to a key, with the value in the middle: key
                // 2 is entry 7. The tangents are dropped, as Rig::Pose goes straight from key to
                // key.
                const glm::vec4 value = values.At(hasTangents ? 3 * key + 1 : key);
                track.times.push_back(times.At(key).x);
                if (turns)
                    track.rotations.push_back(TurnOf(value));
                else
                    track.positions.push_back(gltf::Mirrored(glm::vec3(value)));
            }
            // Rig::Pose searches the times by halves and Clip::Seconds takes the last as the
            // longest, so both need them in order.
            Require(std::ranges::is_sorted(track.times), "a clip runs backwards");
        }
        return clip;
    }

    const tinygltf::Model& _file;
    std::vector<bool> _isRead;
    std::vector<std::shared_ptr<Material>> _materials;
    // By attributes, indices and skin.
    std::map<std::tuple<std::map<std::string, int>, int, int>, SharedMesh> _meshes;
};
}

Model Model::Read(std::span<const std::uint8_t> file)
{
    // A model is one file: it names no other, and its pictures are the game's.
    tinygltf::TinyGLTF loader;
    // Without file callbacks the loader has no means to open another file that this one names.
    loader.SetFsCallbacks({});
    // Accepts each picture without decoding it, so that a model with pictures inside still loads.
    loader.SetImageLoader([](tinygltf::Image*, int, std::string*, std::string*, int, int, const unsigned char*, int,
                             void*) { return true; },
                          nullptr);
    tinygltf::Model stored;
    std::string error, warning;
    // Only the first line of the complaint is passed on.
    if (!loader.LoadBinaryFromMemory(&stored, &error, &warning, file.data(), static_cast<unsigned>(file.size())))
        throw std::runtime_error(error.substr(0, error.find('\n')));
    // The model holds copies of all it needs, so `stored` may go when this returns.
    return ModelReader(stored).Read();
}

Model Model::Load(const std::string& name)
{
    try
    {
        return Read(engine::Files::Read(engine::Files::Shipped(name + ".glb")));
    }
    catch (const std::exception& error)
    {
        // Catches a missing file as well as a damaged one, so that callers meet one type of error,
        // with the name in it.
        throw DamagedModel("The model " + name + ".glb cannot be read: " + error.what());
    }
}

// The first clip of that name. The reference lasts as long as the model's list of clips stays
// unchanged.
const Clip& Model::GetClip(std::string_view name) const
{
    const auto found = std::ranges::find(clips, name, &Clip::name);
    if (found == clips.end())
        throw DamagedModel("The model \"" + root->name + "\" has no clip \"" + std::string(name) + "\"");
    return *found;
}
}
