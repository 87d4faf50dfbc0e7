#include "engine/display/renderer.h"

#include "engine/display/batch.h"
#include "engine/display/image_cache.h"
#include "engine/display/views/views.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <epoxy/gl.h>
#include <glm/glm.hpp>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine
{
namespace
{
constexpr float kLargestPicture = Atlas::kSide - 2; // pixels; a larger one is stretched

// Tints may come with values outside 0 to 1.
Rgba Pack(const Color& color, float alpha)
{
    const float opacity = std::clamp(color.a * alpha, 0.0f, 1.0f);
    const auto channel = [&](float value) {
        return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.0f, 1.0f) * opacity * 255));
    };
    return {channel(color.r), channel(color.g), channel(color.b), channel(1)};
}

// How an element stands on the screen: its axes at length 1, and how many pixels one of its units takes along each.
struct Stand
{
    explicit Stand(const glm::mat3& transform) : origin(transform[2])
    {
        const glm::vec2 x(transform[0]), y(transform[1]);
        scale = {glm::length(x), glm::length(y)};
        if (!IsFlat())
            axisX = x / scale.x, axisY = y / scale.y;
    }
    bool IsFlat() const { return !(scale.x > 0 && scale.y > 0); }
    bool IsUpright() const { return axisX == glm::vec2(1, 0) && axisY == glm::vec2(0, 1); }

    glm::vec2 ToScreen(glm::vec2 point) const
    {
        return origin + axisX * (point.x * scale.x) + axisY * (point.y * scale.y);
    }
    Bounds Around(const Bounds& bounds) const
    {
        const glm::vec2 middle = ToScreen((bounds.low + bounds.high) * 0.5f);
        const glm::vec2 half = bounds.Size() * scale * 0.5f;
        const glm::vec2 reach = glm::abs(axisX) * half.x + glm::abs(axisY) * half.y;
        return {middle - reach, middle + reach};
    }
    // Edges on whole pixels keep hairlines sharp and leave no seam between neighbours.
    Shape Place(const Bounds& bounds) const
    {
        Shape shape;
        shape.axisX = axisX;
        shape.axisY = axisY;
        const Bounds onScreen = IsUpright() ? Whole(Around(bounds)) : Around(bounds);
        shape.middle = (onScreen.low + onScreen.high) * 0.5f;
        shape.half = (IsUpright() ? onScreen.Size() : bounds.Size() * scale) * 0.5f;
        return shape;
    }

    glm::vec2 origin;
    glm::vec2 axisX{1, 0}, axisY{0, 1};
    glm::vec2 scale;
};

void ShowImage(Shape& shape, const Atlas::Place& place)
{
    constexpr float kTexel = 1.0f / Atlas::kSide;
    shape.layer = static_cast<float>(place.layer);
    shape.texelLow = glm::vec2(place.x, place.y + place.height) * kTexel;
    shape.texelHigh = glm::vec2(place.x + place.width, place.y) * kTexel;
}
}

// A page of one colour that covers the screen becomes its ground: clearing costs far less than drawing.
static std::span<const DrawList::Entry> LeaveOutWhatIsCovered(std::span<const DrawList::Entry> entries,
                                                              glm::vec2 screen, Color& ground)
{
    std::size_t first = 0;
    int clips = 0;
    for (std::size_t i = 0; i < entries.size(); ++i)
    {
        const DrawList::Entry& entry = entries[i];
        clips +=
            std::holds_alternative<DrawList::Clip>(entry.what) - std::holds_alternative<DrawList::ClipEnd>(entry.what);
        const auto* box = std::get_if<DrawList::Box>(&entry.what);
        if (!box || clips > 0 || entry.transform != glm::mat3(1) || !Whole(box->bounds).Contains({0, 0}) ||
            !Whole(box->bounds).Contains(screen))
            continue;
        if (const BoxLook& look = box->look;
            look.top == look.bottom && look.top.a * entry.alpha >= 1 && look.radius <= 0 && look.border.a <= 0)
            ground = look.top, first = i + 1;
    }
    return entries.subspan(first);
}

// Drawing in software takes many megabytes for each frame. Left alone, the C library gives them back to the system
// after each one, and fetching them anew takes longer than the drawing.
static void KeepFreedMemory()
{
#ifdef __GLIBC__
    constexpr int kBytes = 32 * 1024 * 1024; // the most that it takes
    mallopt(M_TRIM_THRESHOLD, 8 * kBytes);
    mallopt(M_TOP_PAD, kBytes);
    mallopt(M_MMAP_THRESHOLD, kBytes);
#endif
}

struct Renderer::State
{
    ImageCache images{[this] { batch.Flush(); }};
    Batch batch{images.GetAtlas()};
    Views views;
    std::vector<DrawList::Entry> drawn;
    std::tuple<int, int, Color> drawnOn;

    void Draw(const DrawList::Box& box, const Stand& stand, float alpha);
    void DrawShadow(const BoxLook& look, const Shape& box, const Stand& stand, float alpha);
    void Draw(const DrawList::Picture& picture, const Stand& stand, float alpha);
    void Draw(const DrawList::Text& text, const Stand& stand, float alpha);
    void Draw(const DrawList::View& view, const Stand&, float alpha)
    {
        batch.Flush();
        views.Show(view, batch.ClipOf(view.bounds), alpha, {std::get<0>(drawnOn), std::get<1>(drawnOn)});
    }
    void Draw(const DrawList::Clip& clip, const Stand& stand, float)
    {
        batch.BeginClip(Whole(stand.Around(clip.bounds)), clip.radius);
    }
    void Draw(const DrawList::ClipEnd&, const Stand&, float) { batch.EndClip(); }
};

