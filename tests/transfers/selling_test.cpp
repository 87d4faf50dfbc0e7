#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/user_morale_data.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/deals/transfer_listing.h"
#include "transfers/talks_world.h"

using engine::Random;

/// The other club wants a forward of the user's, who is a little better than its side.
class Selling : public TalksWorld
{
protected:
    using enum SellingTalks::TransferOfferState;
    static constexpr int kLimit = 5'000'000, kOpening = 3'000'000, kGoodWage = 90'000;

    Selling() : ours(AddForward(&mine, 72)) { ours._contractStartDate = Date(2024, 7, 1); }

    SellingTalks Open(int bids, int limit = kLimit, int wage = kGoodWage)
    {
        Random::Script({2, static_cast<double>(bids)});
        SellingTalks talks(ours, theirs, limit, wage, 0, nullptr);
        Listen(talks);
        return talks;
    }
    void SinkIntoDebt()
    {
        mine._financeController->_balance = -3 * mine._financeController->GetThreshold();
        mine._financeController->_financialHealth = 5;
    }
    int Income() const { return mine._financeController->_twTransferFeesIncome; }

    Player& ours;
};

TEST_F(Selling, TheBidderRaisesOnceAndTheUserGetsThatFeeWhateverHeHasSteppedTo)
{
    SellingTalks talks = Open(2);
    EXPECT_EQ(talks.GetActualOffer(), kOpening);
    Random::Script({2});
    talks.OnBack();
    EXPECT_EQ(talks.currentState, improveOffer);
    EXPECT_THAT(talks.displayText,
                testing::AllOf(testing::HasSubstr(Cash(3'600'000)), testing::HasSubstr(ours.GetSurnameOnly())));
    talks.IncreaseOffer();
    talks.OnAccept();
    EXPECT_EQ(talks.currentState, feeAgreed);
    EXPECT_EQ(ours.GetClub(), &mine);
    const int agents = talks.GetAgentsCut();
    talks.OnAccept();
    talks.Leave();
    EXPECT_EQ(talks.ending, Talks::Ending::Home);
    EXPECT_EQ(ours.GetClub(), &theirs);
    EXPECT_EQ(ours.Wage(), kGoodWage);
    EXPECT_EQ(Income(), 3'600'000);
    EXPECT_EQ(mine._financeController->_twAgentCosts, agents);
}

TEST_F(Selling, WhoAsksForSoMuchThatTheBoardKeepsMostHearsOfABetterPrice)
{
    user->userRole = UserRole::Manager;
    FinanceController& accounts = *mine._financeController;
    SellingTalks talks = Open(2);
    accounts._netTransferFeesIncome = 3 * accounts.GetThreshold() - kOpening;
    ASSERT_GT(accounts.GetProjectedSurplusDeficit(), 0);
    EXPECT_FALSE(talks.GetBetterLowerPrice());
    EXPECT_FALSE(talks.DoesBoardKeepMoreThanUsual());
    talks.IncreaseOffer();
    EXPECT_TRUE(talks.DoesBoardKeepMoreThanUsual());
    EXPECT_EQ(talks.GetBetterLowerPrice(), kOpening);
    EXPECT_GT(accounts.GetReinvestedPart(kOpening), accounts.GetReinvestedPart(talks.GetActualOffer()));

    user->userRole = UserRole::Coach; // a director haggles for him, and stops at no price
    Letter{.kind = MailType::TransferOfferDirectorAsk,
           .player = &ours,
           .club = &theirs,
           .values = {kLimit, kGoodWage, 0, kOpening}}
        .Send();
    const Mail& question = *MailManager::GetMail(MailType::TransferOfferDirectorAsk);
    const auto warns = testing::HasSubstr(engine::Terms::Get("MailHighPriceIsBoards"));
    EXPECT_THAT(question.GetBody(), warns);
    accounts._netTransferFeesIncome = 0;
    EXPECT_THAT(question.GetBody(), testing::Not(warns));
}

