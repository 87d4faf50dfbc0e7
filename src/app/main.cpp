#include "app/game_window.h"
#include "engine/core/device.h"
#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/display/window.h"
#include "engine/text/terms.h"
#include "seasons/season_report.h"

#include <CLI/CLI.hpp>
#include <random>

using engine::Files;

namespace
{
struct Options
{
    std::string dataFolder, language;
    std::uint64_t seed = std::random_device()();
    std::string screen, size = "800x360", shot;
    float scale = 1;
    int seasons = 0;
    std::string report;
    std::optional<UserRole> role;
};

const std::map<std::string, UserRole> kRoles = {{"director", UserRole::Director},
                                                {"chairman", UserRole::Chairman},
                                                {"manager", UserRole::Manager},
                                                {"coach", UserRole::Coach}};

void Describe(CLI::App& app, Options& options)
{
    app.set_version_flag("--version", "Corvallen " + engine::Device::GameVersion());
    app.add_option("--data", options.dataFolder, "Keep settings, saves and logs in this folder")->type_name("DIR");
    app.add_option("--language", options.language, "en-GB, de-DE, ru, zh-CN ...")->type_name("CODE");
    app.add_option("--seed", options.seed, "The same seed gives the same game")->type_name("S");

    auto* screen = app.add_option("--screen", options.screen, "Show this screen alone")->type_name("NAME");
    app.add_option("--size", options.size, "Size of the picture in pixels, 800x360 unless given")->type_name("WxH");
    app.add_option("--scale", options.scale, "Pixels to one unit of the layouts, 1 unless given")
        ->type_name("F")
        ->check(CLI::Range(0.5f, 8.0f).description(""));
    app.add_option("--shot", options.shot, "Write a picture of the screen; needs no display")
        ->type_name("FILE.png")
        ->needs(screen);

    auto* seasons = app.add_option("--seasons", options.seasons, "Play so many seasons without a window")
                        ->type_name("N")
                        ->check(CLI::Range(1, 1000).description(""));
    app.add_option("--report", options.report, "Write what happened in them")->type_name("FILE.json")->needs(seasons);
    app.add_option("--role", options.role,
                   "Play them as director, chairman, manager or coach; without a club if not given")
        ->type_name("ROLE")
        ->transform(CLI::CheckedTransformer(kRoles, CLI::ignore_case).description(""))
        ->needs(seasons);
}

void TakeShot(const Options& options)
{
    constexpr int kLargest = 8192;
    int width = 0, height = 0;
    char rest = 0;
    if (std::sscanf(options.size.c_str(), "%dx%d%c", &width, &height, &rest) != 2 || width < 1 || height < 1 ||
        width > kLargest || height > kLargest)
        throw std::invalid_argument("--size wants width and height in pixels, such as 800x360");
    TakePicture(options.screen, width, height, options.scale, options.shot);
}

bool Run(const Options& options)
{
    if (!options.dataFolder.empty())
        Files::UseDataFolder(options.dataFolder);
    Files::CreateFolder(Files::LogFolder());
    engine::Log::QuietConsole(engine::Log::Level::Warning);
    engine::Log::OpenFile(Files::LogFolder() / "corvallen.log");
    if (!options.language.empty() && !engine::Terms::SetLanguage(options.language))
        throw std::invalid_argument("The game doesn't speak \"" + options.language + "\"");
    engine::Random::Seed(options.seed);

    if (!options.shot.empty())
        TakeShot(options);
    else if (options.seasons > 0)
        return PlaySeasons(options.seasons, options.seed, options.report, options.role);
    else if (engine::Window::HasDisplay())
        PlayInWindow(options.screen);
    else
    {
        fmt::print("There is no display here, so a season is played without a window.\n");
        return PlaySeasons(1, options.seed, options.report, options.role);
    }
    return true;
}
}

int main(int count, char** arguments)
{
    CLI::App app("Corvallen: run a football club.");
    Options options;
    Describe(app, options);
    CLI11_PARSE(app, count, arguments);
    try
    {
        return Run(options) ? 0 : 1;
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("{}", error.what());
        return 1;
    }
}
