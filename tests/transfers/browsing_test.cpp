#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/money.h"
#include "messages/dialogues/dialogues.h"
#include "messages/ticker_tape_list.h"
#include "transfers/browsing/club_requirements.h"
#include "transfers/browsing/player_lists.h"
#include "transfers/browsing/transfer_activity.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/scouting/scout_briefing.h"
#include "transfers/talks_world.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
class MarketPages : public TalksWorld
{
protected:
    /// The one dialogue that has come since the last was heard.
    static TickerTapeEntry Heard()
    {
        EXPECT_EQ(TickerTapeList::tickerMessages.size(), 1u);
        const auto messages = std::exchange(TickerTapeList::tickerMessages, {});
        return messages.empty() ? TickerTapeEntry() : messages.back();
    }

    LoanOffer OfferFor(Player& player, LoanType type = LoanType::standard)
    {
        user->AddLoanOffer(&player, &theirs, 6, 0, 0, 0, type, 0);
        return LoanDesk::OpenOffers().back();
    }
};
}

TEST_F(MarketPages, ANameIsFoundInAnyCaseAndWithoutItsAccentsAmongThoseWhoStillPlay)
{
    Player &good = AddForward(&theirs, 60), &free = AddForward(nullptr, 75), &retired = AddForward(nullptr, 80);
    good._playerName = "J.Müller";
    free._playerName = retired._playerName = "K.Müllerson";
    retired._clubID = Player::kRetired;
    for (const char* search : {"MÜLL", "muller"})
        EXPECT_THAT(PlayerLists::Named(search), ElementsAre(&free, &good)) << search;
    for (const char* search : {"", ".", "xyz"})
        EXPECT_THAT(PlayerLists::Named(search), IsEmpty()) << search;
}

TEST_F(MarketPages, TheNextWindowIsTheOneThatIsStillToOpen)
{
    const Date summer(2027, 7, 1), winter(2028, 1, 1);
    for (const auto& [today, next] : {std::pair{Date(2027, 2, 1), summer},
                                      {Date(2027, 6, 30), summer},
                                      {summer, winter},
                                      {Date(2027, 12, 31), winter}})
    {
        DateManager::SetDate(today);
        EXPECT_EQ(TransferMarket::GetNextWindowStartDate(), next) << today.ToText();
    }
}

