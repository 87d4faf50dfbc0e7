/*
 * Draws rounded rectangles in the order in which they were added, with few driver calls. Begin
 * sets the blending and makes the screen the outermost clip, so it has to come before the shapes
 * of a frame; the Add methods turn shapes into four vertices each, and Flush draws what has
 * gathered. Upright shapes are cut to the clip's rectangle before they become vertices, round clip
 * corners are cut in the fragment shader, and turned shapes that cross a clip are drawn alone
 * under a scissor.
 */
#include "engine/display/batch.h"

#include "engine/display/atlas.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <epoxy/gl.h>
#include <glm/glm.hpp>

namespace engine
{
namespace
{
// Positions are pixels counted from the lower left: at a width of 800, toClip.x is 2 / 800, so x =
// 0 becomes -1 and x = 800 becomes 1. The flat values are equal at all four corners of a shape;
// the others run between them.
constexpr const char* kVertexShader = R"(
layout(location = 0) in vec4 positionAt;
layout(location = 1) in vec4 halfTexel;
layout(location = 2) in vec4 edge;
layout(location = 3) in vec4 clipPlace;
layout(location = 4) in vec4 clipEdge;
layout(location = 5) in vec4 fillColor;
layout(location = 6) in vec4 rimColor;
uniform vec2 toClip;
out vec2 at;
out vec3 texel;
out vec4 fill;
flat out vec4 shape; // half its size, radius, softness
flat out float borderWidth;
flat out vec4 borderColor;
out vec2 inClip;
flat out vec3 clip;
void main()
{
    at = positionAt.zw;
    texel = vec3(halfTexel.zw, edge.w);
    fill = fillColor;
    shape = vec4(halfTexel.xy, edge.xy);
    borderWidth = edge.z;
    borderColor = rimColor;
    inClip = clipPlace.xy;
    clip = vec3(clipPlace.zw, clipEdge.x);
    gl_Position = vec4(positionAt.xy * toClip - 1.0, 0.0, 1.0);
}
)";
constexpr int kRealRows = 5, kColorRows = 2; // of four values each

// `outside` is the distance to the rounded edge, negative within. At softness 1 the cover falls
// from 1 to 0 between half a unit inside and half a unit outside; softer edges follow an S curve,
// where 0.25 becomes 0.0625 * 2.5, about 0.16. The border lies inside the edge: with width 2 it is
// full at -1 and half at -2. As colours carry their alpha, the cover scales all four channels
// alike.
constexpr const char* kFragmentShader = R"(
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray atlas;
in vec2 at;
in vec3 texel;
in vec4 fill;
flat in vec4 shape;
flat in float borderWidth;
flat in vec4 borderColor;
in vec2 inClip;
flat in vec3 clip;
out vec4 color;
void main()
{
    vec2 beyond = abs(at) - shape.xy + shape.z;
    float outside = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - shape.z;
    float cover = clamp(0.5 - outside / shape.w, 0.0, 1.0);
    cover *= shape.w > 1.0 ? cover * (3.0 - 2.0 * cover) : 1.0;
    cover *= clamp(0.5 + clip.z - length(max(abs(inClip) - clip.xy, 0.0)), 0.0, 1.0);
    float rim = clamp(0.5 + outside + borderWidth, 0.0, 1.0);

    vec4 inside = fill * texture(atlas, texel);
    color = (inside * (1.0 - rim * borderColor.a) + borderColor * rim) * cover;
    // Slow runs from dark to dark would show steps; a grain finer than one step hides them.
    color.rgb += (fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403))) - 0.5) / 256.0 * color.a;
}
)";

constexpr float kWorthSparing = 10000; // pixels; below that more shapes cost more than they spare

Bounds Overlap(const Bounds& a, const Bounds& b) { return {glm::max(a.low, b.low), glm::min(a.high, b.high)}; }
bool IsEmpty(const Bounds& bounds) { return bounds.low.x >= bounds.high.x || bounds.low.y >= bounds.high.y; }

// A margin puts corners beyond the shape, where the share leaves 0 to 1. From 200 to 250 at a
// share of 1.2 would be 260, which is held at 255 because it would not fit a byte.
Rgba Blend(const Rgba& from, const Rgba& to, float share)
{
    Rgba blend;
    for (int i = 0; i < 4; ++i)
        blend[i] =
            static_cast<std::uint8_t>(std::lround(std::clamp(from[i] + (to[i] - from[i]) * share, 0.0f, 255.0f)));
    return blend;
}
}

