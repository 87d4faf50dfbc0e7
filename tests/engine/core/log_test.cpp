#include "engine/core/log.h"
#include "test_folders.h"

#include <fstream>
#include <gmock/gmock.h>

using engine::Log;

namespace
{
/// Ends after all that the log may own, as a thread that waits for the sound server may.
struct Latecomer
{
    bool speaks = false;
    ~Latecomer()
    {
        if (speaks)
            Log::Info("late");
    }
} s_latecomer;
}

TEST(LogDeathTest, TakesAndKeepsLinesUntilTheVeryEnd)
{
    const TemporaryFolder folder;
    const std::string path = folder.Path() / "game.log";
    const auto play = [&] {
        Log::OpenFile(path);
        s_latecomer.speaks = true;
        std::exit(0);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "late");
    std::ifstream file(path);
    EXPECT_THAT(std::string(std::istreambuf_iterator<char>(file), {}), testing::EndsWith("info late\n"));
}
