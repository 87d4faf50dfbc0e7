// Writes every ground, by day and by night, below the folder that it is given.
#include "tools/models/grounds/site.h"

#include <iostream>

int main(int count, char** arguments)
try
{
    if (count != 2)
        throw std::runtime_error("Usage: grounds_maker FOLDER");
    for (int stadium = 0; stadium < GroundScene::kStadiums; ++stadium)
        for (int level = 0; level <= GroundScene::maxLevelsPerStadiumFoVisual[stadium]; ++level)
            for (const bool night : {false, true})
            {
                const GroundScene scene(stadium, level, night);
                grounds::MakeGround(scene).Save(std::filesystem::path(arguments[1]) / (scene.ModelName() + ".glb"));
            }
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
