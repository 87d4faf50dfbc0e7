#include "engine/display/sound_device.h"
#include "test_folders.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

/// In a process of its own, with which the thread that still waits for the server ends.
TEST(SoundDeviceDeathTest, TheGameBeginsAndEndsThoughTheSoundServerIsStuck)
{
    const TemporaryFolder folder;
    const std::string server = folder.Path() / "pipe"; // the library plays into it as into a file
    ASSERT_EQ(mkfifo(server.c_str(), 0600), 0);
    const auto play = [&](bool isStuckFromTheStart) {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", server.c_str(), 1);
        alarm(20);                // whoever does wait for it would wait for ever
        if (!isStuckFromTheStart) // a pipe opens once somebody could read it, and is full when nobody does
            fcntl(open(server.c_str(), O_RDWR), F_SETPIPE_SZ, 1);
        {
            const engine::SoundDevice sound;
        }
        std::_Exit(0);
    };
    for (const bool isStuckFromTheStart : {true, false})
        EXPECT_EXIT(play(isStuckFromTheStart), testing::ExitedWithCode(0), "") << isStuckFromTheStart;
}
