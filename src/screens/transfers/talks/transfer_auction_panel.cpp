#include "screens/transfers/talks/transfer_auction_panel.h"

#include "engine/ui/controls/button.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/sound/sound_manager.h"
#include "transfers/deals/signing_forecast.h"
#include "ui/kit/pages/toast.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <cmath>

static void PlaySoundOf(PlayerAuction::Moment moment)
{
    using enum PlayerAuction::Moment;
    SoundManager::Get().PlaySoundEffect(moment == Tick ? SFX::click : moment == Bid ? SFX::button : SFX::reward4);
}

void TransferAuctionPanel::Bind(engine::Binder& layout)
{
    TalkPanel::Bind(layout);
    OnButton(layout, "Continue", &PlayerAuction::OnContinue);
    layout.On("Bid", [this] { Answer([this] { _talks->OnMakeOfferAuction(_bid); }); });
    layout.On("BuyNow", [this] { Answer([this] { _talks->OnBuyNowAuction(_buyNow); }); });
    OnButton(layout, "PullOut", &PlayerAuction::OnPullOutAuction);
}

/// The clock stands while the exchange or anything else covers the buttons.
void TransferAuctionPanel::ActivePanelUpdate()
{
    if (_talks)
        _talks->IsBidding() && !IsInFront() ? _talks->PauseTimer() : _talks->UnPauseTimer();
    TalkPanel::ActivePanelUpdate();
}

void TransferAuctionPanel::ShowSubject()
{
    const View screen = *this;
    ShowDealFor(screen, _talks->preContract ? "AuctionForPreContract" : "AuctionFor", _talks->player);
    screen["bidsAre"].Term(_talks->isContractAuction ? "Wage_PW" : "Transfer_Offer");
    screen["funds"].Term("AvailableFundsAmount", Cash(Talks::AvailableFunds()));
    _sounds = _talks->Happened.Subscribe(PlaySoundOf);
}

void TransferAuctionPanel::ShowTalks()
{
    ShowSpeech();
    const View screen = *this;
    const float left = _talks->auctionTimeRemaining;
    screen["line"].Show(!_talks->IsBidding());
    screen["clock"].Show(_talks->IsBidding());
    screen["time"].Value(left, PlayerAuction::maxAuctionTime).Style(left > 6 ? "good" : left > 3 ? "warn" : "bad");
    screen["seconds"].Term("AuctionSecondsLeft", static_cast<int>(std::ceil(left)));
    ShowBidders();
    ShowButtons();
}

void TransferAuctionPanel::ShowBidders()
{
    const View screen = *this;
    const bool isSold = _talks->currentState > PlayerAuction::TransferAuctionState::auctionBidding;
    screen["bidders"].Rows(_talks->clubOffers, [isSold](View row, const PlayerAuction::Bidder& bidder, int place) {
        row.Mark("chosen", bidder.club == MyClub());
        row["badge"].As<ClubBadge>().SetBadge(bidder.club);
        row["club"].Text(bidder.club->_clubName);
        row["leads"].Show(place == 0).Icon(isSold ? "check" : "star-filled");
        bidder.lastBid ? row["sum"].Money(bidder.lastBid) : row["sum"].Term("AuctionNoBid");
    });

    const bool leads = _talks->Leader().club == MyClub(), canPay = leads || _talks->CanAffordNextBid();
    const SigningCost cost = _talks->GetCost();
    const bool isTooDear = cost.IsOverFunds(), isStretch = isTooDear && User().userRole != UserRole::Chairman;
    const bool isBuyingNowTooDear = _talks->GetCostOfBuyingNow().IsOverFunds();
    const Sentence standing = leads                ? Sentence{"AuctionYouLead"}
                              : !canPay            ? Sentence{"AuctionCannotAfford"}
                              : isStretch          ? CautionOfOverspending(cost.Total())
                              : isBuyingNowTooDear ? Sentence{"AuctionBuyNowTooDear"}
                                                   : Sentence{"AuctionYouTrail"};
    screen["standing"].Text(standing.Text());
    screen["standing"].Style(leads ? "good" : canPay ? "warn" : "bad");
    screen["total"].Show(cost.Total() > 0);
    screen["total"]["label"].Term(isTooDear ? "TalksWithContractTooDear" : "TalksWithContract");
    screen["total"]["text"].Text(Cash(cost.Total())).Style(isTooDear ? "bad" : "");
}

/// A sum stands still under the finger.
static void ShowSum(View button, const char* term, int& shown, int sum)
{
    if (button.As<engine::Button>().State() != engine::ControlState::Pressed)
        button.Term(term, Cash(shown = sum));
}

/// While the clock runs no button moves: the thumb that waits over one must not meet another.
void TransferAuctionPanel::ShowButtons()
{
    const View screen = *this;
    const bool isBidding = _talks->IsBidding();
    screen["leave"].Show(_talks->CanContinue());
    screen["continue"].Show(_talks->CanContinue());
    screen["pullOut"].Show(isBidding).Usable(_talks->CanPullOut());
    screen["buyNow"].Show(isBidding).Usable(_talks->CanBid()).DirectorPoints(_talks->buyNowCashBundleCost);
    screen["bid"].Show(isBidding).Usable(_talks->CanBid());
    ShowSum(screen["buyNow"], "AuctionBuyNow", _buyNow, _talks->GetBuyNowAuctionCost());
    ShowSum(screen["bid"], "AuctionBid", _bid, _talks->GetUserNextBidAmount());
}

void TransferAuctionPanel::TalksEnded()
{
    if (_talks->ending != Talks::Ending::Home)
        return Dismiss();
    const Club* winner = _talks->Leader().club;
    const std::string news = Sentence{
        _talks->preContract ? "AuctionWillJoin" : "TalksSold",
        {_talks->player._playerName,
         winner->_clubName}}.Text();
    winner == MyClub() ? Toast::Show(news) : Toast::Warn(news);
    NegotiationPopUp::TalksEnded();
}
