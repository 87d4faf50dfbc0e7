/*
 * Draws random numbers from a four-word state that Seed fills and Next steps; RandomStream's
 * Between and Real map results of Next into a range. Random puts one shared stream behind static
 * functions, where Between and Real first take results queued by Script. Random::Next bypasses
 * that queue, and Random::Seed empties it.
 */
#include "engine/core/random.h"

#include <algorithm>

namespace engine
{
namespace
{
std::uint64_t Rotate(std::uint64_t value, int by) { return (value << by) | (value >> (64 - by)); }

RandomStream s_stream;
std::vector<double> s_script; // the next result last

bool TakeScripted(double& result)
{
    if (s_script.empty())
        return false;
    result = s_script.back();
    s_script.pop_back();
    return true;
}
}

// Seeding by a counter that is mixed well, so that neighbouring seeds give unrelated streams.
void RandomStream::Seed(std::uint64_t seed)
{
    for (auto& word : _state)
    {
        seed += 0x9e3779b97f4a7c15;
        std::uint64_t mixed = seed;
        mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
        // The mixing is reversible and the four counter values differ, so at most one word is 0.
        // An all-zero state would make Next return 0 for ever.
        word = mixed ^ (mixed >> 31);
    }
}

std::uint64_t RandomStream::Next()
{
    const std::uint64_t result = Rotate(_state[1] * 5, 7) * 9;
    const std::uint64_t shifted = _state[1] << 17;
    _state[2] ^= _state[0];
    _state[3] ^= _state[1];
    _state[1] ^= _state[2];
    _state[0] ^= _state[3];
    _state[2] ^= shifted;
    _state[3] = Rotate(_state[3], 45);
    return result;
}

int RandomStream::Between(int low, int high)
{
    if (high <= low)
        return low;
    // The high half of a 32 x 32 bit product is uniform once the few results that would be drawn too often are redrawn.
    const std::uint64_t count = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low) + 1;
    // For 1 to 6, count is 6: the high half of the product is 0 to 5, and a low half below 2^32 %
    // 6 = 4 is redrawn. For the full int range the remainder is 0, so nothing is redrawn.
    std::uint64_t product;
    do
        product = (Next() >> 32) * count;
    while ((product & 0xffffffff) < count && (product & 0xffffffff) < (std::uint64_t{1} << 32) % count);
    return static_cast<int>(low + static_cast<std::int64_t>(product >> 32));
}

float RandomStream::Real(float low, float high)
{
    if (!(high > low))
        return low;
    // The top 24 bits divided by 2^24 - 1 give a share from 0 to 1 with both ends reachable.
    const double share = static_cast<double>(Next() >> 40) / ((1 << 24) - 1);
    return static_cast<float>(low + (static_cast<double>(high) - low) * share);
}

void Random::Seed(std::uint64_t seed)
{
    s_stream.Seed(seed);
    s_script.clear();
}

int Random::Between(int low, int high)
{
    double scripted;
    // An empty range takes nothing from the script. For 1 to 6, a scripted 9 becomes 6 and 2.9
    // becomes 2.
    if (high > low && TakeScripted(scripted))
        return static_cast<int>(std::clamp<double>(scripted, low, high));
    return s_stream.Between(low, high);
}

float Random::Real(float low, float high)
{
    double scripted;
    if (high > low && TakeScripted(scripted))
        return static_cast<float>(std::clamp<double>(scripted, low, high));
    return s_stream.Real(low, high);
}

std::uint64_t Random::Next() { return s_stream.Next(); }

void Random::Script(std::vector<double> results) { s_script.assign(results.rbegin(), results.rend()); }
}
