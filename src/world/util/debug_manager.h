#pragma once

/// Switches for whoever works on the game. All of them are off.
class DebugManager
{
public:
    static constexpr bool IsSkippingMatches() { return false; }
    static constexpr bool CanRecieveMessages() { return true; }
    static constexpr bool StopManagerSackings() { return false; }
    static constexpr bool ForceStaffModToOne() { return false; }
    static constexpr bool StopRedCards() { return false; }
};
