#include "transfers/deals/buying_talks.h"

#include "engine/core/numbers.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/wordings.h"
#include "show/business.h"
#include "squad/spoken_name.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/profile/player_approach.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float kInsultingShare = 0.75f; // of the least that the club accepts
constexpr float kUltimatumShare = 1.2f;

/// From a fifth of his worth to eight times as much, as far as the budget goes.
Stepper OfferRange(int worth, int start)
{
    int most = Stepper::Held(8LL * worth);
    if (User().userRole != UserRole::Chairman)
        most = std::clamp(Talks::AvailableFunds(), 0, most);
    int roundMost = Utils::RoundFigure(most);
    if (roundMost > most)
        roundMost -= engine::Truncate(Utils::GetIncrement(roundMost));
    return {start == BuyingTalks::kUsualOffer ? worth : start, Utils::RoundFigure(worth * 0.2f), roundMost};
}

bool IsOverBudget(const SigningCost& cost)
{
    return cost.IsOverTransferBudget() || (User().userRole != UserRole::Chairman && cost.IsOverFunds());
}

bool IsLastDayForTerms() { return TransferMarket::GetLastDayOfDeal(DateManager::gameDate) == DateManager::gameDate; }

/// No day is left on which the user could still talk to him.
bool IsTooLateForTerms() { return IsLastDayForTerms() && TransferMarket::HasReachedMaxDailyOffers(); }

const char* OpeningFor(const Player& player)
{
    const SquadStatus status = player._squadStatus;
    if (status == SquadStatus::Reserves || status == SquadStatus::Surplus)
        return "MakeOfferReserves";
    if (player.IsTransferListed()) // whoever is for sale isn't built on
        return "MakeOfferListed";
    return status == SquadStatus::Prospects ? "MakeOfferProspects" : "MakeOfferFirstString";
}
}

BuyingTalks::BuyingTalks(Player& target, int startValue) : player(target), _seller(target.GetClub())
{
    if (IsDealOff())
        return;
    speaker = Speaker::For(*_seller);
    offer = OfferRange(RoundTransferFee(player.GetGenericPlayerValuation()), startValue);
    _contract = LikelyCostOfContract(player);
}

bool BuyingTalks::IsDealOff()
{
    if (HasLostHisJob())
        return true;
    if (!_seller || _seller == _myClub || player.GetClub() != _seller || player.IsOnLoan())
        return Refuse({"DealOffPersonGone", {SpokenName(player)}});
    return !TransferMarket::IsOpen() && Refuse({"DealOffWindowShut", {SpokenName(player)}});
}

int BuyingTalks::RoundTransferFee(int transferFee) { return Utils::RoundFigure(transferFee); }
int BuyingTalks::MinFee() const { return player.GetMinFeeThatTheClubWillAccept(false); }
int BuyingTalks::GetMinUltimatumFee() const { return RoundTransferFee(engine::Truncate(MinFee() * kUltimatumShare)); }
int BuyingTalks::GetMinUltimatumStarPlayerFee() const { return RoundTransferFee(MinFee()); }
/// As far above the club's minimum as the offer was below it.
int BuyingTalks::GetFinalOfferAmount(int lastOffer) const { return Stepper::Held(2LL * MinFee() - lastOffer); }

void BuyingTalks::SetState(TransferOfferState state)
{
    using enum TransferOfferState;
    const auto demand = [this](int fee) {
        offer.amount = fee;
        Offer("PullOut", "Accept");
        return engine::SpokenMoney(GetActualOffer());
    };
    switch (currentState = state)
    {
    case introPause:
        return;
    case makeInitialOffer: {
        std::vector<Sentence> opening = {{OpeningFor(player), {SpokenName(player)}}};
        if (IsInsulting(RoundTransferFee(player.GetGenericPlayerValuation())))
            opening.push_back({"MakeOfferAboveWorth"});
        if (IsFeeContested(player))
            opening.push_back({"MakeOfferAgainstOthers"});
        Offer("Back", "SUBMIT_OFFER", true);
        return Say(std::move(opening));
    }
    case improveOffer:
        Offer("Back", "SubmitLastOffer", true);
        return Say({{Wordings::Next("ImproveOffer")}});
    case finalOffer:
        return Say({{Wordings::Next("FinalOffer"), {demand(_askedPrice)}}});
    case ultimatum:
        return Say({{"Ultimatum", {demand(_askedPrice)}}});
    case ultimatumStarPlayer:
        return Say({{"UltimatumStarPlayer", {SpokenName(player), demand(GetMinUltimatumStarPlayerFee())}}});
    case feeAgreed:
        Offer("", "");
        return Say({{Wordings::Next("FeeAgreed")}});
    case agentRejected:
        Offer("ButtonOkay", "");
        return Say({{"AgentRejected", {engine::SpokenMoney(_askedPrice)}}});
    }
}

