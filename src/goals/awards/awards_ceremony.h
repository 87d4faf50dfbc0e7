#pragma once

#include "world/records/competition_id.h"
#include "world/records/country.h"
#include "world/util/debug_manager.h"

#include <string>
#include <vector>

class Club;

/// The evening on which the season's winners are shown: the international ones, the players of the year, those of the
/// user's country, and then those of every other.
class AwardsCeremony
{
public:
    enum class AwardState { Intro = 0, PlayerOfTheYearAwards = 1, YourCountryAwards = 2, OtherCountryAwards = 4 };

    struct Slide
    {
        AwardState awardState{};
        std::vector<CompetitionID> competitions{};
        Country country = Country::Count;
        bool isContinued = false; // a country's second or third slide

        /// What the host says.
        std::string GetDisplayText() const;
    };

    static constexpr int starPlayersToShow = 3;

    static bool& awardsPending; // until it is over
    static void SetAwardsPending() { awardsPending = DebugManager::CanReceiveMessages; }
    static bool AreAwardsPending() { return awardsPending; }

    static std::vector<Slide> Programme();
    /// A league's leader; a cup's winner once its final is played.
    static Club* WinnerOf(CompetitionID competition);
};
