#pragma once

#include <cstdint>

/// What a signing takes from the user's funds, and who would object. Talks, forecasts and screens all ask this one.
struct SigningCost
{
    std::int64_t paidAtOnce = 0; // all fees and pay-offs
    int newWages = 0;            // by how much the weekly wage bill rises

    SigningCost WithFee(int fee) const { return {paidAtOnce + fee, newWages}; }

    /// A budget puts a season's wages aside at once; a chairman's bank pays them week by week.
    std::int64_t WagesSetAside() const;
    std::int64_t Total() const { return paidAtOnce + WagesSetAside(); }
    std::int64_t FundsLeft() const;
    bool IsOverFunds() const { return FundsLeft() < 0; }
    /// The board lets the user overspend, but the budgets must carry the wages. Nobody stops a chairman.
    bool IsBeyondBoard() const;
    /// More than a chairman has planned for players. He should know.
    bool IsOverTransferBudget() const;
};
