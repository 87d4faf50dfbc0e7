/*
 * Turns what elements draw in their own space into entries of the draw list. Dots, lines and arcs
 * all end up as rounded boxes, and labels as text. Upright boxes and pictures are given in screen
 * pixels with an identity transform, others in scaled units with a matrix. The stack of open clips
 * lives in the list rather than in the painter, so painters that fill the same list share it.
 */
#include "engine/ui/painting/painter.h"

#include "engine/scene/screen.h"
#include "engine/space/shot.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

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
    // The translation column stays undivided, as it is in pixels already; only the axes must make
    // up for coordinates that were multiplied by the scale.
    glm::mat3 matrix = _toScreen;
    matrix[0] /= Screen::Scale();
    matrix[1] /= Screen::Scale();
    return matrix;
}

Bounds Painter::OnScreen(const Bounds& bounds) const
{
    // Gives the upright rectangle around all four corners: a square from -1 to 1 turned by 45
    // degrees reaches to about 1.41 on each side.
    const glm::vec2 corners[] = {bounds.low, {bounds.high.x, bounds.low.y}, bounds.high, {bounds.low.x, bounds.high.y}};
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
    // With no clip open there is nothing to test against, so the edges of the screen play no part
    // here.
    if (_list._openClips.empty())
        return true;
    const Bounds shown = OnScreen(bounds);
    const Bounds& clip = _list._openClips.back();
    const float overhang = kOverhang * Screen::Scale();
    return shown.high.x + overhang > clip.low.x && shown.low.x - overhang < clip.high.x &&
           shown.high.y + overhang > clip.low.y && shown.low.y - overhang < clip.high.y;
}

void Painter::BeginClip(const Bounds& bounds, float radius)
{
    std::vector<Bounds>& open = _list._openClips;
    const Bounds own = OnScreen(bounds);
    open.push_back(open.empty() ? own
                                : Bounds{glm::max(own.low, open.back().low), glm::min(own.high, open.back().high)});
    // A rounded clip passes its own rectangle, since the corners belong there and not where an
    // outer clip cuts it. The length of the first axis is the scale even when turned: an axis of
    // (0, 2) doubles the radius.
    _list.Add(DrawList::Clip{radius > 0 ? own : open.back(), radius * glm::length(glm::vec2(_toScreen[0]))});
}

void Painter::EndClip()
{
    // Each BeginClip needs exactly one EndClip: popping an empty stack is undefined, and
    // DrawList::Clear doesn't empty the stack.
    _list._openClips.pop_back();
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

void Painter::View(const Bounds& bounds, space::Shot shot)
{
    // The rectangle around the turned corners goes in without a matrix, which is what keeps the
    // view upright.
    _list.Add(DrawList::View{OnScreen(bounds), std::make_shared<space::Shot>(std::move(shot))}, glm::mat3(1), _alpha);
}

void Painter::Dot(glm::vec2 middle, float radius, Color color)
{
    Fill(Bounds::Around(middle, glm::vec2(2 * radius)), color, radius);
}

void Painter::Line(glm::vec2 from, glm::vec2 to, float width, Color color)
{
    const float length = glm::distance(from, to);
    // Two equal points would divide by zero; any direction will do then, as the box below becomes
    // a dot.
    const glm::vec2 along = length > 0 ? (to - from) / length : glm::vec2(1, 0);
    // The copy writes to the same list, while the turn stays out of this painter's own matrix.
    Painter turned = *this;
    turned._toScreen *=
        glm::mat3(glm::vec3(along, 0), glm::vec3(-along.y, along.x, 0), glm::vec3((from + to) / 2.0f, 1));
    // Half a width is added at each end for the rounding: a line from (0, 0) to (10, 0) of width 2
    // is a box of 12 by 2 around (5, 0).
    turned.Fill(Bounds::Around({0, 0}, {length + width, width}), color, width / 2);
}

void Painter::Arc(glm::vec2 middle, float radius, float fromDegrees, float toDegrees, float width, Color color)
{
    constexpr float kDegreesOfAPiece = 7;
    // Pieces span at most 7 degrees and there is at least one, so the division below is never by
    // zero: 90 degrees make 1 + 12 = 13 pieces. Neighbours share an end point, where their round
    // ends close the joint.
    const int pieces = 1 + static_cast<int>(std::abs(toDegrees - fromDegrees) / kDegreesOfAPiece);
    const auto point = [&](int piece) {
        const float angle = glm::radians(glm::mix(fromDegrees, toDegrees, static_cast<float>(piece) / pieces));
        return middle + radius * glm::vec2(std::cos(angle), std::sin(angle));
    };
    for (int piece = 0; piece < pieces; ++piece)
        Line(point(piece), point(piece + 1), width, color);
}

void Painter::Label(std::string_view text, TextStyle style, glm::vec2 at, Color color)
{
    // Laid out in pixels, as Text expects, then measured back in units to place it.
    style.size *= Screen::Scale();
    const TextLayout line(text, style);
    const glm::vec2 size = line.Size() / Screen::Scale();
    // The number behind align counts half widths to the left: 0 starts at the point, 1 centres on
    // it and 2 ends there. Half the height is added because y grows upwards and Text wants the
    // top.
    Text(line, at + glm::vec2(-size.x * static_cast<float>(style.align) / 2, size.y / 2), color);
}

void Painter::Picture(const Bounds& bounds, const std::string& name, Color tint)
{
    if (IsUpright())
        _list.Add(DrawList::Picture{OnScreen(bounds), name, Clamped(tint)}, glm::mat3(1), _alpha);
    else
        _list.Add(DrawList::Picture{Scaled(bounds, Screen::Scale()), name, Clamped(tint)}, AtScreenScale(), _alpha);
}

void Painter::Text(const TextLayout& layout, glm::vec2 topLeft, Color color, int characters, std::vector<ColorRun> runs)
{
    const glm::vec2 onScreen = _toScreen * glm::vec3(topLeft, 1);
    // Glyphs can be used one to one only when the element isn't scaled beyond the screen's own
    // scale; otherwise the matrix stretches them and the position isn't rounded.
    if (IsUpright() && _toScreen[0].x == Screen::Scale())
        _list.Add(DrawList::Text{layout, glm::round(onScreen), Clamped(color), characters, std::move(runs)},
                  glm::mat3(1), _alpha);
    else
        _list.Add(DrawList::Text{layout, topLeft * Screen::Scale(), Clamped(color), characters, std::move(runs)},
                  AtScreenScale(), _alpha);
}
}
