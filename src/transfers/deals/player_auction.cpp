#include "transfers/deals/player_auction.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "show/goals.h"
#include "show/transfers.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
constexpr float kUsersScore = -1;
constexpr float bidScoreDivider = 400;
constexpr float kLastGaspSeconds = 2;

/// So much more than a bid, and more than it however the rounding goes.
int Above(int bid, float factor)
{
    const int rounded = Utils::RoundFigure(bid * factor);
    return Stepper::Held(rounded > bid ? rounded : std::int64_t{bid} + engine::Truncate(Utils::GetIncrement(bid)));
}

/// A rival may be quicker than the user's finger, which has seen a lower sum.
bool IsTooLate(int sum, int price)
{
    if (price > sum)
        Show::DealNews(engine::Terms::Get("AuctionTooLate"), false);
    return price > sum;
}
}

PlayerAuction::PlayerAuction(Player& wanted, bool isPreContract)
    : player(wanted), preContract(isPreContract),
      isContractAuction(isPreContract || !wanted.GetClub()), clubOffers{{MyClub(), kUsersScore}},
      _seller(wanted.GetClub())
{
    constexpr int kYoung = 25;
    if (IsDealOff())
        return;
    const std::vector<Bidder> rivals = GetClubsForAuction(player, preContract);
    if (rivals.empty())
    {
        Refuse({"DealOffNoBidders", {SpokenName(player)}});
        return;
    }
    clubOffers.insert(clubOffers.begin(), rivals.begin(), rivals.end());
    OpenBids();

    const int agent = Utils::GetAgent(&player);
    if (isContractAuction)
        speaker = Speaker::Agent(agent);
    else if (_seller->GetTier(true) == 1)
        speaker = {engine::Terms::Get("Director_of_Football"), _seller};
    else
        speaker = Speaker::For(*_seller);
    wage = GetPlayersRequestedWage();
    buyNowCashBundleCost = engine::Truncate(std::clamp(User().GetDPBalance() * 0.2f, 2.0f, 5.0f));
    term = _seller ? player.GetRandomTerm() : player.GetAge() < kYoung ? 3 : 2;
    signingFee = FinanceController::GetAgentFee(wage, term, agent);
}

bool PlayerAuction::IsDealOff()
{
    if (HasLostHisJob())
        return true;
    const bool isSpokenFor = preContract && PreContractManager::DoesPlayerHavePreContractAgreement(player._pID);
    if (player.GetClub() != _seller || _seller == _myClub || player._clubID <= 0 || player.IsOnLoan() || isSpokenFor)
        return Refuse({"DealOffPersonGone", {SpokenName(player)}});
    return !isContractAuction && !TransferMarket::IsOpen() && Refuse({"DealOffWindowShut", {SpokenName(player)}});
}

/// Wages start at half of what a club would pay, fees at about two thirds of the price. Even a club that has little
/// wish or money opens so: at nothing he would go for nothing.
void PlayerAuction::OpenBids()
{
    const int minFee = player.GetMinFeeThatTheClubWillAccept(false);
    for (Bidder& bidder : clubOffers)
    {
        if (bidder.club == _myClub)
            continue;
        const float keenness = std::max(bidder.bidScore, 0.0f) / bidScoreDivider + 1;
        bidder.lastBid = Stepper::Held(Utils::RoundFigure(isContractAuction
                                                              ? 0.5f * player.GetWageEstimateForClub(bidder.club, false)
                                                              : keenness * (Random::Real(0.6f, 0.8f) * minFee)));
    }
    ReorganiseBiddersList();
}

/// What he would like, and half of the way to the most that a rival could stretch to.
int PlayerAuction::GetPlayersRequestedWage() const
{
    std::int64_t most = 0;
    for (const Bidder& bidder : clubOffers)
        if (bidder.club != _myClub)
            most = std::max<std::int64_t>(most, player.GetWageEstimateForClub(bidder.club, false) * 100LL / 60);
    const int stretch = Utils::RoundFigure(most), desired = player.GetPlayersDesiredWage();
    return stretch < desired ? desired : Utils::RoundFigure(desired + (stretch - desired) / 2);
}

