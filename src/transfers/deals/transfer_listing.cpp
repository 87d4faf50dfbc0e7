#include "transfers/deals/transfer_listing.h"

#include "engine/core/numbers.h"
#include "messages/ticker_tape_list.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "transfers/market_mail.h"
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
    transferFee = {worth, Utils::RoundFigure(worth * 0.5f), Utils::RoundFigure(worth * 2.0f)};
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
        return Refuse({"DealOffNotOurPlayer", {player._playerName}});
    return player.IsTransferLocked() && Refuse({"E_TransferListTransBlocked"});
}

/// Only a chairman may run the squad down.
void TransferListing::OnAccept()
{
    if (IsDealOff())
        return;
    End(Ending::Back);
    if (_myClub->_squadController->GetPlayerCount() < SquadController::GetMinSquadSize() &&
        User().userRole != UserRole::Chairman)
        return BlockListing();
    const int asking = GetListedPrice();
    player.TransferListPlayer(asking);
    Show::Notification(MailManager::GetFromMyClubAddress(),
                       Sentence{"PlayerNameTransferListed", {player._playerName}}.Text(), false);
    TransferMarket::FindImmediateBuyersForPlayer(&player, asking, false);
}

void TransferListing::BlockListing()
{
    const bool isDirector = User().userRole == UserRole::Director;
    const MailType type = isDirector ? MailType::TransferListBlocked : MailType::TransferBlockedChairman;
    if (!MailManager::DoesMailForPlayerExist(type, &player))
        Send({.type = type,
              .sender = MailManager::GetFromMyClubAddress(),
              .expiry = 14,
              .player = &player,
              .club = _myClub,
              .values = {isDirector ? GetActualTransferFee() : 0}});
    NotifyOfClubMail();
}

/// A director may not hawk a first-team player who has more than a year to run. While an offer waits for its answer,
/// no new ones come.
void TransferListing::OnOfferToClubs()
{
    using enum MailType;
    if (IsDealOff())
        return;
    if (User().userRole == UserRole::Director && player._squadStatus == SquadStatus::FirstString &&
        player.GetRemainingContractMonths() > 12)
    {
        Refuse({"TransferPlayerBlocked"});
        return;
    }
    End(Ending::Back);
    TickerTapeList::ShowWarning(_myClub, engine::Terms::Get("E_LoanAccepted"));
    const auto waits = [this](MailType type) { return MailManager::DoesMailForPlayerExist(type, &player); };
    if (std::ranges::none_of(std::array{TransferOfferReceived1, OfferWithNoFee, TransferCompletedAdvisor}, waits))
        TransferMarket::FindImmediateBuyersForPlayer(&player, GetActualTransferFee(), false);
}
