/*
 * Times the loading and saving of a career, each beside a plain read or write of the same files,
 * which shows how much of the time is the disk's. The benchmarks share one SavedWorld, which
 * starts a career in a temporary folder and saves it once. It deletes the folder when the program
 * ends.
 */
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/scene/stage.h"
#include "engine/storage/settings.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/user/rud_user.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <fstream>

using engine::Files;
using engine::Stage;

namespace
{
/// A new career in the world that ships, in its first slot, on a device of its own.
class SavedWorld
{
public:
    // Made at the first call, which each benchmark makes before its loop. Any of them can
    // therefore run alone, without the setup in its time.
    static SavedWorld& The()
    {
        static SavedWorld world;
        return world;
    }

    DataManager& Data() { return *DataManager::Instance(); }
    // Throws if the first slot holds no save, so it relies on the save made by the constructor.
    std::string Folder() const { return save_slot::Folder(1, save_slot::Newest(1).value()); }

    void Load()
    {
        Data().ResetDataForRestart();
        Data().PostLogin(true, kSaveVersion, 1, 1);
        // Loading goes on from frame to frame, so frames are run here until the data is there or a
        // notice appears. A notice without data becomes the exception.
        while (!Data().DataLoaded && Data().notice.empty())
            Stage::Frame(0);
        if (!Data().DataLoaded)
            throw std::runtime_error(Data().notice);
    }

private:
    SavedWorld()
    {
        engine::Log::QuietConsole(engine::Log::Level::Error);
        // mkdtemp writes the folder's name over the six X, so it needs a string that can be
        // changed.
        std::string name = "/tmp/corvallen-bench-XXXXXX";
        _folder = mkdtemp(name.data());
        Files::UseDataFolder(_folder);
        // Data() goes through DataManager::Instance(), so the manager must be on the stage before
        // Load.
        Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
        Load();
        Data().SaveGame();
    }
    ~SavedWorld()
    {
        // With an error code, a folder that can't be removed doesn't throw, which in a destructor
        // would end the program.
        std::error_code ignored;
        std::filesystem::remove_all(_folder, ignored);
    }

    Files::Path _folder;
};

// The resident memory of the process, which Linux gives in kB: "VmRSS: 204800 kB" becomes 200.
// Without such a line it is 0.
double MemoryMB()
{
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("VmRSS:"))
            return std::atof(line.c_str() + 6) / 1024;
    return 0;
}
}

static void LoadWorld(benchmark::State& state)
{
    SavedWorld& world = SavedWorld::The();
    for (auto _ : state)
        world.Load();
    state.counters["players"] = static_cast<double>(world.Data().Players.size());
    state.counters["matches"] = static_cast<double>(FixtureManager::GetAllFixtures().size());
    state.counters["MB"] = MemoryMB();
}
BENCHMARK(LoadWorld)->Unit(benchmark::kMillisecond);

static void PlainRead(benchmark::State& state)
{
    const std::string folder = SavedWorld::The().Folder();
    for (auto _ : state)
        for (const Files::Path& file : Files::List(folder))
            benchmark::DoNotOptimize(Files::Read(file));
}
BENCHMARK(PlainRead)->Unit(benchmark::kMillisecond);

static void SaveWorld(benchmark::State& state)
{
    SavedWorld& world = SavedWorld::The();
    for (auto _ : state)
        world.Data().SaveGame();
}
// Real time, as waiting for a disk uses hardly any CPU time.
BENCHMARK(SaveWorld)->Unit(benchmark::kMillisecond)->UseRealTime();

static void PlainWriteAndSync(benchmark::State& state)
{
    const std::string saved = SavedWorld::The().Folder();
    std::vector<std::pair<Files::Path, Bytes>> files;
    // Read into memory before the loop, so that only the writing is timed.
    for (const Files::Path& file : Files::List(saved))
        files.emplace_back(file.filename(), Files::Read(file));
    // Lies in the game's own save folder. After the first pass, the same names are written again.
    const Files::Path folder = Files::SaveFolder() / "plain";
    Files::CreateFolder(folder);
    for (auto _ : state)
    {
        for (const auto& [name, bytes] : files)
            Files::Write(folder / name, bytes);
        Files::FolderReachesDisk(folder);
    }
}
BENCHMARK(PlainWriteAndSync)->Unit(benchmark::kMillisecond)->UseRealTime();
