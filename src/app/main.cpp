#include "app/game_window.h"
#include "app/options.h"
#include "app/screens.h"
#include "app/tools/careers.h"
#include "app/tools/run_tool.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/device/share_sheet.h"
#include "engine/display/window.h"
#include "engine/storage/data_folder_lock.h"
#include "engine/storage/files.h"
#include "engine/text/terms.h"
#include "messages/kinds.h"
#include "online/connection/service_connection.h"
#include "seasons/season_report.h"
#include "world/persistence/data_manager.h"

#include <random>

using engine::Files;
using engine::Log;

namespace
{
void Begin(const Options& options)
{
    Files::CreateFolder(Files::LogFolder());
    Log::OpenFile(Files::LogFolder() / "corvallen.log");
    engine::Terms::SetLong(options.language == "long");
    DataManager::languageOfThisRun = engine::Terms::IsLong() ? "en-GB" : options.language;
    engine::Terms::SetLanguage(DataManager::languageOfThisRun);
}

bool Run(const Options& options)
{
    Log::QuietConsole(Log::Level::Warning);
    CheckKinds();
    if (!options.dataFolder.empty())
        Files::UseDataFolder(options.dataFolder);
    const bool hasScreens = options.WantsTool() || (options.seasons == 0 && engine::Window::HasDisplay());
    if (hasScreens)
        Screens::Register();
    options.Check();

    // Only a game that is really played touches the player's saves and settings; the others work in a scratch folder.
    std::optional<engine::DataFolderLock> lock;
    if ((hasScreens && !options.WantsTool()) || options.service)
        lock.emplace();
    if (options.service)
        ServiceConnection::ChooseAddress(*options.service);
    if (!options.list)
        Begin(options);
    if (options.WantsTool())
        return RunTool(options);

    const std::uint64_t seed = options.seed.value_or(std::random_device()());
    engine::Random::Seed(seed);
    if (hasScreens)
    {
        ServiceConnection service(ServiceConnection::ChosenAddress());
        OnlineService::Use(&service);
        if (options.dataFolder.empty())
            engine::ShareSheet::UsePlayersPicturesFolder();
        PlayInWindow();
        return Log::ErrorCount() == 0;
    }
    if (options.seasons == 0)
        fmt::print("There is no display here, so a season is played without a window.\n");
    return PlaySeasons(std::max(options.seasons, 1), seed, options.report, Career::RoleNamed(options.role),
                       options.reload) &&
           Log::ErrorCount() == 0;
}
}

int main(int count, char** arguments)
{
    int status = 0;
    try
    {
        if (const std::optional<Options> options = Options::Read(count, arguments, status))
            status = Run(*options) ? 0 : 1;
    }
    catch (const std::exception& error)
    {
        Log::Error("{}", error.what());
        engine::Window::Tell(error.what());
        status = 1;
    }
    return status;
}
