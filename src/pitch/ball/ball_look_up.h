#pragma once
// How hard and how high to strike the ball. Drag and spin have no formula, so flights are tried and tabulated.

#include "pitch/ball/ball_phys.h"
#include "pitch/basics/resources.h"

#include <optional>

namespace HVQEngine
{
/// How far the ball gets, for each mile an hour at which it is struck.
struct BallLookUpTable
{
    static constexpr int kSpeeds = 90;

    float fBaseSpeed = 0;
    std::array<float, kSpeeds> fDistances{};

    template <class Archive>
    void Fields(Archive& io)
    {
        Resources::Measure(io, fBaseSpeed);
        for (float& distance : fDistances)
            Resources::Measure(io, distance);
        // One bounce more may cost a faster ball a foot.
        const auto isWrong = [](float slower, float faster) { return faster == slower || faster < slower - 3; };
        if constexpr (Archive::kReading)
            if (std::ranges::adjacent_find(fDistances, isWrong) != fDistances.end())
                io.Refuse("its distances don't grow");
    }
    /// False when there is no such file; a damaged one throws.
    bool Read(const std::string& name);
    void Write(const engine::Files::Path& file) const { Resources::Write(file, *this); }
    /// Within one entry of the first distance that isn't below `d`. The pace of every pass is tuned to this very
    /// search.
    int SearchBinary(float d) const;
    /// One more than the place of `d` between two entries.
    float SearchBinaryInterpolate(float d) const;
};

/// The lowest elevation, in degrees, at which a shot is still above some height when it has gone some distance.
struct BallLookUpShotAdjust
{
    static constexpr int kNoAngle = 255;

    float mphBase = 0, distMin = 0; // of the first row, and in yards of the first column
    int speeds = 0, dists = 0;
    std::vector<std::uint8_t> angles{};

    template <class Archive>
    void Fields(Archive& io)
    {
        angles.resize(speeds * dists);
        for (std::uint8_t& angle : angles)
            io.Byte(angle);
    }
    bool Read(const std::string& name);
    void Write(const engine::Files::Path& file) const { Resources::Write(file, *this); }
    void CreateData(float startHeight, float targetHeight);
    std::optional<int> GetAngleForResult(float speed, float dist) const;
};

struct BallLookUp
{
    /// Passes that take 75, 53 and 40 ticks, a touch of 20 ticks, a ball that rolls until it stops, a lofted pass.
    static std::array<BallLookUpTable, 6> tLookUps;
    static BallLookUpShotAdjust tOverLookUp, tTopBinsLookUp, tHeadOverLookUp, tSaveLookUp;

    /// Reads the tables. One that is missing is worked out, which takes a moment.
    static void Create();
    /// Works all of them out and writes them into a folder.
    static void Make(const engine::Files::Path& folder);

    // The speed, in feet a tick, that sends the ball so many feet.
    static float LookUpHigh(float d);
    /// A weight of 0 arrives in 75 ticks, 1 in 53, 2 in 40.
    static float LookUpBlend(float d, float weight);
    static float LookUpShort(float d);
    static float LookUpStop(float d);
};

struct BallLookUpCross
{
    static constexpr float kRise = 0.54064083f, kRun = 0.8412535f, kSpin = 1950;
    static constexpr float kArrivalHeight = YARDS(2.6f);
    struct Delivery
    {
        float speed, curl; // the curl in radians
    };

    static BallLookUpCross tLookUpCross;

    BallLookUpTable tTable;
    std::array<float, BallLookUpTable::kSpeeds> fDistancesX{};

    static void Create();
    static Delivery LookUp(float d);
};
}
