// Writes every ground, by day and by night, below the folder that it is given.
#include "tools/models/grounds/site.h"

#include <future>
#include <iostream>

static void WriteStadium(int stadium, const std::filesystem::path& folder)
{
    // The limit itself is included, so a stadium whose maximum is 3 gets four levels, each by day
    // and by night: eight files.
    for (int level = 0; level <= GroundScene::maxLevelsPerStadiumFoVisual[stadium]; ++level)
        for (const bool night : {false, true})
        {
            const GroundScene scene(stadium, level, night);
            grounds::MakeGround(scene).Save(folder / (scene.ModelName() + ".glb"));
        }
}

int main(int count, char** arguments)
{
    try
    {
        if (count != 2)
            throw std::runtime_error("Usage: grounds_maker FOLDER");
        std::vector<std::future<void>> stadiums;
        for (int stadium = 0; stadium < GroundScene::kStadiums; ++stadium)
            stadiums.push_back(std::async(std::launch::async, WriteStadium, stadium, arguments[1]));
        // get() rethrows what a thread threw. The other futures then wait for their threads as the
        // vector is destroyed, so the message appears only once all have ended.
        for (std::future<void>& stadium : stadiums)
            stadium.get();
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