void Renderer::State::Draw(const DrawList::Box& box, const Stand& stand, float alpha)
{
    const BoxLook& look = box.look;
    const float scale = std::min(stand.scale.x, stand.scale.y);
    Shape shape = stand.Place(box.bounds);
    if (shape.half.x <= 0 || shape.half.y <= 0)
        return;
    ShowImage(shape, images.GetAtlas().White());
    shape.radius = std::min({look.radius * scale, shape.half.x, shape.half.y});
    if (look.shadow.a > 0)
        DrawShadow(look, shape, stand, alpha);

    shape.top = Pack(look.top, alpha);
    shape.bottom = Pack(look.bottom, alpha);
    if (look.border.a > 0 && look.borderWidth > 0)
    {
        shape.border = Pack(look.border, alpha);
        shape.borderWidth = std::max(look.borderWidth * scale, 1.0f);
    }
    if (shape.top[3] || shape.bottom[3] || shape.border[3])
        batch.Add(shape, stand.IsUpright() ? 0 : 1);
}

void Renderer::State::DrawShadow(const BoxLook& look, const Shape& box, const Stand& stand, float alpha)
{
    const float scale = std::min(stand.scale.x, stand.scale.y);
    const float blur = std::max(look.shadowBlur * scale, 1.0f);
    Shape shadow = box;
    shadow.middle.y -= look.shadowDrop * scale;
    shadow.radius = std::min({box.radius + blur / 2, box.half.x, box.half.y});
    shadow.softness = blur * 2;
    shadow.top = shadow.bottom = Pack(look.shadow, alpha);
    if (stand.IsUpright() && std::min(look.top.a, look.bottom.a) * alpha >= 1)
        batch.AddAround({box.middle - box.half + box.radius, box.middle + box.half - box.radius}, shadow, blur);
    else
        batch.Add(shadow, blur);
}

void Renderer::State::Draw(const DrawList::Picture& picture, const Stand& stand, float alpha)
{
    Shape shape = stand.Place(picture.bounds);
    const glm::vec2 size = glm::min(glm::round(shape.half * 2.0f), kLargestPicture);
    if (size.x < 1 || size.y < 1)
        return;
    const ImageCache::Entry& image = images.Picture(picture.name, static_cast<int>(size.x), static_cast<int>(size.y));
    if (image.blank)
        return;
    ShowImage(shape, image.place);
    shape.top = shape.bottom = Pack(picture.tint, alpha);
    batch.Add(shape, stand.IsUpright() ? 0 : 1);
}

// Letters stand on whole pixels in height and on quarters across: crisp, and evenly spaced.
void Renderer::State::Draw(const DrawList::Text& text, const Stand& stand, float alpha)
{
    const float size = text.layout.Style().size * stand.scale.y;
    if (size < 1)
        return;
    const float squeeze = stand.scale.x / stand.scale.y; // of a card that is being turned over
    Shape shape;
    shape.axisX = stand.axisX;
    shape.axisY = stand.axisY;
    const Rgba usual = Pack(text.color, alpha);
    for (const TextLayout::Glyph& glyph : text.layout.Glyphs())
    {
        if (text.characters >= 0 && glyph.character >= static_cast<std::uint32_t>(text.characters))
            continue;
        shape.top = usual;
        for (const ColorRun& run : text.runs)
            if (glyph.character >= run.from && glyph.character < run.to)
                shape.top = Pack(run.color, alpha);
        shape.bottom = shape.top;
        glm::vec2 origin = stand.ToScreen(text.topLeft + glm::vec2(glyph.position.x, -glyph.position.y));
        int shift = 0;
        if (stand.IsUpright())
        {
            const long steps = std::lround(origin.x * ImageCache::kShifts);
            shift = static_cast<int>(steps & (ImageCache::kShifts - 1));
            origin = {static_cast<float>(steps - shift) / ImageCache::kShifts, std::round(origin.y)};
        }
        const ImageCache::Entry& image = images.Glyph(glyph.face, glyph.index, size, shift);
        if (image.blank)
            continue;
        ShowImage(shape, image.place);
        shape.half = glm::vec2(image.place.width * squeeze, image.place.height) * 0.5f;
        const glm::vec2 toMiddle(image.left * squeeze + shape.half.x, image.top - shape.half.y);
        shape.middle = origin + shape.axisX * toMiddle.x + shape.axisY * toMiddle.y;
        batch.Add(shape);
    }
}

Renderer::Renderer()
{
    KeepFreedMemory();
    _state = std::make_unique<State>();
}
Renderer::~Renderer() = default;
int Renderer::BatchCount() const { return _state->batch.FlushCount() + _state->views.CallCount(); }

bool Renderer::HasDrawn(const DrawList& list, int width, int height, Color ground) const
{
    return _state->images.IsSettled() && _state->drawnOn == std::tuple(width, height, ground) &&
           _state->drawn == list.Entries();
}

void Renderer::Draw(const DrawList& list, int width, int height, Color ground)
{
    _state->drawn = list.Entries();
    _state->drawnOn = {width, height, ground};
    const auto seen = LeaveOutWhatIsCovered(list.Entries(), {width, height}, ground);
    _state->views.Shoot(seen, {width, height});
    glViewport(0, 0, width, height);
    glClearColor(ground.r, ground.g, ground.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);

    _state->images.BeginFrame();
    _state->batch.Begin(width, height);
    for (const DrawList::Entry& entry : seen)
    {
        const Stand stand(entry.transform);
        if (!stand.IsFlat())
            std::visit([&](const auto& what) { _state->Draw(what, stand, entry.alpha); }, entry.what);
    }
    _state->batch.Flush();
}

void Renderer::Rehearse(int width, int height) { _state->views.Rehearse({width, height}); }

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
