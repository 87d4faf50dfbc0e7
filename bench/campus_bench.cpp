/*
 * Times two costs of the club's grounds: drawing the stadium panel while its camera turns a little
 * before each frame, and reading the models for a fully built campus. The first needs a loaded
 * career and the open panel, the second only a StadiumController.
 */
#include "hub_in_window.h"
#include "presentation/ground/grounds_view.h"
#include "screens/business/ground/stadium_panel.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

// The stadium screen at 1280 x 800 while its camera circles the largest stadium, with every building at its best.
static void CircleTheCampus(benchmark::State& state)
{
    HubInWindow window("chairman");
    window.script.Answer("screen Stadium_Panel:grandest");
    MyClub()->SetFacilityLevel(ConstructionType::facilities, Club::GetMaxClubFacilitiesLevel());
    // The facilities kind was set above because it has a maximum of its own; the kinds from
    // trainingGround up to, but not including, max share one.
    for (int kind = static_cast<int>(ConstructionType::trainingGround); kind < static_cast<int>(ConstructionType::max);
         ++kind)
        MyClub()->SetFacilityLevel(ConstructionType(kind), Club::GetMaxFacilityTier());
    Stadium_Panel& panel = *PanelManager::Get<Stadium_Panel>();
    panel.RefreshPanel();
    const auto frame = [&] {
        panel.Grounds().Camera().Turn({20, 0});
        window.Frame();
    };
    // One frame goes ahead of the loop, so that work done only once isn't counted.
    frame();
    for (auto _ : state)
        frame();
}
BENCHMARK(CircleTheCampus)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->Iterations(60);

// Behind the loading screen.
static void LoadTheCampus(benchmark::State& state)
{
    for (auto _ : state)
    {
        StadiumController grounds;
        // Levels count from zero here: a plot with 5 levels is set to 4.
        for (int building = 0; building < campus::kTargets; ++building)
            grounds.SetLevel(FocusTarget(building), campus::kPlots[building].levels - 1);
        if (!grounds.Load())
            state.SkipWithError("The models cannot be read");
    }
}
BENCHMARK(LoadTheCampus)->Unit(benchmark::kMillisecond);
