#pragma once

#include "world/of_career.h"
#include "world/records/competition_id.h"
#include "world/records/country.h"

#include <string>
#include <vector>

class Club;

/// The evening on which the season's winners are shown: the international ones, the players of the year, the user's
/// country and then every other.
class AwardsCeremony
{
public:
    enum class AwardState { Intro = 0, PlayerOfTheYearAwards = 1, YourCountryAwards = 2, OtherCountryAwards = 4 };

    struct Slide
    {
        AwardState awardState{};
        std::vector<CompetitionID> competitions{};
        Country country = Country::Count;
        int countryPageNum = 0;

        /// What the host says; nothing on a country's later pages.
        std::string GetDisplayText() const;
    };

    static constexpr int starPlayersToShow = 3;

    static inline bool& awardsPending = OfCareer(false); // not saved
    static void SetAwardsPending() { awardsPending = true; }
    static bool AreAwardsPending() { return awardsPending; }

    static std::vector<Slide> Programme();
    /// A league's leader; a cup's winner once its final is played.
    static Club* WinnerOf(CompetitionID competition);
};
