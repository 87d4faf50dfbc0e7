#pragma once

#include "finance/sale.h"

#include <vector>

class Club;

/// One place at the user's ground where a company can put its name.
struct AdvertisingSpace
{
    enum class Kind { ScoreboardPartner, DigitalPartner, NamingRights, Billboard };
    enum class State { Sold, OffersPending, Free, NeedsStadium, WaitsForNewSeason };

    Kind kind{};
    State state{};
    int sponsor = -1;
    int income = 0, possibleIncome = 0; // of a season; nobody can say what a billboard might fetch

    /// All eight, also those for which the stadium is too small.
    static std::vector<AdvertisingSpace> Billboards(const Club& club);
    /// The two partners and the stadium's name.
    static std::vector<AdvertisingSpace> Premium(const Club& club);

    /// A manager's or coach's board signs the advertisers itself, and a commercial manager who may does so as well.
    static bool DoesUserSellBillboards();

    /// Whoever runs the business needs a commercial manager, for sponsors as well.
    static bool IsAnybodySelling(const Club& club);

    /// Boards and partners are sold until the season ends, and in its last week nobody looks for any.
    static bool IsTooLateForPush();

    /// For coins the commercial department goes looking for offers. `slot` counts among the
    /// billboards or the premium spaces.
    int PriceOfPush() const;
    static Sale PushBillboard(Club& club, int slot);
    static Sale PushPremium(Club& club, int slot);
};
