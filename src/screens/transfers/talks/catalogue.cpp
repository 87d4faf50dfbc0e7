#include "ui/panels/catalogue.h"

#include "finance/finance_controller.h"
#include "screens/transfers/talks/loan_agreement_popup.h"
#include "screens/transfers/talks/staff_renew_contract_pop_up.h"
#include "screens/transfers/talks/transfer_auction_panel.h"
#include "screens/transfers/talks/transfer_list_player_pop_up.h"
#include "screens/transfers/talks/transfers_make_offer_pop_up.h"
#include "screens/transfers/talks/transfers_receive_offer_pop_up.h"
#include "show/players.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "squad/squad_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "ui/kit/pages/toast.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr const char* kInTheWindow = "director 2026-07-06";

/// The first at another club who would come, and whom it would let go.
template <class Test>
Player& TargetWho(Test fits)
{
    using enum Player::ClubApproachResponse;
    for (Player* player : DataManager::Instance()->Players)
        if (player->GetClub() && player->GetClub() != MyClub() && !player->IsOnLoan() && !player->IsTransferLocked() &&
            fits(*player) && MaySign(*MyClub(), *player) && !TransferMarket::HasOfferBeenMadeForPlayer(player) &&
            player->GetApproachResponseForRole(MyClub()) == Interested &&
            GetClubResponseToApproach(player, MyClub()) == Interested)
            return *player;
    throw std::runtime_error("The world has no such player");
}

/// His club wants a little more than he is worth.
Player& DearPlayer()
{
    return TargetWho([](Player& player) {
        const float price = player.GetMinFeeThatTheClubWillAccept(false), worth = player.GetGenericPlayerValuation();
        return player.GetClub()->_countryID == MyClub()->_countryID && price > 1.1f * worth && price < 1.25f * worth &&
               price < 0.4f * Talks::AvailableFunds() && !player.IsStarPlayer() &&
               player.GetRoundedOverallRating() > MyClub()->GetClubRating() - 8 &&
               !PlayerAuction::WillGoToAuction(player, false);
    });
}

/// The board finds the money to outbid anybody.
Player& SoughtAfterPlayer(bool preContract = false)
{
    Player& player = TargetWho([=](Player& him) { return PlayerAuction::WillGoToAuction(him, preContract); });
    const int chest = 4 * player.GetMinFeeThatTheClubWillAccept(false);
    MyClub()->_financeController->_balance += chest;
    MyClub()->_financeController->_transferBudget += chest;
    return player;
}

/// A club that plays on the counter-attack lends to anybody, whatever his style.
Player& SparePlayer()
{
    return TargetWho([](Player& player) {
        return player._squadStatus == SquadStatus::Prospects && player.IsPlayerLoanableByClub(MyClub(), true) &&
               static_cast<PlayStyle>(player.GetClub()->_playingStyle) == PlayStyle::Counter;
    });
}

/// A script finds him there without knowing his name.
void ShortlistOnly(Player& player)
{
    TransferMarket::ClearShortlistedPlayers();
    TransferMarket::AddShortlistedPlayer(&player, StaffType::Max);
}

/// A chairman may spend what the club hasn't got, so the sums are the longest that there are.
Player& BestInTheWorld()
{
    User().userRole = UserRole::Chairman;
    return **std::ranges::max_element(DataManager::Instance()->Players, {}, &Player::GetGenericPlayerValuation);
}

void AuctionFreeAgent(TransferAuctionPanel& auction)
{
    Player& player = SoughtAfterPlayer();
    player.GetClub()->_squadController->ReleasePlayer(&player, false, nullptr, 0);
    auction.SetupPlayerAuction(&player, false);
}

void BorrowAndBuy(LoanAgreement_Popup& talks)
{
    Player& player =
        TargetWho([](Player& him) { return him.GetRoundedOverallRating() > MyClub()->GetClubRating() + 2; });
    player._squadStatus = SquadStatus::Surplus;
    player.TransferListPlayer(player.GetGenericPlayerValuation());
    talks.SetPlayer(&player);
}

void HearOffer(TransfersReceiveOfferPopUp& talks)
{
    Player& player = Sample::OwnPlayer();
    talks.SetupTransferNegotiation(&player, &Sample::OtherClub(), player.GetGenericPlayerValuation(), player.Wage(), 0,
                                   nullptr);
}

template <Player& (*Target)()>
void TalkTermsWithFeeAgreed(StaffRenewContractPopUp& talks)
{
    Player& player = Target();
    TransferMarket::PlayerTransferBidAccepted(&player, player.GetGenericPlayerValuation());
    talks.SetPlayer(&player);
}

void PutTermsToSomebodyElse(int signingOnFee)
{
    PlayerTransferOffer offer(*MyClub(), 1000);
    offer.years = 1;
    offer.signingOnFee = signingOnFee;
    TransferMarket::MakeOffer(&SparePlayer(), offer);
}

/// All that he has may go to the other.
void BidBesideOpenOffer(TransfersMakeOfferPopUp& talks)
{
    PutTermsToSomebodyElse(Talks::AvailableFunds());
    talks.SetPlayer(&DearPlayer(), BuyingTalks::kUsualOffer);
}

