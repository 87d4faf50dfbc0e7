#include "screens/transfers/talks/transfers_make_offer_pop_up.h"

#include "presentation/people/avatar.h"
#include "show/players.h"
#include "squad/spoken_name.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/records/player.h"
#include "world/util/utils.h"

namespace
{
struct BuyingLook
{
    const char* figure; // whose the sum on the table is
    Avatar3D::Mood mood;
};

BuyingLook LookOf(BuyingTalks::TransferOfferState state)
{
    using enum BuyingTalks::TransferOfferState;
    using enum Avatar3D::Mood;
    switch (state)
    {
    case introPause:
    case makeInitialOffer:
        return {"TalksFirstOffer", Pleased};
    case improveOffer:
        return {"TalksLastOffer", Neutral};
    case finalOffer:
    case ultimatumStarPlayer:
        return {"TalksTheirPrice", Neutral};
    case ultimatum:
        return {"TalksTheirPrice", Cross};
    case feeAgreed:
        return {"TalksAgreedFee", Pleased};
    case agentRejected:
        break;
    }
    return {"TalksTurnedDown", Cross};
}
}

void TransfersMakeOfferPopUp::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    OnButton(layout, "Accept", &BuyingTalks::OnAccept);
    OnButton(layout, "NegotiateContract", &BuyingTalks::OnNegotiateContract);
    OnSteps("fee", &BuyingTalks::DecreaseOffer, &BuyingTalks::IncreaseOffer);
    // The tap that hurries his words doesn't also close the pop-up.
    layout.On("TapWords", [this] {
        Answer([this] { _talks->IsSpeaking() ? _talks->FinishSpeaking() : _talks->OnClickThrough(); });
    });
}

void TransfersMakeOfferPopUp::ShowSubject()
{
    const View screen = *this;
    ShowDealFor(screen, "TalksOfferFor", _talks->player);
    screen["user"].As<Avatar>().SetFromUser();
    screen["fee"].Limit("TalksAvailableFunds", Talks::AvailableFunds());
}

void TransfersMakeOfferPopUp::ShowTalks()
{
    TalkPanel::ShowTalks();
    const View screen = *this;
    const BuyingLook look = LookOf(_talks->currentState);
    ShowMood(look.mood);
    screen["whose"].Term(look.figure);
    ShowFigure(screen["fee"], _talks->offer, Cash(_talks->GetActualOffer()), _talks->isAdjustable);

    const std::int64_t total = _talks->GetLikelyTotal();
    const bool isTooDear = total > Talks::AvailableFunds();
    screen["total"].Show(_talks->currentState != BuyingTalks::TransferOfferState::agentRejected);
    screen["total"]["label"].Term(isTooDear ? "TalksWithContractTooDear" : "TalksWithContract");
    screen["total"]["text"].Text(Cash(total)).Style(isTooDear ? "bad" : "");

    const bool isAgreed = _talks->CanNegotiateContract();
    const bool willTalk = TransferMarket::HasHadBidAccepted(&_talks->player);
    const bool mustWait = TransferMarket::HasReachedMaxDailyOffers(); // terms are an offer too
    const bool isBlocked = !_talks->acceptButton.empty() && !Talks::CanAffordFee(_talks->GetActualOffer());
    const bool warns = isBlocked || (isAgreed && (!willTalk || mustWait));
    const std::string lastDay = Utils::ToDateString(TransferMarket::GetLastDayOfDeal(DateManager::gameDate), "d MMMM");
    if (isAgreed && willTalk)
        screen["whose"].Term("TalksAgreedUntil", lastDay);
    screen["offer"].Show(!warns);
    screen["caution"].Show(warns).Term(isBlocked  ? "TalksBeyondBudget"
                                       : willTalk ? "TalksTermsTomorrow"
                                                  : "TalksPlayerUnwilling",
                                       SpokenName(_talks->player), lastDay);
    screen["negotiate"].Show(isAgreed && willTalk && !mustWait);
    screen["later"].Show(isAgreed).Term(willTalk && !mustWait ? "TalksLater" : "ButtonOkay");
}

void TransfersMakeOfferPopUp::TalksEnded()
{
    Player* approached = _talks->ending == Talks::Ending::Approach ? &_talks->player : nullptr;
    NegotiationPopUp::TalksEnded();
    if (approached)
        Show::ApproachPlayer(approached);
}
