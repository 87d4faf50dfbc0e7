#pragma once

#include "world/records/country.h"

#include <string>

/// Where somebody new is from, and what he is called there.
struct Origin
{
    Country nation{};
    std::string surname; // with the dot behind the initial

    /// A surname that they have there stays, any other gives way to a countryman's. Where nobody comes from, neither
    /// does he: he is from anywhere. The first day's players decide, as a world forgets in decades who came from where.
    static Origin Of(Country nation, const std::string& surname = {});
};
