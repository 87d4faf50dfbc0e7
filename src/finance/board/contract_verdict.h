#pragma once

#include "messages/ticker_tape_panel_type.h"

#include <array>

class Club;

/// What the board says about the user's future at the end of a season.
struct ContractVerdict
{
    TickerTapePanelType dialogue{};
    std::array<int, 3> params{-1, -1, -1}; // of an offer: the score, the contract's rating (0 is best), its years
    bool mayDecline = false;

    /// `goodwill` is what is left of the two seasons before; `tierChange` 1 after promotion, -1 after relegation.
    static ContractVerdict Of(Club& club, int score, float goodwill, int tierChange);
    bool operator==(const ContractVerdict&) const = default;
};
