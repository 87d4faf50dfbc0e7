#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr int kDaysOfOpenDeal = 3;
constexpr int kLastBid = 3;

PlayerBidDetails* BidFor(const Player* player)
{
    return player ? TransferMarket::openPlayerBids.Find(player->_pID) : nullptr;
}

/// More often than not a manager says what he thinks when a player he asked for gets away.
void LetManagerRegret(const Player& player, int delay)
{
    using enum TickerTapePanelType;
    TransferPrio priority{};
    if (!MyClub() || IsFootballRole(User().userRole) || player.GetClub() == MyClub() ||
        engine::Random::Below(0, 100) <= 40 || !TransferMarket::WasPlayerRecentManagerRequest(player._pID, &priority))
        return;
    const bool wasForSide = priority == TransferPrio::FirstString || priority == TransferPrio::FirstStringUpgrade;
    if (Staff* manager = MyClub()->GetStaffMember(StaffType::Manager))
        TickerTapeList::NewMessage(manager, wasForSide ? ManagerUnhappyNoSigning : ManagerDisappointedNoSigning, "",
                                   "ButtonOkay", delay, player._pID);
}

void LetDealFail(Player& player)
{
    Letter{.kind = MailType::YourTransferFailed, .player = &player, .urgency = Urgency::None}.Send();
    MailManager::ClearMailForPlayer(MailType::ContractOfferInterested, &player);
    LetManagerRegret(player, 0);
    LoanAgreementManager::LetOptionLapse(player);
}

/// The agent's letter asks for an answer once more, and the days stop for it on the last day for terms. A fee that was
/// agreed on the eve has no other day for that.
void RemindOfTerms(const Player& player)
{
    const int daysLeft = TransferMarket::GetDeadlineOfDeal(&player) - DateManager::gameDate;
    if (daysLeft != 0 && daysLeft != 1)
        return;
    for (Mail* mail : MailManager::GetMail(false))
    {
        if (mail->_mailType != MailType::ContractOfferInterested || mail->GetPlayer() != &player)
            continue;
        mail->_requiresAction = AnswerWithin(daysLeft);
        if (GameController* game = GameController::Instance(); game && daysLeft == 0)
            game->HaltAdvance();
    }
}
}

/// The count starts afresh for the contract talks.
void TransferMarket::PlayerTransferBidAccepted(Player* player, int fee)
{
    openPlayerBids[player->_pID] = {PlayerBidState::feeAccepted, DateManager::gameDate, fee, 0};
}

void TransferMarket::PlayerTransferBidFailed(Player* player, int fee, bool newBid)
{
    const bool counts = newBid || !BidFor(player);
    PlayerBidDetails& bid = openPlayerBids[player->_pID];
    bid = {PlayerBidState::none, DateManager::gameDate, fee, bid.numBids + counts};
}

/// Unless they were an insult they answer the letter in which his agent asked for them.
void TransferMarket::PlayerWagesProposed(Player* player, bool rejectedOutright)
{
    PlayerBidDetails& bid = openPlayerBids[player->_pID];
    if (bid.state == PlayerBidState::none)
        bid = {PlayerBidState::none, DateManager::gameDate, 0, bid.numBids + 1};
    if (rejectedOutright)
        return;
    bid.state = PlayerBidState::wagesProposed;
    MailManager::ClearMailForPlayer(MailType::ContractOfferInterested, player);
}

/// The fee agreed with his club stands again.
void TransferMarket::PlayerWagesRejected(Player* player)
{
    if (PlayerBidDetails* bid = BidFor(player); bid && bid->state == PlayerBidState::wagesProposed)
        bid->state = player->GetClub() ? PlayerBidState::feeAccepted : PlayerBidState::none;
}

void TransferMarket::StopPlayerTransferBidsThisWindow(Player* player)
{
    if (PlayerBidDetails* bid = BidFor(player))
        bid->numBids = kLastBid;
}

int TransferMarket::GetNumPlayerBids(const Player* player) { return BidFor(player) ? BidFor(player)->numBids : 0; }
int TransferMarket::GetLastPlayerBidAmount(const Player* player) { return BidFor(player) ? BidFor(player)->fee : 0; }

