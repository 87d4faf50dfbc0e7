#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

/// One stadium or facility being built.
struct ConstructionJob
{
    int _clubID = 0;
    ConstructionType _jobType{};
    std::int16_t _jobLength = 0;  // days of work it needs
    std::int16_t _daysPassed = 0; // days of work done; an expedited job gains four a day
    bool _expedited = false;
    std::int8_t _newLevel = 0;

    template <class Archive>
    void Fields(Archive& io);
};
