#include "engine/display/views/studio.h"

#include <algorithm>
#include <cstddef>
#include <epoxy/gl.h>
#include <utility>

namespace engine
{
namespace
{
using space::Instance;
using space::Vertex;

struct InputLayout
{
    SurfaceShader::Input input;
    int width;
    GLenum type;
    std::size_t offset;
};
constexpr InputLayout kVertexInputs[] = {
    {SurfaceShader::Position, 3, GL_FLOAT, offsetof(Vertex, position)},
    {SurfaceShader::Normal, 3, GL_FLOAT, offsetof(Vertex, normal)},
    {SurfaceShader::Uv, 2, GL_FLOAT, offsetof(Vertex, uv)},
    {SurfaceShader::Tone, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color)},
    {SurfaceShader::Joints, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, joints)},
    {SurfaceShader::Weights, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, weights)},
};
constexpr InputLayout kCopyInputs[] = {
    {SurfaceShader::CopyPlace, 4, GL_FLOAT, offsetof(Instance, position)},
    {SurfaceShader::CopyScale, 4, GL_FLOAT, offsetof(Instance, scale)},
    {SurfaceShader::CopyUv, 2, GL_FLOAT, offsetof(Instance, uvShift)},
    {SurfaceShader::CopyTone, 4, GL_UNSIGNED_BYTE, offsetof(Instance, color)},
    {SurfaceShader::CopySecondTone, 4, GL_UNSIGNED_BYTE, offsetof(Instance, secondColor)},
};

void FeedFrom(unsigned buffer, std::span<const InputLayout> layouts, int stride)
{
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    for (const InputLayout& layout : layouts)
    {
        const auto* offset = reinterpret_cast<const void*>(layout.offset);
        glEnableVertexAttribArray(layout.input);
        if (layout.input == SurfaceShader::Joints)
            glVertexAttribIPointer(layout.input, layout.width, layout.type, stride, offset);
        else
            glVertexAttribPointer(layout.input, layout.width, layout.type, layout.type != GL_FLOAT, stride, offset);
    }
}

void Switch(GLenum feature, bool on) { on ? glEnable(feature) : glDisable(feature); }

bool IsSeenThrough(const space::Material& material) { return material.blend >= space::Material::Blend::Glass; }

Stock::Sphere Through(const glm::mat4& matrix, const Stock::Sphere& sphere)
{
    const float scale = std::max({glm::length(matrix[0]), glm::length(matrix[1]), glm::length(matrix[2])});
    return {space::PointThrough(matrix, sphere.middle), sphere.radius * scale};
}

bool IsInPicture(const Stock::Sphere& sphere, const glm::mat4& projection)
{
    const glm::mat4 rows = glm::transpose(projection);
    for (int axis = 0; axis < 3; ++axis)
        for (const glm::vec4 plane : {rows[3] + rows[axis], rows[3] - rows[axis]})
            if (!(glm::dot(plane, glm::vec4(sphere.middle, 1)) >= -sphere.radius * glm::length(glm::vec3(plane))))
                return false;
    return true;
}
}

Studio::Studio()
{
    glGenVertexArrays(1, &_inputs);
    glBindVertexArray(_inputs);
    for (const InputLayout& layout : kCopyInputs)
        glVertexAttribDivisor(layout.input, 1);
}

Studio::~Studio() { glDeleteVertexArrays(1, &_inputs); }

Stock::Sphere Studio::Around(const space::Shot::Item& item)
{
    Stock::Sphere own = _stock.Of(item.mesh).around;
    own.radius += glm::length(item.material.lift) + glm::length(item.material.sway);
    if (item.instances)
    {
        const Stock::Copies& copies = _stock.Of(item.instances);
        own = {copies.around.middle,
               copies.around.radius + (glm::length(own.middle) + own.radius) * copies.largestScale};
    }
    if (item.joints.empty())
        return Through(item.toWorld, own);

    // Whichever joints a vertex follows, it stays within what they would make of the whole mesh.
    Stock::Sphere all = Through(item.joints[0], own);
    for (const glm::mat4& joint : item.joints)
    {
        const Stock::Sphere moved = Through(joint, own);
        all.radius = std::max(all.radius, glm::distance(all.middle, moved.middle) + moved.radius);
    }
    return all;
}

