/*
 * Times the pitch on highlights read from a file of the tests: one tick, and the start of a
 * highlight. The global operator new is replaced for the whole program by one that counts, and
 * PitchTick takes the difference around each tick.
 */
#include "pitch/match/director.h"
#include "tools/pitch/study/spectator.h"

#include <benchmark/benchmark.h>
#include <cstdlib>

namespace
{
// One count for each thread, so allocations elsewhere don't show up in a tick, and no lock is
// needed.
thread_local std::int64_t allocations = 0;

std::vector<Highlight> RealHighlights()
{
    return study::ReadHighlights(engine::Files::ShippedFolder() / "../tests/pitch/highlights.txt");
}
}

// The standard array form calls this one as well, so vectors and arrays are counted alike.
[[gnu::noinline]] void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
// Memory from the operator above comes from malloc, so both forms must hand it to free.
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

/// At most 50 µs, and no allocation.
static void PitchTick(benchmark::State& state)
{
    const std::vector<Highlight> highlights = RealHighlights();
    study::Spectator spectator;
    std::size_t next = 0;
    std::int64_t inTicks = 0;
    // Needs at least one highlight: the first is taken unchecked, and their number is a divisor
    // below.
    spectator.Start(highlights[next++]);
    for (auto _ : state)
    {
        const std::int64_t before = allocations;
        spectator.Tick();
        inTicks += allocations - before;
        if (!HVQEngine::Director::requestEnd)
            continue;
        // The next highlight starts off the clock. Its allocations don't count either, as `before`
        // is read anew ahead of each tick.
        state.PauseTiming();
        spectator.Start(highlights[next++ % highlights.size()]);
        state.ResumeTiming();
    }
    state.counters["allocations"] = static_cast<double>(inTicks);
}
BENCHMARK(PitchTick)->Iterations(150000)->Unit(benchmark::kMicrosecond);

/// Within the frame in which the picture cuts to the pitch.
static void PitchHighlightStart(benchmark::State& state)
{
    const std::vector<Highlight> highlights = RealHighlights();
    study::Spectator spectator;
    for (std::size_t next = 0; auto _ : state)
        spectator.Start(highlights[next++ % highlights.size()]);
}
BENCHMARK(PitchHighlightStart)->Iterations(1000)->Unit(benchmark::kMicrosecond);
