#include "music.h"

#include "instruments.h"

#include <array>
#include <map>
#include <sstream>

namespace
{
constexpr int kEighths = 8; // of a bar

/// Each sign of a line lasts an eighth: a note, "." while it is held, "-" for a rest. The last one is held to the bar's
/// end, and so are all notes of the chord.
struct Bar
{
    const char *bass, *chord, *tune, *answer = "-";
};
using Theme = std::array<Bar, 8>;

struct Player
{
    Instrument instrument;
    float loudness, ring; // how many seconds a note outlasts what is written
};
constexpr Player kKeys = {Keys, 0.26f, 1.2f}, kBell = {Bell, 0.22f, 1.4f}, kGuitar = {Guitar, 0.25f, 1.2f},
                 kWood = {Wood, 0.26f, 0.8f}, kFlute = {Flute, 0.1f, 0.1f}, kStrings = {Strings, 0.1f, 0.9f},
                 kBass = {Bass, 0.27f, 0.8f}, kNobody = {};

struct Section
{
    const Theme& theme;
    Player tune, answer, figure;
    std::array<const char*, 2> figures; // by turns: "3" is the third note of the chord, "7" the same an octave higher
    float strings, beat;
};

struct Note
{
    int at, eighths;
    float pitch; // 0 is a rest
};

float PitchOf(std::string_view sign, const std::vector<Note>& chord)
{
    const int number = sign.back() - '0';
    if (sign == "-")
        return 0;
    if (sign.size() == 1)
        return chord[(number - 1) % 4].pitch + (number > 4 ? 12 : 0);
    return 12.0f * (number + 1) + std::string_view("C D EF G A B").find(sign[0]) + (sign[1] == '#') - (sign[1] == 'b');
}

std::vector<Note> Read(const char* line, const std::vector<Note>& chord = {})
{
    std::vector<Note> notes;
    std::istringstream signs(line);
    int at = 0;
    for (std::string sign; signs >> sign; ++at)
        if (sign != ".")
        {
            if (!notes.empty())
                notes.back().eighths = at - notes.back().at;
            notes.push_back({at, kEighths - at, PitchOf(sign, chord)});
        }
    return notes;
}

Sound Play(float beatsAMinute, std::initializer_list<Section> sections)
{
    const float eighth = 30 / beatsAMinute;
    const Sound shaker = Hiss(8500, 0.07f), drum = Slide(200, 80, 0.25f);
    Noise hand(5);
    Sound room, close;
    float now = 0;

    // Most notes come again, so each is worked out once, and struck a little differently.
    std::map<std::tuple<Instrument, float, float>, Sound> known;
    const auto play = [&](Sound& to, const Player& player, const std::vector<Note>& notes, float loudness = 1) {
        for (const auto& [at, eighths, pitch] : notes)
        {
            if (pitch == 0 || !player.instrument)
                continue;
            const float seconds = eighths * eighth + player.ring;
            const auto [sound, isNew] = known.try_emplace({player.instrument, pitch, seconds});
            if (isNew)
                sound->second = player.instrument(pitch, seconds);
            const float accent = at % 4 == 0 ? 1 : 0.85f;
            to.Add(now + at * eighth, sound->second, player.loudness * loudness * accent * hand.Between(0.9f, 1.1f));
        }
    };

    for (const Section& section : sections)
        for (int i = 0; i < std::ssize(section.theme); ++i, now += kEighths * eighth)
        {
            const Bar& bar = section.theme[i];
            const std::vector<Note> chord = Read(bar.chord);
            for (const Note& note : chord)
                play(room, kStrings, {{0, kEighths, note.pitch}}, section.strings);
            play(room, section.tune, Read(bar.tune));
            play(room, section.answer, Read(bar.answer), 0.8f);
            play(room, section.figure, Read(section.figures[i % 2], chord), 0.5f);
            play(close, kBass, Read(bar.bass));
            for (int at = 0; at < kEighths; ++at)
            {
                close.Add(now + at * eighth, shaker, section.beat * (at % 2 == 0 ? 0.04f : 0.08f));
                if (at % 4 == 0)
                    close.Add(now + at * eighth, drum, section.beat * 0.2f);
            }
        }
    return room.InRoom(2.2f, 0.42f).Add(0, close).Looped(now);
}

// clang-format off
constexpr Theme kHome = {{
    {"D2 . . . . F#2", "A3 D4 E4 F#4", "F#5 . . E5 D5 . A4"},
    {"B2 . . . . A2", "A3 B3 D4 F#4", "B4 . . D5 F#5"},
    {"G2 . . . . D3", "A3 B3 D4 A4", "G5 . . F#5 D5 . B4"},
    {"A2 . . . . C#3", "A3 C#4 E4 A4", "E5 . . . . . C#5 E5", "- . . . A5 . B5"},
    {"F#2 . . . . C#3", "A3 C#4 F#4 A4", "A5 . . F#5 C#5 . E5"},
    {"G2 . . . . D3", "A3 B3 D4 F#4", "D5 . . F#5 B5 . A5"},
    {"E2 . . . . B2", "B3 D4 E4 G4", "G5 . F#5 . E5 . B4"},
    {"A2 . . . . E2 . G2", "G3 B3 E4 A4", "E5", "- . . . . . F#5 G5"},
}};
constexpr Theme kAnswer = {{
    {"F#2 . . . . A2", "A3 D4 F#4 A4", "A5 . . G5 F#5 . D5"},
    {"G2 . . . . B2", "A3 B3 F#4 A4", "B5 . . A5 F#5", "- . . . . B4 D5"},
    {"E2 . . . . B2", "B3 D4 E4 G4", "G5 . . E5 B4 . C#5"},
    {"A2 . . . . . C#3", "G3 B3 E4 A4", "D5 . . . C#5 . . E5"},
    {"B2 . . . . F#2", "F#3 B3 D4 A4", "F#5 . . E5 D5 . B4"},
    {"G2 . . . . . E2", "B3 D4 E4 G4", "B4 . D5 . G5 . F#5"},
    {"A2 . . . . . A2", "G3 B3 E4 G4", "E5 . . D5 C#5 . E5"},
    {"D2 . . . . . A2", "F#3 C4 F#4 A4", "D5", "- . . . A4 B4 C5"},
}};
constexpr Theme kAway = {{
    {"G2 . . . D3", "G3 B3 D4 A4", "D5 . . . . B4 C5 D5"},
    {"E2 . . . G2", "G3 C4 E4 A4", "G5 . . . E5 . . -"},
    {"B2 . . . G2", "G3 B3 D4 G4", "D5 . . . . B4 A4 B4"},
    {"A2 . . . E2", "G3 C4 E4 G4", "C5 . . . . . -", "- . . . G4 A4 E5"},
    {"E2 . . . B2", "G3 D4 E4 G4", "B4 . . . . G4 A4 B4"},
    {"C3 . . . B2", "G3 B3 E4 G4", "E5 . . . D5 . . -"},
    {"A2 . . . E2", "G3 C4 E4 A4", "C5 . . D5 E5 . G5"},
    {"D2 . . . . . A2", "G3 C4 G4 A4", "A5 . . . . . -", "- . . . . . B4 C5"},
}};
constexpr Theme kFurther = {{
    {"B2 . . . D3 . G2", "G3 B3 D4 A4", "D5 . . E5 D5 B4 C5 D5"},
    {"E2 . . . B2 . D3", "B3 D4 E4 G4", "G5 . . . B5"},
    {"C3 . . . G2 . A2", "A3 D4 E4 G4", "A5 . . . . G5 E5 G5"},
    {"B2 . . . D3", "B3 D4 G4 A4", "D5", "- . . . G5 . B5"},
    {"A2 . . . C3 . E3", "G3 C4 E4 A4", "E5 . . . . C5 D5 E5"},
    {"D3 . . . A2 . F#2", "F#3 A3 E4 A4", "F#5 . . . D5"},
    {"E2 . . . B2 . E2", "B3 D4 E4 G4", "G5 . . . . F#5 E5 D5"},
    {"F#2 . . . . . A#2", "F#3 C#4 E4 F#4", "B4 . . . A#4 . C#5"},
}};
constexpr Theme kPause = {{
    {"B2", "F#3 B3 D4 F#4", "F#5 . . . . . E5"},
    {"B2", "A3 B3 D4 G4", "D5 . . . A4"},
    {"E2 . . . . . A2", "G3 B3 D4 E4", "B4 . . . . . D5"},
    {"D2", "F#3 A3 D4 E4", "F#5", "- . . . A5"},
    {"G2", "A3 B3 D4 G4", "G5 . . . . . F#5"},
    {"B2 . . . . . A2", "F#3 B3 D4 A4", "D5 . . . B4"},
    {"G2 . . . . . B2", "G3 B3 D4 E4", "E5 . . . . . D5"},
    {"A2 . . . . . E2", "G3 D4 G4 A4", "E5", "- . . . . . A4 B4"},
}};
constexpr Theme kWayBack = {{
    {"B2 . . . . F#2", "A3 D4 F#4 A4", "D5 . . E5 F#5 . D5"},
    {"F#2 . . . . A2", "A3 D4 F#4 A4", "A4 . . D5 F#5 . . -", "- . . . . A5 D6"},
    {"G2 . . . . D3", "A3 B3 D4 A4", "B4 . . D5 G5 . E5"},
    {"A2 . . . . E2", "A3 E4 G4 A4", "A5 . . G5 E5 . . -"},
    {"F#2 . . . . C#3", "C#4 E4 F#4 A4", "C#5 . . E5 F#5 . A5"},
    {"G2 . . . . B2", "B3 D4 F#4 A4", "B5 . . A5 F#5 . . -"},
    {"E2 . . . . G2", "B3 D4 E4 G4", "E5 . . F#5 G5 . E5"},
    {"A2 . . . . . E2", "G3 D4 E4 G4", "A4 . . . . . D5 E5"},
}};
constexpr Theme kBefore = {{
    {"A2 A2 A2 A2 A2 A2 G2 A2", "G3 A3 C4 E4", "E5 . . . . . C5 D5", "- . A4 B4 C5 . A4"},
    {"A2 A2 A2 A2 A2 A2 E2 G2", "G3 A3 C4 E4", "E5 . . G5 . . E5", "A4"},
    {"A2 A2 A2 A2 A2 A2 B2 A2", "F3 A3 E4 A4", "C5 . . . . . A4 C5", "- . A4 C5 E5"},
    {"G2 G2 G2 G2 G2 G2 F2 E2", "G3 B3 D4 A4", "D5", "- . G5 . B5 . A5 G5"},
    {"D2 D2 D2 D2 D2 D2 D2 E2", "A3 C4 F4 A4", "F5 . . . . . E5 F5", "- . A4 C5 D5"},
    {"F2 F2 F2 F2 F2 F2 E2 F2", "A3 C4 F4 A4", "A5 . . F5 . . C5", "C5"},
    {"G2 G2 G2 G2 G2 G2 E2 F2", "G3 C4 D4 A4", "G5 . . D5 . . A4", "- . C5 . G4"},
    {"G2 G2 G2 G2 G2 G2 D2 E2", "G3 B3 D4 G4", "B4 . . . D5", "- . D5 . G5 . F5"},
}};
constexpr Theme kAfter = {{
    {"F2 . . . . C3", "A3 C4 E4 G4", "- . C5 . E5 . F5 E5", "A4"},
    {"A2 . . . . G2", "A3 C4 E4 G4", "C5 . . . A4", "- . E5 . G5 . A5 G5"},
    {"Bb2 . . . . F2", "F3 C4 D4 F4", "- . D5 . F5 . A5 F5", "C5"},
    {"C3 . . . . Bb2", "F3 Bb3 C4 F4", "G5", "- . C5 . D5 . C5 G4"},
    {"D2 . . . . A2", "F3 A3 C4 D4", "- . F5 . A5 . G5 F5", "A4"},
    {"A2 . . . . C3", "G3 A3 C4 G4", "E5 . . . C5", "- . A5 . G5 . E5"},
    {"G2 . . . . D3", "G3 Bb3 D4 G4", "- . D5 . Bb4 . D5 F5", "G5"},
    {"C3 . . . . G2", "Bb3 C4 E4 G4", "E5 . . . C5", "- . C5 . Bb4 . G4"},
}};
// clang-format on
}

