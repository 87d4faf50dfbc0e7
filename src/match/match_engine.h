#pragma once

class Fixture;

/// Plays matches.
class MatchEngine
{
public:
    /// Plays a fixture without showing it. False when the result came at once from the clubs' ratings.
    static bool QuickSimFixture(Fixture* fixture, bool forceLoss, bool forceDebugSkip, bool simmingMissedFixture);
};
