#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/accounts/running_costs.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "squad/squad_controller.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

namespace
{
using ImmediateOffers = std::vector<TransferMarket::ImmediateOffer>;

int DrawOfferType() { return engine::Random::Between(0, SellingTalks::kLastOfferType); }

bool MayBuy(const Club* club, Player& player)
{
    return club && club != MyClub() && club != player.GetClub() && MaySign(*club, player);
}

/// Those of about his class that look for somebody in his position. A board that must sell looks less far.
std::vector<Club*> SearchingClubs(Player& player, bool sellByBoard)
{
    std::vector<Club*> clubs;
    for (const PlayerSearch& search : TransferMarket::GetSearchRequestsForPosition(player._position))
        if (Club* club = search->_requestee;
            MayBuy(club, player) &&
            std::abs(club->GetClubAttractiveness() - player.GetRoundedOverallRating()) <= (sellByBoard ? 2 : 6))
            clubs.push_back(club);
    return clubs;
}

/// One of the world's best tempts clubs that weren't looking, if he would go there and would play.
std::vector<Club*> TemptedClubs(Player& player)
{
    constexpr int kAmongTheBest = 86;
    const int rating = player.GetRoundedOverallRating();
    const auto isAhead = [&](const Player* rival) {
        return rival->_position == player._position && rival->GetRoundedOverallRating() > rating;
    };
    std::vector<Club*> clubs;
    if (rating >= kAmongTheBest)
        std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs), [&](Club* club) {
            return club->GetClubRating() < rating && MayBuy(club, player) &&
                   player.GetApproachResponseForRole(club) == Player::ClubApproachResponse::Interested &&
                   std::ranges::count_if(club->_squadController->GetPlayers(), isAhead) <= 1;
        });
    return clubs;
}

/// The highest first. The user isn't troubled with offers far below his price; the board takes what it can get.
ImmediateOffers OffersFrom(const std::vector<Club*>& clubs, Player& player, int valuation, bool sellByBoard)
{
    ImmediateOffers offers;
    for (Club* club : clubs)
    {
        TransferMarket::ImmediateOffer offer{club};
        if (TransferMarket::GetImmediateBuyerOffer(&player, valuation, sellByBoard, club, offer.fullOffer,
                                                   offer.wageOffer) &&
            (sellByBoard || offer.fullOffer >= User().transferOfferCutOffVal * valuation))
            offers.push_back(offer);
    }
    std::ranges::stable_sort(offers, std::greater(), &TransferMarket::ImmediateOffer::fullOffer);
    return offers;
}

void MailOffer(Player& player, const TransferMarket::ImmediateOffer& offer)
{
    constexpr int kMonthsWorthAFee = 8;
    const bool isForFee = player.GetRemainingContractMonths() >= kMonthsWorthAFee;
    Letter{.kind = isForFee ? MailType::TransferOfferReceived1 : MailType::OfferWithNoFee,
           .sender = Mail::GetManagerAtClubAddressLine(offer.club),
           .player = &player,
           .club = offer.club,
           .values = {offer.fullOffer, offer.wageOffer, isForFee ? DrawOfferType() : 0},
           .urgency = Urgency::MustBeAnswered}
        .Send();
}

void TellOfSale(MailType type, int expiry, Urgency urgency, Player* player, Club* buyer,
                decltype(Letter::values) values)
{
    Letter{.kind = type, .player = player, .club = buyer, .values = values, .urgency = urgency, .expiry = expiry}
        .Send();
}

/// The deeper the debt and the worse the club's health, the less above a player's worth a board needs to be tempted.
bool IsTooGoodToRefuse(const FinanceController& accounts, double offer, double worth)
{
    const std::int64_t debt = -std::int64_t{BalanceToday(accounts)}, threshold = accounts.GetThreshold();
    const int health = accounts._financialHealth;
    if (debt > 2 * threshold && health >= 3)
        return offer > worth * (health == 3 ? 3 : health == 4 ? 1.2 : 1);
    return debt > threshold && health >= 4 && offer > worth * (health == 4 ? 1.4 : 1.1);
}
}

