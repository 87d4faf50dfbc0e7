#pragma once

#include <cstdint>
#include <string>
#include <vector>

class DataManager;

/// The world in a few figures: does it look like football?
struct WorldSummary
{
    static constexpr const char* kJsonType = "WorldSummary";

    /// The average club of one tier, over all countries.
    struct Tier
    {
        static constexpr const char* kJsonType = "Tier";

        int tier = 0, clubs = 0, fans = 0;
        float rating = 0, age = 0;
        std::int64_t wages = 0, wageBudget = 0, income = 0; // a year; income is last season's
        float squad = 0;                                    // players
        int smallestSquad = 0, largestSquad = 0;
        std::int64_t transferBudget = 0, balance = 0;
        std::vector<int> health; // clubs in each of the five states, the best first

        template <class Archive>
        void JsonFields(Archive& io)
        {
            io("tier", tier);
            io("clubs", clubs);
            io("fans", fans);
            io("rating", rating);
            io("age", age);
            io("wages", wages);
            io("wageBudget", wageBudget);
            io("income", income);
            io("squad", squad);
            io("smallestSquad", smallestSquad);
            io("largestSquad", largestSquad);
            io("transferBudget", transferBudget);
            io("balance", balance);
            io("health", health);
        }
    };

    int clubs = 0, players = 0, freeAgents = 0, retired = 0, staff = 0;
    std::vector<Tier> tiers;

    static WorldSummary Of(const DataManager& world);
    std::string ToText() const;

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("clubs", clubs);
        io("players", players);
        io("freeAgents", freeAgents);
        io("retired", retired);
        io("staff", staff);
        io("tiers", tiers);
    }
};