TEST_F(Selling, TheBidderAnswersAFeeOfTheUsersOwnByHowCloseToItsLimitItIs)
{
    struct Case
    {
        int asked;
        std::vector<double> draws;
        SellingTalks::TransferOfferState answer;
        int fee;
    };
    for (const auto& [asked, draws, answer, fee] : std::vector<Case>{
             {kOpening, {}, requestFeeAgreed, kOpening},
             {3'200'000, {24}, requestFeeAgreed, 3'200'000},
             {3'200'000, {25}, ultimatum, kOpening},
             {3'700'000, {}, requestFeeAgreed, 3'700'000},
             {4'400'000, {49}, requestFeeAgreed, 4'400'000},
             {4'400'000, {50}, requestFeeRejected, 4'400'000},
             {kLimit, {29}, ultimatum, kOpening},
             {kLimit, {30, 19}, requestFeeAgreed, kLimit},
             {kLimit, {30, 20}, requestFeeRejected, kLimit},
             {2 * kLimit, {30}, requestFeeRejected, 2 * kLimit},
         })
    {
        SellingTalks talks = Open(1);
        talks.currentBidAmount.amount = asked;
        Random::Script(draws);
        talks.OnRequestFee();
        ExpectWords(talks);
        EXPECT_EQ(talks.currentState, answer) << asked;
        EXPECT_EQ(talks.GetActualOffer(), fee) << asked;
    }
}

TEST_F(Selling, HeStaysWhenTheWageIsTooLowOrTheSquadTooSmall)
{
    const auto agree = [&](int wage) {
        SellingTalks talks = Open(1, kLimit, wage);
        talks.OnAccept();
        talks.OnAccept();
        return ours.GetClub();
    };
    EXPECT_EQ(agree(100), &mine);
    EXPECT_EQ(MailManager::GetMail(MailType::TransferAgreePayment)->_value2, 100) << "after the fee";
    std::vector<Player*>& squad = mine._squadController->_allPlayers;
    squad.erase(squad.begin(), squad.end() - 18);
    EXPECT_EQ(agree(kGoodWage), &mine);
    SinkIntoDebt();
    EXPECT_FALSE(TransferMarket::AreBoardSellingPlayer(&theirs, &ours, 100'000'000, kGoodWage)) << "nor by his board";
    AddForward(&mine, 60);
    EXPECT_EQ(agree(kGoodWage), &theirs);
    EXPECT_EQ(Open(1).refusal.term, "DealOffNotOurPlayer");
}

TEST_F(Selling, ABoardInDebtSellsOverTheUsersHeadButOnlyForWhatWasOffered)
{
    const int limit = Utils::RoundFigure(3.0f * ours.GetGenericPlayerValuation());
    Open(1, limit).Leave();
    EXPECT_EQ(ours.GetClub(), &mine);
    EXPECT_THAT(user->userMessageData.clubsTurnedDown, testing::ElementsAre(std::pair(ours._pID, theirs._clubID)))
        << "its next letter says so";

    SinkIntoDebt();
    user->userRole = UserRole::Chairman;
    Open(1, limit).Leave();
    EXPECT_EQ(ours.GetClub(), &mine);
    EXPECT_EQ(MailManager::GetMail(MailType::TransferCompletedAdvisor)->_value2, kGoodWage) << "after the fee";

    user->userRole = UserRole::Director;
    FinanceController& accounts = *mine._financeController;
    accounts._twTransferFeesIncome = -accounts._balance;
    Open(1, limit).Leave();
    EXPECT_EQ(ours.GetClub(), &mine) << "another sale has paid the debt since Friday";
    accounts._twTransferFeesIncome = 0;

    SellingTalks talks = Open(1, limit);
    talks.currentBidAmount.amount = talks.currentBidAmount.highest;
    Random::Script({99});
    talks.OnRequestFee();
    ASSERT_EQ(talks.currentState, requestFeeRejected);
    talks.OnAccept();
    EXPECT_EQ(ours.GetClub(), &theirs);
    EXPECT_EQ(Income(), talks.lastOfferAmount);
    EXPECT_EQ(MailManager::GetMail(MailType::TransferCompletedBoard)->_value1, Income());
}

