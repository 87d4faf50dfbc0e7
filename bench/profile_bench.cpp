#include "app/screens.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "engine/scene/screen.h"
#include "engine/storage/scratch_folder.h"
#include "screens/players/profile/player_info_panel.h"
#include "show/players.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/samples.h"
#include "ui/scenes/change_scene.h"

#include <benchmark/benchmark.h>
#include <iostream>

/// From the tap on a name to the end of the frame in which his profile is laid out. The first time in a scene, the
/// screen is built as well.
static void OpenProfile(benchmark::State& state, bool isFirstTime)
{
    engine::Screen::SetSize(1280, 800);
    Screens::Register();
    const engine::ScratchFolder device;
    Script script(device, std::cout, {});
    script.LoadCareer("manager");
    const auto settle = [] {
        for (int frame = 0; frame < 30; ++frame)
            Hand::Frame();
    };
    for (auto _ : state)
    {
        state.PauseTiming();
        ChangeScene::GoToScene(SceneID::Hub);
        settle();
        if (!isFirstTime)
        {
            Show::PlayerProfile(&Sample::OtherPlayer());
            settle();
            PanelManager::Get<PlayerInfo_Panel>()->Dismiss();
            settle();
        }
        state.ResumeTiming();
        Show::PlayerProfile(&Sample::OwnPlayer());
        Hand::Frame();
    }
    script.LoadCareer("none");
}

BENCHMARK_CAPTURE(OpenProfile, first, true)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenProfile, again, false)->Iterations(10)->Unit(benchmark::kMillisecond);
