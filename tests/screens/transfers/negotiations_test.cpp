#include "driven_test.h"
#include "engine/ui/controls/control.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "screens/transfers/talks/transfer_auction_panel.h"
#include "screens/transfers/talks/transfers_make_offer_pop_up.h"
#include "screens/transfers/talks/transfers_receive_offer_pop_up.h"
#include "show/inbox.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "squad/squad_controller.h"
#include "transfers/deals/buying_talks.h"
#include "transfers/transfer_market.h"
#include "ui/kit/view.h"
#include "ui/panels/samples.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

using testing::HasSubstr;

class Negotiations : public DrivenTest
{
protected:
    Negotiations() { Play("career director 2026-07-06"); }

    /// Anew each time, as a load replaces every record.
    Player& Target() { return *DataManager::Instance()->FindPlayer(_target); }
    void Want(const std::string& kind)
    {
        Play("do shortlist-" + kind + "-player");
        _target = TransferMarket::GetShortlistedPlayerIDs().front();
    }
    void OpenAuction()
    {
        Show::Auction(&Target(), false);
        Play("push #continue until #bid");
    }
    void SaveQuitAndReturn()
    {
        Play("do close-window\n wait 20\n tap #saveAndQuit\n wait 1\n do quit-to-title\n until @TitleScreen");
        Play("tap #Play\n tap #slot1/load\n push #answers/button until @HomeScreen_Panel");
    }

private:
    int _target = 0;
};

TEST_F(Negotiations, AGameSavedDuringAnAuctionHasNotBegunItAndCanHoldItAgain)
{
    Want("sought-after");
    const int seller = Target()._clubID, funds = Talks::AvailableFunds();
    OpenAuction();
    Play("tap #bid");
    SaveQuitAndReturn();
    Play("wait 30\n miss Auction for");
    EXPECT_EQ(Target()._clubID, seller);
    EXPECT_EQ(Talks::AvailableFunds(), funds);

    OpenAuction();
    Play("push #bid until \"Sold for\"\n push #primary until @HomeScreen_Panel");
    EXPECT_EQ(Target().GetClub(), MyClub());
    EXPECT_LT(Talks::AvailableFunds(), funds);
    SaveQuitAndReturn();
    Play("skip 2");
    EXPECT_EQ(std::ranges::count(MyClub()->_squadController->GetPlayers(), &Target()), 1);
}

TEST_F(Negotiations, WhoBidsByKeyTopsTheNextBidWithOneMore)
{
    Want("sought-after");
    OpenAuction();
    const View bid = View(*PanelManager::Get<TransferAuctionPanel>())["bid"];
    while (!bid.As<engine::Control>().HasFocus())
        Play("key tab");
    Play("key enter\n see You lead\n until Bid before\n key enter\n see You lead");
}

TEST_F(Negotiations, TheAuctionWaitsForAUserWhoIsSentToTheExchangeAndTheBackKeyPullsOut)
{
    Want("sought-after");
    const Club* seller = Target().GetClub();
    User().SpendDP(User().GetDPBalance());
    OpenAuction();
    Play("tap #buyNow\n wait 40\n back\n see #pullOut");
    EXPECT_EQ(Target().GetClub(), seller);

    Play("back\n see @HomeScreen_Panel");
    EXPECT_THAT(Target().GetClub(), testing::AllOf(testing::Ne(seller), testing::Ne(MyClub())));
}

TEST_F(Negotiations, AHeldButtonStopsAtTheBudgetAndAShutWindowEndsTheTalksWithItsReason)
{
    Want("dear");
    Show::MakeOffer(&Target(), BuyingTalks::kUsualOffer);
    Play("until #accept\n press #fee/more\n wait 8\n release");
    EXPECT_THAT(Refusal("tap #fee/more"), HasSubstr("off"));
    Play("tap #accept\n until #negotiate\n tap #later");
    EXPECT_THAT(TransferMarket::GetLastPlayerBidAmount(&Target()),
                testing::AllOf(testing::Le(Talks::AvailableFunds()), testing::Gt(Talks::AvailableFunds() * 0.8)));

    Show::PlayerContractTalks(&Target());
    Play("until #accept");
    DateManager::SetDate(Date(2026, 9, 2));
    const int funds = Talks::AvailableFunds();
    Play("tap #accept\n until window is shut\n miss @StaffRenewContractPopUp");
    EXPECT_NE(Target().GetClub(), MyClub());
    EXPECT_EQ(Talks::AvailableFunds(), funds);
}

TEST_F(Negotiations, NoKeySendsAnOffer)
{
    Want("dear");
    Show::MakeOffer(&Target(), BuyingTalks::kUsualOffer);
    Play("until #accept\n wait 1\n key enter 3\n wait 1\n see \"Submit offer\"");
    const View accept = View(*PanelManager::Get<TransfersMakeOfferPopUp>())["accept"];
    while (!accept.As<engine::Control>().HasFocus())
        Play("key tab");
    Play("key enter\n wait 3\n key enter\n wait 3\n key enter\n wait 3\n miss #negotiate\n back");
    Show::PlayerContractTalks(&Sample::OwnPlayer());
    Play("until #accept\n wait 1\n key enter 3\n wait 1\n see #wage/less");
}