/// A star's club doesn't haggle.
void BuyingTalks::OnTimePassed(float)
{
    using enum TransferOfferState;
    if (currentState == introPause && HasBeenSilentFor(0.5f))
        SetState(player.IsStarPlayer() ? ultimatumStarPlayer : makeInitialOffer);
}

void BuyingTalks::IncreaseOffer()
{
    if (isAdjustable)
        offer.Increase();
}

void BuyingTalks::DecreaseOffer()
{
    if (isAdjustable)
        offer.Decrease();
}

void BuyingTalks::OnAccept()
{
    if (acceptButton.empty() || IsDealOff())
        return;
    const int fee = GetActualOffer();
    if (currentState == TransferOfferState::makeInitialOffer)
        TransferMarket::PlayerOrStaffOfferMade();
    if (!CanAffordFee(fee))
        return BlockOffer(fee);
    if (isAdjustable && fee < MinFee())
        return AnswerLowOffer(fee);
    Agree(fee);
}

void BuyingTalks::Agree(int fee)
{
    SendAcceptableOffer(player, fee, currentState == TransferOfferState::makeInitialOffer, isAdjustable);
    SetState(TransferOfferState::feeAgreed);
}

bool BuyingTalks::IsInsulting(int fee) const { return static_cast<float>(fee) < kInsultingShare * MinFee(); }

/// As far as the user can tell: by fifths of what the player is worth, or the warning would give the club's least price
/// away.
bool BuyingTalks::MayInsult() const
{
    const float fifth = std::max(RoundTransferFee(player.GetGenericPlayerValuation()) / 5.0f, 1.0f);
    return GetActualOffer() < _nearMiss &&
           static_cast<float>(GetActualOffer()) < fifth * std::ceil(kInsultingShare * MinFee() / fifth);
}

Sentence BuyingTalks::Caution() const
{
    if (CanNegotiateContract())
        return CautionBeforeTerms();
    if (acceptButton.empty())
        return {};
    if (!CanAffordFee(GetActualOffer()))
        return {"TalksBeyondBudget"};
    const SigningCost cost = GetLikelyCost();
    if (cost.IsBeyondBoard())
        return {"TalksContractBeyondBudget"};
    if (isAdjustable && MayInsult()) // it costs the player, other offers may come to nothing
        return {IsOverBudget(cost) ? "TalksInsultOverBudget" : "TalksMayInsult"};
    if (const Sentence others = CautionOfOpenOffers(cost, &player); !others.term.empty())
        return others;
    if (const Sentence money = CautionOfCost(cost); !money.term.empty())
        return money;
    if (currentState == TransferOfferState::finalOffer) // whoever starts afresh may get him for less
        return IsTooLateForTerms() ? Sentence{} : PlayerApproach::TalksLeft(player);
    const bool isLastToday = currentState == TransferOfferState::makeInitialOffer &&
                             User().userMessageData.TransferOffersMadeToday == TransferMarket::maxDailyOffers - 1;
    return !isLastToday ? Sentence{} : Sentence{IsLastDayForTerms() ? "TalksLastOfferWindow" : "TalksLastOfferToday"};
}

/// Terms are one of the day's offers too.
Sentence BuyingTalks::CautionBeforeTerms() const
{
    if (!TransferMarket::HasHadBidAccepted(&player))
        return {"TalksPlayerUnwilling", {SpokenName(player)}};
    if (IsTooLateForTerms())
        return {"TalksTooLateForTerms", {SpokenName(player)}};
    if (TransferMarket::HasReachedMaxDailyOffers())
        return {"TalksTermsTomorrow", {SpokenName(player), LastDayForTerms()}};
    if (const Sentence persuasion = PlayerApproach::Persuasion(player); !persuasion.term.empty())
        return persuasion;
    return GetLikelyCost().IsBeyondBoard() ? Sentence{"TalksContractBeyondBudget"} : CautionOfCost(GetLikelyCost());
}