// clang-format off
Sound TitleMusic()
{
    return Play(88, {
        // theme    sings    answers  accompanies                                      strings, beat
        {kHome,     kKeys,   kBell,   kGuitar, {"1 3 2 4 1 3 4 2", "1 3 2 4 3 2 4 3"}, 0.5f, 0.4f},
        {kAnswer,   kBell,   kFlute,  kKeys,   {"1 3 2 4 1 3 4 2", "1 2 3 4 3 4 2 3"}, 0.7f, 0.6f},
        {kAway,     kFlute,  kGuitar, kGuitar, {"1 . 3 4 . 2 3 4", "1 . 3 4 . 3 2 ."}, 0.4f, 0.4f},
        {kFurther,  kGuitar, kKeys,   kWood,   {"1 3 4 2 3 4 2 4", "1 3 4 2 4 3 2 3"}, 0.7f, 0.6f},
        {kPause,    kKeys,   kBell,   kBell,   {"3 . 5 . 4 . 6 .", "3 . 6 . 5 . 4 ."}, 0.9f, 0.3f},
        {kWayBack,  kFlute,  kBell,   kGuitar, {"1 3 2 4 1 3 4 5", "1 2 3 4 5 4 3 2"}, 0.7f, 0.6f},
    });
}

Sound PrematchMusic()
{
    return Play(104, {
        {kBefore, kNobody, kNobody, kWood,   {"1 4 3 1 4 3 2 3", "1 4 3 1 4 3 2 4"}, 0.9f, 1.0f},
        {kBefore, kKeys,   kNobody, kWood,   {"1 4 3 1 4 3 2 3", "1 4 3 1 4 3 2 4"}, 0.7f, 0.8f},
        {kBefore, kBell,   kGuitar, kWood,   {"1 4 3 1 4 3 2 3", "1 4 3 1 4 3 5 4"}, 0.7f, 0.8f},
        {kBefore, kNobody, kGuitar, kKeys,   {"1 3 4 1 3 4 2 3", "1 3 4 1 3 4 5 4"}, 0.9f, 1.0f},
    });
}

// It is heard after a defeat as after a win, so it neither mourns nor cheers.
Sound ResultMusic()
{
    return Play(96, {
        {kAfter, kNobody, kNobody, kKeys,   {"1 2 3 4 2 3 4 3", "1 2 3 4 3 2 4 3"}, 0.9f, 0.8f},
        {kAfter, kWood,   kNobody, kKeys,   {"1 2 3 4 2 3 4 3", "1 2 3 4 3 2 4 3"}, 0.7f, 0.8f},
        {kAfter, kGuitar, kFlute,  kKeys,   {"1 2 3 4 2 3 4 3", "1 2 3 4 5 3 4 2"}, 0.7f, 0.8f},
        {kAfter, kNobody, kFlute,  kGuitar, {"1 3 2 4 3 4 2 3", "1 3 2 4 5 4 3 2"}, 0.9f, 0.6f},
    });
}
// clang-format on
