#pragma once

#include "world/records/football.h"

#include <optional>

/// Switches for whoever measures the game. Nobody flips them while it is played.
class DebugManager
{
public:
    static inline bool IsSkippingMatches = false; // unwatched ones only get a result
    static inline bool CanReceiveMessages = true;
    static inline bool StopManagerSackings = false; // by computer clubs
    static inline bool ForceStaffModToOne = false, StopRedCards = false;

    // How every side plays, whatever its manager thinks
    static inline std::optional<FormationID> ForceFormationForAllClubs, ForceDefensiveFormationForAllClubs;
    static inline std::optional<PlayStyle> ForcePlayStyleForAllClubs;
    static inline std::optional<DefensiveTactic> ForceDefenseTacticForAllClubs;
    static inline std::optional<AggressionTactic> ForceAggressionTacticForAllClubs;
    static inline std::optional<Mentality> ForceMentalityForAllClubs;
    static inline std::optional<ShootingTactic> ForceShootingForAllClubs;
    static inline std::optional<Final3rdTactic> ForceFinal3rdForAllClubs;
    static inline std::optional<ExploitTactic> ForceExploitForAllClubs;
    static inline std::optional<BuildTactic> ForceBuildTacticsForAllClubs;
    static inline std::optional<CreateTactic> ForceCreateTacticForAllClubs;
};
