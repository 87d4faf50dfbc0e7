#pragma once

#include "engine/core/log.h"

#include <exception>
#include <utility>

namespace engine
{
/// Logs the exception being handled with the place it surfaced at. Call it inside a catch block only.
void LogCaught(std::string_view place);
void LogCaught(const std::source_location& place);

/// Runs a callback of the game. An error in it is logged and ends that callback, never the game.
template <class Function>
bool Guard(const std::source_location& place, Function&& function) noexcept
{
    try
    {
        std::forward<Function>(function)();
        return true;
    }
    catch (...)
    {
        LogCaught(place);
        return false;
    }
}
}
