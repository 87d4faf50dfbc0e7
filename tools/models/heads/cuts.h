#pragma once
// What a drawing of hair can't say: how it is combed, and what it is like from behind. One row for each part of
// data/drawings/hair.svg that needs one; a style is made of the parts that its drawing uses.

#include "tools/models/heads/tracing.h"

namespace heads
{
/// Locks run away from `whorl`, a direction from the middle of the head.
struct Combing
{
    vec3 whorl{0, 1, -0.4f};
    int locks = 0;
    float depth = 0;
    float wave = 0;
};

/// What stands on the hair all over: balls for curls, cones for spikes.
struct Tufts
{
    float radius = 0, tipRadius = 0, length = 0;
    vec3 lean{0, 0, 0};
};

/// Hair that lies on the skull. Of a style's parts the last one with a row counts.
struct Top
{
    std::string_view part;
    Combing combing = {};
    Tufts tufts = {};
    float inFront = 0.8f; // its thickness over the brow, as a share of that on top
};

inline constexpr vec3 kFromCrown{0, 1, -0.35f}, kFromBrow{0, 0.25f, 1}, kFromMiddleParting{0, 0.85f, 0.55f};

// clang-format off
inline constexpr Top kTops[] = {
    {"buzz"},
    {"horseshoe",    {kFromCrown, 26, 0.4f}},
    {"parting",      {{0.45f, 0.8f, 0.5f}, 17, 1.0f}, {}, 0.9f},
    {"high-parting", {{0.5f, 0.85f, 0.45f}, 19, 0.7f}},
    {"comb-top",     {{0.75f, 0.6f, 0.45f}, 19, 1.1f}, {}, 1.0f},
    {"quiff",        {{0.5f, 0.2f, 1}, 19, 1.3f}, {}, 1.15f},
    {"pomp",         {kFromBrow, 21, 1.3f}, {}, 1.15f},
    {"slick",        {kFromBrow, 25, 0.8f}},
    {"peak",         {kFromBrow, 25, 0.5f}},
    {"crop",         {kFromCrown, 25, 0.9f}},
    {"mop",          {kFromCrown, 21, 0.9f}, {}, 0.7f},
    {"curtains",     {kFromMiddleParting, 18, 1.1f}},
    {"long",         {kFromMiddleParting, 22, 0.9f}},
    {"comma",        {{-0.35f, 0.8f, 0.55f}, 16, 1.1f}},
    {"sweep",        {{-0.6f, 0.75f, 0.5f}, 17, 1.1f}},
    {"wavy",         {{0.5f, 0.7f, 0.55f}, 15, 1.4f, 1}, {}, 0.9f},
    {"swept-front",  {{-0.45f, 0.8f, 0.5f}, 21, 0.9f}},
    {"fringe-front", {kFromCrown, 24, 0.7f}, {}, 0.65f},
    {"tied-front",   {{0, 0.5f, 1}, 22, 0.7f}},
    {"locs",         {kFromMiddleParting, 24, 2.2f}},
    {"cornrows",     {{0, -0.35f, 1}, 25, 2.2f}},
    {"flat-top",     {}, {}, 1.0f},
    {"tousled",      {kFromCrown, 15, 1.0f}, {4.3f, 1.0f, 10.0f, {-1.9f, 0, 1.5f}}},
    {"spikes",       {}, {3.8f, 0.9f, 6.0f, {0, 1.0f, 0.15f}}, 0.6f},
    {"hawk",         {}, {3.6f, 0.9f, 5.0f, {0, 1.2f, 0.2f}}},
    {"crew",         {}, {2.9f, 1.1f, 3.4f, {0, 0.7f, 0.9f}}},
    {"twists",       {}, {1.9f, 1.7f, 3.8f, {0, 0.3f, 0}}, 0.5f},
    {"curls",        {}, {3.2f, 3.2f}},
    {"tall-curls",   {}, {2.4f, 2.4f}},
    {"big-curls",    {}, {4.2f, 4.2f}, 0.6f},
    {"afro",         {}, {3.0f, 3.0f}, 0.6f},
    {"wings",        {}, {2.6f, 2.6f}},
};
// clang-format on

/// Hair that hangs behind the head, as wide and as long as it is drawn.
struct Fall
{
    std::string_view part;
    Combing combing = {}; // without locks, those of the top run on
    Tufts tufts = {};
};
inline constexpr Fall kFalls[] = {
    {"bob"},
    {"lengths"},
    {"tresses"},
    {"long-behind"},
    {"mullet-behind", {kFromCrown, 21, 1.1f}},
    {"locs-behind", {kFromMiddleParting, 24, 2.4f}},
    {"braids", {{0, 1, 0}, 32, 2.4f}},
    {"ringlets", {}, {4.4f, 4.4f}},
};

/// Hair that is tied up, as a string of balls that melt into each other or stay apart.
struct Knot
{
    std::string_view part;
    std::array<glm::vec4, 6> balls; // where, and the radius; those without one don't count
    Combing combing = {};           // about the first ball
    Tufts tufts = {};
    bool isPlaited = false, isOneOfTwo = false;
};
// clang-format off
inline constexpr Knot kKnots[] = {
    {"knot",     {{{0, 29.5f, -8, 6}}}, {{0, 1, -0.3f}, 8, 0.9f}},
    {"loc-knot", {{{0, 27.5f, -8, 5.5f}}}, {}, {1.9f, 1.9f}},
    {"bun",      {{{0, 28, -10, 8}}}, {{0, 1, -0.4f}, 10, 1.0f}},
    {"low-bun",  {{{-15, -16, -13, 8}}}, {{-1, -0.5f, -0.8f}, 10, 1.0f}},
    {"puffs",    {{{20, 23, -4, 8}}}, {}, {2.4f, 2.4f}, false, true},
    {"ponytail", {{{-11, 17, -15, 3.5f}, {-17, 20, -19, 5.5f}, {-22, 13, -21, 6.8f}, {-23.5f, 1, -20, 6.4f},
                   {-24, -11, -17, 4.8f}, {-26.5f, -22, -15, 1.2f}}}, {{-0.1f, 1, 0}, 14, 0.9f}},
    {"plait",    {{{-16, 2, -9, 5}, {-19, -12, -7, 4}, {-19, -22, 1, 3.7f}, {-18, -29, 13, 3.5f},
                   {-17, -37, 21, 3.2f}, {-16.5f, -45, 24, 2.2f}}}, {}, {}, true},
};
// clang-format on
}
