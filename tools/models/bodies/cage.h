#pragma once

#include "tools/models/bodies/surface.h"

namespace bodies
{
/// A rough shape of few faces, built ring by ring, that becomes round when it is divided.
class Cage
{
public:
    /// Indices of points. It goes round the way the shape grows as x goes to y round z.
    using Loop = std::vector<int>;

    std::vector<Point> points;

    int Add(const Point& point);
    /// An ellipse through `middle.at + first` and then `middle.at + second`, which it still passes once it is round.
    Loop Ring(int count, const Point& middle, glm::vec3 first, glm::vec3 second);
    /// `side` -1 is for a mirror image, whose loops go the other way.
    void Bridge(const Loop& from, const Loop& to, float side = 1, const Loop& holesAt = {});
    /// A ring like `from` around another middle, bridged to it.
    Loop Grow(const Loop& from, const Point& middle, float radius, float side = 1);
    void Close(Loop loop, float side = 1);

    /// Each round makes four faces of one. With none it keeps its faces and only loses its corners.
    Surface Rounded(int rounds) const;

private:
    Cage Divided() const;

    std::vector<Loop> _faces;
};
}
