#pragma once
// The measures of the pitch: feet, ticks of 1/60 s, and directions of 65536 steps a turn, from +z towards +x.
// x runs across the pitch, y up, z along it; who looks along +z has +x on his right.

#include "engine/core/numbers.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>

namespace HVQEngine
{
using engine::Truncate;
using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Quaternion = glm::quat;

namespace UMaths
{
constexpr int DIRRANGE = 65536, DIRHALF = 32768, DIRQTR = 16384, DIR8TH = 8192, DIR16TH = 4096, DIRMASK = 65535;
constexpr float XMATH_PI = 3.1415927f, XMATH_PI_2 = 6.2831855f, XMATH_HALF_PI = 1.5707964f; // XMATH_PI_2 is a full turn

/// The three streams of chance. A replay is the same move only while every draw is made in the same order.
constexpr int kPlayStream = 0, kVarietyStream = 1, kScatterStream = 2;
inline std::array<int, 3> iRndSeed{};

inline int Rand_GetSeed(int stream) { return iRndSeed[stream]; }
int Rand_Get(int stream);
/// The upper end is never drawn.
int Rand_GetRange(int stream, int range);
float Rand_GetFloatOne(int stream);
inline int Rand_GetBetween(int stream, int min, int max) { return min + Rand_GetRange(stream, max - min); }
inline float Rand_GetBetween(int stream, float min, float max) { return (max - min) * Rand_GetFloatOne(stream) + min; }
/// Changes two values drawn by lot, so many times.
void Rand_ShuffleRange(int stream, std::span<int> values, int swaps);

constexpr float YARDS(float yards) { return yards * 3; }
constexpr float YARDSSQR(float yards) { return YARDS(yards) * YARDS(yards); }
constexpr float MPHtoFPF(float mph) { return mph * 0.024444444f; }
constexpr float FPFtoMPH(float feetPerTick) { return feetPerTick * 40.909088f; }
constexpr float FPFtoMPS(float feetPerTick) { return feetPerTick * 18.288f; }
constexpr float MPStoFPF(float metresPerSecond) { return metresPerSecond * 0.054680664f; }

constexpr float DirToRad(int dir) { return static_cast<float>(dir) * XMATH_PI_2 / DIRRANGE; }
inline int RadToDir(float rad) { return Truncate(rad * DIRRANGE / XMATH_PI_2); }
constexpr int D4096ToDir(int angle) { return angle * 16; }
/// One of eight sectors: 0 around +z, 2 around +x.
constexpr int DirTo8(int dir) { return ((dir + DIR16TH) >> 13) & 7; }
constexpr int DirTo16i(int dir) { return dir >> 12; }
/// The shortest turn, positive to the right.
constexpr int AngleDiff(int to, int from) { return ((to - from + DIRHALF) & DIRMASK) - DIRHALF; }
constexpr int AbsAngleDiff(int to, int from) { return std::max(AngleDiff(to, from), -AngleDiff(to, from)); }
constexpr int AngleDiff8(int to, int from) { return ((to - from + 4) & 7) - 4; }
constexpr int AbsAngleDiff8(int to, int from) { return std::max(AngleDiff8(to, from), -AngleDiff8(to, from)); }

inline int VecToDir(Vector3 v) { return Truncate(std::atan2(v.x, v.z) * DIRHALF / XMATH_PI) & DIRMASK; }
inline Vector3 DirToVec(int dir, float scale = 1)
{
    return {std::sin(DirToRad(dir)) * scale, 0, std::cos(DirToRad(dir)) * scale};
}

void Vec2Rotate(Vector2& w, float rad);
inline void Vec2Rotate(Vector2& w, int dir) { Vec2Rotate(w, DirToRad(dir)); }
void VecRotate(Vector3& v, float rad);
inline void VecRotate(Vector3& v, int dir) { VecRotate(v, DirToRad(dir)); }
void VecRotateAround(Vector3& v, Vector3 centre, float rad);
inline Vector3 Rotated(Vector3 v, int dir)
{
    VecRotate(v, dir);
    return v;
}

inline float ebVecDot3(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline float ebVecDotXZ(Vector3 a, Vector3 b) { return a.x * b.x + a.z * b.z; }
inline float ebVecCyclic(Vector3 a, Vector3 b) { return a.x * b.z + a.y * b.y - a.z * b.x; }
/// The line runs from `start` along the unit vector `dir`.
inline float DistFromLine(Vector3 p, Vector3 start, Vector3 dir)
{
    return std::abs(ebVecCyclic(start, dir) - ebVecCyclic(p, dir));
}
inline float DistAlongLine(Vector3 p, Vector3 start, Vector3 dir) { return ebVecDot3(p, dir) - ebVecDot3(start, dir); }
inline void NearestPointOnLine(Vector3& p, Vector3 start, Vector3 dir) { p = start + dir * ebVecDot3(p - start, dir); }
inline float ClampedProportionBetween(float start, float end, float value)
{
    return std::clamp((value - start) * (1 / (end - start)), 0.0f, 1.0f);
}
/// A point further than `range` from the centre is pulled in to `rangeSet`.
void Constrain_PositionWithin(Vector3& p, Vector3 centre, float range, float rangeSet);
/// A point nearer than `range` to the centre is pushed out to `rangeSet`.
bool Constrain_Position(Vector3& p, Vector3 centre, float range, float rangeSet);
}

namespace Vector3Extension
{
inline Vector3 OnGround(Vector3 v) { return {v.x, 0, v.z}; }
inline float MagnitudeXZSqr(Vector3 v) { return v.x * v.x + v.z * v.z; }
inline float MagnitudeXZ(Vector3 v) { return std::sqrt(MagnitudeXZSqr(v)); }
inline float DistanceToXZ(Vector3 v, Vector3 to) { return MagnitudeXZ(to - v); }
inline int GetDirTo(Vector3 v, Vector3 to) { return UMaths::VecToDir(to - v); }
/// Zero for a vector too short to have a direction.
inline Vector3 Normalized(Vector3 v)
{
    const float length = glm::length(v);
    return length > 0.00001f ? v / length : Vector3(0);
}
}

using namespace UMaths;
using namespace Vector3Extension;
}
