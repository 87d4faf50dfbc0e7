#pragma once

/// A colour as the rules know it, each part from 0 to 1.
struct Color
{
    float r = 0, g = 0, b = 0, a = 1;
    bool operator==(const Color&) const = default;
};
