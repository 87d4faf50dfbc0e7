#include "staff/talks/contract_talks.h"
#include "transfers/deals/buying_talks.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/talks_world.h"

/// The user bids for a reserve of the other club.
class Buying : public TalksWorld
{
protected:
    using enum BuyingTalks::TransferOfferState;

    Buying() : target(AddForward(&theirs, 68)), minFee(target.GetMinFeeThatTheClubWillAccept(false)) {}

    static void Bid(BuyingTalks& talks, int fee)
    {
        Listen(talks);
        talks.offer.amount = fee;
        talks.OnAccept();
        ExpectWords(talks);
    }
    int Share(float share) const { return Utils::RoundFigure(share * minFee); }

    Player& target;
    const int minFee;
};

TEST_F(Buying, TwoNearMissesDrawAFinalPriceAndThePlayerComesForThatMoney)
{
    BuyingTalks talks(target);
    talks.OnAccept(); // nobody has spoken yet
    EXPECT_EQ(OffersToday(), 0);
    Bid(talks, Share(0.76f));
    EXPECT_EQ(talks.currentState, improveOffer);
    EXPECT_THAT(talks.Caution().term, testing::Not(testing::HasSubstr("Insult")))
        << "they have just taken it for a start";
    Bid(talks, Share(0.85f));
    ASSERT_EQ(talks.currentState, finalOffer);
    const int price = Utils::RoundFigure(2 * minFee - Share(0.85f));
    talks.DecreaseOffer(); // it is their figure now
    EXPECT_THAT(talks.displayText, testing::HasSubstr(Cash(price)));
    EXPECT_EQ(talks.Caution().Text(), "His club will talk to you twice more in this window.") << "and perhaps for less";
    talks.OnAccept();
    EXPECT_FALSE(talks.CanNegotiateContract());
    Listen(talks);
    talks.OnNegotiateContract();
    EXPECT_EQ(talks.ending, Talks::Ending::Approach);
    EXPECT_EQ(OffersToday(), 1);

    ContractTalks terms(target);
    Listen(terms);
    EXPECT_EQ(terms.GetCosts().transferFee, price);
    EXPECT_EQ(terms.GetCosts().signing.Total(), talks.GetLikelyCost().Total())
        << "the bid had told what the whole deal would take";
    terms.wage.amount = terms.wage.highest;
    const ContractTalks::Costs told = terms.GetCosts();
    terms.OnAccept();
    EXPECT_EQ(terms.currentState, ContractTalks::WageOfferState::feeAgreed);
    EXPECT_EQ(target.GetClub(), &mine);
    EXPECT_EQ(target.Wage(), terms.GetActualWageOffer());
    EXPECT_EQ(target.GetContractExpiry(), Date(2029, 6, 30));
    EXPECT_EQ(theirs._financeController->_twTransferFeesIncome, price);
    EXPECT_EQ(mine._financeController->_twTransferCosts, told.transferFee + told.signingOnFee);
    EXPECT_EQ(mine._financeController->_twAgentCosts, told.agentFee);
    EXPECT_FALSE(TransferMarket::HasHadBidAccepted(&target));
    EXPECT_EQ(OffersToday(), 2);
}

TEST_F(Buying, ALastWordThatRoundsToTheSumOnTheTableIsADeal)
{
    const int sum = Utils::RoundFigure(minFee / 4.0f);
    Player& listed = AddListedForward(theirs, 68, sum + 50);
    BuyingTalks talks(listed);
    Bid(talks, sum);
    EXPECT_EQ(talks.currentState, improveOffer);
    Bid(talks, sum);
    EXPECT_EQ(talks.currentState, feeAgreed);
    EXPECT_EQ(TransferMarket::GetLastPlayerBidAmount(&listed), sum);
}

