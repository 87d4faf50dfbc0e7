#pragma once

namespace engine
{
// How far a movement has come after a share of its time, both from 0 to 1.

/// Fast at first, and slower until it rests.
inline float EaseOut(float share)
{
    const float left = 1 - share;
    return 1 - left * left * left;
}

/// Gathers speed, and rests as gently as it began.
inline float EaseInOut(float share)
{
    const float left = 1 - share;
    return share < 0.5f ? 2 * share * share : 1 - 2 * left * left;
}
}
