#pragma once

#include "finance/construction_job.h"

class Club;

/// Everything that is being built. The jobs stand in the user's record, whichever club they belong to.
class ConstructionController
{
public:
    static constexpr int kDaysEachInstalment = 30;

    // finance/ground/construction.cpp
    /// Charges nothing: `cost` is for the letters. `upgradeNumber` counts the tiers of seating that are added.
    static ConstructionJob BeginNewConstructionJob(Club* club, ConstructionType type, int newLevel, int cost,
                                                   bool expedited, int upgradeNumber);
    /// In days of work.
    static int GetDefaultJobDuration(ConstructionType type, int newLevel, bool expedited, int stadiumTier,
                                     int increaseAmount);
    static void ExpediteConstruction(int clubID, ConstructionType type);
    static void UpdateConstruction();
    /// What the user's club will pay in these days for a stadium that is bought in instalments.
    static int GetInstalmentsToCome(int days);
    static void CompleteJob(int index);
    /// Good until a job begins or ends.
    static std::vector<ConstructionJob*> GetActiveJobsForClub(int clubID);
    /// None when nothing of the kind is being built.
    static ConstructionJob* FindJob(int clubID, ConstructionType type);
    static bool JobExists(int clubID, ConstructionType type);
    static bool AnyJobExists(int clubID);
};
