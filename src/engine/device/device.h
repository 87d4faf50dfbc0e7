#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine
{
/// What the game asks of the device that it runs on.
class Device
{
public:
    /// The system's language and region as two-letter codes, "en" and "GB"; empty when the system doesn't say.
    static std::string Language();
    static std::string Region();
    static std::string Model();
    static std::string OperatingSystem();
    static int MemoryMB();
    static std::string GameVersion();

    /// Hands a web address or a mail draft ("mailto:...") to the system, exactly as given.
    static void Open(const std::string& address);
    /// Hands them to this instead of the system, until none is given.
    static void OpenWith(std::function<void(const std::string& address)> opener);

    /// The game ends once the running frame is over.
    static void Quit();
    static bool IsQuitting();
    /// For tools, which outlive the game that they play.
    static void ForgetQuit();
};
}
