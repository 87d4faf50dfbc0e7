#include "engine/display/renderer.h"

#include "engine/core/log.h"
#include "engine/display/atlas.h"
#include "engine/display/pictures.h"
#include "engine/text/fonts.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <epoxy/gl.h>
#include <glm/glm.hpp>
#include <stdexcept>
#include <unordered_map>

namespace engine
{
namespace
{
// Everything on the screen is a rounded rectangle with a picture on it: a glyph and a plain picture have corners of
// radius 0, a plain box shows a white spot of the atlas, and a shadow is a box whose edge is many pixels soft.
constexpr const char* kVertexShader = R"(#version 300 es
layout(location = 0) in vec4 axes;       // where the shape's own x and y point on the screen
layout(location = 1) in vec4 middleHalf; // its middle on the screen, half its size
layout(location = 2) in vec4 part;       // lower left and upper right of what is drawn, from the middle
layout(location = 3) in vec4 edge;       // corner radius, softness, border width, layer of the atlas
layout(location = 4) in vec4 texels;     // lower left and upper right on the atlas
layout(location = 5) in vec4 top;
layout(location = 6) in vec4 bottom;
layout(location = 7) in vec4 border;
uniform vec2 toClip;
out vec2 at;
out vec3 texel;
out vec4 fill;
flat out vec4 shape;
flat out float borderWidth;
flat out vec4 borderColor;
void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    at = mix(part.xy, part.zw, corner);
    vec2 share = 0.5 + 0.5 * at / middleHalf.zw;
    texel = vec3(mix(texels.xy, texels.zw, share), edge.w);
    fill = mix(bottom, top, share.y);
    shape = vec4(middleHalf.zw, edge.xy);
    borderWidth = edge.z;
    borderColor = border;
    vec2 position = middleHalf.xy + axes.xy * at.x + axes.zw * at.y;
    gl_Position = vec4(position * toClip - 1.0, 0.0, 1.0);
}
)";

constexpr const char* kFragmentShader = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray atlas;
in vec2 at;
in vec3 texel;
in vec4 fill;
flat in vec4 shape;
flat in float borderWidth;
flat in vec4 borderColor;
out vec4 color;
void main()
{
    vec2 beyond = abs(at) - shape.xy + shape.z;
    float outside = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - shape.z;
    float cover = clamp(0.5 - outside / shape.w, 0.0, 1.0);
    cover *= shape.w > 1.0 ? cover * (3.0 - 2.0 * cover) : 1.0;
    float rim = clamp(0.5 + outside + borderWidth, 0.0, 1.0);

    vec4 inside = fill * texture(atlas, texel);
    color = (inside * (1.0 - rim * borderColor.a) + borderColor * rim) * cover;
    // Slow runs from dark to dark would show steps; a grain finer than one step hides them.
    color.rgb += (fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403))) - 0.5) / 256.0 * color.a;
}
)";

using Rgba = std::array<std::uint8_t, 4>;

struct Instance
{
    glm::vec2 axisX, axisY;
    glm::vec2 middle, half;
    glm::vec2 low, high;
    float radius, softness, borderWidth, layer;
    glm::vec2 texelLow, texelHigh;
    Rgba top, bottom, border;
};

// Tints may come with values outside 0 to 1.
Rgba Pack(const Color& color, float alpha)
{
    const float opacity = std::clamp(color.a * alpha, 0.0f, 1.0f);
    const auto channel = [&](float value) {
        return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.0f, 1.0f) * opacity * 255));
    };
    return {channel(color.r), channel(color.g), channel(color.b), channel(1)};
}

unsigned Compile(GLenum kind, const char* source)
{
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    int done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (!done)
    {
        char reason[1000] = "";
        glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        throw std::runtime_error(std::string("The graphics driver refuses a shader: ") + reason);
    }
    return shader;
}

Bounds Overlap(const Bounds& a, const Bounds& b) { return {glm::max(a.low, b.low), glm::min(a.high, b.high)}; }
bool IsEmpty(const Bounds& bounds) { return bounds.low.x >= bounds.high.x || bounds.low.y >= bounds.high.y; }
Bounds Whole(const Bounds& bounds) { return {glm::round(bounds.low), glm::round(bounds.high)}; }

