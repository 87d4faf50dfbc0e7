#include "engine/core/log.h"

#include "engine/core/guard.h"

#include <cstring>
#include <spdlog/sinks/basic_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

namespace engine
{
namespace
{
struct Sinks
{
    std::shared_ptr<spdlog::sinks::stderr_color_sink_mt> console =
        std::make_shared<spdlog::sinks::stderr_color_sink_mt>();
    spdlog::logger logger{"corvallen", console};
    Log::Tap tap;
    std::int64_t errors = 0;

    Sinks() { logger.set_pattern("%H:%M:%S %^%l%$ %v"); }
};

Sinks& TheSinks()
{
    static Sinks& sinks = *new Sinks; // a thread that waits for the sound server may outlive everything else
    return sinks;
}

spdlog::level::level_enum ToSpdlog(Log::Level level)
{
    switch (level)
    {
    case Log::Level::Info:
        return spdlog::level::info;
    case Log::Level::Warning:
        return spdlog::level::warn;
    default:
        return spdlog::level::err;
    }
}
}

void Log::Write(Level level, std::string_view line)
{
    Sinks& sinks = TheSinks();
    if (level == Level::Error)
        ++sinks.errors;
    if (sinks.tap)
        sinks.tap(level, line);
    sinks.logger.log(ToSpdlog(level), line);
}

// A game that can't write its log is still a game.
void Log::OpenFile(const std::string& path)
{
    try
    {
        auto file = std::make_shared<spdlog::sinks::basic_file_sink_mt>(path, true);
        file->set_pattern("%Y-%m-%d %H:%M:%S %l %v");
        TheSinks().logger.sinks().push_back(std::move(file));
        TheSinks().logger.flush_on(spdlog::level::warn);
    }
    catch (const spdlog::spdlog_ex& error)
    {
        Warning("There is no log file this time: {}", error.what());
    }
}

void Log::QuietConsole(Level from) { TheSinks().console->set_level(ToSpdlog(from)); }
std::int64_t Log::ErrorCount() { return TheSinks().errors; }
void Log::SetTap(Tap tap) { TheSinks().tap = std::move(tap); }

std::string Describe(const std::source_location& place)
{
    const char* file = place.file_name();
    if (const char* slash = std::strrchr(file, '/'))
        file = slash + 1;
    return fmt::format("{}:{} ({})", file, place.line(), place.function_name());
}

void LogCaught(const std::source_location& place) { LogCaught(Describe(place)); }

void LogCaught(std::string_view place)
{
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        Log::Error("{} at {}", error.what(), place);
    }
    catch (...)
    {
        Log::Error("An unknown error at {}", place);
    }
}
}
