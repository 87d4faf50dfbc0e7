#include "calendar/day_part.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
struct WinningBid
{
    const PlayerTransferOffer* offer = nullptr;
    int fee = 0;
};

/// Letters in which the user is asked whether he sells.
constexpr MailType kBidLetters[] = {
    MailType::TransferOfferReceived1,   MailType::TransferOfferReceived2,      MailType::OfferWithNoFee,
    MailType::TransferOfferDirectorAsk, MailType::TransferOfferDirectorNegAsk, MailType::TransferCompletedAdvisor,
    MailType::TransferAgreePayment,
};

bool IsUsersPlayer(const Player* player) { return player && MyClub() && player->GetClub() == MyClub(); }

/// A letter about an offer for him lies in the inbox, or is on its way.
bool IsUserToAnswer(Player* player)
{
    return std::ranges::any_of(kBidLetters,
                               [&](MailType kind) { return MailManager::DoesMailForPlayerExist(kind, player); });
}

/// Offers for the user's players wait for his answer; those for somebody who has moved or retired meanwhile lapse.
bool CanMove(const Player* player)
{
    return player && player->_clubID > 0 && !player->IsOnLoan() && !player->IsTransferLocked() &&
           !IsUsersPlayer(player);
}

/// A German squad must have a dozen of the country's own players.
bool IsNeededByLeaguesRules(const Player& player)
{
    constexpr int kFewestNationals = 12;
    const Club& club = *player.GetClub();
    return club.GetLeaguesTransferPolicy() == ForeignPlayerPolicy::Min12NationalPlayers &&
           player._countryID == club._countryID && club.GetNumNationalPlayers() <= kFewestNationals;
}

/// Several sales of one day must not take a club's last goalkeeper, or leave it short.
bool CanBeSpared(const Player& player)
{
    if (!player.GetClub())
        return true;
    const SquadController& squad = *player.GetClub()->_squadController;
    return squad.GetPlayerCount() >= SquadController::GetMinSquadSize() && !IsNeededByLeaguesRules(player) &&
           (player._position != PlayingPosition::GK ||
            std::ranges::count(squad._allPlayers, PlayingPosition::GK, &Player::_position) > 1);
}

/// Several signings of one day must not take a computer club beyond what its league allows, either.
bool IsAgainstLeaguesRules(Player& player, const PlayerTransferOffer& offer)
{
    return offer._club != MyClub() && offer._agreedFee <= 0 && !MaySign(*offer._club, player);
}

/// What the user has agreed with the player's club; 0 without such a deal. It binds his club when he has left it, too.
int FeeAgreedByUser(const Player& player, const PlayerTransferOffer& offer)
{
    if (!player.GetClub())
        return 0;
    const bool isDealOpen = offer._club == MyClub() && TransferMarket::HasHadBidAccepted(&player);
    return isDealOpen ? TransferMarket::GetLastPlayerBidAmount(&player) : offer._agreedFee;
}

/// A listed player has his price and a free agent none: they go where the wage is highest.
WinningBid HighestWage(const PlayerOfferList& list)
{
    const auto best = std::ranges::max_element(list.offers, {}, &PlayerTransferOffer::_wageAmount);
    if (best == list.offers.end() || best->_wageAmount <= 0)
        return {};
    const int agreed = FeeAgreedByUser(*list.offeree, *best);
    return {&*best, agreed > 0 ? agreed : list.offeree->IsTransferListed() ? list.offeree->_listedValue : 0};
}

/// A computer club has to have the asking price, and to think the player worth more. The user has agreed a fee before.
bool IsEligible(Player& player, const PlayerTransferOffer& offer, int asked)
{
    if (offer._club == MyClub() || FeeAgreedByUser(player, offer) > 0)
        return FeeAgreedByUser(player, offer) > 0;
    return (!offer._linkedRequest || offer._linkedRequest->_maxPrice >= asked) &&
           asked < player.GetBaseValueToClub(offer._club);
}

