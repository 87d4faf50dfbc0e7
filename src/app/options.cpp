#include "app/options.h"

#include "app/tools/careers.h"
#include "app/tools/script.h"
#include "engine/core/color.h"
#include "engine/device/device.h"
#include "engine/display/window.h"
#include "engine/text/terms.h"

#include <CLI/CLI.hpp>
#include <charconv>
#include <fmt/ranges.h>

namespace
{
template <class Number>
CLI::Validator Within(Number least, Number most)
{
    const auto complain = [=](const std::string& text) {
        Number number{};
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        const bool isGood =
            error == std::errc() && end == text.data() + text.size() && number >= least && number <= most;
        return isGood ? std::string() : fmt::format("wants a number from {} to {}", least, most);
    };
    return {complain, ""};
}

CLI::Validator IsColour()
{
    const auto complain = [](const std::string& text) {
        return engine::Color::IsHex(text) ? std::string() : "wants six digits such as C8102E for each colour";
    };
    return {complain, ""};
}

void ReadSize(std::string_view text, Options& options)
{
    const auto size = Script::SizeWritten(text);
    if (!size)
        throw CLI::ValidationError("--size", "wants width and height up to 8192, such as 800x360");
    options.width = size->x;
    options.height = size->y;
}

void DescribeOptions(CLI::App& app, Options& options)
{
    app.set_version_flag("--version", "Corvallen " + engine::Device::GameVersion());
    app.add_option("--data", options.dataFolder, "Keep settings, saves and logs in this folder")->type_name("DIR");
    app.add_option("--language", options.language, "en-GB, de-DE, ru, zh-CN ...; long is English made 40 % longer")
        ->type_name("CODE");
    app.add_option("--seed", options.seed, "The same seed gives the same game")
        ->type_name("S")
        ->check(Within<std::uint64_t>(0, UINT64_MAX));

    auto* screen = app.add_option("--screen", options.screen, "Show a screen; A,B or an area or all for several")
                       ->type_name("NAME");
    auto* shot = app.add_option("--shot", options.shot,
                                "Write a picture of it, or into a folder pictures at three sizes; needs no display")
                     ->type_name("FILE.png|DIR")
                     ->needs(screen);
    auto* inspect =
        app.add_flag("--inspect", options.inspect, "Only look for flaws, at three sizes, with longer texts too")
            ->needs(screen)
            ->excludes(shot);
    app.add_flag("--list", options.list, "List the screens");
    auto* drive = app.add_option("--drive", options.drive, "Play a script; - answers line by line")
                      ->type_name("FILE")
                      ->excludes(shot, inspect);
    app.add_option("--keep", options.keep, "The script finds its saves in this folder, and leaves them there")
        ->type_name("DIR")
        ->needs(drive);
    app.add_flag("--resume", options.resume)->needs(drive)->group("");
    auto* wander = app.add_option("--wander", options.wander, "Press, drag and type at random until something is wrong")
                       ->type_name("STEPS")
                       ->check(Within(1, 100'000'000))
                       ->excludes(shot, inspect, drive);
    app.add_option_function<std::string>(
           "--size", [&](const std::string& text) { ReadSize(text, options); },
           "Size of their screen in pixels, 800x360 unless given")
        ->type_name("WxH");
    app.add_option("--scale", options.scale, "Pixels to one unit of the layouts, 1 unless given")
        ->type_name("F")
        ->check(Within(0.5f, 8.0f));
    app.add_option("--colours", options.colours, "The user's club wears these, such as C8102E,FFFFFF")
        ->type_name("FIRST,SECOND")
        ->delimiter(',')
        ->expected(2)
        ->check(IsColour());
    app.add_flag("--fresh", options.fresh, "Play the careers behind them anew, by the rules as they are now");

    auto* seasons = app.add_option("--seasons", options.seasons, "Play so many seasons without a window")
                        ->type_name("N")
                        ->check(Within(1, 1000))
                        ->excludes(screen, drive, wander);
    app.add_option_function<std::string>(
           "--service", [&](const std::string& address) { options.service = address == "local" ? "" : address; },
           "From now on keep accounts and backups at this address; local is this computer")
        ->type_name("https://...|local")
        ->excludes(screen, drive, wander, seasons);
    app.add_option("--report", options.report, "Write what happened in them")->type_name("FILE.json")->needs(seasons);
    app.add_flag("--reload", options.reload, "Save and load in each month of them")->needs(seasons);
    app.add_option("--role", options.role,
                   "The user's job in all of these: director, chairman, manager, coach or jobless")
        ->type_name("ROLE")
        ->transform(
            CLI::IsMember({"director", "chairman", "manager", "coach", "jobless"}, CLI::ignore_case).description(""));
}
}

std::optional<Options> Options::Read(int count, char** arguments, int& status)
{
    CLI::App app("Corvallen: run a football club.");
    Options options;
    options.asGiven.assign(arguments, arguments + count);
    DescribeOptions(app, options);
    try
    {
        app.parse(count, arguments);
        return options;
    }
    catch (const CLI::ParseError& error)
    {
        status = app.exit(error);
        return std::nullopt;
    }
}

void Options::Check() const
{
    const auto languages = engine::Terms::Languages();
    if (!language.empty() && language != "long" && std::ranges::find(languages, language) == languages.end())
        throw std::invalid_argument(
            fmt::format("The game doesn't speak \"{}\". It knows {}", language, fmt::join(languages, ", ")));
    if (!role.empty() && !WantsTool() && seasons == 0)
        throw std::invalid_argument("--role goes with --screen, --drive, --wander or --seasons");
    if (!colours.empty() && !WantsTool())
        throw std::invalid_argument("--colours goes with --screen, --drive or --wander");
    if (!screen.empty())
    {
        const std::vector<Exhibit> exhibits = Exhibit::Named(screen);
        const bool takesSeveral = inspect || (!shot.empty() && !WantsOnePicture());
        if (!takesSeveral && exhibits.front().row != exhibits.back().row)
            throw std::invalid_argument("Several screens need --shot DIR or --inspect");
        if (shot.empty() && !inspect && drive.empty() && wander == 0 && !engine::Window::HasDisplay())
            throw std::invalid_argument(
                "There is no display here to show the screen on. Add --shot FILE.png for a picture");
    }
    if (WantsOnePicture())
        engine::Files::CheckWritable(shot);
    if (!report.empty())
        engine::Files::CheckWritable(report);
}
