#include "engine/drawing/coverage.h"

#include <algorithm>
#include <cmath>

namespace engine
{
Coverage::Coverage(const std::vector<Polyline>& lines, float margin, glm::ivec2 image)
{
    glm::vec2 low(image), high(0, 0);
    for (const Polyline& line : lines)
        for (const glm::vec2& point : line.points)
        {
            low = {std::min(low.x, point.x - margin), std::min(low.y, point.y - margin)};
            high = {std::max(high.x, point.x + margin), std::max(high.y, point.y + margin)};
        }
    left = static_cast<int>(std::max(low.x, 0.0f));
    top = static_cast<int>(std::max(low.y, 0.0f));
    width = std::max(0, std::min(static_cast<int>(std::ceil(high.x)), image.x) - left);
    height = width == 0 ? 0 : std::max(0, std::min(static_cast<int>(std::ceil(high.y)), image.y) - top);
    _shares.resize(Stride() * height);
}

// Notes in each pixel that the edge crosses how much more is covered there than in the pixel before.
void Coverage::AddEdge(glm::vec2 from, glm::vec2 to)
{
    if (from.y == to.y)
        return;
    const float direction = from.y < to.y ? 1 : -1;
    if (direction < 0)
        std::swap(from, to);
    const float slope = (to.x - from.x) / (to.y - from.y), farRight = static_cast<float>(width);
    for (int row = std::max(0, static_cast<int>(from.y)); row < height && row < to.y; ++row)
    {
        const float upper = std::max<float>(row, from.y), lower = std::min<float>(row + 1, to.y);
        const float a = from.x + (upper - from.y) * slope, b = from.x + (lower - from.y) * slope;
        const float start = std::min(a, b), end = std::max(a, b), rise = (lower - upper) * direction;
        float* shares = &_shares[Stride() * row];
        const auto cross = [&](float x, float part) {
            const int column = static_cast<int>(x);
            shares[column] += part * (column + 1 - x);
            shares[column + 1] += part * (x - column);
        };
        if (end - start < 1e-3f || end <= 0)
        {
            cross(std::clamp(start, 0.0f, farRight), rise);
            continue;
        }
        const float risePerPixel = rise / (end - start);
        if (start < 0)
            cross(0, -start * risePerPixel);
        for (float x = std::max(start, 0.0f); x < std::min(end, farRight);)
        {
            const float next = std::min(static_cast<float>(static_cast<int>(x) + 1), end);
            cross((x + next) / 2, (next - x) * risePerPixel);
            x = next;
        }
    }
}

Coverage Coverage::Inside(const std::vector<Polyline>& outline, bool evenOdd, glm::ivec2 image)
{
    Coverage coverage(outline, 0, image);
    const glm::vec2 corner(coverage.left, coverage.top);
    for (const Polyline& line : outline)
        for (std::size_t i = 0; i < line.points.size(); ++i)
            coverage.AddEdge(line.points[i] - corner, line.points[(i + 1) % line.points.size()] - corner);

    for (int row = 0; row < coverage.height; ++row)
    {
        float winding = 0;
        for (float *share = &coverage._shares[coverage.Stride() * row], *end = share + coverage.width; share < end;
             ++share)
        {
            winding += *share;
            *share = evenOdd ? std::abs(winding - 2 * std::rint(winding / 2)) : std::min(std::abs(winding), 1.0f);
        }
    }
    return coverage;
}

void Coverage::AddStroke(glm::vec2 from, glm::vec2 to, float radius)
{
    const float reach = radius + 0.5f, most = std::min(2 * radius, 1.0f); // a line thinner than a pixel is fainter
    const float dx = to.x - from.x, dy = to.y - from.y, perLength = 1 / std::max(dx * dx + dy * dy, 1e-6f);
    const int firstColumn = std::max(0, static_cast<int>(std::min(from.x, to.x) - reach));
    const int lastColumn = std::min(width - 1, static_cast<int>(std::max(from.x, to.x) + reach));
    const int lastRow = std::min(height - 1, static_cast<int>(std::max(from.y, to.y) + reach));
    for (int row = std::max(0, static_cast<int>(std::min(from.y, to.y) - reach)); row <= lastRow; ++row)
    {
        float* shares = &_shares[Stride() * row];
        for (int column = firstColumn; column <= lastColumn; ++column)
        {
            if (shares[column] >= most)
                continue;
            const float x = column + 0.5f - from.x, y = row + 0.5f - from.y;
            const float along = std::clamp((x * dx + y * dy) * perLength, 0.0f, 1.0f);
            const float offX = x - dx * along, offY = y - dy * along;
            shares[column] = std::max(shares[column], std::min(reach - std::sqrt(offX * offX + offY * offY), most));
        }
    }
}

Coverage Coverage::Along(const std::vector<Polyline>& lines, float width, glm::ivec2 image)
{
    Coverage coverage(lines, width / 2 + 1, image);
    const glm::vec2 corner(coverage.left, coverage.top);
    for (const Polyline& line : lines)
        for (std::size_t i = 1; i < line.points.size(); ++i)
            coverage.AddStroke(line.points[i - 1] - corner, line.points[i] - corner, width / 2);
    return coverage;
}
}
