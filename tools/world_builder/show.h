#pragma once

#include <string>

class DataManager;

/// For people who want to look at the world: the clubs of a country ("England"), or one club's squad and staff.
std::string Show(const DataManager& world, const std::string& what);
