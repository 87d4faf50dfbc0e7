#include "crowd.h"

#include "instruments.h"

#include <cmath>

namespace
{
/// Throats and breath, shaped by one mouth. `scatter` is how far they are from being in tune, in octaves.
Sound Voices(Vowel vowel, float seconds, float scatter, float breath, const std::function<float(float)>& hertzAt,
             const std::function<float(float)>& loudnessAt)
{
    constexpr int kThroats = 32, kSamplesBetweenWavers = 2000;
    Noise noise(static_cast<std::uint32_t>(seconds * 1000 + vowel.low));
    float phases[kThroats], own[kThroats], pitches[kThroats];
    for (int i = 0; i < kThroats; ++i)
    {
        phases[i] = noise();
        pitches[i] = own[i] = std::exp2(scatter * noise());
    }
    Band low(vowel.low, 2.5f), high(vowel.high, 3), bright(2600, 3), dull(900, 0.45f);
    return Sound::Of(seconds, [&, sample = 0](float time) mutable {
        if (++sample % (kSamplesBetweenWavers / kThroats) == 0)
        {
            const int wavers = sample / (kSamplesBetweenWavers / kThroats) % kThroats;
            pitches[wavers] = own[wavers] * (1 + 0.02f * noise());
        }
        const float step = 2 * hertzAt(time) / kRate;
        float all = 0;
        for (int i = 0; i < kThroats; ++i)
        {
            phases[i] += step * pitches[i];
            phases[i] -= phases[i] > 1 ? 2 : 0;
            all += phases[i];
        }
        const float source = all / 5 + breath * noise();
        return dull(low(source) + 0.7f * high(source) + 0.25f * bright(source)) * loudnessAt(time);
    });
}

Sound InTime(const Sound& stroke, std::initializer_list<float> beats, float beat, int bars)
{
    Sound all;
    const float seconds = (bars * 8 + 1) * beat;
    for (int bar = 0; bar < bars; ++bar)
        for (const float on : beats)
            all.Add((bar * 8 + on) * beat, stroke, 0.25f + Swell((bar * 8 + on) * beat, seconds / 3, seconds));
    return all.InRoom(1.5f, 0.7f);
}
}

Sound Roar(Vowel vowel, float hertz, float bend, float peakAt, float seconds)
{
    const auto pitch = [=](float time) { return hertz * (1 + (bend - 1) * time / seconds); };
    return Voices(vowel, seconds, 0.55f, 2.5f, pitch, [=](float time) { return Swell(time, peakAt, seconds); })
        .InRoom(1.4f, 0.8f);
}

Sound Chant(Vowel vowel, std::initializer_list<SungNote> tune, float beat)
{
    Sound chant;
    float beats = 0, start = 0;
    for (const SungNote& sung : tune)
        beats += sung.beats;
    for (const SungNote& sung : tune)
    {
        const float seconds = sung.beats * beat + 0.12f, hertz = HertzOf(sung.note);
        const auto scoop = [=](float time) { return hertz * (1 - 0.06f * std::exp(-18 * time)); };
        const auto loudness = [=](float time) { return std::sqrt(Swell(time, 0.14f, seconds)); };
        chant.Add(start * beat, Voices(vowel, seconds, 0.045f, 1.6f, scoop, loudness),
                  0.45f + Swell(start, beats / 3, beats));
        start += sung.beats;
    }
    return chant.InRoom(1.8f, 1);
}

Sound Applause(float seconds)
{
    Noise noise(11);
    Sound applause;
    for (std::uint32_t clap = 0; clap < seconds * 320; ++clap)
    {
        const float at = noise.Between(0, seconds), hertz = noise.Between(700, 2200);
        applause.Add(at, Hiss(hertz, 0.035f, clap), noise.Between(0.2f, 1) * Swell(at, 0.35f, seconds));
    }
    return applause.InRoom(1, 0.6f);
}

Sound ClapsInTime(std::initializer_list<float> beats, float beat, int bars)
{
    Noise noise(5);
    Sound hands;
    for (std::uint32_t pair = 0; pair < 60; ++pair)
    {
        const float late = noise.Between(0, 0.045f) + noise.Between(0, 0.045f);
        hands.Add(late, Hiss(noise.Between(700, 2000), 0.035f, pair));
    }
    return InTime(hands, beats, beat, bars);
}

Sound DrumsInTime(std::initializer_list<float> beats, float beat, int bars)
{
    // The skin's slap is all that a laptop's loudspeaker has of a drum.
    const Sound slap = Slide(760, 420, 0.18f).Add(0, Hiss(1500, 0.06f));
    return InTime(Slide(190, 85, 0.4f).Add(0.015f, Slide(280, 150, 0.25f), 0.6f).Add(0, slap, 1.8f), beats, beat, bars);
}

Sound Murmur(float seconds)
{
    constexpr Vowel kVowels[] = {kAh, kEh, kOo, kOh, kEh};
    Noise noise(3);
    Sound talk;
    for (float at = 0; at < seconds - 0.4f;)
    {
        const float length = noise.Between(0.09f, 0.2f), hertz = noise.Between(170, 250);
        const Vowel vowel = kVowels[static_cast<int>(noise.Between(0, 4.99f))];
        Band low(vowel.low, 4), high(vowel.high, 5), line(900, 1);
        talk.Add(at, Sound::Of(length, [&](float time) {
                     const float throat = std::fmod(hertz * time * (1 - time / 3), 1.0f) - 0.5f;
                     return line(low(throat) + high(throat)) * Swell(time, 0.03f, length);
                 }));
        at += length + (noise() > 0.6f ? 0.16f : 0.01f);
    }
    return talk;
}
