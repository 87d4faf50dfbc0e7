#include "screens/transfers/talks/transfers_receive_offer_pop_up.h"

#include "presentation/people/avatar.h"
#include "squad/spoken_name.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/kit/pages/toast.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

void TransfersReceiveOfferPopUp::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    layout.On("Accept", [this] { OnAccept(); });
    OnButton(layout, "Reject", &SellingTalks::OnBack);
    layout.On("RequestFee", [this] { OnRequestFee(); });
    OnSteps("fee", &SellingTalks::DecreaseOffer, &SellingTalks::IncreaseOffer);
}

/// Nobody sells a player with a press that was meant for something else.
void TransfersReceiveOfferPopUp::OnAccept()
{
    const auto accept = [this] { Answer([this] { _talks->OnAccept(); }); };
    if (!_talks || _talks->backButton.empty())
        return accept();
    Confirmation::Ask("Sell Player", _talks->WhatAgreementMeans(_talks->lastOfferAmount), "Sell Player", accept);
}

/// If they agree, he's sold.
void TransfersReceiveOfferPopUp::OnRequestFee()
{
    Confirmation::Ask("Sell Player", _talks->WhatAgreementMeans(_talks->GetActualOffer()), "TalksRequestFee",
                      [this] { Answer([this] { _talks->OnRequestFee(); }); });
}

void TransfersReceiveOfferPopUp::GoBack()
{
    if (_talks && _talks->CanWait())
        Answer([this] { _talks->Postpone(); });
    else if (!_talks || _talks->backButton.empty())
        TalkPanel::GoBack();
}

void TransfersReceiveOfferPopUp::ShowSubject()
{
    const View screen = *this;
    const Player& player = _talks->player;
    ShowDealFor(screen, "TalksOfferFor", player);
    screen["user"].As<Avatar>().SetFromUser();
    screen["contract"].Term("TalksHisContract", Cash(player.WageAtOwnClub()),
                            std::to_string(player.GetContractExpiryYear()));
}

void TransfersReceiveOfferPopUp::ShowTalks()
{
    using enum SellingTalks::TransferOfferState;
    TalkPanel::ShowTalks();
    const View screen = *this;
    const auto state = _talks->currentState;
    const bool isOff = state == withdraw || state == requestFeeRejected;
    const bool isAsking = _talks->isAdjustable && _talks->GetActualOffer() != _talks->lastOfferAmount;

    ShowMood(isOff ? Mood::Cross : state == ultimatum ? Mood::Neutral : Mood::Pleased);
    screen["whose"].Term(_talks->IsFeeAgreed()       ? "TalksAgreedFee"
                         : isOff                     ? "TalksNoDeal"
                         : isAsking                  ? "TalksYourPrice"
                         : state == ultimatum        ? "TalksTheirFinalOffer"
                         : state <= makeInitialOffer ? "TalksTheirOpeningOffer"
                                                     : "TalksTheirOffer");
    ShowFigure(screen["fee"], _talks->currentBidAmount, Cash(_talks->GetActualOffer()), _talks->isAdjustable);
    const int boards = _talks->GetBoardsCut(), agents = _talks->GetAgentsCut();
    screen["boardsCut"].Show(boards > 0).Term("TalksBoardsCut", Cash(boards)).Style("muted");
    if (const std::optional<int> better = _talks->GetBetterLowerPrice())
        screen["boardsCut"].Term("TalksBoardsCutTooGreat", Cash(boards), Cash(*better)).Style("warn");
    else if (_talks->DoesBoardKeepMoreThanUsual())
        screen["boardsCut"].Term("TalksBoardsCutOfManySales", Cash(boards)).Style("warn");
    screen["agentsCut"].Show(agents > 0).Term("TalksAgentsCut", Cash(agents));
    const int left = _talks->GetLeftForClub(); // a chairman's own money; the others hear what the board keeps
    if (screen["left"].Show(left > 0 && User().userRole == UserRole::Chairman).IsShown())
        screen["left"].Term("TalksLeftForClub", Cash(left));
    screen["request"].Show(_talks->isAdjustable).Usable(isAsking);
    screen["talks"]["close"].Show(_talks->CanWait());
    const bool isOpen = !_talks->backButton.empty();
    screen["accept"].Style(isAsking ? "" : isOpen ? "primary deliberate" : "primary");
    if (isOpen)
        screen["accept"].Term("TalksAcceptSum", Cash(_talks->lastOfferAmount));
}

/// The board or the player may still stand in the way of an agreed fee.
void TransfersReceiveOfferPopUp::TalksEnded()
{
    const Player& player = _talks->player;
    if (player.GetClub() == &_talks->bidder)
        Toast::Show(Sentence{"TalksSold", {player._playerName, _talks->bidder._clubName}}.Text());
    else if (_talks->IsFeeAgreed() && _talks->refusal.term.empty())
        Toast::Warn(Sentence{"TalksSaleHeldUp", {player._playerName}}.Text());
    NegotiationPopUp::TalksEnded();
}
