#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <utility>
#include <vector>

namespace engine
{
/// A stream of random numbers that is the same on every machine for the same seed.
class RandomStream
{
public:
    explicit RandomStream(std::uint64_t seed = 1) { Seed(seed); }
    void Seed(std::uint64_t seed);
    std::uint64_t Next();

    /// A whole number from `low` to `high`, both included; `low` when the range is empty.
    int Between(int low, int high);
    /// A whole number from `low` up to, but not including, `end`; `low` when the range is empty.
    int Below(int low, int end) { return end > low ? Between(low, end - 1) : low; }
    /// A real number from `low` to `high`, both possible.
    float Real(float low, float high);

private:
    std::array<std::uint64_t, 4> _state{};
};

/// The one source of chance of the game. Names follow RandomStream.
class Random
{
public:
    static void Seed(std::uint64_t seed);
    static int Between(int low, int high);
    static int Below(int low, int end) { return end > low ? Between(low, end - 1) : low; }
    static float Real(float low, float high);
    static std::uint64_t Next();
    /// One of a list that is not empty, each as likely as the others.
    template <class List>
    static auto AnyOf(const List& list)
    {
        return list[static_cast<std::size_t>(Below(0, static_cast<int>(std::size(list))))];
    }
    /// A member of an enumeration, from its first to `last`.
    template <class Choice>
    static Choice UpTo(Choice last)
    {
        return static_cast<Choice>(Between(0, static_cast<int>(last)));
    }

    /// Tests hand the game its luck: Between and Real take these first, each held inside the range that was asked for.
    static void Script(std::vector<double> results);
};
}
