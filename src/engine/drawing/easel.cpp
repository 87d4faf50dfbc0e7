#include "engine/drawing/easel.h"

#include "engine/drawing/coverage.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine
{
namespace
{
constexpr int kDeepestUse = 32;
const Sheet::Ink kBlackInk{{0, 0, 0, 1}, {}}, kNoInk;

bool Shows(const Sheet::Ink& ink) { return ink.color.a > 0; }
}

void Easel::LookAt(const Bounds& view)
{
    _view = Placing::Scaled(Size() / view.Size()) * Placing::Moved(-view.low.x, -view.low.y);
}

template <class ColorAt>
void Easel::Lay(const Coverage& coverage, float opacity, const ColorAt& colorAt)
{
    for (int row = 0; row < coverage.height; ++row)
    {
        const std::size_t start = 4 * (static_cast<std::size_t>(coverage.top + row) * _size.x + coverage.left);
        const std::uint8_t* stencil = _stencil.empty() ? nullptr : &_stencil[start + 3];
        std::uint8_t* pixel = &_pixels[start];
        const float* shares = coverage.Row(row);
        for (int column = 0; column < coverage.width; ++column, pixel += 4)
        {
            const float share = stencil ? shares[column] * stencil[4 * column] * (1 / 255.0f) : shares[column];
            if (share < 0.002f)
                continue;
            const Color& color = colorAt(coverage.left + column, coverage.top + row);
            const float alpha = share * opacity * color.a, ink = 255 * alpha, kept = 1 - alpha;
            pixel[0] = static_cast<std::uint8_t>(color.r * ink + pixel[0] * kept + 0.5f);
            pixel[1] = static_cast<std::uint8_t>(color.g * ink + pixel[1] * kept + 0.5f);
            pixel[2] = static_cast<std::uint8_t>(color.b * ink + pixel[2] * kept + 0.5f);
            pixel[3] = static_cast<std::uint8_t>(ink + pixel[3] * kept + 0.5f);
        }
    }
}

void Easel::Fill(const Path& path, Color color)
{
    Lay(Coverage::Inside(path.Flatten(_view), false, _size), 1, [&](int, int) -> const Color& { return color; });
}

void Easel::CutTo(const Path& path)
{
    const Pixels whole = std::exchange(_pixels, Pixels(_pixels.size()));
    Fill(path, {1, 1, 1, 1});
    for (std::size_t i = 0; i < whole.size(); ++i)
        _pixels[i] = static_cast<std::uint8_t>(_pixels[i] * whole[i] / 255);
}

void Easel::Ink(const Coverage& coverage, const Sheet& sheet, const Sheet::Ink& ink, const Pen& pen)
{
    const auto plain = [&](const Color& color) {
        Lay(coverage, pen.opacity, [&](int, int) -> const Color& { return color; });
    };
    if (ink.gradient.empty())
        return plain(ink.color);
    if (const auto swatch = _swatches.find(ink.gradient); swatch != _swatches.end())
        return plain(swatch->second);
    const Sheet::Gradient& gradient = sheet.GetGradient(ink.gradient);
    if (gradient.stops.size() == 1)
        return plain(gradient.stops.front().second);
    const Placing back = pen.placing.Inverse();
    Lay(coverage, pen.opacity, [&](int x, int y) { return gradient.At(back({x + 0.5f, y + 0.5f})); });
}

void Easel::Draw(const Sheet& sheet, std::string_view part, const Placing& placing)
{
    DrawPart(sheet, sheet.GetPart(part), {_view * placing, &kBlackInk, &kNoInk});
}

void Easel::DrawPart(const Sheet& sheet, const Sheet::Part& part, Pen pen)
{
    if (++pen.depth > kDeepestUse)
        throw std::runtime_error("A part of the drawing uses itself");
    pen.placing = pen.placing * part.placing;
    pen.fill = part.fill ? &*part.fill : pen.fill;
    pen.stroke = part.stroke ? &*part.stroke : pen.stroke;
    pen.strokeWidth = part.strokeWidth.value_or(pen.strokeWidth);
    pen.opacity *= std::clamp(part.opacity, 0.0f, 1.0f);
    if (part.clippedBy.empty())
        return DrawUnclipped(sheet, part, pen);
    const Pen plain{.placing = pen.placing, .fill = &kBlackInk, .stroke = &kNoInk, .depth = pen.depth};
    Within([&] { DrawPart(sheet, sheet.GetPart(part.clippedBy), plain); }, [&] { DrawUnclipped(sheet, part, pen); });
}

void Easel::DrawUnclipped(const Sheet& sheet, const Sheet::Part& part, const Pen& pen)
{
    if (const std::vector<Polyline> lines = part.path.Flatten(pen.placing); !lines.empty())
    {
        if (Shows(*pen.fill))
            Ink(Coverage::Inside(lines, part.evenOdd, _size), sheet, *pen.fill, pen);
        const float scale = pen.placing.Scale();
        if (Shows(*pen.stroke))
            Ink(Coverage::Along(part.dashes.empty()
                                    ? lines
                                    : Dashes(lines, part.dashes.front() * scale, part.dashes.back() * scale),
                                pen.strokeWidth * scale, _size),
                sheet, *pen.stroke, pen);
    }
    if (!part.uses.empty())
        DrawPart(sheet, sheet.GetPart(part.uses), pen);
    for (const Sheet::Part* inner : part.parts)
        DrawPart(sheet, *inner, pen);
}

void Easel::Within(const std::function<void()>& shape, const std::function<void()>& draw)
{
    Pixels other(_pixels.size());
    _pixels.swap(other);
    shape();
    _pixels.swap(other);
    _stencil.swap(other);
    draw();
    _stencil.swap(other);
}
}
