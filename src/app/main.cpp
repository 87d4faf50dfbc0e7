#include "app/game_window.h"
#include "app/screens.h"
#include "engine/core/data_folder_lock.h"
#include "engine/core/device.h"
#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/display/window.h"
#include "engine/text/terms.h"
#include "seasons/season_report.h"
#include "ui/panels/catalogue.h"
#include "world/persistence/data_manager.h"

#include <CLI/CLI.hpp>
#include <charconv>
#include <fmt/ranges.h>
#include <random>

using engine::Files;

namespace
{
struct Options
{
    std::string dataFolder, language;
    std::uint64_t seed = std::random_device()();
    std::string screen, shot;
    int width = 800, height = 360;
    float scale = 1;
    int seasons = 0;
    std::string report;
    std::optional<UserRole> role;
};

const std::map<std::string, UserRole> kRoles = {{"director", UserRole::Director},
                                                {"chairman", UserRole::Chairman},
                                                {"manager", UserRole::Manager},
                                                {"coach", UserRole::Coach}};

/// The whole text as a number within its limits, or none.
template <class Number>
std::optional<Number> NumberWithin(std::string_view text, Number least, Number most)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isGood = error == std::errc() && end == text.data() + text.size() && number >= least && number <= most;
    return isGood ? std::optional(number) : std::nullopt;
}

template <class Number>
CLI::Validator Within(Number least, Number most)
{
    const auto complain = [=](const std::string& text) {
        return NumberWithin(text, least, most) ? std::string()
                                               : fmt::format("wants a number from {} to {}", least, most);
    };
    return {complain, ""};
}

void ReadSize(std::string_view text, Options& options)
{
    constexpr int kLargest = 8192;
    const std::size_t x = text.find('x');
    const auto width = NumberWithin(text.substr(0, x), 1, kLargest);
    const auto height = x == text.npos ? std::nullopt : NumberWithin(text.substr(x + 1), 1, kLargest);
    if (!width || !height)
        throw CLI::ValidationError("--size", fmt::format("wants width and height up to {}, such as 800x360", kLargest));
    options.width = *width;
    options.height = *height;
}

void Describe(CLI::App& app, Options& options)
{
    app.set_version_flag("--version", "Corvallen " + engine::Device::GameVersion());
    app.add_option("--data", options.dataFolder, "Keep settings, saves and logs in this folder")->type_name("DIR");
    app.add_option("--language", options.language, "en-GB, de-DE, ru, zh-CN ...")->type_name("CODE");
    app.add_option("--seed", options.seed, "The same seed gives the same game")
        ->type_name("S")
        ->check(Within<std::uint64_t>(0, UINT64_MAX));

    auto* screen = app.add_option("--screen", options.screen, "Show this screen alone")->type_name("NAME");
    app.add_option_function<std::string>(
           "--size", [&](const std::string& text) { ReadSize(text, options); },
           "Size of the picture in pixels, 800x360 unless given")
        ->type_name("WxH");
    app.add_option("--scale", options.scale, "Pixels to one unit of the layouts, 1 unless given")
        ->type_name("F")
        ->check(Within(0.5f, 8.0f));
    app.add_option("--shot", options.shot, "Write a picture of the screen; needs no display")
        ->type_name("FILE.png")
        ->needs(screen);

    auto* seasons = app.add_option("--seasons", options.seasons, "Play so many seasons without a window")
                        ->type_name("N")
                        ->check(Within(1, 1000))
                        ->excludes(screen);
    app.add_option("--report", options.report, "Write what happened in them")->type_name("FILE.json")->needs(seasons);
    app.add_option("--role", options.role,
                   "Play them as director, chairman, manager or coach; without a club if not given")
        ->type_name("ROLE")
        ->transform(CLI::CheckedTransformer(kRoles, CLI::ignore_case).description(""))
        ->needs(seasons);
}

/// What can be known to fail is refused now, not after an hour of seasons.
void Check(const Options& options)
{
    const auto languages = engine::Terms::Languages();
    if (!options.language.empty() && std::ranges::find(languages, options.language) == languages.end())
        throw std::invalid_argument(
            fmt::format("The game doesn't speak \"{}\". It knows {}", options.language, fmt::join(languages, ", ")));
    if (!options.screen.empty())
    {
        Catalogue::Gather();
        Screens::Find(options.screen);
    }
    if (!options.screen.empty() && options.shot.empty() && !engine::Window::HasDisplay())
        throw std::invalid_argument(
            "There is no display here to show the screen on. Add --shot FILE.png for a picture");
    for (const std::string& file : {options.shot, options.report})
        if (!file.empty())
            Files::CheckWritable(file);
}

void Begin(const Options& options)
{
    Files::CreateFolder(Files::LogFolder());
    engine::Log::OpenFile(Files::LogFolder() / "corvallen.log");
    DataManager::languageOfThisRun = options.language;
    engine::Terms::SetLanguage(options.language);
    engine::Random::Seed(options.seed);
}

/// Only a game that is really played touches the player's saves and settings; the tools work in a scratch folder.
void PlayCareer(const Options& options)
{
    const engine::DataFolderLock lock;
    Begin(options);
    PlayInWindow("");
}

bool Run(const Options& options)
{
    engine::Log::QuietConsole(engine::Log::Level::Warning);
    if (!options.dataFolder.empty())
        Files::UseDataFolder(options.dataFolder);
    Check(options);

    if (options.screen.empty() && options.seasons == 0 && engine::Window::HasDisplay())
    {
        PlayCareer(options);
        return true;
    }
    Begin(options);
    if (!options.shot.empty())
        TakePicture(options.screen, options.width, options.height, options.scale, options.shot);
    else if (!options.screen.empty())
        PlayInWindow(options.screen);
    else
    {
        if (options.seasons == 0)
            fmt::print("There is no display here, so a season is played without a window.\n");
        return PlaySeasons(std::max(options.seasons, 1), options.seed, options.report, options.role);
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
        return Run(options) && engine::Log::ErrorCount() == 0 ? 0 : 1;
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("{}", error.what());
        return 1;
    }
}
