// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "transfers/transfer_market.h"

[[gnu::weak]] void TransferMarket::CheckShortlistOnWIndowOpening()
{
    PENDING("TransferMarket::CheckShortlistOnWIndowOpening");
}
[[gnu::weak]] void TransferMarket::CheckPreOffersOnWIndowOpening()
{
    PENDING("TransferMarket::CheckPreOffersOnWIndowOpening");
}
[[gnu::weak]] bool TransferMarket::WasTransferTarget(int)
{
    PENDING("TransferMarket::WasTransferTarget");
    return {};
}
[[gnu::weak]] bool TransferMarket::FindImmediateBuyersForPlayer(Player*, int, bool)
{
    PENDING("TransferMarket::FindImmediateBuyersForPlayer");
    return {};
}
[[gnu::weak]] bool TransferMarket::HandleTransferForManagerRole(Player*, Club*, int, int, int)
{
    PENDING("TransferMarket::HandleTransferForManagerRole");
    return {};
}
