#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

/// What the command line asks for.
struct Options
{
    std::string dataFolder, language, role;
    std::optional<std::uint64_t> seed;
    std::optional<std::string> service; // empty for this computer
    int width = 800, height = 360;
    float scale = 1;
    std::vector<std::string> colours; // of the user's club

    std::string screen, shot, drive, keep, report;
    bool inspect = false, list = false, fresh = false, resume = false, reload = false;
    int wander = 0, seasons = 0;

    /// None when the program has nothing more to do than to end with `status`: after --help, or a wrong option.
    static std::optional<Options> Read(int count, char** arguments, int& status);
    /// What can be known to fail is refused now, not after an hour of seasons.
    void Check() const;

    bool WantsTool() const { return !screen.empty() || !drive.empty() || wander > 0 || list; }
    bool WantsOnePicture() const { return shot.ends_with(".png"); }

    std::vector<std::string> asGiven;
};
