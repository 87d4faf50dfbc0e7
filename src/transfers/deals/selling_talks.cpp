#include "transfers/deals/selling_talks.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/accounts/available_funds.h"
#include "finance/accounts/running_costs.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "messages/wordings.h"
#include "squad/morale/club_mood.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <numeric>

using engine::Random;

namespace
{
constexpr float kOpeningShares[] = {0.6f, 0.7f, 0.8f, 0.9f}; // of the limit, by offer type
constexpr float kRaises[] = {1.1f, 1.15f, 1.2f};

bool WithChance(int percent) { return Random::Below(0, 100) < percent; }

int KnownOfferType(int offerType)
{
    return offerType >= 0 && offerType < SellingTalks::kLastOfferType ? offerType : SellingTalks::kLastOfferType;
}

/// The more he would lift the bidder's side, the higher it goes.
int LimitOf(Club& bidder, const Player& player, int fullOffer)
{
    const int aboveBidder = player.GetRoundedOverallRating() - bidder.GetClubRating();
    const float keenness = aboveBidder > 4 ? 1.25f : aboveBidder > 0 ? 1 : 0.8f;
    return Stepper::Held(Utils::RoundFigure(fullOffer * keenness));
}

/// A manager minds the loss of a man he needs, unless the fee is out of this world.
void LetManagerObject(Player& player, const Club& buyer, int fee)
{
    using enum TickerTapePanelType;
    if (IsFootballRole(User().userRole))
        return;
    const float worth = player.GetGenericPlayerValuation();
    const bool isCover =
        player._squadStatus == SquadStatus::SecondString || player._squadStatus == SquadStatus::Reserves;
    const bool missesCover =
        isCover && player.GetRoundedOverallRating() > MyClub()->GetClubRating() - 4 && fee <= 2.5f * worth;
    if (missesCover || (player._squadStatus == SquadStatus::FirstString && fee <= 3.5f * worth))
        TickerTapeList::NewMessage(MyClub()->GetStaffMember(StaffType::Manager),
                                   missesCover ? ManagerUnhappyWithSaleRes : ManagerUnhappyWithSale, "", "ButtonOkay",
                                   1, player._pID, buyer._clubID);
}
}

Sentence SellingTalks::WhyBoardKeepsHim(const Player& player)
{
    if (player.IsOnLoan())
        return {"NoSaleWhileOnLoan", {SpokenName(player)}};
    const int least = SquadController::GetMinSquadSize();
    return MyClub()->_squadController->GetPlayerCount() < least ? Sentence{"SquadSizeToSmall", {least}} : Sentence{};
}

int SellingTalks::GetOpeningOffer(const Player& player, Club& bidder, int fullOffer, int offerType)
{
    return Utils::RoundFigure(LimitOf(bidder, player, fullOffer) * kOpeningShares[KnownOfferType(offerType)]);
}

/// The keener the bidder, the more often it bids.
SellingTalks::Plan SellingTalks::GetInitialOffer(const Player& player, Club& bidder, int fullOffer, int offerType)
{
    const int aboveBidder = player.GetRoundedOverallRating() - bidder.GetClubRating();
    const int maxBids = aboveBidder > 4 ? Random::Between(2, 4) : Random::Between(1, aboveBidder > 0 ? 3 : 2);
    return {GetOpeningOffer(player, bidder, fullOffer, offerType), LimitOf(bidder, player, fullOffer), maxBids};
}

/// It goes to its limit in even steps, and may stop before each. Who opened low is likelier to go on.
int SellingTalks::GetFinalOfferBasedOnInitialOfferAndRandomBids(const Player& player, Club& bidder, int fullOffer,
                                                                int offerType)
{
    const Plan plan = GetInitialOffer(player, bidder, fullOffer, offerType);
    const int step = (plan.actualFullOffer - plan.initialOffer) / plan.maxBids;
    int raises = 0;
    while (raises < plan.maxBids && WithChance(50 + 30 / (KnownOfferType(offerType) + 1)))
        ++raises;
    return Utils::RoundFigure(plan.initialOffer + raises * step);
}

