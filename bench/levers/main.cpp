/*
 * Reads from the command line which of two comparisons to run, loads the game once and hands the
 * plan to CompareLevers or CompareLeaders. The options write straight into the two plan structs.
 * Both comparisons fork their tasks from this process, so each task begins with the world loaded
 * here and needn't load it again.
 */
#include "bench/levers/match_levers.h"
#include "bench/levers/season_levers.h"
#include "calendar/unattended_play.h"
#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "engine/storage/scratch_folder.h"
#include "world/persistence/data_manager.h"

#include <CLI/CLI.hpp>

/// What it is worth who leads a club, and what he does.
int main(int count, char** arguments)
try
{
    SeasonPlan seasons;
    MatchPlan matches;
    CLI::App app("Finds out what it is worth who leads a club, and what each of his decisions is.");
    app.require_subcommand(1);
    auto* whole = app.add_subcommand("seasons", "The same clubs under different leaders");
    whole->add_option("--divisions", seasons.divisions, "Of England, such as 1,2,3")->delimiter(',');
    whole->add_option("--clubs", seasons.clubs, "So many of each division");
    whole->add_option("--seeds", seasons.seeds, "So many seasons of each club under each leader");
    whole->add_option("--leaders", seasons.leaders, "director, chairman, manager (a coach, where clubs have coaches)")
        ->delimiter(',');
    whole
        ->add_option("--habits", seasons.habits, "What users do each day, against those who don't: " + DescribeHabits())
        ->delimiter(',');
    whole->add_option("--processes", seasons.processes, "At a time");
    auto* single = app.add_subcommand("matches", "Single matches with one thing changed");
    single->add_option("--division", matches.division, "Of England");
    single->add_option("--clubs", matches.clubs, "So many of it");
    single->add_option("--leader", matches.leader, "computer, director, chairman or manager");
    single->add_option("--rounds", matches.rounds, "Against the whole league, at home and away; 400 at most");
    single->add_option("--only", matches.only, "What begins so, such as style or drills");
    single->add_option("--processes", matches.processes, "At a time");
    // Returns from main on --help or a wrong option, before the game is loaded.
    CLI11_PARSE(app, count, arguments);

    engine::Log::QuietConsole(engine::Log::Level::Error);
    const engine::ScratchFolder scratch;
    engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
    UnattendedPlay::LoadGame();
    // Exactly one subcommand was given, as require_subcommand(1) sees to it, so if it isn't
    // matches it is seasons.
    single->parsed() ? CompareLevers(matches) : CompareLeaders(seasons);
    return 0;
}
catch (const std::exception& error)
{
    // What goes wrong outside the tasks ends up here, such as an unknown habit. A task's own
    // exception is printed by its process and only costs that task its answer.
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
