#include "app/scratch_folder.h"
#include "app/screens.h"
#include "app/tools/script.h"
#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/scene/stage.h"
#include "engine/ui/layout/theme.h"
#include "match/match_engine.h"
#include "messages/mail_manager.h"
#include "screens/hub/calendar_display.h"
#include "show/hub.h"
#include "ui/scenes/change_scene.h"
#include "world/date_manager.h"
#include "world/user/rud_user.h"

#include <benchmark/benchmark.h>
#include <iostream>
#include <ranges>
#include <set>

namespace
{
/// The hub at 1280 x 800, drawn in software.
class HubInWindow
{
public:
    struct Cost
    {
        double game;                   // milliseconds of the game's own thread
        std::optional<double> drawing; // on the clock; none when nothing has moved
    };

    explicit HubInWindow(const std::string& career)
    {
        Screens::Register();
        script.LoadCareer(career);
        GameController::pauseMessagesWhileNewClubSetUp = true; // no pop-up covers the hub
    }
    ~HubInWindow()
    {
        GameController::pauseMessagesWhileNewClubSetUp = false;
        script.LoadCareer("none");
    }

    Cost Frame()
    {
        const double start = ThreadMilliseconds();
        engine::Stage::Frame(1.0 / 60, [&] { Screens::Draw(_list); });
        const double game = ThreadMilliseconds() - start;
        const engine::Color ground = engine::Theme::Get("ground");
        if (_renderer.HasDrawn(_list, kWidth, kHeight, ground))
            return {game, std::nullopt};
        const auto before = std::chrono::steady_clock::now();
        _renderer.Draw(_list, kWidth, kHeight, ground);
        benchmark::DoNotOptimize(_renderer.ReadBack(1, 1)); // waits until everything has been drawn
        return {game, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - before).count()};
    }

private:
    static double ThreadMilliseconds()
    {
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
    }

    static constexpr int kWidth = 1280, kHeight = 800;
    engine::Window _window{{.title = "bench", .width = kWidth, .height = kHeight, .hidden = true}};
    engine::Renderer _renderer;
    engine::DrawList _list;
    ScratchFolder _device;

public:
    Script script{_device, std::cout, {}};
};

/// From the save on the disk to the first whole picture of the home screen.
void LoadIntoHub(benchmark::State& state)
{
    HubInWindow hub("manager");
    for (auto _ : state)
    {
        UnattendedPlay::LoadGame();
        ChangeScene::GoToScene(SceneID::Hub);
        for (int frame = 0; frame < 3; ++frame)
            hub.Frame();
    }
}

/// Every frame in which the strip is up, for a user who lets nothing detain him. The label names the dearest ones;
/// those in which the game is saved, behind a notice that stands still, are counted apart.
void DaysPassInHub(benchmark::State& state, const char* career, int days)
{
    HubInWindow hub(career);
    ChangeScene::GoToScene(SceneID::Hub);
    for (int frame = 0; frame < 30; ++frame)
        hub.Frame();
    const Date last = DateManager::gameDate.AddDays(days);
    std::multimap<double, std::string, std::greater<>> game;
    std::multiset<double> drawing;
    for (auto _ : state)
        while (DateManager::gameDate < last)
        {
            if (!CalendarDisplay::_isActive)
            {
                MailManager::ClearMail(false);
                GameController::Instance()->matchDay = false;
                if (Fixture* match = GameController::Instance()->GetTodaysFixture(); match && !match->_played)
                    MatchEngine().QuickSimFixture(match, false, false, false);
                Show::CalendarDisplay();
            }
            const std::string day = DateManager::gameDate.ToText();
            const std::string lastSave = User().lastSaveDate;
            const HubInWindow::Cost cost = hub.Frame();
            if (User().lastSaveDate == lastSave)
                game.emplace(cost.game, day);
            else
                state.counters["saving_ms"] = std::max<double>(state.counters["saving_ms"], cost.game);
            if (cost.drawing)
                drawing.insert(*cost.drawing);
        }
    std::string dearest;
    for (const auto& [milliseconds, day] : game | std::views::take(8))
        dearest += fmt::format(" {} {:.0f}", day, milliseconds);
    state.SetLabel(dearest);
    state.counters["game_median_ms"] = std::next(game.begin(), std::ssize(game) / 2)->first;
    state.counters["drawing_median_ms"] = *std::next(drawing.begin(), std::ssize(drawing) / 2);
    state.counters["drawing_least_ms"] = *drawing.begin();
    state.counters["over_50_ms"] = static_cast<double>(std::distance(game.begin(), game.lower_bound(50)));
}
}

BENCHMARK(LoadIntoHub)->Iterations(3)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DaysPassInHub, autumn, "chairman", 14)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DaysPassInHub, new_season, "chairman 2027-05-27", 40)->Iterations(1)->Unit(benchmark::kMillisecond);
