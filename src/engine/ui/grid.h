#pragma once

#include "engine/ui/element.h"

namespace engine
{
/// Elements in columns of equal width, as many as there is room for.
class Grid : public Arranger
{
public:
    struct Rules
    {
        Insets insets = {};
        float spacing = 0;
        int columns = 0;      // the most; 0 for any number
        float leastWidth = 0; // of a column
        float cellHeight = 0; // 0 for what the cells hold
        /// Row by row, or each element into the shortest column, or the first that is about as short; all then end
        /// level.
        bool packs = false;
        bool fits = false; // no column is narrower than the widest cell needs
    };

    void SetRules(const Rules& rules);
    const Rules& GetRules() const { return _rules; }

    void Arrange(glm::vec2 size) override;
    float PreferredWidth() const override;
    float LeastWidth() const override;
    float PreferredHeight(float forWidth) const override { return Height(Cells(forWidth, false)); }
    float LeastHeight(float forWidth) const override { return Height(Cells(forWidth, true)); }

private:
    struct Cell
    {
        Rect* rect;
        int column, span;
        glm::vec2 upperLeft, size;
        float Bottom() const { return upperLeft.y + size.y; }
    };
    float LeastColumn() const;
    int ColumnCount(float space) const;
    std::vector<Cell> Cells(float width, bool least) const;
    float Height(const std::vector<Cell>& cells) const;
    void CloseGaps(std::vector<Cell>& cells, float bottom) const;

    Rules _rules;
};
}
