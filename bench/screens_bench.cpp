#include "app/screens.h"
#include "app/tools/camera.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/storage/scratch_folder.h"
#include "ui/scenes/change_scene.h"

#include <benchmark/benchmark.h>
#include <iostream>
#include <sstream>

namespace
{
/// A dashboard of six cards with eight facts each.
std::string OrdinaryScreen()
{
    std::string facts, cards;
    for (int i = 0; i < 8; ++i)
        facts += R"(<fact term="High" text="1,250"/>)";
    for (int i = 0; i < 6; ++i)
        cards += R"(<card term="Medium">)" + facts + "</card>";
    return R"(<panel><page title="Play" back="no"><cards>)" + cards +
           R"(</cards><actions><button term="Play" style="primary"/></actions></page></panel>)";
}

/// Its argument says whether all are built at once, as no scene of the game does.
void LoadSceneOfSixtyScreens(benchmark::State& state)
{
    engine::Screen::SetSize(1280, 800);
    Screens::Register();
    Catalogue area("bench");
    for (int i = 0; i < 60; ++i)
    {
        auto line =
            area.Screen<BasePanel>(fmt::format("Ordinary{}", i), Layer::Main, kWorkshop).LaidOutAs(OrdinaryScreen());
        if (i == 0)
            line.First();
        else if (state.range(0))
            line.BuiltAtStart();
    }
    for (auto _ : state)
    {
        ChangeScene::GoToScene(kWorkshop);
        Hand::Frame();
        Hand::Frame();
    }
    engine::Stage::Clear();
}

/// Building a screen, giving it its subject, and the frame in which it is first laid out. The time is that of the
/// slowest of the catalogue, which the label names.
void OpenScreen(benchmark::State& state)
{
    engine::Screen::SetSize(1280, 800);
    Screens::Register();
    const engine::ScratchFolder device;
    Script script(device, std::cout, {});
    for (auto _ : state)
    {
        std::multimap<double, std::string> times;
        for (const Exhibit& exhibit : Exhibit::Named("all"))
        {
            script.LoadCareer(exhibit.CareerFor("manager"));
            exhibit.EnterScene();
            const std::clock_t start = std::clock();
            exhibit.BringIn();
            Hand::Frame();
            times.emplace(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC, exhibit.Name());
        }
        state.SetIterationTime(times.rbegin()->first);
        state.SetLabel(times.rbegin()->second);
        state.counters["median_ms"] = 1000 * std::next(times.begin(), std::ssize(times) / 2)->first;
        state.counters["over_a_frame"] = static_cast<double>(std::distance(times.upper_bound(1.0 / 60), times.end()));
    }
    script.LoadCareer("none");
}

/// From the title to the hub of a saved career, with a picture of each screen on the way. `waited_s` is what the
/// player waits for besides: transitions, and frames that do no work.
void StartToHub(benchmark::State& state)
{
    engine::Screen::SetSize(1280, 800);
    Screens::Register();
    const engine::ScratchFolder device;
    std::ostringstream answers;
    Script script(device, answers, {});
    script.LoadCareer("manager");
    for (const char* line : {"do quit-to-title", "until @TitleScreen"})
        if (!script.Answer(line))
            return state.SkipWithError(answers.str().c_str());
    Camera camera;
    for (auto _ : state)
    {
        const double start = engine::Time::RealSeconds();
        for (const char* line : {"see #Play", "tap #Play", "tap #slot1/load", "until @HomeScreen_Panel"})
        {
            if (!script.Answer(line))
                return state.SkipWithError(answers.str().c_str());
            camera.Take();
        }
        state.counters["waited_s"] = engine::Time::RealSeconds() - start;
    }
    script.LoadCareer("none");
}
}

BENCHMARK(LoadSceneOfSixtyScreens)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenScreen)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(StartToHub)->Iterations(1)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
