#pragma once

#include "engine/ui/painting/draw_list.h"

#include <optional>

namespace engine
{
enum class ControlState { Normal, Hovered, Pressed, On, Disabled, Count };

/// A look that may differ while the control it belongs to is hovered, pressed, on or disabled.
template <class Look>
class ByState
{
public:
    ByState(Look normal = {}) { _looks[0] = std::move(normal); }
    void Set(ControlState state, Look look) { _looks[static_cast<int>(state)] = std::move(look); }
    const Look& Get(ControlState state = ControlState::Normal) const
    {
        const auto& look = _looks[static_cast<int>(state)];
        return look ? *look : *_looks[0];
    }
    bool operator==(const ByState&) const = default;

private:
    std::optional<Look> _looks[static_cast<int>(ControlState::Count)];
};

/// Puts what elements draw into a DrawList. Everything is given in the element's own space, in units from its pivot.
class Painter
{
public:
    explicit Painter(DrawList& list) : _list(list) {}

    void Box(const Bounds& bounds, const BoxLook& look);
    void Fill(const Bounds& bounds, Color color, float radius = 0) { Box(bounds, {color, color, radius}); }
    void Dot(glm::vec2 middle, float radius, Color color);
    /// With round ends.
    void Line(glm::vec2 from, glm::vec2 to, float width, Color color);
    /// A part of a circle; degrees go anticlockwise from the right.
    void Arc(glm::vec2 middle, float radius, float fromDegrees, float toDegrees, float width, Color color);
    void Picture(const Bounds& bounds, const std::string& name, Color tint);
    /// What a camera sees, upright whatever the element does. A clip rounds its corners.
    void View(const Bounds& bounds, space::Shot shot);
    /// The layout was made in pixels: at the style's size times Screen::Scale.
    /// `characters` limits it to the first ones, -1 shows all.
    void Text(const TextLayout& layout, glm::vec2 topLeft, Color color, int characters = -1,
              std::vector<ColorRun> runs = {});
    /// One line of words around a point, or to its left or right, as the style aligns it. Its size is in units.
    void Label(std::string_view text, TextStyle style, glm::vec2 at, Color color);

    /// Until EndClip only what lies inside is seen.
    void BeginClip(const Bounds& bounds, float radius = 0);
    void EndClip();
    /// False when a clip hides all of it.
    bool Sees(const Bounds& bounds) const;

    /// The state of the nearest control at or above the element.
    ControlState State() const { return _state; }
    void SetState(ControlState state) { _state = state; }
    /// Everything drawn from here on; `afresh` forgets how far the elements above are faded.
    void Fade(float alpha, bool afresh) { _alpha = afresh ? alpha : _alpha * alpha; }

private:
    friend class Rect;
    bool IsUpright() const;
    glm::mat3 AtScreenScale() const;
    Bounds OnScreen(const Bounds& bounds) const;

    DrawList& _list;
    glm::mat3 _toScreen{1};
    float _alpha = 1;
    ControlState _state = ControlState::Normal;
};
}
