/*
 * Feeds commands to one Script, from a file whose includes are unfolded into a flat list, or from
 * the standard input, and remembers whether one has failed. For a restart it saves how far it has
 * come in the device's folder and replaces the process with a new one. That one finds the resume
 * option, reads the progress back and goes on with the next line.
 */
#include "app/tools/drive.h"

#include "app/tools/sight.h"
#include "engine/scene/screen.h"
#include "engine/storage/scratch_folder.h"
#include "engine/storage/settings.h"

#include <cstring>
#include <iostream>
#include <nlohmann/json.hpp>
#include <sstream>

using engine::Files;
using engine::ScratchFolder;

// Only the members named here outlast a restart, so a new one in Memory has to be added to this
// list too.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Script::Memory, seed, role, colours, remembered, typed, expectedErrors, flaws,
                                   hasService)

namespace
{
struct ScriptLine
{
    std::string words, place;
};

/// Empty for a blank line and for a remark.
std::string CommandIn(const std::string& line)
{
    // "  tap #4 " gives "tap #4": a # begins a remark only as the first character that isn't
    // blank.
    const std::size_t first = line.find_first_not_of(" \t\r");
    return first == line.npos || line[first] == '#' ? ""
                                                    : line.substr(first, line.find_last_not_of(" \t\r") + 1 - first);
}

void ReadScript(const Files::Path& file, std::vector<ScriptLine>& lines, int depth = 0)
{
    constexpr std::string_view kInclude = "include ";
    constexpr int kDeepest = 8;
    // There is no check for circles, only for depth: a file that includes itself is stopped at the
    // ninth level below the first.
    if (depth > kDeepest)
        throw std::invalid_argument(file.string() + " includes itself");
    std::istringstream text(Files::ReadText(file));
    int number = 0;
    for (std::string line; std::getline(text, line);)
    {
        ++number;
        // The path is relative to the including file. Included lines land in the list at this very
        // spot, each with the file and line number it came from.
        if (const std::string words = CommandIn(line); words.starts_with(kInclude))
            ReadScript(file.parent_path() / words.substr(kInclude.size()), lines, depth + 1);
        else if (!words.empty())
            lines.push_back({words, fmt::format("{}:{}", file.string(), number)});
    }
}

/// How far the script had come when the program was started anew.
struct Progress
{
    // Counts lines of the unfolded list, with the restart itself among them.
    std::size_t linesDone = 0;
    bool wasFaultless = true;
    int width = 0, height = 0;
    Script::Memory memory;
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Progress, linesDone, wasFaultless, width, height, memory)

Files::Path ProgressFile(const ScratchFolder& device) { return device.Path() / "script.json"; }

// Nothing of the game's memory is left afterwards, which is what a road through saving and loading has to prove.
[[noreturn]] void StartAnew(const ScratchFolder& device, const Progress& progress, std::vector<std::string> arguments)
{
    engine::Settings::Save();
    Files::CreateFolder(device.Path());
    Files::Replace(ProgressFile(device), nlohmann::json(progress).dump());
    // The arguments are handed on at each restart, and without this test they would grow by one
    // each time. The list mustn't be empty.
    if (arguments.back() != "--resume")
        arguments.push_back("--resume");
    // The pointers lead into the strings of arguments, so they are collected after the last
    // push_back. execv needs the null at the end.
    std::vector<char*> pointers;
    for (std::string& argument : arguments)
        pointers.push_back(argument.data());
    pointers.push_back(nullptr);
    // Output still in the buffer would vanish with the old process.
    std::cout.flush();
    // Returns only when it fails, so what follows is the error path.
    execv("/proc/self/exe", pointers.data());
    throw std::runtime_error(fmt::format("The game can't be started anew: {}", std::strerror(errno)));
}

std::optional<ScriptLine> NextTyped()
{
    for (std::string line; std::getline(std::cin, line);)
        if (const std::string words = CommandIn(line); !words.empty())
            return ScriptLine{words, ""};
    return std::nullopt;
}
}

bool Drive(const Options& options, const std::vector<std::string>& firstLines, Script::Memory memory)
{
    const bool isTyped = options.drive == "-", resumes = options.resume;
    std::vector<ScriptLine> lines;
    if (isTyped)
        std::setvbuf(stdin, nullptr, _IONBF, 0); // what is read ahead would be lost in a restart
    else
        ReadScript(options.drive, lines);

    const ScratchFolder device = options.keep.empty() ? ScratchFolder(resumes) : ScratchFolder(options.keep);
    Progress progress{.memory = std::move(memory)};
    if (resumes)
    {
        // Replaces the memory that the caller passed in. The script is made afterwards, from what
        // is restored here.
        progress = nlohmann::json::parse(Files::ReadText(ProgressFile(device)));
        engine::Screen::SetSize(progress.width, progress.height, engine::Screen::Scale());
    }
    Script script(device, std::cout, progress.memory);
    if (resumes && !script.Answer("wait 0"))
        return false;
    // They were already played before the restart and mustn't be repeated.
    if (!resumes)
        std::ranges::for_each(firstLines, [&](const std::string& line) { script.Do(line); });

    const auto next = [&]() -> std::optional<ScriptLine> {
        if (isTyped)
            return NextTyped();
        // The count goes up before the line is played. A restart thus saves a position behind
        // itself; otherwise the new process would meet the same restart again, without end.
        return progress.linesDone < lines.size() ? std::optional(lines[progress.linesDone++]) : std::nullopt;
    };
    while (const std::optional<ScriptLine> line = next())
    {
        if (!isTyped)
            std::cout << "> " << line->words << "\n";
        if (line->words == "restart")
            StartAnew(device,
                      {progress.linesDone, progress.wasFaultless, engine::Screen::Width(), engine::Screen::Height(),
                       script.GetMemory()},
                      options.asGiven);
        if (script.Answer(line->words))
            continue;
        // One failure makes the final result false, even if later typed lines succeed.
        progress.wasFaultless = false;
        if (isTyped)
            continue;
        std::cerr << "The script stopped at " << line->place << ", with this on the screen:\n" << Sight().Describe();
        break;
    }
    return progress.wasFaultless;
}