void PlayerAuction::SetState(TransferAuctionState state)
{
    using enum TransferAuctionState;
    const std::string winner = Leader().club->_clubName, price = engine::SpokenMoney(Leader().lastBid);
    switch (currentState = state)
    {
    case introPause:
        return;
    case auctionIntro1:
        return Say({isContractAuction ? Sentence{"ContractAuctionIntro2", {term, engine::SpokenMoney(signingFee)}}
                                      : Sentence{"TransferAuctionConfirm",
                                                 {engine::SpokenMoney(wage), term, engine::SpokenMoney(signingFee)}}});
    case auctionIntro2:
        return Say({{isContractAuction ? "ContractAuctionIntro" : "TransferAuctionIntro", {SpokenName(player)}}});
    case auctionBidding:
        auctionTimeRemaining = maxAuctionTime;
        _timeToNextBid = timeBetweenBids;
        return Say({});
    case auctionOutro:
        return Say({isContractAuction
                        ? Sentence{"ContractAuctionEnded", {winner, price, term, engine::SpokenMoney(signingFee)}}
                        : Sentence{"TransferAuctionEnded", {price, winner}}});
    case auctionFinished:
        Say({});
        return SignWinner();
    }
}

void PlayerAuction::Update(float seconds)
{
    if (!timerPaused)
        Talks::Update(seconds);
}

void PlayerAuction::OnTimePassed(float seconds)
{
    using enum TransferAuctionState;
    if (currentState == introPause && HasBeenSilentFor(0.5f))
        SetState(auctionIntro1);
    else if (currentState == auctionIntro2 && HasBeenSilentFor(0.5f))
        SetState(auctionBidding);
    else if (currentState == auctionBidding)
        RunClock(seconds);
    else if (currentState == auctionOutro && HasBeenSilentFor(1.5f))
        SetState(auctionFinished);
}

void PlayerAuction::RunClock(float seconds)
{
    auctionTimeRemaining = std::max(auctionTimeRemaining - seconds, 0.0f);
    _timeToNextBid -= seconds;
    if (auctionTimeRemaining > 0 && _timeToNextBid <= 0)
    {
        HandleNextBid();
        _timeToNextBid += timeBetweenBids;
        Happened.Raise(Moment::Tick);
    }
    if (auctionTimeRemaining <= kLastGaspSeconds && !std::exchange(_lastGaspBidsPrepared, true))
        PrepareLastGaspBids();
    if (auctionTimeRemaining > 0)
        return;
    Happened.Raise(Moment::TimeUp);
    SetState(TransferAuctionState::auctionOutro);
}

/// The clubs behind the leader get their chance in turn; it grows as the clock runs down. A bid takes more than half of
/// a club's eagerness.
void PlayerAuction::HandleNextBid()
{
    for (Bidder& bidder : std::span(clubOffers).subspan(1))
        if (bidder.club != _myClub && Random::Real(2, 6 * auctionTimeRemaining + 40) < bidder.bidScore)
        {
            bidder.bidScore = std::max(bidder.bidScore * 0.5f - 4, 1.0f);
            return Outbid(bidder);
        }
}

/// Clubs that had all but given up may find a little more.
void PlayerAuction::PrepareLastGaspBids()
{
    for (Bidder& bidder : clubOffers)
        if (bidder.club != _myClub && bidder.bidScore < 5)
            bidder.bidScore += Random::Real(0, 4);
}

int PlayerAuction::Raise(int bid)
{
    return Above(bid, bid > 100'000'000 ? 1.01f : bid > 50'000'000 ? 1.03f : bid > 10'000'000 ? 1.04f : 1.1f);
}

/// The longer the user dares to wait, the less he pays on top.
int PlayerAuction::GetBuyNowAuctionCost() const
{
    return Above(Leader().lastBid, auctionTimeRemaining > 6 ? 1.15f : auctionTimeRemaining > 3 ? 1.1f : 1.05f);
}

