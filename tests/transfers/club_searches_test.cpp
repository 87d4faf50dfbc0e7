#include "engine/text/terms.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "transfers/clubs/player_supply.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/market_world.h"

#include <set>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;

namespace
{
class ClubSearches : public MarketWorld
{
protected:
    static std::vector<Player*> Forwards(const PlayerSearch& search, Wanted wanted = Wanted::All)
    {
        const PlayerSupply supply = PlayerSupply::Gather()[static_cast<int>(PlayingPosition::CF)];
        return FindCandidates(*search, search->_position == PlayingPosition::Count ? supply.Youngsters() : supply,
                              wanted);
    }
    static void Search(int steps)
    {
        for (int step = 0; step < steps; ++step)
            TransferMarket::ProcessSearches(true);
    }
};
}

TEST_F(ClubSearches, GoFromFreeAgentsToTheListToPlayersUnderContract)
{
    Club &buyer = AddTeam(72), &seller = AddTeam(72);
    const PlayerSearch search = Need(buyer, 65, 78);
    AddForward(nullptr, 64);
    AddForward(nullptr, 78);
    AddForward(nullptr, 67);
    Player &free = AddForward(nullptr, 69), &almost = AddForward(nullptr, 68);
    EXPECT_THAT(Forwards(search), ElementsAre(&free, &almost));

    AddListedForward(seller, 75, kPlentyOfMoney + 1);
    Player& listed = AddListedForward(seller, 72, 1'000'000);
    EXPECT_THAT(Forwards(search), ElementsAre(&listed));

    Player &good = AddForward(&seller, 74), &better = AddForward(&seller, 75);
    AddForward(&seller, 72);
    AddForward(&buyer, 75);
    AddForward(&seller, 75)._lastClubID = buyer._clubID;
    AddForward(&seller, 75)._contractStartDate = DateManager::gameDate.AddDays(-90);
    AddForward(&seller, 75)._listedValue = 40'000'000; // more than he is worth
    AddForward(&seller, 75).BlockTransfers();
    AddForward(&AddTeam(72, Country::England, 1, 17), 75);
    Club& proud = AddTeam(70, Country::England, 1, 18);
    proud._financeController->_financialHealth = 1;
    AddForward(&proud, 76);
    EXPECT_THAT(Forwards(search), ElementsAre(&good, &better));
    std::set<Player*> drawn;
    for (int draw = 0; draw < 30; ++draw)
        drawn.insert(Forwards(search, Wanted::AnyOne).at(0));
    EXPECT_THAT(drawn, UnorderedElementsAre(&good, &better));

    Player& bargain = AddForward(nullptr, 77);
    EXPECT_THAT(Forwards(search), ElementsAre(&bargain));
}

TEST_F(ClubSearches, GoOnAskingTheUserForHisPlayer)
{
    Club &mine = AddTeam(72), &buyer = AddTeam(72);
    GiveUser(mine, UserRole::Director);
    Player& wanted = AddForward(&mine, 75);
    const PlayerSearch search = Need(buyer, 65, 78);
    Search(1);
    ASSERT_TRUE(TransferMarket::HasOfferBeenMadeForPlayer(&wanted));
    EXPECT_THAT(Forwards(search), ElementsAre(&wanted));
}

