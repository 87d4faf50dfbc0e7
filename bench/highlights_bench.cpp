/*
 * Times the frames of a cup final in a hidden window, on the clock and in processor time of the
 * game's own thread. CupFinal drives the game by script lines and collects figures from each call
 * of Frame. The benchmarks bring the match to the wanted point, and empty the figures between
 * phases so that each phase gets its own counter. One follows goals with their replays, the other
 * the loading of the ground behind the team selection.
 */
#include "app/screens.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "career/desk/daily_login.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/scene/screen.h"
#include "engine/space/rehearsal.h"
#include "engine/storage/scratch_folder.h"
#include "engine/storage/settings.h"
#include "engine/ui/layout/theme.h"
#include "match/day/match_day_controller.h"
#include "presentation/highlights/highlight_viewer.h"
#include "presentation/highlights/hvq_visual_3d.h"
#include "ui/panels/catalogue.h"

#include <benchmark/benchmark.h>
#include <sstream>
#include <sys/resource.h>

namespace
{
double Milliseconds(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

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
        // Held for as long as this object lives, and let go in the destructor, as the setting is
        // static and would otherwise outlast it.
        space::Rehearsal::Hold(true);
    }
    ~CupFinal()
    {
        space::Rehearsal::Hold(false);
        // The members are still alive while this body runs, so the script can leave the career
        // before its folder goes.
        _script.LoadCareer("none");
    }

    void Do(const std::string& line) { _script.Do(line); }
    void Frame(const std::function<void()>& deed = [] {})
    {
        // Both clocks start before the deed, so what it costs belongs to this frame.
        const double start = Milliseconds(CLOCK_MONOTONIC), ownStart = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        deed();
        Hand::Frame(1.0 / 30);
        _renderer.Rehearse(kWidth, kHeight);
        _renderer.Draw(Hand::Drawn(), kWidth, kHeight, engine::Theme::Get("ground"));
        benchmark::DoNotOptimize(_renderer.ReadBack(1, 1));
        const double own = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - ownStart;
        // Two maxima, a sum and a maximum. Frames with 4, 9 and 5 ms of own time leave longestOwn
        // at 9 and own at 18, which Report turns into a mean of 6 over three iterations.
        figures = {std::max(figures.longest, Milliseconds(CLOCK_MONOTONIC) - start), std::max(figures.longestOwn, own),
                   figures.own + own, std::max(figures.drawCalls, _renderer.BatchCount())};
    }
    void Report(benchmark::State& state) const
    {
        state.counters["longest_ms"] = figures.longest;
        // Right only if the figures were emptied just before the loop and Frame is called once in
        // each iteration.
        state.counters["own_ms"] = figures.own / state.iterations();
        state.counters["longest_own_ms"] = figures.longestOwn;
        state.counters["draw_calls"] = figures.drawCalls;
    }

    /// "Own" is the processor time of the game's thread: what no number of cores shortens, and no busy machine adds to.
    struct Figures
    {
        double longest = 0, longestOwn = 0, own = 0;
        int drawCalls = 0;
    } figures;

private:
    static constexpr int kWidth = 1280, kHeight = 800;

    const engine::Window _window{{.title = "bench", .width = kWidth, .height = kHeight, .hidden = true}};
    engine::Renderer _renderer;
    engine::ScratchFolder _device;
    std::ostringstream _answers;
    // Members are built in the order of their declaration, and the script is handed the folder and
    // the stream, so it has to stay below both.
    Script _script{_device, _answers, {}};
};

/// Every frame of a goal in the largest ground, with its celebration and its replay. Before it the
/// side is picked for some seconds, in which the driver gets to know what a highlight shows.
void HighlightFrame(benchmark::State& state)
{
    constexpr int kFramesBefore = 150, kFramesUntilAChance = 90;
    CupFinal game(static_cast<int>(state.range(0)));
    game.Do("do match-day cup-final");
    game.Do("until @TeamSelection_Panel");
    game.Frame();
    // Forgets the first frame of the team selection, whose one-off work would hide the longest of
    // those that follow.
    game.figures = {};
    for (int frame = 0; frame < kFramesBefore; ++frame)
        game.Frame();
    // The exchange reads the figures and empties them in one step, so the next phase starts at
    // zero.
    state.counters["before_own_ms"] = std::exchange(game.figures, {}).longestOwn;
    game.Do("push #advance until @ActiveMatch_Panel");
    game.Do("do match-lead 9");
    for (int frame = 0; frame < kFramesUntilAChance; ++frame)
        game.Frame();
    state.counters["live_own_ms"] = std::exchange(game.figures, {}).longestOwn;
    const auto nextGoal = [] { Catalogue::Do("highlight", "goal"); };
    // The goal is asked for inside the frame, so "first_own_ms" holds the cost of starting a
    // highlight.
    game.Frame(nextGoal);
    state.counters["first_own_ms"] = std::exchange(game.figures, {}).longestOwn;
    for (auto _ : state)
    {
        game.Frame();
        if (HighlightViewer::Get().IsShowing())
            continue;
        // When a goal is over, the next is set off with the timer stopped. The wait doesn't go
        // through CupFinal::Frame either, so it touches neither the times nor the figures.
        state.PauseTiming();
        Hand::Wait(0.5);
        nextGoal();
        state.ResumeTiming();
    }
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // A rate over the measured time: 450 frames in 15 seconds give 30.
    state.counters["fps"] = benchmark::Counter(1, benchmark::Counter::kIsIterationInvariantRate);
    game.Report(state);
    // Linux counts in kilobytes, so 524,288 become 512. It is the peak of the whole process, which
    // includes benchmarks that ran before this one.
    state.counters["peak_MB"] = usage.ru_maxrss / 1024.0;
}

/// Behind the team selection: from asking for the largest ground until it stands, with its crowd. Then the
/// preview, which is the first to draw it.
void FramesWhileAGroundLoads(benchmark::State& state)
{
    CupFinal game(1);
    game.Do("do match-day cup-final");
    game.Do("until @TeamSelection_Panel");
    game.Frame();
    // The old viewer goes before the figures are emptied, so its removal isn't counted.
    HighlightViewer::Get().GetNode().DestroyNow();
    game.figures = {};
    for (auto _ : state)
        game.Frame([] { HighlightViewer::Get().Update(1.0f / 30); });
    // The 120 iterations stand for four seconds of play. If the ground isn't there by then, the
    // figures don't cover its whole loading, and the run counts as failed.
    if (!HighlightViewer::Get().Visual()->scenery.Ground())
        state.SkipWithError("the ground has not come");
    game.Report(state);

    game.figures = {};
    // Ends the team selection. The twenty frames that follow lie outside the timed loop and show
    // up only in their own counter.
    TodaysMatch().Done(MatchDayStep::TeamSelection);
    for (int frame = 0; frame < 20; ++frame)
        game.Frame();
    state.counters["first_drawn_own_ms"] = game.figures.longestOwn;
}
}

BENCHMARK(HighlightFrame)
    ->ArgName("graphics")
    ->DenseRange(0, 2)
    ->Iterations(450)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
BENCHMARK(FramesWhileAGroundLoads)
    ->Iterations(120)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