// How a local rectangle stands on the screen: its axes at length 1, and how many pixels one local unit takes on each.
struct Stand
{
    explicit Stand(const glm::mat3& transform) : origin(transform[2])
    {
        const glm::vec2 x(transform[0]), y(transform[1]);
        scale = {glm::length(x), glm::length(y)};
        if (scale.x > 0 && scale.y > 0)
            axisX = x / scale.x, axisY = y / scale.y;
        upright = axisX == glm::vec2(1, 0) && axisY == glm::vec2(0, 1);
    }
    bool IsFlat() const { return !(scale.x > 0 && scale.y > 0); }
    glm::vec2 ToScreen(glm::vec2 point) const
    {
        return origin + axisX * (point.x * scale.x) + axisY * (point.y * scale.y);
    }
    Bounds ToScreen(const Bounds& bounds) const
    {
        Bounds all{ToScreen(bounds.low), ToScreen(bounds.low)};
        for (const glm::vec2 corner :
             {glm::vec2(bounds.low.x, bounds.high.y), glm::vec2(bounds.high.x, bounds.low.y), bounds.high})
        {
            all.low = glm::min(all.low, ToScreen(corner));
            all.high = glm::max(all.high, ToScreen(corner));
        }
        return all;
    }

    glm::vec2 origin;
    glm::vec2 axisX{1, 0}, axisY{0, 1};
    glm::vec2 scale;
    bool upright;
};

// A glyph or a picture as it stands in the atlas, at exactly the size at which it is shown.
struct Cached
{
    Atlas::Place place;
    int left = 0, top = 0;
    bool blank = false;
};

struct PictureSize
{
    std::string name;
    int width, height;
    bool operator==(const PictureSize&) const = default;
};
struct PictureSizeHash
{
    std::size_t operator()(const PictureSize& size) const
    {
        return std::hash<std::string>()(size.name) ^ (static_cast<std::size_t>(size.width) << 20) ^ size.height;
    }
};

constexpr float kSizeSteps = 8;  // glyphs are drawn anew for each eighth of a pixel in size
constexpr float kShiftSteps = 4; // and for each quarter that they stand off the pixel grid
}

struct Renderer::State
{
    Atlas atlas;
    std::unordered_map<std::uint64_t, Cached> glyphs;
    std::unordered_map<PictureSize, Cached, PictureSizeHash> pictures;
    int picturesVersion = 0;

    unsigned program = 0, arrays = 0, buffer = 0;
    int toClip = -1;
    std::vector<Instance> instances;
    std::vector<Bounds> clips;
    int batchCount = 0;

    State();
    ~State();
    void Flush();
    void StartAtlasAfresh();
    void Add(Instance instance, const Bounds& reach);
    void AddCutByScissor(const Instance& instance);

    void Draw(const DrawList::Box& box, const Stand& stand, float alpha);
    void Draw(const DrawList::Picture& picture, const Stand& stand, float alpha);
    void Draw(const DrawList::Text& text, const Stand& stand, float alpha);
    void Draw(const DrawList::Clip& clip, const Stand& stand, float)
    {
        clips.push_back(Overlap(clips.back(), Whole(stand.ToScreen(clip.bounds))));
    }
    void Draw(const DrawList::ClipEnd&, const Stand&, float)
    {
        if (clips.size() > 1)
            clips.pop_back();
    }

    const Cached& Glyph(std::uint16_t face, std::uint32_t index, float size, int shift);
    const Cached& Picture(const std::string& name, int width, int height);
    Cached Store(const Image& image);
    Instance Textured(const Cached& cached) const;
};

