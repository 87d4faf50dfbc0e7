/*
 * Builds a whole world from a name book and a seed, and turns its records into bytes. MakeWorld
 * founds the clubs, sets up competitions and budgets, adds the people, and then takes two
 * snapshots of the same records, one before PlaySummer and one after. Each snapshot is checked
 * before it is written.
 */
#include "world_maker.h"

#include "checks.h"
#include "competitions/competition_manager.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "nations.h"
#include "past_winners.h"
#include "people/squads.h"
#include "people/staffs.h"
#include "summer.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
template <class Record>
engine::Bytes Write(const std::vector<Record*>& records)
{
    // Records follow one another in list order, with no count added here.
    engine::ByteWriter file;
    for (Record* record : records)
        record->Fields(file);
    return file.Take();
}

/// By the game's own rules. A chairman's world, because there nobody looks at wages that aren't agreed yet.
void SetBudgets(DataManager& world)
{
    // A user who is already there is kept, but his role becomes chairman too.
    if (!world.CurrentUser) // others point to one who is there
        world.SetUser(std::make_unique<RUDUser>());
    world.CurrentUser->userRole = UserRole::Chairman;
    for (Club* club : world.Clubs)
        club->_financeController->CalculateBudgets(BudgetsFor::RestOfSeason);
}

WorldFiles::DataSet WritePeople(const DataManager& world) { return {Write(world.Players), Write(world.Staffs)}; }
}

WorldFiles MakeWorld(DataManager& world, const engine::Files::Path& names, std::uint64_t seed,
                     const std::function<void(const char*, const std::vector<ClubPlan>&)>& look)
{
    // Seeding comes before the first random choice, so that the seed governs the whole build.
    engine::Random::Seed(seed);
    DateManager::gameDate = DateManager::GetGameStartDate();
    NameBook book(names);

    const std::vector<ClubPlan> clubs = FoundClubs(world, book);
    CompetitionManager::HardReset();
    CompetitionManager::InitialiseLeagues(); // refuses a division with too few or too many clubs
    CompetitionManager::InitialiseCups();
    SetBudgets(world);
    FillSquads(world, clubs);
    AddFreeAgents(world, clubs);
    AddRetiredPlayers(world);
    GiveNationalities(world, clubs, book);
    PayWages(clubs, world);
    HireStaff(world, clubs, book);

    WorldFiles files;
    const auto finish = [&](const char* name, WorldFiles::DataSet& dataSet) {
        CheckWorld(world);
        dataSet = WritePeople(world);
        if (look)
            look(name, clubs);
    };
    // The first set must be turned into bytes before PlaySummer, which changes the same records in
    // place.
    finish("DataSet1", files.before);
    PlaySummer(world, clubs);
    finish("DataSet2", files.after);
    files.clubs = Write(world.Clubs);
    files.pastWinners = WritePastWinners(clubs);
    return files;
}