/// A club sells for the highest fee. Between equal fees the wage decides.
WinningBid HighestFee(const PlayerOfferList& list)
{
    Player* player = list.offeree;
    const int asked = player->GetMinTransferFee(false);
    WinningBid best;
    for (const PlayerTransferOffer& offer : list.offers)
    {
        if (!IsEligible(*player, offer, asked))
            continue;
        const int agreed = FeeAgreedByUser(*player, offer);
        const int fee =
            agreed > 0 ? agreed : TransferMarket::GetBidAmount(player, offer, static_cast<int>(list.offers.size()));
        if (std::pair(fee, offer._wageAmount) > std::pair(best.fee, best.offer ? best.offer->_wageAmount : 0))
            best = {&offer, fee};
    }
    return best;
}

void Sign(Player& player, const PlayerTransferOffer& offer, int fee)
{
    if (offer.signingOnFee >= 0) // else his agent's fee is paid with the usual one
        offer._club->_financeController->PayAgentFee(offer._wageAmount, offer.years, Utils::GetAgent(&player));
    offer._club->_squadController->Hire(&player, offer._wageAmount, fee, offer.years, offer.signingOnFee);
}

/// Whoever has bid for a player under contract plans anew; who was outbid for another goes on looking.
void Decide(PlayerOfferList list)
{
    Player* player = list.offeree;
    std::erase_if(list.offers, [&](const auto& offer) { return IsAgainstLeaguesRules(*player, offer); });
    Club* oldClub = player->GetClub();
    const bool isUnderContract = oldClub && !player->IsTransferListed();
    const auto ours = std::ranges::find(list.offers, MyClub(), &PlayerTransferOffer::_club);
    const PlayerTransferOffer* ourOffer = ours == list.offers.end() ? nullptr : &*ours;
    const bool isForSale = ourOffer || CanBeSpared(*player); // a club that has dealt with the user keeps its word
    const auto [winner, fee] = !isForSale ? WinningBid() : isUnderContract ? HighestFee(list) : HighestWage(list);
    if (winner)
        Sign(*player, *winner, fee);
    for (const PlayerTransferOffer& offer : list.offers)
        if (isUnderContract || &offer == winner)
            TransferMarket::RemoveSearchRequest(offer._linkedRequest);
    TransferMarket::InformMyClubIfNeeded(oldClub, winner ? winner->_club : nullptr, player, ourOffer, winner);
}
}

void TransferMarket::ProcessOffers(bool endOfWindow)
{
    const auto offers = s_activeOffers; // a signing may withdraw others
    for (const auto& entry : offers)
        if (CanMove(entry.second.offeree))
            RunPart([&] { Decide(entry.second); });
    ClearActiveOffers(endOfWindow);
}

void TransferMarket::InformMyClubIfNeeded(Club* oldClub, Club* joiningClub, Player* player,
                                          const PlayerTransferOffer* ourOffer, const PlayerTransferOffer* winningOffer)
{
    const auto agentWrites = [&](MailType type) {
        Letter{.kind = type, .sender = Utils::GetAgentName(player, false), .player = player, .expiry = 3}.Send();
    };
    if (joiningClub && joiningClub == MyClub())
        return agentWrites(MailType::ContractOfferAccepted);
    const bool hadFeeAgreed = joiningClub && oldClub && HasHadBidAccepted(player);
    if (!ourOffer && !hadFeeAgreed)
        return;
    MailManager::ClearMailForPlayer(MailType::ContractOfferInterested, player);
    if (!winningOffer || !player->GetClub() || player->IsTransferListed())
        agentWrites(MailType::TransferCancelled);
    else if (oldClub)
        Letter{
            .kind = MailType::TransferRejectedOutBid, .sender = oldClub->_clubName, .player = player, .club = oldClub}
            .Send();
    else
        agentWrites(MailType::ContractRejectedOutBid);
    ClearPlayerBid(player);
}

/// Once the user has answered, others may bid for his player. Whom he won't lend is remembered until the window shuts.
void TransferMarket::ClearActiveOffers(bool endOfWindow)
{
    if (endOfWindow)
    {
        ForEachClub([](Club& club) { club._squadController->ResetTransferStates(); });
        for (const MailType bid : kBidLetters)
            MailManager::ClearMailOfType(bid);
    }
    for (auto& [playerID, list] : std::exchange(s_activeOffers, {}))
        if (!endOfWindow && IsUsersPlayer(list.offeree))
        {
            if (!IsUserToAnswer(list.offeree))
                list.offers.clear();
            s_activeOffers[playerID] = std::move(list);
        }
}
