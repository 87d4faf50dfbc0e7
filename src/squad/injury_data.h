#pragma once

#include <string>

/// The 48 injuries of the game.
class InjuryData
{
public:
    static int GetRandomInjury(bool mildOnly);
    /// Fitness regained a day; 0 for no injury.
    static float GetInjuryHealRate(int index);
    /// He may never be as good again.
    static bool ThreatensCareer(int index);
    /// Empty for no injury.
    static std::string GetInjuryName(int index);
};