/// The unhappier he is, the greater the cut that he takes to get away.
float SellingTalks::GetPlayerAcceptedWage(const Player& player)
{
    return std::max(player.Wage() * 0.4f * (player._morale + 15) / 100, player.GetMinimumWage() * 0.8f);
}

std::string SellingTalks::WhatAgreementMeans(const Player& player, int fee, int wage)
{
    const bool goesAtOnce = GetPlayerAcceptedWage(player) <= static_cast<float>(wage);
    const Sentence means =
        goesAtOnce ? Sentence{"SaleIsFinal", {SpokenName(player)}}
                   : Sentence{"SaleNeedsSweetener", {SpokenName(player), engine::SpokenMoney(GetSweetener(fee))}};
    return engine::Terms::Join(means.Text(), WarningOfLoss(player));
}

SellingTalks::SellingTalks(Player& wanted, Club& buyer, int fullOffer, int wage, int offerType, Mail* mail)
    : player(wanted), bidder(buyer), _wage(wage),
      _term(ContractTerms::GetRandomAgentTerm(wanted.GetAge(), wanted.GetRemainingContractMonths())),
      _offerMail(mail ? mail->shared_from_this() : nullptr)
{
    if (IsDealOff())
        return;
    speaker = Speaker::For(bidder);
    _plan = GetInitialOffer(player, bidder, fullOffer, offerType);
    currentBidAmount.amount = lastOfferAmount = _plan.initialOffer; // its letter has named it
}

bool SellingTalks::IsDealOff()
{
    if (HasLostHisJob())
        return true;
    if (&bidder != _myClub && (player.HomeClub() == _myClub || player.IsOnLoanFromUser()))
        return false;
    RemoveOfferMail();
    return Refuse({"DealOffNotOurPlayer", {SpokenName(player)}});
}

int SellingTalks::GetActualOffer() const { return Utils::RoundFigure(currentBidAmount.amount); }

int SellingTalks::GetBoardsCut() const { return _myClub ? BoardsPartOf(GetActualOffer()) : 0; }

/// A chairman keeps all of it.
int SellingTalks::BoardsPartOf(int fee)
{
    return User().userRole == UserRole::Chairman ? 0 : fee - MyClub()->_financeController->GetReinvestedPart(fee);
}

bool SellingTalks::DoesBoardKeepMoreThanUsual() const
{
    const int fee = GetActualOffer();
    return GetBoardsCut() > 0 &&
           _myClub->_financeController->GetReinvestedPart(fee) < ReinvestedPartNextSeason(*_myClub, fee);
}

Sentence SellingTalks::WarningOfShares(int fee, int agent)
{
    const int shortfall = BoardsPartOf(fee) + FinanceController::GetAgentFee(fee, agent) - fee;
    return shortfall > 0 ? Sentence{"SharesBeyondFee", {Cash(shortfall)}} : Sentence{};
}

std::optional<int> SellingTalks::GetBetterLowerPrice() const
{
    if (!isAdjustable || GetBoardsCut() == 0)
        return std::nullopt;
    const FinanceController& accounts = *_myClub->_financeController;
    const int left = accounts.GetReinvestedPart(GetActualOffer());
    Stepper lower = currentBidAmount;
    while (lower.CanDecrease() && lower.amount > left) // less than that can't leave more
    {
        lower.Decrease();
        if (const int price = Utils::RoundFigure(lower.amount); accounts.GetReinvestedPart(price) > left)
            return price;
    }
    return std::nullopt;
}

int SellingTalks::GetAgentsCut() const
{
    return FinanceController::GetAgentFee(GetActualOffer(), Utils::GetAgent(&player));
}

int SellingTalks::GetLeftForClub() const { return _myClub ? LeftOf(GetActualOffer(), player) : 0; }

int SellingTalks::LeftOf(int fee, Player& player)
{
    const FinanceController& accounts = *MyClub()->_financeController;
    const float levy = IsSaleLevied(accounts, fee) ? std::midpoint(kLeastLevy, kHighestLevy) : 0;
    const int agents = FinanceController::GetAgentFee(fee, Utils::GetAgent(&player));
    return Utils::RoundFigure(fee * (1 - levy) - agents - RunningCostsOf(accounts, fee));
}

