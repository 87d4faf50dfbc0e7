#pragma once

#include "sound.h"

#include <initializer_list>

// Notes are counted in semitones: 60 is middle C, 69 the A of 440 hertz.
float HertzOf(float note);
/// Rises from 0 to 1 until `peakAt` and falls back to 0 at `end`.
float Swell(float time, float peakAt, float end);

using Instrument = Sound (*)(float note, float seconds);
Sound Wood(float note, float seconds);
Sound Bell(float note, float seconds);
Sound Keys(float note, float seconds);
Sound Bass(float note, float seconds);
Sound Strings(float note, float seconds);
Sound Guitar(float note, float seconds);
Sound Flute(float note, float seconds);
/// One note after another, `step` seconds apart; the last rings longest.
Sound Run(Instrument instrument, std::initializer_list<float> notes, float step, float ring);

Sound Tap(float hertz);
/// A tone that slides and dies away: a bubble when it is high, a drum when it is low.
Sound Slide(float fromHertz, float toHertz, float seconds);
Sound Hiss(float hertz, float seconds, std::uint32_t seed = 1);
Sound Swoosh(float fromHertz, float toHertz, float seconds);
Sound Metal(float hertz, float seconds);
Sound Whistle(float seconds);
Sound Kick();
/// Noise that stays as it is, and repeats without a seam when it is looped at that length.
Sound Drone(float hertz, float sharpness, float seconds);
