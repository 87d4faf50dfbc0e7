/*
 * Times the pages of the widget kit: scrolling a long list, showing a screen on which nothing
 * moves, and opening a screen from its layout. KitOnScreen builds a page under the stage's root
 * and plays frames in the game's order, from the pointer through the step and the drawing to a
 * fresh start for the input.
 */
#include "app/screens.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/scene/stage.h"
#include "engine/ui/input.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/pointer.h"
#include "screens/kit/kit_pages.h"
#include "ui/kit/lists/managed_scroll_list.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace
{
// The game's frame at 1280 x 800, with or without the drawing in software.
class KitOnScreen
{
public:
    explicit KitOnScreen(const std::string& page)
    {
        Screens::Register();
        screen = &Layout::Build("kit/" + page, Stage::Root());
        // The mouse rests on the page, so that the wheel has something under it to scroll.
        Input::ReportMouse({400, 400});
    }
    ~KitOnScreen()
    {
        // Stage and input are static, so the page and the mouse would otherwise be met by the next
        // benchmark.
        Stage::Clear();
        Input::Clear();
    }

    void Frame(bool renders = true)
    {
        Pointer::Deliver();
        Stage::Frame(1.0 / 60, [&] {
            Screens::Draw(_list);
            // An unchanged list leaves before the counter, so framesDrawn counts real drawings and
            // not frames.
            if (!renders || _renderer.HasDrawn(_list, kWidth, kHeight, Theme::Get("ground")))
                return;
            _renderer.Draw(_list, kWidth, kHeight, Theme::Get("ground"));
            benchmark::DoNotOptimize(_renderer.ReadBack(1, 1)); // waits until everything has been drawn
            ++framesDrawn;
        });
        // Comes last, so that what was reported before Frame is still there for the pointer and
        // the step.
        Input::BeginFrame();
    }

    Node* screen = nullptr;
    int framesDrawn = 0;

private:
    static constexpr int kWidth = 1280, kHeight = 800;
    Window _window{{.title = "bench", .width = kWidth, .height = kHeight, .hidden = true}};
    Renderer _renderer;
    DrawList _list;
};
}

// At 1,500 units a second, so that a new face has to be drawn every other frame. A frame has 16.7 ms.
static void ScrollTwentyFiveThousandPlayers(benchmark::State& state)
{
    KitOnScreen kit("KitSquad");
    kit.screen->Get<KitSquad>()->ShowPlayers(25'000);
    for (auto _ : state)
    {
        // Reported anew before each frame; sixty frames add up to 25 steps of the wheel.
        Input::ReportWheel(-25.0f / 60);
        // The argument 0 leaves out the renderer, 1 includes it, so the two runs show what the
        // drawing adds.
        kit.Frame(state.range(0));
    }
    state.counters["rows"] = kit.screen->GetBelow<ManagedScrollList>()->Count();
}
BENCHMARK(ScrollTwentyFiveThousandPlayers)
    ->ArgName("rendered")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(300)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

// 3 % of a core are 500 microseconds a frame.
static void ShowAStillScreen(benchmark::State& state, const char* page)
{
    KitOnScreen kit(page);
    for (int frame = 0; frame < 5; ++frame)
        kit.Frame();
    // The first five frames may still draw while the page settles. From here on, "drawn" tells how
    // often a still screen was drawn again.
    kit.framesDrawn = 0;
    for (auto _ : state)
        kit.Frame();
    state.counters["drawn"] = kit.framesDrawn;
}
BENCHMARK_CAPTURE(ShowAStillScreen, Home, "KitHome")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ShowAStillScreen, Squad, "KitSquad")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ShowAStillScreen, EveryWidget, "Kit")->Unit(benchmark::kMicrosecond);

// Read, built, filled and laid out.
static void OpenAScreen(benchmark::State& state, const char* page)
{
    KitOnScreen kit(page);
    for (auto _ : state)
    {
        // The old page goes at once, so there are never two under the root. The pointer is invalid
        // until the next line sets it.
        kit.screen->DestroyNow();
        kit.screen = &Layout::Build(std::string("kit/") + page, Stage::Root());
        // Steps and lays out the page without rendering it, so the time is that of opening alone.
        kit.Frame(false);
    }
}
BENCHMARK_CAPTURE(OpenAScreen, Home, "KitHome")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenAScreen, Squad, "KitSquad")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenAScreen, Offer, "KitOffer")->Unit(benchmark::kMillisecond);
