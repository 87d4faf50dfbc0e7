#include "messages/dialogues/dialogues.h"
#include "messages/mail_manager.h"
#include "show/players.h"
#include "show/staff.h"
#include "show/transfers.h"
#include "squad/development/player_boosts.h"
#include "squad/development/retraining.h"
#include "squad/spoken_name.h"
#include "squad/youth/youth_manager.h"
#include "staff/talks/contract_talks.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/buying_talks.h"
#include "transfers/deals/shortcuts.h"
#include "transfers/deals/signing_forecast.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/profile/player_approach.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/profile/player_reports.h"
#include "transfers/talks_world.h"

using Kind = TickerTapePanelType;

/// The user acts from a player's profile; the test hears what he is told and sees which screen is asked for.
class FromProfile : public TalksWorld
{
protected:
    FromProfile() : target(AddForward(&theirs, 55)), own(AddForward(&mine, 68))
    {
        for (Club* club : {&mine, &theirs})
            club->_squadController->_allPlayers.erase(club->_squadController->_allPlayers.begin());
        Show::MakeOffer.Answer([this](Player*, int) { opened = "offer"; });
        Show::PlayerContractTalks.Answer([this](Player*) { opened = "terms"; });
        Show::LoanTalks.Answer([this](Player*) { opened = "loan"; });
        Show::BuyCoins.Answer([this](CoinPopUpReason reason) { lacking = reason; });
        Show::DealNews.Answer([this](const std::string& line, bool) { news = line; });
    }
    ~FromProfile() override
    {
        Show::MakeOffer.Answer({});
        Show::PlayerContractTalks.Answer({});
        Show::LoanTalks.Answer({});
        Show::BuyCoins.Answer({});
        Show::DealNews.Answer({});
    }

    /// The screen that the deed opens, or else the words of its warning.
    std::string Outcome(void (*deed)(Player&), Player& player)
    {
        TickerTapeList::ClearAllMessages();
        opened.clear();
        deed(player);
        return TickerTapeList::tickerMessages.empty() ? opened : Said().stringParam;
    }
    std::string Approach() { return Outcome(PlayerApproach::OnClickMakeApproach, target); }
    static const TickerTapeEntry& Said() { return TickerTapeList::tickerMessages.at(0); }
    static DialogueOutcome Agree() { return Dialogues::OnAccept(TickerTapeList::Take(Said()), 0); }
    static std::string Words(const char* term) { return engine::Terms::Get(term); }
    static void EndContract(Player& player, int year) { player.SetContract(Date(2024, 7, 1), Date(year, 6, 30)); }

    Player& target;
    Player& own;
    std::string opened, news;
    CoinPopUpReason lacking = CoinPopUpReason::None;
};

