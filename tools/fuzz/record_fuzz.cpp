#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <cstdlib>

// Feeds the readers of record files with anything at all. The first byte chooses the file, the second the save version.
// Whatever they accept must come back the same once it was written.

namespace
{
template <class Record>
void ExpectStable(const std::vector<Record*>& records)
{
    for (Record* record : records)
    {
        const Bytes written = engine::ToBytes(*record);
        engine::ByteReader reader("again", written);
        Record again;
        again.Fields(reader);
        if (!reader.AtEnd() || engine::ToBytes(again) != written)
            std::abort();
    }
}

DataManager& World()
{
    static DataManager& world = []() -> DataManager& {
        engine::Log::QuietConsole(engine::Log::Level::Error);
        return engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
    }();
    return world;
}
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* input, std::size_t size)
{
    if (size < 2)
        return 0;
    DataManager& world = World();
    const std::span<const std::uint8_t> file(input + 2, size - 2);
    const int version = input[1] % (kSaveVersion + 1);
    try
    {
        switch (input[0] % 5)
        {
        case 0:
            world.ReadClubs(file, version);
            break;
        case 1:
            world.ReadPlayers(file, version);
            break;
        case 2:
            world.ReadStaff(file, version);
            break;
        case 3:
            world.ReadUser(file, version);
            break;
        case 4:
            FixtureManager::LoadFixtures(file, version);
            break;
        }
    }
    catch (const std::runtime_error&)
    {
        // refused with a sentence, as it should be
    }
    ExpectStable(world.Clubs);
    ExpectStable(world.Players);
    ExpectStable(world.Staffs);
    if (world.CurrentUser)
        ExpectStable(std::vector{world.CurrentUser});
    world.DropWorld();
    FixtureManager::HardReset();
    return 0;
}
