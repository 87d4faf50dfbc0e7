/*
 * Turns boxes, pictures and text from an element's own space into entries of the draw list. An
 * upright element is worked out directly in screen pixels with an identity transform; any other
 * keeps its own axes, scaled to pixels, and passes a matrix along. Clips form a stack of screen
 * rectangles, each cut to the one before, and Sees tests against the innermost.
 */
#include "engine/ui/painter.h"

#include "engine/scene/screen.h"

#include <algorithm>

namespace engine
{
namespace
{
// Shadows and glyphs may reach a little beyond the rectangle of their element.
constexpr float kOverhang = 32;

Bounds Scaled(const Bounds& bounds, float scale) { return {bounds.low * scale, bounds.high * scale}; }

BoxLook Scaled(BoxLook look, float scale)
{
    look.radius *= scale;
    look.borderWidth *= scale;
    look.shadowBlur *= scale;
    look.shadowDrop *= scale;
    return look;
}

// Applied to the colours of pictures and text; those of a box are passed on as they are.
Color Clamped(Color color)
{
    const auto clamp = [](float channel) { return std::clamp(channel, 0.0f, 1.0f); };
    return {clamp(color.r), clamp(color.g), clamp(color.b), clamp(color.a)};
}
}

// Neither turned nor mirrored, and as wide as high: sizes can be given in pixels, which keeps edges and letters sharp.
bool Painter::IsUpright() const
{
    return _toScreen[0].y == 0 && _toScreen[1].x == 0 && _toScreen[0].x == _toScreen[1].y && _toScreen[0].x > 0;
}

// For what is given in pixels of the screen, though it is then turned or stretched.
glm::mat3 Painter::AtScreenScale() const
{
    // Only the two axes are divided, not the translation. At a scale of 2 a corner at 10 is handed
    // over as 20 and the halved axes bring it to the same place.
    glm::mat3 matrix = _toScreen;
    matrix[0] /= Screen::Scale();
    matrix[1] /= Screen::Scale();
    return matrix;
}

Bounds Painter::OnScreen(const Bounds& bounds) const
{
    const glm::vec2 corners[] = {bounds.low, {bounds.high.x, bounds.low.y}, bounds.high, {bounds.low.x, bounds.high.y}};
    // Starts from a real corner, since starting from zero would draw the origin into the result.
    // All four corners are needed because a turned rectangle may have its extremes at any of them.
    Bounds all{_toScreen * glm::vec3(corners[0], 1), _toScreen * glm::vec3(corners[0], 1)};
    for (const glm::vec2 corner : corners)
    {
        const glm::vec2 point = _toScreen * glm::vec3(corner, 1);
        all = {glm::min(all.low, point), glm::max(all.high, point)};
    }
    return all;
}

bool Painter::Sees(const Bounds& bounds) const
{
    if (_clips.empty())
        return true;
    const Bounds shown = OnScreen(bounds);
    const Bounds& clip = _clips.back();
    // The overhang is in units, so at a scale of 2 an element up to 64 pixels outside the clip
    // still counts as seen.
    const float overhang = kOverhang * Screen::Scale();
    return shown.high.x + overhang > clip.low.x && shown.low.x - overhang < clip.high.x &&
           shown.high.y + overhang > clip.low.y && shown.low.y - overhang < clip.high.y;
}

void Painter::BeginClip(const Bounds& bounds)
{
    Bounds shown = OnScreen(bounds);
    if (!_clips.empty())
        shown = {glm::max(shown.low, _clips.back().low), glm::min(shown.high, _clips.back().high)};
    _clips.push_back(shown);
    _list.Add(DrawList::Clip{shown});
}

void Painter::EndClip()
{
    // Needs a BeginClip before it, as popping an empty stack is undefined.
    _clips.pop_back();
    _list.Add(DrawList::ClipEnd());
}

void Painter::Box(const Bounds& bounds, const BoxLook& look)
{
    if (IsUpright())
        _list.Add(DrawList::Box{OnScreen(bounds), Scaled(look, _toScreen[0].x)}, glm::mat3(1), _alpha);
    else
        _list.Add(DrawList::Box{Scaled(bounds, Screen::Scale()), Scaled(look, Screen::Scale())}, AtScreenScale(),
                  _alpha);
}

void Painter::Picture(const Bounds& bounds, const std::string& name, Color tint)
{
    if (IsUpright())
        _list.Add(DrawList::Picture{OnScreen(bounds), name, Clamped(tint)}, glm::mat3(1), _alpha);
    else
        _list.Add(DrawList::Picture{Scaled(bounds, Screen::Scale()), name, Clamped(tint)}, AtScreenScale(), _alpha);
}

void Painter::Text(const TextLayout& layout, glm::vec2 topLeft, Color color, int characters)
{
    const glm::vec2 onScreen = _toScreen * glm::vec3(topLeft, 1);
    // The layout is already in pixels, so it can be placed directly only at exactly the screen's
    // scale. Rounding to whole pixels keeps letters sharp: 15.45 becomes 15.
    if (IsUpright() && _toScreen[0].x == Screen::Scale())
        _list.Add(DrawList::Text{layout, glm::round(onScreen), Clamped(color), characters}, glm::mat3(1), _alpha);
    else
        _list.Add(DrawList::Text{layout, topLeft * Screen::Scale(), Clamped(color), characters}, AtScreenScale(),
                  _alpha);
}
}
