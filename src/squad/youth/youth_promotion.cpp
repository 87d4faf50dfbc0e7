#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/player/wage_estimate.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

/// A fifth more than he is worth, and a tenth of a year's wage for signing.
YouthManager::FirstContract YouthManager::GetFirstContract(const Player& scholar, Club& club)
{
    const int wage = Utils::RoundFigure(SteadyWageEstimate(scholar, club) * 1.2f);
    return {wage, Utils::RoundFigure(wage * 52 * 0.1f)};
}

void YouthManager::Promote(Player& scholar)
{
    if (!MyClub() || !scholar.IsAcademyPlayer())
        return;
    MyClub()->_squadController->SignScholar(&scholar);
    Letter{.kind = MailType::NewContractOfferConfirmed,
           .player = &scholar,
           .urgency = Urgency::None,
           .expiry = 3,
           .delay = 1}
        .Send();
    TransferMarket::ClearPlayerBid(&scholar);
}
