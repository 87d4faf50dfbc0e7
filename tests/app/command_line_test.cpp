#include "engine/storage/files.h"
#include "test_folders.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <sys/wait.h>

TEST(CommandLine, RefusesWhatCannotWorkBeforeAnythingStarts)
{
    const std::pair<const char*, const char*> refusals[] = {
        {"--screen Nope", "no screen named"},
        {"--screen TitleScreen", "no display"},
        {"--screen TitleScreen --seasons 1", "excludes"},
        {"--screen TitleScreen --shot nowhere/title.png", "Cannot write nowhere/title.png"},
        {"--role coach", "goes with"},
        {"--size 0x0", "--size"},
        {"--size 4294968096x360", "--size"},
        {"--size 800", "--size"},
        {"--scale nan", "--scale"},
        {"--seed -1", "--seed"},
        {"--colours red,white", "--colours"},
        {"--colours C8102E,FFFFFF", "goes with"},
        {"--language tlh", "doesn't speak"},
        {"--seasons 1 --report nowhere/report.json", "Cannot write nowhere/report.json"},
        {"--seasons 1 --report .", "not a file"},
    };
    const auto game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("corvallen");
    for (const auto& [options, reason] : refusals)
    {
        SCOPED_TRACE(options);
        const TemporaryFolder folder;
        const std::string command = fmt::format(
            "cd '{}' && env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER '{}' --data data {} >said 2>&1",
            folder.Path().string(), game.string(), options);
        const int status = std::system(command.c_str());
        EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) != 0);
        EXPECT_THAT(engine::Files::ReadText(folder.Path() / "said"), testing::HasSubstr(reason));
        EXPECT_FALSE(engine::Files::FolderExists(folder.Path() / "data"));
    }
}