Batch::Batch(const Atlas& atlas) : _atlas(atlas), _program(kVertexShader, kFragmentShader)
{
    _toClip = _program.Uniform("toClip");
    glGenVertexArrays(1, &_arrays);
    glBindVertexArray(_arrays);
    glGenBuffers(1, &_buffer);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    for (int row = 0; row < kRealRows + kColorRows; ++row)
    {
        const bool isColor = row >= kRealRows;
        // Rows 0 to 4 are 16 bytes of floats each; rows 5 and 6 are 4 bytes each from `fill` on,
        // read as 0 to 1. The order in Vertex and the locations in the shader have to change
        // together.
        const std::size_t offset = isColor ? offsetof(Vertex, fill) + 4 * (row - kRealRows) : 16 * row;
        glEnableVertexAttribArray(row);
        glVertexAttribPointer(row, 4, isColor ? GL_UNSIGNED_BYTE : GL_FLOAT, isColor, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    }
    // The vertex array remembers this binding, so Flush gets the indices back by binding the array
    // alone.
    glGenBuffers(1, &_indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
}

Batch::~Batch()
{
    glDeleteBuffers(1, &_buffer);
    glDeleteBuffers(1, &_indices);
    glDeleteVertexArrays(1, &_arrays);
}

void Batch::Begin(int width, int height)
{
    glEnable(GL_BLEND);
    // The source counts in full because its colours are already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    _program.Use();
    glUniform2f(_toClip, 2.0f / width, 2.0f / height);
    const Bounds screen{{0, 0}, {width, height}};
    _clips.assign(1, {screen, screen, 0});
    _flushCount = 0;
}

void Batch::BeginClip(const Bounds& onScreen, float radius)
{
    const glm::vec2 half = onScreen.Size() / 2.0f;
    // `seen` shrinks with nested clips, but `own` stays whole, or the round corners would move
    // inwards. A radius of 16 on a box of 100 x 20 is held to 10, half the shorter side.
    _clips.push_back({Overlap(_clips.back().seen, onScreen), onScreen, std::min({radius, half.x, half.y})});
}

// The innermost clip into whose round corners something reaches.
const Batch::Clip* Batch::CornersThatCut(const Bounds& onScreen) const
{
    for (auto clip = _clips.rbegin(); clip != _clips.rend(); ++clip)
    {
        // A corner is reached only by what leaves the core in both directions. If a clip runs from
        // 0 to 100 with radius 10, its core runs from 10 to 90: a shape at x 20 to 30 may touch
        // the lower edge and still needs no rounding.
        const Bounds core = clip->own.Inset(glm::vec2(clip->radius));
        if (clip->radius > 0 && (onScreen.low.x < core.low.x || onScreen.high.x > core.high.x) &&
            (onScreen.low.y < core.low.y || onScreen.high.y > core.high.y))
            return &*clip;
    }
    return nullptr;
}

Batch::Clip Batch::ClipOf(const Bounds& onScreen) const
{
    const Clip* round = CornersThatCut(onScreen);
    return {_clips.back().seen, round ? round->own : _clips.back().seen, round ? round->radius : 0};
}

void Batch::EndClip()
{
    // The screen itself stays, since whatever adds shapes reads the last clip.
    if (_clips.size() > 1)
        _clips.pop_back();
}

// Two triangles for each shape, whose corners are lower left, lower right, upper left, upper right.
void Batch::IndexShapes(std::size_t count)
{
    if (count <= _indexedShapes)
        return;
    // Indices depend only on a shape's place in the batch: the second one gets 4, 5, 6, 6, 5, 7.
    // Making twice as many as needed keeps uploads rare. The vertex array must be bound here, as
    // it decides which index buffer is filled.
    _indexedShapes = count * 2;
    std::vector<std::uint32_t> corners;
    corners.reserve(_indexedShapes * 6);
    for (std::uint32_t first = 0; first < _indexedShapes * 4; first += 4)
        for (const std::uint32_t corner : {0, 1, 2, 2, 1, 3})
            corners.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * sizeof(corners[0]), corners.data(), GL_STATIC_DRAW);
}

void Batch::Flush()
{
    if (_vertices.empty())
        return;
    const std::size_t count = _vertices.size() / 4;
    _program.Use();
    glBindVertexArray(_arrays);
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    IndexShapes(count);
    _atlas.Bind();
    const std::size_t size = _vertices.size() * sizeof(Vertex);
    // Room for twice the need, so that a slowly growing screen does not allocate at every flush.
    if (size > _bufferSize)
        glBufferData(GL_ARRAY_BUFFER, _bufferSize = size * 2, nullptr, GL_STREAM_DRAW);
    glBufferSubData(GL_ARRAY_BUFFER, 0, size, _vertices.data());
    glDrawElements(GL_TRIANGLES, static_cast<int>(count * 6), GL_UNSIGNED_INT, nullptr);
    _vertices.clear();
    ++_flushCount;
}

void Batch::Push(const Shape& shape, const Bounds& fromMiddle, const Bounds& onScreen)
{
    // Without a corner to cut, the vertices get radius 1 at distance 0, which the shader turns
    // into 0.5 + 1, clamped to full cover.
    const Clip* clip = CornersThatCut(onScreen);
    for (const float y : {fromMiddle.low.y, fromMiddle.high.y})
        for (const float x : {fromMiddle.low.x, fromMiddle.high.x})
        {
            // From 0 at the lower left of the shape to 1 at its upper right, so a part cut from it
            // keeps picture and gradient in place: with a half width of 10, x = 5 gives 0.75.
            const glm::vec2 share = 0.5f + 0.5f * glm::vec2(x, y) / shape.half;
            const glm::vec2 position = shape.middle + shape.axisX * x + shape.axisY * y;
            _vertices.push_back(
                {.position = position,
                 .at = {x, y},
                 .half = shape.half,
                 .texel = glm::mix(shape.texelLow, shape.texelHigh, share),
                 .radius = shape.radius,
                 .softness = shape.softness,
                 .borderWidth = shape.borderWidth,
                 .layer = shape.layer,
                 .inClip = clip ? position - clip->own.Middle() : glm::vec2(0),
                 .clipCore = clip ? clip->own.Size() / 2.0f - clip->radius : glm::vec2(0),
                 .clipRadius = clip ? clip->radius : 1,
                 .unused = {},
                 .fill = shape.top == shape.bottom ? shape.top : Blend(shape.bottom, shape.top, share.y),
                 .border = shape.border});
        }
}

void Batch::Add(const Shape& shape, float margin)
{
    if (shape.IsUpright())
        AddPart(shape, {shape.middle - shape.half - margin, shape.middle + shape.half + margin});
    else
        AddTurned(shape, margin);
}

void Batch::AddAround(const Bounds& hidden, const Shape& shape, float margin)
{
    // Takes the shape as upright; its axes are not looked at.
    const Bounds all{shape.middle - shape.half - margin, shape.middle + shape.half + margin};
    const Bounds inner = Overlap(hidden, all);
    if (IsEmpty(inner) || inner.Size().x * inner.Size().y < kWorthSparing)
        return AddPart(shape, all);
    // Above and below at full width, then left and right between them. The four must not overlap,
    // or translucent pixels would be blended twice. Empty ones are dropped by AddPart.
    AddPart(shape, {{all.low.x, inner.high.y}, all.high});
    AddPart(shape, {all.low, {all.high.x, inner.low.y}});
    AddPart(shape, {{all.low.x, inner.low.y}, {inner.low.x, inner.high.y}});
    AddPart(shape, {{inner.high.x, inner.low.y}, {all.high.x, inner.high.y}});
}

// What stands upright is cut to the clip here, so that clips cost nothing.
void Batch::AddPart(const Shape& shape, const Bounds& part)
{
    const Bounds visible = Overlap(part, _clips.back().seen);
    if (!IsEmpty(visible))
        Push(shape, {visible.low - shape.middle, visible.high - shape.middle}, visible);
}

// Only what is turned and reaches over the edge of a clip needs the driver's help.
void Batch::AddTurned(const Shape& shape, float margin)
{
    const glm::vec2 half = shape.half + margin;
    // Half the size of the upright box around the turned shape: a half of (20, 5) turned by a
    // quarter gives (5, 20).
    const glm::vec2 reach = glm::abs(shape.axisX) * half.x + glm::abs(shape.axisY) * half.y;
    const Bounds all{shape.middle - reach, shape.middle + reach};
    const Bounds& clip = _clips.back().seen;
    const Bounds visible = Overlap(all, clip);
    if (IsEmpty(visible))
        return;
    // Overlap passes the numbers on unchanged when nothing is cut, so an exact comparison is
    // enough here.
    if (visible.low == all.low && visible.high == all.high)
        return Push(shape, {-half, half}, visible);

    // A scissor holds for whole draw calls. Shapes gathered so far have to go out before it is
    // set, and this one before it is lifted; that also keeps the order of painting.
    Flush();
    const glm::ivec2 low(clip.low), size(clip.Size());
    glEnable(GL_SCISSOR_TEST);
    glScissor(low.x, low.y, size.x, size.y);
    Push(shape, {-half, half}, visible);
    Flush();
    glDisable(GL_SCISSOR_TEST);
}
}