TEST_F(Negotiations, ASlowSecondTapAcceptsNoTermsThatNobodyHasRead)
{
    Show::PlayerContractTalks(&Sample::OwnPlayer());
    Play("until #accept\n wait 1\n press #wage/less\n wait 8\n release"); // an insult, and the agent's last word
    Play("quick tap #accept\n quick wait 1.8\n tap #accept\n wait 2\n see #decline");
    Play("tap #accept\n wait 2\n miss #decline\n tap #accept");
    Play("do ring-about-loan\n until #answer");
    Play("quick tap #answer\n quick wait 1.8\n tap #accept\n wait 2\n see #decline");
    Play("size 1280x800\n screen LoanOffersPanel\n quick tap #accept\n quick wait 0.6");
    const std::size_t offers = User().loanOffers.size();
    Play("tap #accept");
    EXPECT_EQ(User().loanOffers.size(), offers);
}

TEST_F(Negotiations, ADealThatThePlayerWontFollowIsNotShownAsDone)
{
    Player& player = Sample::OwnPlayer();
    Show::ReceiveOffer(&player, &Sample::OtherClub(), player.GetGenericPlayerValuation(), 50, 0, nullptr);
    Play("until #accept\n tap #accept\n tap #deed\n tap #accept\n see isn't through");
    EXPECT_EQ(player.GetClub(), MyClub());

    const auto& all = DataManager::Instance()->Players;
    Player* aloof = *std::ranges::find_if(all, [](Player* other) {
        return other->GetClub() && !other->IsOnLoan() &&
               other->GetApproachResponseForRole(MyClub()) == Player::ClubApproachResponse::NotInterested;
    });
    User().userRole = UserRole::Chairman;
    Show::MakeOffer(aloof, Stepper::kMost);
    Play("until #accept\n tap #accept\n until doesn't want to join\n miss #negotiate\n key enter\n miss "
         "@TransfersMakeOfferPopUp\n flawless");
}

TEST_F(Negotiations, TheBackKeyAnswersNoOfferAndLeavesWhenItIsOver)
{
    Player& player = Sample::OwnPlayer();
    Show::ReceiveOffer(&player, &Sample::OtherClub(), player.GetGenericPlayerValuation(), player.Wage(), 0, nullptr);
    Play("until #accept\n back\n see @TransfersReceiveOfferPopUp\n see We'd like to sign");
    Play("push #decline until \"No deal\"\n key enter\n miss @TransfersReceiveOfferPopUp");
    EXPECT_EQ(player.GetClub(), MyClub());
}

TEST_F(Negotiations, AnOpeningOfferWaitsInItsMail)
{
    Player& player = Sample::OwnPlayer();
    Letter{.kind = MailType::TransferOfferReceived1,
           .player = &player,
           .club = &Sample::OtherClub(),
           .values = {player.GetGenericPlayerValuation(), player.Wage()}}
        .Send();
    Show::MailboxToGoOn();
    Play("wait 1\n tap Negotiate\n until #accept\n back\n miss @TransfersReceiveOfferPopUp");
    Play("tap Negotiate\n until #accept\n tap #talks/close\n miss @TransfersReceiveOfferPopUp");
    Play("tap Negotiate\n until #accept\n tap #decline\n miss #talks/close\n flawless");
}

TEST_F(Negotiations, ThePriceStaysInItsPlaceWhileAnOfferIsHeard)
{
    Player& player = Sample::OwnPlayer();
    for (const char* size : {"1280x800", "360x640"})
        for (const char* language : {"en-GB", "de-DE", "ru"})
        {
            engine::Terms::SetLanguage(language);
            Play(std::string("size ") + size);
            Show::ReceiveOffer(&player, &Sample::OtherClub(), player.GetGenericPlayerValuation(), player.Wage(), 0,
                               nullptr);
            Play("quick wait 0.3\n miss #accept");
            auto& page = *engine::Stage::Root().GetBelow<TransfersReceiveOfferPopUp>();
            const auto& price = View(page)["fee"].As<engine::Rect>();
            const float place = price.WorldPosition().y;
            Play("until #accept");
            EXPECT_NEAR(price.WorldPosition().y, place, 1) << language << " at " << size;
            Play("tap #fee/more");
            EXPECT_NEAR(price.WorldPosition().y, place, 12) << "+ stays under the thumb";
            page.Dismiss();
            Play("wait 1");
        }
    engine::Terms::SetLanguage("en-GB");
}

TEST_F(Negotiations, TheUserHearsAtOnceThatNobodyCanLeaveAThinSquad)
{
    SquadController& squad = *MyClub()->_squadController;
    while (squad.GetPlayerCount() >= SquadController::GetMinSquadSize())
        squad.ReleasePlayer(squad.GetPlayers().back(), false, nullptr, 0);
    Player& player = **std::ranges::find_if_not(squad.GetPlayers(), &Player::IsTransferLocked);
    Show::TransferListPlayer(&player);
    Play("wait 1\n tap #list\n until We won't put");
    EXPECT_FALSE(player.IsTransferListed());

    Letter{
        .kind = MailType::TransferOfferReceived1, .player = &player, .club = &Sample::OtherClub(), .values = {900'000}}
        .Send();
    Show::MailboxToGoOn();
    Play("wait 1\n tap Negotiate\n until The squad is too small\n miss @TransfersReceiveOfferPopUp");
}

TEST_F(Negotiations, WhoeverBidsMoreThanThereIsFindsTheBoardsPageBehindItsNo)
{
    Want("dear");
    const Club* seller = Target().GetClub();
    Play("tap #transfers\n tap #Shortlist\n tap #players/button\n tap #approach\n until #accept");
    FinanceController& accounts = *MyClub()->_financeController;
    accounts._transferBudget = accounts._wageBudget = 0; // spent on others while they talk
    Play("tap #accept\n see Not enough funds\n tap #ask\n see @BoardOfDirectorsPanel");
    Play("miss @PlayerInfo_Panel");
    EXPECT_EQ(Target().GetClub(), seller);
}
