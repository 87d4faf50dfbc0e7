#include "app/screens.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "engine/scene/screen.h"
#include "engine/storage/scratch_folder.h"
#include "ui/panels/panel_manager.h"
#include "world/persistence/data_manager.h"

#include <benchmark/benchmark.h>
#include <sstream>

/// From the press on "Play match" until shirts can be moved: the work of all frames, the save among it. "frames" counts
/// them; at sixty a second they are the least that the user waits.
static void HubToTeamSelection(benchmark::State& state)
{
    engine::Screen::SetSize(1280, 800);
    Screens::Register();
    DataManager::languageOfThisRun = "en-GB"; // "Play match" is looked for
    const engine::ScratchFolder device;
    std::ostringstream answers;
    Script script(device, answers, {});
    for (auto _ : state)
    {
        script.Answer("career manager");
        script.Answer(R"(push #primary #answers/button until "Play match")");
        script.Answer("press #advance");
        const std::clock_t start = std::clock();
        script.Answer("quick release");
        int frames = 0;
        for (const BasePanel* screen = nullptr; !screen || !screen->IsShown() || screen->IsTransitioning(); ++frames)
        {
            if (frames > 600)
                return state.SkipWithError(answers.str().c_str());
            Hand::Frame();
            screen = PanelManager::GetPanelByName("TeamSelection_Panel");
        }
        state.SetIterationTime(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
        state.counters["frames"] = frames;
    }
    script.LoadCareer("none");
}
BENCHMARK(HubToTeamSelection)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);
