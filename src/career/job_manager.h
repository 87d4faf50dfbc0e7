#pragma once

#include "engine/core/event.h"

#include <array>

class Club;

struct JobVacancy
{
    int clubID = -1;
};

/// Clubs that look for somebody like the user.
class JobManager
{
public:
    static constexpr int kPlaces = 12;
    using Places = std::array<JobVacancy, kPlaces>;
    static inline engine::Event<> JobsUpdated;

    static const Places& GetJobs();
    static void GenerateVacancies();
    static void ManagerHired(int clubID);
    static void ManagerFired(int clubID);
    static void UpdateJobs(bool newDay);
    static void ClearJobs();
    static void HardReset();
};
