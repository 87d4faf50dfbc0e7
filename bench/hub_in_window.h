/*
 * Runs the game's screens in a hidden window for benchmarks and tells what each frame costs. The
 * constructor registers the screens and loads a career; Frame then steps the stage, gathers the
 * draw list and renders it only if it differs from what was last drawn. The two parts are timed by
 * different clocks.
 */
#pragma once

#include "app/screens.h"
#include "app/tools/script.h"
#include "calendar/game_controller.h"
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/scene/stage.h"
#include "engine/storage/scratch_folder.h"
#include "engine/ui/layout/theme.h"

#include <benchmark/benchmark.h>
#include <iostream>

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
    // Undoes what the constructor set: the flag is static and would hold for whatever runs next in
    // this process.
    ~HubInWindow()
    {
        GameController::pauseMessagesWhileNewClubSetUp = false;
        script.LoadCareer("none");
    }

    Cost Frame()
    {
        const double start = ThreadMilliseconds();
        engine::Stage::Frame(1.0 / 60, [&] { Screens::Draw(_list); });
        // Taken before the renderer starts, so it covers the step and the filling of the list, but
        // no drawing.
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
    engine::ScratchFolder _device;

public:
    // Declared below _device, because members are built in this order and the script is handed the
    // folder.
    Script script{_device, std::cout, {}};
};
