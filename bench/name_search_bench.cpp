#include "bench/shipped_world.h"
#include "transfers/browsing/player_lists.h"
#include "world/records/player.h"

#include <benchmark/benchmark.h>

/// What one keystroke costs; it should stay below 16 ms. With a surname, everybody is given it, as by a pack of names
/// in that alphabet: all of them are then found and sorted.
static void NameSearch(benchmark::State& state, const char* search, const char* surname)
{
    const ShippedWorld world;
    const std::vector<Player*>& players = DataManager::Instance()->Players;
    if (surname)
        for (Player* player : players)
            player->_playerName = surname;
    std::size_t found = 0;
    for (auto _ : state)
        found = PlayerLists::Named(search).size();
    state.counters["players"] = static_cast<double>(players.size());
    state.counters["found"] = static_cast<double>(found);
}
BENCHMARK_CAPTURE(NameSearch, Accented, "évê", nullptr)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NameSearch, Cyrillic, "кузнец", "А.Кузнецовский")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NameSearch, Greek, "παπαδ", "Γ.Παπαδόπουλος")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(NameSearch, Japanese, "長谷川", "ケ.長谷川")->Unit(benchmark::kMillisecond);
