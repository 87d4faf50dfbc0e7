/*
 * Reads the command line, has MakeWorld build the world from the name files and the seed, and
 * writes the result to the output folder. While the world is made, a callback prints a summary and
 * whatever --show asks for. The files are written after MakeWorld has returned, so a failure
 * before that leaves an existing folder as it was.
 */
#include "competitions/competition_history_manager.h"
#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "show.h"
#include "world/persistence/data_manager.h"
#include "world/util/world_summary.h"
#include "world_maker.h"

#include <CLI/CLI.hpp>
#include <iostream>

// Makes the game's world: its clubs, players and staff, always the same for the same seed and names.
int main(int count, char** words)
{
    std::string names = "data/names", folder;
    std::uint64_t seed = 1;
    std::vector<std::string> show;
    CLI::App options("Makes the clubs, players and staff of the game's world.");
    options.add_option("--names", names, "the folder with the names")->capture_default_str();
    options.add_option("--out", folder, "the folder that gets the world's files")->required();
    options.add_option("--seed", seed, "another seed, another world")->capture_default_str();
    options.add_option("--show", show,
                       "also prints the clubs of a country (England) or the squad of a club (its name)");
    // The macro returns from main by itself, for --help as well as for a wrong or missing option,
    // so nothing below runs then.
    CLI11_PARSE(options, count, words);

    try
    {
        engine::Log::QuietConsole(engine::Log::Level::Error);
        DataManager& world = engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
        const WorldFiles files = MakeWorld(world, names, seed, [&](const char* name, const std::vector<ClubPlan>&) {
            std::cout << name << '\n' << WorldSummary::Of(world).ToText();
            for (const std::string& what : show)
                std::cout << Show(world, what);
        });

        // Players and staff are written twice, from files.before and files.after, into a folder
        // each. Clubs and past winners exist once and lie beside these folders.
        const engine::Files::Path out = folder;
        engine::Files::CreateFolder(out / "DataSet1");
        engine::Files::CreateFolder(out / "DataSet2");
        engine::Files::Replace(out / "DataSet1" / DataManager::playersBinary, files.before.players);
        engine::Files::Replace(out / "DataSet1" / DataManager::staffBinary, files.before.staff);
        engine::Files::Replace(out / "DataSet2" / DataManager::playersBinary, files.after.players);
        engine::Files::Replace(out / "DataSet2" / DataManager::staffBinary, files.after.staff);
        engine::Files::Replace(out / CompetitionHistoryManager::pastWinnersBinary, files.pastWinners);
        engine::Files::Replace(out / DataManager::clubsBinary, files.clubs);
        return 0;
    }
    catch (const std::exception& error)
    {
        // Damaged name files end here too, since NameBook throws; the exit code 1 tells a calling
        // script.
        std::cerr << "The world can't be made: " << error.what() << '\n';
        return 1;
    }
}