Renderer::State::State()
{
    program = glCreateProgram();
    const unsigned shaders[] = {Compile(GL_VERTEX_SHADER, kVertexShader), Compile(GL_FRAGMENT_SHADER, kFragmentShader)};
    for (const unsigned shader : shaders)
        glAttachShader(program, shader);
    glLinkProgram(program);
    for (const unsigned shader : shaders)
        glDeleteShader(shader);
    toClip = glGetUniformLocation(program, "toClip");

    glGenVertexArrays(1, &arrays);
    glBindVertexArray(arrays);
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    constexpr int kRealRows = 5, kColorRows = 3;
    for (int row = 0; row < kRealRows + kColorRows; ++row)
    {
        const bool isColor = row >= kRealRows;
        const std::size_t offset = isColor ? offsetof(Instance, top) + 4 * (row - kRealRows) : 16 * row;
        glEnableVertexAttribArray(row);
        glVertexAttribPointer(row, 4, isColor ? GL_UNSIGNED_BYTE : GL_FLOAT, isColor, sizeof(Instance),
                              reinterpret_cast<const void*>(offset));
        glVertexAttribDivisor(row, 1);
    }
}

Renderer::State::~State()
{
    glDeleteBuffers(1, &buffer);
    glDeleteVertexArrays(1, &arrays);
    glDeleteProgram(program);
}

void Renderer::State::Flush()
{
    if (instances.empty())
        return;
    atlas.Bind();
    glBufferData(GL_ARRAY_BUFFER, instances.size() * sizeof(Instance), instances.data(), GL_STREAM_DRAW);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<int>(instances.size()));
    instances.clear();
    ++batchCount;
}

void Renderer::State::StartAtlasAfresh()
{
    Flush();
    glyphs.clear();
    pictures.clear();
    atlas.StartAfresh();
}

// What stands upright is cut to the clip here, so that clips cost nothing; only what is turned needs the driver's help.
void Renderer::State::Add(Instance instance, const Bounds& reach)
{
    const Bounds& clip = clips.back();
    const Bounds visible = Overlap(reach, clip);
    if (IsEmpty(visible))
        return;
    const bool upright = instance.axisX == glm::vec2(1, 0) && instance.axisY == glm::vec2(0, 1);
    if (upright)
    {
        instance.low = visible.low - instance.middle;
        instance.high = visible.high - instance.middle;
    }
    else if (visible.low != reach.low || visible.high != reach.high)
        return AddCutByScissor(instance);
    instances.push_back(instance);
}

void Renderer::State::AddCutByScissor(const Instance& instance)
{
    Flush();
    const Bounds& clip = clips.back();
    const glm::ivec2 low(clip.low), size(clip.Size());
    glEnable(GL_SCISSOR_TEST);
    glScissor(low.x, low.y, size.x, size.y);
    instances.push_back(instance);
    Flush();
    glDisable(GL_SCISSOR_TEST);
}

Instance Renderer::State::Textured(const Cached& cached) const
{
    const Atlas::Place& place = cached.place;
    Instance instance{};
    instance.layer = static_cast<float>(place.layer);
    instance.texelLow = glm::vec2(place.x, place.y + place.height) / static_cast<float>(Atlas::kSide);
    instance.texelHigh = glm::vec2(place.x + place.width, place.y) / static_cast<float>(Atlas::kSide);
    instance.softness = 1;
    return instance;
}

