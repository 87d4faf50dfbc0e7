#pragma once

#include <algorithm>
#include <cmath>

/// A mean, and by how much it may be off.
struct Mean
{
    double sum = 0, squares = 0;
    int count = 0;

    void Add(double value)
    {
        sum += value;
        squares += value * value;
        ++count;
    }
    double Value() const { return count ? sum / count : 0; }
    double Error() const
    {
        return count > 1 ? std::sqrt(std::max(squares / count - Value() * Value(), 0.0) / (count - 1)) : 0;
    }
};