TEST_F(MarketPages, TheShortlistShowsWhomTheMarketHidesAndLosesOnlyThoseShown)
{
    mine._scoutingLevel = 1;
    Player &abroad = AddForward(&AddTeam(70, Country::Brazil), 72), &free = AddForward(nullptr, 65);
    abroad._countryID = Country::Brazil;
    TransferMarket::AddShortlistedPlayer(&free, StaffType::Max);
    user->userRole = UserRole::Manager;
    TransferMarket::AddShortlistedPlayer(&abroad, StaffType::Manager); // found for him by his head scout
    TransferMarket::playerShortlist[9'999];                            // he is no more

    PlayerFilter filter;
    filter._interested = InterestedFilterStatus::NotInterested;
    filter._playingPosition = PlayingPosition::CF;
    EXPECT_THAT(PlayerLists::OfMarket(filter), ElementsAre(&free));
    EXPECT_THAT(PlayerLists::OfShortlist(filter), ElementsAre(&abroad, &free));
    filter.sortOrder = 1;
    EXPECT_THAT(PlayerLists::OfShortlist(filter), ElementsAre(&free, &abroad));
    filter.shortlistedBy = static_cast<int>(StaffType::HeadScout);
    EXPECT_THAT(PlayerLists::OfShortlist(filter), ElementsAre(&abroad));

    filter.shortlistedBy = -1;
    filter._status = PlayerFilterStatus::Free;
    PlayerLists::RemoveFilteredPlayers(filter);
    EXPECT_THAT(PlayerLists::GetShortlistedPlayers(), ElementsAre(&abroad));
}

TEST_F(MarketPages, WhoeverCouldBeBorrowedIsAmongTheKeen)
{
    Player &prospect = AddForward(&theirs, 66, 18, 95), &regular = AddForward(&theirs, 66, 18, 95); // they aim higher
    prospect._squadStatus = SquadStatus::Prospects;
    regular._squadStatus = SquadStatus::FirstString;
    PlayerFilter filter;
    filter._playingPosition = PlayingPosition::CF;
    for (const auto interest : {InterestedFilterStatus::Interested, InterestedFilterStatus::Persuadable})
    {
        filter._interested = interest;
        filter._status = PlayerFilterStatus::All;
        EXPECT_THAT(PlayerLists::OfMarket(filter), ElementsAre(&prospect));
        filter._status = PlayerFilterStatus::Expiring;
        EXPECT_THAT(PlayerLists::OfMarket(filter), IsEmpty());
    }
}

TEST_F(MarketPages, OnlyFeesThatWerePaidCountTowardsTheProfit)
{
    using View = TransferActivity::CurrentView;
    Player &player = AddForward(&theirs, 70), &loanee = AddForward(&theirs, 70);
    TransferMarket::AddToTransferHistory(&player, DateManager::gameDate, &mine, &theirs, 1'000'000);
    TransferMarket::AddToTransferHistory(&player, DateManager::gameDate, &theirs, &mine, 400'000);
    TransferMarket::AddToTransferHistory(&loanee, DateManager::gameDate, &theirs, &mine, TransferHistory::Loan);
    user->loanAgreementManager.AddLoanAgreement({loanee, &theirs, mine, -1, 5'000, 3, 750'000, LoanType::optionToBuy});

    const TransferActivity all(View::all), pending(View::pending);
    EXPECT_EQ(all.deals.size(), 4u);
    EXPECT_EQ(all.Profit(), 600'000);
    EXPECT_EQ(TransferActivity(View::completed).deals.size(), 3u);
    ASSERT_EQ(pending.deals.size(), 1u);
    EXPECT_EQ(pending.feesPaid, 0);
    EXPECT_EQ(TransferActivity::AgreedFee(pending.deals[0]), 750'000);
}

TEST_F(MarketPages, TheSeasonsBusinessIsThatOfTheUsersPresentClub)
{
    Player &sold = AddForward(&theirs, 70), &rivals = AddForward(&theirs, 70), &ours = AddForward(&theirs, 70);
    Club& last = AddTeam();
    TransferMarket::AddToTransferHistory(&sold, DateManager::gameDate, &last, &theirs, 1'000'000);
    user->preContractManager.AddPreContractAgreement(rivals, &theirs, last, 5'000, 3, 0);
    user->preContractManager.AddPreContractAgreement(ours, &theirs, mine, 5'000, 3, 0);
    const TransferActivity business(TransferActivity::CurrentView::all);
    ASSERT_EQ(business.deals.size(), 1u);
    EXPECT_EQ(business.deals[0].player, &ours);
}

TEST_F(MarketPages, AScoutTakesAsManyPositionsAsHeIsGoodAndOneSearchAtATime)
{
    using enum PlayingPosition;
    Staff& scout = AddStaff(100, &mine, StaffType::HeadScout);
    mine._financeController->_transferBudget = -1'000'000;
    mine._countryID = Country::Cuba;
    ScoutBriefing briefing(scout, mine);
    EXPECT_THAT(briefing.affordableValueLimits, ElementsAre(ScoutBriefing::kNoLimit));
    EXPECT_THAT(briefing.wageLimits, ElementsAre(ScoutBriefing::kNoLimit, 6'000, 12'000, 30'000));
    EXPECT_EQ(briefing.request._country, Country::Count);

    EXPECT_FALSE(briefing.Send()) << "nobody knows yet for whom to look";
    for (const PlayingPosition position : {CF, LW, RW})
        briefing.TogglePosition(position);
    ASSERT_TRUE(briefing.Send());
    const TickerTapeEntry promise = Heard();
    EXPECT_EQ(promise.panelType, TickerTapePanelType::ScoutAssignmentIntro);
    for (const int day : {27, 28})
    {
        DateManager::SetDate(Date(2026, 8, day));
        EXPECT_EQ(TickerTapeEntry::GetMessage(promise).value_or("").find("window") != std::string::npos, day == 28)
            << "he takes four days";
    }
    ScoutBriefing second(scout, mine);
    second.TogglePosition(GK);
    EXPECT_FALSE(second.Send());
    EXPECT_THAT(Heard().stringParam, HasSubstr("already"));
    EXPECT_THAT(TransferMarket::headScoutSearch->_positions, ElementsAre(CF, LW));

    ASSERT_EQ(TransferMarket::GetSearchDuration(StaffType::HeadScout, &mine), 4);
    for (const int daysAway : {0, 1, 2, 3})
    {
        TransferMarket::headScoutSearch->_searchDuration = daysAway;
        EXPECT_EQ(ScoutBriefing::CanHurry(StaffType::HeadScout), daysAway < 2) << "names come on the last two days";
    }

    ScoutBriefing another(scout, mine);
    EXPECT_TRUE(another.TogglePosition(CDM) && another.TogglePosition(CM));
    EXPECT_FALSE(another.TogglePosition(CB));
    EXPECT_THAT(another.request._positions, ElementsAre(CDM, CM));

    ScoutBriefing youth(AddStaff(101, &mine, StaffType::YouthScout), mine);
    youth.TogglePosition(CB);
    youth.TogglePosition(CB);
    youth.request._maxWage = 500;
    ASSERT_TRUE(youth.Send());
    const UserPlayerSearchRequest& search = *TransferMarket::youthScoutSearch;
    EXPECT_THAT(search._positions, ElementsAre(CB));
    EXPECT_EQ(std::tuple(search._age, search._country, search._maxWage),
              std::tuple(UserPlayerSearchRequest::Age::Academy, Country::Cuba, ScoutBriefing::kNoLimit));
    EXPECT_EQ(Heard().panelType, TickerTapePanelType::ScoutAssignmentIntro);
    TransferMarket::headScoutSearch.reset();
    TransferMarket::youthScoutSearch->_searchDuration = TransferMarket::GetYouthScoutSearchDuration();
    TransferMarket::UpdateScoutSearches();
    EXPECT_FALSE(TransferMarket::youthScoutSearch);
    EXPECT_EQ(Heard().panelType, TickerTapePanelType::ScoutAssignmentEnded) << "he waits for new orders";
}

TEST_F(MarketPages, ALoanIsWatchedAndRecalledUnlessHeMayBeBought)
{
    Player &lent = AddForward(&mine, 60, 19), &optioned = AddForward(&mine, 60, 19);
    ASSERT_TRUE(LoanDesk::Accept(OfferFor(lent)));
    optioned.SetWage(12'000);
    const LoanOffer withOption = OfferFor(optioned, LoanType::optionToBuy);
    ASSERT_TRUE(LoanDesk::Accept(withOption));
    EXPECT_EQ(optioned.Wage(), LoanDesk::WageTheyPay(withOption)) << "the borrower pays what the page said";
    EXPECT_THAT(user->loanOffers, IsEmpty());
    EXPECT_GT(withOption.buyNowFee, 0);
    DateManager::SetDate(TransferMarket::GetSummerWindowEndDate().AddDays(-1));
    EXPECT_EQ(LoanDesk::LastDayToAnswer(withOption), TransferMarket::GetSummerWindowEndDate());
    EXPECT_EQ(LoanAgreementManager::GetClubsOptionToBuyPlayer(theirs._clubID, optioned._pID)->signingFee,
              withOption.buyNowFee);

    user->loanedPlayerData[0].matchStats = {{90, 2, 0, true, 8}, {0, 0, 0, false, 6.5f}, {30, 0, 1, false, 6}};
    const LoanRecord record = LoanDesk::PlayersOutOnLoan().at(0);
    EXPECT_EQ(std::tuple(record.minutes, record.PossibleMinutes(), record.goals, record.averageRating),
              std::tuple(120, 270, 2, 7.0f));

    LoanDesk::Recall(lent);
    LoanDesk::Recall(optioned);
    EXPECT_EQ(lent.GetClub(), &theirs) << "he is asked first";
    const int borrowersShare = lent.Wage();
    const TickerTapeEntry question = Heard();
    EXPECT_THAT(TickerTapeEntry::GetMessage(question).value_or(""),
                testing::AllOf(HasSubstr(engine::SpokenMoney(borrowersShare)), HasSubstr("pay all of his wage")));
    Dialogues::OnAccept(question, 0);
    EXPECT_EQ(lent.GetClub(), &mine);
    EXPECT_EQ(optioned.GetClub(), &theirs);
    EXPECT_EQ(LoanDesk::PlayersOutOnLoan().size(), 1u);
}

TEST_F(MarketPages, ALoanIsRefusedWithAReasonAndTheOfferStays)
{
    Player& star = AddForward(&mine, 80, 20);
    star._squadStatus = SquadStatus::FirstString;
    EXPECT_FALSE(LoanDesk::Negotiate(OfferFor(star)));
    EXPECT_THAT(Heard().stringParam, HasSubstr(star.GetSurnameOnly()));
    user->userRole = UserRole::Manager;
    EXPECT_TRUE(LoanDesk::Accept(user->loanOffers.at(0)));

    const auto lendOneAged = [&](int age) {
        const LoanOffer offer = OfferFor(AddForward(&mine, 50, age));
        TickerTapeList::tickerMessages.clear();
        return LoanDesk::Accept(offer);
    };
    for (int senior = 0; senior < LoanDesk::maxAllowedLoanedOutSeniorPlayers; ++senior)
        EXPECT_TRUE(lendOneAged(22));
    EXPECT_FALSE(lendOneAged(22));
    EXPECT_EQ(Heard().stringParam, engine::Terms::Get("LoanOutMaxPlayers"));
    EXPECT_TRUE(lendOneAged(21));

    mine._squadController->_allPlayers.resize(18);
    EXPECT_FALSE(lendOneAged(19));
    EXPECT_THAT(Heard().stringParam, HasSubstr("too thin"));
    EXPECT_EQ(user->loanOffers.size(), 2u);
}

TEST_F(MarketPages, ALoanThatLeavesTooFewForTheNextMatchSaysSoAndIsCutShort)
{
    SquadController& squad = *mine._squadController;
    const Fixture& match = *FixtureManager::GetFixture(
        FixtureManager::AddFixture(FixtureManager::NewFriendly(DateManager::gameDate.AddDays(2), &mine, &theirs)));
    Player& player = AddForward(&mine, 60, 20);
    const LoanOffer offer = OfferFor(player);
    for (Player* other : squad._allPlayers)
    {
        const int available = squad.GetAvailablePlayerCount(match._compID);
        EXPECT_EQ(LoanDesk::WouldLeaveTooFew(offer), available <= LoanDesk::kFewestForMatch);
        if (available == LoanDesk::kFewestForMatch)
            break;
        other->_injuryIndex = 3;
    }

    ASSERT_TRUE(LoanDesk::Accept(offer));
    for (const int injury : {3, -1})
    {
        player._injuryIndex = static_cast<std::int8_t>(injury);
        squad.CheckSquadSizeAndRecallLoanPlayersIfLess18(match._compID);
        EXPECT_EQ(player.IsOnLoan(), injury == 3) << "he must be able to play";
    }
}

TEST_F(MarketPages, AnOfferForAPlayerWhoHasGoneLapsesButAScholarCanBeLent)
{
    Player& sold = AddForward(&mine, 60);
    const LoanOffer stale = OfferFor(sold);
    Club& buyer = AddTeam();
    std::erase(mine._squadController->_allPlayers, &sold);
    sold.SetClub(&buyer);
    EXPECT_FALSE(LoanDesk::Accept(stale));
    EXPECT_EQ(sold.GetClub(), &buyer);
    EXPECT_THAT(user->loanOffers, IsEmpty());

    Player& scholar = AddForward(nullptr, 50, 17);
    scholar.SetAsUserYouth(2);
    EXPECT_TRUE(LoanDesk::Accept(OfferFor(scholar)));
    EXPECT_EQ(scholar.GetClub(), &theirs);
}

TEST_F(MarketPages, AClubsNeedListsThoseWhoFitItTheBestFirst)
{
    const auto level = static_cast<float>(theirs.GetClubRating());
    Player &least = AddForward(&mine, level - 6), &best = AddForward(&mine, level + 4);
    AddForward(&mine, level - 7);
    AddForward(&mine, level + 5);
    AddForward(&mine, level)._contractStartDate = DateManager::gameDate.AddDays(-90);
    AddForward(&mine, level)._lastClubID = theirs._clubID;
    const PlayerSearch need = Need(theirs, theirs.GetClubRating() - 10, theirs.GetClubRating() + 5);
    const auto needs = [] { return ClubRequirements::MyPlayersThatFillRequirements(); };
    ASSERT_EQ(needs().size(), 1u);
    EXPECT_THAT(needs()[0].players, ElementsAre(&best, &least));

    --need->_minRating;
    EXPECT_THAT(needs(), IsEmpty());
    ++need->_minRating;
    OfferFor(least);
    EXPECT_THAT(needs(), IsEmpty());
}

TEST_F(MarketPages, AClubThatIsOfferedAPlayerBidsBorrowsOrDeclines)
{
    const auto answerFor = [&](Player& player) {
        EXPECT_TRUE(ClubRequirements::OfferPlayer(player, theirs));
        return Heard();
    };
    Player &senior = AddForward(&mine, 64), &prospect = AddForward(&mine, 66, 19, 80), &bargain = AddForward(&mine, 64);
    bargain._squadStatus = SquadStatus::Surplus;
    bargain.SetContract(Date(2020, 7, 1), Date(2027, 9, 30));
    bargain._seasonStatsHistorical._matchesPlayed = 30;
    const TickerTapeEntry goodBid = answerFor(bargain);
    EXPECT_EQ(goodBid.panelType, TickerTapePanelType::OfferPlayerYes);
    EXPECT_GT(goodBid.param2, bargain.GetMinFeeThatTheClubWillAccept(false));
    const TickerTapeEntry bid = answerFor(senior);
    EXPECT_EQ(std::pair(bid.panelType, bid.param1), std::pair(TickerTapePanelType::OfferPlayerYes, int{senior._pID}));
    EXPECT_GT(bid.param2, 0);
    user->userRole = UserRole::Chairman;
    const int left = SellingTalks::LeftOf(bid.param2, senior);
    EXPECT_THAT(TickerTapeEntry::GetMessage(bid).value_or(""), testing::HasSubstr(Cash(left)))
        << "the money is his own";
    EXPECT_LT(left, bid.param2);
    user->userRole = UserRole::Director;

    theirs._financeController->_transferBudget = 0;
    senior._squadStatus = SquadStatus::FirstString; // not to be lent
    Player& doubter = AddForward(&mine, senior.GetAttractiveness(&theirs) + 1);
    const TickerTapeEntry tooDear = answerFor(senior), notKeen = answerFor(doubter);
    EXPECT_EQ(tooDear.panelType, TickerTapePanelType::OfferPlayerNo);
    EXPECT_EQ(notKeen.panelType, TickerTapePanelType::OfferPlayerNo);
    EXPECT_THAT(TickerTapeEntry::GetMessage(tooDear).value_or(""), testing::HasSubstr("couldn't afford"));
    EXPECT_THAT(TickerTapeEntry::GetMessage(notKeen).value_or(""), testing::HasSubstr("keen"));
    EXPECT_EQ(answerFor(prospect).panelType, TickerTapePanelType::OfferPlayerLoan);
    EXPECT_TRUE(user->DoesLoanOfferExistForPlayer(&theirs, &prospect));

    EXPECT_FALSE(ClubRequirements::OfferPlayer(AddForward(&mine, 92), theirs));
    EXPECT_EQ(Heard().stringParam, engine::Terms::Get("ThanksPersuade"));
    mine._squadController->_allPlayers.resize(19);
    EXPECT_FALSE(ClubRequirements::OfferPlayer(*mine._squadController->_allPlayers[0], theirs));
    EXPECT_EQ(Heard().stringParam, (Sentence{"SquadTooSmallToOffer", {20}}.Text()));
}