void Renderer::State::Draw(const DrawList::Box& box, const Stand& stand, float alpha)
{
    const BoxLook& look = box.look;
    const float scale = std::min(stand.scale.x, stand.scale.y);
    const Atlas::Place& white = atlas.White();

    Instance instance{};
    instance.axisX = stand.axisX;
    instance.axisY = stand.axisY;
    instance.layer = static_cast<float>(white.layer);
    instance.texelLow = instance.texelHigh =
        glm::vec2(white.x + white.width / 2.0f, white.y + white.height / 2.0f) / static_cast<float>(Atlas::kSide);

    // Edges on whole pixels keep hairlines sharp and leave no seam between neighbours.
    Bounds onScreen{stand.ToScreen(box.bounds.low), stand.ToScreen(box.bounds.high)};
    if (stand.upright)
        onScreen = Whole(onScreen);
    instance.middle = (onScreen.low + onScreen.high) * 0.5f;
    instance.half = stand.upright ? onScreen.Size() * 0.5f : box.bounds.Size() * stand.scale * 0.5f;
    if (instance.half.x <= 0 || instance.half.y <= 0)
        return;
    const float mostRadius = std::min(instance.half.x, instance.half.y);
    const auto add = [&](float margin) {
        instance.low = -instance.half - margin;
        instance.high = instance.half + margin;
        const glm::vec2 reach = glm::abs(instance.axisX) * instance.high.x + glm::abs(instance.axisY) * instance.high.y;
        Add(instance, {instance.middle - reach, instance.middle + reach});
    };

    if (look.shadow.a > 0)
    {
        const Instance plain = instance;
        const float blur = std::max(look.shadowBlur * scale, 1.0f);
        instance.middle -= glm::vec2(0, look.shadowDrop * scale);
        instance.radius = std::min(look.radius * scale + blur / 2, mostRadius);
        instance.softness = blur * 2;
        instance.top = instance.bottom = Pack(look.shadow, alpha);
        add(blur);
        instance = plain;
    }
    instance.radius = std::min(look.radius * scale, mostRadius);
    instance.softness = 1;
    instance.top = Pack(look.top, alpha);
    instance.bottom = Pack(look.bottom, alpha);
    if (look.border.a > 0 && look.borderWidth > 0)
    {
        instance.border = Pack(look.border, alpha);
        instance.borderWidth = std::max(look.borderWidth * scale, 1.0f);
    }
    if (instance.top[3] || instance.bottom[3] || instance.border[3])
        add(stand.upright ? 0 : 1);
}

Cached Renderer::State::Store(const Image& image)
{
    Cached cached;
    if (image.IsEmpty())
        cached.blank = true;
    else if (const auto place = atlas.Add(image))
        cached.place = *place;
    else
    {
        StartAtlasAfresh();
        const auto second = atlas.Add(image);
        cached.blank = !second;
        if (second)
            cached.place = *second;
        else
            Log::Warning("An image of {} x {} pixels is too large to be drawn", image.width, image.height);
    }
    return cached;
}

const Cached& Renderer::State::Picture(const std::string& name, int width, int height)
{
    PictureSize size{name, width, height};
    const auto found = pictures.find(size);
    if (found != pictures.end())
        return found->second;
    const Cached cached = Store(Pictures::Get(name).ScaledTo(width, height));
    return pictures[std::move(size)] = cached;
}

void Renderer::State::Draw(const DrawList::Picture& picture, const Stand& stand, float alpha)
{
    Bounds onScreen{stand.ToScreen(picture.bounds.low), stand.ToScreen(picture.bounds.high)};
    if (stand.upright)
        onScreen = Whole(onScreen);
    const glm::vec2 size = stand.upright ? onScreen.Size() : picture.bounds.Size() * stand.scale;
    if (size.x < 1 || size.y < 1)
        return;
    const Cached& cached = Picture(picture.name, static_cast<int>(std::lround(std::min(size.x, Atlas::kSide - 2.0f))),
                                   static_cast<int>(std::lround(std::min(size.y, Atlas::kSide - 2.0f))));
    if (cached.blank)
        return;
    Instance instance = Textured(cached);
    instance.axisX = stand.axisX;
    instance.axisY = stand.axisY;
    instance.middle = (onScreen.low + onScreen.high) * 0.5f;
    instance.half = size * 0.5f;
    instance.top = instance.bottom = Pack(picture.tint, alpha);
    const float margin = stand.upright ? 0 : 1;
    instance.low = -instance.half - margin;
    instance.high = instance.half + margin;
    const glm::vec2 reach = glm::abs(instance.axisX) * instance.high.x + glm::abs(instance.axisY) * instance.high.y;
    Add(instance, {instance.middle - reach, instance.middle + reach});
}

