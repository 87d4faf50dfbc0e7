#include "engine/core/log.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/records/club.h"

#include <limits>

// Requests are taken by value: the caller's own may be the one that a list or a club is about to let go.

int TransferMarket::GetNextRequestID()
{
    return std::exchange(s_IDIter, s_IDIter < std::numeric_limits<int>::max() ? s_IDIter + 1 : 0);
}

void TransferMarket::AddSearchRequest(PlayerSearch request)
{
    if (!request || !request->_requestee)
    {
        engine::Log::Warning("Null request");
        return;
    }
    if (!request->_requestee->_squadController->IsActiveRequest(request.get()))
        engine::Log::Error("Additional club search created");
    s_searchRequests[request->_position].push_back(request);
}

void TransferMarket::RemoveSearchRequest(PlayerSearch request)
{
    if (!request)
        return;
    if (Searches* searches = s_searchRequests.Find(request->_position))
        std::erase(*searches, request);
    if (request->_requestee && request->_requestee->_squadController->IsActiveRequest(request.get()))
        request->_requestee->_squadController->ClearActiveSearch();
}

void TransferMarket::SwapToBackupSearch(PlayerSearch request)
{
    if (request->_backupPosition == request->_position)
        return;
    std::erase(s_searchRequests[request->_position], request);
    request->_position = request->_backupPosition;
    AddSearchRequest(request);
}

/// Those for a youngster of any position are left out.
TransferMarket::Searches TransferMarket::GetSearchRequestsForClub(const Club* forClub)
{
    Searches found;
    for (int position = 0; position < static_cast<int>(PlayingPosition::Count); ++position)
        for (const PlayerSearch& search : GetSearchRequestsForPosition(static_cast<PlayingPosition>(position)))
            if (search->_requestee == forClub)
                found.push_back(search);
    return found;
}

TransferMarket::Searches TransferMarket::GetSearchRequestsForPosition(PlayingPosition position)
{
    const Searches* searches = s_searchRequests.Find(position);
    return searches ? *searches : Searches();
}

void TransferMarket::WipeSearches()
{
    for (auto& [position, searches] : s_searchRequests)
        searches.clear();
    s_activeOffers.Clear();
    s_IDIter = 0;
    _prevManagerRequests.clear();
}
