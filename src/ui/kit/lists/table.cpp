/*
 * Lays out table rows by the widths of the headings. A row asks its table for the widths both when
 * it measures its height and when it places its cells. The widths aren't kept here, so a change to
 * the headings has to end in ColumnsChanged. A column without width takes its cell out of the row.
 */
#include "ui/kit/lists/table.h"

#include "engine/ui/controls/control.h"
#include "ui/kit/view.h"

using engine::Rect;

namespace kit
{
constexpr float kCellPadding = 8; // above and below the highest cell

void Table::Bind(engine::Binder& layout)
{
    _headings = View(*this)["headings"].As<engine::Stack>();
    Shape(layout.Values());
}

// Headings that aren't shown don't widen their columns either.
void Table::Shape(engine::LayoutValues& values)
{
    const bool hasHeadings = values.Bool("headings", true);
    if (!_headings)
        return;
    View(*_headings).Mark("headless", !hasHeadings);
    ColumnsChanged();
}

std::vector<float> Table::ColumnWidths(float rowWidth) const
{
    // The headings are asked with their insets on top of the row's width: a row of 300 with insets
    // of 10 and 10 asks for 320.
    const engine::Insets& insets = _headings->GetRules().insets;
    return _headings->WidthsOfChildren(rowWidth + insets.left + insets.right);
}

void Table::ShowSorting(std::string_view cell, bool descending)
{
    // "price" looks for "price-heading"; an empty name matches no heading, which clears the
    // arrows.
    const engine::Node* sorted = cell.empty() ? nullptr : &View(*this)[std::string(cell) + "-heading"].GetNode();
    for (const auto& heading : _headings->GetNode().Children())
        if (engine::Node* arrow = engine::Styled::FindPart(*heading, "sort"))
        {
            View(*heading).Mark("sorted", heading.get() == sorted);
            View(*arrow).Icon(heading.get() != sorted ? "" : descending ? "arrow-down" : "arrow-up");
        }
    ColumnsChanged();
}

void Table::ColumnsChanged()
{
    for (TableRow* row : GetNode().GetAllBelow<TableRow>())
        row->GetRect().Changed();
}

void TableRow::Arrange(glm::vec2 size)
{
    const std::vector<float> widths = GetTable().ColumnWidths(size.x);
    const std::vector<Rect*>& cells = GetRect().Children();
    float left = 0;
    for (std::size_t i = 0; i < std::min(cells.size(), widths.size()); ++i)
    {
        cells[i]->SetDropped(widths[i] <= 0);
        if (widths[i] <= 0)
            continue;
        const auto align = cells[i]->Get<engine::Styled>()->Look().align;
        // A cell that isn't aligned left shrinks to what it needs, and align shares out the rest:
        // 40 wide in a column of 100, with an align of 1, it starts 60 * 1 / 2 = 30 further right.
        const float own =
            align == engine::TextAlign::Left ? widths[i] : std::min(cells[i]->PreferredWidth(), widths[i]);
        cells[i]->PutAt({left + (widths[i] - own) * static_cast<float>(align) / 2, 0}, {own, size.y});
        left += widths[i] + GetTable().Spacing();
    }
}

float TableRow::PreferredHeight(float forWidth) const
{
    const std::vector<float> widths = GetTable().ColumnWidths(forWidth);
    const std::vector<Rect*>& cells = GetRect().Children();
    float height = 0;
    for (std::size_t i = 0; i < std::min(cells.size(), widths.size()); ++i)
        if (widths[i] > 0 && cells[i]->StandsInLine())
        {
            const float own = cells[i]->PreferredHeight(widths[i]);
            // Text 20 high asks for 36, but a cell with a control below it keeps its own height.
            height = std::max(height, cells[i]->GetNode().GetBelow<engine::Control>() ? own : own + 2 * kCellPadding);
        }
    return height;
}

void EmptyState::ShowIn(const engine::Node& holder, bool shown)
{
    for (const auto& child : holder.Children())
        if (child->Get<EmptyState>())
            child->SetOn(shown);
}
}
