#include "music.h"

#include "instruments.h"

#include <array>

namespace
{
constexpr int kBars = 8, kEighths = 8;

struct Bar
{
    float bass;
    std::array<float, 4> chord;
    std::array<float, kEighths> melody; // 0 lets the note before ring on
};
struct Piece
{
    float beatsAMinute;
    Instrument lead, accompaniment;
    std::array<int, kEighths> figure; // which note of the chord is played on each eighth
    bool drives;                      // the bass keeps the pulse
    std::array<Bar, kBars> bars;
};

/// The eight bars twice: first by themselves, then with the melody and a soft beat.
Sound Play(const Piece& piece)
{
    const float eighth = 30 / piece.beatsAMinute, barLength = kEighths * eighth;
    const Sound shaker = Hiss(6000, 0.06f), drum = Slide(130, 55, 0.3f);
    Sound room, close;
    for (int number = 0; number < 2 * kBars; ++number)
    {
        const Bar& bar = piece.bars[number % kBars];
        const bool full = number >= kBars;
        for (const float note : bar.chord)
            room.Add(number * barLength, Strings(note, barLength * 1.35f), 0.07f);
        for (int i = 0; i < kEighths; ++i)
        {
            const float at = number * barLength + i * eighth;
            room.Add(at, piece.accompaniment(bar.chord[piece.figure[i]], 1.5f), i % 2 == 0 ? 0.2f : 0.14f);
            if (full && bar.melody[i] > 0)
                room.Add(at, piece.lead(bar.melody[i], 2.2f), 0.3f);
            if (piece.drives || i == 0 || i == 5)
                close.Add(at, Bass(bar.bass, piece.drives ? 0.7f : 2.4f), i == 0 ? 0.3f : 0.19f);
            if (full)
                close.Add(at, shaker, i % 2 == 0 ? 0.012f : 0.025f);
            if ((full || piece.drives) && i % 4 == 0)
                close.Add(at, drum, 0.2f);
        }
    }
    return room.InRoom(2.2f, 0.55f).Add(0, close).Looped(2 * kBars * barLength);
}
}

// clang-format off
Sound TitleMusic()
{
    return Play({88, Bell, Keys, {0, 2, 1, 3, 0, 2, 3, 1}, false, {{
        {38, {57, 62, 64, 66}, {78, 0, 0, 76, 74, 0, 69, 0}},
        {47, {57, 59, 62, 66}, {71, 0, 0, 74, 78, 0, 0, 0}},
        {43, {55, 59, 62, 66}, {79, 0, 0, 78, 74, 0, 71, 0}},
        {45, {57, 59, 61, 64}, {76, 0, 0, 0, 0, 0, 73, 76}},
        {42, {57, 61, 64, 66}, {81, 0, 0, 78, 76, 0, 73, 0}},
        {43, {55, 59, 62, 66}, {74, 0, 0, 78, 83, 0, 81, 0}},
        {40, {55, 59, 62, 64}, {79, 0, 78, 0, 76, 0, 74, 0}},
        {45, {55, 57, 62, 64}, {76, 0, 0, 0, 0, 0, 0, 0}},
    }}});
}

Sound PrematchMusic()
{
    return Play({104, Keys, Wood, {0, 3, 2, 0, 3, 2, 1, 2}, true, {{
        {45, {57, 60, 64, 69}, {76, 0, 0, 0, 0, 0, 72, 74}},
        {45, {57, 60, 64, 67}, {76, 0, 0, 79, 0, 0, 76, 0}},
        {41, {57, 60, 65, 69}, {72, 0, 0, 0, 0, 0, 69, 72}},
        {43, {55, 59, 62, 67}, {74, 0, 0, 0, 0, 0, 0, 0}},
        {38, {57, 62, 65, 69}, {77, 0, 0, 0, 0, 0, 76, 77}},
        {41, {57, 60, 65, 69}, {81, 0, 0, 77, 0, 0, 72, 0}},
        {43, {55, 60, 62, 67}, {79, 0, 0, 74, 0, 0, 72, 0}},
        {43, {55, 59, 62, 67}, {71, 0, 0, 0, 74, 0, 0, 0}},
    }}});
}

// It is heard after a defeat as after a win, so it neither mourns nor cheers.
Sound ResultMusic()
{
    return Play({96, Wood, Keys, {0, 1, 2, 3, 1, 2, 3, 2}, false, {{
        {41, {53, 57, 60, 64}, {0, 0, 72, 0, 76, 0, 77, 76}},
        {45, {55, 57, 60, 64}, {72, 0, 0, 0, 69, 0, 0, 0}},
        {46, {53, 57, 58, 62}, {0, 0, 74, 0, 77, 0, 81, 77}},
        {48, {55, 58, 60, 65}, {79, 0, 0, 0, 0, 0, 0, 0}},
        {38, {53, 57, 60, 62}, {0, 0, 77, 0, 81, 0, 79, 77}},
        {45, {55, 57, 60, 64}, {76, 0, 0, 0, 72, 0, 0, 0}},
        {43, {53, 55, 58, 62}, {0, 0, 74, 0, 70, 0, 74, 77}},
        {48, {55, 58, 60, 64}, {76, 0, 0, 0, 72, 0, 0, 0}},
    }}});
}
// clang-format on
