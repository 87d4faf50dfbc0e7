#pragma once

#include "tools/models/heads/clay.h"

namespace heads
{
/// A direction from the middle of a head.
struct Bearing
{
    float around; // seen from the front, as in an Outline
    float back;   // 0 is the middle of the face, a quarter turn the outline, half a turn the back of the head
};

/// A head without nose and ears, which from the front has the very outline of its drawing.
class Skull
{
public:
    explicit Skull(int shape);

    const Outline& Rim() const { return _rim; }
    vec3 At(Bearing bearing) const;
    /// Where the face lies that the portrait shows at this point.
    vec3 Under(vec2 point) const;
    float Outside(vec3 point) const;
    float Outside(vec3 point, Bearing& bearing) const;

    /// Its halves, for the pictures of head_measures.h; of so many patches around and from the middle to the rim.
    space::Mesh Front(int around, int rings) const;
    space::Mesh Back(int around, int rings) const;

private:
    space::Mesh Half(float from, int around, int rings) const;

    Outline _rim;
};

/// A layer on a skull, of hair or of beard, whose edge is rounded like icing.
class Coat
{
public:
    /// `covers` is asked about points of the skull.
    Coat(const Skull& skull, const std::function<bool(vec3, Bearing)>& covers, std::function<float(Bearing)> thickness);

    /// `relief` thins it by so much at a point.
    float Outside(vec3 point, const Field& relief) const;

private:
    static constexpr int kAround = 128, kBack = 65;
    static Bearing BearingOf(vec2 place) { return {2 * kPi * place.x / kAround, kPi * place.y / (kBack - 1)}; }
    float BeyondEdge(Bearing bearing) const;

    const Skull& _skull;
    std::function<float(Bearing)> _thickness;
    std::vector<float> _beyondEdge; // along the skull; below 0 where it is covered
};

/// Gives a mesh the places in the portrait of the points that it lies under.
space::Mesh& PaintAsFace(space::Mesh& mesh);
}
