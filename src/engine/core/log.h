#pragma once

#include <cstdint>
#include <fmt/core.h>
#include <functional>
#include <source_location>
#include <string>
#include <string_view>

namespace engine
{
/// The game's log: plain, warning and error lines, to the console and, once OpenFile was called, to a file.
class Log
{
public:
    enum class Level { Info, Warning, Error };

    template <class... Args>
    static void Info(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(Level::Info, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(Level::Warning, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(Level::Error, fmt::format(format, std::forward<Args>(args)...));
    }

    static void Write(Level level, std::string_view line);
    static void OpenFile(const std::string& path);
    /// Lines below this level are not written to the console; the file gets everything.
    static void QuietConsole(Level from);

    /// Errors since the start: a run that ends with any of them was not clean.
    static std::int64_t ErrorCount();
    /// While a tap is set it sees every line; tests look over the game's shoulder with it.
    using Tap = std::function<void(Level, std::string_view)>;
    static void SetTap(Tap tap);
};

/// "file.cpp:12 (function)", the way a place is named in the log.
std::string Describe(const std::source_location& place);
}