std::string BuyingTalks::LastDayForTerms()
{
    return Utils::ToDateString(TransferMarket::GetLastDayOfDeal(DateManager::gameDate), "d MMMM");
}

/// An insult draws an ultimatum at once, a second near miss the club's last word. That can round to the very sum on the
/// table, which is then enough.
void BuyingTalks::AnswerLowOffer(int fee)
{
    using enum TransferOfferState;
    const bool isFirst = currentState == makeInitialOffer, isInsult = IsInsulting(fee);
    _askedPrice = isInsult ? GetMinUltimatumFee() : RoundTransferFee(GetFinalOfferAmount(offer.amount));
    if (!isFirst && _askedPrice <= fee)
        return Agree(fee);
    TransferMarket::PlayerTransferBidFailed(&player, fee, isFirst);
    if (isFirst && !isInsult)
    {
        _nearMiss = fee;
        return SetState(improveOffer);
    }
    SetState(!CanAffordFee(_askedPrice) ? agentRejected : isInsult ? ultimatum : finalOffer);
}

void BuyingTalks::BlockOffer(int fee)
{
    Letter{.kind = MailType::YourTransferBlocked,
           .player = &player,
           .values = {fee},
           .urgency = Urgency::None,
           .expiry = 3}
        .Send();
    Announce(MailManager::GetFromMyClubAddress(), {"NoticeBidBlocked", {SpokenName(player)}}, false);
    Show::NotEnoughFunds();
    TransferMarket::PlayerTransferBidFailed(&player, fee, currentState == TransferOfferState::makeInitialOffer);
    End(Ending::Back);
}

void BuyingTalks::SendAcceptableOffer(Player& player, int actualOffer, bool firstBid, bool notify)
{
    const std::string agent = Utils::GetAgentName(&player, false);
    const Player::ClubApproachResponse answer = player.GetApproachResponseForRole(MyClub());
    const bool willTalk = answer != Player::ClubApproachResponse::NotInterested;
    const auto regret = [&](MailType type, const std::string& sender) {
        Letter{.kind = type, .sender = sender, .player = &player, .urgency = Urgency::None}.Send();
    };
    if (willTalk)
    {
        if (!IsTooLateForTerms())
            Letter{.kind = MailType::ContractOfferInterested,
                   .sender = agent,
                   .player = &player,
                   .values = {actualOffer},
                   .urgency = IsLastDayForTerms() ? Urgency::MustBeAnswered : Urgency::MustBeRead,
                   .expiry = 3}
                .Send();
        TransferMarket::PlayerTransferBidAccepted(&player, actualOffer);
    }
    else
    {
        regret(MailType::NewContractOfferRejected, agent);
        regret(MailType::YourTransferFailed, MailManager::GetFromMyClubAddress());
        TransferMarket::PlayerTransferBidFailed(&player, actualOffer, firstBid);
    }
    const char* news = !willTalk                                             ? "NoticeWontTalkTerms"
                       : answer == Player::ClubApproachResponse::Persuadable ? "NoticeTakesPersuading"
                                                                             : "NoticeWillTalkTerms";
    const bool mustWait = willTalk && TransferMarket::HasReachedMaxDailyOffers(); // which the talks themselves say
    if (notify && !mustWait)
        Announce(agent, {news, {SpokenName(player)}}, answer == Player::ClubApproachResponse::Interested);
}

/// Who walks away from an ultimatum need not come back in this window.
void BuyingTalks::OnBack()
{
    if (!IsOver() && currentState == TransferOfferState::ultimatum)
        TransferMarket::StopPlayerTransferBidsThisWindow(&player);
    End(Ending::Back);
}

void BuyingTalks::OnClickThrough()
{
    FinishSpeaking();
    if (currentState == TransferOfferState::feeAgreed)
        End(Ending::Back);
}

bool BuyingTalks::CanNegotiateContract() const
{
    return !IsOver() && currentState == TransferOfferState::feeAgreed && HasBeenSilentFor(0.5f);
}

void BuyingTalks::OnNegotiateContract()
{
    if (CanNegotiateContract())
        End(Ending::Approach);
}