TEST_F(Selling, ADirectorWhoDoesNotTrustHisManagerSellsWhenHeGetsHisPrice)
{
    user->userRole = UserRole::Manager;
    ASSERT_FALSE(user->userMessageData.WillClubLetPlayerManagerHandleTransaction());
    EXPECT_TRUE(TransferMarket::HandleTransferForManagerRole(&ours, &theirs, kLimit, kGoodWage, 10 * kLimit));
    EXPECT_EQ(ours.GetClub(), &mine);
    const auto justAbove = static_cast<int>(4'200'000 / ours.GetValuationModifierForManagerMode());
    Random::Script({0, 2, 79, 80}); // it opens low, might raise twice, and does once
    EXPECT_TRUE(TransferMarket::HandleTransferForManagerRole(&ours, &theirs, kLimit, kGoodWage, justAbove));
    EXPECT_TRUE(SellingTalks::IsNotForSaleTo(theirs, ours)) << "the club needn't ask again";
    Random::Script({0, 2, 79, 80});
    EXPECT_TRUE(TransferMarket::HandleTransferForManagerRole(&ours, &theirs, kLimit, kGoodWage, kLimit / 10));
    EXPECT_EQ(ours.GetClub(), &theirs);
    EXPECT_EQ(Income(), 4'000'000);
}

TEST_F(Selling, AForcedSaleFindsOnlyClubsOfHisClassThatAreLooking)
{
    const int worth = ours.GetGenericPlayerValuation();
    Need(AddTeam(50), 40, 90);
    EXPECT_FALSE(TransferMarket::FindImmediateBuyersForPlayer(&ours, worth, true));
    ours._overall = theirs.GetClubAttractiveness();
    Need(theirs, 60, 90);
    EXPECT_TRUE(TransferMarket::FindImmediateBuyersForPlayer(&ours, worth, true));
    EXPECT_EQ(ours.GetClub(), &theirs);
    EXPECT_GT(Income(), 0);
}

TEST_F(Selling, AnOfferThatWasOnlyHeardStillAwaitsItsAnswerAndHoldsUpTheDaysFromTomorrow)
{
    Letter{.kind = MailType::TransferOfferReceived1,
           .player = &ours,
           .club = &theirs,
           .values = {kLimit, kGoodWage, 0},
           .urgency = Urgency::MustBeAnswered}
        .Send();
    Mail* offer = MailManager::GetMail(MailType::TransferOfferReceived1);
    ASSERT_TRUE(offer);
    MailReader::Open(*offer);
    MailReader::OnAccept(*offer);
    SellingTalks talks(ours, theirs, kLimit, kGoodWage, 0, offer);
    Listen(talks);
    EXPECT_FALSE(offer->CanBeDeleted()) << "who closes the game now has not answered";
    talks.Postpone();
    EXPECT_FALSE(offer->CanBeDeleted());
    EXPECT_FALSE(offer->HoldsUpAdvance());
    MailManager::AdvanceDate();
    EXPECT_TRUE(offer->HoldsUpAdvance());
    MailManager::ClearMail(true);
}

