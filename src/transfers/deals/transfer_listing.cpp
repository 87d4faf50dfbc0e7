#include "transfers/deals/transfer_listing.h"

#include "engine/core/numbers.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

TransferListing::TransferListing(Player& unwanted) : player(unwanted)
{
    const int worth = player.GetGenericPlayerValuation();
    const int most = MayOfferToClubs() ? Utils::RoundFigure(worth * 2.0f) : worth; // nobody is listed for more
    transferFee = {worth, Utils::RoundFigure(worth * 0.5f), most};
}

int TransferListing::RoundTransferFee(float fee) { return engine::Truncate(engine::Rounded(fee / 50) * 50.0); }

int TransferListing::GetListedPrice() const
{
    return std::min(GetActualTransferFee(), player.GetGenericPlayerValuation());
}

bool TransferListing::IsDealOff()
{
    if (IsOver() || HasLostHisJob())
        return true;
    if (player.GetClub() != _myClub || player.IsOnLoan())
        return Refuse({"DealOffNotOurPlayer", {SpokenName(player)}});
    return player.IsTransferLocked() && Refuse({"E_TransferListTransBlocked"});
}

void TransferListing::OnAccept()
{
    if (IsDealOff())
        return;
    End(Ending::Back);
    List(player, GetActualTransferFee());
}

/// Only a chairman may run the squad down.
void TransferListing::List(Player& player, int asking)
{
    const Club& club = *MyClub();
    if (club._squadController->GetPlayerCount() < SquadController::GetMinSquadSize() &&
        User().userRole != UserRole::Chairman)
        return BlockListing(player, asking);
    const int price = std::min(asking, player.GetGenericPlayerValuation());
    player.TransferListPlayer(price);
    const bool isWanted =
        HasOfferWaiting(player) || TransferMarket::FindImmediateBuyersForPlayer(&player, price, false);
    if (player.GetClub() == &club) // a director may have sold him at once
        Announce(MailManager::GetFromMyClubAddress(),
                 {isWanted ? "NoticeListedAndWanted" : "NoticeListed", {SpokenName(player)}});
}

void TransferListing::BlockListing(Player& player, int asking)
{
    const bool isDirector = User().userRole == UserRole::Director;
    const MailType type = isDirector ? MailType::TransferListBlocked : MailType::TransferBlockedChairman;
    if (!MailManager::DoesMailForPlayerExist(type, &player))
        Letter{.kind = type, .player = &player, .club = MyClub(), .values = {isDirector ? asking : 0}, .expiry = 14}
            .Send();
    Announce(MailManager::GetFromMyClubAddress(), {"NoticeListingBlocked", {SpokenName(player)}}, false);
}

bool TransferListing::HasOfferWaiting(Player& player)
{
    using enum MailType;
    return std::ranges::any_of(std::array{TransferOfferReceived1, OfferWithNoFee, TransferCompletedAdvisor},
                               [&](MailType type) { return MailManager::DoesMailForPlayerExist(type, &player); });
}

bool TransferListing::MayOfferToClubs() const
{
    return User().userRole != UserRole::Director || player._squadStatus != SquadStatus::FirstString ||
           player.GetRemainingContractMonths() <= 12;
}

/// While an offer waits for its answer, no new ones come. The user hears at once what came of it.
void TransferListing::OnOfferToClubs()
{
    if (IsDealOff())
        return;
    if (!MayOfferToClubs())
    {
        Refuse({"TransferPlayerBlocked"});
        return;
    }
    End(Ending::Back);
    SellingTalks::LetEverybodyBid(player);
    const char* outcome = transferFee.CanDecrease() ? "SoundedOutNobody" : "SoundedOutNobodyAtLowest";
    if (HasOfferWaiting(player))
        outcome = "SoundedOutBefore";
    else if (TransferMarket::FindImmediateBuyersForPlayer(&player, GetActualTransferFee(), false))
        outcome =
            IsFootballRole(User().userRole) && !HasOfferWaiting(player) ? "SoundedOutByBoard" : "SoundedOutOffers";
    TickerTapeList::ShowWarning(_myClub, Sentence{outcome, {SpokenName(player)}}.Text());
}
