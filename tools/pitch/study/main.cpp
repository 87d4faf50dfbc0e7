// Draws and measures what the pitch does, without the rest of the game.
#include "tools/pitch/study/drawings.h"

#include <CLI/CLI.hpp>
#include <iostream>

// Returns 1 when the measured figures do not hold and 2 after an exception, whose words go to the
// error output, apart from the drawing.
int main(int count, char** words)
try
{
    std::string what, file, only;
    std::vector<int> seeds;
    std::size_t first = 0, most = 100000;
    CLI::App options("Writes a drawing as SVG, or the figures of some highlights, to the standard output.");
    options.add_option("what", what)->required()->check(CLI::IsMember({"strips", "above", "moments", "figures"}));
    options.add_option("highlights", file, "a file that pitch_survey --keep wrote");
    options.add_option("--only", only, "the animations or highlights that have this in their description");
    options.add_option("--seed", seeds, "the highlights with these seeds");
    options.add_option("--first", first, "skips so many");
    options.add_option("--count", most, "takes so many");
    CLI11_PARSE(options, count, words);

    // Sorts out first and counts afterwards: --first 3 --count 2 gives the fourth and fifth of
    // those that match. Both are cut to what is there, so asking for too many is no error.
    const auto choose = [&](auto all, auto isWanted) {
        std::erase_if(all, std::not_fn(isWanted));
        all.erase(all.begin(), all.begin() + std::min(first, all.size()));
        all.resize(std::min(most, all.size()));
        return all;
    };
    // Strips come from the repertoire alone, so this returns before a file of highlights is read.
    if (what == "strips")
    {
        std::cout << study::DrawStrips(
            choose(repertoire::All(), [&](const auto& skill) { return skill.name.find(only) != std::string::npos; }));
        return 0;
    }
    // Without --seed any seed will do.
    const std::vector<Highlight> highlights = choose(study::ReadHighlights(file), [&](const Highlight& highlight) {
        return study::Describe(highlight.touches).find(only) != std::string::npos &&
               (seeds.empty() || std::ranges::count(seeds, highlight.seed));
    });
    if (what == "figures")
        return study::Measure(highlights, std::cout).Holds() ? 0 : 1;
    study::Spectator spectator;
    // Only above and moments are left here, and both drawings take the same arguments.
    std::cout << (what == "above" ? study::DrawFromAbove : study::DrawMoments)(spectator, highlights);
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 2;
}
