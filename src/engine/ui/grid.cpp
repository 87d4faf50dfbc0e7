#include "engine/ui/grid.h"

#include "engine/core/numbers.h"

#include <algorithm>

namespace engine
{
/// An element keeps its place although another above it has got a line more.
static constexpr float kAboutLevel = 32;

void Grid::SetRules(const Rules& rules)
{
    _rules = rules;
    GetRect().Changed();
}

/// Who spans several needs less of each.
float Grid::LeastColumn() const
{
    float widest = 0;
    for (const Rect* rect : GetRect().Children())
        if (rect->StandsInLine())
            widest = std::max(widest, (rect->LeastWidth() + _rules.spacing) / static_cast<float>(rect->GetWish().span) -
                                          _rules.spacing);
    return widest;
}

int Grid::ColumnCount(float space) const
{
    const float least = std::max(_rules.leastWidth, _rules.fits ? LeastColumn() : 0);
    int count = least > 0 ? Truncate((space + _rules.spacing) / (least + _rules.spacing)) : _rules.columns;
    if (_rules.columns > 0)
        count = std::min(count, _rules.columns);
    if (_rules.packs)
    {
        int wanted = 0;
        for (const Rect* rect : GetRect().Children())
            wanted += rect->StandsInLine() ? rect->GetWish().span : 0;
        count = std::min(count, wanted);
    }
    return std::max(count, 1);
}

std::vector<Grid::Cell> Grid::Cells(float width, bool least) const
{
    const float space = width - _rules.insets.left - _rules.insets.right;
    const int count = ColumnCount(space);
    const float pitch = (space + _rules.spacing) / static_cast<float>(count);
    std::vector<float> tops(count, _rules.insets.top); // where each column goes on
    const auto topFrom = [&](int column, int span) {
        return *std::max_element(tops.begin() + column, tops.begin() + column + span);
    };

    std::vector<Cell> cells;
    int column = 0;
    for (Rect* rect : GetRect().Children())
    {
        if (!rect->StandsInLine())
            continue;
        const int span = std::clamp(rect->GetWish().span, 1, count);
        if (_rules.packs)
        {
            column = 0;
            for (int other = 1; other + span <= count; ++other)
                column = topFrom(other, span) < topFrom(column, span) - kAboutLevel ? other : column;
        }
        else if (column + span > count)
        {
            std::ranges::fill(tops, topFrom(0, count));
            column = 0;
        }
        const float own = pitch * static_cast<float>(span) - _rules.spacing;
        const float height = _rules.cellHeight > 0 ? _rules.cellHeight
                             : least               ? rect->LeastHeight(own)
                                                   : rect->PreferredHeight(own);
        cells.push_back({rect,
                         column,
                         span,
                         {_rules.insets.left + pitch * static_cast<float>(column), topFrom(column, span)},
                         {own, height}});
        std::fill_n(tops.begin() + column, span, cells.back().Bottom() + _rules.spacing);
        column += span;
    }
    return cells;
}

float Grid::Height(const std::vector<Cell>& cells) const
{
    float bottom = _rules.insets.top;
    for (const Cell& cell : cells)
        bottom = std::max(bottom, cell.Bottom());
    return bottom + _rules.insets.bottom;
}

// From the last to the first, each cell reaches down to those below it, and leaves their share of the gap to the cells
// that stand right above it.
void Grid::CloseGaps(std::vector<Cell>& cells, float bottom) const
{
    const auto meet = [](const Cell& a, const Cell& b) {
        return a.column < b.column + b.span && b.column < a.column + a.span;
    };
    for (auto cell = cells.rbegin(); cell != cells.rend(); ++cell)
    {
        float reaches = bottom;
        for (auto below = cells.rbegin(); below != cell; ++below)
            if (meet(*cell, *below))
                reaches = std::min(reaches, below->upperLeft.y - _rules.spacing);
        float sharers = 1;
        for (auto above = std::next(cell); above != cells.rend(); ++above)
            if (meet(*cell, *above))
            {
                if (above->column != cell->column || above->span != cell->span)
                    break;
                ++sharers;
            }
        cell->size.y += std::max(0.0f, reaches - cell->Bottom()) / sharers;
        cell->upperLeft.y = std::max(cell->upperLeft.y, reaches - cell->size.y);
    }
}

void Grid::Arrange(glm::vec2 size)
{
    std::vector<Cell> cells = Cells(size.x, false);
    if (Height(cells) > size.y + 0.5f)
        cells = Cells(size.x, true);
    if (_rules.packs)
        CloseGaps(cells, std::max(size.y, Height(cells)) - _rules.insets.bottom);
    else
        for (auto from = cells.begin(), to = from; from != cells.end(); from = to)
        {
            float highest = 0;
            for (; to != cells.end() && to->upperLeft.y == from->upperLeft.y; ++to)
                highest = std::max(highest, to->size.y);
            for (Cell& cell : std::span(from, to))
                cell.size.y = highest;
        }
    for (const Cell& cell : cells)
        cell.rect->PutAt(cell.upperLeft, cell.size);
}

float Grid::LeastWidth() const
{
    float widest = 0;
    for (const Rect* rect : GetRect().Children())
        widest = std::max(widest, rect->StandsInLine() ? rect->LeastWidth() : 0);
    return widest + _rules.insets.left + _rules.insets.right;
}

float Grid::PreferredWidth() const
{
    const float insets = _rules.insets.left + _rules.insets.right;
    const float column = std::max(_rules.leastWidth, LeastWidth() - insets);
    return (column + _rules.spacing) * static_cast<float>(std::max(_rules.columns, 1)) - _rules.spacing + insets;
}
}
