#include "instruments.h"

#include <algorithm>
#include <cmath>

namespace
{
struct Partial
{
    float ratio, gain, fadesFaster;
};

/// Every partial starts softly, and has died away when the time is over.
Sound Struck(float hertz, float seconds, float attack, std::initializer_list<Partial> partials)
{
    Sound sound{std::vector<float>(static_cast<std::size_t>(seconds * kRate))};
    for (const Partial& partial : partials)
    {
        if (hertz * partial.ratio > 12000)
            continue;
        const double angle = kTurn * hertz * partial.ratio / kRate,
                     kept = std::exp(-6 * partial.fadesFaster / seconds / kRate);
        const double pull = 2 * kept * std::cos(angle);
        double now = 0, before = -partial.gain * std::sin(angle) / kept;
        for (float& sample : sound.samples)
        {
            sample += static_cast<float>(now);
            const double next = pull * now - kept * kept * before;
            before = now;
            now = next;
        }
    }
    for (std::size_t i = 0; i < attack * kRate && i < sound.samples.size(); ++i)
        sound.samples[i] *= i / (attack * kRate);
    return sound;
}
}

float HertzOf(float note) { return 440 * std::exp2((note - 69) / 12); }

float Swell(float time, float peakAt, float end)
{
    const float x = std::clamp(time < peakAt ? time / peakAt : (end - time) / (end - peakAt), 0.0f, 1.0f);
    return x * x * (3 - 2 * x);
}

Sound Wood(float note, float seconds) { return Struck(HertzOf(note), seconds, 0.002f, {{1, 1, 1}, {4, 0.2f, 4}}); }

Sound Bell(float note, float seconds)
{
    return Struck(HertzOf(note), seconds, 0.002f, {{1, 1, 1}, {2, 0.25f, 1.6f}, {3.01f, 0.1f, 2.5f}, {5.4f, 0.04f, 5}});
}

Sound Keys(float note, float seconds)
{
    return Struck(HertzOf(note), seconds, 0.006f,
                  {{1, 0.7f, 1},
                   {1.002f, 0.3f, 1},
                   {2, 0.3f, 1.5f},
                   {3, 0.14f, 2.5f},
                   {4, 0.08f, 4},
                   {6, 0.05f, 6},
                   {9, 0.03f, 9}});
}

// Its overtones let a phone's loudspeaker hint at what it can't play.
Sound Bass(float note, float seconds)
{
    return Struck(HertzOf(note), seconds, 0.012f, {{1, 1, 1}, {2, 0.5f, 1.3f}, {3, 0.22f, 2}, {4, 0.08f, 3}});
}

Sound Strings(float note, float seconds)
{
    Sound sound = Struck(HertzOf(note), seconds, 0,
                         {{0.998f, 0.5f, 0},
                          {1.002f, 0.4f, 0},
                          {2.001f, 0.22f, 0},
                          {2.997f, 0.12f, 0},
                          {4.005f, 0.07f, 0},
                          {5.99f, 0.04f, 0},
                          {8.01f, 0.02f, 0}});
    for (std::size_t i = 0; i < sound.samples.size(); ++i)
        sound.samples[i] *= Swell(static_cast<float>(i) / kRate, seconds * 0.35f, seconds);
    return sound;
}

Sound Guitar(float note, float seconds)
{
    return Struck(HertzOf(note), seconds, 0.001f,
                  {{1, 0.7f, 1},
                   {2, 0.4f, 1.3f},
                   {3, 0.22f, 1.8f},
                   {4, 0.1f, 2.5f},
                   {5, 0.07f, 3.2f},
                   {7, 0.05f, 5},
                   {9, 0.03f, 8}});
}

