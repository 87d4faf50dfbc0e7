#include "transfers/transfer_market.h"
#include "world/date_manager.h"

// Summer: July and August of this year. Winter: the January of the running season. First and last day belong to them.

Date TransferMarket::GetSummerWindowStartDate() { return Date(DateManager::gameDate.Year(), 7, 1); }
Date TransferMarket::GetSummerWindowEndDate() { return Date(DateManager::gameDate.Year(), 8, 31); }
Date TransferMarket::GetWinterWindowStartDate() { return Date(DateManager::GetEndOfSeasonDate().Year(), 1, 1); }
Date TransferMarket::GetWinterWindowEndDate() { return Date(DateManager::GetEndOfSeasonDate().Year(), 1, 31); }

bool TransferMarket::IsOpen()
{
    const Date today = DateManager::gameDate;
    return (today >= GetSummerWindowStartDate() && today <= GetSummerWindowEndDate()) ||
           (today >= GetWinterWindowStartDate() && today <= GetWinterWindowEndDate());
}
