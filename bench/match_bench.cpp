#include "bench/shipped_world.h"
#include "competitions/competition_manager.h"
#include "match/match_engine.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

#include <benchmark/benchmark.h>
#include <linux/perf_event.h>
#include <sys/syscall.h>

namespace
{
/// Counts this thread's instructions, which a busy machine doesn't change. Counts none where the system forbids it.
class Instructions
{
public:
    Instructions()
    {
        perf_event_attr wanted{};
        wanted.size = sizeof wanted;
        wanted.config = PERF_COUNT_HW_INSTRUCTIONS;
        wanted.exclude_kernel = wanted.exclude_hv = 1;
        _counter = static_cast<int>(syscall(SYS_perf_event_open, &wanted, 0, -1, -1, 0));
    }
    ~Instructions() { close(_counter); }

    void Report(benchmark::State& state) const
    {
        if (std::uint64_t count = 0; read(_counter, &count, sizeof count) == sizeof count)
            state.counters["instructions"] = {static_cast<double>(count), benchmark::Counter::kAvgIterations};
    }

private:
    int _counter;
};

/// Two clubs of the top division in the middle of August.
struct Derby : ShippedWorld
{
    Derby()
    {
        UnattendedPlay::Until(Date(2026, 8, 15));
        const std::vector<Club*> table = CompetitionManager::GetLeague(Country::England, 1)->GetLeagueTable();
        match.SetClubs(table[9], table[10]);
        match._compID = CompetitionID::Friendly; // no table fills up, however often it is played
        match._fixtureType = FixtureType::Friendly;
    }

    void Recover() const
    {
        for (const Club* club : {match._homeTeam, match._awayTeam})
            for (Player* player : club->_squadController->_allPlayers)
            {
                player->_injuryIndex = -1;
                player->_fitness = 95;
            }
    }

    Fixture match;
};

void PlayMatches(benchmark::State& state, bool instantly)
{
    Derby derby;
    const Instructions instructions;
    for (auto _ : state)
    {
        derby.Recover();
        MatchEngine().QuickSimFixture(&derby.match, {.instantly = instantly});
    }
    instructions.Report(state);
}
}

/// With the picking of both sides and all that follows. Fifty must fit into a frame: 0.33 ms.
static void MatchWithoutScreen(benchmark::State& state) { PlayMatches(state, false); }
BENCHMARK(MatchWithoutScreen)->Iterations(2000)->Unit(benchmark::kMicrosecond);

static void InstantResult(benchmark::State& state) { PlayMatches(state, true); }
BENCHMARK(InstantResult)->Iterations(2000)->Unit(benchmark::kMicrosecond);

/// At most 50 µs.
static void AutoSelectSquad(benchmark::State& state)
{
    const Derby derby;
    const Instructions instructions;
    for (auto _ : state)
        derby.match._homeTeam->_squadController->AutoSelectSquad(SelectionPreference::Default);
    instructions.Report(state);
}
BENCHMARK(AutoSelectSquad)->Iterations(10000)->Unit(benchmark::kMicrosecond);

/// At most 3 s.
static void SeasonOfTheWorld(benchmark::State& state)
{
    const ShippedWorld world;
    const Instructions instructions;
    for (auto _ : state)
        UnattendedPlay::Until(Date(2027, 6, 23));
    instructions.Report(state);
}
BENCHMARK(SeasonOfTheWorld)->Iterations(1)->Unit(benchmark::kMillisecond);
