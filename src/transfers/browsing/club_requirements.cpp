/*
 * Matches the user's players with what other clubs are searching for, and offers a single player
 * to a single club. MyPlayersThatFillRequirements walks through the clubs and their searches and
 * keeps those that somebody in the squad fits. OfferPlayer first checks the squad's size and known
 * refusals; then the club bids, or else asks for a loan, or else declines. The answers reach the
 * user through the ticker tape, and no transfer is completed here.
 */
#include "transfers/browsing/club_requirements.h"

#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/talks.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/world_search.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Leagues that ask for work permits look only at home and at each other.
bool WouldShopAt(const Club& buyer, const Club& ours)
{
    const auto asksForPermits = [](const Club& club) {
        return club.GetLeaguesTransferPolicy() == ForeignPlayerPolicy::WorkPermit;
    };
    // A club without a league buys nobody. A buyer whose league asks for no permits passes this
    // test wherever our club is.
    return &buyer != &ours && buyer._currentLeague &&
           (buyer._countryID == ours._countryID || !asksForPermits(buyer) || asksForPermits(ours));
}

/// For the first team, with money to spend, and not far beneath the club's level.
bool IsSeriousSearch(const PlayerSearchRequest& search)
{
    // For a club rated 70 the search must accept 60 or lower-bound higher; GetClampedMinRating
    // then holds the players themselves to 64 at least.
    constexpr int kMostBelowClub = 10;
    return search._position < PlayingPosition::Count && search._requestPriority == TransferPrio::FirstString &&
           search._maxPrice >= 1 && search._minRating >= search._requestee->GetClubRating() - kMostBelowClub;
}

// His own refusal concerns this buyer alone, but the two mails bar him from every club for as long
// as they exist.
bool WillNotHearOfIt(Player& player, Club& buyer)
{
    return player.GetApproachResponseForRole(&buyer) == Player::ClubApproachResponse::NotInterested ||
           MailManager::DoesMailForPlayerExist(MailType::TransferListBlocked, &player) ||
           MailManager::DoesMailForPlayerExist(MailType::TransferBlockedChairman, &player);
}

/// Whether that is enough for him is for the user to say.
bool BidsFor(Player& player, Club& buyer)
{
    // 0 stands for no bid, and OfferPlayer then goes on to try a loan.
    const int offer = ClubRequirements::GetBid(player, buyer);
    if (offer == 0)
        return false;
    TickerTapeList::NewMessage(&buyer, TickerTapePanelType::OfferPlayerYes, "Reject", "Accept", 0, player._pID, offer,
                               GetBuyNowWage(player, buyer));
    return true;
}

bool AsksToBorrow(Player& player, Club& borrower)
{
    if (!player.IsPlayerLoanableByClub(&borrower, true) ||
        MyClub()->_squadController->CanLoanOutPlayer(&player) != LoanRequestResult::CanLoan)
        return false;
    // An offer already on file keeps its terms instead of getting a newly drawn month. The message
    // goes out in both cases.
    if (!User().DoesLoanOfferExistForPlayer(&borrower, &player))
    {
        const LoanType type = TransferMarket::GetDefaultLoanType(&player, &borrower);
        const LoanPricing price = GetLoanFeeBaseOffer(player, borrower, type);
        const int month = TransferMarket::GetRandomLoanExpireMonth(
            &player, type, TransferMarket::LoanLengthRestriction::NoRestriction);
        User().AddLoanOffer(&player, &borrower, month, price.firstOffer, price.increments, price.maxOffer, type,
                            price.buyNowFee);
    }
    TickerTapeList::NewMessage(&borrower, TickerTapePanelType::OfferPlayerLoan, "ButtonOkay", "LoanOffers", 0,
                               player._pID);
    return true;
}
}

// Lets no search reach more than 6 below the buyer's own rating: at 70, a request for 62 becomes
// 64, while one for 68 stays.
int ClubRequirements::GetClampedMinRating(const PlayerSearchRequest& searchRequest)
{
    return std::max(searchRequest._minRating, searchRequest._requestee->GetClubRating() - 6);
}