TEST_F(FromProfile, AnApproachMeetsItsRefusalsInOrderAndThenGoesFromFeeToTerms)
{
    UserMessageData& memory = user->userMessageData;
    memory.DaysOverTransferBudget = 1;
    memory.TransferOffersMadeToday = 3;
    Utils::SetAgentConfidenceInYou(PlayStyle::Possession, 0);
    LeaveFunds(-100'000'000);

    EXPECT_EQ(Approach(), Words("BoardBlocksOffers"));
    memory.DaysOverTransferBudget = 0;
    EXPECT_EQ(Approach(), Words("NoMoreOffersToday"));
    EXPECT_STREQ(PlayerApproach::Approach(target).obstacle, "NoMoreOffersToday");
    const Date today = DateManager::gameDate;
    DateManager::SetDate(TransferMarket::GetSummerWindowEndDate());
    EXPECT_EQ(Approach(), Words("NoMoreOffersWindow"));
    DateManager::SetDate(today.AddDays(-3));
    TransferMarket::PlayerTransferBidAccepted(&target, 1'000'000);
    DateManager::SetDate(today);
    EXPECT_EQ(Approach(), Words("NoMoreOffersDeal")) << "tomorrow is too late for him";
    memory.TransferOffersMadeToday = 0;
    EXPECT_EQ(Approach(), Words("AgentBusyDeal"));
    TransferMarket::openPlayerBids.Clear();
    EXPECT_EQ(Approach(), Words("AgentBusy"));
    DateManager::SetDate(TransferMarket::GetSummerWindowEndDate());
    EXPECT_EQ(Approach(), Words("AgentBusyWindow"));
    DateManager::SetDate(today);
    Utils::ResetAllAgentsConfidenceInYou();
    EXPECT_EQ(Approach(), Words("ClubDoesNotHaveFunds"));
    EXPECT_EQ(PlayerApproach::Standing(target).term, "ClubDoesNotHaveFunds");
    LeaveFunds(kPlentyOfMoney);
    EXPECT_EQ(Approach(), "offer");

    TransferMarket::PlayerTransferBidFailed(&target, 1'000, true);
    EXPECT_TRUE(PlayerApproach::Approach(target).IsPossible());
    TransferMarket::StopPlayerTransferBidsThisWindow(&target);
    EXPECT_FALSE(PlayerApproach::Approach(target).IsPossible());

    TransferMarket::PlayerTransferBidAccepted(&target, 1'000'000);
    EXPECT_STREQ(PlayerApproach::Approach(target).term, "Offer Contract");
    EXPECT_EQ(Approach(), "terms");
    TransferMarket::PlayerWagesProposed(&target, false);
    for (const int trust : {100, 0}) // his agent's, who forgets by tomorrow, while his club won't
    {
        Utils::SetAgentConfidenceInYou(PlayStyle::Possession, trust);
        EXPECT_EQ(Approach(), Words("TalksWithPlayerBrokenOff")) << "no offer was left with him";
    }
    while (mine._squadController->CanPurchaseAnyMorePlayers())
        AddForward(&mine, 50);
    theirs._squadController->Loan(&own, 100, false, LoanType::standard, 5, nullptr);
    EXPECT_EQ(Approach(),
              (Sentence{"BoardBlocksApproachSquadTooBig",
                        {mine._squadController->GetTargetSquadSize(), mine._squadController->GetTargetSquadSize()}}
                   .Text()))
        << "whoever is out on loan keeps his place";
    Show::Squad.Answer([this] { opened = "squad"; });
    Agree().show();
    Show::Squad.Answer({});
    EXPECT_EQ(opened, "squad");
}

TEST_F(FromProfile, AClubThatWontSellIsPaidToListenAndTheApproachGoesOnForThatPlayerOnly)
{
    std::vector<Player*>& squad = theirs._squadController->_allPlayers;
    squad.erase(squad.begin(), squad.begin() + 8);
    Player& star = AddForward(&theirs, 70);
    star._squadStatus = SquadStatus::FirstString;
    user->AddDP(20);
    LeaveFunds(-100'000'000);
    EXPECT_EQ(Outcome(PlayerApproach::OnClickMakeApproach, star), Words("ClubDoesNotHaveFunds"))
        << "no points for a bid that nobody could make";
    LeaveFunds(kPlentyOfMoney);
    ASSERT_EQ(Outcome(PlayerApproach::OnClickMakeApproach, star), Words("PlayerNotForSale"));
    Agree();
    ASSERT_EQ(Said().panelType, Kind::SellPlayerPersuade);
    EXPECT_EQ(Agree().next, DialogueOutcome::Next::Close) << "nobody else speaks before the bid is made";

    EXPECT_EQ(Outcome(PlayerApproach::ResumePaidApproach, target), "");
    EXPECT_EQ(Outcome(PlayerApproach::ResumePaidApproach, star), "offer");
    EXPECT_EQ(Outcome(PlayerApproach::ResumePaidApproach, star), "");

    user->paidToApproachPlayer = target._pID;
    EXPECT_EQ(Outcome(PlayerApproach::OnClickMakeApproach, star), Words("PlayerNotForSale"));
    TransferMarket::PlayerTransferBidAccepted(&star, 1'000'000);
    EXPECT_NE(Outcome(PlayerApproach::OnClickMakeApproach, star), Words("PlayerNotForSale")) << "the fee is agreed";
}

TEST_F(FromProfile, WhoMustBePersuadedIsKnownBeforeABidAndTheWholePriceBeforePointsAreSpent)
{
    float rating = 50;
    Player* doubter = &target;
    while (rating < 95 && doubter->GetApproachResponseForRole(&mine) != Player::ClubApproachResponse::Persuadable)
        doubter = &AddForward(&theirs, ++rating);
    EXPECT_EQ(PlayerApproach::Standing(*doubter).term, "DealNeedsPersuading");

    TransferMarket::PlayerTransferBidAccepted(doubter, 1'000'000);
    const Sentence agreed = PlayerApproach::Standing(*doubter);
    ASSERT_EQ(agreed.term, "DealFeeAgreed");
    Outcome(PlayerApproach::OnClickMakeApproach, *doubter);
    Agree();
    ASSERT_EQ(Said().panelType, Kind::AgentBribe);
    const std::string words = TickerTapeEntry::GetMessage(Said()).value_or("");
    EXPECT_THAT(words, testing::HasSubstr(agreed.arguments.at(2).ToText()));
    EXPECT_THAT(words, testing::HasSubstr(Cash(Talks::AvailableFunds())));
    EXPECT_THAT(words, testing::Not(testing::HasSubstr("highest fee")));
    TransferMarket::MakeOffer(doubter, PlayerTransferOffer(AddTeam(), 1'000));
    EXPECT_THAT(TickerTapeEntry::GetMessage(Said()).value_or(""), testing::HasSubstr("highest fee"));

    Player& another = AddForward(&theirs, rating);
    user->paidToApproachPlayer = another._pID;
    EXPECT_THAT(TickerTapeEntry::GetMessage(Said()).value_or(""), testing::HasSubstr("win " + SpokenName(another)))
        << "only the last who was paid for listens";
    user->paidToApproachPlayer = -1;
    user->paidToApproachStaff = another._pID;
    EXPECT_THAT(TickerTapeEntry::GetMessage(Said()).value_or(""), testing::Not(testing::HasSubstr("win ")))
        << "that was for a member of staff with the same number";
    user->paidToApproachPlayer = another._pID;
    TransferMarket::MakeOffer(&another, PlayerTransferOffer(mine, 1'000));
    EXPECT_THAT(TickerTapeEntry::GetMessage(Said()).value_or(""), testing::Not(testing::HasSubstr("win ")))
        << "he has heard the user already";
}

TEST_F(FromProfile, WhoPaysForAnotherHearsWhichOfHisOwnPeopleWouldStopListening)
{
    const Player& sameNumber = AddForward(&theirs, 55); // players and staff are counted apart
    Staff& coach = AddStaff(sameNumber._pID, &mine, StaffType::HeadCoach);
    const auto warnsOf = [&](int playerID, int staffID, const std::string& name) {
        user->paidToApproachPlayer = playerID;
        user->paidToApproachStaff = staffID;
        TickerTapeList::ClearAllMessages();
        AskUser(0, Kind::AgentBribe, "BtnNo", "BtnYes", target._pID);
        return TickerTapeEntry::GetMessage(Said()).value_or("").find("win " + name) != std::string::npos;
    };
    for (const bool isTooLate : {false, true})
    {
        const int year = isTooLate ? 2027 : 2029; // the contracts' end
        DateManager::SetDate(Date(2027, 5, 20));
        EndContract(own, year);
        coach.SetContract(Date(2024, 7, 1), Date(year, 6, 30));
        EXPECT_EQ(warnsOf(own._pID, -1, SpokenName(own)), isTooLate);
        EXPECT_EQ(warnsOf(-1, coach._staffID, SpokenName(coach)), isTooLate);
    }
}

TEST_F(FromProfile, ACoachHasHisDirectorBidBetweenTheAskingPriceAndTheLeast)
{
    user->userRole = UserRole::Coach;
    const Sentence price = PlayerApproach::Standing(target);
    EXPECT_EQ(price.term, "DealBoardsFeeAndTerms") << "nobody else tells him what a player costs";
    Approach();
    EXPECT_EQ(price.arguments.at(0).ToText(),
              engine::SpokenMoney(LikelyCostOfContract(target).WithFee(Said().param2).Total()));
    target.TransferListPlayer(2 * target.GetMinTransferFee(true));
    Approach();
    ASSERT_EQ(Said().panelType, Kind::DirectorBidMade);
    EXPECT_LE(Said().param2, Utils::RoundFigure(target._listedValue));
    EXPECT_GE(Said().param2, Utils::RoundFigure(target.GetMinFeeThatTheClubWillAccept(false)));
    Agree();
    EXPECT_TRUE(TransferMarket::HasOfferBeenMadeForPlayer(&target));
    EXPECT_EQ(Approach(), Words("OfferForPlayerPending"));

    Player& another = AddForward(&theirs, 50);
    Player& dear = AddForward(&theirs, 70);
    user->paidToApproachPlayer = dear._pID;
    for (int percent = 50; percent <= 150; percent += 5)
    {
        LeaveFunds(dear.GetMinFeeThatTheClubWillAccept(false) / 100 * percent);
        const bool isRefusalForetold = PlayerApproach::Standing(dear).term == "ClubDoesNotHaveFunds";
        EXPECT_EQ(Outcome(PlayerApproach::OnClickMakeApproach, dear) == Words("ClubDoesNotHaveFunds"),
                  isRefusalForetold)
            << percent;
    }
    const std::string waiting = Cash(CostOfOpenOffers());
    for (const bool isEnoughForBoth : {true, false})
    {
        LeaveFunds(kPlentyOfMoney);
        Outcome(PlayerApproach::OnClickMakeApproach, another);
        ASSERT_EQ(Said().panelType, Kind::DirectorBidMade);
        const std::int64_t cost = LikelyCostOfContract(another).WithFee(Said().param2).Total();
        LeaveFunds(static_cast<int>(cost + CostOfOpenOffers() - !isEnoughForBoth));
        const std::string words = TickerTapeEntry::GetMessage(Said()).value_or("");
        EXPECT_EQ((words.find(waiting) != std::string::npos), !isEnoughForBoth) << words;
    }
    LeaveFunds(0);
    EXPECT_THAT(TickerTapeEntry::GetMessage(Said()).value_or(""),
                testing::AllOf(testing::HasSubstr("over budget"), testing::Not(testing::HasSubstr(waiting))))
        << "he alone is too dear";
}

TEST_F(FromProfile, ACoachHasHisDirectorPayWhatAnOptionToBuySays)
{
    constexpr int kPrice = 100'000;
    user->userRole = UserRole::Coach;
    target._lastClubID = mine._clubID;
    user->loanAgreementManager.AddLoanAgreement({target, &theirs, mine, -1, 7'000, 3, kPrice, LoanType::optionToBuy});
    ASSERT_GT(target.GetMinFeeThatTheClubWillAccept(false), 2 * kPrice);
    BuyingTalks::SendAcceptableOffer(target, kPrice);
    Approach();
    ASSERT_EQ(Said().panelType, Kind::DirectorBidMade);
    Agree();
    EXPECT_EQ(TransferMarket::GetLastPlayerBidAmount(&target), kPrice);
}

TEST_F(FromProfile, ACoachPaysForPersuasionOnlyWhereTheDirectorCanThenBid)
{
    user->userRole = UserRole::Coach;
    float rating = 50;
    Player* doubter = &target;
    while (rating < 95 && doubter->GetApproachResponseForRole(&mine) != Player::ClubApproachResponse::Persuadable)
        doubter = &AddForward(&theirs, ++rating);
    user->AddDP(100);
    const int worth = doubter->GetGenericPlayerValuation();
    doubter->TransferListPlayer(2 * worth);
    int asked = 0;
    for (int percent = 50; percent <= 300; percent += 25)
    {
        LeaveFunds(worth / 100 * percent);
        user->paidToApproachPlayer = -1;
        const bool isRefusalForetold = PlayerApproach::Standing(*doubter).term == "ClubDoesNotHaveFunds";
        EXPECT_EQ(Outcome(PlayerApproach::OnClickMakeApproach, *doubter) == Words("ClubDoesNotHaveFunds"),
                  isRefusalForetold);
        if (Said().panelType != Kind::DirectorPlayerNeedsPersuading)
            continue;
        ++asked;
        const int named = Said().param2;
        Agree();
        EXPECT_NE(Outcome(PlayerApproach::ResumePaidApproach, *doubter), Words("ClubDoesNotHaveFunds")) << percent;
        if (Said().panelType == Kind::DirectorBidMade)
        {
            EXPECT_LE(Said().param2, named) << "he has paid for that";
        }
    }
    EXPECT_GT(asked, 0);
    EXPECT_LT(asked, 11);
}

TEST_F(FromProfile, AFreeAgentsPageNamesTheOfferThatCostsLessThanTalks)
{
    Player& free = AddForward(nullptr, 55);
    ASSERT_TRUE(CanQuickBuy(free));
    const std::int64_t offer = GetQuickDetails(free).Cost().Total();
    EXPECT_LT(offer, LikelyCostOfContract(free).Total());
    EXPECT_THAT(PlayerApproach::Standing(free).Text(), testing::HasSubstr(Cash(offer)));

    user->paidToApproachPlayer = free._pID; // he comes to the talks without another look at the page
    ContractTalks talks(free);
    Listen(talks);
    EXPECT_THAT(talks.Caution().Text(), testing::HasSubstr(Cash(offer)));
}

TEST_F(FromProfile, TheLeaguesRuleAgainstAPlayerIsReadBeforeAnybodyAsksForHim)
{
    EXPECT_EQ(PlayerApproach::Standing(target).term, "");
    target._countryID = Country::Brazil;
    theirs._countryID = Country::Spain; // whoever works in England has his permit
    ASSERT_NE(mine.CanClubSignPlayer(target), ForeignPlayerPolicy::NoRestriction);
    EXPECT_EQ(PlayerApproach::Standing(target).Text(), Approach());
}

TEST_F(FromProfile, BetweenTheWindowsOnlyAPlayerWhoIsLeavingCanBeSpokenTo)
{
    DateManager::SetDate(Date(2027, 4, 10));
    EXPECT_FALSE(PlayerApproach::Approach(target).IsPossible());

    EndContract(target, 2027);
    target.SetWontRenewContract();
    for (const int rank : {20, 2})
    {
        mine._leagueRank = rank;
        EXPECT_EQ(PlayerApproach::Standing(target).term, rank == 2 ? "DealScoutFirst" : "DealWontAgreeYet")
            << "no report is worth its price if he would wait all the same";
    }
    EXPECT_STREQ(PlayerApproach::Approach(target).term, "RegisterInterest");
    Approach();
    EXPECT_TRUE(TransferMarket::HasInterest(&target) && TransferMarket::IsShortlisted(&target));

    TransferMarket::AddScoutReport(target._pID, PlayerScoutReportType::ScoutReport, StaffType::HeadScout, 0);
    mine._leagueRank = 20;
    EXPECT_EQ(PlayerApproach::Standing(target).term, "DealWontAgreeYet") << "so nobody has to ask";
    EXPECT_EQ(Approach(), Words("PrecontractNo"));
    mine._leagueRank = 2;
    EXPECT_NE(PlayerApproach::Standing(target).term, "DealWontAgreeYet");
    Approach();
    ASSERT_EQ(Said().panelType, Kind::PrecontractOffer);
    Agree();
    EXPECT_TRUE(PreContractManager::DoesPlayerHavePreContractAgreement(target._pID));
    EXPECT_FALSE(PlayerApproach::Approach(target).IsPossible());
}

TEST_F(FromProfile, HisAgentTalksAboutANewContractInTheLastMonthsOfAPlayerWhoPlays)
{
    const auto renew = [&] { return Outcome(PlayerContracts::OnClickRenewContract, own); };
    EXPECT_EQ(renew(), Words("ThanksForInterestFewYearsLeft"));
    EndContract(own, 2027);
    own._seasonStatsHistorical._matchesPlayed = 12;
    const std::string playedLittle = Words("RenewalPlayedLittleLastSeason");
    EXPECT_EQ(renew(), Utils::StringFormat(playedLittle, "2 March"));
    const Date today = DateManager::gameDate;
    DateManager::SetDate(Date(2026, 9, 1));
    EXPECT_EQ(renew(), Utils::StringFormat(Words("ThanksforInterestwillreviewgametime"), "2 March"));
    own._seasonStats._matchesPlayed = own._seasonStats._matchesAvailableForSelection = 30;
    DateManager::SetDate(Date(2027, 6, 1));
    EXPECT_EQ(renew(), "terms") << "what he played until May isn't last season's yet";
    DateManager::SetDate(today);
    own._overall = 80; // the better decide earlier
    EXPECT_EQ(renew(), Utils::StringFormat(playedLittle, "30 January"));
    own._seasonStatsHistorical._matchesPlayed = 30;
    EXPECT_EQ(renew(), "terms");
    own._morale = 49;
    EXPECT_EQ(renew(), Words("RenewalUnhappy"));
    own._morale = 60;
    own._overall = 95;
    EXPECT_EQ(renew(), Words("RenewalOutgrown"));
}

TEST_F(FromProfile, AScholarCanSignUntilTheNewSeasonBeginsWithoutHim)
{
    Player& scholar = AddForward(nullptr, 50, 18);
    scholar.SetAsUserYouth(2);
    DateManager::SetDate(Date(2027, 6, 7));
    EXPECT_EQ(Outcome(PlayerContracts::OnClickRenewContract, own), Words("NoTransactions"));
    EXPECT_EQ(Outcome(PlayerContracts::OnClickRenewContract, scholar), "terms");
}

TEST_F(FromProfile, APlayerIsListedAfterThreeMonthsAtTheClubAndOnlyByHisOwnClub)
{
    user->userRole = UserRole::Coach;
    own._squadStatus = target._squadStatus = SquadStatus::Surplus;
    for (const int days : {90, 91})
    {
        own.SetContract(DateManager::gameDate.AddDays(-days), Date(2028, 6, 30));
        PlayerContracts::ToggleListing(own);
        EXPECT_EQ(own.IsTransferListed(), days == 91);
    }
    PlayerContracts::ToggleListing(target);
    EXPECT_FALSE(target.IsTransferListed());
}

TEST_F(FromProfile, WhoWouldOnlyBeBorrowedIsntCalledUninterested)
{
    Player& talent = AddForward(&theirs, 62, 20, 85);
    talent._squadStatus = SquadStatus::FirstString;
    EXPECT_EQ(PlayerApproach::Standing(talent).term, "DealNotInterested");
    talent._squadStatus = SquadStatus::Prospects;
    EXPECT_EQ(PlayerApproach::Standing(talent).term, "ScoutReportLoanOnly");
}

TEST_F(FromProfile, LoansGoOutAndComeInAndARefusalSaysSo)
{
    const auto loan = [&](Player& player) { return Outcome(PlayerContracts::OnClickLoanOutPlayer, player); };
    user->userRole = UserRole::Manager;
    EXPECT_EQ(loan(own), Utils::StringFormat(Words("LoanOutNobody"), own.GetSurnameOnly()));
    own._squadStatus = SquadStatus::FirstString;
    EXPECT_EQ(loan(own), Utils::StringFormat(Words("SquadLoanFirstChoice"), own.GetSurnameOnly()));
    Player& scholar = AddForward(nullptr, 50, 17);
    scholar._clubID = Player::kSecondYearScholar;
    EXPECT_EQ(loan(scholar), Utils::StringFormat(Words("LoanOutNobody"), scholar.GetSurnameOnly()));

    target._squadStatus = SquadStatus::Prospects;
    theirs._playingStyle = static_cast<std::int8_t>(PlayStyle::LongBall);
    EXPECT_EQ(loan(target), "");
    EXPECT_EQ(Said().panelType, Kind::LoanApproachDeclined);
    theirs._playingStyle = static_cast<std::int8_t>(PlayStyle::Counter);
    EXPECT_EQ(loan(target), "loan");
    Player& star = AddForward(&theirs, 90, 20);
    EXPECT_STREQ(PlayerContracts::Loan(star).obstacle, "LoanNotInterested")
        << "whether he would sign is said elsewhere";

    mine._squadController->Loan(&target, 1'000, true, LoanType::standard, kToEndOfSeason, nullptr);
    DateManager::SetDate(target.GetLoanExpiryDate().AddDays(-140));
    loan(target);
    EXPECT_EQ(Said().param2, 10'000);
    Agree();
    EXPECT_EQ(target.GetClub(), &theirs);
}

TEST_F(FromProfile, AReportNeedsAScoutAndCoinsAndThenShowsEverything)
{
    using PlayerReports::Detail;
    EXPECT_TRUE(PlayerReports::IsKnown(target, Detail::Form));
    EXPECT_FALSE(PlayerReports::IsKnown(target, Detail::Contract));
    EXPECT_FALSE(PlayerReports::Scouting(target).IsPossible());

    AddStaff(50, &mine, StaffType::HeadScout);
    user->_coins = PlayerReports::Scouting(target).coins - 1;
    PlayerReports::OnScoutPlayer(target);
    EXPECT_EQ(lacking, CoinPopUpReason::NotEnoughCoins);
    EXPECT_FALSE(PlayerReports::IsKnown(target, Detail::Character));

    user->_coins = 1'000;
    PlayerReports::OnScoutPlayer(target);
    PlayerReports::OnScoutPlayer(target);
    EXPECT_EQ(user->_coins, 700);
    EXPECT_TRUE(PlayerReports::IsKnown(target, Detail::Character));
    EXPECT_EQ(TransferMarket::GetShortlistedBy(&target), StaffType::HeadScout);
    EXPECT_THAT(news, testing::HasSubstr("on your shortlist")) << "or the next press would take him off unawares";

    mine._staffController->_allStaff[static_cast<int>(StaffType::Manager)] = nullptr;
    EXPECT_STREQ(PlayerReports::GetScoutReport(target).style, "ScoutReportPlayStyleSame");
}

TEST_F(FromProfile, AScoutPraisesWhoMayBecomeAsGoodAsHeIsAndThenStillThinksTheSameOfToday)
{
    const int enough = AddStaff(99, &mine, StaffType::HeadScout).GetRating() - 4;
    constexpr const char *kBig = "ScoutPotText", *kNothingSpecial = "ScoutPotNoText";
    for (const auto& [rating, potential, growth, promise] : std::vector<std::tuple<int, int, float, const char*>>{
             {enough - 9, enough - 4, 0.5f, kNothingSpecial},
             {enough - 9, enough + 1, 0.5f, kBig},
             {enough + 4, enough + 5, 0.5f, kBig},
             {enough + 5, enough + 5, 0.99f, kNothingSpecial}, // no more than he is
             {enough - 9, enough + 9, 1, kNothingSpecial},     // he won't grow any more
             {84, 88, 0.5f, kBig}})
    {
        SCOPED_TRACE(testing::Message() << rating << " to " << potential);
        Player& youngster = AddForward(&theirs, rating, 19, potential);
        youngster._cumulativeGrowth = growth;
        if (rating == potential)
            youngster._overall = youngster.GetPotential();
        EXPECT_TRUE(PlayerReports::IsPotentialOpen(youngster));
        const auto before = PlayerReports::GetScoutReport(youngster);
        EXPECT_STREQ(before.promise, promise);
        youngster.PotentialScouted();
        const auto after = PlayerReports::GetScoutReport(youngster);
        EXPECT_STREQ(after.quality, before.quality);
        EXPECT_STREQ(after.promise, nullptr);
    }
}

TEST_F(FromProfile, NobodysPotentialIsBelowWhatHeIs)
{
    AddStaff(99, &mine, StaffType::HeadScout);
    for (const float growth : {0.5f, 1.0f})
    {
        Player& youngster = AddForward(&theirs, 60, 19, 60);
        youngster._overall = 61.5f; // ratings know more than potentials do
        youngster._cumulativeGrowth = growth;
        EXPECT_TRUE(PlayerReports::PotentialReport(youngster).IsPossible());
        const PlayerReports::Potential report = PlayerReports::GetPotentialReport(youngster);
        EXPECT_EQ(report.overall, 61);
        EXPECT_EQ(report.lowerBound, 61);
        EXPECT_GE(report.growth, 1);
        EXPECT_EQ(PlayerReports::LikelyPeak(youngster) == "61", growth == 1 || report.upperBound == 61);
        EXPECT_EQ(PlayerReports::MayPassPotential(youngster), growth == 1);
    }
}

TEST_F(FromProfile, AScholarsProspectsAreTheSameOnTheDayAfterHeSigns)
{
    AddStaff(98, &mine, StaffType::HeadCoach, 50);
    Player& scholar = AddForward(nullptr, 45, 17, 80);
    scholar._cumulativeGrowth = 0.5f;
    scholar.SetAsUserYouth(2);
    const std::string promised = PlayerReports::LikelyPeak(scholar);
    YouthManager::Promote(scholar);
    ASSERT_EQ(scholar.GetClub(), &mine);
    EXPECT_EQ(PlayerReports::LikelyPeak(scholar), promised);
}

TEST_F(FromProfile, OnlyMatchesGiveMarks)
{
    EXPECT_EQ(PlayerReports::AverageMarkText(own), "–");
    own.NewMatchRating();
    own.ForceSetMatchRating(590); // a friendly, which no statistics count
    EXPECT_EQ(PlayerReports::AverageMarkText(own), "5.9");
    own.NewMatchRating();
    const auto marks = PlayerReports::RecentMarks(own);
    EXPECT_FALSE(marks[2]);
    EXPECT_DOUBLE_EQ(marks[0].value(), 6.5) << "he came on and did nothing";
}

TEST_F(FromProfile, BoostsAreSoldOnlyToOwnPlayersWhoNeedThemAndNotTwice)
{
    user->_coins = 20'000;
    own._behaviour = 95;
    own._personality = target._personality = 50;
    for (Player* player : {&own, &own, &target})
        PlayerBoosts::OnImproveBehaviour(*player);
    EXPECT_EQ(own._behaviour, 90);
    EXPECT_EQ(own._personality, 55);
    EXPECT_EQ(target._personality, 50);

    own._fitness = 70;
    PlayerBoosts::OnBoostFitness(own);
    PlayerBoosts::OnBoostFitness(own);
    EXPECT_EQ(own._fitness, 85);
    own._fitness = 70;
    own._onInternationalDuty = true;
    EXPECT_FALSE(PlayerBoosts::Fitness(own).IsOffered());
    own._onInternationalDuty = false;
    EXPECT_TRUE(PlayerBoosts::Fitness(own).IsOffered());
    DateManager::SetDate(Date(2027, 6, 5));
    EXPECT_FALSE(PlayerBoosts::Fitness(own).IsOffered());

    DateManager::SetDate(Date(2027, 3, 5));
    Player& talent = AddForward(&mine, 60, 18, 90);
    talent._cumulativeGrowth = 0.7f;
    EXPECT_TRUE(PlayerBoosts::Growth(talent).IsOffered());
    talent._transferState = 3;
    EXPECT_FALSE(PlayerBoosts::Growth(talent).IsOffered()) << "it takes years, and he goes home in June";
}

TEST_F(FromProfile, ACourseTeachesAnotherPositionOnceASeasonAndIsNeverFree)
{
    const std::vector courses = Retraining::GetPotentialPositions(own);
    ASSERT_EQ(courses.size(), 4u);
    user->_coins = 0;
    EXPECT_FALSE(Retraining::Order(own, courses[0]));
    EXPECT_FALSE(user->IsPlayerRetraining(own._pID));

    user->_coins = 2 * courses[0].coins;
    EXPECT_TRUE(Retraining::Order(own, courses[0]));
    EXPECT_FALSE(Retraining::Order(own, courses[0]));
    for (int day = 0; day < Retraining::kDays; ++day)
        user->UpdateRetraining();
    EXPECT_NE(own._position, PlayingPosition::CF);
    EXPECT_FALSE(Retraining::AsksPlayer(own));
    EXPECT_GT(Retraining::GetRetrainingCost(AddForward(&mine, 40, 15), 1), 0);
}

TEST_F(FromProfile, AGoalkeeperAtHisPeakCanWorkOnHisHandlingUnderADirector)
{
    Player& keeper = AddPlayer(7, &mine, PlayingPosition::GK, 70, 28);
    ASSERT_TRUE(Retraining::Training(keeper).IsPossible());
    EXPECT_TRUE(Retraining::AsksPlayer(keeper));
    EXPECT_EQ(Retraining::GetAttributeCourses(keeper).size(), 1u);
    mine._clubRating = 80; // below which nobody makes up his mind before his contract's last day
    for (const int daysLeft : {Retraining::kDays, Retraining::kDays - 1})
    {
        keeper._contractEndDate = DateManager::gameDate.AddDays(daysLeft);
        EXPECT_EQ(Retraining::AsksPlayer(keeper), daysLeft >= Retraining::kDays);
    }
    user->userRole = UserRole::Manager;
    EXPECT_FALSE(Retraining::Training(keeper).IsOffered());
}

TEST_F(FromProfile, AUserWithoutAClubCanDoNothing)
{
    SetMyClub(nullptr);
    Player& freeAgent = AddForward(nullptr, 60, 20);
    for (Player* player : {&own, &freeAgent})
        for (const auto offer : {PlayerApproach::Approach, PlayerApproach::Shortlisting, PlayerContracts::Renewal,
                                 PlayerContracts::Listing, PlayerContracts::Loan, PlayerContracts::Release,
                                 PlayerReports::Scouting, PlayerReports::PotentialReport, PlayerReports::BothReports,
                                 PlayerBoosts::Captaincy, PlayerBoosts::Sharpness, Retraining::Training})
            EXPECT_FALSE(offer(*player).IsOffered());
}
