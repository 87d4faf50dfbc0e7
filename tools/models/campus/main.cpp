/*
 * Writes each plot at each of its levels, then the fittings and the land, as .glb files into the
 * folder given.
 */
#include "tools/models/campus/plots.h"

#include <iostream>

int main(int count, char** arguments)
try
{
    if (count != 2)
        throw std::runtime_error("Usage: campus_maker FOLDER");
    const auto save = [&](const space::Model& model, const std::string& name) {
        model.Save(std::filesystem::path(arguments[1]) / (name + ".glb"));
    };
    // Level 0, before anything is built, is saved too, so a plot with 6 levels gives 7 files.
    for (int target = static_cast<int>(FocusTarget::Facilities); target < campus::kTargets; ++target)
        for (int level = 0; level <= campus::kPlots[target].levels; ++level)
            save(campus::MakePlot(FocusTarget(target), level), campus::ModelName(campus::kPlots[target], level));
    save(campus::MakeFittings(), campus::ModelName("Fittings"));
    save(campus::MakeLand(), campus::ModelName("Land"));
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
