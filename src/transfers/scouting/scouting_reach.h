#pragma once

#include "world/records/country.h"

#include <vector>

/// The countries and regions that the user's scouts know, his own country first; `Country::Count` among them stands for
/// the whole world. Empty when nothing limits them.
std::vector<Country> GetAvailableRegions();
std::vector<Country> GetNeighbouringCountries(Country forCountry);
