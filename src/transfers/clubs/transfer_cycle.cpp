#include "calendar/day_part.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/records/club.h"

namespace
{
enum CycleStep { kPlanning, kSearching, kDeciding, kStepCount };

/// The manager is pleased or not when the time for his request has run out.
void CountDownManagersRequest()
{
    if (TransferMarket::IsManagerReqActive() && TransferMarket::_manReqDeadline > 0 &&
        --TransferMarket::_manReqDeadline == 0)
        TransferMarket::ClearManagerRequest(true);
}
}

void TransferMarket::TransferWindowUpdate()
{
    UpdateScoutSearches();
    switch (std::exchange(s_searchDay, (s_searchDay + 1) % kStepCount))
    {
    case kPlanning:
        ForEachClub([](Club& club) { club._squadController->TransferWindowUpdate(WindowState::During); });
        break;
    case kSearching:
        CountDownManagersRequest();
        ProcessSearches(true);
        break;
    case kDeciding:
        ProcessOffers(false);
        break;
    }
}

/// Between the windows only free agents have offers, and only the user's.
void TransferMarket::OutOfTransferWindowUpdate()
{
    UpdateScoutSearches();
    ProcessOffers(false);
}

/// However often the user stops the days, a club whose offer is out doesn't make another.
void TransferMarket::ExpediteSearches() { ProcessSearches(false); }
