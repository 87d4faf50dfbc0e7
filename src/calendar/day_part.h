#pragma once

#include "engine/core/guard.h"
#include "world/persistence/data_manager.h"

/// How many parts have ended in an error since the game was started.
inline std::int64_t s_failedParts = 0;

/// One part of a day. An error in it is logged and ends this part, not the day.
template <class Part>
void RunPart(Part part, std::source_location place = std::source_location::current())
{
    if (!engine::Guard(place, part))
        ++s_failedParts;
}

/// The same for every club of the world, in list order: trouble at one club is no trouble for the others.
template <class Work>
void ForEachClub(Work work, std::source_location place = std::source_location::current())
{
    for (Club* club : DataManager::Instance()->Clubs)
        RunPart([&] { work(*club); }, place);
}
