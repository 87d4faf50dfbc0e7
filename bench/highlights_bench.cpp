#include "app/scratch_folder.h"
#include "app/screens.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "career/desk/daily_login.h"
#include "engine/core/settings.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/scene/screen.h"
#include "engine/ui/layout/theme.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/highlights/hvq_visual_3d.h"
#include "ui/panels/catalogue.h"

#include <benchmark/benchmark.h>
#include <sstream>
#include <sys/resource.h>

namespace
{
/// A manager's career in a window, whose frames are drawn and timed.
class CupFinal
{
public:
    explicit CupFinal(int graphicsLevel)
    {
        engine::Screen::SetSize(kWidth, kHeight);
        Screens::Register();
        Do("career manager");
        engine::Settings::SetInt(DailyLogin::graphicsSettingsKey, graphicsLevel);
    }
    ~CupFinal() { _script.LoadCareer("none"); }

    void Do(const std::string& line) { _script.Do(line); }
    void Frame()
    {
        const auto start = std::chrono::steady_clock::now();
        Hand::Frame(1.0 / 30);
        _renderer.Draw(Hand::Drawn(), kWidth, kHeight, engine::Theme::Get("ground"));
        benchmark::DoNotOptimize(_renderer.ReadBack(1, 1));
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
        longestFrame = std::max(longestFrame, took.count());
        mostDrawCalls = std::max(mostDrawCalls, _renderer.BatchCount());
    }

    double longestFrame = 0;
    int mostDrawCalls = 0;

private:
    static constexpr int kWidth = 1280, kHeight = 800;

    const engine::Window _window{{.title = "bench", .width = kWidth, .height = kHeight, .hidden = true}};
    engine::Renderer _renderer;
    ScratchFolder _device;
    std::ostringstream _answers;
    Script _script{_device, _answers, {}};
};

/// Every frame of a goal in the largest ground, with its celebration and its replay.
void HighlightFrame(benchmark::State& state)
{
    CupFinal game(static_cast<int>(state.range(0)));
    for (const char* line : {"do match-day cup-final", "push #advance until @ActiveMatch_Panel", "do match-lead 9"})
        game.Do(line);
    game.Frame();
    const auto nextGoal = [&] {
        Hand::Wait(0.5);
        Catalogue::Do("highlight", "goal");
    };
    nextGoal();
    game.Frame();
    state.counters["first_ms"] = std::exchange(game.longestFrame, 0);
    for (auto _ : state)
    {
        game.Frame();
        if (HighlightViewer::Get().IsShowing())
            continue;
        state.PauseTiming();
        nextGoal();
        state.ResumeTiming();
    }
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["fps"] = benchmark::Counter(1, benchmark::Counter::kIsIterationInvariantRate);
    state.counters["longest_ms"] = game.longestFrame;
    state.counters["draw_calls"] = game.mostDrawCalls;
    state.counters["peak_MB"] = usage.ru_maxrss / 1024.0;
}

/// From asking for the largest ground until it has been drawn behind the preview, with its crowd.
void FramesWhileAGroundLoads(benchmark::State& state)
{
    CupFinal game(1);
    game.Do("screen EndGameStats_Panel:final");
    HighlightViewer::Get().GetNode().DestroyNow();
    game.Frame();
    HighlightViewer::Get().GetNode().DestroyNow();
    game.longestFrame = 0;
    for (auto _ : state)
        game.Frame();
    if (!HighlightViewer::Get().Visual()->scenery.Ground())
        state.SkipWithError("the ground has not come");
    state.counters["longest_ms"] = game.longestFrame;
}
}

BENCHMARK(HighlightFrame)
    ->ArgName("graphics")
    ->DenseRange(0, 2)
    ->Iterations(900)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
BENCHMARK(FramesWhileAGroundLoads)->Iterations(40)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
