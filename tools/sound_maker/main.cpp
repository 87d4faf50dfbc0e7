#include "recipes.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <iostream>

static bool WriteWav(const std::filesystem::path& file, const Sound& sound)
{
    std::string bytes;
    const auto put = [&](long number, int count) {
        for (int i = 0; i < count; ++i)
            bytes += static_cast<char>(number >> (8 * i) & 255);
    };
    const long size = 2 * std::ssize(sound.samples);
    bytes += "RIFF";
    put(36 + size, 4);
    bytes += "WAVEfmt ";
    put(16, 4);
    put(1, 2); // uncompressed
    put(1, 2); // channels
    put(kRate, 4);
    put(2 * kRate, 4); // bytes a second
    put(2, 2);         // bytes a sample
    put(16, 2);        // bits
    bytes += "data";
    put(size, 4);
    for (const float sample : sound.samples)
        put(std::lround(sample * 32767), 2);
    return static_cast<bool>(std::ofstream(file, std::ios::binary) << bytes << std::flush);
}

int main(int count, char** arguments)
{
    if (count != 2)
    {
        std::cerr << "sound_maker FOLDER writes the game's sounds and music into the folder.\n";
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    for (const Recipe& recipe : Recipes())
        if (const auto file = folder / (recipe.name + std::string(".wav")); !WriteWav(file, recipe.Finished()))
        {
            std::cerr << file << " can't be written.\n";
            return 1;
        }
}
