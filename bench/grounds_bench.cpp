/*
 * Times the largest stadium in parts: loading it, seating its crowd, drawing one crowd picture,
 * and drawing whole frames from three cameras. In the drawing benchmark the ground and its crowd
 * are made once; each frame then builds a new shot, lets the ground add itself, and hands it to
 * the renderer in a draw list.
 */
#include "engine/display/renderer.h"
#include "engine/display/window.h"
#include "engine/drawing/drawn_pictures.h"
#include "presentation/stadium/crowd_picture.h"
#include "presentation/stadium/stadium_hl.h"

#include <benchmark/benchmark.h>

// The largest ground, sold out and at night, with nobody on the pitch. The arguments are the camera (television, behind
// the goal, the slow look at the main stand), the graphics level and the smoothing. "main" is the drawing thread's
// part.
static void DrawTheGreatBowl(benchmark::State& state)
{
    constexpr int kWidth = 1280, kHeight = 800;
    constexpr struct
    {
        glm::vec3 position, target;
        float fieldOfView;
    } kCameras[] = {
        {{43, 18, 10}, {-4, 0, 40}, 31}, {{-2, 2.3f, 58}, {6, 0.3f, 40}, 70}, {{-38, 1.7f, 0}, {62, 15.7f, 30}, 35}};
    const engine::Window window({.title = "bench", .width = kWidth, .height = kHeight, .hidden = true});
    engine::Renderer renderer;
    CrowdPicture::Register();
    StadiumHL ground({6, 0, true});
    ground.CreateCrowd(1, static_cast<int>(state.range(1)));

    const auto& camera = kCameras[state.range(0)];
    float seconds = 0;
    const auto frame = [&] {
        // Each shot is a thirtieth of a second later than the one before, so whatever depends on
        // the time moves: after three frames seconds stands at about 0.1.
        space::Shot shot{.camera = {.position = camera.position, .fieldOfView = camera.fieldOfView},
                         .smoothing = static_cast<space::Smoothing>(state.range(2)),
                         .seconds = seconds += 1.0f / 30};
        shot.camera.LookAt(camera.target);
        ground.AddTo(shot);
        engine::DrawList list;
        // The shot is moved into the list and is empty afterwards, so it has to be complete by now
        // and is built anew for each frame.
        list.Add(engine::DrawList::View{{{0, 0}, {kWidth, kHeight}}, std::make_shared<space::Shot>(std::move(shot))});
        renderer.Draw(list, kWidth, kHeight, {0, 0, 0});
        // Reading a pixel back waits for the drawing to end; without it the loop would only time
        // the handing over of the work.
        benchmark::DoNotOptimize(renderer.ReadBack(1, 1));
    };
    const auto threadMilliseconds = [] {
        timespec now;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return now.tv_sec * 1e3 + now.tv_nsec / 1e6;
    };
    // The first frame is drawn before the thread's clock is read, so its one-off work isn't in
    // "main".
    frame();
    const double start = threadMilliseconds();
    for (auto _ : state)
        frame();
    // The mean for each frame: 300 ms of this thread over 60 frames give 5.
    state.counters["main"] = (threadMilliseconds() - start) / state.iterations();
    state.counters["draws"] = renderer.BatchCount();
}
BENCHMARK(DrawTheGreatBowl)
    ->ArgsProduct({{0, 1, 2}, {1, 2}, {1}})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

// On a thread of its own in the game.
static void LoadTheGreatBowl(benchmark::State& state)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(StadiumHL({6, 0, true}).Reach());
}
BENCHMARK(LoadTheGreatBowl)->Unit(benchmark::kMillisecond);

static void SeatTheCrowd(benchmark::State& state)
{
    StadiumHL ground({6, 0, true});
    for (auto _ : state)
        ground.CreateCrowd(1, 0);
}
BENCHMARK(SeatTheCrowd)->Unit(benchmark::kMillisecond);

static void DrawACrowdPicture(benchmark::State& state)
{
    CrowdPicture::Register();
    // Described once outside the loop; only the drawing of its pixels is timed.
    const space::Texture texture = CrowdPicture{.density = 1, .cheering = true}.AsTexture();
    for (auto _ : state)
        benchmark::DoNotOptimize(engine::DrawnPictures::Draw(texture.picture, texture.width, texture.height));
}
BENCHMARK(DrawACrowdPicture)->Unit(benchmark::kMillisecond);
