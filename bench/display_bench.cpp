#include "engine/display/pictures.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace
{
constexpr int kWidth = 1280, kHeight = 800;

// 400 cards that fill the screen, each with a picture and three texts, and a dialogue over them.
DrawList TwoThousandElements()
{
    constexpr BoxLook kCard{{0.1f, 0.14f, 0.2f}, {0.08f, 0.1f, 0.16f}, 8, {0.2f, 0.25f, 0.4f}, 1};
    BoxLook dialogue = kCard;
    dialogue.shadow = {0, 0, 0, 0.4f};
    dialogue.shadowBlur = 24;
    constexpr Color kWhite{1, 1, 1};
    const TextLayout name("Ana Ferreira", {.size = 11}), figure("1,250", {.size = 11, .bold = true});
    DrawList list;
    for (int i = 0; i < 400; ++i)
    {
        const glm::vec2 low(i % 10 * 128 + 2, i / 10 * 20 + 1);
        list.Add(DrawList::Box{{low, low + glm::vec2(124, 18)}, kCard});
        list.Add(DrawList::Picture{{low + glm::vec2(2, 2), low + glm::vec2(16, 16)}, "badge", kWhite});
        list.Add(DrawList::Text{name, low + glm::vec2(20, 17), kWhite});
        list.Add(DrawList::Text{figure, low + glm::vec2(90, 17), kWhite});
        list.Add(DrawList::Text{figure, low + glm::vec2(60, 17), kWhite.WithAlpha(0.2f)});
    }
    list.Add(DrawList::Box{{{440, 250}, {840, 550}}, dialogue});
    return list;
}
}

// With a graphics card nearly all of this is spent on the processor; without one it shows what drawing in software
// takes.
static void RenderTwoThousandElements(benchmark::State& state)
{
    const Window window({.title = "bench", .width = kWidth, .height = kHeight, .hidden = true});
    Renderer renderer;
    Pictures::Put("badge", {8, 8, std::vector<std::uint8_t>(256, 200)});
    const DrawList list = TwoThousandElements();
    for (auto _ : state)
    {
        renderer.Draw(list, kWidth, kHeight, {0, 0, 0});
        benchmark::DoNotOptimize(renderer.ReadBack(1, 1)); // waits until everything has been drawn
    }
    state.counters["batches"] = renderer.BatchCount();
}
BENCHMARK(RenderTwoThousandElements)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
