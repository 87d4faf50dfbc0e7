#pragma once

/// Once a season each, the user can talk a doubting board round: about his manager, and about himself.
class BoardBacking
{
public:
    static bool BackManagerAvailable();
    static bool BackYourselfAvailable();
    /// The caller has paid the director points.
    static void BackManager();
    static void BackUser();
    /// The same without the dialogue, where the board answers him on the spot.
    static void WinBoardRound();
};