TEST_F(Selling, NoBidOutlivesTheWindow)
{
    const Date lastDay = TransferMarket::GetSummerWindowEndDate();
    const auto bid = [&](MailType kind) {
        Letter{.kind = kind,
               .player = &ours,
               .club = &theirs,
               .values = {ours.GetGenericPlayerValuation() / 4, kGoodWage},
               .urgency = Urgency::MustBeAnswered,
               .expiry = 14}
            .Send();
        return MailManager::GetMail(kind);
    };
    DateManager::SetDate(lastDay);
    Mail* offer = bid(MailType::TransferOfferReceived1);
    SellingTalks talks(ours, theirs, kLimit, kGoodWage, 0, offer);
    Listen(talks);
    talks.Postpone();
    EXPECT_TRUE(offer->HoldsUpAdvance()) << "there is no tomorrow";

    DateManager::SetDate(lastDay.AddDays(-2));
    user->userRole = UserRole::Coach;
    user->userMoraleData.boardConfidenceInYou = 100;
    MailReader::OnAccept(*bid(MailType::TransferOfferDirectorAsk));
    Mail* haggled = MailManager::GetMail(MailType::TransferOfferDirectorNegAsk);
    ASSERT_TRUE(haggled);
    EXPECT_EQ(haggled->_requiresAction, AnswerWithin(2));

    DateManager::SetDate(lastDay);
    TransferMarket::ProcessOffers(true);
    EXPECT_THAT(MailManager::GetMail(false), testing::IsEmpty());
}

TEST_F(Selling, WhoeverWasTurnedDownLooksElsewhereUntilTheNextWindowUnlessHeIsOnOffer)
{
    ours._seasonStatsHistorical._matchesPlayed = 30;
    Club &others = AddTeam(theirs.GetClubRating()), &strangers = AddTeam(theirs.GetClubRating());
    const auto bids = [&](Club& club) {
        Need(club, 60, 90);
        TransferMarket::ProcessSearches(true);
        for (const PlayerSearch& search : TransferMarket::GetSearchRequestsForClub(&club))
            TransferMarket::RemoveSearchRequest(search);
        return MailManager::DoesMailForPlayerExist(MailType::TransferOfferReceived1, &ours);
    };
    const auto callNotForSale = [] {
        MailReader::OnBack(*MailManager::GetMail(MailType::TransferOfferReceived1));
        TransferMarket::ProcessOffers(false);
    };
    Open(1).Leave(); // not at that price
    EXPECT_FALSE(bids(theirs));
    ASSERT_TRUE(bids(others));
    callNotForSale();
    EXPECT_FALSE(bids(strangers));
    ours.TransferListPlayer(ours.GetGenericPlayerValuation());
    ASSERT_TRUE(bids(theirs));
    callNotForSale();
    ours.Unlist();
    EXPECT_FALSE(bids(strangers));
    TransferListing(ours).OnOfferToClubs();
    ASSERT_TRUE(bids(theirs));
    callNotForSale();
    TransferMarket::ProcessOffers(true);
    EXPECT_TRUE(bids(theirs));
}

TEST_F(Selling, AClubThatHasBoughtWhomItNeededLooksNoFurther)
{
    Need(theirs, 60, 90);
    SellingTalks talks = Open(1);
    talks.OnAccept();
    talks.Leave();
    ASSERT_EQ(ours.GetClub(), &theirs);
    EXPECT_THAT(TransferMarket::GetSearchRequestsForClub(&theirs), testing::IsEmpty());
}

