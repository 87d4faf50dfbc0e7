#include "ui/kit/figures/sketch.h"

#include <glm/geometric.hpp>

using engine::Bounds;

void Sketch::Line(glm::vec2 from, glm::vec2 to, const engine::Color& color, float width) const
{
    painter.Line(ToLocal(from), ToLocal(to), width, color);
}

void Sketch::Arrow(glm::vec2 from, glm::vec2 to, const engine::Color& color, float width) const
{
    Line(from, to, color, width);
    const glm::vec2 tip = ToLocal(to), way = ToLocal(from) - tip;
    if (way == glm::vec2(0))
        return;
    const glm::vec2 back = glm::normalize(way) * (4 + 2 * width);
    for (const float side : {-0.7f, 0.7f})
        painter.Line(tip, tip + back + side * glm::vec2(-back.y, back.x), width, color);
}

void Sketch::Dot(glm::vec2 at, const engine::Color& color, float radius) const
{
    painter.Dot(ToLocal(at), radius, color);
}

void Sketch::Glow(glm::vec2 at, const engine::Color& color, float radius) const
{
    const glm::vec2 size = glm::abs(ToLocal({1, 1}) - ToLocal({0, 0}));
    painter.Picture(Bounds::Around(ToLocal(at), glm::vec2(2 * radius * std::max(size.x, size.y))), "kit/glow", color);
}

void Sketch::Patch(glm::vec2 corner, glm::vec2 opposite, const engine::Color& color) const
{
    const glm::vec2 a = ToLocal(corner), b = ToLocal(opposite);
    painter.Fill({glm::min(a, b), glm::max(a, b)}, color);
}

void Sketch::Picture(glm::vec2 at, const std::string& image, float size, const engine::Color& tint) const
{
    painter.Picture(Bounds::Around(ToLocal(at), glm::vec2(size)), image, tint);
}

void Sketch::Label(glm::vec2 at, std::string_view text, const engine::Color& color) const
{
    painter.Label(text, {.size = 12, .bold = true, .align = engine::TextAlign::Center}, ToLocal(at), color);
}
