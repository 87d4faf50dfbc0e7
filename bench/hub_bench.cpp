/*
 * Times the home screen in two ways: loading a save until the hub is drawn, and letting the days
 * pass with the calendar strip up. For the second, mail and matches that would hold up the days
 * are cleared away first, and the cost of each frame is sorted into collections from which the
 * medians, the extremes and the label are read.
 */
#include "calendar/game_controller.h"
#include "calendar/unattended_play.h"
#include "hub_in_window.h"
#include "match/match_engine.h"
#include "messages/mail_manager.h"
#include "screens/hub/calendar_display.h"
#include "show/hub.h"
#include "ui/scenes/change_scene.h"
#include "world/date_manager.h"
#include "world/user/rud_user.h"

#include <benchmark/benchmark.h>
#include <ranges>
#include <set>

namespace
{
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
    // Thirty frames let the hub settle before the first one is noted.
    for (int frame = 0; frame < 30; ++frame)
        hub.Frame();
    const Date last = DateManager::gameDate.AddDays(days);
    // Sorted with the dearest frame first, so the label can take its days from the front.
    std::multimap<double, std::string, std::greater<>> game;
    std::multiset<double> drawing;
    for (auto _ : state)
        while (DateManager::gameDate < last)
        {
            // Only when the strip is down: the mail is cleared, an unplayed match of the user is
            // simulated, and the strip is called up again.
            if (!CalendarDisplay::_isActive)
            {
                MailManager::ClearMail(false);
                GameController::Instance()->matchDay = false;
                if (Fixture* match = GameController::Instance()->GetTodaysFixture(); match && !match->_played)
                    MatchEngine().QuickSimFixture(match);
                Show::CalendarDisplay();
            }
            // Day and save date are copied before the frame, which may change both; a different
            // save date afterwards shows that this frame saved the game.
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
    // The middle entry: with 9, 7, 5, 3 and 1 ms it is the one at index 2, so 5.
    state.counters["game_median_ms"] = std::next(game.begin(), std::ssize(game) / 2)->first;
    state.counters["drawing_median_ms"] = *std::next(drawing.begin(), std::ssize(drawing) / 2);
    state.counters["drawing_least_ms"] = *drawing.begin();
    // As the order is descending, lower_bound finds the first frame of 50 ms or less, and the
    // distance counts those above it: 80, 60, 50 and 10 give 2.
    state.counters["over_50_ms"] = static_cast<double>(std::distance(game.begin(), game.lower_bound(50)));
}
}

BENCHMARK(LoadIntoHub)->Iterations(3)->Unit(benchmark::kMillisecond);
// One iteration spans all the days, so the reported time is that of the whole stretch and not of a
// day.
BENCHMARK_CAPTURE(DaysPassInHub, autumn, "chairman", 14)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DaysPassInHub, new_season, "chairman 2027-05-27", 40)->Iterations(1)->Unit(benchmark::kMillisecond);
