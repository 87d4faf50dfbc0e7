/*
 * Answers how hard, or at what angle, a ball must be struck to reach a given distance. The tables
 * are made by flying BallPhys itself at each speed and noting where the ball ends up; the look-ups
 * then search them backwards, from distance to speed. BallLookUp::Create reads stored tables where
 * they exist and flies the rest, Make writes them to a folder, and the cross table is flown on
 * each BallLookUpCross::Create. Both Create calls must come before the look-ups that use their
 * tables, and stored tables only fit the ball physics they were flown with.
 */
#include "pitch/ball/ball_look_up.h"

namespace HVQEngine
{
std::array<BallLookUpTable, 6> BallLookUp::tLookUps;
BallLookUpShotAdjust BallLookUp::tOverLookUp{60, 6, 40, 30}, BallLookUp::tTopBinsLookUp{60, 1, 40, 35},
    BallLookUp::tHeadOverLookUp{40, 3, 30, 30}, BallLookUp::tSaveLookUp{60, 6, 40, 30};
BallLookUpCross BallLookUpCross::tLookUpCross;

namespace
{
constexpr int kLastSpeed = BallLookUpTable::kSpeeds - 1;
constexpr float kSlowestCross = 35;

BallPhys Struck(Vector3 from, Vector3 velocity)
{
    BallPhys ball;
    ball.vPosition = from;
    ball.vVelocity = velocity;
    ball.vSpinAxis = {1, 0, 0};
    return ball;
}

template <int Ticks, bool IsTouch = false, bool ToRest = false>
float AlongTheGround(float speed)
{
    BallPhys ball = Struck({}, {0, IsTouch ? 0.052f : 0.102f, speed});
    ball.fSpeed = speed;
    // With ToRest the ball gets its fixed ticks first and then rolls on until it has all but
    // stopped.
    for (int tick = 0; tick < Ticks || (ToRest && ball.fSpeedXZ > 0.01f); ++tick)
        ball.Update();
    return ball.vPosition.z;
}

float Lofted(float speed)
{
    // An eighth of pi, or 22.5 degrees.
    constexpr float kElevation = 0.3926991f;
    BallPhys ball = Struck({}, speed * Vector3(0, std::sin(kElevation), std::cos(kElevation)));
    do
        ball.Update();
    while (ball.vVelocity.y >= 0 || ball.vPosition.y >= 1.2f);
    return ball.vPosition.z;
}

struct PassTable
{
    const char* name;
    float baseSpeed;
    float (*distance)(float speed);

