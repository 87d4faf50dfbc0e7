/*
 * Times the user interface on a screen of two thousand elements: drawing it, changing one text,
 * laying it out anew, finding what is under the mouse and building it. All but the last start from
 * FullScreen, which builds the elements on the shared Stage and draws them once before the loop.
 * Its destructor clears the Stage, so the next benchmark doesn't meet old elements.
 */
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/pointer.h"
#include "engine/ui/text.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace
{
// 250 rows of 8 elements each on one screen.
class FullScreen
{
public:
    FullScreen()
    {
        // The markup names styles of the theme, so the theme is loaded before the elements are
        // built.
        Theme::Load(engine::Files::ShippedFolder() / "theme.xml");
        Screen::SetSize(1280, 800);
        Layout::BuildText(Source(), Stage::Root());
        Canvas::DrawAll(drawn);
    }
    ~FullScreen() { Stage::Clear(); }

    static std::string Source()
    {
        std::string rows;
        // The row itself and the seven elements in it make eight; 250 rows make 2,000, besides the
        // panel and the outer column.
        for (int i = 0; i < 250; ++i)
            rows += R"(<row spacing="8" padding="8 2"> <picture image="badge" width="24"/>
                         <column grow="1"> <text text="Ana Ferreira"/> <text style="caption" text="Midfielder"/> </column>
                         <box style="card" width="40"/> <text style="figure" width="60" text="1,250"/>
                         <button width="48"/> </row>)";
        return "<panel style=\"screen\"><column>" + rows + "</column></panel>";
    }
    DrawList drawn;
};
}

static void DrawTwoThousandElements(benchmark::State& state)
{
    FullScreen screen;
    for (auto _ : state)
    {
        screen.drawn.Clear();
        Canvas::DrawAll(screen.drawn);
    }
    state.counters["entries"] = static_cast<double>(screen.drawn.Entries().size());
}
BENCHMARK(DrawTwoThousandElements)->Unit(benchmark::kMicrosecond);

static void ChangeOneTextOfTwoThousandElements(benchmark::State& state)
{
    FullScreen screen;
    // Needs at least 301 texts below the root; the markup has three in each row, 750 in all.
    Text& text = *Stage::Root().GetAllBelow<Text>()[300];
    int round = 0;
    for (auto _ : state)
    {
        // Alternates between a long and a short name, so that each pass brings a real change.
        text.SetText(++round % 2 ? "Bruna Costa" : "Zé");
        screen.drawn.Clear();
        Canvas::DrawAll(screen.drawn);
    }
}
BENCHMARK(ChangeOneTextOfTwoThousandElements)->Unit(benchmark::kMicrosecond);

static void LayOutTwoThousandElementsAnew(benchmark::State& state)
{
    FullScreen screen;
    int round = 0;
    for (auto _ : state)
    {
        // The first pass goes from the 1280 of FullScreen to 1279, the second back. The width
        // differs each time, so the old layout can't simply stay.
        Screen::SetSize(++round % 2 ? 1279 : 1280, 800);
        screen.drawn.Clear();
        Canvas::DrawAll(screen.drawn);
    }
}
BENCHMARK(LayOutTwoThousandElementsAnew)->Unit(benchmark::kMicrosecond);

static void FindWhatAMouseIsOver(benchmark::State& state)
{
    FullScreen screen;
    for (auto _ : state)
        benchmark::DoNotOptimize(Pointer::NodesAt({640, 400}));
}
BENCHMARK(FindWhatAMouseIsOver)->Unit(benchmark::kMicrosecond);

static void BuildTwoThousandElements(benchmark::State& state)
{
    Theme::Load(engine::Files::ShippedFolder() / "theme.xml");
    // Put together once before the loop, so that joining the strings isn't timed.
    const std::string source = FullScreen::Source();
    for (auto _ : state)
    {
        Layout::BuildText(source, Stage::Root());
        // Off the clock, the new elements get one frame and are then removed. Each pass thus
        // builds on an empty stage, and only the building counts.
        state.PauseTiming();
        Stage::Frame(0.016);
        Stage::Clear();
        state.ResumeTiming();
    }
}
BENCHMARK(BuildTwoThousandElements)->Unit(benchmark::kMillisecond);
