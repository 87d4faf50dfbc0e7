#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/styled.h"
#include "ui/kit/figures/sketch.h"

namespace kit
{
/// A pitch from above, played from left to right or, upright, from the bottom to the top.
class PitchView : public engine::Arranger, public engine::Shaped
{
public:
    /// A spot is along the pitch from the own goal line and across it from the left touch line, 0 to 1.
    glm::vec2 ToLocal(glm::vec2 spot) const;

    void Shape(engine::LayoutValues& values) override;
    void Arrange(glm::vec2 size) override;
    void Draw(engine::Painter& painter) const override;
    float PreferredHeight(float forWidth) const override;
    float LeastHeight(float forWidth) const override;

private:
    bool IsUpright(glm::vec2 size) const { return _turns ? size.y > size.x : _upright; }
    glm::vec2 FromUpperLeft(glm::vec2 spot, glm::vec2 size) const;
    void DrawLines(engine::Painter& painter) const;

    engine::Paint _lines, _stripes;
    bool _upright = false, _turns = false, _keepsApart = false;
};

/// Where a child of a pitch stands.
class Spot : public engine::Component
{
public:
    void Set(glm::vec2 spot);
    glm::vec2 Where() const { return _spot; }

private:
    glm::vec2 _spot{0.5f, 0.5f};
};

/// What code draws on an element, beneath its children.
class Drawing : public engine::Element
{
public:
    void SetDrawing(std::function<void(const Sketch&)> draw) { _draw = std::move(draw); }
    void Draw(engine::Painter& painter) const override;

private:
    std::function<void(const Sketch&)> _draw;
};
}
