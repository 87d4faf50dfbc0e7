#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine
{
/// A sound in memory, which any number of sources can play at the same time.
struct Clip
{
    int rate = 44100;
    int channels = 1; // 1 or 2
    std::vector<std::int16_t> samples;

    std::size_t Length() const { return samples.size() / channels; }
    double Seconds() const { return static_cast<double>(Length()) / rate; }

    /// `sounds/NAME.wav` of the shipped data. None when there is no such file: it may be missing, which is silence.
    static std::shared_ptr<const Clip> Find(const std::string& name);
    /// Uncompressed sound of 16 bits; anything else throws.
    static Clip FromWav(std::span<const std::uint8_t> file);
};
}
