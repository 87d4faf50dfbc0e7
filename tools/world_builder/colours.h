#pragma once

#include <map>
#include <set>
#include <string>

class Club;

/// Gives clubs their colours. Two clubs of a town never wear the same shirt colour.
class Wardrobe
{
public:
    void Dress(Club& club, const std::string& town);

private:
    std::map<std::string, std::set<std::string>> _wornInTown;
};
