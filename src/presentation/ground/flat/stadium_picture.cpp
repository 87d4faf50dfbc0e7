/*
 * Draws the stadium at a given tier and level of seating. StandsOf turns both into a list of
 * stands, sorted from far to near, and DrawStand paints each of them whole before the next.
 * DrawStadium sizes the plot by the tier and the paving by the deepest stand, then lays land,
 * pitch, stands, pylons, arch and crane in that order. The shared constants tie pitch, front row
 * and rake together, and a stand's geometry comes from Stand::At.
 */
#include "presentation/ground/ground_picture.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

namespace
{
constexpr Diorama::Spot kPitchReach{30, 19}, kFrontRow{34, 23};
constexpr float kRowDepth = 1.5f, kRake = 0.6f, kWall = 1.2f;
constexpr int kRowsOfDeck = 6;

/// A straight run of seats. Its front goes from `start` to `end`; each end climbs away in a direction of its own, so
/// that corners can fan out.
struct Stand
{
    // The ways should have length 1, as depth is multiplied by them. In a corner `start` equals
    // `end`, and only the ways differ.
    Diorama::Spot start, end, startWay, endWay;
    int rows;
    bool hasRoof;
    bool hasEndWalls;

    /// `along` from 0 to 1, `row` from the front.
    Diorama::Point At(float along, float row, float above = 0) const
    {
        const float depth = row * kRowDepth;
        // Row 10 lies 15 behind the front and 10.2 above the ground.
        return {glm::mix(start + startWay * depth, end + endWay * depth, along), kWall + depth * kRake + above};
    }
    Diorama::Point Below(float along, float row) const { return {Diorama::Spot(At(along, row)), 0}; }
    // Measured one row back, because the two wedges of a corner share their front spot and would
    // otherwise tie where one lies before the other.
    float Nearness() const { return Below(0.5f, 1).x + Below(0.5f, 1).y; }
};

void DrawSeats(Diorama& scene, const Stand& stand, Ink colour)
{
    const float back = stand.rows;
    const Diorama::Point inside = stand.Below(0.5f, back / 2);
    const auto strip = [&](float from, float to, float first, float last, Ink ink) {
        // Starts with the back edge, since Face takes its normal from the first corner. In a
        // corner wedge the front edge has no length and would give none.
        scene.Face({stand.At(to, last), stand.At(from, last), stand.At(from, first), stand.At(to, first)}, inside, ink);
    };
    // A dark slope under everything: it shows through the 0.3 left free before each row.
    strip(0, 1, 0, back, Shaded(colour, 0.35f));
    for (int row = 0; row < stand.rows; ++row)
        strip(0, 1, row + 0.3f, row + 1.0f,
              row % (kRowsOfDeck + 1) == kRowsOfDeck ? kPaper : Blend(colour, kPaper, 0.12f));
    // A side of 68 gives seven blocks and six aisles. A corner wedge has a front of 0, so no
    // aisles.
    const int blocks = static_cast<int>(glm::distance(stand.start, stand.end) / 9);
    for (int aisle = 1; aisle < blocks; ++aisle)
        strip(1.0f * aisle / blocks - 0.006f, 1.0f * aisle / blocks + 0.006f, 0, back, Diorama::kConcrete);
}

void DrawStand(Diorama& scene, const Stand& stand, Ink colour)
{
    constexpr float kHeadroom = 3.5f;
    const float back = stand.rows, eaves = stand.hasRoof ? kHeadroom : 0.8f;
    const Diorama::Point inside = stand.Below(0.5f, back / 2), outside = stand.Below(0.5f, back + 1);
    const std::vector backWall = {stand.Below(0, back), stand.Below(1, back), stand.At(1, back, eaves),
                                  stand.At(0, back, eaves)};
    // With a point behind the wall as its inside, this is the face towards the pitch. It shows on
    // the far stands, and the seats must come after it to cover its lower part.
    scene.Face(backWall, outside, Diorama::kPaving);
    DrawSeats(scene, stand, colour);
    // A wedge has no front wall, and without this check Face would get an edge of no length.
    if (stand.start != stand.end)
        scene.Face({stand.Below(0, 0), stand.Below(1, 0), stand.At(1, 0), stand.At(0, 0)}, inside, kPaper);
    if (stand.hasEndWalls)
        for (const float end : {0.0f, 1.0f})
            scene.Face({stand.Below(end, 0), stand.Below(end, back), stand.At(end, back), stand.At(end, 0)}, inside,
                       Diorama::kConcrete);

    // The same wall from outside, which shows on the near stands. It comes after the seats because
    // it hides them there.
    scene.Face(backWall, inside, Diorama::kConcrete);
    // At least one, so that a short wall still gets a door and the shares below don't divide by 0.
    const int bays = std::max(static_cast<int>(glm::distance(backWall[0], backWall[1]) / 5), 1);
    const Diorama::Point top{0, 0, backWall[2].z};
    for (int bay = 0; bay < bays; ++bay)
    {
        const Diorama::Point left = stand.Below((bay + 0.2f) / bays, back),
                             right = stand.Below((bay + 0.8f) / bays, back);
        // Doors take the lowest quarter of the wall, and a band in the club's colour runs from 0.4
        // to 0.85 of its height.
        scene.Face({left, right, right + top * 0.25f, left + top * 0.25f}, inside, kCharcoal);
        scene.Face({left + top * 0.4f, right + top * 0.4f, right + top * 0.85f, left + top * 0.85f}, inside, colour);
    }

    if (!stand.hasRoof)
        return;
    const auto roof = [&](float from, float to, Ink ink) {
        const auto at = [&](float along, float row) {
            // Takes only the ground position from the row and puts it at the top of the wall, so
            // the roof is level while the seats slope.
            return Diorama::Point(Diorama::Spot(stand.At(along, row)), top.z);
        };
        scene.Patch({at(0, from), at(1, from), at(1, to), at(0, to)}, ink);
    };
    // Covers the last five rows, or the back half of a stand with fewer than ten: 15 to 20 of 20
    // rows, 1.5 to 3 of 3.
    const float edge = back - std::min(0.5f * back, 5.0f);
    roof(edge, back + 0.3f, engine::Rgb(0xE6ECF5));
    roof(edge, edge + 0.6f, Diorama::kGlass);
}

/// Each tier of seating deepens one more side. From the fourth stadium on the corners are closed, and the bowl grows as
/// one.
std::vector<Stand> StandsOf(int tier, int seating)
{
    constexpr int kFirstBowl = 4;
    // The order decides which side grows first, and neighbours must follow each other, as a corner
    // is built between a side and the next.
    constexpr Diorama::Spot kSides[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
    const bool isBowl = tier >= kFirstBowl;
    std::vector<Stand> stands;
    for (int side = 0; side < 4; ++side)
    {
        const Diorama::Spot way = kSides[side], next = kSides[(side + 1) % 4];
        // Below the bowl, seating 2 deepens the first side by two rows and seating 5 all four. In
        // a bowl each level adds a row everywhere: tier 4 with seating 1 has 10 rows.
        const int rows = isBowl ? 3 * tier - 3 + seating : 2 * tier + (side == 0) + 2 * (seating > side + 1);
        const float length = tier == 1 ? 0.55f : isBowl ? 1 : 0.88f;
        const Diorama::Spot middle = way * kFrontRow, half = next * kFrontRow * length;
        const bool hasRoof = tier > 2 || side < tier;
        stands.push_back({middle - half, middle + half, way, way, rows, hasRoof, !isBowl});
        const Diorama::Spot corner = middle + half, between = glm::normalize(way + next);
        // Two wedges fan out from the corner spot and share the diagonal way, so they meet each
        // other and both sides without a gap.
        if (isBowl)
            stands.insert(stands.end(), {{corner, corner, way, between, rows, tier > kFirstBowl, false},
                                         {corner, corner, between, next, rows, tier > kFirstBowl, false}});
    }
    // Far to near, as a stand overpaints those before it. The wedges of the farthest corner tie
    // and keep their order.
    std::ranges::stable_sort(stands, {}, &Stand::Nearness);
    return stands;
}

void DrawArch(Diorama& scene, Diorama::Spot reach)
{
    constexpr int kPieces = 40;
    const auto at = [&](int piece) {
        const float angle = std::numbers::pi_v<float> * piece / kPieces;
        return Diorama::Point(reach.x * std::cos(angle), -12, 62 * std::sin(angle));
    };
    // The near half is drawn down to the ground, the far half only above 22, which leaves out
    // pieces 36 to 39.
    for (int piece = 0; piece < kPieces; ++piece)
        if (at(piece).z > 22 || piece < kPieces / 2) // its far foot is behind the stand
        {
            scene.Line(at(piece), at(piece + 1), 2, kPaper);
            // As wide as the line, to round off the joint between two pieces.
            scene.Dot(at(piece), 1, kPaper);
        }
}
}

void GroundPicture::DrawStadium(engine::Easel& easel, int tier, int seating, Ink colour, bool hasCrane)
{
    constexpr int kLastWithPylons = 4, kGrandest = 7;
    const std::vector<Stand> stands = StandsOf(tier, seating);
    // Sides can differ in depth below the bowl, so the deepest one sets the walls.
    const float depth = std::ranges::max(stands, {}, &Stand::rows).rows * kRowDepth;
    const Diorama::Spot walls = kFrontRow + depth, plot = kFrontRow + 19.0f + 3.6f * tier;
    Diorama scene(easel, plot);
    scene.Floor(-walls - 3.0f, walls + 3.0f, Diorama::kPaving);
    // Trees stand along the two back edges only, where the stands painted later may cover them.
    for (float share = -0.9f; share < 1; share += 0.3f)
        for (const Diorama::Spot at :
             {Diorama::Spot(share * plot.x, 3 - plot.y), Diorama::Spot(3 - plot.x, share * plot.y)})
            scene.Tree(at);
    scene.Floor(-kFrontRow, kFrontRow, Diorama::kLawn);
    scene.Pitch({0, 0}, kPitchReach);

    const auto pylon = [&](float x, float y) {
        if (tier <= kLastWithPylons)
            scene.Floodlight(Diorama::Spot(x, y) * (kFrontRow + 0.8f * depth), 15 + 4.0f * tier);
    };
    // The farthest pylon has to come before the stands, so that they hide its foot; the other
    // three rise in front.
    pylon(-1, -1);
    for (const Stand& stand : stands)
        DrawStand(scene, stand, colour);
    pylon(1, -1);
    pylon(-1, 1);
    pylon(1, 1);
    if (tier == kGrandest)
        DrawArch(scene, walls + 2.0f);
    if (hasCrane)
        scene.Crane({plot.x - 6, -0.6f * plot.y}, 34 + 4.0f * tier);
}
