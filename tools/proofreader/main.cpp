#include "engine/storage/files.h"
#include "engine/text/proofreader.h"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

using engine::Files;
using engine::Proofreader;

static Proofreader::Texts Read(const std::string& folder)
{
    Proofreader::Texts texts;
    for (const Files::Path& file : Files::List(folder))
        texts.merge(nlohmann::json::parse(Files::ReadText(file)).get<Proofreader::Texts>());
    return texts;
}

/// proofreader FOLDER CODE: prints a key, a tab and what is wrong with its text, a line for each. tools/terms runs it.
int main(int count, char** arguments)
try
{
    if (count != 3)
        throw std::invalid_argument("usage: proofreader data/terms CODE");
    const std::string folder = arguments[1], language = arguments[2];
    const Proofreader::Texts translation = Read(folder + "/" + language), english = Read(folder + "/en-GB");
    const Proofreader proofreader(language, translation, english);
    for (const auto& [key, text] : translation)
    {
        const std::vector<std::string> faults = proofreader.FaultsOf(key);
        for (const std::string& fault : faults)
            fmt::print("{}\t{}\n", key, fault);
        if (faults.empty() && key.find('@') == key.npos)
            for (const std::string& place : proofreader.MissingPlaces(key))
                fmt::print("{}\tleaves out {}\n", key, place);
    }
    return 0;
}
catch (const std::exception& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
