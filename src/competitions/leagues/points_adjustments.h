#pragma once

#include "world/records/record.h"

class Club;

/// League points that were given or taken away from the pitch: a penalty for debts, a rescue from the bottom league.
/// The tables are rebuilt from the results whenever a game is loaded, so these are saved and added again.
class PointsAdjustments
{
public:
    static void Add(const Club& club, int points);
    /// After the tables were rebuilt.
    static void Reapply();
    static void Forget();
};
