#include "transfers/browsing/transfer_activity.h"

#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
/// The user has agreed a fee for them or put his terms to them, and they haven't signed yet.
std::vector<TransferHistory> DealsInTheMaking()
{
    std::vector<TransferHistory> rows;
    for (const int playerID : TransferMarket::openPlayerBids.Keys())
    {
        Player* player = DataManager::Instance()->FindPlayer(playerID);
        PlayerBidState bid{};
        TransferMarket::IsPlayerBidOpen(player, bid);
        const bool isWeighing = TransferMarket::IsPlayerWeighingTerms(player);
        if (isWeighing || (bid == PlayerBidState::feeAccepted && player && player->GetClub() != MyClub()))
            rows.emplace_back().AddTransfer(player, TransferMarket::GetDeadlineOfDeal(player), player->GetClub(),
                                            MyClub(),
                                            isWeighing ? TransferHistory::TermsOffered : TransferHistory::FeeAgreed);
    }
    return rows;
}
}

TransferActivity::TransferActivity(CurrentView view)
{
    if (!MyClub())
        return;
    // His books also hold what rivals have won, and what he agreed for an earlier club.
    const auto add = [this](const std::vector<TransferHistory>& more) {
        std::ranges::copy_if(more, std::back_inserter(deals),
                             [](const TransferHistory& deal) { return deal.from == MyClub() || deal.to == MyClub(); });
    };
    if (view != CurrentView::completed)
    {
        add(DealsInTheMaking());
        add(User().preContractManager.GetPreContractListAsTransferHistory());
        std::vector<TransferHistory> toBuy = User().loanAgreementManager.GetLoanAgreementsListAsTransferHistory();
        std::erase_if(toBuy, [](const TransferHistory& deal) { // an option that the user takes is in the making
            return deal.to == MyClub() && TransferMarket::HasHadBidAccepted(deal.player);
        });
        add(toBuy);
    }
    if (view != CurrentView::pending)
        add(TransferMarket::transferHistory);
    for (const TransferHistory& deal : deals)
    {
        if (deal.from == MyClub())
            feesReceived += std::max(deal.fee, 0);
        else if (deal.to == MyClub())
            feesPaid += std::max(deal.fee, 0);
    }
}

std::optional<int> TransferActivity::AgreedFee(const TransferHistory& deal)
{
    if (deal.fee == TransferHistory::FeeAgreed || (deal.fee == TransferHistory::TermsOffered && deal.from))
        return TransferMarket::GetLastPlayerBidAmount(deal.player);
    const bool isToBuy = deal.fee == TransferHistory::ObligationToBuy || deal.fee == TransferHistory::OptionToBuy;
    const LoanAgreement* agreement =
        isToBuy && deal.player && deal.to
            ? LoanAgreementManager::GetClubsOptionToBuyPlayer(deal.to->_clubID, deal.player->_pID)
            : nullptr;
    return agreement ? std::optional(agreement->signingFee) : std::nullopt;
}
