#pragma once

#include <cstdint>
#include <utility>

namespace HVQEngine
{
/// What a player did with the ball, and how it ended. A touch may carry several of these.
enum class EEventFlags : std::uint32_t {
    None = 0,
    Pass = 1,
    Cross = 4,
    Shoot = 8,
    Clearance = 16,
    FreeKick = 32,
    Penalty = 64,
    GoalKick = 128,
    Corner = 256,
    KickOff = 512,
    Dribble = 1024,
    Turnover = 2048,
    Save = 4096,
    Goal = 8192,
    Foul = 16384,
    Header = 32768,
    Parry = 65536,
    ShootoutPen = 131072,
    Restart = FreeKick | Penalty | GoalKick | Corner | KickOff | ShootoutPen,
};

constexpr EEventFlags operator|(EEventFlags a, EEventFlags b)
{
    return static_cast<EEventFlags>(static_cast<std::uint32_t>(a) | static_cast<std::uint32_t>(b));
}
constexpr EEventFlags operator&(EEventFlags a, EEventFlags b)
{
    return static_cast<EEventFlags>(static_cast<std::uint32_t>(a) & static_cast<std::uint32_t>(b));
}

/// One touch of a match, as the match engine decided it. Places are cells of a grid of 21 columns and 29 rows, seen
/// from the end of the side that has the ball: it attacks towards row 28.
struct PossessionPhase
{
    /// Measured from the centre spot.
    struct Feet
    {
        float across = 0, height = 0, along = 0;
    };

    int playerIndex = 0; // his slot, 0 for the goalkeeper; -1 when he is not in the eleven
    int team = 0;        // 0 home, 1 away
    std::uint8_t stX = 0, stY = 0;
    EEventFlags action = EEventFlags::None;
    EEventFlags outcome = EEventFlags::None;
    std::uint8_t atX = 0, atY = 0;
    int targetPlayerIndex = 0; // the slot of whoever receives or wins the ball

    /// `attackDirection` is that of `team` on the pitch, 1 or -1.
    Feet GetBallStart(int attackDirection) const { return InFeet(stX, stY, attackDirection); }
    Feet GetBallAction(int attackDirection) const { return InFeet(atX, atY, attackDirection); }
    std::pair<int, int> Pos() const { return {atX, atY}; }

    bool TestActionFlags(EEventFlags mask) const { return (action & mask) != EEventFlags::None; }
    bool TestActionFlagsAll(EEventFlags mask) const { return (action & mask) == mask; }
    bool TestOutcomeFlags(EEventFlags mask) const { return (outcome & mask) != EEventFlags::None; }

private:
    static Feet InFeet(int column, int row, int attackDirection)
    {
        constexpr float kWidth = 228, kLength = 348;
        return {(column - 10) / 21.0f * kWidth * attackDirection, 0, (row - 14) / 29.0f * kLength * attackDirection};
    }
};
}