TEST_F(Selling, WhoOffersAPlayerAroundHearsAtOnceWhetherAnybodyWantsHim)
{
    const auto ask = [&](int stepsDown = 0) {
        TickerTapeList::ClearAllMessages();
        TransferListing listing(ours);
        for (; stepsDown > 0 && listing.transferFee.CanDecrease(); --stepsDown)
            listing.OnDecreaseFee();
        listing.OnOfferToClubs();
        return TickerTapeList::tickerMessages.at(0).stringParam;
    };
    const auto words = [&](const char* term) { return Sentence{term, {ours.GetSurnameOnly()}}.Text(); };
    EXPECT_EQ(ask(), words("SoundedOutNobody"));
    EXPECT_EQ(ask(1'000), words("SoundedOutNobodyAtLowest"));
    ours._overall = theirs.GetClubAttractiveness();
    Need(theirs, 60, 90);
    EXPECT_EQ(ask(), words("SoundedOutOffers"));
    EXPECT_EQ(ask(), words("SoundedOutBefore"));
    MailManager::ClearMail(true);
}

TEST_F(Selling, APlayerIsListedAtNoMoreThanHisWorthUnlessHeIsLockedOrNeeded)
{
    const auto list = [](Player& player) {
        TransferListing listing(player);
        listing.OnIncreaseFee();
        listing.OnAccept();
        ExpectWords(listing);
        return listing.refusal.term;
    };
    const int worth = ours.GetGenericPlayerValuation();
    list(ours);
    EXPECT_TRUE(ours.IsTransferListed());
    EXPECT_EQ(ours._listedValue, worth);

    user->userRole = UserRole::Director;
    ours._squadStatus = SquadStatus::FirstString;
    ASSERT_GT(ours.GetRemainingContractMonths(), 12);
    TransferListing firstChoice(ours); // who can't be offered around, so there is no use in asking for more
    firstChoice.OnIncreaseFee();
    EXPECT_EQ(firstChoice.transferFee.amount, ours.GetGenericPlayerValuation());

    Player& other = *mine._squadController->_allPlayers.front();
    other.BlockTransfers();
    EXPECT_EQ(list(other), "E_TransferListTransBlocked");
    other.ClearTransferState();
    mine._squadController->_allPlayers.resize(18);
    list(other);
    EXPECT_FALSE(other.IsTransferListed());
    user->userRole = UserRole::Chairman;
    list(other);
    EXPECT_TRUE(other.IsTransferListed());
}

TEST_F(Selling, TheUserIsToldBeforehandWhenTheListWouldBringNoBidThatReachesHim)
{
    const struct
    {
        const char* why;
        Date signedOn, until;
        int matches;
    } cases[] = {
        {"a man whom all want", {2024, 7, 1}, {2030, 6, 30}, 30},
        {"a newcomer", {2026, 1, 10}, {2030, 6, 30}, 30},
        {"a man who never played", {2024, 7, 1}, {2030, 6, 30}, 3},
        {"his contract ends", {2024, 7, 1}, {2027, 6, 30}, 30},
    };
    DateManager::SetDate(Date(2026, 8, 6));
    ours._overall = 50;
    user->transferOfferCutOffVal = 0.6f;
    for (const auto& test : cases)
    {
        ours.SetContract(test.signedOn, test.until);
        ours._seasonStatsHistorical._matchesPlayed = static_cast<std::uint8_t>(test.matches);
        const bool isPromised = TransferListing::WouldUserHearOfBids(ours);
        EXPECT_EQ(isPromised, &test == cases) << test.why;

        ours.TransferListPlayer(ours.GetGenericPlayerValuation() / 2);
        TransferMarket::MakeOffer(&ours, {theirs, 1000});
        EXPECT_EQ(TransferMarket::HasOfferBeenMadeForPlayer(&ours), isPromised) << test.why;
        TransferMarket::s_activeOffers.Clear();
        ours.Unlist();
    }
}

TEST_F(Selling, TheUserIsToldBeforehandWhyClubsWouldPayLess)
{
    const auto bid = [&] {
        int fee = 0, wage = 0;
        TransferMarket::GetImmediateBuyerOffer(&ours, ours.GetBaseValueToClub(&theirs), false, &theirs, fee, wage);
        return fee;
    };
    DateManager::SetDate(Date(2026, 8, 6));
    ours.SetContract(Date(2024, 7, 1), Date(2030, 6, 30));
    ours._seasonStatsHistorical._matchesPlayed = 30;
    EXPECT_FALSE(TransferListing::WhyClubsPayLess(ours));
    const int whole = bid();
    ours._seasonStatsHistorical._matchesPlayed = 8;
    EXPECT_STREQ(TransferListing::WhyClubsPayLess(ours), "ListingHardlyPlayed");
    EXPECT_LT(bid(), whole);
    ours.SetContract(Date(2026, 1, 10), Date(2030, 6, 30));
    EXPECT_STREQ(TransferListing::WhyClubsPayLess(ours), "ListingNewcomer");
    EXPECT_LT(bid(), whole);
}
