#pragma once

#include "sound.h"

#include <initializer_list>

/// The two frequencies that make a vowel what it is.
struct Vowel
{
    float low, high;
};
constexpr Vowel kAh{730, 1150}, kOh{480, 850}, kOo{330, 750}, kEh{600, 1700};

/// Thousands cry out at once, each at a pitch of his own, which has changed by `bend` at the end.
Sound Roar(Vowel vowel, float hertz, float bend, float peakAt, float seconds);

struct SungNote
{
    float note, beats;
};
Sound Chant(Vowel vowel, std::initializer_list<SungNote> tune, float beat);
Sound Applause(float seconds);
/// Many hands, or drums, at nearly the same moment, on these beats of a bar of eight; it swells and fades.
Sound ClapsInTime(std::initializer_list<float> beats, float beat, int bars);
Sound DrumsInTime(std::initializer_list<float> beats, float beat, int bars);
/// Somebody talks at the far end of a line, in no language.
Sound Murmur(float seconds);
