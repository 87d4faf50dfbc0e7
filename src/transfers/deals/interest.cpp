#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

namespace
{
/// Without a work permit he can't come, however much he'd like to.
bool WouldListenToUser(Player& player)
{
    return MyClub()->CanClubSignPlayer(player) != ForeignPlayerPolicy::WorkPermit &&
           player.GetApproachResponseForRole(MyClub()) != Player::ClubApproachResponse::NotInterested;
}

/// As he promised when the user registered his interest.
void LetAgentWrite(Player& player, MailType answer)
{
    Letter{.kind = answer, .sender = Utils::GetAgentName(&player, false), .player = &player, .expiry = 5}.Send();
}

std::string KeeperOfShortlist(const Club& club)
{
    const Staff* keeper = club.GetStaffMember(StaffType::HeadScout);
    if (!keeper)
        keeper = club.GetAssistantManager();
    return keeper ? keeper->_name : MailManager::GetFromMyClubAddress();
}
}

void TransferMarket::RegisterInterest(Player* target)
{
    if (!HasInterest(target))
        preOffers.push_back(target);
}

void TransferMarket::CancelInterest(Player* target) { std::erase(preOffers, target); }
bool TransferMarket::HasInterest(const Player* target)
{
    return std::ranges::find(preOffers, target) != preOffers.end();
}

/// The agents of those who are free now say whether their clients would come.
void TransferMarket::CheckPreOffersOnWindowOpening()
{
    if (!MyClub())
        return;
    for (Player* player : std::exchange(preOffers, {}))
        if (!player->GetClub())
            LetAgentWrite(*player, WouldListenToUser(*player) ? MailType::PlayerPreInterest
                                                              : MailType::PlayerPreInterestNo);
}

void TransferMarket::AnswerInterestInRetired(Player& retired)
{
    if (MyClub() && HasInterest(&retired))
        LetAgentWrite(retired, MailType::PlayerPreInterestNo);
    CancelInterest(&retired);
}

/// On 30 June the user hears who on his shortlist is about to be free, and would listen. Whoever has signed for the
/// summer isn't.
void TransferMarket::CheckShortlistOnWindowOpening()
{
    const Club* myClub = MyClub();
    if (!myClub)
        return;
    for (const int playerID : GetShortlistedPlayerIDs())
    {
        Player* player = DataManager::Instance()->FindPlayer(playerID);
        if (player && player->GetClub() && player->GetClub() != myClub && !player->IsOnLoan() &&
            player->GetContractExpiryYear() <= DateManager::gameDate.Year() && WouldListenToUser(*player) &&
            !LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(myClub->_clubID, playerID) &&
            !PreContractManager::DoesPlayerHavePreContractAgreement(playerID))
            Letter{.kind = MailType::ShortlistPlayerFree,
                   .sender = KeeperOfShortlist(*myClub),
                   .player = player,
                   .delay = 1}
                .Send();
    }
}

/// The manager's targets are kept nowhere but in his mail, which may lie there longer than he stays.
bool TransferMarket::WasTransferTarget(int transferredPlayerID)
{
    const Mail* targets = MailManager::GetMail(MailType::TransferTargets);
    const Staff* manager = MyClub() ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    return targets && manager && targets->IsSignedBy(*manager) &&
           std::ranges::count(targets->GetListedIDs(), transferredPlayerID) > 0;
}
