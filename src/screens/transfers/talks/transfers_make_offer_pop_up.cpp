#include "screens/transfers/talks/transfers_make_offer_pop_up.h"

#include "presentation/people/avatar.h"
#include "show/players.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/transfer_market.h"
#include "world/records/player.h"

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

    const SigningCost cost = _talks->GetLikelyCost();
    const bool isTooDear = cost.IsOverFunds();
    screen["total"].Show(_talks->currentState != BuyingTalks::TransferOfferState::agentRejected);
    screen["total"]["label"].Term(isTooDear ? "TalksWithContractTooDear" : "TalksWithContract");
    screen["total"]["text"].Text(Cash(cost.Total())).Style(isTooDear ? "bad" : "");
    std::vector<View::Fact> parts = {{"TalksFeesOfContract", Cash(cost.paidAtOnce - _talks->GetActualOffer())}};
    if (cost.WagesSetAside() > 0)
        parts.push_back({"TalksWagesThisSeason", Cash(cost.WagesSetAside())});
    screen["parts"].Facts(parts);
    if (const std::optional<int> budget = TransferBudgetOfChairman();
        screen["budget"].Show(budget.has_value()).IsShown())
        screen["budget"].Money(*budget)["text"].Style(cost.IsOverTransferBudget() ? "bad" : "");

    const Sentence caution = _talks->Caution();
    screen["offer"].Show(caution.term.empty());
    if (screen["caution"].Show(!caution.term.empty()).IsShown())
        screen["caution"].Text(caution.Text());

    const bool isAgreed = _talks->CanNegotiateContract();
    const bool mayTalkToday =
        TransferMarket::HasHadBidAccepted(&_talks->player) && !TransferMarket::HasReachedMaxDailyOffers();
    if (isAgreed && mayTalkToday)
        screen["whose"].Term("TalksAgreedUntil", BuyingTalks::LastDayForTerms());
    screen["negotiate"].Show(isAgreed && mayTalkToday);
    screen["later"].Show(isAgreed).Term(mayTalkToday ? "TalksLater" : "ButtonOkay");
}

void TransfersMakeOfferPopUp::TalksEnded()
{
    Player* approached = _talks->ending == Talks::Ending::Approach ? &_talks->player : nullptr;
    NegotiationPopUp::TalksEnded();
    if (approached)
        Show::ApproachPlayer(approached);
}