bool TransferMarket::HasHadBidAccepted(const Player* player)
{
    PlayerBidState state{};
    return IsPlayerBidOpen(player, state);
}

bool TransferMarket::IsPlayerWeighingTerms(const Player* player)
{
    const PlayerOfferList* list = player ? s_activeOffers.Find(player->_pID) : nullptr;
    return list && player->GetClub() != MyClub() &&
           std::ranges::count(list->offers, MyClub(), &PlayerTransferOffer::_club) > 0;
}

bool TransferMarket::IsPlayerBidOpen(const Player* player, PlayerBidState& bidState)
{
    bidState = BidFor(player) ? BidFor(player)->state : PlayerBidState::none;
    return bidState != PlayerBidState::none;
}

/// Three days, as far as the window goes.
Date TransferMarket::GetLastDayOfDeal(Date agreed)
{
    Date last = agreed.AddDays(kDaysOfOpenDeal);
    for (const Date deadline : {GetWinterWindowEndDate(), GetSummerWindowEndDate()})
        if (agreed <= deadline)
            last = std::min(last, deadline);
    return last;
}

Date TransferMarket::GetDeadlineOfDeal(const Player* player)
{
    return GetLastDayOfDeal(BidFor(player) ? BidFor(player)->timeStamp : DateManager::gameDate);
}

void TransferMarket::ClearPlayerBid(Player* player)
{
    if (PlayerBidDetails* bid = BidFor(player))
    {
        bid->state = PlayerBidState::none;
        LetManagerRegret(*player, 1);
        LoanAgreementManager::LetOptionLapse(*player);
    }
}

/// Talks with a free agent go on after the window.
void TransferMarket::ClearPlayerBids()
{
    for (const int playerID : openPlayerBids.Keys())
    {
        const Player* player = DataManager::Instance()->FindPlayer(playerID);
        if (openPlayerBids[playerID].state == PlayerBidState::none || (player && player->GetClub()))
            openPlayerBids.Remove(playerID);
    }
}

void TransferMarket::FailOpenDeals()
{
    for (const int playerID : openPlayerBids.Keys())
        if (Player* player = DataManager::Instance()->FindPlayer(playerID);
            player && HasHadBidAccepted(player) && player->GetClub() && player->GetClub() != MyClub())
            LetDealFail(*player);
}

/// A deal with another club falls through after three days, unless the market is about to decide it.
void TransferMarket::UpdatePlayerBids()
{
    for (const int playerID : openPlayerBids.Keys())
    {
        const PlayerBidDetails* bid = openPlayerBids.Find(playerID);
        if (!bid || bid->state == PlayerBidState::none)
            continue;
        Player* player = DataManager::Instance()->FindPlayer(playerID);
        if (player && bid->state == PlayerBidState::feeAccepted)
            RemindOfTerms(*player);
        const bool canStillCome = player && !player->IsOnLoan() && !player->IsRetired();
        if (canStillCome && DateManager::gameDate - bid->timeStamp <= kDaysOfOpenDeal)
            continue;
        if (player && (HasOfferBeenMadeForPlayer(player) || !player->GetClub()))
            continue;
        if (player && player->GetClub() != MyClub())
            LetDealFail(*player);
        openPlayerBids.Remove(playerID);
    }
}

void TransferMarket::ResetDailyOffers() { User().userMessageData.TransferOffersMadeToday = 0; }
void TransferMarket::PlayerOrStaffOfferMade() { ++User().userMessageData.TransferOffersMadeToday; }
bool TransferMarket::HasReachedMaxDailyOffers()
{
    return User().userMessageData.TransferOffersMadeToday >= maxDailyOffers;
}

/// The day's offers are used up, and neither a mail nor a match is waiting for the user.
bool TransferMarket::NeedToAdvanceNow()
{
    const auto isOursToPlay = [](const auto& match) {
        return !match->_played && match->HasClubs() && (match->_homeTeam == MyClub() || match->_awayTeam == MyClub());
    };
    if (!HasReachedMaxDailyOffers() || std::ranges::any_of(MailManager::GetMail(false), &Mail::HoldsUpAdvance))
        return false;
    const Date today = DateManager::gameDate;
    return today.Month() == June || today.Month() == July ||
           std::ranges::none_of(FixtureManager::GetFixturesForDate(today), isOursToPlay);
}