TEST_F(Buying, NoClubBuildsOnAPlayerWhomItHasPutUpForSale)
{
    Player& listed = AddListedForward(theirs, 68, 500'000);
    listed._squadStatus = SquadStatus::Prospects;
    BuyingTalks talks(listed);
    Listen(talks);
    EXPECT_THAT(talks.displayText, testing::HasSubstr("is for sale"));
}

TEST_F(Buying, WhoBidsAgainstOthersHearsItBeforeHeSavesOnTheFee)
{
    const auto opening = [&] {
        BuyingTalks talks(target);
        Listen(talks);
        return talks.displayText;
    };
    EXPECT_THAT(opening(), testing::Not(testing::HasSubstr("highest fee")));
    TransferMarket::MakeOffer(&target, PlayerTransferOffer(AddTeam(), 1'000));
    EXPECT_THAT(opening(), testing::HasSubstr("the highest fee wins"));
}

TEST_F(Buying, AnInsultDrawsAnUltimatumAndWalkingAwayFromItEndsTheWindowsBids)
{
    user->userMessageData.TransferOffersMadeToday = 2;
    BuyingTalks talks(target);
    Listen(talks);
    talks.offer.amount = Share(1.2f);
    EXPECT_EQ(talks.Caution().term, "TalksLastOfferToday");
    const Date today = DateManager::gameDate;
    DateManager::SetDate(TransferMarket::GetSummerWindowEndDate());
    EXPECT_EQ(talks.Caution().term, "TalksLastOfferWindow") << "tomorrow is too late";
    DateManager::SetDate(today);
    talks.offer.amount = Share(0.6f);
    EXPECT_EQ(talks.Caution().term, "TalksMayInsult");
    talks.OnAccept();
    ASSERT_EQ(talks.currentState, ultimatum);
    EXPECT_EQ(talks.GetActualOffer(), Share(1.2f));
    talks.Leave();
    EXPECT_TRUE(talks.IsOver());
    EXPECT_EQ(TransferMarket::GetNumPlayerBids(&target), 3);
}

TEST_F(Buying, MoneyInOffersThatWaitForAnAnswerIsNamedBeforeItIsSpentTwice)
{
    Player& other = AddForward(&theirs, 66);
    TransferMarket::PlayerTransferBidAccepted(&other, 200'000);
    PlayerTransferOffer offer(mine, 1000);
    offer.years = 2;
    offer.signingOnFee = 10'000;
    TransferMarket::MakeOffer(&other, offer);
    const std::int64_t waiting = CostOfOpenOffers();
    EXPECT_EQ(waiting,
              210'000 + FinanceController::GetAgentFee(1000, 2, Utils::GetAgent(&other)) + Talks::WagesSetAside(1000));
    EXPECT_EQ(CostOfOpenOffers(&other), 0);

    BuyingTalks talks(target);
    Listen(talks);
    talks.offer.amount = Share(1.2f);
    LeaveFunds(static_cast<int>(talks.GetLikelyCost().Total() + waiting / 2));
    EXPECT_EQ(talks.Caution().term, "TalksOpenOffers");
    LeaveFunds(static_cast<int>(talks.GetLikelyCost().Total() + 2 * waiting));
    EXPECT_EQ(talks.Caution().term, "");

    talks.offer.amount = Share(0.6f);
    LeaveFunds(static_cast<int>(talks.GetLikelyCost().Total() + waiting / 2));
    EXPECT_EQ(talks.Caution().term, "TalksMayInsult") << "which would cost him the player";
}

TEST_F(Buying, TheBoardsMoneyLimitsAllButAChairman)
{
    LeaveFunds(Share(0.7f) + 49);
    BuyingTalks poor(target);
    Listen(poor);
    for (int i = 0; i < 99; ++i)
        poor.IncreaseOffer();
    EXPECT_EQ(poor.GetActualOffer(), Share(0.7f));
    poor.OnAccept();
    EXPECT_EQ(poor.currentState, agentRejected);

    LeaveFunds(-5'000'000);
    BuyingTalks broke(target);
    Listen(broke);
    broke.DecreaseOffer();
    EXPECT_EQ(broke.GetActualOffer(), 0);
    broke.OnAccept();
    EXPECT_TRUE(broke.IsOver());
    EXPECT_FALSE(TransferMarket::HasHadBidAccepted(&target));

    user->userRole = UserRole::Chairman;
    BuyingTalks owner(target);
    Bid(owner, Share(1.1f));
    EXPECT_EQ(owner.currentState, feeAgreed);
    EXPECT_EQ(TransferMarket::GetLastPlayerBidAmount(&target), Share(1.1f));
}

TEST_F(Buying, NothingIsDoneWhenTheFeeTheMoneyTheWindowOrThePlayerHasGone)
{
    EXPECT_EQ(ContractTalks(target).refusal.term, "DealOffNoFee");

    TransferMarket::PlayerTransferBidAccepted(&target, 30'000'000);
    ContractTalks terms(target);
    Listen(terms);
    terms.wage.amount = terms.wage.highest;
    LeaveFunds(20'000'000);
    EXPECT_EQ(terms.Caution().term, "TalksOverBudgetSummer") << "the board only looks at his wage";
    LeaveFunds(-50'000'000);
    terms.OnAccept();
    EXPECT_TRUE(terms.IsOver());
    EXPECT_EQ(target.GetClub(), &theirs);
    TransferMarket::openPlayerBids.Clear();

    BuyingTalks late(target), beaten(target);
    DateManager::SetDate(Date(2026, 9, 1));
    Bid(late, minFee);
    EXPECT_EQ(late.refusal.term, "DealOffWindowShut");
    AddTeam()._squadController->Hire(&target, 9'000, minFee, 2, -1);
    Bid(beaten, minFee);
    EXPECT_THAT(beaten.refusal.Text(), testing::HasSubstr(target.GetSurnameOnly() + " is no longer available"));
    EXPECT_TRUE(TransferMarket::openPlayerBids.IsEmpty());
}

TEST_F(Buying, AContractFromJanuaryCostsItsExtraMonthsToo)
{
    DateManager::SetDate(Date(2027, 1, 5));
    ContractTalks terms(target);
    terms.term.amount = 3;
    const int weeksUntilJune2030 = 181;
    const ContractTalks::Costs costs = terms.GetCosts();
    EXPECT_EQ(costs.wholeContract - costs.firstYear, (weeksUntilJune2030 - 52) * terms.GetActualWageOffer());
}

TEST_F(Buying, NoFigureIsSteppedBelowNothingOrOverTheEdge)
{
    Stepper figure(1'999'999'999, -5, 8LL * 1'999'999'999);
    figure.Increase();
    EXPECT_EQ(figure.amount, Stepper::kMost);
    for (int i = 0; i < 2'000; ++i)
        figure.Decrease();
    EXPECT_EQ(figure.amount, 0);
}

TEST_F(Buying, AnOrdinaryFreeAgentSignsWithoutTalksExceptInJune)
{
    mine._squadController->_allPlayers.resize(19);
    Player& free = AddForward(nullptr, 66, 32);
    EXPECT_TRUE(CanQuickBuy(free));
    EXPECT_FALSE(CanQuickBuy(target));
    const SigningTerms terms = GetQuickDetails(free);
    EXPECT_EQ(terms.term, 2);
    EXPECT_LT(terms.wage, ContractTalks(free).wage.amount);
    DateManager::SetDate(Date(2027, 6, 10));
    EXPECT_FALSE(CanQuickBuy(free));
}
