#pragma once

#include <cstdint>
#include <functional>
#include <vector>

constexpr int kRate = 44100;
constexpr float kTurn = 6.2831853f;

/// The same noise on every machine, from -1 to 1.
class Noise
{
public:
    explicit Noise(std::uint32_t seed) : _state(seed * 2654435761u + 1) {}
    float operator()()
    {
        _state = _state * 1664525u + 1013904223u;
        return static_cast<float>(_state >> 8) / (1 << 23) - 1;
    }
    float Between(float low, float high) { return low + (high - low) * ((*this)() + 1) / 2; }

private:
    std::uint32_t _state;
};

/// Lets through what lies around one frequency.
class Band
{
public:
    Band(float hertz, float sharpness) : _damping(1 / sharpness) { Tune(hertz); }
    void Tune(float hertz);
    float operator()(float in)
    {
        const float band = (_band + _slope * (in - _low)) * _gain, low = _low + _slope * band;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
        return band * _damping;
    }

private:
    float _damping, _slope = 0, _gain = 0, _band = 0, _low = 0;
};

/// One channel; it grows with what is added.
struct Sound
{
    std::vector<float> samples;

    /// `at` is asked for each sample in turn, with the time in seconds.
    static Sound Of(float seconds, const std::function<float(float)>& at);
    Sound& Add(float seconds, const Sound& other, float gain = 1);
    /// With the echo of a room, which takes that long to die away.
    Sound InRoom(float seconds, float share) const;
    /// What rings on beyond that length is heard at the start, so that it repeats without a seam. It begins and ends
    /// where it is quietest, close to its start, so that neither is heard as a crack.
    Sound Looped(float seconds) const;
    /// Its loudest tenth of a second is that far below full scale, unless a peak would come near it.
    Sound Levelled(float decibels) const;
    /// Ends in silence, without a click.
    Sound Trimmed() const;
};
