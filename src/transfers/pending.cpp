// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"

[[gnu::weak]] void LoanAgreementManager::CheckOptionsToBuyUsingSeasonStats()
{
    PENDING("LoanAgreementManager::CheckOptionsToBuyUsingSeasonStats");
}
[[gnu::weak]] void LoanAgreementManager::TransferPlayersUsingLoanOptionAgreements()
{
    PENDING("LoanAgreementManager::TransferPlayersUsingLoanOptionAgreements");
}
[[gnu::weak]] void LoanAgreementManager::ClearUnusedLoanAgreements()
{
    PENDING("LoanAgreementManager::ClearUnusedLoanAgreements");
}

[[gnu::weak]] void PreContractManager::TransferPlayersUsingPreContractAgreements()
{
    PENDING("PreContractManager::TransferPlayersUsingPreContractAgreements");
}

[[gnu::weak]] void TransferMarket::CancelScoutSearch(StaffType) { PENDING("TransferMarket::CancelScoutSearch"); }
[[gnu::weak]] void TransferMarket::Load(bool)
{
    PENDING("TransferMarket::Load");
    loadComplete = true;
}
[[gnu::weak]] bool TransferMarket::Save()
{
    PENDING("TransferMarket::Save");
    return true;
}
[[gnu::weak]] void TransferMarket::HardReset()
{
    PENDING("TransferMarket::HardReset");
    s_searchRequests.Clear();
    ClearShortlistedPlayers();
}
[[gnu::weak]] void TransferMarket::Reset() { PENDING("TransferMarket::Reset"); }
[[gnu::weak]] void TransferMarket::TransferWindowUpdate() { PENDING("TransferMarket::TransferWindowUpdate"); }
[[gnu::weak]] void TransferMarket::OutOfTransferWindowUpdate() { PENDING("TransferMarket::OutOfTransferWindowUpdate"); }
[[gnu::weak]] void TransferMarket::CheckShortlistOnWIndowOpening()
{
    PENDING("TransferMarket::CheckShortlistOnWIndowOpening");
}
[[gnu::weak]] void TransferMarket::CheckPreOffersOnWIndowOpening()
{
    PENDING("TransferMarket::CheckPreOffersOnWIndowOpening");
}
[[gnu::weak]] void TransferMarket::DailyUpdate() { PENDING("TransferMarket::DailyUpdate"); }
[[gnu::weak]] void TransferMarket::ExpediteSearches() { PENDING("TransferMarket::ExpediteSearches"); }
[[gnu::weak]] void TransferMarket::DistributeFreeYouth() { PENDING("TransferMarket::DistributeFreeYouth"); }
[[gnu::weak]] void TransferMarket::QuickLoanPlayer(Player*) { PENDING("TransferMarket::QuickLoanPlayer"); }
[[gnu::weak]] void TransferMarket::CheckForAndProcessAcademyPlayerApproaches()
{
    PENDING("TransferMarket::CheckForAndProcessAcademyPlayerApproaches");
}
[[gnu::weak]] void TransferMarket::ListPlayer(Player*) { PENDING("TransferMarket::ListPlayer"); }
[[gnu::weak]] void TransferMarket::UnlistPlayer(Player*) { PENDING("TransferMarket::UnlistPlayer"); }
[[gnu::weak]] void TransferMarket::ClearPlayerBids() { PENDING("TransferMarket::ClearPlayerBids"); }
[[gnu::weak]] void TransferMarket::ClearManagerRequest(bool) { PENDING("TransferMarket::ClearManagerRequest"); }
[[gnu::weak]] bool TransferMarket::IsScoutReportAvailable(int, PlayerScoutReportType)
{
    PENDING("TransferMarket::IsScoutReportAvailable");
    return {};
}
[[gnu::weak]] void TransferMarket::RemoveScoutReportForRetiredPlayer(int)
{
    PENDING("TransferMarket::RemoveScoutReportForRetiredPlayer");
}
[[gnu::weak]] void TransferMarket::AddToTransferHistory(Player*, Date, Club*, Club*, int)
{
    PENDING("TransferMarket::AddToTransferHistory");
}
[[gnu::weak]] void TransferMarket::AddToGlobalTransferHistory(Player*, Date, Club*, Club*, int)
{
    PENDING("TransferMarket::AddToGlobalTransferHistory");
}
[[gnu::weak]] void TransferMarket::AddScoutReport(int, PlayerScoutReportType, StaffType, int)
{
    PENDING("TransferMarket::AddScoutReport");
}
[[gnu::weak]] bool TransferMarket::WasPlayerRecentManagerRequest(int, TransferPrio*)
{
    PENDING("TransferMarket::WasPlayerRecentManagerRequest");
    return {};
}
[[gnu::weak]] bool TransferMarket::WasTransferTarget(int)
{
    PENDING("TransferMarket::WasTransferTarget");
    return {};
}
[[gnu::weak]] void TransferMarket::SendLoanOfferForMyPlayer(Player*, Club*, LoanLengthRestriction, LoanType)
{
    PENDING("TransferMarket::SendLoanOfferForMyPlayer");
}
[[gnu::weak]] void TransferMarket::UpdateScoutReports() { PENDING("TransferMarket::UpdateScoutReports"); }
[[gnu::weak]] void TransferMarket::FindYouthPlayerToRecommend()
{
    PENDING("TransferMarket::FindYouthPlayerToRecommend");
}
[[gnu::weak]] void TransferMarket::FindLoaneeOffer() { PENDING("TransferMarket::FindLoaneeOffer"); }
[[gnu::weak]] void TransferMarket::FindU23PlayerToRecommend(bool)
{
    PENDING("TransferMarket::FindU23PlayerToRecommend");
}
[[gnu::weak]] void TransferMarket::RecommendOverseasPlayer() { PENDING("TransferMarket::RecommendOverseasPlayer"); }
[[gnu::weak]] void TransferMarket::FindLoanTargetsForPlayer(Player*, LoanLengthRestriction, int, bool)
{
    PENDING("TransferMarket::FindLoanTargetsForPlayer");
}
[[gnu::weak]] bool TransferMarket::FindImmediateBuyersForPlayer(Player*, int, bool)
{
    PENDING("TransferMarket::FindImmediateBuyersForPlayer");
    return {};
}
