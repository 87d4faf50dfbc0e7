#include "competitions/competition_manager.h"
#include "engine/scene/stage.h"
#include "test_folders.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world_maker.h"

#include <gmock/gmock.h>

namespace
{
class WorldBuilderTest : public testing::Test
{
protected:
    ~WorldBuilderTest() override { Drop(); }

    static void Drop()
    {
        CompetitionManager::HardReset();
        engine::Stage::Clear();
    }
    static WorldFiles Make(std::uint64_t seed, const engine::Files::Path& names = kNames)
    {
        Drop();
        return MakeWorld(engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>(), names, seed);
    }
    template <class Record>
    static int Count(const engine::Bytes& file)
    {
        engine::ByteReader reader("of the new world", file);
        int records = 0;
        for (; !reader.AtEnd(); ++records)
            Record().Fields(reader);
        return records;
    }

    static inline const engine::Files::Path kNames = engine::Files::ShippedFolder() / "names";
};
}

TEST_F(WorldBuilderTest, GivesTheSameWorldForTheSameSeed)
{
    const WorldFiles world = Make(7), again = Make(7);

    EXPECT_TRUE(world.clubs == again.clubs);
    EXPECT_TRUE(world.before.players == again.before.players);
    EXPECT_TRUE(world.after.staff == again.after.staff);

    EXPECT_EQ(Count<Club>(world.clubs), 887);
    EXPECT_EQ(Count<Player>(world.after.players), Count<Player>(world.before.players));
    EXPECT_GT(Count<Staff>(world.after.staff), 4000);
    EXPECT_FALSE(world.before.players == world.after.players) << "a summer has passed";
}

TEST_F(WorldBuilderTest, SaysWhatIsWrongWithNames)
{
    struct Slip
    {
        const char *text, *sentence;
    };
    const Slip slips[] = {
        {"[nations]\nAtlantis\n", "there is no nation \"Atlantis\""},
        {"[nations]\nEngland\n[initials]\nABC\n[surnames]\nHarker, Wells\n", "2 surnames are too few"},
        {"[natoins]\nEngland\n", "nobody knows the section [natoins]"},
        {"England\n", "\"England\" stands before the first section"},
    };
    for (const Slip& slip : slips)
    {
        const TemporaryFolder folder;
        engine::Files::Replace(folder.Path() / "England.txt", std::string_view(slip.text));
        try
        {
            Make(1, folder.Path());
            ADD_FAILURE() << slip.text;
        }
        catch (const std::exception& error)
        {
            EXPECT_THAT(error.what(),
                        testing::AllOf(testing::HasSubstr("England.txt"), testing::HasSubstr(slip.sentence)));
        }
    }
}
