#pragma once

#include "chance.h"
#include "engine/storage/files.h"
#include "world/records/country.h"

#include <map>
#include <string>
#include <vector>

/// What one file of data/names holds; docs/names.md tells how it is written.
struct People
{
    struct Town
    {
        std::string name;
        int clubs = 1;
        int north = 0; // place in the list: 0 lies farthest north
    };

    std::string file;
    std::vector<Country> nations;
    std::string initials;
    std::vector<std::string> surnames;
    std::vector<Town> towns;
    std::vector<std::string> clubs;
    std::vector<std::string> grounds;
};

/// The names of the world, and who still has which to give.
class NameBook
{
public:
    /// Refuses a damaged file with a sentence that says what to mend.
    explicit NameBook(const engine::Files::Path& folder);

    const People& Of(Country nation) const;
    std::vector<Country> Nations() const;
    /// "J.Harker". Every surname of a people is given once before any is given again.
    std::string NamePerson(Country nation);

private:
    std::vector<People> _peoples;
    std::map<Country, std::size_t> _byNation;
    std::vector<Deck<std::string>> _surnames;
};
