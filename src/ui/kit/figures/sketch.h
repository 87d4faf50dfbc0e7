#pragma once

#include "engine/ui/painting/painter.h"

/// Free drawing on an element. Points are shares of it, 0 to 1: to the right and upwards, or on a pitch along and
/// across it, whichever way it lies. Widths and sizes are units.
class Sketch
{
public:
    Sketch(engine::Painter& painter, std::function<glm::vec2(glm::vec2)> toLocal)
        : painter(painter), _toLocal(std::move(toLocal))
    {
    }

    void Line(glm::vec2 from, glm::vec2 to, const engine::Color& color, float width = 2) const;
    void Arrow(glm::vec2 from, glm::vec2 to, const engine::Color& color, float width = 2) const;
    void Dot(glm::vec2 at, const engine::Color& color, float radius = 4) const;
    /// A soft spot, of which a heat map is made. Its radius is a share of the longer side.
    void Glow(glm::vec2 at, const engine::Color& color, float radius) const;
    void Patch(glm::vec2 corner, glm::vec2 opposite, const engine::Color& color) const;
    void Picture(glm::vec2 at, const std::string& image, float size, const engine::Color& tint = {1, 1, 1, 1}) const;
    void Label(glm::vec2 at, std::string_view text, const engine::Color& color) const;

    /// For anything else: the painter, and where a point is for it.
    engine::Painter& painter;
    glm::vec2 ToLocal(glm::vec2 point) const { return _toLocal(point); }

private:
    std::function<glm::vec2(glm::vec2)> _toLocal;
};