void ListTalks(Catalogue& area)
{
    // clang-format off
    area.Screen<TransfersMakeOfferPopUp>(Layer::PopUp, SceneID::Hub).From(kInTheWindow)
        .SetUp([](auto& talks) { talks.SetPlayer(&DearPlayer(), BuyingTalks::kUsualOffer); }).Then("wait 2")
        .Variant("star").SetUp([](auto& talks) { talks.SetPlayer(&BestInTheWorld(), BuyingTalks::kUsualOffer); })
        .Variant("open-offers").SetUp(BidBesideOpenOffer).Then("wait 2")
        .Variant("insulted").SetUp([](auto& talks) { talks.SetPlayer(&DearPlayer(), 1); })
            .Then("tap #accept").Then("wait 2")
        .Variant("agreed").SetUp([](auto& talks) { talks.SetPlayer(&DearPlayer(), Stepper::kMost); })
            .Then("tap #accept").Then("wait 4");
    area.Screen<TransfersReceiveOfferPopUp>(Layer::PopUp, SceneID::Hub).From(kInTheWindow)
        .SetUp(HearOffer).Then("wait 2")
        .Variant("asking").Then("tap #fee/more")
        .Variant("agreed").Then("tap #accept").Then("wait 2")
        .Variant("chairman").From("chairman 2026-07-06");
    area.Screen<TransferListPlayerPopUp>(Layer::PopUp, SceneID::Hub).From(kInTheWindow)
        .SetUp([](auto& listing) { listing.SetPlayer(&Sample::OwnPlayer()); })
        .Variant("dear").From("chairman 2026-07-06").Then("tap #fee/more"); // who may offer anybody around
    area.Screen<TransferAuctionPanel>(Layer::PopUp, SceneID::Hub).From(kInTheWindow)
        .SetUp([](auto& auction) { auction.SetupPlayerAuction(&SoughtAfterPlayer(), false); }).Then("until #continue")
        .Variant("bidding").Then("tap #continue").Then("until #bid").Then("wait 2")
        .Variant("free-agent").SetUp(AuctionFreeAgent).Then("tap #continue").Then("until #bid")
            .Then("tap #buyNow").Then("wait 1")
        .Variant("pre-contract").SetUp([](auto& auction) { auction.SetupPlayerAuction(&SoughtAfterPlayer(true), true); })
            .Then("tap #continue").Then("until #bid")
        .Variant("leading").Then("tap #continue").Then("until #bid").Then("tap #bid");
    area.Screen<StaffRenewContractPopUp>(Layer::PopUp, SceneID::Hub).From(kInTheWindow)
        .SetUp(TalkTermsWithFeeAgreed<DearPlayer>).Then("until #accept").Then("wait 2")
        .Variant("signed").Then("tap #wage/more").Then("tap #accept").Then("wait 2")
        .Variant("chairman").SetUp([](auto& talks) {
            User().userRole = UserRole::Chairman;
            PutTermsToSomebodyElse(1'000'000);
            TalkTermsWithFeeAgreed<DearPlayer>(talks);
        }).Then("until #accept").Then("wait 2")
        .Variant("rivals").SetUp([](auto& talks) {
            Player& player = DearPlayer();
            TransferMarket::MakeOffer(&player, {Sample::OtherClub(), player.Wage()});
            TransferMarket::PlayerTransferBidAccepted(&player, player.GetGenericPlayerValuation());
            talks.SetPlayer(&player);
        }).Then("tap #accept").Then("wait 2")
        .Variant("beyond-budget").SetUp([](auto& talks) {
            TalkTermsWithFeeAgreed<DearPlayer>(talks);
            MyClub()->_financeController->_transferBudget = 0;
            MyClub()->_financeController->_wageBudget = 0;
        })
        .Variant("star").SetUp(TalkTermsWithFeeAgreed<BestInTheWorld>)
        .Variant("renewal").SetUp([](auto& talks) { talks.SetPlayer(&Sample::OwnPlayer()); })
        .Variant("staff").SetUp([](auto& talks) {
            talks.SetStaffMember(MyClub()->GetStaffMember(StaffType::Manager), StaffType::Manager);
        });
    area.Screen<LoanAgreement_Popup>(Layer::PopUp, SceneID::Hub).From(kInTheWindow)
        .SetUp([](auto& talks) { talks.SetPlayer(&SparePlayer()); }).Then("until #decline").Then("wait 1")
        .Variant("terms").Then("tap #long").Then("wait 1")
        .Variant("over-budget").SetUp([](auto& talks) {
            Player& player = SparePlayer();
            MyClub()->_financeController->_transferBudget = 0;
            talks.SetPlayer(&player);
        }).Then("tap #long").Then("wait 1")
        .Variant("obligation").SetUp(BorrowAndBuy)
        .Variant("agent").SetUp(BorrowAndBuy).Then("tap #accept").Then("wait 4");
    // clang-format on

    Show::DealNews.Answer([](const std::string& line, bool isGood) { isGood ? Toast::Show(line) : Toast::Warn(line); });
    area.Answer(Show::MakeOffer, &TransfersMakeOfferPopUp::SetPlayer);
    area.Answer(Show::ReceiveOffer, &TransfersReceiveOfferPopUp::SetupTransferNegotiation);
    area.Answer(Show::TransferListPlayer, &TransferListPlayerPopUp::SetPlayer);
    area.Answer(Show::Auction, &TransferAuctionPanel::SetupPlayerAuction);
    area.Answer(Show::LoanTalks, &LoanAgreement_Popup::SetPlayer);
    area.Answer(Show::PlayerContractTalks, &StaffRenewContractPopUp::SetPlayer);
    area.Answer(Show::StaffContractTalks, &StaffRenewContractPopUp::SetStaffMember);

    area.Step("shortlist-dear-player", [](const std::string&) { ShortlistOnly(DearPlayer()); });
    area.Step("shortlist-sought-after-player", [](const std::string&) { ShortlistOnly(SoughtAfterPlayer()); });
    area.Step("shortlist-spare-player", [](const std::string&) { ShortlistOnly(SparePlayer()); });
}

const Catalogue::Entry kTalks("transfers/talks", ListTalks);
}
