/*
 * Collects named variables of a career in one map and turns them into a text file and back. Add
 * registers a name with a pair of functions; Save asks each entry for its text, and Load hands
 * each text to the entry of that name. A variable must be registered before either runs, or it is
 * left out.
 */
#include "world/persistence/career_file.h"

#include "engine/storage/files.h"
#include "world/persistence/data_manager.h"

#include <fmt/format.h>
#include <sstream>

namespace
{
struct Variable
{
    std::function<std::string()> write;
    std::function<void(const std::string&)> read;
};

/// Never destroyed: variables of any file may enter themselves before and after this one.
std::map<std::string, Variable>& All()
{
    static auto& all = *new std::map<std::string, Variable>;
    return all;
}
}

void CareerFile::Add(const char* name, std::function<std::string()> write, std::function<void(const std::string&)> read)
{
    // When the name is taken, try_emplace keeps the first entry and reports false.
    if (!All().try_emplace(name, std::move(write), std::move(read)).second)
        throw std::logic_error(fmt::format("Two variables of a career are called {}", name));
}

bool CareerFile::Save()
{
    std::string text;
    for (const auto& [name, variable] : All())
        text += fmt::format("{} {}\n", name, variable.write());
    return DataManager::Instance()->WriteDataFile(kFileName, text);
}

void CareerFile::Load()
{
    DataManager& data = *DataManager::Instance();
    const auto read = [](const std::string& name, const std::string& text) {
        // A name nobody registered is skipped, so a save with a variable that no longer exists
        // still loads.
        if (const auto variable = All().find(name); variable != All().end())
            variable->second.read(text);
    };
    // These come first, so a line in kFileName wins over them. "Upgrades.txt" is read under the
    // name "Upgrades".
    for (const std::string file : kOldFiles)
        if (engine::Files::Exists(data.GlobalFilePath + file))
            read(file.substr(0, file.find('.')), data.ReadTextFile(file));
    if (!engine::Files::Exists(data.GlobalFilePath + kFileName))
        return;
    std::istringstream lines(data.ReadTextFile(kFileName));
    // The name ends at the first blank and the rest of the line is its text, so names can't hold
    // blanks and the JSON must stay on one line.
    for (std::string name, text; lines >> name && std::getline(lines, text);)
        read(name, text);
}
