/*
 * Answers questions about the system from environment variables, uname and sysconf, and passes
 * addresses on to be opened. Open checks how the address begins, then gives it to the function set
 * by OpenWith or, without one, starts xdg-open as a child process. Quit only sets a flag, which
 * IsQuitting reports until ForgetQuit clears it.
 */
#include "engine/device/device.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/core.h>
#include <spawn.h>
#include <stdexcept>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <system_error>
#include <unistd.h>

namespace engine
{
namespace
{
constexpr std::string_view kAddressKinds[] = {"https://", "http://", "mailto:"};

bool s_isQuitting = false;
std::function<void(const std::string&)> s_opener;

// "en_GB.UTF-8": the first of these variables that holds anything decides.
std::string Locale()
{
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value)
            return value;
    return {};
}

// Letters up to the next mark; "C" and "POSIX" are no languages.
std::string CodeAt(const std::string& locale, std::size_t start)
{
    // From "en_GB.UTF-8", start 0 gives "en" and start 3 gives "GB". Without a further mark, npos
    // - start is longer than the string, and substr stops at its end.
    const std::string code = locale.substr(start, locale.find_first_of("_.@", start) - start);
    return code.size() == 2 || code.size() == 3 ? code : std::string();
}
}

std::string Device::Language() { return CodeAt(Locale(), 0); }

std::string Device::Region()
{
    const std::string locale = Locale();
    const std::size_t mark = locale.find('_');
    return mark != std::string::npos ? CodeAt(locale, mark + 1) : std::string();
}

std::string Device::Model()
{
    utsname system{};
    return uname(&system) == 0 ? system.machine : "";
}

std::string Device::OperatingSystem()
{
    utsname system{};
    return uname(&system) == 0 ? fmt::format("{} {}", system.sysname, system.release) : "";
}

int Device::MemoryMB()
{
    const long long bytes = static_cast<long long>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE);
    return static_cast<int>(bytes / (1024 * 1024));
}

std::string Device::GameVersion() { return CORVALLEN_VERSION; }

void Device::OpenWith(std::function<void(const std::string&)> opener) { s_opener = std::move(opener); }

void Device::Open(const std::string& address)
{
    if (std::none_of(std::begin(kAddressKinds), std::end(kAddressKinds),
                     [&](std::string_view kind) { return address.starts_with(kind); }))
        throw std::invalid_argument("Only web and mail addresses can be opened, not \"" + address + "\"");
    if (s_opener)
        return s_opener(address);

    static pid_t before = 0;
    // Collects the child of the previous call if it has ended; WNOHANG keeps the game from waiting
    // for one that still runs.
    if (before > 0)
        waitpid(before, nullptr, WNOHANG);
    // The address travels as one argument with no shell between, so characters such as & and ?
    // reach the program unchanged.
    const char* const arguments[] = {"xdg-open", address.c_str(), nullptr};
    const int error =
        posix_spawnp(&before, arguments[0], nullptr, nullptr, const_cast<char* const*>(arguments), environ);
    // posix_spawnp returns the error number itself, so errno is not consulted.
    if (error != 0)
        throw std::runtime_error(
            fmt::format("The system can't open {}: {}", address, std::generic_category().message(error)));
}

void Device::Quit() { s_isQuitting = true; }
void Device::ForgetQuit() { s_isQuitting = false; }
bool Device::IsQuitting() { return s_isQuitting; }
}
