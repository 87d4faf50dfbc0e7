#include "sound.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace
{
constexpr float kHighestPeak = 0.7f;

std::size_t SamplesIn(float seconds) { return static_cast<std::size_t>(seconds * kRate); }

float PeakOf(const std::vector<float>& samples)
{
    float peak = 0;
    for (const float sample : samples)
        peak = std::max(peak, std::abs(sample));
    return peak;
}
}

void Band::Tune(float hertz)
{
    _slope = std::tan(kTurn / 2 * hertz / kRate);
    _gain = 1 / (1 + _slope * (_slope + _damping));
}

Sound Sound::Of(float seconds, const std::function<float(float)>& at)
{
    Sound sound{std::vector<float>(SamplesIn(seconds))};
    for (std::size_t i = 0; i < sound.samples.size(); ++i)
        sound.samples[i] = at(static_cast<float>(i) / kRate);
    return sound;
}

Sound& Sound::Add(float seconds, const Sound& other, float gain)
{
    const std::size_t start = SamplesIn(std::max(seconds, 0.0f));
    samples.resize(std::max(samples.size(), start + other.samples.size()));
    for (std::size_t i = 0; i < other.samples.size(); ++i)
        samples[start + i] += other.samples[i] * gain;
    return *this;
}

// Echoes between six pairs of walls, each duller than the one before, then smeared so that none is heard alone.
Sound Sound::InRoom(float seconds, float share) const
{
    Sound dry = *this;
    dry.samples.resize(samples.size() + SamplesIn(seconds));
    Sound wet{std::vector<float>(dry.samples.size())};
    for (const std::size_t delay : {1201, 1433, 1621, 1879, 2089, 2357})
    {
        const float kept = std::pow(0.001f, static_cast<float>(delay) / kRate / seconds);
        std::vector<float> line(delay);
        float dulled = 0;
        for (std::size_t i = 0, at = 0; i < wet.samples.size(); ++i, at = at + 1 == delay ? 0 : at + 1)
        {
            wet.samples[i] += dulled += 0.5f * (line[at] - dulled);
            line[at] = dry.samples[i] + dulled * kept + 1e-12f;
        }
    }
    for (const std::size_t delay : {557, 223, 79})
    {
        std::vector<float> line(delay);
        for (std::size_t i = 0, at = 0; i < wet.samples.size(); ++i, at = at + 1 == delay ? 0 : at + 1)
        {
            const float earlier = line[at], now = wet.samples[i] + 0.6f * earlier;
            line[at] = now;
            wet.samples[i] = earlier - 0.6f * now;
        }
    }
    return dry.Add(0, wet, share / 3);
}

Sound Sound::Looped(float seconds) const
{
    Sound loop{std::vector<float>(SamplesIn(seconds))};
    for (std::size_t i = 0; i < samples.size(); ++i)
        loop.samples[i % loop.samples.size()] += samples[i];
    const std::vector<float>& wave = loop.samples;
    const std::size_t quietest = std::ranges::min(std::views::iota(std::size_t{0}, SamplesIn(0.05f)), {},
                                                  [&](auto at) { return std::abs(wave[at]) + std::abs(wave[at + 1]); });
    std::ranges::rotate(loop.samples, loop.samples.begin() + quietest + 1);
    return loop;
}

Sound Sound::Levelled(float decibels) const
{
    const std::size_t window = SamplesIn(0.1f);
    double power = 0, most = 0;
    for (std::size_t i = 0; i < samples.size(); ++i)
    {
        const double leaving = i >= window ? samples[i - window] : 0;
        power += static_cast<double>(samples[i]) * samples[i] - leaving * leaving;
        most = std::max(most, power);
    }
    const auto wanted = static_cast<float>(std::pow(10, decibels / 20) / std::sqrt(most / window));
    return Sound().Add(0, *this, std::min(wanted, kHighestPeak / PeakOf(samples)));
}

Sound Sound::Trimmed() const
{
    Sound trimmed = *this;
    const float silence = PeakOf(samples) / 500;
    while (std::abs(trimmed.samples.back()) < silence)
        trimmed.samples.pop_back();
    const std::size_t fade = std::min(SamplesIn(0.02f), trimmed.samples.size() / 4);
    for (std::size_t i = 0; i < fade; ++i)
        trimmed.samples[trimmed.samples.size() - 1 - i] *= static_cast<float>(i) / fade;
    return trimmed;
}
