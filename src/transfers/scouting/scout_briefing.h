#pragma once

#include "transfers/transfer_records.h"

#include <array>
#include <optional>

class Staff;

/// The user tells one of his scouts what to look for. The lists hold what he may choose, the usual choice first.
class ScoutBriefing
{
public:
    static constexpr int kNoLimit = -1;
    static constexpr std::array kCountries = [] {
        using enum Country;
        return std::array{England,     France,       Germany,  Italy,  Spain,     Portugal, Netherlands,
                          Turkey,      Russia,       Scotland, Brazil, Argentina, Mexico,   US,
                          RestOfWorld, RestOfEurope, Belgium,  Serbia, Count};
    }();

    /// It begins at home, without a position.
    ScoutBriefing(Staff& briefed, Club& club);

    Staff* scout;
    UserPlayerSearchRequest request;
    int positionsAvailable;
    std::vector<int> wageLimits, affordableValueLimits;
    std::vector<PlayStyle> playStyleOptions;
    std::vector<UserPlayerSearchRequest::Contract> contractOptions;

    /// He is told a position and nothing else.
    bool IsForYouthScout() const;
    bool Wants(PlayingPosition position) const;
    /// False for one too many, which isn't taken. The youth scout's one position is exchanged instead.
    bool TogglePosition(PlayingPosition position);
    void SetCountry(Country country);
    /// False when he doesn't set off.
    bool Send();

    /// The facilities that the club still lacks to employ this scout.
    static std::optional<int> ScoutingLevelNeeded(const Club& club, StaffType scoutRole);
    /// For coins this scout's search brings names every day. False when the user has too few of them.
    static int GetPriceOfHurry();
    /// Only while a day lies ahead on which he wouldn't send any without it.
    static bool CanHurry(StaffType scoutRole);
    static bool Hurry(StaffType scoutRole);
    /// The reports that are still being written, on players who still exist.
    static std::vector<PlayerScoutReport> ReportsInProgress();
};
