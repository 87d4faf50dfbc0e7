#include "bench/shipped_world.h"
#include "transfers/clubs/player_supply.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace
{
using Clock = std::chrono::steady_clock;

/// Notes how long the frames take in which the days pass. The game should stay below 16 ms.
class FrameWatch : public engine::Component
{
public:
    double longest = 0; // in milliseconds

    void StartAfresh()
    {
        longest = 0;
        _last = Clock::now();
    }

private:
    void Step() override
    {
        const Clock::time_point now = Clock::now();
        longest = std::max(longest, std::chrono::duration<double, std::milli>(now - _last).count());
        _last = now;
    }

    Clock::time_point _last = Clock::now();
};

struct World : ShippedWorld
{
    FrameWatch* frames = &engine::Stage::Survivors().AddChild("Frames").Add<FrameWatch>();
};

void PassDay() { UnattendedPlay::Until(DateManager::gameDate.AddDays(1)); }

void GoToSaturdayOfSeason()
{
    const auto isMatchDay = [](Date day) { return day.Weekday() == 6 && (day.Month() >= 9 || day.Month() <= 4); };
    Date day = DateManager::gameDate;
    while (!isMatchDay(day))
        day = day.AddDays(1);
    UnattendedPlay::Until(day);
}
}

static void AverageDay(benchmark::State& state)
{
    const World world;
    UnattendedPlay::Until(Date(2026, 7, 1));
    world.frames->StartAfresh();
    for (auto _ : state)
        PassDay();
    state.counters["longest frame, ms"] = world.frames->longest;
}
BENCHMARK(AverageDay)->Iterations(330)->Unit(benchmark::kMillisecond); // up to the end of the season

static void MatchDay(benchmark::State& state)
{
    const World world;
    double longest = 0;
    for (auto _ : state)
    {
        state.PauseTiming();
        GoToSaturdayOfSeason();
        world.frames->StartAfresh();
        state.ResumeTiming();
        PassDay();
        longest = std::max(longest, world.frames->longest);
    }
    state.counters["longest frame, ms"] = longest;
}
BENCHMARK(MatchDay)->Iterations(30)->Unit(benchmark::kMillisecond);

static void ChangeOfSeason(benchmark::State& state)
{
    const World world;
    UnattendedPlay::Until(Date(2027, 6, 6));
    world.frames->StartAfresh();
    for (auto _ : state)
        UnattendedPlay::Until(Date(2027, 7, 2));
    state.counters["longest frame, ms"] = world.frames->longest;
}
BENCHMARK(ChangeOfSeason)->Iterations(1)->Unit(benchmark::kMillisecond);

/// The needs that all clubs file when the first window opens, each looked up in the whole world. All who fit are
/// found, as for the user's club; a computer club stops at the first.
static void ClubsSearch(benchmark::State& state)
{
    const World world;
    UnattendedPlay::Until(Date(2026, 7, 1));
    const auto supplies = PlayerSupply::Gather();
    TransferMarket::Searches searches;
    for (const Club* club : DataManager::Instance()->Clubs)
        std::ranges::copy(TransferMarket::GetSearchRequestsForClub(club), std::back_inserter(searches));
    if (searches.empty())
        return state.SkipWithError("no club is looking for anybody");
    std::size_t next = 0;
    std::vector<double> fastest(searches.size(), 1e9); // of each search, so that a busy machine doesn't count
    for (auto _ : state)
    {
        const std::size_t turn = next++ % searches.size();
        const PlayerSearchRequest& search = *searches[turn];
        const Clock::time_point start = Clock::now();
        benchmark::DoNotOptimize(FindCandidates(search, supplies[static_cast<int>(search._position)], Wanted::All));
        fastest[turn] =
            std::min(fastest[turn], std::chrono::duration<double, std::micro>(Clock::now() - start).count());
    }
    state.counters["hardest search, us"] = std::ranges::max(fastest);
    state.counters["searches"] = static_cast<double>(searches.size());
}
BENCHMARK(ClubsSearch)->Iterations(20'000)->Unit(benchmark::kMicrosecond);

/// What all searches of a day share: sorting the world's players by position.
static void GatheringThePlayers(benchmark::State& state)
{
    const World world;
    UnattendedPlay::Until(Date(2026, 7, 1));
    for (auto _ : state)
        benchmark::DoNotOptimize(PlayerSupply::Gather());
}
BENCHMARK(GatheringThePlayers)->Iterations(200)->Unit(benchmark::kMicrosecond);

/// The market's own part of each day of the summer window, without the matches.
static void WindowDay(benchmark::State& state)
{
    const World world;
    UnattendedPlay::Until(Date(2026, 7, 1));
    double busiest = 0;
    for (auto _ : state)
    {
        const std::clock_t start = std::clock();
        for (int step = 0; step < (TransferMarket::DaysIntoWindow() < 7 ? 3 : 1); ++step)
            TransferMarket::TransferWindowUpdate();
        busiest = std::max(busiest, 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
    }
    state.counters["busiest day, ms"] = busiest;
}
BENCHMARK(WindowDay)->Iterations(61)->Unit(benchmark::kMillisecond);
