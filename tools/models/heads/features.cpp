/*
 * Builds what is put on a bare head: nose, ears, earrings, glasses and beard, each as a mesh of
 * its own. The nose and the beard are formed in `Clay` against the skull, then coloured and
 * thinned; ears and earrings are made for one side and mirrored; glasses are wires bent along
 * drawn lines. Glasses and beards take their outlines from the "faces" sheet, while the tables
 * here give the sizes. For noses and ears the number must be a row of its table.
 */
#include "tools/models/heads/parts.h"
#include "tools/models/heads/thinning.h"

#include <fmt/format.h>

namespace heads
{
namespace
{
struct Nose
{
    float tip, ahead; // the radius of its tip, and how far that stands out
    float bridge;     // the radius between the eyes
    // `wings` is the radius of the ball at either side, and `apart` the distance of its centre
    // from the middle of the face.
    float wings, apart;
};
constexpr Nose kNoses[] = {
    {3.3f, 3.9f, 1.3f, 2.0f, 2.8f}, {2.3f, 4.8f, 1.5f, 1.5f, 2.0f}, {2.5f, 4.6f, 1.7f, 1.5f, 2.1f},
    {2.5f, 3.3f, 1.0f, 1.4f, 1.9f}, {2.7f, 3.5f, 1.2f, 2.0f, 2.9f}, {2.9f, 4.6f, 1.8f, 1.7f, 2.4f},
    {2.6f, 3.1f, 0.8f, 1.4f, 1.9f}, {2.0f, 2.9f, 0.8f, 1.1f, 1.5f},
};

struct Ear
{
    vec2 middle, radii;
};
constexpr Ear kEars[] = {{{19.9f, -5}, {3.7f, 4.7f}}, {{20.6f, -4.6f}, {4.4f, 5.3f}}, {{19.4f, -5}, {3.3f, 4.2f}}};

space::Mesh BothSides(space::Mesh one) { return space::Mesh(one).Add(one, {.scale = {-1, 1, 1}}); }

/// Shade on skin is warm.
void ShadeAsSkin(space::Vertex& vertex, float depth)
{
    // Blue and green fall faster than red: a depth of 0.2 gives 0.89, 0.82 and 0.8.
    vertex.color = space::Packed({1 - 0.55f * depth, 1 - 0.9f * depth, 1 - depth, 1});
}

space::Mesh Wire(const std::vector<vec3>& path, float radius)
{
    std::vector<space::Bend> bends;
    // Points that nearly coincide are left out, as a tube has no direction between them. The path
    // must hold at least one point, since a ball closes either end.
    for (const vec3& point : path)
        if (bends.empty() || glm::distance(bends.back().at, point) > 0.05f)
            bends.push_back({point, radius});
    return space::Tube(bends, 6).Add(space::Ball(radius, 6), {path.front()}).Add(space::Ball(radius, 6), {path.back()});
}

/// Lenses stand clear of the brow and follow the face a little; an arm runs back from its hinge to the ear.
std::vector<vec3> OnTheFace(const Skull& skull, const std::vector<vec2>& line)
{
    constexpr float kArmsEnd = 18;
    const float bridge = skull.Under({0, -2}).z + 1.9f;
    std::vector<vec3> path;
    for (const vec2 point : line)
    {
        if (std::abs(point.x) < kArmsEnd)
        {
            path.push_back({point, bridge - 0.014f * point.x * point.x});
            continue;
        }
        // A drawn point this far out stands for a whole arm, listed from hinge to ear. When the
        // line starts with one, it goes in backwards, so that the wire still runs from the ear
        // over the lenses to the other side.
        const float side = glm::sign(point.x);
        const std::array<vec3, 5> arm{vec3(side * 16.6f, point.y, 15.9f), vec3(side * 17.6f, point.y, 14.2f),
                                      vec3(side * 20.1f, point.y, 6), vec3(side * 20.5f, point.y + 0.3f, -1),
                                      vec3(side * 19.2f, point.y - 2, -5)};
        path.empty() ? path.insert(path.end(), arm.rbegin(), arm.rend())
                     : path.insert(path.end(), arm.begin(), arm.end());
    }
    return path;
}
}

space::Mesh MakeNose(const Skull& skull, int number)
{
    const Nose& nose = kNoses[number];
    const auto standing = [&](vec2 point, float ahead, float radius) {
        // `ahead` is where the front of the ball ends, not its centre: a tip of radius 3.3 that
        // stands out 3.9 has its centre 0.6 before the skull.
        return space::Bend{skull.Under(point) + space::kAhead * (ahead - radius), radius};
    };
    const space::Bend tip = standing({0, -12.3f + nose.tip}, nose.ahead, nose.tip);
    Clay clay({-8, -16, 13}, {8, 3, 26}, 0.45f);
    clay.Add(standing({0, -3}, nose.bridge * 0.3f, nose.bridge), {tip.at, nose.tip * 0.75f});
    clay.Add(tip, 0.8f);
    for (const float side : {-1.0f, 1.0f})
        clay.Add(standing({side * nose.apart, -12.2f + nose.wings}, nose.wings * 1.15f, nose.wings), 1.0f);
    // The face itself joins the clay so that the nose runs into it with a wide fillet. It is sunk
    // by 0.12, which keeps this copy below the real skin away from the nose.
    clay.Add([&](vec3 point) { return skull.Outside(point) + 0.12f; }, 1.3f);

    // Not a real distance but a cutter: it keeps an oval around (0, -7), about 7.2 to either side
    // and 9.4 up and down, and drops the rest. Within it, 9 is large enough to cast no shade.
    space::Mesh mesh =
        clay.Skin([&](vec3 point) { return glm::length(vec2(point.x * 1.3f, point.y + 7)) > 9.4f ? -9 : 9; });
    for (space::Vertex& vertex : mesh.vertices)
    {
        // Where the clay is level with the skull the shade is 0, so the edge matches the face
        // around it.
        const float raised = glm::smoothstep(0.0f, 0.9f, skull.Outside(vertex.position));
        ShadeAsSkin(vertex, raised * (0.05f + 0.16f * glm::smoothstep(0.1f, 0.9f, -vertex.normal.y)));
    }
    return Thinned(PaintAsFace(mesh), 0.1f);
}

/// A thick dish that opens forwards and outwards.
space::Mesh MakeEars(int number)
{
    const Ear& ear = kEars[number];
    const space::Place place{{ear.middle, -2.2f}, space::Turned(35, 0, -8), {ear.radii * vec2(1.1f, 1.05f), 3.6f}};
    constexpr vec2 kDish[] = {{0, 0.06f},     {0.3f, 0.09f}, {0.5f, 0.22f},  {0.64f, 0.42f}, {0.8f, 0.46f},
                              {0.95f, 0.32f}, {1, 0.08f},    {0.9f, -0.25f}, {0.6f, -0.5f},  {0, -0.62f}};
    space::Mesh dish = space::Lathe(kDish, 16);
    for (space::Vertex& vertex : dish.vertices)
    {
        const float fromMiddle = glm::length(vec2(vertex.position.x, vertex.position.z));
        ShadeAsSkin(vertex,
                    0.03f + (vertex.position.y > 0 ? 0.22f * (1 - glm::smoothstep(0.35f, 0.7f, fromMiddle)) : 0));
    }
    // The dish is turned about its own y axis; this first turn points its opening along +z, and
    // only then does `place` stretch it, angle it and move it to the head.
    dish.Transform(space::Place{.rotation = space::Turned(0, 90)}.Matrix()).Transform(place.Matrix());
    return BothSides(dish.Smooth());
}

space::Mesh MakeEarrings()
{
    std::vector<vec3> hoop;
    // Fifteen points for fourteen steps: the last falls on the first again and closes the ring.
    for (int step = 0; step <= 14; ++step)
    {
        const vec2 way = Towards(kPi / 2 + 2 * kPi * step / 14) * 2.1f;
        hoop.push_back(vec3(19.9f, -10.8f, -1) + vec3(way.x * 0.85f, way.y, way.x * -0.5f));
    }
    return BothSides(Wire(hoop, 0.45f).Paint(engine::Rgb(0xF2C14E)));
}

/// Every line of the drawing becomes a wire.
space::Mesh MakeGlasses(const Skull& skull, int number)
{
    constexpr float kFineness = 1.5f; // how many pixels a unit would have, for curves to look round
    const engine::Sheet& sheet = engine::Sheet::Get("faces");
    space::Mesh glasses;
    const auto bend = [&](const engine::Sheet::Part& shape, const engine::Placing& placing) {
        if (!shape.stroke)
            return;
        for (engine::Polyline& line : shape.path.Flatten(engine::Placing::Scaled(vec2(kFineness)) * placing))
        {
            // A closed line doesn't repeat its first point, and the wire would leave a gap there.
            if (line.closed)
                line.points.push_back(line.points.front());
            for (vec2& point : line.points)
                point = Flipped(point / kFineness);
            glasses.Add(Wire(OnTheFace(skull, line.points), *shape.strokeWidth * 0.52f), {}, shape.stroke->color);
        }
    };
    ForEachShape(sheet, sheet.GetPart(fmt::format("glasses-{}", number)), bend);
    return glasses;
}

space::Mesh MakeBeard(const Skull& skull, int number)
{
    constexpr float kThickness[] = {1.7f, 2.1f, 0.9f, 1.2f, 1.5f};
    constexpr int kGoatee = 3;
    if (number >= std::ssize(kThickness))
        return {};
    const engine::Sheet& sheet = engine::Sheet::Get("faces");
    const std::string chin = fmt::format("chin-{}", number);
    const Tracing drawn(sheet, {fmt::format("beard-{}", number), chin});
    Outline hanging(Tracing(sheet, {chin}));
    // What counts is how far the chin's outline goes beyond the rim of the skull: 5 beyond stays
    // 5, while anything less than the beard's thickness is raised to it.
    hanging.Change(
        [&](float angle, float reach) { return std::max(reach - skull.Rim().At(angle), kThickness[number]); });
    hanging.Soften(8);

    const auto covers = [&](vec3 point, Bearing bearing) {
        // Limits how far the beard goes back. From 20 below the middle downwards it may pass a
        // right angle from the front by 0.375 radians, or by 0.15 from number 3 on; higher than -6
        // it must stop just short of it.
        const float underJaw = (bearing.back - kPi / 2) / (number < kGoatee ? 0.5f : 0.2f);
        return drawn.Covers(point) && underJaw < glm::smoothstep(6.0f, 20.0f, -point.y) - 0.25f;
    };
    const Coat coat(skull, covers, [&](Bearing bearing) {
        const float sideburn = glm::mix(0.55f, 1.0f, glm::smoothstep(0.0f, 0.6f, -std::sin(bearing.around)));
        // Near the rim the coat takes the length of the drawn chin, fully at 1.45 radians. From
        // 0.75 away on either side only the plain thickness is left.
        const float atRim = 1 - glm::smoothstep(0.0f, 0.75f, std::abs(bearing.back - 1.45f));
        return sideburn * glm::mix(kThickness[number], hanging.At(bearing.around), atRim);
    });
    const auto tufts = [&](vec3 point) {
        // The angle around the head, times 11, makes upright ridges of up to a quarter of the
        // thickness. They begin 15 below the middle and are full from 26 on, so the cheeks stay
        // smooth.
        const float across = std::atan2(point.x, point.z + 4) * 11;
        return 0.25f * kThickness[number] * (1 - std::abs(std::cos(across))) * glm::smoothstep(15.0f, 26.0f, -point.y);
    };
    Clay clay({-26, -42, -10}, {26, 5, 28}, 0.7f);
    clay.Add([&](vec3 point) { return coat.Outside(point, tufts); });
    space::Mesh beard = clay.Skin([&](vec3 point) { return skull.Outside(point); });
    return Thinned(DyeAsHair(beard, Nowhere, Nowhere), 0.16f);
}
}
