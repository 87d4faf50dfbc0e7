#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

namespace engine
{
/// Real to whole number: toward zero, the nearest limit outside the range, 0 for NaN.
template <class Integer = std::int32_t, class Real>
Integer Truncate(Real value)
{
    using Limits = std::numeric_limits<Integer>;
    if (std::isnan(value))
        return 0;
    if (value <= static_cast<Real>(Limits::min()))
        return Limits::min();
    if (value >= static_cast<Real>(Limits::max()))
        return Limits::max();
    return static_cast<Integer>(value);
}

/// To the nearest whole number; halves go to the even neighbour.
inline float Rounded(float value) { return std::nearbyint(value); }
inline double Rounded(double value) { return std::nearbyint(value); }
}
