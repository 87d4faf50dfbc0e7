#pragma once

#include "engine/core/random.h"

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

// Draws that the world's makers share. Sums and products only, so that every machine draws the same.

inline bool Chance(float share) { return engine::Random::Real(0, 1) < share; }

/// Near `middle` most of the time, never farther from it than `reach`.
inline float Around(float middle, float reach)
{
    float sum = 0;
    for (int i = 0; i < 3; ++i)
        sum += engine::Random::Real(-reach, reach);
    return middle + sum / 3;
}

/// Up or down, so that many of them together keep the fraction.
inline int WholeNear(float value)
{
    const int whole = static_cast<int>(value);
    return whole + Chance(value - static_cast<float>(whole));
}

template <class List>
auto& Pick(List& list)
{
    return list[static_cast<std::size_t>(engine::Random::Below(0, static_cast<int>(std::size(list))))];
}

template <class T>
void Shuffle(std::vector<T>& list)
{
    for (int left = static_cast<int>(list.size()); left > 1; --left)
        std::swap(list[static_cast<std::size_t>(left - 1)],
                  list[static_cast<std::size_t>(engine::Random::Below(0, left))]);
}

/// Gives every entry once before any is given again.
template <class T>
class Deck
{
public:
    Deck() = default;
    explicit Deck(std::vector<T> entries) : _entries(std::move(entries)), _next(_entries.size()) {}
    const T& Deal()
    {
        if (_next == _entries.size())
        {
            Shuffle(_entries);
            _next = 0;
        }
        return _entries[_next++];
    }

private:
    std::vector<T> _entries;
    std::size_t _next = 0;
};

/// The index of one entry; `weights` say how likely each is. Below 0 counts as never.
inline std::size_t PickByWeight(std::span<const float> weights)
{
    float total = 0;
    for (const float weight : weights)
        total += std::max(weight, 0.0f);
    float roll = engine::Random::Real(0, total);
    std::size_t last = 0;
    for (std::size_t i = 0; i < weights.size(); ++i)
    {
        if (weights[i] <= 0)
            continue;
        last = i;
        if (roll < weights[i])
            return i;
        roll -= weights[i];
    }
    return last;
}
