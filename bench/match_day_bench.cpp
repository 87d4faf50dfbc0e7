/*
 * Times match day as the user meets it: single frames of the live match, and the skip from the
 * kick-off to the end. Both play through OnMatchDay, which registers the screens, starts a
 * manager's career and passes text commands to a Script. The live match is also drawn by a
 * renderer in a hidden window, while the skip only runs a frame through Hand.
 */
#include "app/screens.h"
#include "app/tools/hand.h"
#include "app/tools/script.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/scene/screen.h"
#include "engine/storage/scratch_folder.h"
#include "engine/ui/layout/theme.h"
#include "screens/match_day/live/active_match_panel.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <benchmark/benchmark.h>
#include <sstream>

namespace
{
constexpr int kMatchWidth = 1280, kMatchHeight = 800;

/// A manager's career under a script's hand.
class OnMatchDay
{
public:
    OnMatchDay()
    {
        engine::Screen::SetSize(kMatchWidth, kMatchHeight);
        Screens::Register();
        Do({"career manager"});
    }
    // Leaves the career while the script, its folder and its answers still exist: members are
    // destroyed after this body.
    ~OnMatchDay() { _script.LoadCareer("none"); }

    void Do(std::initializer_list<std::string> lines)
    {
        for (const std::string& line : lines)
            _script.Do(line);
    }
    void KickOff() { Do({"do match-day", "push #advance until @ActiveMatch_Panel"}); }

private:
    // The script is built from the folder and the answers, so both must stay declared before it;
    // it is then destroyed first.
    engine::ScratchFolder _device;
    std::ostringstream _answers;
    Script _script{_device, _answers, {}};
};

/// A frame has 16.7 ms. The arguments are the speed, and how often the map button has been pressed.
void LiveMatchFrame(benchmark::State& state)
{
    const engine::Window window({.title = "bench", .width = kMatchWidth, .height = kMatchHeight, .hidden = true});
    engine::Renderer renderer;
    OnMatchDay game;
    game.Do({"screen ActiveMatch_Panel"});
    User().showActionableAdvice = false;
    TodaysMatch().GetEngine()->SetSpeed(static_cast<MatchSpeed>(state.range(0)));
    // Each run has a new game, so the presses count from the same start.
    for (int presses = 0; presses < state.range(1); ++presses)
        game.Do({"tap #heatMap"});
    const engine::Color ground = engine::Theme::Get("ground");
    for (auto _ : state)
    {
        Hand::Frame(1.0 / 60);
        // A frame whose picture has already been drawn costs only the work of the game.
        if (renderer.HasDrawn(Hand::Drawn(), kMatchWidth, kMatchHeight, ground))
            continue;
        renderer.Draw(Hand::Drawn(), kMatchWidth, kMatchHeight, ground);
        // Pixels can be read only from a finished picture, so the time covers the drawing and not
        // just its submission.
        benchmark::DoNotOptimize(renderer.ReadBack(1, 1));
    }
}

/// From the kick-off, with all that follows the whistle, and the frame that shows it.
void SkipMatchToItsEnd(benchmark::State& state)
{
    OnMatchDay game;
    game.KickOff();
    for (auto _ : state)
    {
        PanelManager::Get<ActiveMatch_Panel>()->Skip_Pressed();
        Hand::Frame();
    }
}
}

// The kick-off lies before the loop, so there is one match to skip and one iteration.
BENCHMARK(SkipMatchToItsEnd)->Iterations(1)->Unit(benchmark::kMillisecond);
// The two products add up to seven runs: speeds 0 to 3 without a press, then speed 3 with one, two
// and three presses.
BENCHMARK(LiveMatchFrame)
    ->ArgNames({"speed", "map"})
    ->ArgsProduct({{0, 1, 2, 3}, {0}})
    ->ArgsProduct({{3}, {1, 2, 3}})
    ->Iterations(400)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
