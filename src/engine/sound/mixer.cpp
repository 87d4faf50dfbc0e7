#include "engine/sound/mixer.h"

#include <algorithm>
#include <cmath>
#include <list>

namespace engine
{
namespace
{
struct State
{
    std::mutex mutex;
    std::list<Voice> voices;
    bool paused = false;
    bool hasDevice = false;

    bool Sounds(const Voice& voice) const { return voice.playing && !voice.paused && (!paused || voice.ignoresPause); }
};

State& The()
{
    static State& state = *new State; // the device's thread may outlive everything else
    return state;
}

// Between two samples of the clip the sound runs straight.
float SampleAt(const Clip& clip, double at, int channel)
{
    if (at < 0)
        return 0;
    const auto first = static_cast<std::size_t>(at);
    const auto second = std::min(first + 1, clip.Length() - 1);
    const auto part = static_cast<float>(at - static_cast<double>(first));
    const int side = std::min(channel, clip.channels - 1);
    const float one = clip.samples[first * clip.channels + side];
    const float other = clip.samples[second * clip.channels + side];
    return (one + (other - one) * part) / 32768;
}
}

void Voice::Follow(float wanted, float seconds)
{
    const float step = seconds / Mixer::kSecondsToDieAway;
    heard = at < 0 ? wanted : std::clamp(wanted, heard - step, heard + step);
}

void Voice::Advance(double samples)
{
    const auto length = static_cast<double>(clip->Length());
    at += samples * std::max(pitch, 0.0f);
    if (at >= length && loops)
        at = std::fmod(at, length);
    else if (at >= length)
    {
        at = heard = 0;
        playing = false;
    }
}

std::unique_lock<std::mutex> Mixer::Lock() { return std::unique_lock(The().mutex); }

Voice& Mixer::Add()
{
    const auto lock = Lock();
    std::erase_if(The().voices,
                  [](const Voice& voice) { return !voice.hasOwner && (voice.heard == 0 || !The().hasDevice); });
    return The().voices.emplace_back();
}

void Mixer::LetGo(Voice& voice)
{
    const auto lock = Lock();
    voice.playing = false;
    voice.hasOwner = false;
}

float Mixer::Wanted(const Voice& voice) { return The().Sounds(voice) ? voice.volume : 0; }

void Mixer::PauseAll(bool paused)
{
    const auto lock = Lock();
    The().paused = paused;
}

void Mixer::SetHasDevice(bool hasDevice)
{
    const auto lock = Lock();
    The().hasDevice = hasDevice;
    for (Voice& voice : The().voices)
        voice.heard = 0;
}

void Mixer::Mix(std::span<float> stereo, int rate)
{
    const auto lock = Lock();
    std::fill(stereo.begin(), stereo.end(), 0.0f);
    for (Voice& voice : The().voices)
        for (std::size_t i = 0; i + 1 < stereo.size() && (The().Sounds(voice) || voice.heard > 0); i += 2)
        {
            voice.Follow(Wanted(voice), 1.0f / rate);
            for (int channel = 0; channel < 2; ++channel)
                stereo[i + channel] += SampleAt(*voice.clip, voice.at, channel) * voice.heard;
            voice.Advance(static_cast<double>(voice.clip->rate) / rate);
        }
    for (float& sample : stereo)
        sample = std::clamp(sample, -1.0f, 1.0f);
}

void Mixer::PassInSilence(Voice& voice, double seconds)
{
    const auto lock = Lock();
    if (!The().hasDevice && The().Sounds(voice))
        voice.Advance(seconds * voice.clip->rate);
}
}