bool TransferMarket::FindImmediateBuyersForPlayer(Player* player, int valuation, bool sellByBoard)
{
    constexpr std::size_t kMostOffers = 3;
    if (player->IsOnLoan())
        return false;
    ImmediateOffers offers = OffersFrom(SearchingClubs(*player, sellByBoard), *player, valuation, sellByBoard);
    if (offers.empty())
        offers = OffersFrom(TemptedClubs(*player), *player, valuation, sellByBoard);
    if (offers.empty())
        return false;

    const auto [buyer, fee, wage] = offers.front();
    if (sellByBoard)
    {
        buyer->_squadController->Hire(player, wage, fee, -1, -1);
        TellOfSale(MailType::PlayerSoldByBoard, 7, Urgency::MustBeRead, player, buyer, {fee});
    }
    else if (!IsFootballRole(User().userRole) || !HandleTransferForManagerRole(player, buyer, fee, wage, valuation))
        for (std::size_t i = 0; i < std::min(offers.size(), kMostOffers); ++i)
            MailOffer(*player, offers[i]);
    return true;
}

/// A trusted manager haggles himself and a trusted coach is asked. Otherwise the director sells when he gets his price,
/// and mentions an offer that came close.
bool TransferMarket::HandleTransferForManagerRole(Player* offeree, Club* offerClub, int fullOffer, int offerWage,
                                                  int genericValuation)
{
    using enum MailType;
    const int offerType = DrawOfferType();
    if (User().userMessageData.WillClubLetPlayerManagerHandleTransaction())
    {
        if (User().userRole != UserRole::Coach)
            return false;
        const int opening = SellingTalks::GetInitialOffer(*offeree, *offerClub, fullOffer, offerType).initialOffer;
        TellOfSale(TransferOfferDirectorAsk, 7, Urgency::MustBeAnswered, offeree, offerClub,
                   {fullOffer, offerWage, offerType, opening});
        return true;
    }

    const int fee =
        SellingTalks::GetFinalOfferBasedOnInitialOfferAndRandomBids(*offeree, *offerClub, fullOffer, offerType);
    const int price = engine::Truncate(offeree->GetValuationModifierForManagerMode() * genericValuation);
    if (fee >= price && !offeree->IsOnLoan())
    {
        TellOfSale(TransferOfferDirectorSold, 3, Urgency::MustBeRead, offeree, offerClub, {fee});
        offerClub->_squadController->Hire(offeree, offerWage, fee, -1, -1);
        TellOfSale(TransferCompleted, 3, Urgency::None, offeree, offerClub, {fee});
    }
    else if (fee > 0.9f * price)
    {
        SellingTalks::RememberRefusal(*offeree, *offerClub);
        TellOfSale(TransferOfferDirectorNotSold, 3, Urgency::MustBeRead, offeree, offerClub, {fee});
    }
    return true;
}

/// Never somebody whom it would keep if the user wanted to sell him.
bool WouldBoardSell(const Player& player, int offer)
{
    return MyClub() && player.HomeClub() == MyClub() && SellingTalks::WhyBoardKeepsHim(player).term.empty() &&
           IsTooGoodToRefuse(*MyClub()->_financeController, offer, player.GetGenericPlayerValuation());
}

/// A chairman is only advised to sell.
bool TransferMarket::AreBoardSellingPlayer(Club* biddingClub, Player* player, int offer, int wage)
{
    if (!WouldBoardSell(*player, offer))
        return false;
    if (User().userRole == UserRole::Chairman)
    {
        TellOfSale(MailType::TransferCompletedAdvisor, 7, Urgency::MustBeAnswered, player, biddingClub, {offer, wage});
        return true;
    }
    biddingClub->_squadController->Hire(player, wage, offer, -1, -1);
    TellOfSale(MailType::TransferCompletedBoard, 14, Urgency::MustBeRead, player, biddingClub, {offer, wage});
    return true;
}

int TransferMarket::GetTransferNegotiationPayment(MailType forMailType, int fullOffer, int offerType)
{
    constexpr float kFirstOffer[] = {1.1f, 0.85f, 0.75f, 0}, kSecondOffer[] = {0, 1.1f, 0.85f, 0}; // by offer type
    const int type = std::clamp(offerType, 0, SellingTalks::kLastOfferType);
    const float share = forMailType == MailType::TransferOfferReceived1   ? kFirstOffer[type]
                        : forMailType == MailType::TransferOfferReceived2 ? kSecondOffer[type]
                                                                          : 1;
    return Utils::RoundFigure(engine::Truncate(fullOffer * share));
}
