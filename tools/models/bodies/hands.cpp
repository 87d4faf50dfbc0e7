// A hand is modelled hanging, as a right hand: the wrist at the origin, the thumb ahead, the palm towards -x.

#include "tools/models/bodies/anatomy.h"

namespace bodies
{
namespace
{
// One cross-section of the hand: its distance below the wrist, half its breadth from little finger
// to thumb, and its depth either side of the middle.
struct Palm
{
    float down, half, thickness;
};
constexpr Palm kPalm[] = {{-0.035f, 0.026f, 0.022f},
                          {0, 0.026f, 0.02f},
                          {0.022f, 0.036f, 0.019f},
                          {0.058f, 0.044f, 0.018f},
                          {kKnuckles, 0.045f, 0.014f}};
// The thumb grows from the gap between this row and the next.
constexpr int kThumbRow = 2;
constexpr float kFingerLengths[] = {0.07f, 0.086f, 0.092f, 0.084f}; // from the little one

// Builds one hand into a cage it does not own. `_side` mirrors the x of each point and is also
// passed to the cage, since mirrored loops run the other way.
class HandMaker
{
public:
    HandMaker(Cage& cage, float side) : _cage(cage), _side(side) {}

    /// Seen from afar the fingers are one, and a little bent.
    void Make(bool withFingers)
    {
        const int across = withFingers ? 5 : 3;
        std::vector<Cage::Loop> rows;
        // The row above the wrist follows the forearm alone, the row at the wrist is shared
        // equally, and those below follow the hand, so the skin bends gradually.
        for (const Palm& palm : kPalm)
            rows.push_back(Row(palm, across, palm.down < 0.01f ? Wrist(palm.down < 0 ? 0 : 0.5f) : Wrist(1)));
        // Leaves out one face on the thumb's edge. A row's points `across - 1` and `across` both
        // lie there, as the last of the back and the first of the palm.
        for (std::size_t row = 0; row + 1 < rows.size(); ++row)
            _cage.Bridge(rows[row], rows[row + 1], _side, row == kThumbRow ? Cage::Loop{across - 1} : Cage::Loop{});
        const Cage::Loop &above = rows[kThumbRow], &below = rows[kThumbRow + 1];
        // These are the corners of the face just left out, in loop order, so the thumb joins
        // without a seam.
        GrowThumb({above[across - 1], above[across], below[across], below[across - 1]});

        Cage::Loop end = rows.back();
        if (withFingers)
        {
            // Splits the last row's ten points into four quads, each with two points from the back
            // and the two opposite from the palm: 0, 1, 8, 9 for the little finger and 3, 4, 5, 6
            // for the index. Together they cover the end, so nothing is left to close.
            for (int finger = 0; finger < 4; ++finger)
                GrowFinger({end[finger], end[finger + 1], end[8 - finger], end[9 - finger]}, finger);
            return;
        }
        for (const auto& [palm, bend] :
             {std::pair(Palm{0.14f, 0.044f, 0.014f}, 0.012f), {{0.175f, 0.033f, 0.01f}, 0.04f}})
        {
            const Cage::Loop row = Row(palm, across, OnSide(_side, Finger1), bend);
            // The exchange passes the old end to the bridge and makes the new row the end for the
            // next pass.
            _cage.Bridge(std::exchange(end, row), row, _side);
        }
        _cage.Close(end, _side);
    }

private:
    Weights Wrist(float hand) const
    {
        return Weights(OnSide(_side, figure::RightForeArm)).Towards(OnSide(_side, figure::RightHand), hand);
    }
    Point At(float x, float down, float z, const Weights& weights) const { return {{_side * x, -down, z}, weights}; }

    /// Along the back of the hand towards the thumb, and back along the palm.
    Cage::Loop Row(const Palm& palm, int across, const Weights& weights, float bend = 0)
    {
        Cage::Loop row;
        for (float face : {1.0f, -1.0f})
            for (int i = 0; i < across; ++i)
            {
                const float along = 2.0f * i / (across - 1) - 1;
                // Swells the middle to 1.15 of the thickness and thins the edges to 0.5 at the
                // wrist but 0.85 further down, so the wrist is rounder than the palm. `across`
                // must be above 1 for the division before it.
                const float round = 1.15f - along * along * (palm.down < 0.01f ? 0.65f : 0.3f);
                row.push_back(
                    _cage.Add(At(face * palm.thickness * round - bend, palm.down, face * along * palm.half, weights)));
            }
        return row;
    }

    void GrowThumb(Cage::Loop loop)
    {
        const Weights thumb = OnSide(_side, Thumb);
        loop = _cage.Grow(loop, At(-0.009f, 0.056f, 0.053f, Wrist(1).Towards(thumb, 0.75f)), 0.0145f, _side);
        loop = _cage.Grow(loop, At(-0.015f, 0.08f, 0.066f, thumb), 0.0125f, _side);
        _cage.Close(_cage.Grow(loop, At(-0.019f, 0.112f, 0.074f, thumb), 0.0108f, _side), _side);
    }

    void GrowFinger(Cage::Loop loop, int finger)
    {
        const Weights first = OnSide(_side, finger == 3 ? Index1 : Finger1),
                      second = OnSide(_side, finger == 3 ? Index2 : Finger2);
        // Neighbouring fingers share knuckle points and the later one sets the weights, so those
        // between the index and its neighbour end up following the index.
        for (int index : loop)
            _cage.points[index].weights = Wrist(1).Towards(first, 0.35f);
        // `place` runs from -1.5 to 1.5, which centres the four fingers on the hand.
        const float place = finger - 1.5f, length = kFingerLengths[finger], slim = finger == 0 ? 0.9f : 1;
        for (const auto& [down, radius] :
             {std::pair(0.016f, 0.0108f), {0.044f, 0.0106f}, {length - 0.016f, 0.0098f}, {length, 0.0088f}})
        {
            const Weights weights = first.Towards(second, Ease(0.03f, 0.058f, down));
            // Spacing grows with distance from the knuckles, from about 0.023 at the first ring to
            // 0.025 at the longest tip, so the fingers fan out a little.
            loop = _cage.Grow(loop, At(0, kKnuckles + down, place * (0.0225f + 0.03f * down), weights), radius * slim,
                              _side);
        }
        _cage.Close(loop, _side);
    }

    Cage& _cage;
    const float _side;
};
}

Surface Hands(Physique physique)
{
    const glm::vec3 size = physique.IsWoman() ? glm::vec3(0.82f, 0.96f, 0.84f) : glm::vec3(1);
    Surface both;
    for (float side : kSides)
    {
        Cage cage;
        HandMaker(cage, side).Make(physique.isNear);
        const Place wrist = ModelledPlace(physique.gender, OnSide(side, figure::RightHand));
        // Scaling comes first, while the wrist is still the origin; after placement it would shift
        // the whole hand.
        for (Point& point : cage.points)
            point.at = wrist * (size * point.at);
        both.Add(cage.Rounded(physique.isNear ? 1 : 0));
    }
    return both;
}
}
