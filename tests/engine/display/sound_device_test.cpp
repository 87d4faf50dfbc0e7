#include "engine/display/sound_device.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound_source.h"
#include "test_folders.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace
{
/// In a process of its own, with which the thread that still waits for the server ends.
class SoundDeviceDeathTest : public testing::Test
{
protected:
    SoundDeviceDeathTest() { EXPECT_EQ(mkfifo(_server.c_str(), 0600), 0); }

    /// The library plays into a pipe as into a file.
    void UseServer() const
    {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", _server.c_str(), 1);
        alarm(20); // whoever does wait for it would wait for ever
    }
    /// A pipe opens once somebody could read it, and is full when nobody does.
    std::FILE* Listen() const
    {
        std::FILE* pipe = std::fopen(_server.c_str(), "r+");
        fcntl(fileno(pipe), F_SETPIPE_SZ, 1);
        return pipe;
    }

private:
    const TemporaryFolder _folder;
    const std::string _server = _folder.Path() / "pipe";
};
}

TEST_F(SoundDeviceDeathTest, TheGameBeginsAndEndsThoughTheSoundServerIsStuck)
{
    const auto play = [&](bool isStuckFromTheStart) {
        UseServer();
        if (!isStuckFromTheStart)
            Listen();
        {
            const SoundDevice sound;
        }
        std::_Exit(0);
    };
    for (const bool isStuckFromTheStart : {true, false})
        EXPECT_EXIT(play(isStuckFromTheStart), testing::ExitedWithCode(0), "") << isStuckFromTheStart;
}

TEST_F(SoundDeviceDeathTest, AfterAStandstillTheMusicPlaysOnWithoutTheClicksThatWereMissed)
{
    const auto tone = std::make_shared<const Clip>(Clip{44100, 1, std::vector<std::int16_t>(44100, 8192)});
    const auto start = [&]() -> SoundSource& {
        SoundSource& source = Stage::Root().AddChild("sound").Add<SoundSource>();
        source.SetClip(tone);
        source.Play();
        return source;
    };
    const auto play = [&] {
        UseServer();
        std::FILE* pipe = Listen();
        const SoundDevice sound;
        for (int waiting = 0; waiting < fcntl(fileno(pipe), F_GETPIPE_SZ);)
            ioctl(fileno(pipe), FIONREAD, &waiting);

        constexpr std::chrono::milliseconds kHalfOfStandstill(600);
        std::this_thread::sleep_for(kHalfOfStandstill);
        start().SetLoops(true);
        for (int click = 0; click < 10; ++click)
            start().GetNode().DestroyNow();
        std::this_thread::sleep_for(kHalfOfStandstill);
        std::vector<float> heard(44100);
        heard.resize(std::fread(heard.data(), sizeof(float), heard.size(), pipe));
        fmt::print(stderr, "as loud as {}", *std::ranges::max_element(heard));
        std::_Exit(0);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "as loud as 0.25$");
}
