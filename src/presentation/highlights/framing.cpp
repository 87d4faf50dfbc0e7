#include "presentation/highlights/framing.h"

#include <algorithm>
#include <glm/glm.hpp>

namespace
{
constexpr float kUsualAspect = 1.6f, kHeightOfAMan = 1.82f;
/// The share of the picture, across and up, that is clear of its edges, of the score and of the buttons.
constexpr glm::vec2 kSafeArea{0.86f, 0.68f};
/// The tangent of half the widest angle that still looks like a lens.
constexpr float kWidestOpening = 0.85f;

float OpeningOf(float degrees) { return std::tan(glm::radians(degrees) / 2); }
float DegreesOf(float opening) { return glm::degrees(2 * std::atan(opening)); }

/// No further than a picture can hold without pushing the ball to its edge.
glm::vec3 Towards(glm::vec3 from, glm::vec3 to, float furthest)
{
    return glm::mix(from, to, furthest / std::max(glm::distance(from, to), furthest));
}

/// An upright picture is too narrow for a corner flag and the goal, and shows him who takes the corner instead.
float RoomForAll(float aspect, const Framing::Subject& subject)
{
    if (aspect >= 1 || !subject.destination)
        return 1;
    return 1 - glm::smoothstep(22.0f, 30.0f, glm::distance(subject.followed, *subject.destination));
}

/// A rectangle of directions: radians to the right of the picture's middle, and above it.
struct Field
{
    glm::vec2 low{INFINITY}, high{-INFINITY};

    void Include(glm::vec2 direction, glm::vec2 around = {})
    {
        low = glm::min(low, direction - around);
        high = glm::max(high, direction + around);
    }
    glm::vec2 Middle() const { return (low + high) / 2.0f; }
    /// How far a lens must open to show it all.
    float Opening(float aspect) const
    {
        constexpr float kNearlySquare = 1.4f;
        const glm::vec2 needed = glm::tan(glm::min((high - low) / 2.0f, kNearlySquare)) / kSafeArea;
        return std::max(needed.x / aspect, needed.y);
    }
    /// The nearest middle of a picture that holds it; of one that is too small, the nearest that it fills.
    glm::vec2 Held(glm::vec2 middle, glm::vec2 reach) const
    {
        return glm::clamp(middle, glm::min(high - reach, low + reach), glm::max(high - reach, low + reach));
    }
};

/// The directions as they are seen from the camera as it is turned.
class Viewfinder
{
public:
    explicit Viewfinder(const Lens& lens)
        : _camera(lens.position), _ahead(glm::normalize(lens.lookAt - lens.position)),
          _right(glm::normalize(glm::cross(lens.up, _ahead))), _up(glm::cross(_ahead, _right))
    {
    }

    glm::vec2 DirectionOf(glm::vec3 place) const
    {
        const glm::vec3 way = place - _camera;
        const float depth = std::max(glm::dot(way, _ahead), 1.0f);
        return glm::atan(glm::vec2(glm::dot(way, _right), glm::dot(way, _up)) / depth);
    }
    glm::vec3 PlaceIn(glm::vec2 direction) const
    {
        return _camera + _ahead + std::tan(direction.x) * _right + std::tan(direction.y) * _up;
    }
    /// With a man on that spot of the grass, and so many metres to either side of him.
    void Include(Field& field, glm::vec3 spot, float beside) const
    {
        const glm::vec3 feet{spot.x, 0, spot.z};
        const glm::vec2 around =
            glm::atan(beside * glm::vec2(1, std::max(-_ahead.y, 0.25f)) / glm::distance(_camera, feet));
        field.Include(DirectionOf(feet), around);
        field.Include(DirectionOf(feet + glm::vec3(0, kHeightOfAMan, 0)), around);
    }

private:
    glm::vec3 _camera, _ahead, _right, _up;
};
}

space::Camera Lens::AsCamera() const
{
    constexpr float kNearest = 0.75f;
    return {position, glm::quatLookAtLH(glm::normalize(lookAt - position), up), fFoV, kNearest};
}

Lens Framing::Action(Lens wanted, float aspect, const Subject& subject)
{
    constexpr float kBesideItsDestination = 3;
    constexpr int kLooks = 3; // a camera that looks down tilts its picture as it turns

    const float room = RoomForAll(aspect, subject), overview = subject.overview * room;
    const float furthest = glm::mix(18.0f, 38 * room, subject.overview);
    const float mostZoomOut = glm::mix(1.4f, 2.4f, overview);
    const float besideTheBall = glm::mix(1.5f, 3.2f, overview); // who takes a set piece has a run-up

    // A picture that is taller than the usual one shows more, and a man somewhat smaller.
    const float distance = glm::distance(wanted.position, subject.followed);
    const float close = std::min(OpeningOf(wanted.fFoV), kHeightOfAMan / 2 / (subject.manShare * distance)) *
                        std::pow(kUsualAspect / aspect, 0.35f);
    for (int look = 0; look < kLooks; ++look)
    {
        const Viewfinder finder(wanted);
        Field must;
        finder.Include(must, subject.ball, besideTheBall);
        must.Include(finder.DirectionOf(subject.ball));
        Field should = must;
        if (subject.destination)
            finder.Include(should, Towards(subject.followed, *subject.destination, furthest), kBesideItsDestination);

        const float wished = std::clamp(should.Opening(aspect), close, mostZoomOut * close);
        const float opening = std::min(std::max(wished, must.Opening(aspect)), kWidestOpening);
        const glm::vec2 reach = glm::atan(kSafeArea * glm::vec2(opening * aspect, opening));
        wanted.lookAt = finder.PlaceIn(must.Held(should.Held(should.Middle() * subject.pull, reach), reach));
        wanted.fFoV = DegreesOf(opening);
    }
    return wanted;
}

Lens Framing::Portrait(Lens wanted, float aspect)
{
    constexpr glm::vec2 kRoom{1.3f, 1.7f};
    constexpr float kLowerWhenUpright = 0.6f;
    const glm::vec2 needed = kRoom / 2.0f / glm::distance(wanted.position, wanted.lookAt);
    wanted.fFoV = DegreesOf(std::max({OpeningOf(wanted.fFoV), needed.x / aspect, needed.y}));
    wanted.lookAt.y -= kLowerWhenUpright * std::max(1 - aspect, 0.0f);
    return wanted;
}

Lens Framing::Scenery(Lens wanted, float aspect)
{
    constexpr float kWidestAspect = 3;
    const float fitting = std::clamp(aspect, kUsualAspect, kWidestAspect) / aspect;
    wanted.fFoV = DegreesOf(std::min(OpeningOf(wanted.fFoV) * fitting, kWidestOpening));
    return wanted;
}
