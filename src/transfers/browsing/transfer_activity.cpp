#include "transfers/browsing/transfer_activity.h"

#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

TransferActivity::TransferActivity(CurrentView view)
{
    const auto add = [this](const std::vector<TransferHistory>& more) {
        deals.insert(deals.end(), more.begin(), more.end());
    };
    if (view != CurrentView::completed)
    {
        add(User().preContractManager.GetPreContractListAsTransferHistory());
        add(User().loanAgreementManager.GetLoanAgreementsListAsTransferHistory());
    }
    if (view != CurrentView::pending)
        add(TransferMarket::transferHistory);
    if (!MyClub())
        return;
    for (const TransferHistory& deal : deals)
    {
        if (deal.from == MyClub())
            feesRecieved += std::max(deal.fee, 0);
        else if (deal.to == MyClub())
            feesPaid += std::max(deal.fee, 0);
    }
}

std::optional<int> TransferActivity::AgreedFee(const TransferHistory& deal)
{
    const LoanAgreement* agreement =
        deal.player && deal.to ? LoanAgreementManager::GetClubsOptionToBuyPlayer(deal.to->_clubID, deal.player->_pID)
                               : nullptr;
    return agreement ? std::optional(agreement->signingFee) : std::nullopt;
}