SigningCost PlayerAuction::GetCost() const
{
    return CostOf(Leader().club == _myClub ? Leader().lastBid : GetUserNextBidAmount());
}

SigningCost PlayerAuction::CostOf(int bid) const
{
    if (preContract)
        return {};
    return isContractAuction ? SigningCost{signingFee, bid} : SigningCost{signingFee, wage}.WithFee(bid);
}

void PlayerAuction::ReorganiseBiddersList() { std::ranges::stable_sort(clubOffers, std::greater(), &Bidder::lastBid); }
PlayerAuction::Bidder& PlayerAuction::UsersRow() { return *std::ranges::find(clubOffers, _myClub, &Bidder::club); }

void PlayerAuction::TakeLead(Bidder& bidder, int bid)
{
    bidder.lastBid = bid;
    ReorganiseBiddersList();
}

void PlayerAuction::Outbid(Bidder& bidder)
{
    TakeLead(bidder, Raise(Leader().lastBid));
    auctionTimeRemaining = std::min(auctionTimeRemaining + auctionTimeAddedPerBid, maxAuctionTime);
    Happened.Raise(Moment::Bid);
}

bool PlayerAuction::CanContinue() const
{
    return !IsOver() && currentState == TransferAuctionState::auctionIntro1 && !IsSpeaking();
}

bool PlayerAuction::CanPullOut() const { return !IsOver() && IsBidding() && Leader().club != _myClub; }

/// In the heat of an auction the board allows a fifth more than the budgets.
bool PlayerAuction::CanAffordNextBid() const
{
    const int bid = GetUserNextBidAmount();
    return _myClub && bid > Leader().lastBid &&
           (User().userRole == UserRole::Chairman ||
            bid <= _myClub->_financeController->GetProjectedSurplusDeficitWithThreshold(1.2f, 1.2f));
}

void PlayerAuction::OnContinue()
{
    if (CanContinue())
        SetState(TransferAuctionState::auctionIntro2);
}

void PlayerAuction::OnMakeOfferAuction(int sum)
{
    if (CanBid() && !timerPaused && !IsTooLate(sum, GetUserNextBidAmount()))
        Outbid(UsersRow());
}

void PlayerAuction::OnBuyNowAuction(int sum)
{
    if (!CanBid() || timerPaused || IsTooLate(sum, GetBuyNowAuctionCost()) || IsDealOff())
        return;
    if (!User().SpendDP(buyNowCashBundleCost))
    {
        PauseTimer();
        return Show::BuyCoins(CoinPopUpReason::NotEnoughDP);
    }
    TakeLead(UsersRow(), GetBuyNowAuctionCost());
    SetState(TransferAuctionState::auctionOutro);
}

void PlayerAuction::OnPullOutAuction()
{
    if (!CanPullOut())
        return;
    std::erase_if(clubOffers, [this](const Bidder& bidder) { return bidder.club == _myClub; });
    SetState(TransferAuctionState::auctionFinished);
}

void PlayerAuction::Leave()
{
    using enum TransferAuctionState;
    if (IsOver() || currentState < auctionBidding)
        End(Ending::Back);
    else if (currentState == auctionBidding)
        OnPullOutAuction();
    else
        SetState(auctionFinished);
}

void PlayerAuction::SignWinner()
{
    if (IsDealOff())
        return;
    End(Ending::Home);
    Club& winner = *Leader().club;
    const int bid = Leader().lastBid;
    if (&winner == _myClub)
        TransferMarket::PlayerOrStaffOfferMade();
    if (preContract)
        User().preContractManager.AddPreContractAgreement(player, _seller, winner, bid, term, signingFee);
    else if (_seller)
        winner._squadController->Hire(&player, wage, bid, term, signingFee);
    else
        winner._squadController->Hire(&player, bid, 0, term, signingFee);
}
