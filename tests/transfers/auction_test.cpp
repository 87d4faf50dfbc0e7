#include "show/transfers.h"
#include "transfers/deals/player_auction.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/profile/player_approach.h"
#include "transfers/talks_world.h"

/// A forward who is much too good for the two clubs is wanted by a better one as well.
class Auction : public TalksWorld
{
protected:
    using enum PlayerAuction::TransferAuctionState;

    Auction() : rival(AddTeam(78)), star(AddStar(&theirs)) { LeaveFunds(500'000'000); }

    Player& AddStar(Club* club)
    {
        Player& player = AddForward(club, 79, 27);
        player._behaviour = 80;
        return player;
    }
    static void Begin(PlayerAuction& auction)
    {
        Listen(auction);
        auction.OnContinue();
        ExpectWords(auction);
        auction.Update(9);
        ASSERT_EQ(auction.currentState, auctionBidding);
    }
    /// To the end, with a user who tops every bid or makes none.
    static void PlayOut(PlayerAuction& auction, bool bids)
    {
        for (int frame = 0; frame < 10'000 && !auction.IsOver(); ++frame)
        {
            if (bids)
                auction.OnMakeOfferAuction(auction.GetUserNextBidAmount());
            ASSERT_LE(auction.auctionTimeRemaining, PlayerAuction::maxAuctionTime);
            auction.Update(0.1f);
            ExpectWords(auction);
        }
        EXPECT_EQ(auction.ending, Talks::Ending::Home);
    }

    Club& rival;
    Player& star;
};

TEST_F(Auction, OnlyASoughtAfterPlayerGoesToAuction)
{
    EXPECT_TRUE(PlayerAuction::WillGoToAuction(star, false));
    EXPECT_EQ(GetBuyNowDetails(star).coinCost, 19'000);
    Player& rogue = AddStar(&theirs);
    rogue._behaviour = 60;
    Player& listed = AddStar(&theirs);
    listed.TransferListPlayer(1'000'000);
    for (Player* player : {&rogue, &listed})
        EXPECT_FALSE(PlayerAuction::WillGoToAuction(*player, false));

    rival._financeController->_transferBudget = 0;
    EXPECT_FALSE(PlayerAuction::WillGoToAuction(star, false));
    PlayerAuction empty(star, false);
    empty.Update(60);
    EXPECT_EQ(empty.refusal.term, "DealOffNoBidders");
    EXPECT_EQ(star.GetClub(), &theirs);
}

TEST_F(Auction, ACoachIsToldOfItBeforeHeAsks)
{
    user->userRole = UserRole::Coach;
    user->paidToApproachPlayer = star._pID;
    EXPECT_EQ(PlayerApproach::Standing(star).term, "DealFeeAuctionAhead");
    rival._financeController->_transferBudget = 0;
    EXPECT_EQ(PlayerApproach::Standing(star).term, "DealBoardsFeeAndTerms");
}

TEST_F(Auction, ADirectorIsAskedForNoPointsWhereTheHighestFeeWins)
{
    mine._lastSeasonRank = 1;
    float rating = 79;
    Player* doubter = &star;
    while (rating > 60 && doubter->GetApproachResponseForRole(&mine) != Player::ClubApproachResponse::Persuadable)
        doubter = &AddForward(&theirs, --rating, 27);
    doubter->_behaviour = 60;
    EXPECT_EQ(PlayerApproach::Standing(*doubter).term, "DealNeedsPersuading");
    doubter->_behaviour = 80;
    EXPECT_EQ(PlayerApproach::Standing(*doubter).term, "DealFeeAuctionAhead");
    PlayerApproach::OnClickMakeApproach(*doubter);
    ASSERT_FALSE(TickerTapeList::tickerMessages.empty());
    EXPECT_EQ(TickerTapeList::tickerMessages.back().panelType, TickerTapePanelType::PlayerAuctionIntro);
}

TEST_F(Auction, HeIsBoughtBeforehandOnlyWithMoneyThatTheBudgetsHold)
{
    mine._squadController->_allPlayers.pop_back();
    ASSERT_TRUE(CanBuyNow(star));
    const SigningTerms terms = GetBuyNowDetails(star);
    for (int visit = 0; visit < 5; ++visit)
        EXPECT_EQ(GetBuyNowDetails(star), terms);
    LeaveFunds(terms.transferFee / 2);
    PlayerApproach::OnBuyNow(star, terms);
    EXPECT_TRUE(TickerTapeList::tickerMessages.empty());
    LeaveFunds(500'000'000);
    PlayerApproach::OnBuyNow(star, terms);
    ASSERT_EQ(TickerTapeList::tickerMessages.size(), 1u);
    const TickerTapeEntry& question = TickerTapeList::tickerMessages[0];
    EXPECT_EQ(std::pair(question.param2, question.param3), std::pair(terms.wage, terms.transferFee));
}

TEST_F(Auction, TheUserWhoTopsEveryBidWinsAndCannotLeaveWhileHeLeads)
{
    PlayerAuction auction(star, false);
    Begin(auction);
    const int opening = auction.Leader().lastBid;
    auction.OnMakeOfferAuction(auction.GetUserNextBidAmount());
    auction.OnMakeOfferAuction(auction.GetUserNextBidAmount()); // not against himself
    EXPECT_EQ(auction.Leader().lastBid, PlayerAuction::Raise(opening));
    auction.Leave();
    EXPECT_FALSE(auction.IsOver());

    engine::Random::Script({2}); // the rival answers at once
    auction.Update(1);
    int refusals = 0;
    Show::DealNews.Answer([&](const std::string&, bool isGood) { refusals += !isGood; });
    auction.OnMakeOfferAuction(auction.Leader().lastBid);
    auction.OnBuyNowAuction(auction.Leader().lastBid);
    Show::DealNews.Answer({});
    EXPECT_EQ(auction.Leader().club, &rival) << "the sum on the button had been overtaken";
    EXPECT_EQ(refusals, 2) << "and he is told so";
    const int funds = Talks::AvailableFunds();
    PlayOut(auction, true);
    EXPECT_EQ(star.GetClub(), &mine);
    EXPECT_EQ(funds - Talks::AvailableFunds(), auction.GetCost().Total()) << "the whole cost was shown with the bid";
    EXPECT_EQ(star.Wage(), auction.wage);
    EXPECT_EQ(theirs._financeController->_twTransferFeesIncome, auction.Leader().lastBid);
    EXPECT_EQ(OffersToday(), 1);
}

TEST_F(Auction, TheRivalSignsHimWhenTheUserCannotPayOrPullsOut)
{
    PlayerAuction unopened(star, false);
    unopened.Leave();
    EXPECT_EQ(star.GetClub(), &theirs);

    PlayerAuction left(star, false);
    Begin(left);
    left.Leave();
    EXPECT_EQ(star.GetClub(), &rival);

    rival._financeController->_financialHealth = 1;
    Player& second = AddStar(&theirs);
    LeaveFunds(-100'000'000);
    PlayerAuction lost(second, false);
    Begin(lost);
    PlayOut(lost, true);
    EXPECT_EQ(second.GetClub(), &rival);
    EXPECT_EQ(OffersToday(), 0);
}

TEST_F(Auction, BuyingNowCostsPointsAndAlwaysWins)
{
    user->_directorsPoints = 1;
    PlayerAuction auction(star, false);
    Begin(auction);
    auction.OnBuyNowAuction(auction.GetBuyNowAuctionCost());
    auction.Update(60);
    EXPECT_EQ(auction.auctionTimeRemaining, PlayerAuction::maxAuctionTime); // frozen while he shops

    user->_directorsPoints = 2;
    auction.UnPauseTimer();
    auction.auctionTimeRemaining = 1;
    auction.clubOffers.front().lastBid = 1'000'000; // a twentieth more rounds back to this
    auction.OnBuyNowAuction(auction.GetBuyNowAuctionCost());
    auction.Leave();
    EXPECT_EQ(star.GetClub(), &mine);
    EXPECT_GT(theirs._financeController->_twTransferFeesIncome, 1'000'000);
    EXPECT_EQ(user->GetDPBalance(), 0);
}

TEST_F(Auction, ARivalWhoIsOverItsBudgetStillDoesNotOpenAtNothing)
{
    rival._financeController->_financialHealth = 2;
    rival._financeController->_transferBudget = -900'000'000;
    ASSERT_LT(PlayerAuction::GetClubsForAuction(star, false).at(0).bidScore, 0);
    EXPECT_GT(PlayerAuction(star, false).Leader().lastBid, star.GetMinFeeThatTheClubWillAccept(false) / 2);
}

TEST_F(Auction, ForAFreeAgentOrAPreContractTheBidsAreWages)
{
    PlayerAuction early(star, true);
    Begin(early);
    PlayOut(early, true);
    EXPECT_EQ(star.GetClub(), &theirs);
    const PreContractAgreement& agreed = user->preContractManager.preContractAgreements.at(0);
    EXPECT_EQ(agreed.toClubID, mine._clubID);
    EXPECT_EQ(agreed.wage, early.Leader().lastBid);
    EXPECT_TRUE(PlayerAuction(star, true).IsOver());

    Player& free = AddStar(nullptr);
    PlayerAuction auction(free, false);
    Begin(auction);
    PlayOut(auction, true);
    EXPECT_EQ(free.GetClub(), &mine);
    EXPECT_EQ(free.Wage(), auction.Leader().lastBid);
    EXPECT_EQ(user->playerPurchases, 0);
}
