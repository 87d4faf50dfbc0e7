#pragma once

#include "transfers/transfer_records.h"

#include <optional>

/// The season's business of the user's club.
struct TransferActivity
{
    enum class CurrentView { all = 0, completed = 1, pending = 2 };

    /// Deals in the making, pre-contracts, then loans that may end in a transfer, then the deals that are done.
    std::vector<TransferHistory> deals;
    std::int64_t feesPaid = 0, feesReceived = 0;

    explicit TransferActivity(CurrentView view);
    std::int64_t Profit() const { return feesReceived - feesPaid; }
    /// What was agreed for him before he moves for good; none once the agreement has gone.
    static std::optional<int> AgreedFee(const TransferHistory& deal);
};