bool SellingTalks::IsFeeAgreed() const
{
    return currentState == TransferOfferState::feeAgreed || currentState == TransferOfferState::requestFeeAgreed;
}

void SellingTalks::Bid(int fee)
{
    ++_currentBidNumber;
    const int limit = _plan.actualFullOffer;
    currentBidAmount = {fee, Utils::RoundFigure(limit / 4), Utils::RoundFigure(4.0f * limit)};
    lastOfferAmount = currentBidAmount.amount;
    Offer("Reject", "Accept", true);
}

void SellingTalks::SetState(TransferOfferState state)
{
    using enum TransferOfferState;
    const std::string name = SpokenName(player);
    Offer("", "ButtonOkay");
    switch (currentState = state)
    {
    case introPause:
        return Offer("", "");
    case makeInitialOffer:
        Bid(_plan.initialOffer);
        AskOn(); // whoever closes the game now hasn't answered either
        return Say({{"TransferOfferIntro", {name, engine::SpokenMoney(lastOfferAmount)}}});
    case improveOffer:
        Bid(Utils::RoundFigure(Random::AnyOf(kRaises) * lastOfferAmount));
        return Say({{Wordings::Of("E_TransferOfferReceived2", _currentBidNumber - 2),
                     {engine::SpokenMoney(lastOfferAmount), name}}});
    case ultimatum:
        Offer("Reject", "Accept");
        return Say({{"TransferUltimatum", {engine::SpokenMoney(GetActualOffer())}}});
    case withdraw:
        return Say({{"E_TransferOfferWithdrawn", {name}}});
    case feeAgreed:
        return Say({{"TransferAgreed", {engine::SpokenMoney(GetActualOffer()), name}}});
    case requestFeeAgreed:
        return Say({{"TransferRequestAgreed", {engine::SpokenMoney(GetActualOffer())}}});
    case requestFeeRejected:
        return Say({{"TransferCantAgree"}});
    }
}

void SellingTalks::OnTimePassed(float)
{
    if (currentState == TransferOfferState::introPause && HasBeenSilentFor(0.5f))
        SetState(TransferOfferState::makeInitialOffer);
}

void SellingTalks::IncreaseOffer()
{
    if (isAdjustable)
        currentBidAmount.Increase();
}

void SellingTalks::DecreaseOffer()
{
    if (isAdjustable)
        currentBidAmount.Decrease();
}

/// To accept is to take the bidder's figure, whatever the user has made of it.
void SellingTalks::OnAccept()
{
    using enum TransferOfferState;
    if (acceptButton.empty())
        return;
    if (backButton.empty())
        return Leave();
    currentBidAmount.amount = lastOfferAmount;
    SetState(feeAgreed);
}

void SellingTalks::OnBack()
{
    using enum TransferOfferState;
    if (backButton.empty())
        return;
    currentBidAmount.amount = lastOfferAmount;
    if (currentState == ultimatum)
        SetState(withdraw);
    else if (_currentBidNumber != _plan.maxBids && lastOfferAmount <= Utils::RoundFigure(_plan.actualFullOffer * 1.1f))
        SetState(improveOffer);
    else
        SetState(WithChance(50) ? withdraw : ultimatum);
}

/// Well under its limit the bidder pays what is asked. Close to its own offer, it would rather stand by that.
SellingTalks::TransferOfferState SellingTalks::AnswerToRequest() const
{
    using enum TransferOfferState;
    const float asked = currentBidAmount.amount, offered = lastOfferAmount, limit = _plan.actualFullOffer;
    if (asked >= 0.9f * limit && WithChance(30))
        return ultimatum;
    if (asked <= offered)
        return requestFeeAgreed;
    if (0.9f * asked < offered)
        return WithChance(25) ? requestFeeAgreed : ultimatum;
    const bool agrees = asked < 0.75f * limit || (asked < 1.1f * limit && WithChance(asked < 0.9f * limit ? 50 : 20));
    return agrees ? requestFeeAgreed : requestFeeRejected;
}

void SellingTalks::OnRequestFee()
{
    if (!isAdjustable)
        return;
    const TransferOfferState answer = AnswerToRequest();
    if (answer == TransferOfferState::ultimatum)
        currentBidAmount.amount = lastOfferAmount;
    SetState(answer);
}

