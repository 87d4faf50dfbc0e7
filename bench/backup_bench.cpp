/*
 * Times one upload of the saved career from its request until CloudDataManager no longer reports
 * that it is uploading, while the stage keeps stepping at sixty frames a second. The game is
 * saved, the connection put to use and the device login answered before the loop, so none of that
 * is counted.
 */
#include "online/cloud_data_manager.h"
#include "online/loopback_service.h"
#include "shipped_world.h"

#include <benchmark/benchmark.h>
#include <thread>

/// From the tap to "backed up", with the real service on the loopback address and sixty frames a second.
static void BackUpCareer(benchmark::State& state)
{
    using Clock = std::chrono::steady_clock;
    const ShippedWorld world;
    DataManager::Instance()->SaveGame();
    const LoopbackService service;
    ServiceConnection connection(service.Address());
    OnlineService::Use(&connection);
    CloudDataManager::DoDeviceLogin([](const Reply<>&) {});
    connection.WaitForAnswers();

    std::chrono::duration<double, std::milli> longestFrame{};
    for (auto _ : state)
    {
        Clock::time_point frame = Clock::now();
        CloudDataManager::UploadSaveFilesToCloud(
            1, [] {}, [&](const std::string& report) { state.SkipWithError(report.c_str()); });
        while (CloudDataManager::IsUploading())
        {
            engine::Stage::Frame(1 / 60.0);
            // The first value also holds the call that starts the upload, because the frame's
            // clock was read before it. The sleep is left out, since the clock is read again after
            // it.
            longestFrame = std::max<decltype(longestFrame)>(longestFrame, Clock::now() - frame);
            std::this_thread::sleep_until(frame + std::chrono::microseconds(16'667));
            frame = Clock::now();
        }
    }
    state.counters["longest frame, ms"] = longestFrame.count();
}
BENCHMARK(BackUpCareer)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
