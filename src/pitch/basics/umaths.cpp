/*
 * Draws numbers by chance from seeded streams, and turns or confines points on the pitch. The
 * draws all go through Rand_Get, which steps its stream's seed, so one draw more or less shifts
 * those after it. The turns all end in Vec2Rotate, which gets z as its second coordinate.
 */
#include "pitch/basics/umaths.h"

#include <cstdint>

namespace HVQEngine::UMaths
{
int Rand_Get(int stream)
{
    // Unsigned, so that overflow wraps instead of being undefined.
    const std::uint32_t state = static_cast<std::uint32_t>(iRndSeed[stream]) * 1664525u + 1013904223u;
    iRndSeed[stream] = static_cast<int>(state);
    return static_cast<int>(state & 0x7fffffff);
}

/// The generator's lowest bits repeat soon, so small ranges take the sixteen above them.
static int MiddleBits(int stream) { return (Rand_Get(stream) >> 6) & 0xffff; }

int Rand_GetRange(int stream, int range)
{
    if (range > 16384)
        return Rand_Get(stream) % range;
    // With range 100, middle bits of 32768 give 50 and 65535 give 99.
    return static_cast<int>(std::int64_t{range} * MiddleBits(stream) >> 16);
}

float Rand_GetFloatOne(int stream) { return static_cast<float>(MiddleBits(stream)) / 65536; }

void Rand_ShuffleRange(int stream, std::span<int> values, int swaps)
{
    const int count = static_cast<int>(values.size());
    for (; swaps > 0; --swaps)
    {
        const int i = Rand_GetRange(stream, count), j = Rand_GetRange(stream, count);
        std::swap(values[i], values[j]);
    }
}

void Vec2Rotate(Vector2& w, float rad)
{
    // A quarter turn takes (0, 1) to (1, 0), so from +z towards +x.
    const float sin = std::sin(rad), cos = std::cos(rad);
    w = {w.x * cos + w.y * sin, w.y * cos - w.x * sin};
}

void VecRotate(Vector3& v, float rad)
{
    Vector2 flat(v.x, v.z);
    Vec2Rotate(flat, rad);
    v = {flat.x, v.y, flat.y};
}

void VecRotateAround(Vector3& v, Vector3 centre, float rad)
{
    v -= OnGround(centre);
    VecRotate(v, rad);
    v += OnGround(centre);
}

void Constrain_PositionWithin(Vector3& p, Vector3 centre, float range, float rangeSet)
{
    // Height counts here, unlike in Constrain_Position.
    if (const float distance = glm::distance(p, centre); distance > range)
        p = centre + (p - centre) * rangeSet / distance;
}

bool Constrain_Position(Vector3& p, Vector3 centre, float range, float rangeSet)
{
    const float squared = MagnitudeXZSqr(p - centre);
    // A point right on the centre has no direction to be pushed in.
    if (squared <= 0 || squared >= range * range)
        return false;
    const Vector3 pushed = centre + (p - centre) * rangeSet / std::sqrt(squared);
    p = {pushed.x, p.y, pushed.z};
    return true;
}
}
