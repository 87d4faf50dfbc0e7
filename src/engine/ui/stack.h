#pragma once

#include "engine/ui/element.h"

namespace engine
{
struct Insets
{
    float left = 0, top = 0, right = 0, bottom = 0;
};

/// A column or a row: its elements stand one after another. What doesn't fill the other direction stands in the middle.
class Stack : public Arranger
{
public:
    enum class Direction { Down, Across };
    /// Where the elements gather when they leave space and none of them grows.
    enum class Gather { Start, Middle, End, Apart };

    explicit Stack(Direction direction = Direction::Down) : _direction(direction) {}

    void SetDirection(Direction direction);
    void SetInsets(const Insets& insets);
    void SetSpacing(float spacing);
    void SetGather(Gather gather);
    Direction GetDirection() const { return _direction; }
    const Insets& GetInsets() const { return _insets; }
    float Spacing() const { return _spacing; }

    void Arrange(glm::vec2 size) override;
    float PreferredWidth() const override;
    float PreferredHeight(float forWidth) const override;

private:
    std::vector<Rect*> Line() const;
    float Gaps(const std::vector<Rect*>& line) const;
    std::vector<float> Widths(const std::vector<Rect*>& line, float space) const;
    std::vector<float> Heights(const std::vector<Rect*>& line, const std::vector<float>& widths, float space) const;

    Direction _direction;
    Gather _gather = Gather::Start;
    Insets _insets;
    float _spacing = 0;
};
}