// The target rating itself is excluded: a least of 64 and a target of 70 admit 64 to 69. Nobody
// returns to the club he was last with. The best come first, and equals keep their squad order.
std::vector<Player*> ClubRequirements::CheckSearchRequestAgainstSquad(const PlayerSearchRequest& searchRequest,
                                                                      const Club& club)
{
    constexpr int kDaysToSettle = 90;
    const Club& buyer = *searchRequest._requestee;
    const int least = GetClampedMinRating(searchRequest);
    std::vector<Player*> players;
    std::ranges::copy_if(club._squadController->_allPlayers, std::back_inserter(players), [&](Player* player) {
        const int rating = player->GetRoundedOverallRating();
        return player->_position == searchRequest._position && !player->IsOnLoan() && !player->IsRetiring() &&
               rating >= least && rating < searchRequest._targetRating && player->GetTimeInJob() > kDaysToSettle &&
               player->_lastClubID != buyer._clubID && MaySign(buyer, *player);
    });
    std::ranges::stable_sort(players, std::greater(), &Player::GetRoundedOverallRating);
    return players;
}

std::vector<SearchRequirementMatch> ClubRequirements::MyPlayersThatFillRequirements()
{
    std::vector<SearchRequirementMatch> matches;
    if (!MyClub())
        return matches;
    for (Club* buyer : DataManager::Instance()->Clubs)
    {
        if (!WouldShopAt(*buyer, *MyClub()))
            continue;
        const auto isAskedFor = [&](Player* player) { return User().DoesLoanOfferExistForPlayer(buyer, player); };
        for (const PlayerSearch& search : TransferMarket::GetSearchRequestsForClub(buyer))
        {
            if (!IsSeriousSearch(*search))
                continue;
            std::vector<Player*> players = CheckSearchRequestAgainstSquad(*search, *MyClub());
            // One loan offer from this buyer for any of the fitting players drops the whole
            // search, not just that player.
            if (!players.empty() && std::ranges::none_of(players, isAskedFor))
                matches.push_back({search, std::move(players)});
        }
    }
    // The stable sort leaves matches for the same position in the order of the clubs.
    std::ranges::stable_sort(matches, {}, [](const auto& match) { return match.searchRequest->_position; });
    return matches;
}

int ClubRequirements::GetBid(Player& player, Club& buyer)
{
    int offer = 0, wage = 0;
    TransferMarket::GetImmediateBuyerOffer(&player, player.GetBaseValueToClub(&buyer), false, &buyer, offer, wage);
    // The budget must exceed the offer; one that merely equals it gives 0. The wage is filled in
    // by the call but plays no part here.
    return buyer._financeController->GetRemainingTransferBudget(true) > offer ? offer : 0;
}

// False means the club was never asked; a warning gives the reason, unless he isn't ours. True
// means it has answered, even if with a no.
bool ClubRequirements::OfferPlayer(Player& player, Club& searchingClub)
{
    if (!MyClub() || player.GetClub() != MyClub())
        return false;
    // One more than the minimum, so that the squad still meets it without him: if that were 18, a
    // squad of 18 would be stopped and one of 19 would pass.
    const int least = SquadController::GetMinSquadSize() + 1;
    if (MyClub()->_squadController->GetPlayerCount() < least)
    {
        const Sentence obstacle = SellingTalks::WhyBoardKeepsHim(player);
        const Sentence reserve{"SquadTooSmallToOffer", {least}};
        // The board's own reason goes first; an empty term means that it gave none.
        TickerTapeList::ShowWarning(MyClub(), (obstacle.term.empty() ? reserve : obstacle).Text());
        return false;
    }
    if (WillNotHearOfIt(player, searchingClub))
    {
        TickerTapeList::ShowWarning(Utils::GetAgent(&player), engine::Terms::Get("ThanksPersuade"));
        return false;
    }
    // Stricter than WillNotHearOfIt, which stops only a player who is NotInterested: here any
    // response short of Interested leads to the club's no.
    const bool couldJoin = MaySign(searchingClub, player) && player.GetApproachResponseForRole(&searchingClub) ==
                                                                 Player::ClubApproachResponse::Interested;
    // The order matters, as both calls send their own message when they succeed: a loan is tried
    // only after no bid came, and the refusal follows only when neither did.
    if (!couldJoin || (!BidsFor(player, searchingClub) && !AsksToBorrow(player, searchingClub)))
        TickerTapeList::NewMessage(&searchingClub, TickerTapePanelType::OfferPlayerNo, "", "ButtonOkay", 0,
                                   player._pID);
    return true;
}
