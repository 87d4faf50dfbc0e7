#pragma once

#include "engine/ui/layout/binder.h"
#include "engine/ui/stack.h"

namespace kit
{
/// Its row of headings decides how wide each column is and which there is room for; all other rows follow.
class Table : public engine::Component, public engine::Bound, public engine::Shaped
{
public:
    std::vector<float> ColumnWidths(float rowWidth) const;
    float Spacing() const { return _headings->GetRules().spacing; }
    void ShowSorting(std::string_view cell, bool descending);

    void Bind(engine::Binder& layout) override;
    void Shape(engine::LayoutValues& values) override;

private:
    void ColumnsChanged();

    engine::Ref<engine::Stack> _headings;
};

class TableRow : public engine::Arranger
{
public:
    void Arrange(glm::vec2 size) override;
    float PreferredHeight(float forWidth) const override;

private:
    const Table& GetTable() const { return *GetNode().GetAbove<Table>(); }
};

/// What stands in the place of rows while there are none.
class EmptyState : public engine::Component
{
public:
    static void ShowIn(const engine::Node& holder, bool shown);
};
}
