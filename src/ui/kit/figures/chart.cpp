#include "ui/kit/figures/chart.h"

#include "engine/ui/layout/theme.h"

using engine::Bounds;
using engine::TextAlign;

namespace kit
{
constexpr float kChartType = 12, kChartLine = 20; // the size of its labels, and the room for a line of them

void Chart::Shape(engine::LayoutValues& values)
{
    _color = values.Look().color.Get();
    _labels = values.Color("labels", {});
    _track = values.Color("track", {});
    _hasBars = values.Bool("bars", false);
}

float Chart::ShareOf(float value) const
{
    const auto [least, most] = std::ranges::minmax_element(_points, {}, &View::Point::value);
    const glm::vec2 own(least->value, most->value);
    const glm::vec2 range = _range.value_or(_hasBars ? glm::vec2(std::min(own.x, 0.0f), std::max(own.y, 0.0f)) : own);
    return range.x == range.y ? (_hasBars ? 0 : 0.5f) : std::clamp((value - range.x) / (range.y - range.x), 0.0f, 1.0f);
}

void Chart::Draw(engine::Painter& painter) const
{
    if (_points.empty())
        return;
    Bounds area = GetRect().LocalBounds();
    if (std::ranges::any_of(_points, [](const View::Point& point) { return !point.label.empty(); }))
        area.low.y += kChartLine;
    _hasBars ? DrawBars(painter, area) : DrawLine(painter, area);
}

// Only the first and the last point are named.
void Chart::DrawLine(engine::Painter& painter, Bounds area) const
{
    constexpr float kDot = 4, kStrip = 2, kShade = 0.3f;
    const float labels = area.low.y - kChartLine / 2 - 2;
    painter.Label(_points.back().label, {.size = kChartType, .align = TextAlign::Right}, {area.high.x, labels},
                  _labels.Get());
    if (_points.size() > 1)
        painter.Label(_points.front().label, {.size = kChartType}, {area.low.x, labels}, _labels.Get());

    const Bounds inner = area.Inset(glm::vec2(kDot));
    std::vector<glm::vec2> line;
    for (const View::Point& point : _points)
        line.push_back(
            inner.At({_points.size() > 1 ? static_cast<float>(line.size()) / static_cast<float>(_points.size() - 1) : 1,
                      ShareOf(point.value)}));
    const engine::Color color = _color.Get();
    std::size_t next = 1;
    for (float x = line.front().x; x + kStrip <= line.back().x; x += kStrip)
    {
        while (line[next].x < x + kStrip / 2)
            ++next;
        const float y = glm::mix(line[next - 1].y, line[next].y,
                                 (x + kStrip / 2 - line[next - 1].x) / (line[next].x - line[next - 1].x));
        painter.Box({{x, area.low.y}, {x + kStrip, y}},
                    {color.WithAlpha(kShade * (y - area.low.y) / area.Size().y), color.WithAlpha(0)});
    }
    for (std::size_t i = 1; i < line.size(); ++i)
        painter.Line(line[i - 1], line[i], 2, color);
    painter.Dot(line.back(), kDot, color);
}

// A bar below nought hangs from the line, and its value stands above that.
void Chart::DrawBars(engine::Painter& painter, Bounds area) const
{
    constexpr float kWidest = 28, kLowest = 2;
    area.high.y -= kChartLine;
    const float pitch = area.Size().x / static_cast<float>(_points.size());
    const float half = std::min(kWidest, pitch * 0.7f) / 2, base = area.At({0, ShareOf(0)}).y;
    float x = area.low.x + pitch / 2;
    for (const View::Point& point : _points)
    {
        const float end = area.At({0, ShareOf(point.value)}).y;
        const float low = std::min(base, end), high = std::max({base, end, low + kLowest});
        const engine::Color color = point.value < 0 ? engine::Theme::Get("bad") : (point.lit ? _color : _track).Get();
        painter.Fill({{x - half, low}, {x + half, high}}, color, 4);
        painter.Label(point.text, {.size = kChartType, .bold = true, .align = TextAlign::Center},
                      {x, high + kChartLine / 2}, engine::Theme::Get("text"));
        painter.Label(point.label, {.size = kChartType, .align = TextAlign::Center},
                      {x, area.low.y - kChartLine / 2 - 2}, _labels.Get());
        x += pitch;
    }
}
}
