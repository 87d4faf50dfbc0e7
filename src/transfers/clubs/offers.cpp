#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
/// The user may meet a free agent again. What he offers last is what counts.
void FileOffer(Player& player, const PlayerTransferOffer& offer)
{
    PlayerOfferList& list = TransferMarket::s_activeOffers[player._pID];
    list.offeree = &player;
    if (offer._club == MyClub())
        std::erase_if(list.offers, [&](const PlayerTransferOffer& earlier) { return earlier._club == offer._club; });
    list.offers.push_back(offer);
}

/// In the last month of a window a board that has lost patience with overspending takes the first offer.
bool MustSell()
{
    const int month = DateManager::gameDate.Month();
    return User().userMessageData.DaysOverTransferBudget >= 1 && (month == August || month == January) &&
           MyClub()->_financeController->ShouldForceSell();
}

/// The manager wants to keep those he needs; the player wants to go to a far better club.
void HearManagerAndPlayer(Player& player, Club& bidder)
{
    using enum TickerTapePanelType;
    const int clubRating = MyClub()->GetClubRating();
    const bool isCover =
        player._squadStatus == SquadStatus::SecondString || player._squadStatus == SquadStatus::Reserves;
    const bool isGoodCover =
        isCover && player.GetRoundedOverallRating() > clubRating - 4 && player.GetRemainingContractMonths() > 6;
    const PlayerSeasonStats& season = player._seasonStats;
    const bool hardlyPlays = 2 * season._matchesPlayed < season._matchesAvailableForSelection;
    Staff* manager = IsFootballRole(User().userRole) ? nullptr : MyClub()->GetStaffMember(StaffType::Manager);
    if (manager && (isGoodCover || player._squadStatus == SquadStatus::FirstString))
        TickerTapeList::NewMessage(manager,
                                   isGoodCover || hardlyPlays ? ManagerDontSellPlayerRes : ManagerDontSellPlayer,
                                   "ButtonOkay", "PlayerProfile", 0, player._pID);
    if (bidder.GetClubRating() > clubRating + 8)
        TickerTapeList::NewMessage(&player, PlayerWantsToJoinClub, "", "ButtonOkay", 0, bidder._clubID);
}

/// The user hears of no offer for a newcomer, and of none far below the player's worth.
void MakeOfferToUser(Player& player, const PlayerTransferOffer& offer)
{
    constexpr int kDaysOfNewcomer = 90;
    constexpr int kLastOfferType = 3;
    Club& bidder = *offer._club;
    const int worth = player.GetGenericPlayerValuation();
    int fee = 0, wage = 0;
    TransferMarket::GetImmediateBuyerOffer(&player, player.GetBaseValueToClub(&bidder), false, &bidder, fee, wage);
    if (player.GetTimeInJob() <= kDaysOfNewcomer || fee < engine::Truncate(User().transferOfferCutOffVal * worth))
        return;
    FileOffer(player, offer);

    if (MustSell())
    {
        bidder._squadController->Hire(&player, offer._wageAmount, fee, -1, -1);
        Letter{.kind = MailType::PlayerSoldByBoard, .player = &player, .club = &bidder, .values = {fee}}.Send();
        return;
    }
    if (IsFootballRole(User().userRole) &&
        TransferMarket::HandleTransferForManagerRole(&player, &bidder, fee, offer._wageAmount, worth))
        return;
    Letter{.kind = MailType::TransferOfferReceived1,
           .sender = Mail::GetManagerAtClubAddressLine(&bidder),
           .player = &player,
           .club = &bidder,
           .values = {fee, offer._wageAmount, engine::Random::Between(0, kLastOfferType)},
           .urgency = Urgency::MustBeAnswered,
           .expiry = 14}
        .Send();
    HearManagerAndPlayer(player, bidder);
}
}

/// The user gets one offer for a player at a time.
void TransferMarket::MakeOffer(Player* offeree, const PlayerTransferOffer& offer)
{
    if (!MyClub() || offeree->GetClub() != MyClub())
        FileOffer(*offeree, offer);
    else if (!HasOfferBeenMadeForPlayer(offeree))
        MakeOfferToUser(*offeree, offer);
}

bool TransferMarket::HasOfferBeenMadeForPlayer(const Player* player)
{
    const PlayerOfferList* list = player ? s_activeOffers.Find(player->_pID) : nullptr;
    return list && !list->offers.empty();
}

int TransferMarket::GetBidAmount(Player* player, const PlayerTransferOffer& offer, int numBids)
{
    return offer._club == MyClub() ? GetLastPlayerBidAmount(player) : GetGenericBidAmount(player, offer, numBids);
}

/// The asking price and a tenth of what he is worth to the buyer, as far as the money goes; more against rivals.
int TransferMarket::GetGenericBidAmount(Player* player, const PlayerTransferOffer& offer, int numBids)
{
    const float asked = player->GetMinTransferFee(false);
    int bid = engine::Truncate(asked + player->GetBaseValueToClub(offer._club) / 10.0f);
    if (offer._linkedRequest)
        bid = std::min(bid, offer._linkedRequest->_maxPrice);
    if (numBids >= 2)
        bid = engine::Truncate(bid * 1.15f);
    return Utils::RoundFigure(bid);
}
