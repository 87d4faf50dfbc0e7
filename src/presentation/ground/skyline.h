#pragma once

#include "engine/space/object.h"

/// How high things stand, seen from above, in squares of a few metres.
class Skyline
{
public:
    /// Of all that is solid and on, at and below these objects.
    explicit Skyline(std::initializer_list<const space::Object*> objects);

    /// 0 where nothing stands.
    float HeightAt(glm::vec2 spot) const;
    /// The lowest that a camera may fly here. It rises steeply but without a step towards whatever stands.
    float FloorAt(glm::vec2 spot) const;
    float Highest() const { return _highest; }

    static constexpr float kSquare = 3;

private:
    void Raise(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c);
    float At(int column, int row) const;

    std::vector<float> _heights;
    float _highest = 0;
};
