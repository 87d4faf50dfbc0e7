/*
 * Times the drawing of portraits: one alone at three sizes, and a long list of them that moves on
 * by two rows a frame. The first asks DrawnPictures for the picture directly. The second goes the
 * way of a whole frame, from the stage through a draw list to a renderer with a hidden window.
 */
#include "app/screens.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/drawing/drawn_pictures.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/layout/layout.h"
#include "presentation/people/avatar.h"
#include "ui/kit/view.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

// Draws a new random seed at each call, so that repeated passes don't just ask for the same face.
static int SeedOfAStranger() { return AvatarSeed::GetRandomSeed(Country::Brazil, 25); }

static void DrawAPortrait(benchmark::State& state)
{
    Avatar::Register();
    const int pixels = static_cast<int>(state.range(0));
    for (auto _ : state)
        benchmark::DoNotOptimize(
            engine::DrawnPictures::Draw(fmt::format("portrait:0 0 {} 3 0", SeedOfAStranger()), pixels, pixels));
}
BENCHMARK(DrawAPortrait)->Arg(40)->Arg(120)->Arg(400)->Unit(benchmark::kMillisecond);

// One frame of a fling that brings two rows into sight, with faces never seen before (1) or always the same one (0).
static void ScrollPastPortraits(benchmark::State& state)
{
    constexpr int kWidth = 1280, kHeight = 800, kRows = 25000;
    const engine::Window window({.title = "bench", .width = kWidth, .height = kHeight, .hidden = true});
    engine::Screen::SetSize(kWidth, kHeight);
    engine::Renderer renderer;
    Screens::Register();
    // The ids "rows", "face" and "rating" are looked up by the code below and must change along
    // with it.
    const View screen = engine::Layout::BuildText(R"(<panel> <column place="fill" padding="16">
        <list id="rows"> <list-row> <portrait id="face"/> <rating id="rating"/> </list-row> </list> </column> </panel>)",
                                                  engine::Stage::Root());
    // Seed 0 gives each row the same face. The ratings run from 40 to 99 and start again: row 125
    // gets 40 + 5 = 45.
    screen["rows"].Repeat(kRows, [strangers = state.range(0)](View row, int index) {
        row.Text(fmt::format("Player {}", index));
        row["face"].As<Avatar>().SetFromSeed(strangers ? SeedOfAStranger() : 0);
        row["rating"].Value(40 + index % 60);
    });

    engine::DrawList list;
    int row = 0;
    for (auto _ : state)
    {
        // The first frame goes to row 2. At row 25,000 the remainder is 0, and the list starts
        // again from the top.
        screen["rows"].ScrollTo((row += 2) % kRows);
        engine::Stage::Frame(1.0 / 60, [&] { Screens::Draw(list); });
        renderer.Draw(list, kWidth, kHeight, {0, 0, 0});
        // Waits for the finished picture, so that the drawing is part of the time.
        benchmark::DoNotOptimize(renderer.ReadBack(1, 1));
    }
    // Empties the stage for the next run, while the renderer and the window still exist.
    engine::Stage::Clear();
}
BENCHMARK(ScrollPastPortraits)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
