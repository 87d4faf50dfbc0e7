/*
 * Times the searches behind the transfer market and the scrolling of its list. The filter and name
 * searches call PlayerLists directly on a ShippedWorld, without a window. The scroll turns the
 * wheel in a hub in a window, frame by frame, and sorts the costs of the frames. Each reports how
 * many players were listed, so that a quick run over a short list can be told from a quick search.
 */
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "hub_in_window.h"
#include "screens/transfers/market/transfer_market_panel.h"
#include "shipped_world.h"
#include "show/transfers.h"
#include "transfers/browsing/player_lists.h"
#include "ui/panels/panel_manager.h"
#include "ui/scenes/change_scene.h"
#include "world/my_club.h"
#include "world/records/club.h"

#include <set>

namespace
{
/// With scouts who know the whole world, and the window open, so that loans count. It has 16 ms.
void FilterTheMarket(benchmark::State& state, InterestedFilterStatus interest, PlayerFilterStatus status)
{
    ShippedWorld world;
    // Plays on the game that the constructor of ShippedWorld has started, so the world must come
    // first.
    UnattendedPlay::Until(Date(2026, 7, 5));
    MyClub()->_scoutingLevel = Club::GetMaxFacilityTier();
    PlayerFilter filter;
    filter._interested = interest;
    filter._status = status;
    // Each pass overwrites the counter, so the last size is reported. Storing it also uses the
    // result of the search.
    for (auto _ : state)
        state.counters["players"] = static_cast<double>(PlayerLists::OfMarket(filter).size());
}

void SearchTheMarketByName(benchmark::State& state)
{
    ShippedWorld world;
    for (auto _ : state)
        state.counters["players"] = static_cast<double>(PlayerLists::Named("son").size());
}

/// At 1,500 units a second. A frame has 16.7 ms.
void ScrollTheMarket(benchmark::State& state)
{
    HubInWindow hub("manager");
    MyClub()->_scoutingLevel = Club::GetMaxFacilityTier();
    ChangeScene::GoToScene(SceneID::Hub);
    // Frames 0 to 30 belong to the hub; the market is then asked for and has 29 frames to open
    // before the timing starts.
    for (int frame = 0; frame < 60; ++frame)
    {
        hub.Frame();
        if (frame == 30)
            Show::PlayerMarket();
    }
    // Sorted as they are filled, with equal times kept: the median is size / 2 steps from the
    // start, the extremes are at the ends.
    std::multiset<double> game, drawing;
    engine::Input::ReportMouse({400, 400});
    for (auto _ : state)
    {
        // About 0.42 wheel steps a frame, 25 a second. At 1,500 units a second, one step is worth
        // 60 units.
        engine::Input::ReportWheel(-25.0f / 60);
        engine::Pointer::Deliver();
        const HubInWindow::Cost cost = hub.Frame();
        engine::Input::BeginFrame();
        game.insert(cost.game);
        // A frame without a drawing cost counts in `game` only; the check after the loop compares
        // the two sizes.
        if (cost.drawing)
            drawing.insert(*cost.drawing);
    }
    engine::Input::Clear();
    // Of 300 frames, at least 150 must have a drawing cost. This also keeps `drawing` from being
    // empty where its median and least are read.
    if (drawing.size() < game.size() / 2)
        return state.SkipWithError("The list stood still");
    state.counters["players"] = static_cast<double>(PanelManager::Get<TransferMarket_Panel>()->Players().size());
    state.counters["game_median_ms"] = *std::next(game.begin(), std::ssize(game) / 2);
    state.counters["game_most_ms"] = *game.rbegin();
    state.counters["drawing_median_ms"] = *std::next(drawing.begin(), std::ssize(drawing) / 2);
    state.counters["drawing_least_ms"] = *drawing.begin();
}
}

BENCHMARK_CAPTURE(FilterTheMarket, everybody, InterestedFilterStatus::NotInterested, PlayerFilterStatus::All)
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FilterTheMarket, persuadable, InterestedFilterStatus::Persuadable, PlayerFilterStatus::All)
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FilterTheMarket, loans, InterestedFilterStatus::Persuadable, PlayerFilterStatus::Loanable)
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(SearchTheMarketByName)->Unit(benchmark::kMillisecond);
// 300 frames at 25 units each scroll 7,500 units. The CPU time is that of the whole process, so
// work on other threads counts too.
BENCHMARK(ScrollTheMarket)->Iterations(300)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
