#pragma once

#include <optional>
#include <string>
#include <vector>

/// The health check of the user's job: thirteen sides of his club, each with a verdict and a word of advice.
class ClubHealth
{
public:
    enum class Health { Poor = 0, Okay = 1, Good = 2 };
    enum class HintType {
        ManagerRating = 0,
        ManagerMorale = 1,
        StaffRating = 2,
        SquadRating = 3,
        SquadMorale = 4,
        SquadFitness = 5,
        Injuries = 6,
        AverageAge = 7,
        Playstyle = 8,
        Attractiveness = 9,
        ProfitLoss = 10,
        SquadDynamic = 11,
        YourRating = 12,
        Max = 13,
        PlayerSharpness = 14,
        SquadDepth = 15,
        TacticalEffectiveness = 16,
    };

    /// Those that matter in the user's role, as the page lists them.
    static std::vector<HintType> GetHintTypes();
    static Health GetHealth(HintType hintType);
    static std::string GetTitle(HintType hintType);
    static std::string GetHealthText(HintType hintType, Health health);
    static Health OfConfidence(int confidence);
    /// One of those that could be better, drawn by lot.
    static std::optional<HintType> GetRandomTip();
};
