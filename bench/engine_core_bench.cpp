/*
 * Times the small pieces that run in each frame of the game: raising events, resuming routines,
 * and stepping, building and destroying nodes. The node benchmarks share the one static stage, so
 * each clears it when its loop is over.
 */
#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "engine/scene/stage.h"

#include <benchmark/benchmark.h>

using namespace engine;

static void RaiseEventWithoutListener(benchmark::State& state)
{
    Event<int, int> event;
    for (auto _ : state)
    {
        event.Raise(1, 2);
        // Keeps the compiler from dropping a call that has no visible effect.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(RaiseEventWithoutListener);

static void RaiseEventWithOneListener(benchmark::State& state)
{
    Event<int, int> event;
    int sum = 0;
    const Subscription subscription = event.Subscribe([&](int a, int b) { sum += a + b; });
    for (auto _ : state)
        event.Raise(1, 2);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(RaiseEventWithOneListener);

static Routine WaitOneFrame() { co_await NextFrame(); }

static void StartRoutineAndRunItToItsEnd(benchmark::State& state)
{
    RoutineOwner owner;
    for (auto _ : state)
    {
        owner.StartRoutine(WaitOneFrame());
        // The routine waits at NextFrame, so a new frame has to begin and the waiting routines
        // have to be resumed before it can end within the same iteration.
        RoutineClock::BeginFrame(0.016);
        RoutineClock::ResumeWaiting();
    }
}
BENCHMARK(StartRoutineAndRunItToItsEnd);

namespace
{
class Idle : public Component
{
};
class Busy : public Component
{
    void Step() override { benchmark::ClobberMemory(); }
};
}

// A screen's worth of objects, of which only a few have anything to do in a frame.
static void FrameOverManyIdleNodes(benchmark::State& state)
{
    for (int i = 0; i < state.range(0); ++i)
        Stage::Root().AddChild("row").Add<Idle>();
    // Ten busy nodes come on top of the idle ones, 20 in all for the argument 10 and 10,010 for
    // 10,000, so the difference between the two runs is the price of idle nodes.
    for (int i = 0; i < 10; ++i)
        Stage::Root().AddChild("clock").Add<Busy>();
    for (auto _ : state)
        Stage::Frame(0.016);
    Stage::Clear();
}
BENCHMARK(FrameOverManyIdleNodes)->Arg(10)->Arg(10000);

static void BuildAndDestroyAThousandNodes(benchmark::State& state)
{
    for (auto _ : state)
    {
        Stage::Root()
            .AddChild("list",
                      [](Node& list) {
                          for (int i = 0; i < 1000; ++i)
                              list.AddChild("row").Add<Idle>();
                      })
            .Destroy();
        // Part of the timing, so that clean-up left to the next frame is counted too.
        Stage::Frame(0.016);
    }
    Stage::Clear();
}
BENCHMARK(BuildAndDestroyAThousandNodes)->Unit(benchmark::kMicrosecond);
