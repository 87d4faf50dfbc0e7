#pragma once

#include "engine/core/json.h"
#include "world/of_career.h"

/// Each save's list of what a career remembers outside the records: a line for each variable, its name and its JSON.
class CareerFile
{
public:
    static constexpr const char* kFileName = "Career.txt";
    /// Older games kept some in files of their own, under the same names.
    static constexpr const char* kOldFiles[] = {"PointsAdjustments.txt", "ExtraCosts.txt", "Upgrades.txt"};

    static void Add(const char* name, std::function<std::string()> write, std::function<void(const std::string&)> read);
    static bool Save();
    /// What a save lacks keeps the value with which careers start.
    static void Load();
};

/// With a name it is in every save by itself, and a loaded career goes on with it. It stands in a .cpp file:
///
///     unsigned& JobManager::s_latestJob = OfCareer("latestJob", 0u);
template <std::copyable T>
T& OfCareer(const char* name, T first = T())
{
    T& variable = OfCareer(first);
    CareerFile::Add(
        name, [&variable] { return engine::ToJson(variable); },
        [&variable, first = std::move(first)](const std::string& text) {
            variable = first;
            engine::FromJson(text, variable);
        });
    return variable;
}
