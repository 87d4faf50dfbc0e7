// Makes the goal, the ball and the blob shadow: equipment_maker FOLDER
#include "engine/space/model.h"
#include "engine/space/shapes.h"

#include <iostream>
#include <numbers>

using namespace space;
using glm::vec3;

namespace
{
// The pitch engine's goal, in metres.
constexpr float kPost = 3.66f, kBar = 2.47f, kDepth = 2.19f;
constexpr float kPi = std::numbers::pi_v<float>;

std::shared_ptr<Material> Shared(Material material) { return std::make_shared<Material>(std::move(material)); }

// A straight tube with the same radius at both ends.
Mesh Rod(vec3 from, vec3 to, float radius, int sides)
{
    const Bend path[] = {{from, radius}, {to, radius}};
    return Tube(path, sides);
}

Mesh Frame()
{
    constexpr float kRadius = 0.07f;
    // The tubes' axes lie one radius outside the given sizes, so the opening itself measures 7.32
    // by 2.47 between the posts and under the bar.
    const float post = kPost + kRadius, bar = kBar + kRadius;
    Mesh frame = Rod({-post, bar, 0}, {post, bar, 0}, kRadius, 10);
    frame.Add(Rod({-post, 0.02f, -kDepth}, {post, 0.02f, -kDepth}, 0.025f, 5));
    for (const float x : {-post, post})
    {
        // The ball fills the corner where the ends of post and bar meet at a right angle.
        frame.Add(Rod({x, 0, 0}, {x, bar, 0}, kRadius, 10)).Add(Ball(kRadius, 10), {{x, bar, 0}});
        frame.Add(Rod({x, 0.02f, 0}, {x, 0.02f, -kDepth}, 0.025f, 5));
    }
    return frame;
}

/// They hold the net, behind it.
Mesh Poles()
{
    constexpr float kBehind = kDepth + 0.8f, kTop = kBar + 0.37f;
    constexpr Color kSteel{0.25f, 0.28f, 0.33f, 1}, kWhite{1, 1, 1, 1};
    Mesh poles;
    for (const float x : {-kPost - 0.07f, kPost + 0.07f})
    {
        poles.Add(Rod({x, 0, -kBehind}, {x, kTop, -kBehind}, 0.035f, 6), {}, kSteel);
        // The cord runs from just under the top of the pole down to bar height at the back of the
        // net, 0.8 further forward. Colours sit in the vertices, so poles and cords can share one
        // material.
        poles.Add(Rod({x, kTop - 0.02f, -kBehind}, {x, kBar, -kDepth}, 0.012f, 4), {}, kWhite);
    }
    return poles;
}

/// One wall of the net, from a corner along two edges. It hangs through in its middle, and not at its seams.
Mesh Netting(vec3 corner, vec3 across, vec3 down, vec3 sag)
{
    constexpr float kPatch = 0.27f, kHole = 0.15f;
    const glm::vec2 size{glm::length(across), glm::length(down)};
    // Cuts the wall into patches of at least 0.27, so that the sag looks curved: a wall 7.46 by
    // 2.52 gets 27 by 9. Both edges must be at least one patch long, or the count drops to zero.
    Mesh wall = Surface(int(size.x / kPatch), int(size.y / kPatch), [&](float u, float v) {
        // Both sines are zero at the edges, or as good as zero, so neighbouring walls meet there
        // however far each one sags.
        return corner + u * across + v * down + sag * std::sin(u * kPi) * std::sin(v * kPi);
    });
    for (Vertex& vertex : wall.vertices) // a cord runs through the middle of the picture, and along every edge
        vertex.uv = vertex.uv * glm::round(size / kHole) + 0.5f;
    return wall;
}

/// Its mouth is at z = 0, and faces +z.
Model Goal()
{
    // The net is fixed within the frame's tubes: its roof at 2.52 lies inside the bar, which spans
    // 2.47 to 2.61, and its sides run along the axes of the posts.
    constexpr float kSide = kPost + 0.07f, kRoof = kBar + 0.05f;
    const vec3 across{2 * kSide, 0, 0}, down{0, -kRoof, 0}, back{0, 0, -kDepth};
    // The back wall bulges away from the mouth, the roof hangs down and the sides lean outwards.
    // All four share the corner positions given here, so moving one wall alone would open a seam.
    Mesh net = Netting({-kSide, kRoof, -kDepth}, across, down, {0, 0, -0.16f});
    net.Add(Netting({-kSide, kRoof, 0}, across, back, {0, -0.14f, 0}));
    net.Add(Netting({-kSide, kRoof, 0}, back, down, {-0.05f, 0, 0}));
    net.Add(Netting({kSide, kRoof, 0}, back, down, {0.05f, 0, 0}));

    Model goal;
    goal.root->name = "Goal";
    goal.root->Add("Frame", Frame(), Shared({.name = "Frame"}));
    goal.root->Add("Poles", Poles(), Shared({.name = "Frame"}));
    // The picture must repeat because the coordinates run far beyond 1, and the net is seen from
    // inside as well as outside, hence two-sided.
    goal.root->Add("Net", std::move(net),
                   Shared({.name = "Net",
                           .color = {0.95f, 0.96f, 1, 1},
                           .texture = {.picture = "pitch/net", .width = 64, .height = 64, .repeats = true},
                           .blend = Material::Blend::Glass,
                           .shading = Material::Shading::Unlit,
                           .twoSided = true,
                           .order = 1}));
    return goal;
}

/// White, with twelve dark pentagons at the corners of an icosahedron.
Model Football()
{
    constexpr float kRadius = 0.109f, kGolden = std::numbers::phi_v<float>;
    constexpr Color kPatch{0.12f, 0.15f, 0.24f, 1};
    // A shallow lid whose middle and rim both lie about 1% outside the ball, roughly a millimetre.
    // Flush with the surface, it would flicker or sink into it.
    const glm::vec2 cap[] = {{0, 1.01f * kRadius}, {0.33f * kRadius, 0.955f * kRadius}};
    const Mesh pentagon = Lathe(cap, 5);
    Mesh ball = Ball(kRadius, 16);
    // Two signs for each of the two lengths give four combinations, and three arrangements of the
    // axes make twelve corners.
    for (const float one : {-1.0f, 1.0f})
        for (const float other : {-kGolden, kGolden})
            for (const vec3 corner : {vec3(0, one, other), vec3(one, other, 0), vec3(other, 0, one)})
                ball.Add(pentagon, {.rotation = glm::quat(kUp, glm::normalize(corner))}, kPatch);

    Model model;
    model.root->Add("Ball", std::move(ball), Shared({.name = "Ball", .color = {1.12f, 1.12f, 1.12f, 1}}));
    return model;
}

/// One metre across, and fading towards its rim.
Model BlobShadow()
{
    // Colours blend in straight lines between rings, so the middle rings are needed to follow the
    // curve. Opacity is 1 at the centre, about 0.89 at 0.2, 0.31 at 0.36 and 0 at the rim.
    constexpr glm::vec2 kRings[] = {{0, 0}, {0.2f, 0}, {0.36f, 0}, {0.5f, 0}};
    Mesh blob = Lathe(kRings, 10);
    for (Vertex& vertex : blob.vertices)
        vertex.color = Packed({0, 0.02f, 0.04f, 1 - glm::smoothstep(0.12f, 0.5f, glm::length(vertex.position))});

    Model model;
    model.root->Add(
        "BlobShadow", std::move(blob),
        Shared(
            {.name = "Shadow", .blend = Material::Blend::Glass, .shading = Material::Shading::Unlit, .inHaze = false}));
    return model;
}
}

// The try block spans the whole function, so a standard exception from making or saving a model
// ends in a message and exit code 1. Models are saved one after another, and those written before
// a failure are not removed.
int main(int count, char** arguments)
try
{
    // Must come before the argument is read, as there may be none.
    if (count != 2)
        throw std::invalid_argument("name the folder for the models");
    const std::filesystem::path folder = arguments[1];
    Goal().Save(folder / "Goals.glb");
    Football().Save(folder / "Ball.glb");
    BlobShadow().Save(folder / "BlobShadow.glb");
}
catch (const std::exception& error)
{
    std::cerr << "equipment_maker: " << error.what() << '\n';
    return 1;
}
