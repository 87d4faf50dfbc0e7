/*
 * Turns the command line's options into one job and returns whether it went well. RunTool first
 * fixes the locale, the window size and the Script::Memory that scripts start from, then picks the
 * first job that the options fit. A wanderer or a single screen gets a scratch folder and a Script
 * of its own here; driving and exhibitions are handed on with the same memory.
 */
#include "app/tools/run_tool.h"

#include "app/game_window.h"
#include "app/options.h"
#include "app/tools/careers.h"
#include "app/tools/checks/wanderer.h"
#include "app/tools/drive.h"
#include "app/tools/exhibition.h"
#include "engine/scene/screen.h"
#include "engine/space/shot.h"
#include "engine/storage/scratch_folder.h"

#include <fmt/ranges.h>
#include <iostream>

namespace
{
/// Where the options want a script or a wanderer to begin, if not at the title.
std::vector<std::string> FirstLines(const Options& options)
{
    // A screen goes before a role, which then only reaches it through Script::Memory.
    if (!options.screen.empty())
        return {"screen " + options.screen};
    if (!options.role.empty())
        return {"career " + options.role};
    return {};
}

bool WanderAbout(const Options& options, const Script::Memory& memory)
{
    const engine::Files::Path file = engine::Files::LogFolder() / fmt::format("wander-{}.road", memory.seed);
    const engine::ScratchFolder device;
    Script script(device, std::cout, memory);
    Wanderer wanderer(script, memory.seed, file);
    const std::string found = wanderer.Wander(FirstLines(options), options.wander);
    if (!found.empty())
    {
        std::string same;
        if (!options.language.empty())
            same += " --language " + options.language;
        // FirstLines passes a role on only when there is no screen; with both, the role would be
        // missing from the repetition.
        if (!options.role.empty() && !options.screen.empty())
            same += " --role " + options.role;
        if (!options.colours.empty())
            same += fmt::format(" --colours {}", fmt::join(options.colours, ","));
        std::cout << fmt::format("error: {}\nThis repeats it: --drive {}{}\n", found, file.string(), same);
    }
    std::cout << wanderer.Summary() << std::endl;
    return found.empty();
}

bool ShowOneScreen(const Options& options, const Script::Memory& memory)
{
    const engine::ScratchFolder device;
    Script script(device, std::cout, memory);
    space::Driver::SetWatched(true);
    // Several may be named, but only the first is shown.
    const Exhibit exhibit = Exhibit::Named(options.screen).front();
    script.LoadCareer(exhibit.CareerFor(memory.role));
    script.Open(exhibit);
    if (options.shot.empty())
        PlayInWindow();
    else
        script.Do("shot " + options.shot);
    script.CheckLog();
    return script.GetMemory().flaws.empty();
}
}

bool RunTool(const Options& options)
{
    if (options.list)
    {
        for (const Exhibit& exhibit : Exhibit::Named("all"))
            std::cout << exhibit.row->area << " " << exhibit.Name() << "\n";
        return true;
    }
    setenv("LC_ALL", "en_GB.UTF-8", 1); // their device is the same wherever they run
    engine::Screen::SetSize(options.width, options.height, options.scale);
    Career::Folder(); // before the logs move into a scratch folder
    // With `resume` nothing is forgotten, even if `fresh` is set as well.
    if (options.fresh && !options.resume)
        Career::ForgetAll();
    Script::Memory memory;
    memory.seed = options.seed.value_or(memory.seed);
    memory.hasService = true;
    if (!options.role.empty())
        memory.role = options.role;
    memory.colours = options.colours;

    // The order is the precedence: with both `drive` and `wander` set, it drives.
    if (!options.drive.empty())
        return Drive(options, FirstLines(options), memory);
    if (options.wander > 0)
        return WanderAbout(options, memory);
    // The pass with long texts is run only when no language has been chosen.
    if (options.inspect)
        return Exhibition::Inspect(Exhibit::Named(options.screen), memory, options.language.empty());
    if (!options.shot.empty() && !options.WantsOnePicture())
        return Exhibition::TakePictures(Exhibit::Named(options.screen), memory, options.shot);
    return ShowOneScreen(options, memory);
}