const Cached& Renderer::State::Glyph(std::uint16_t face, std::uint32_t index, float size, int shift)
{
    const auto steps = static_cast<std::uint64_t>(std::lround(size * kSizeSteps));
    const std::uint64_t key = steps << 40 | std::uint64_t{face} << 32 | std::uint64_t{index} << 2 | shift;
    const auto found = glyphs.find(key);
    if (found != glyphs.end())
        return found->second;

    const Fonts::Coverage drawn = Fonts::Draw(face, index, steps / kSizeSteps, shift / kShiftSteps);
    Image image{drawn.width, drawn.height, {}};
    image.rgba.reserve(drawn.pixels.size() * 4);
    for (const std::uint8_t coverage : drawn.pixels)
        image.rgba.insert(image.rgba.end(), 4, coverage);
    Cached cached = Store(image);
    cached.left = drawn.left;
    cached.top = drawn.top;
    return glyphs[key] = cached;
}

void Renderer::State::Draw(const DrawList::Text& text, const Stand& stand, float alpha)
{
    const float scale = stand.scale.y;
    const float size = text.layout.Style().size * scale;
    if (size < 1)
        return;
    const Rgba color = Pack(text.color, alpha);
    for (const TextLayout::Glyph& glyph : text.layout.Glyphs())
    {
        if (text.characters >= 0 && glyph.character >= static_cast<std::uint32_t>(text.characters))
            continue;
        glm::vec2 origin = stand.ToScreen(text.topLeft + glm::vec2(glyph.position.x, -glyph.position.y));
        int shift = 0;
        if (stand.upright)
        {
            const int quarters = static_cast<int>(std::lround(origin.x * kShiftSteps));
            shift = quarters & 3;
            origin = {(quarters - shift) / kShiftSteps, std::round(origin.y)};
        }
        const Cached& cached = Glyph(glyph.face, glyph.index, size, shift);
        if (cached.blank)
            continue;
        Instance instance = Textured(cached);
        instance.axisX = stand.axisX;
        instance.axisY = stand.axisY;
        instance.half = glm::vec2(cached.place.width, cached.place.height) * 0.5f;
        const glm::vec2 toMiddle = glm::vec2(cached.left, cached.top) + glm::vec2(instance.half.x, -instance.half.y);
        instance.middle = origin + instance.axisX * toMiddle.x + instance.axisY * toMiddle.y;
        instance.low = -instance.half;
        instance.high = instance.half;
        instance.top = instance.bottom = color;
        const glm::vec2 reach = glm::abs(instance.axisX) * instance.high.x + glm::abs(instance.axisY) * instance.high.y;
        Add(instance, {instance.middle - reach, instance.middle + reach});
    }
}

Renderer::Renderer() : _state(std::make_unique<State>()) {}
Renderer::~Renderer() = default;
int Renderer::BatchCount() const { return _state->batchCount; }

void Renderer::Draw(const DrawList& list, int width, int height, Color ground)
{
    State& state = *_state;
    if (state.picturesVersion != Pictures::Version())
    {
        state.picturesVersion = Pictures::Version();
        state.pictures.clear();
    }
    glViewport(0, 0, width, height);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glClearColor(ground.r, ground.g, ground.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glUseProgram(state.program);
    glUniform2f(state.toClip, 2.0f / width, 2.0f / height);
    glBindVertexArray(state.arrays);
    glBindBuffer(GL_ARRAY_BUFFER, state.buffer);

    state.batchCount = 0;
    state.clips.assign(1, Bounds{{0, 0}, {width, height}});
    for (const DrawList::Entry& entry : list.Entries())
    {
        const Stand stand(entry.transform);
        if (!stand.IsFlat())
            std::visit([&](const auto& what) { state.Draw(what, stand, entry.alpha); }, entry.what);
    }
    state.Flush();
}

Image Renderer::ReadBack(int width, int height) const
{
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    std::vector<std::uint8_t> upsideDown(row * height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    Image image{width, height, std::vector<std::uint8_t>(upsideDown.size())};
    for (int y = 0; y < height; ++y)
        std::memcpy(&image.rgba[y * row], &upsideDown[(height - 1 - y) * row], row);
    for (std::size_t i = 3; i < image.rgba.size(); i += 4)
        image.rgba[i] = 255;
    return image;
}
}