Urgency SellingTalks::AnswerBidWithin(int days)
{
    return AnswerWithin(TransferMarket::IsOpen() ? std::min(days, TransferMarket::GetDaysLeftOfTransferWindow())
                                                 : days);
}

/// To hear the bidder was no answer yet: the mail goes on asking for one, and holds up the days from tomorrow.
void SellingTalks::AskOn()
{
    if (_offerMail)
        _offerMail->_requiresAction = AnswerBidWithin(1);
}

void SellingTalks::Postpone()
{
    if (!CanWait())
        return;
    AskOn();
    End(Ending::Back);
    MailManager::MailBoxUpdated.Raise();
}

void SellingTalks::RememberRefusal(Player& player, const Club& bidder)
{
    PlayerOfferList& answered = TransferMarket::s_activeOffers[player._pID];
    answered.offeree = &player;
    answered.notForSaleTo.push_back(bidder._clubID);
    std::vector<std::pair<int, int>>& refusals = User().userMessageData.clubsTurnedDown;
    if (const std::pair<int, int> refusal(player._pID, bidder._clubID); std::ranges::count(refusals, refusal) == 0)
        refusals.push_back(refusal);
}

void SellingTalks::CallNotForSale(Player& player, const Club& bidder)
{
    RememberRefusal(player, bidder);
    TransferMarket::s_activeOffers[player._pID].isNotForSale = true;
}

void SellingTalks::LetEverybodyBid(const Player& player)
{
    if (PlayerOfferList* answered = TransferMarket::s_activeOffers.Find(player._pID))
    {
        answered->isNotForSale = false;
        answered->notForSaleTo.clear();
    }
}

bool SellingTalks::IsNotForSaleTo(const Club& bidder, const Player& player)
{
    const PlayerOfferList* answered = TransferMarket::s_activeOffers.Find(player._pID);
    return answered && (answered->isNotForSale || std::ranges::count(answered->notForSaleTo, bidder._clubID) > 0);
}

void SellingTalks::Leave()
{
    using enum TransferOfferState;
    if (IsOver() || currentState == introPause)
        return End(Ending::Back);
    if (IsDealOff())
        return;
    RemoveOfferMail(); // first, or the sale would clear it as an offer that had no answer
    if (IsFeeAgreed())
        AgreeSale(player, bidder, GetActualOffer(), _wage, _term);
    else
    {
        RememberRefusal(player, bidder);
        LetBoardDecide();
    }
    End(Ending::Home);
}

/// A board in debt may take what the bidder did offer; never a fee that the bidder has refused.
void SellingTalks::LetBoardDecide()
{
    if (GetPlayerAcceptedWage(player) <= _wage)
        TransferMarket::AreBoardSellingPlayer(&bidder, &player, lastOfferAmount, _wage);
}

/// When the new wage is too little for him, his agent asks the user to make up for it.
void SellingTalks::AgreeSale(Player& player, Club& bidder, int fee, int wage, int term)
{
    if (!WhyBoardKeepsHim(player).term.empty())
        return Letter{.kind = User().userRole == UserRole::Director ? MailType::TransferBlocked
                                                                    : MailType::TransferBlockedChairman,
                      .player = &player,
                      .club = MyClub(),
                      .expiry = 14}
            .Send();
    if (GetPlayerAcceptedWage(player) > wage)
        return Letter{.kind = MailType::TransferAgreePayment,
                      .sender = Utils::GetAgentName(&player, false),
                      .player = &player,
                      .club = &bidder,
                      .values = {fee, wage, 0, 0, fee},
                      .urgency = Urgency::MustBeAnswered}
            .Send();
    LetManagerObject(player, bidder, fee);
    bidder._squadController->Hire(&player, wage, fee, term, -1);
    Letter{.kind = MailType::TransferCompleted,
           .player = &player,
           .club = &bidder,
           .values = {fee},
           .urgency = Urgency::None}
        .Send();
}

void SellingTalks::RemoveOfferMail() { MailManager::DestroyMail(std::exchange(_offerMail, nullptr).get()); }
