/*
 * Answers whether a transfer window is open, and how far it has run, from the game date and the
 * end of the season. No state is kept: OpenWindow builds both windows anew at each call, and the
 * day counts rest on it.
 */
#include "transfers/transfer_market.h"
#include "world/date_manager.h"

// Summer: July and August of this year. Winter: the January of the running season. First and last day belong to them.

namespace
{
struct TransferWindow
{
    Date first, last;
};

std::optional<TransferWindow> OpenWindow()
{
    const TransferWindow windows[] = {
        {TransferMarket::GetSummerWindowStartDate(), TransferMarket::GetSummerWindowEndDate()},
        {TransferMarket::GetWinterWindowStartDate(), TransferMarket::GetWinterWindowEndDate()}};
    for (const TransferWindow& window : windows)
        if (DateManager::gameDate >= window.first && DateManager::gameDate <= window.last)
            return window;
    return std::nullopt;
}
}

Date TransferMarket::GetSummerWindowStartDate() { return Date(DateManager::gameDate.Year(), 7, 1); }
Date TransferMarket::GetSummerWindowEndDate() { return Date(DateManager::gameDate.Year(), 8, 31); }
// For a season that ends in 2025 this is January 2025, even when asked in October 2024.
Date TransferMarket::GetWinterWindowStartDate() { return Date(DateManager::GetEndOfSeasonDate().Year(), 1, 1); }
Date TransferMarket::GetWinterWindowEndDate() { return Date(DateManager::GetEndOfSeasonDate().Year(), 1, 31); }

bool TransferMarket::IsOpen() { return OpenWindow().has_value(); }

Date TransferMarket::GetNextWindowStartDate()
{
    const Date summer = GetSummerWindowStartDate();
    // From 1 July itself the answer is already the winter window.
    return DateManager::gameDate < summer ? summer : GetWinterWindowStartDate();
}

int TransferMarket::GetDaysLeftOfTransferWindow()
{
    const auto window = OpenWindow();
    // The last day gives 0 as well, so only IsOpen tells it from a closed window.
    return window ? window->last - DateManager::gameDate : 0;
}

int TransferMarket::DaysIntoWindow()
{
    const auto window = OpenWindow();
    return window ? DateManager::gameDate - window->first : 0;
}
