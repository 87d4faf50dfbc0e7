/*
 * Turns each .txt file of a folder into a People and deals out names from them. A file's text is
 * split into sections, its entries are converted, and the whole is checked before the book takes
 * it in. Every complaint goes through Refuse, which throws, so a finished NameBook holds nothing
 * but files that passed. A nation leads to an index that is valid for the peoples and for their
 * decks of surnames alike.
 */
#include "names.h"

#include "engine/core/enum_names.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>
#include <sstream>
#include <stdexcept>

namespace
{
constexpr std::size_t kFewestSurnames = 50;

std::string Trim(const std::string& text)
{
    // The \r is there for files with Windows line ends, because getline cuts at \n and leaves it.
    // Text of nothing but blanks becomes empty.
    const auto first = text.find_first_not_of(" \t\r");
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

// As it never returns, callers can go on below it as if the check had passed; ReadNation, for one,
// reads its optional right after.
[[noreturn]] void Refuse(const std::string& file, const std::string& reason)
{
    throw std::runtime_error(fmt::format("{}: {}. docs/names.md tells how names are written.", file, reason));
}

using Sections = std::map<std::string, std::vector<std::string>>;

Sections ReadSections(const std::string& file, const std::string& text)
{
    // These keys are the full list of sections allowed. A new section has to be added here, or its
    // heading is refused.
    Sections sections{{"nations", {}}, {"initials", {}}, {"surnames", {}},
                      {"towns", {}},   {"clubs", {}},    {"grounds", {}}};
    // Null until the first heading. Later it points into the map, which gets no new keys during
    // the loop.
    std::vector<std::string>* section = nullptr;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);)
    {
        line = Trim(line);
        // A comment takes a whole line; a # behind a name becomes part of that name.
        if (line.starts_with('#'))
            continue;
        if (line.starts_with('['))
        {
            // For "[towns]" the bracket is found at 6, so five letters are taken. A heading that
            // comes again adds to its section instead of starting it afresh.
            const auto found = sections.find(line.substr(1, line.find(']') - 1));
            if (found == sections.end())
                Refuse(file, "nobody knows the section " + line);
            section = &found->second;
            continue;
        }
        std::istringstream entries(line);
        for (std::string entry; std::getline(entries, entry, ',');)
        {
            entry = Trim(entry);
            // Lets blank lines and a comma at the end of a line pass, even before the first
            // section.
            if (entry.empty())
                continue;
            if (!section)
                Refuse(file, '"' + entry + "\" stands before the first section");
            section->push_back(entry);
        }
    }
    return sections;
}

Country ReadNation(const std::string& file, const std::string& name)
{
    const auto nation = engine::FromName<Country>(name);
    // Multiples of 100 and Count are no nations to be named. Among them is 0, the value of
    // Country(), which nations.cpp takes for a player without a nation yet.
    if (!nation || static_cast<int>(*nation) % 100 == 0 || *nation == Country::Count)
        Refuse(file, "there is no nation \"" + name + '"');
    return *nation;
}

/// "Norhallow 3" is a town with three clubs.
People::Town ReadTown(const std::string& entry, int north)
{
    const auto space = entry.rfind(' ');
    const std::string last = space == std::string::npos ? "" : entry.substr(space + 1);
    // Just a single digit from 1 to 9 behind the last space is a number of clubs. "Norhallow 12"
    // stays a town of that name with one club.
    if (last.size() == 1 && last[0] >= '1' && last[0] <= '9')
        return {Trim(entry.substr(0, space)), last[0] - '0', north};
    return {entry, 1, north};
}

// A surname written twice would be dealt twice in one round and break the promise of NamePerson.
void CheckNoDoubles(const std::string& file, const std::vector<std::string>& names)
{
    std::set<std::string> seen;
    for (const std::string& name : names)
        if (!seen.insert(name).second)
            Refuse(file, '"' + name + "\" stands there twice");
}

void Check(const People& people)
{
    if (people.nations.empty())
        Refuse(people.file, "the section [nations] is empty");
    // Tested for emptiness apart, because all_of is true for an empty string and NamePerson has to
    // draw a letter from it.
    if (people.initials.empty() || !std::ranges::all_of(people.initials, [](char c) { return c >= 'A' && c <= 'Z'; }))
        Refuse(people.file, "the initials have to be letters from A to Z");
    if (people.surnames.size() < kFewestSurnames)
        Refuse(people.file,
               fmt::format("{} surnames are too few, it takes {}", people.surnames.size(), kFewestSurnames));
    CheckNoDoubles(people.file, people.surnames);
    const auto holdsTown = [](const std::string& pattern) { return pattern.find("{}") != std::string::npos; };
    // With no grounds at all none_of is true as well, so this also refuses towns without any
    // grounds. A file without towns needs neither clubs nor grounds.
    if (!people.towns.empty() && (people.clubs.empty() || std::ranges::none_of(people.grounds, holdsTown)))
        Refuse(people.file, "where there are towns, there have to be clubs, and a ground with {} for the town's name");
}

People ReadPeople(const engine::Files::Path& path)
{
    People people;
    people.file = path.filename().string();
    Sections sections = ReadSections(people.file, engine::Files::ReadText(path));
    for (const std::string& name : sections["nations"])
        people.nations.push_back(ReadNation(people.file, name));
    // Joined into one string, so "A, B" and "AB" mean the same.
    for (const std::string& letters : sections["initials"])
        people.initials += letters;
    people.surnames = sections["surnames"];
    for (const std::string& entry : sections["towns"])
        people.towns.push_back(ReadTown(entry, static_cast<int>(people.towns.size())));
    people.clubs = sections["clubs"];
    people.grounds = sections["grounds"];
    Check(people);
    return people;
}
}

NameBook::NameBook(const engine::Files::Path& folder)
{
    for (const auto& path : engine::Files::List(folder))
    {
        if (path.extension() != ".txt")
            continue;
        _peoples.push_back(ReadPeople(path));
        // A nation belongs to one file. Naming it twice within the same file is refused too.
        for (const Country nation : _peoples.back().nations)
            if (!_byNation.emplace(nation, _peoples.size() - 1).second)
                Refuse(_peoples.back().file, engine::NameOf(nation) + " has its names in another file already");
    }
    // Made in the order of _peoples, so that an index from _byNation fits both vectors.
    for (const People& people : _peoples)
        _surnames.emplace_back(people.surnames);
}

const People& NameBook::Of(Country nation) const
{
    const auto found = _byNation.find(nation);
    if (found == _byNation.end())
        throw std::runtime_error("No file in data/names has the nation " + engine::NameOf(nation));
    return _peoples[found->second];
}

std::vector<Country> NameBook::Nations() const
{
    // Comes out in the order of the enum, whatever order the files were read in.
    std::vector<Country> nations;
    for (const auto& [nation, at] : _byNation)
        nations.push_back(nation);
    return nations;
}

std::string NameBook::NamePerson(Country nation)
{
    // Throws for a nation without a file, so the lookup of the deck below always finds its entry.
    const People& people = Of(nation);
    const char initial = people.initials[engine::Random::Below(0, static_cast<int>(people.initials.size()))];
    return std::string(1, initial) + '.' + _surnames[_byNation.at(nation)].Deal();
}