TEST_F(ClubSearches, OfModestClubsStayAtHomeAndLeaveTheListUntilLate)
{
    Club &buyer = AddTeam(60), &seller = AddTeam(60);
    const PlayerSearch search = Need(buyer, 55, 66);
    Player &foreigner = AddForward(&seller, 62), &listed = AddListedForward(seller, 60, 500'000);
    foreigner._countryID = Country::France;

    DateManager::SetDate(Date(2026, 7, 14));
    EXPECT_THAT(Forwards(search), ElementsAre(&foreigner));
    DateManager::SetDate(Date(2026, 7, 15));
    EXPECT_THAT(Forwards(search), IsEmpty());
    DateManager::SetDate(Date(2026, 7, 16));
    EXPECT_THAT(Forwards(search), ElementsAre(&listed));

    DateManager::SetDate(Date(2026, 7, 2));
    Player& compatriot = AddForward(&seller, 61);
    EXPECT_THAT(Forwards(search), ElementsAre(&compatriot));
}

TEST_F(ClubSearches, ForAYoungsterJudgeWhatHeMayBecome)
{
    Club& buyer = AddTeam();
    Player& talent = AddForward(nullptr, 45, 18, 72);
    AddForward(nullptr, 45, 23, 72);
    AddForward(nullptr, 45, 18, 50);
    EXPECT_THAT(Forwards(Need(buyer, 60, 80, kPlentyOfMoney, PlayingPosition::Count)), ElementsAre(&talent));

    AddForward(nullptr, 45, 18, 72)._position = PlayingPosition::CAM;
    for (const PlayingPosition position : {PlayingPosition::CAM, PlayingPosition::CF})
        Need(AddTeam(), 90, 95, kPlentyOfMoney, position);
    Search(1);
    EXPECT_EQ(TransferMarket::s_activeOffers.Count(), 1u); // one need, however many positions would do
}

TEST_F(ClubSearches, BidOnceACycleHoweverOftenTheUserStops)
{
    Player& player = AddForward(nullptr, 70);
    Need(AddTeam(), 65, 75);
    const PlayerSearch penniless = Need(AddTeam(), 65, 75, 0);
    TransferMarket::s_searchDay = 1;
    TransferMarket::TransferWindowUpdate();
    TransferMarket::ExpediteSearches();
    TransferMarket::ExpediteSearches();
    EXPECT_EQ(TransferMarket::s_activeOffers[player._pID].offers.size(), 1u);

    TransferMarket::TransferWindowUpdate();
    EXPECT_EQ(player._clubID, 1);
    EXPECT_THAT(TransferMarket::GetSearchRequestsForPosition(PlayingPosition::CF), ElementsAre(penniless));
    EXPECT_EQ(TransferMarket::s_searchDay, 0);
}

TEST_F(ClubSearches, InVainTurnToTheSecondChoiceAndThenEnd)
{
    Club& club = AddTeam();
    const PlayerSearch search = Need(club, 65, 75, kPlentyOfMoney, PlayingPosition::CF, PlayingPosition::GK);
    Search(9);
    EXPECT_EQ(search->_position, PlayingPosition::CF);
    Search(1);
    EXPECT_THAT(TransferMarket::GetSearchRequestsForPosition(PlayingPosition::GK), ElementsAre(search));
    Search(9);
    EXPECT_EQ(club._squadController->_activeSearch, search);
    Search(1);
    EXPECT_EQ(club._squadController->_activeSearch, nullptr);
    EXPECT_THAT(TransferMarket::GetSearchRequestsForClub(&club), IsEmpty());
}

TEST_F(ClubSearches, WithoutMoneyEnoughBorrowOnTheirSixthStep)
{
    Club &borrower = AddTeam(), &owner = AddTeam(80);
    AddForward(&owner, 70, 20).SetWage(0); // no share of that can be reckoned
    Player& prospect = AddForward(&owner, 68, 20);
    Need(borrower, 65, 75, 1);
    Search(5);
    EXPECT_FALSE(prospect.IsOnLoan());
    Search(1);
    EXPECT_EQ(prospect.GetClub(), &borrower);
    EXPECT_TRUE(owner._squadController->IsLoanedOutFromThisClub(&prospect));
    EXPECT_EQ(prospect.Wage(), 6'000); // never more than he earns
    EXPECT_EQ(borrower._squadController->_activeSearch, nullptr);
}

TEST_F(ClubSearches, AskTheUserForALoanUnlessHisStaffDecide)
{
    Club &borrower = AddTeam(), &mine = AddTeam(80);
    GiveUser(mine, UserRole::Director);
    Player& prospect = AddForward(&mine, 68, 20);
    Need(borrower, 65, 75, 1);
    Search(6);
    ASSERT_EQ(user->loanOffers.size(), 1u);
    EXPECT_EQ(user->loanOffers[0].playerID, prospect._pID);
    EXPECT_GT(user->loanOffers[0].baseWage, 0);
    EXPECT_EQ(prospect.GetClub(), &mine);

    LoanDesk::Reject(user->loanOffers[0]);
    Search(1);
    EXPECT_THAT(user->loanOffers, IsEmpty()) << "he has said no";
    KeepFromLoans(prospect, false);
    Search(1);
    EXPECT_EQ(user->loanOffers.size(), 1u);
    while (!user->loanOffers.empty())
        LoanDesk::AdvanceDay();
    EXPECT_TRUE(IsKeptFromLoans(prospect)) << "no answer is one, too";
    KeepFromLoans(prospect, false);
    user->leaveLoaningOutPlayersToStaff = true;
    Search(1);
    EXPECT_EQ(prospect.GetClub(), &borrower);
    EXPECT_THAT(user->loanOffers, IsEmpty());
}

TEST_F(ClubSearches, HisStaffLendOnlyWhomTheManagerDoesNotCountOn)
{
    Club &borrower = AddTeam(), &mine = AddTeam(72);
    GiveUser(mine, UserRole::Director);
    user->leaveLoaningOutPlayersToStaff = true;
    std::vector<Player*> forwards;
    for (const float rating : {74, 73, 72, 71, 70, 69})
        forwards.push_back(&AddForward(&mine, rating, 20));
    Need(borrower, 65, 75, 1);
    Search(6);
    EXPECT_EQ(std::ranges::find(forwards, &borrower, &Player::GetClub) - forwards.begin(), 3)
        << "two start, and one is their cover";
}

TEST_F(ClubSearches, OfTheUsersClubBecomeTheManagersWishForFiveCycles)
{
    Club& mine = AddTeam();
    GiveUser(mine, UserRole::Director);
    user->receivePlayerRecommendations = true;
    Player& wish = AddForward(nullptr, 70);
    Need(mine, 65, 75);
    Search(1);
    EXPECT_FALSE(TransferMarket::HasOfferBeenMadeForPlayer(&wish));
    EXPECT_EQ(TransferMarket::GetShortlistedBy(&wish), StaffType::Manager);
    EXPECT_TRUE(wish.PlayerScouted());

    const Staff& manager = *mine.GetStaffMember(StaffType::Manager);
    const float morale = manager._morale;
    const PlayerSearch again = Need(mine, 65, 75);
    for (int cycle = 0; cycle < 5; ++cycle)
    {
        EXPECT_TRUE(TransferMarket::IsManagerReqActive());
        TransferMarket::s_searchDay = 1;
        TransferMarket::TransferWindowUpdate();
    }
    EXPECT_FALSE(TransferMarket::IsManagerReqActive()); // and he hasn't asked for the same man again
    EXPECT_LT(manager._morale, morale);

    for (const TransferPrio priority : {TransferPrio::U23Squad, TransferPrio::Reserve, TransferPrio::Reserve})
    {
        EXPECT_TRUE(TransferMarket::WasPlayerRecentManagerRequest(wish._pID));
        TransferMarket::SetManagerRequest(&AddForward(nullptr, 50), priority, again);
    }
    EXPECT_FALSE(TransferMarket::WasPlayerRecentManagerRequest(wish._pID));

    for (int forward = 0; forward < 3; ++forward)
        AddForward(&mine, 75);
    for (const auto& [rating, letter] :
         {std::pair{70, MailType::ManagerSigningReqReserve}, {80, MailType::ManagerSigningReq1stString}})
    {
        for (const TransferPrio searched : {TransferPrio::FirstString, TransferPrio::Reserve})
        {
            Player& target = AddForward(nullptr, rating);
            TransferPrio asked{};
            TransferMarket::SetManagerRequest(&target, searched, again);
            EXPECT_TRUE(TransferMarket::WasPlayerRecentManagerRequest(target._pID, &asked));
            EXPECT_EQ(asked, searched);
            EXPECT_TRUE(MailManager::DoesMailForPlayerExist(letter, &target)) << "he says where the man would play";
        }
    }
}

TEST_F(ClubSearches, OfTheUsersClubLeaveHisOwnMarksOnTheShortlistWhenHeDeclines)
{
    GiveUser(AddTeam(), UserRole::Director);
    user->receivePlayerRecommendations = true;
    for (const StaffType markedBy : {StaffType::Manager, StaffType::Max, StaffType::HeadScout})
    {
        Player& wish = AddForward(nullptr, 70);
        TransferMarket::AddShortlistedPlayer(&wish, markedBy);
        TransferMarket::SetManagerRequest(&wish, TransferPrio::FirstString, nullptr);
        MailReader::OnBack(*MailManager::GetMail(false).back());
        EXPECT_EQ(TransferMarket::IsShortlisted(&wish), markedBy != StaffType::Manager);
    }
}

TEST_F(ClubSearches, OfTheUsersClubNameNobodyWhomItCantGetAndSayWhenItsSquadIsFull)
{
    Club &mine = AddTeam(), &other = AddTeam();
    GiveUser(mine, UserRole::Director);
    user->receivePlayerRecommendations = true;
    AddListedForward(other, 70, 2 * kPlentyOfMoney);
    Player& leaver = AddForward(nullptr, 70);
    leaver._lastClubID = mine._clubID; // and he won't come back
    Need(mine, 65, 75, 3 * kPlentyOfMoney);
    Search(1);
    EXPECT_FALSE(TransferMarket::IsManagerReqActive());

    leaver._lastClubID = other._clubID;
    Search(1);
    EXPECT_TRUE(TransferMarket::IsManagerReqActive());
    const Mail* letter = MailManager::GetMail(MailType::ManagerSigningReq1stString);
    ASSERT_TRUE(letter);
    const auto saysSo = HasSubstr(engine::Terms::Get("MailSquadIsFull"));
    EXPECT_THAT(letter->GetBody(), Not(saysSo));
    const SquadController& squad = *mine._squadController;
    while (squad.CanPurchaseAnyMorePlayers())
        AddPlayer(5000 + squad.GetPlayerCount(), &mine, PlayingPosition::CM, 60);
    EXPECT_THAT(letter->GetBody(), saysSo);
}

TEST_F(ClubSearches, OfACoachsClubMayMakeASoundBoardBid)
{
    Club& mine = AddTeam();
    GiveUser(mine, UserRole::Coach);
    Player& wish = AddForward(nullptr, 74); // keenness 1.8 x 38 = 68
    const PlayerSearch search = Need(mine, 65, 76);
    for (const auto& [health, draw, bids] : {std::tuple(4, 40, false), {3, 68, false}, {3, 67, true}})
    {
        mine._financeController->_financialHealth = static_cast<std::int8_t>(health);
        engine::Random::Script({static_cast<double>(draw)});
        TransferMarket::SetManagerRequest(&wish, TransferPrio::FirstString, search);
        EXPECT_EQ(TransferMarket::HasOfferBeenMadeForPlayer(&wish), bids) << health << " " << draw;
    }
    const int funds = mine._financeController->GetProjectedSurplusDeficit();
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(wish.GetClub(), &mine);
    const int taken = funds - mine._financeController->GetProjectedSurplusDeficit();
    EXPECT_GT(taken, 0);
    EXPECT_LE(taken, MailManager::GetMail(MailType::Boardbidsforplayer)->_value1) << "he has read what it may cost";
}
