#include "screens/transfers/talks/transfer_list_player_pop_up.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "screens/transfers/talks/negotiation_pop_up.h"
#include "transfers/deals/selling_talks.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

void TransferListPlayerPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("List", [this] { Forward(&TransferListing::OnAccept); });
    layout.On("OfferToClubs", [this] { Forward(&TransferListing::OnOfferToClubs); });
    ForwardSteps(View(*this)["fee"], [this](bool goingUp) {
        Forward(goingUp ? &TransferListing::OnIncreaseFee : &TransferListing::OnDecreaseFee);
    });
}

void TransferListPlayerPopUp::SetPlayer(Player* newplayer)
{
    _listing.emplace(*newplayer);
    ShowDealFor(*this, "ListingTitle", *newplayer);
    ShowPrice();
    BringIn();
}

void TransferListPlayerPopUp::Forward(void (TransferListing::*button)())
{
    if (!_listing || _listing->IsOver())
        return;
    std::invoke(button, *_listing);
    _listing->IsOver() ? Dismiss() : ShowPrice();
}

static std::string WhyListHardlyHelps()
{
    const int limit = engine::Truncate(engine::Rounded(100 * User().transferOfferCutOffVal));
    return Sentence{"ListingHardlyHeard", {limit}}.Text();
}

void TransferListPlayerPopUp::ShowPrice()
{
    const View screen = *this;
    ShowFigure(screen["fee"], _listing->transferFee, Cash(_listing->GetActualTransferFee()), true);
    screen["list"].Term("ListingListAt", Cash(_listing->GetListedPrice()));
    const bool isAboveWorth =
        _listing->GetActualTransferFee() > TransferListing::RoundTransferFee(_listing->GetListedPrice());
    const bool mayOffer = _listing->MayOfferToClubs();
    screen["offerAround"].OffUnless(mayOffer, "");
    const Sentence obstacle = SellingTalks::WhyBoardKeepsHim(_listing->player);
    const char* whyLess = TransferListing::WhyClubsPayLess(_listing->player);
    const char* advice = !mayOffer      ? "TransferPlayerBlocked"
                         : isAboveWorth ? "ListingAboveWorth"
                         : whyLess      ? whyLess
                                        : "ListingAdvice";
    std::string text = engine::Terms::Get(advice);
    if (mayOffer && !isAboveWorth && !TransferListing::WouldUserHearOfBids(_listing->player))
        text = engine::Terms::Join(whyLess ? text : "", WhyListHardlyHelps());
    screen["advice"].Text(!obstacle.term.empty() ? obstacle.Text() : text);
}
