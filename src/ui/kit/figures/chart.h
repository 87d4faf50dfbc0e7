#pragma once

#include "ui/kit/figures/figures.h"
#include "ui/kit/view.h"

namespace kit
{
/// A line over time, or a few bars.
class Chart : public Figure, public engine::Shaped
{
public:
    void SetPoints(std::vector<View::Point> points) { _points = std::move(points); }
    /// What lies at the bottom and at the top: 20 and 1 for places in a league. Without it the points decide.
    void SetRange(double lowest, double highest) override { _range = glm::vec2(lowest, highest); }
    /// Adds a point.
    void SetValue(std::optional<double> value) override { _points.push_back({static_cast<float>(value.value_or(0))}); }

    void Shape(engine::LayoutValues& values) override;
    void Draw(engine::Painter& painter) const override;

private:
    float ShareOf(float value) const;
    void DrawLine(engine::Painter& painter, engine::Bounds area) const;
    void DrawBars(engine::Painter& painter, engine::Bounds area) const;

    std::vector<View::Point> _points;
    std::optional<glm::vec2> _range;
    engine::Paint _color, _labels, _track;
    bool _hasBars = false;
};
}
