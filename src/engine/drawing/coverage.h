#pragma once

#include "engine/drawing/path.h"

namespace engine
{
/// How much of each pixel a shape covers, 0 to 1, in the part of an image that it touches.
class Coverage
{
public:
    static Coverage Inside(const std::vector<Polyline>& outline, bool evenOdd, glm::ivec2 image);
    /// A line with round ends and corners.
    static Coverage Along(const std::vector<Polyline>& lines, float width, glm::ivec2 image);

    int left = 0, top = 0, width = 0, height = 0;
    const float* Row(int row) const { return &_shares[Stride() * row]; }

private:
    Coverage(const std::vector<Polyline>& lines, float margin, glm::ivec2 image);
    std::size_t Stride() const { return static_cast<std::size_t>(width) + 2; }
    void AddEdge(glm::vec2 from, glm::vec2 to);
    void AddStroke(glm::vec2 from, glm::vec2 to, float radius);

    std::vector<float> _shares;
};
}
