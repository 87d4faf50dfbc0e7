#pragma once

#include "clubs.h"
#include "engine/core/bytes.h"

#include <functional>

/// The files of a new world. The clubs are shared by two data sets: the same people before and after a summer.
struct WorldFiles
{
    struct DataSet
    {
        engine::Bytes players, staff;
    };
    engine::Bytes clubs, pastWinners;
    DataSet before, after;
};

/// Makes the world into the given manager, which holds the state after the summer in the end. `look` sees each data set
/// as it is finished.
WorldFiles MakeWorld(DataManager& world, const engine::Files::Path& names, std::uint64_t seed,
                     const std::function<void(const char* name, const std::vector<ClubPlan>&)>& look = {});
