#pragma once

class Fixture;

/// The user's match from the team sheets to the way home, as far as it needs no screen.
class MatchDay
{
public:
    /// Tests that play season after season do without.
    static inline bool savesAfterMatches = true;

    /// Hands the match to the match-day screens; without them it is played through at once.
    static void Open(Fixture& fixture);
    /// What the two managers make of the match before the user has his say: their plans and their sides.
    static void PickSides(const Fixture& fixture);
    /// The result stands: the user owes no loss any more, and the match is saved.
    static void Close();

    /// Kept on the device for each save slot: the user left a match that he wasn't winning.
    static bool IsLossForced();
    static void SetForcedLoss(bool isForced);
};