std::vector<const space::Shot::Item*> Studio::InDrawingOrder(const space::Shot& shot, const glm::mat4& projection)
{
    std::multimap<std::tuple<bool, int, float>, const space::Shot::Item*> sorted;
    for (const space::Shot::Item& item : shot.items)
        if (const Stock::Sphere sphere = Around(item); IsInPicture(sphere, projection))
        {
            const bool isLate = IsSeenThrough(item.material);
            const float distance = glm::distance(sphere.middle, shot.camera.position);
            sorted.insert({{isLate, item.material.order, isLate ? -distance : distance}, &item});
        }
    std::vector<const space::Shot::Item*> items;
    for (const auto& [turn, item] : sorted)
        items.push_back(item);
    return items;
}

void Studio::Draw(const space::Shot::Item& item, std::size_t corners)
{
    const space::Material& material = item.material;
    Switch(GL_CULL_FACE, !material.twoSided);
    Switch(GL_BLEND, IsSeenThrough(material));
    glDepthMask(!IsSeenThrough(material));
    const bool isMirrored = glm::determinant(glm::mat3(item.joints.empty() ? item.toWorld : item.joints[0])) < 0;
    glFrontFace(isMirrored ? GL_CCW : GL_CW);
    if (!material.texture.picture.empty())
        _stock.Bind(material.texture);

    const Stock::Geometry& geometry = _stock.Of(item.mesh);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, geometry.triangles);
    FeedFrom(geometry.vertices, kVertexInputs, sizeof(Vertex));
    if (item.instances)
        FeedFrom(_stock.Of(item.instances).buffer, kCopyInputs, sizeof(Instance));
    else
        for (const InputLayout& layout : kCopyInputs)
            glDisableVertexAttribArray(layout.input);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<int>(corners), GL_UNSIGNED_INT, nullptr,
                            item.instances ? static_cast<int>(item.instances->size()) : 1);
}

void Studio::Begin(const Film& film, glm::ivec2 size)
{
    glBindVertexArray(_inputs);
    film.Expose(size);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

const SurfaceShader& Studio::ShaderOf(const space::Shot::Item& item)
{
    const SurfaceShader::Features features = SurfaceShader::FeaturesOf(item);
    return _shaders.try_emplace(features, features).first->second;
}

/// Only a drawing makes a driver finish its shader, so one triangle is drawn.
bool Studio::GetReady(const space::Shot& shot, const space::Shot::Item& item, const Film& film)
{
    constexpr std::size_t kTriangle = 3;
    constexpr glm::ivec2 kAnySize{8, 8};
    const bool hasTexture = _stock.Has(item.material.texture);
    if (!hasTexture)
        _stock.Bind(item.material.texture);
    const bool hasShader = _shaders.contains(SurfaceShader::FeaturesOf(item));
    if (hasTexture && !hasShader)
        ShaderOf(item);
    if (!hasTexture || !hasShader)
        return false;

    Begin(film, kAnySize);
    const SurfaceShader& shader = ShaderOf(item);
    shader.Use(shot, shot.camera.Projection(1));
    shader.Show(item, shot);
    Draw(item, kTriangle);
    return true;
}

int Studio::Shoot(const space::Shot& shot, const Film& film, glm::ivec2 size)
{
    Begin(film, size);
    const Color behind = shot.background;
    glClearColor(behind.r * behind.a, behind.g * behind.a, behind.b * behind.a, behind.a);
    glDepthMask(true);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    const glm::mat4 projection = shot.camera.Projection(static_cast<float>(size.x) / size.y);
    const std::vector<const space::Shot::Item*> items = InDrawingOrder(shot, projection);
    const SurfaceShader* inUse = nullptr;
    for (const space::Shot::Item* item : items)
    {
        const SurfaceShader& shader = ShaderOf(*item);
        if (std::exchange(inUse, &shader) != &shader)
            shader.Use(shot, projection);
        shader.Show(*item, shot);
        Draw(*item, item->mesh->triangles.size());
    }
    film.Develop();
    return static_cast<int>(items.size());
}
}