    BallLookUpTable Flown() const
    {
        BallLookUpTable table{baseSpeed};
        for (int i = 0; i <= kLastSpeed; ++i)
            table.fDistances[i] = distance(MPHtoFPF(baseSpeed + i));
        return table;
    }
};
// The order is that of BallLookUp::tLookUps, whose users pick tables by number, so a row can't be
// moved alone.
constexpr PassTable kPassTables[] = {
    {"table0", 0, AlongTheGround<75>},
    {"table1", 0, AlongTheGround<53>},
    {"table2", 0, AlongTheGround<40>},
    {"table3", 0, AlongTheGround<20, true>},
    {"table4", 0, AlongTheGround<45, true, true>},
    {"tableHigh", 10, Lofted},
};

struct ShotTable
{
    const char* name;
    BallLookUpShotAdjust* table;
    float startHeight, targetHeight;
};
constexpr ShotTable kShotTables[] = {
    {"ShotOverLookUp", &BallLookUp::tOverLookUp, 0, YARDS(2.8f)},
    {"TopBinsLookUp", &BallLookUp::tTopBinsLookUp, 0, 6},
    {"HeadOverLookUp", &BallLookUp::tHeadOverLookUp, 6.6f, YARDS(2.8f)},
    {"SaveLookUp", &BallLookUp::tSaveLookUp, 0, 3},
};

bool Clears(float speed, int degrees, float distance, float startHeight, float targetHeight)
{
    const float elevation = glm::radians(static_cast<float>(degrees));
    BallPhys ball = Struck({0, startHeight, 0}, speed * Vector3(0, std::sin(elevation), std::cos(elevation)));
    ball.fSpin = 2000;
    do
        ball.Update();
    while (ball.vPosition.z < distance && ball.fSpeed > speed / 4);
    return ball.vPosition.z >= distance && ball.vPosition.y >= targetHeight;
}

template <class Table>
bool ReadIfThere(const std::string& name, Table& table)
{
    if (!Resources::Exists(name))
        return false;
    // Read into a copy, so that a read that throws half-way leaves the table as it was. Such an
    // error goes on to the caller; only an absent file leads to flying the table anew.
    Table read = table;
    Resources::Read(name, read);
    table = read;
    return true;
}
}

bool BallLookUpTable::Read(const std::string& name) { return ReadIfThere(name, *this); }
bool BallLookUpShotAdjust::Read(const std::string& name) { return ReadIfThere(name, *this); }

int BallLookUpTable::SearchBinary(float d) const
{
    int low = 0, high = kLastSpeed;
    // Needs distances that rise with speed. Without an exact hit it stops at a neighbour on either
    // side: in 0, 10, 20, 30 a distance of 15 ends at 20, but 5 ends at 0. Beyond the ends it
    // gives the first or last entry.
    while (low < high)
    {
        const int middle = (low + high) / 2;
        if (d < fDistances[middle])
            high = middle - 1;
        else if (d > fDistances[middle])
            low = middle + 1;
        else
            return middle;
    }
    return low;
}

float BallLookUpTable::SearchBinaryInterpolate(float d) const
{
    int low = 0, high = kLastSpeed;
    while (low <= high)
    {
        const int middle = (low + high) / 2;
        if (fDistances[middle] > d)
            high = middle - 1;
        else if (fDistances[middle] < d)
            low = middle + 1;
        else
            break;
    }
    // Keeps both i - 1 and i inside the table; distances off its ends follow the line through the
    // nearest pair used.
    const int i = std::clamp(low, 1, kLastSpeed - 1);
    return i + (d - fDistances[i - 1]) / (fDistances[i] - fDistances[i - 1]);
}

void BallLookUpShotAdjust::CreateData(float startHeight, float targetHeight)
{
    angles.assign(speeds * dists, kNoAngle);
    for (int row = 0; row < speeds; ++row)
        for (int column = 0; column < dists; ++column)
            for (int degrees = 10; degrees < 90; ++degrees)
                if (Clears(MPHtoFPF(mphBase + row), degrees, YARDS(distMin + column), startHeight, targetHeight))
                {
                    angles[row * dists + column] = degrees;
                    break;
                }
}

std::optional<int> BallLookUpShotAdjust::GetAngleForResult(float speed, float dist) const
{
    // Both are rounded to a cell: with a base of 60, a shot at 63.7 miles an hour uses the row
    // flown at 63. Outside the table, or where nothing cleared, there is no answer.
    const int row = Truncate(FPFtoMPH(speed) - mphBase), column = Truncate(dist / 3 - distMin);
    if (row < 0 || row >= speeds || column < 0 || column >= dists || angles[row * dists + column] >= 90)
        return std::nullopt;
    return angles[row * dists + column];
}

void BallLookUp::Create()
{
    for (std::size_t i = 0; i < tLookUps.size(); ++i)
        if (!tLookUps[i].Read(kPassTables[i].name))
            tLookUps[i] = kPassTables[i].Flown();
    for (const ShotTable& shots : kShotTables)
        if (!shots.table->Read(shots.name))
            shots.table->CreateData(shots.startHeight, shots.targetHeight);
}

void BallLookUp::Make(const engine::Files::Path& folder)
{
    for (const PassTable& passes : kPassTables)
        passes.Flown().Write(folder / passes.name);
    for (const ShotTable& shots : kShotTables)
    {
        // Flies the shot tables anew even if stored ones exist, and leaves the new ones in use;
        // the pass tables in tLookUps stay untouched.
        shots.table->CreateData(shots.startHeight, shots.targetHeight);
        shots.table->Write(folder / shots.name);
    }
}

// The only pass table with a base above 0, so the base is added to the entry found.
float BallLookUp::LookUpHigh(float d) { return MPHtoFPF(tLookUps[5].fBaseSpeed + tLookUps[5].SearchBinary(d)); }

float BallLookUp::LookUpBlend(float d, float weight)
{
    // Weight runs from 0 to 2 over tables 0, 1 and 2. At 0.25, speeds of 20 and 28 from the first
    // two blend to 22; at 1.5 the result lies half-way between tables 1 and 2.
    const int slower = weight > 1;
    const int from = tLookUps[slower].SearchBinary(d), to = tLookUps[slower + 1].SearchBinary(d);
    return MPHtoFPF(from + (weight - slower) * (to - from));
}

float BallLookUp::LookUpShort(float d) { return MPHtoFPF(tLookUps[3].SearchBinaryInterpolate(d)); }
float BallLookUp::LookUpStop(float d) { return MPHtoFPF(tLookUps[4].SearchBinaryInterpolate(d)); }

void BallLookUpCross::Create()
{
    for (int i = 0; i <= kLastSpeed; ++i)
    {
        const float speed = MPHtoFPF(kSlowestCross + i);
        BallPhys ball = Struck({0, 0.3f, 0}, speed * Vector3(0, kRise, kRun));
        ball.fSpeed = speed;
        ball.SetSpinAxis(XMATH_PI / 4, kSpin);
        do
            ball.Update();
        while (ball.vPosition.y > kArrivalHeight || ball.vVelocity.y > 0);
        tLookUpCross.tTable.fDistances[i] = MagnitudeXZ(ball.vPosition);
        // An angle in radians, not a distance: how far the curl has carried the ball off its
        // starting line, seen from where it was struck.
        tLookUpCross.fDistancesX[i] = std::atan2(ball.vPosition.x, ball.vPosition.z);
    }
}

BallLookUpCross::Delivery BallLookUpCross::LookUp(float d)
{
    const auto& distances = tLookUpCross.tTable.fDistances;
    const auto& curls = tLookUpCross.fDistancesX;
    const int k = tLookUpCross.tTable.SearchBinary(d);
    // The last entry has no successor to interpolate with.
    if (k == kLastSpeed)
        return {MPHtoFPF(k + kSlowestCross), curls[k]};
    // SearchBinary may stop one entry above d, and then this is negative: for 15 between 10 and
    // 20, with 30 next, k is at 20 and between is -0.5, so speed and curl are followed back along
    // the next segment's line.
    const float between = (d - distances[k]) / (distances[k + 1] - distances[k]);
    return {MPHtoFPF(k + between + kSlowestCross), curls[k] + between * (curls[k + 1] - curls[k])};
}
}