// It begins to tremble once a note is held.
Sound Flute(float note, float seconds)
{
    const float hertz = HertzOf(note);
    return Sound::Of(seconds, [=, phase = 0.0f, noise = Noise(3), air = Band(2 * hertz, 3)](float time) mutable {
        const float held = std::clamp(time - 0.25f, 0.0f, 1.0f), trembling = held * std::sin(kTurn * 5 * time);
        phase = std::fmod(phase + kTurn / kRate * hertz * (1 + 0.008f * trembling), kTurn);
        const float tone =
            std::sin(phase) + 0.3f * std::sin(2 * phase) + 0.1f * std::sin(3 * phase) + 0.1f * air(noise());
        return tone * (1 + 0.1f * trembling) * std::min({time / 0.07f, (seconds - time) / 0.12f, 1.0f});
    });
}

Sound Run(Instrument instrument, std::initializer_list<float> notes, float step, float ring)
{
    Sound run;
    for (std::size_t i = 0; i < notes.size(); ++i)
        run.Add(i * step, instrument(notes.begin()[i], i + 1 == notes.size() ? ring : ring * 0.6f));
    return run;
}

Sound Tap(float hertz) { return Struck(hertz, 0.05f, 0.0008f, {{1, 1, 1}, {2.3f, 0.3f, 2}, {0.5f, 0.4f, 1.2f}}); }

Sound Slide(float fromHertz, float toHertz, float seconds)
{
    return Sound::Of(seconds, [=, phase = 0.0f](float time) mutable {
        phase += kTurn / kRate * (toHertz + (fromHertz - toHertz) * std::exp(-5 * time / seconds));
        return std::sin(phase) * std::min(time / 0.002f, 1.0f) * std::exp(-6 * time / seconds);
    });
}

Sound Hiss(float hertz, float seconds, std::uint32_t seed)
{
    return Sound::Of(seconds, [=, noise = Noise(seed), band = Band(hertz, 1.6f)](float time) mutable {
        return 3 * band(noise()) * std::min(time / 0.001f, 1.0f) * std::exp(-6 * time / seconds);
    });
}

Sound Swoosh(float fromHertz, float toHertz, float seconds)
{
    return Sound::Of(seconds, [=, noise = Noise(7), band = Band(fromHertz, 1.4f),
                               again = Band(fromHertz, 0.8f)](float time) mutable {
        const float hertz = fromHertz * std::pow(toHertz / fromHertz, time / seconds);
        band.Tune(hertz);
        again.Tune(hertz);
        return 3 * again(band(noise())) * Swell(time, seconds * 0.4f, seconds);
    });
}

Sound Metal(float hertz, float seconds)
{
    return Struck(hertz, seconds, 0.001f, {{1, 1, 1}, {1.59f, 0.6f, 1.3f}, {2.76f, 0.5f, 1.8f}, {4.1f, 0.2f, 3}});
}

// The pea makes it warble.
Sound Whistle(float seconds)
{
    return Sound::Of(seconds, [=, phase = 0.0f](float time) mutable {
        const float pea = std::sin(kTurn * 34 * time),
                    breath = std::min({time / 0.02f, (seconds - time) / 0.05f, 1.0f});
        phase = std::fmod(phase + kTurn / kRate * (2250 + 150 * breath + 90 * pea), kTurn);
        return std::sin(phase) * breath * (0.75f + 0.25f * pea);
    });
}

// The slap of the leather is all that a laptop's loudspeaker has of it.
Sound Kick() { return Slide(260, 95, 0.16f).Add(0, Slide(820, 430, 0.09f).Add(0, Hiss(1300, 0.05f)), 1.2f); }

Sound Drone(float hertz, float sharpness, float seconds)
{
    Noise noise(static_cast<std::uint32_t>(hertz));
    Band band(hertz, sharpness), again(hertz, 0.7f);
    // Its last second fades out over its first.
    return Sound::Of(seconds + 1, [&](float time) {
        return 4 * again(band(noise())) * std::sqrt(std::clamp(std::min(time, seconds + 1 - time), 0.0f, 1.0f));
    });
}
