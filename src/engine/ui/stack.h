#pragma once

#include "engine/ui/element.h"
#include "engine/ui/painting/paint.h"

#include <span>

namespace engine
{
/// A column or a row: its elements stand one after another.
class Stack : public Arranger
{
public:
    enum class Direction { Down, Across };
    /// Where the elements gather when they leave space and none of them grows.
    enum class Gather { Start, Middle, End, Apart };
    /// Where they stand in the other direction.
    enum class LineUp { Fill, Start, Middle, End };
    /// A row goes on in a new line rather than squeeze its elements, or only when squeezing doesn't do.
    enum class Wrap { No, Yes, Tight };
    struct Rules
    {
        Direction direction = Direction::Down;
        Insets insets = {};
        float spacing = 0, lineSpacing = 0;
        Gather gather = Gather::Start;
        LineUp lineUp = LineUp::Fill;
        Wrap wrap = Wrap::No;
        bool fair = false;     // who grows gets what he would like before all get the same
        bool reversed = false; // the last comes first
        Paint divider = {};    // a hairline between the elements of a column
        float dividerInset = 0;
    };

    explicit Stack(Direction direction = Direction::Down) : _rules{.direction = direction} {}

    void SetRules(const Rules& rules);
    const Rules& GetRules() const { return _rules; }
    /// For a row of that width: the width of each of its children, 0 for one that isn't there.
    std::vector<float> WidthsOfChildren(float width) const;

    void Arrange(glm::vec2 size) override;
    void Draw(Painter& painter) const override;
    float PreferredWidth() const override { return Width(&Rect::PreferredWidth); }
    float LeastWidth() const override { return Width(&Rect::LeastWidth); }
    float PreferredHeight(float forWidth) const override { return Height(forWidth, &Rect::PreferredHeight); }
    float LeastHeight(float forWidth) const override { return Height(forWidth, &Rect::LeastHeight); }

private:
    struct Part;
    using Parts = std::vector<Part>;

    bool IsRow() const { return _rules.direction == Direction::Across; }
    float Gaps(std::size_t parts) const;
    float Width(float (Rect::*measure)() const) const;
    float Height(float forWidth, float (Rect::*measure)(float) const) const;
    float WidthInColumn(const Rect& rect, float space) const;
    float Across(const Rect& rect, float spare) const;
    Parts PartsOfRow(float space) const;
    void DropWhatDoesNotFit(Parts& parts, float space) const;
    void FitLine(std::span<Part> line, float space) const;
    void Gathered(std::span<Part> line, float space) const;
    void ArrangeRow(glm::vec2 inner);
    void ArrangeColumn(glm::vec2 inner);

    Rules _rules;
    std::vector<float> _dividers; // from the upper edge
};
}
