#include "recipes.h"

#include "crowd.h"
#include "instruments.h"
#include "music.h"

namespace
{
Sound Chime(std::initializer_list<float> notes, float step, float ring)
{
    return Run(Bell, notes, step, ring).InRoom(0.6f, 0.3f);
}

Sound Fanfare(std::initializer_list<float> notes, float step, std::initializer_list<float> chord)
{
    Sound fanfare = Run(Keys, notes, step, 0.6f);
    return fanfare.Add(notes.size() * step, Run(Bell, chord, 0.015f, 1.5f), 0.6f).InRoom(1, 0.4f);
}

Sound Repeated(const Sound& one, int times, float step)
{
    Sound all;
    for (int i = 0; i < times; ++i)
        all.Add(i * step, one);
    return all;
}

Sound Coins(int count)
{
    constexpr float kNotes[] = {88, 91, 86, 93, 88, 96};
    Sound coins;
    for (int i = 0; i < count; ++i)
        coins.Add(i * 0.055f, Bell(kNotes[i % std::size(kNotes)], 0.3f), 1 - 0.4f * i / count);
    return coins;
}

Sound CountUp(Instrument instrument, float firstNote)
{
    Sound count;
    for (int i = 0; i < 12; ++i)
        count.Add(i * 0.06f, instrument(firstNote + i, 0.1f));
    return count;
}

Sound Stamp() { return Slide(220, 90, 0.2f).Add(0, Hiss(1400, 0.12f), 0.5f); }
Sound Hammer() { return Metal(820, 0.18f).Add(0, Slide(300, 160, 0.08f)); }

Sound Passes(std::initializer_list<float> times)
{
    Sound passes;
    for (const float at : times)
        passes.Add(at, Kick(), at == 0 ? 1 : 0.7f);
    return passes;
}

Sound Outdoors(const Sound& sound) { return sound.InRoom(0.7f, 0.3f); }

Sound Ground()
{
    const Sound bird = Repeated(Slide(2600, 3500, 0.09f), 3, 0.11f);
    return Drone(380, 0.6f, 12).Add(2, bird, 0.16f).Add(6.5f, Outdoors(Kick()), 0.25f).Add(9.2f, bird, 0.1f).Looped(12);
}

Sound BuildingSite()
{
    const Sound nails = Outdoors(Repeated(Hammer(), 4, 0.42f)), saw = Repeated(Swoosh(1500, 2200, 0.3f), 5, 0.34f);
    return Drone(170, 1.5f, 9).Add(0.6f, nails, 0.5f).Add(3.5f, saw, 0.25f).Add(6.2f, nails, 0.3f).Looped(9);
}

/// Photographers who never rest, none in time with another.
Sound Cameras()
{
    constexpr float kSeconds = 10;
    Noise chance(4);
    Sound cameras;
    for (float at = 0; at < kSeconds; at += chance.Between(0.06f, 0.75f))
    {
        const float hertz = chance.Between(2300, 3500);
        const Sound shutter = Hiss(0.6f * hertz, 0.06f).Add(0, Tap(0.3f * hertz), 0.4f);
        cameras.Add(at, Hiss(hertz, 0.03f).Add(0.07f, shutter), chance.Between(0.25f, 1));
    }
    return cameras.Looped(kSeconds);
}

using enum Recipe::Kind;

// clang-format off
constexpr Recipe kRecipes[] = {
    {"buttonclick",        Tick, [] { return Tap(1050); }},
    {"buttonclick2",       Tick, [] { return Tap(1400); }},
    {"buttonclick3",       Tick, [] { return Tap(720); }},
    {"button",             Tick, [] { return Slide(420, 760, 0.12f); }},
    {"click",              Tick, [] { return Tap(1800); }},
    {"panelin",            Tick, [] { return Swoosh(500, 1400, 0.18f); }},
    {"panelout",           Tick, [] { return Swoosh(1300, 450, 0.16f); }},
    {"panelswish",         Tick, [] { return Swoosh(800, 2400, 0.24f); }},
    {"Panelshoosh",        Tick, [] { return Swoosh(350, 1800, 0.42f); }},
    {"WindSwoosh",         Tick, [] { return Swoosh(700, 260, 0.9f); }},
    {"swoosh1",            Tick, [] { return Swoosh(400, 2000, 0.3f); }},
    {"swoosh2",            Tick, [] { return Swoosh(2000, 400, 0.3f); }},
    {"uiAdd",              Tick, [] { return Wood(84, 0.12f); }},
    {"uiMenu",             Tick, [] { return Wood(74, 0.15f); }},
    {"uiClear",            Tick, [] { return Slide(900, 480, 0.15f); }},
    {"uiType",             Tick, [] { return Tap(1250).Add(0, Hiss(2600, 0.02f), 0.4f); }},
    {"uityping",           Tick, [] { return Repeated(Tap(1150).Add(0.08f, Tap(1400), 0.7f), 4, 0.19f); }},
    {"countup1",           Tick, [] { return CountUp(Wood, 72); }},
    {"countup2",           Tick, [] { return CountUp(Bell, 76); }},
    {"whistle",            Tick, [] { return Outdoors(Whistle(0.3f)); }},
    {"endwhistle",         Tick, [] { return Outdoors(Repeated(Whistle(0.16f), 2, 0.26f).Add(0.52f, Whistle(0.6f))); }},

    {"uiAccept",           Cue, [] { return Run(Wood, {72, 79}, 0.07f, 0.35f); }},
    {"uiDecline",          Cue, [] { return Run(Wood, {67, 62}, 0.09f, 0.35f); }},
    {"uiAdvance",          Cue, [] { return Run(Wood, {67, 72, 76}, 0.05f, 0.3f); }},
    {"uiDelete",           Cue, [] { return Slide(600, 200, 0.22f).Add(0, Swoosh(1800, 500, 0.18f), 0.4f); }},
    {"uiInvestmentconf",   Cue, [] { return Run(Keys, {60, 67, 76}, 0.07f, 0.8f).Add(0.2f, Coins(3), 0.4f); }},
    {"uiInvestmentno",     Cue, [] { return Run(Keys, {63, 60, 55}, 0.1f, 0.7f); }},
    {"uiPlaymatch",        Cue, [] { return Outdoors(Sound().Add(0, Whistle(0.3f), 0.25f).Add(0.36f, Kick())); }},
    {"submit",             Cue, [] { return Swoosh(600, 2200, 0.22f).Add(0.15f, Bell(84, 0.45f), 0.6f); }},
    {"submitteam",         Cue, [] { return Stamp().Add(0.1f, Chime({72, 76, 79}, 0.06f, 0.6f), 0.5f); }},
    {"quality",            Cue, [] { return Chime({84, 88, 91, 95}, 0.045f, 0.7f); }},
    {"incomingMail",      Cue, [] { return Chime({81, 86}, 0.11f, 0.7f); }},
    {"tweet",              Cue, [] { return Slide(520, 980, 0.14f).Add(0.1f, Slide(700, 1320, 0.2f)); }},
    {"hangUp",             Cue, [] { return Run(Keys, {76, 69}, 0.13f, 0.3f); }},
    {"newshit",            Cue, [] { return Swoosh(600, 2400, 0.25f).Add(0.22f, Stamp(), 1.5f); }},
    {"BreakNews",          Cue, [] { return Fanfare({69, 69, 76, 69}, 0.11f, {62, 69, 74, 81}); }},
    {"endslate",           Cue, [] { return Fanfare({67, 65, 62}, 0.2f, {48, 60, 64, 72}); }},
    {"startgame",          Cue, [] { return Fanfare({62, 69}, 0.13f, {62, 74, 78, 81}); }},
    {"levelcomplete",      Cue, [] { return Fanfare({60, 64, 67, 72, 74}, 0.09f, {64, 72, 76, 79, 84}); }},
    {"rewardGiven",        Cue, [] { return Coins(4); }},
    {"rewardplusregister", Cue, [] { return Coins(9).Add(0.5f, Chime({84, 91}, 0.02f, 0.9f), 0.6f); }},
    {"reward2",            Cue, [] { return Chime({74, 78, 81}, 0.08f, 0.8f); }},
    {"reward3",            Cue, [] { return Chime({77, 81, 84, 89}, 0.07f, 0.9f); }},
    {"reward4",            Cue, [] { return Repeated(Wood(55, 0.15f), 2, 0.16f).Add(0.34f, Chime({79, 83, 86}, 0.03f, 1), 0.5f); }},
    {"itemacquired",       Cue, [] { return Chime({79, 86, 91}, 0.06f, 0.7f); }},
    {"itemunlock",         Cue, [] { return Tap(700).Add(0.07f, Tap(1100)).Add(0.16f, Chime({76, 83, 88}, 0.06f, 0.8f), 0.6f); }},
    {"purchase",           Cue, [] { return Hiss(2400, 0.07f).Add(0.07f, Chime({88, 93}, 0.07f, 0.8f)); }},
    {"EnergyBoost",        Cue, [] { return Slide(260, 1050, 0.6f).Add(0.16f, Chime({84, 91}, 0.08f, 0.6f), 0.4f); }},
    {"upliftingsound",     Cue, [] { return Chime({72, 74, 76, 79, 81, 84}, 0.05f, 0.7f); }},
    {"RepReduction",       Cue, [] { return Run(Keys, {67, 63, 58}, 0.13f, 0.9f); }},
    {"blow",               Cue, [] { return Swoosh(1100, 300, 0.45f).Add(0.04f, Slide(330, 160, 0.4f), 0.4f); }},
    {"Hoover",             Cue, [] { return Swoosh(250, 2600, 0.6f).Add(0.45f, Slide(400, 900, 0.12f), 0.6f); }},
    {"construction",       Cue, [] { return Outdoors(Repeated(Hammer(), 3, 0.22f)).Add(0.7f, Bell(84, 0.7f), 0.5f); }},
    {"session1",           Cue, [] { return Outdoors(Passes({0, 0.55f, 1})); }},
    {"session2",           Cue, [] { return Outdoors(Repeated(Hiss(450, 0.09f), 8, 0.17f)); }},
    {"session3",           Cue, [] { return Outdoors(Passes({0, 0.4f}).Add(0.7f, Swoosh(2600, 1100, 0.4f), 0.4f)); }},
    {"session4",           Cue, [] { return Outdoors(Passes({0.35f, 0.65f, 0.95f}).Add(0, Whistle(0.18f), 0.15f)); }},

    {"BallKick",           Cue,   [] { return Outdoors(Kick()); }},
    {"NetWhoosh",          Cue,   [] { return Swoosh(2800, 900, 0.45f).Add(0, Hiss(500, 0.2f), 0.6f); }},
    {"BallPost",           Cue,   [] { return Outdoors(Metal(410, 0.8f).Add(0, Kick())); }},
    {"CrowdExcited",       Goal,  [] { return Roar(kEh, 260, 0.9f, 0.35f, 4).Add(1, Applause(3), 0.12f); }},
    {"GoalCheer",          Goal,  [] { return Roar(kAh, 280, 0.85f, 0.3f, 5).Add(1.4f, Applause(4), 0.14f); }},
    {"CrowdDisappointed1", Cue,   [] { return Roar(kOo, 250, 0.6f, 0.3f, 1.8f); }},
    {"CrowdDisappointed2", Cue,   [] { return Roar(kOh, 230, 0.6f, 0.25f, 2); }},
    {"CrowdDisappointed3", Cue,   [] { return Roar(kAh, 220, 0.55f, 0.35f, 1.7f).Add(1.2f, Applause(1.8f), 0.07f); }},
    {"CrowdAngry",         Cue,   [] { return Roar(kEh, 170, 0.8f, 0.2f, 2).Add(0.6f, Roar(kOo, 140, 0.9f, 0.6f, 2.2f)); }},
    {"boos",               Cue,   [] { return Roar(kOo, 135, 0.85f, 0.6f, 2.6f); }},
    {"winclaps",           Chorus, [] { return Applause(3); }},
    {"crowdmidexcitement", Chorus, [] { return Roar(kAh, 200, 1.1f, 2, 6).Add(1.5f, Applause(4), 0.1f); }},
    {"Crowdclaps",         Chorus, [] { return ClapsInTime({0, 2, 4, 5, 6}, 0.24f, 3); }},
    {"CrowdDrums",         Chorus, [] { return DrumsInTime({0, 1.5f, 3, 4, 6, 7}, 0.25f, 3); }},
    {"Crowdchants",        Chorus, [] { return Chant(kOh, {{55, 2}, {52, 1}, {55, 1}, {57, 2}, {55, 2}, {52, 1}, {50, 1}, {52, 2}, {48, 3}}, 0.36f); }},
    {"CrowdLa",            Chorus, [] { return Chant(kAh, {{50, 1}, {54, 1}, {57, 2}, {57, 1}, {59, 1}, {57, 2}, {55, 1}, {54, 1}, {52, 1}, {54, 1}, {50, 4}}, 0.32f); }},
    {"travel",             Chorus, [] { return Swoosh(140, 420, 3).Add(0.6f, Swoosh(900, 500, 2.2f), 0.25f); }},

    {"incomingCall",        Ring,  [] { return Repeated(Run(Wood, {76, 83, 80, 83}, 0.1f, 0.4f), 2, 0.6f).Looped(2.4f); }},
    {"CameraClick",         Bed,   Cameras},
    {"phoneCall",           Bed,   [] { return Murmur(4).Looped(4); }},
    {"stadambient",         Bed,   Ground},
    {"crowdambient",        Bed,   [] { return Drone(520, 0.9f, 10).Add(0, Drone(240, 0.5f, 10), 0.8f).Looped(10); }},
    {"constructionambient", Bed,   BuildingSite},
    {"musicintro",          Music, TitleMusic},
    {"Prematchmusic",       Music, PrematchMusic},
    {"musicresult",         Music, ResultMusic},
};
// clang-format on
}

std::span<const Recipe> Recipes() { return kRecipes; }

Sound Recipe::Finished() const
{
    constexpr float kDecibels[] = {-28, -22, -19, -25, -22, -30, -21};
    const bool loops = kind >= Ring;
    return (loops ? make() : make().Trimmed()).Levelled(kDecibels[kind]);
}
