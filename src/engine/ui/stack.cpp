#include "engine/ui/stack.h"

#include <algorithm>
#include <numeric>

namespace engine
{
namespace
{
// Nothing in a row is squeezed narrower than this, unless it is content with less.
constexpr float kLeastWidth = 48;

struct Part
{
    float length = 0;
    float least = 0;
    float grow = 0;
    bool gives = false; // has no size of its own, so it can do with less
};

float Sum(const std::vector<Part>& parts, float Part::*what)
{
    return std::accumulate(parts.begin(), parts.end(), 0.0f,
                           [&](float sum, const Part& part) { return sum + part.*what; });
}

// Those that grow share what the others leave. Who needs more than his share gets that, and the rest share anew.
void Grow(std::vector<Part>& parts, float space)
{
    for (;;)
    {
        const float shares = Sum(parts, &Part::grow);
        if (shares <= 0)
            return;
        float left = space;
        for (const Part& part : parts)
            left -= part.grow > 0 ? 0 : part.length;
        const float share = std::max(left, 0.0f) / shares;
        const auto needsMore = std::find_if(parts.begin(), parts.end(), [&](const Part& part) {
            return part.grow > 0 && part.least > share * part.grow;
        });
        if (needsMore == parts.end())
        {
            for (Part& part : parts)
                part.length = part.grow > 0 ? share * part.grow : part.length;
            return;
        }
        needsMore->length = needsMore->least;
        needsMore->grow = 0;
    }
}

// What is missing is taken from those that can give, the longest most. Who has reached his least gives no more.
void Shrink(std::vector<Part>& parts, float missing)
{
    while (missing > 0.01f)
    {
        float given = 0;
        for (const Part& part : parts)
            given += part.gives && part.length > part.least ? part.length : 0;
        if (given <= 0)
            return;
        const float share = missing / given;
        for (Part& part : parts)
            if (part.gives && part.length > part.least)
            {
                const float shorter = std::max(part.least, part.length * (1 - std::min(share, 1.0f)));
                missing -= part.length - shorter;
                part.length = shorter;
            }
    }
}

void Fit(std::vector<Part>& parts, float space)
{
    Grow(parts, space);
    Shrink(parts, Sum(parts, &Part::length) - space);
}
}

void Stack::SetDirection(Direction direction)
{
    _direction = direction;
    GetRect().Changed();
}

void Stack::SetInsets(const Insets& insets)
{
    _insets = insets;
    GetRect().Changed();
}

void Stack::SetSpacing(float spacing)
{
    _spacing = spacing;
    GetRect().Changed();
}

void Stack::SetGather(Gather gather)
{
    _gather = gather;
    GetRect().Changed();
}

std::vector<Rect*> Stack::Line() const
{
    std::vector<Rect*> line;
    for (Rect* rect : GetRect().Children())
        if (rect->StandsInLine())
            line.push_back(rect);
    return line;
}

float Stack::Gaps(const std::vector<Rect*>& line) const
{
    return line.empty() ? 0 : _spacing * static_cast<float>(line.size() - 1);
}

// In a column an element is as wide as the column, unless it asks for less.
static float WidthInColumn(const Rect& rect, float space)
{
    const Wish& wish = rect.GetWish();
    const float width = wish.width > 0 ? std::min(wish.width, space) : space;
    return wish.maxWidth > 0 ? std::min(width, wish.maxWidth) : width;
}

std::vector<float> Stack::Widths(const std::vector<Rect*>& line, float space) const
{
    std::vector<float> widths;
    if (_direction == Direction::Down)
    {
        for (const Rect* rect : line)
            widths.push_back(WidthInColumn(*rect, space));
        return widths;
    }
    std::vector<Part> parts;
    for (const Rect* rect : line)
    {
        const Wish& wish = rect->GetWish();
        const float width = rect->PreferredWidth();
        const float least = std::max(wish.minWidth, std::min(width, kLeastWidth));
        parts.push_back({width, least, wish.grow, wish.width <= 0});
    }
    Fit(parts, space - Gaps(line));
    for (const Part& part : parts)
        widths.push_back(part.length);
    return widths;
}

std::vector<float> Stack::Heights(const std::vector<Rect*>& line, const std::vector<float>& widths, float space) const
{
    std::vector<float> heights;
    if (_direction == Direction::Across)
    {
        for (const Rect* rect : line)
            heights.push_back(rect->GetWish().height > 0 ? rect->GetWish().height : space);
        return heights;
    }
    std::vector<Part> parts;
    for (std::size_t i = 0; i < line.size(); ++i)
    {
        const float height = line[i]->PreferredHeight(widths[i]);
        parts.push_back({height, height, line[i]->GetWish().grow, false});
    }
    Fit(parts, space - Gaps(line));
    for (const Part& part : parts)
        heights.push_back(part.length);
    return heights;
}

void Stack::Arrange(glm::vec2 size)
{
    const std::vector<Rect*> line = Line();
    if (line.empty())
        return;
    const glm::vec2 inner = size - glm::vec2(_insets.left + _insets.right, _insets.top + _insets.bottom);
    const std::vector<float> widths = Widths(line, inner.x);
    const std::vector<float> heights = Heights(line, widths, inner.y);

    const bool down = _direction == Direction::Down;
    const std::vector<float>& lengths = down ? heights : widths;
    const float spare =
        std::max(0.0f, (down ? inner.y : inner.x) - std::accumulate(lengths.begin(), lengths.end(), Gaps(line)));
    float along = _gather == Gather::Middle ? spare / 2 : _gather == Gather::End ? spare : 0;
    const float apart = _gather == Gather::Apart && line.size() > 1 ? spare / static_cast<float>(line.size() - 1) : 0;

    for (std::size_t i = 0; i < line.size(); ++i)
    {
        const glm::vec2 own(widths[i], heights[i]);
        const glm::vec2 middle = (inner - own) / 2.0f;
        const glm::vec2 place = down ? glm::vec2(middle.x, along) : glm::vec2(along, middle.y);
        line[i]->PutAt(place + glm::vec2(_insets.left, _insets.top), own);
        along += lengths[i] + _spacing + apart;
    }
}

float Stack::PreferredWidth() const
{
    const std::vector<Rect*> line = Line();
    float width = _direction == Direction::Across ? Gaps(line) : 0;
    for (const Rect* rect : line)
        width =
            _direction == Direction::Across ? width + rect->PreferredWidth() : std::max(width, rect->PreferredWidth());
    return width + _insets.left + _insets.right;
}

float Stack::PreferredHeight(float forWidth) const
{
    const std::vector<Rect*> line = Line();
    const std::vector<float> widths = Widths(line, forWidth - _insets.left - _insets.right);
    float height = _direction == Direction::Down ? Gaps(line) : 0;
    for (std::size_t i = 0; i < line.size(); ++i)
    {
        const float own = line[i]->PreferredHeight(widths[i]);
        height = _direction == Direction::Down ? height + own : std::max(height, own);
    }
    return height + _insets.top + _insets.bottom;
}
}
