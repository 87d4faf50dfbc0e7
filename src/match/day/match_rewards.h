#pragma once

#include "engine/core/event.h"

class Fixture;
class MatchEngine;

/// Something that the user gets for his match day. However often it is paid, he gets it once. From then on its amount
/// is what has been paid: coins that don't fit into his wallet are lost.
struct MatchPrize
{
    enum Kind { Coins, XP, DirectorPoints };
    Kind kind = Coins;
    int amount = 0;
    bool isPaid = false;

    explicit operator bool() const { return amount > 0; }
    void Pay();
};

/// What a match is worth to the user: by its result, and for a manager or coach by how much of it he has watched.
class MatchRewards
{
public:
    MatchPrize coinsAwarded, xpAwarded, tacticalBonus; // of the summary
    MatchPrize dailyBonus;                             // of the results

    void Follow(MatchEngine& match);
    void MatchSkipped(int matchTicks);
    void HalfTimeTeamTalkSkipped() { halfTimeTeamTalksSkipped = true; }
    /// From 0.4 for a match skipped at once to 1.3 for all of it with a team talk.
    float GetMatchSkippedModifier() const;

    /// Each of these two decides once, and pays nothing.
    void Award(const Fixture& match);
    void DrawDailyBonus();
    void PayAll();

private:
    int matchSkipTime = -1; // the tick
    bool halfTimeTeamTalksSkipped = false;
    bool _isAwarded = false;
    engine::Subscription _skipped;
};
