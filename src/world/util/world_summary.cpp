/*
 * Condenses the whole world into totals and one average club per tier, and prints them as a table.
 * Of first walks the clubs, which opens an entry for each tier, then adds the players to the tier
 * of their club, and only then divides the sums. That order matters, because the averages need the
 * finished counts. ToText works from the stored figures alone and leaves out the health counts.
 */
#include "world/util/world_summary.h"

#include "finance/finance_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <fmt/format.h>
#include <map>
#include <ranges>

WorldSummary WorldSummary::Of(const DataManager& world)
{
    struct Sums
    {
        int clubs = 0, players = 0;
        std::map<const Club*, int> squads;
        double fans = 0, rating = 0, age = 0, wages = 0, wageBudget = 0, income = 0, transferBudget = 0, balance = 0;
        // Round brackets on purpose: five zeros, where braces would make one element with the
        // value 5.
        std::vector<int> health = std::vector<int>(5);
    };
    std::map<int, Sums> tiers;
    for (const Club* club : world.Clubs)
    {
        Sums& sums = tiers[club->_tier];
        ++sums.clubs;
        // Enters the club with 0 players, so that one without a squad still counts as the
        // smallest.
        sums.squads[club] = 0;
        sums.fans += club->_fanbase;
        sums.wageBudget += club->_financeController->GetTotalWageBudget();
        sums.income += club->_financeController->_lastYearsRevenue;
        sums.transferBudget += club->_financeController->_initialTransferBudget;
        sums.balance += club->_financeController->_balance;
        // Clamped to 1 to 5 before 1 is taken off, which keeps the index within 0 to 4 for any
        // stored value.
        ++sums.health[std::clamp<int>(club->_financeController->_financialHealth, 1, 5) - 1];
    }

    WorldSummary summary;
    summary.clubs = static_cast<int>(world.Clubs.size());
    summary.staff = static_cast<int>(world.Staffs.size());
    for (const Player* player : world.Players)
    {
        summary.players += player->_currentClub != nullptr;
        summary.freeAgents += player->_clubID == Club::FREE_AGENT;
        // Retired covers a range of club numbers, from Player::kRetired up to 0.
        summary.retired += player->_clubID <= 0 && player->_clubID >= Player::kRetired;
        if (!player->_currentClub)
            continue;
        Sums& sums = tiers[player->_currentClub->_tier];
        ++sums.players;
        ++sums.squads[player->_currentClub];
        sums.rating += player->_overall;
        sums.age += player->GetAge();
        // Turns a weekly wage into a yearly one; 52.0 makes the product a double, so it can't
        // overflow an int.
        sums.wages += player->Wage() * 52.0;
    }

    for (const auto& [tier, sums] : tiers)
    {
        // A tier without players divides by 1 and shows 0 instead of failing on 0 / 0. Dividing by
        // clubs relies on each player's club being listed in world.Clubs.
        const double clubs = sums.clubs, players = std::max(sums.players, 1);
        // minmax needs at least one value, which the squad entries made above provide.
        const auto [smallest, largest] = std::ranges::minmax(sums.squads | std::views::values);
        // The values are matched by position, so they have to follow the order of the fields in
        // Tier.
        summary.tiers.push_back(
            {tier, sums.clubs, static_cast<int>(sums.fans / clubs), static_cast<float>(sums.rating / players),
             static_cast<float>(sums.age / players), static_cast<std::int64_t>(sums.wages / clubs),
             static_cast<std::int64_t>(sums.wageBudget / clubs), static_cast<std::int64_t>(sums.income / clubs),
             static_cast<float>(sums.players / clubs), smallest, largest,
             static_cast<std::int64_t>(sums.transferBudget / clubs), static_cast<std::int64_t>(sums.balance / clubs),
             sums.health});
    }
    return summary;
}

std::string WorldSummary::ToText() const
{
    std::string text = fmt::format("{} clubs, {} players, {} free agents, {} retired, {} staff\n", clubs, players,
                                   freeAgents, retired, staff);
    text += "tier clubs      fans rating  age  wages a year    wage budget  income a year  for transfers        "
            "balance  squads\n";
    // The widths here match the heading above; change both together. Tiers come in ascending
    // order, as the map in Of sorted them.
    for (const Tier& tier : tiers)
        text +=
            fmt::format("{:4} {:5} {:9} {:6.1f} {:4.1f} {:13} {:14} {:14} {:14} {:14} {:5.1f} ({} to {})\n", tier.tier,
                        tier.clubs, tier.fans, tier.rating, tier.age, tier.wages, tier.wageBudget, tier.income,
                        tier.transferBudget, tier.balance, tier.squad, tier.smallestSquad, tier.largestSquad);
    return text;
}
