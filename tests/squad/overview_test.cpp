#include "competitions/leagues/league.h"
#include "engine/text/terms.h"
#include "match/match_squad.h"
#include "messages/mail/mail.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/overview/dressing_room.h"
#include "squad/overview/player_rankings.h"
#include "squad/overview/squad_actions.h"
#include "squad/overview/squad_summary.h"
#include "squad/team_world.h"
#include "squad/youth/youth_manager.h"
#include "transfers/profile/player_contracts.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class SquadOverview : public TeamWorld
{
protected:
    SquadOverview()
    {
        DateManager::SetDate(Date(2026, 7, 10));
        GiveUser(club, UserRole::Director);
        for (Player* player : players)
        {
            player->_squadStatus = Reserves;
            player->_behaviour = 60;
            player->SetWage(1000);
        }
    }
    Player& Lend(Player& player)
    {
        rival._squadController->Loan(&player, 400, true, LoanType::standard, kToEndOfSeason, nullptr);
        TickerTapeList::ClearAllMessages();
        return player;
    }

    Club& club = AddFullTeam(1);
    Club& rival = AddFullTeam(2);
    std::vector<Player*>& players = club._squadController->_allPlayers;
};

TEST_F(SquadOverview, TheLentCountInTheSquadButAreNotAvailable)
{
    Player &lentWorse = Lend(PlayerOf(club, CB, 3)), &lentBetter = Lend(PlayerOf(club, CF));
    League league(CompetitionID::EnglandLeague1, "League", "L", Country::Cuba, 1, 0, 3, 0, CompetitionID::None,
                  League::PlayoffType{}, false, false);
    club._currentLeague = &league;
    PlayerOf(club, GK)._injuryIndex = 0; // and banned: he is missing only once
    club._suspensions.push_back({PlayerOf(club, GK)._pID, league._compID, 2});
    PlayerOf(club, LB)._contractEndDate = Date(2027, 6, 30);
    PlayerOf(club, LB)._onInternationalDuty = true;
    PlayerOf(club, CM).SetWage(5000);
    PlayerOf(club, CM, 1).SetWage(5000);

    SquadSummary summary(club, SquadList::All);
    club._currentLeague = nullptr;
    EXPECT_EQ(summary.players, 22);
    EXPECT_EQ(summary.suspended, 1);
    EXPECT_EQ(summary.available, 19) << "he is back from his country for the next match";
    EXPECT_TRUE(summary.IsShortOfPlayers());
    EXPECT_EQ(summary.contractsExpiring, 1);
    EXPECT_THAT(summary.inRole, ElementsAre(2, 8, 8, 4));
    EXPECT_EQ(summary.highestEarner, &PlayerOf(club, CM));
    EXPECT_EQ(summary.wages, 18 * 1000 + 2 * 5000 + 2 * 600) << "the borrower pays 400 for each";
    EXPECT_EQ(summary.averageWage, (20 * 1000 + 2 * 5000) / 22);
    const std::vector<Player*> listed = PlayersInList(club, SquadList::All);
    EXPECT_THAT(std::vector(listed.begin() + 20, listed.end()), ElementsAre(&lentBetter, &lentWorse));

    summary.best11Rating = 75;
    summary.depthRating = 72;
    EXPECT_STREQ(summary.DepthVerdict(), "SquadDepthAverage");
    EXPECT_EQ(SquadSummary(AddClub(3), SquadList::All).fitness, 0);
}

TEST_F(SquadOverview, PoorCoverIsNobodyTooFewMenOrWeakOnes)
{
    for (std::size_t i = 0; i < players.size(); ++i)
        players[i]->_squadStatus = i < 11 ? FirstString : Prospects;
    const auto words = [&] { return WordsOnDepth(club, "SquadDepth"); };
    EXPECT_EQ(words(), engine::Terms::Get("SquadDepthNobody"));
    players.back()->_squadStatus = Reserves;
    players.back()->_overall = 99;
    EXPECT_EQ(words(), engine::Terms::Get("SquadDepthMore")) << "only the second formation lacks men";
    club._squadController->RemovePlayer(&PlayerOf(club, GK));
    EXPECT_EQ(words(), engine::Terms::Get("SquadDepthFew"));
    players.back()->_overall = 10;
    EXPECT_EQ(words(), engine::Terms::Get("SquadDepth"));
    EXPECT_EQ(WordsOnDepth(club, "SquadDepthGood"), engine::Terms::Get("SquadDepthGood"));
}

TEST_F(SquadOverview, AScholarWhoPlaysForTheFirstTeamStandsInItsList)
{
    Player &regular = *YouthManager::GenerateNewYouthPlayer(2), &keeper = *YouthManager::GenerateNewYouthPlayer(1);
    YouthManager::GenerateNewYouthPlayer(1);
    Player& lent = Lend(PlayerOf(club, CB));
    regular._seasonStats._matchesPlayed = 1;
    regular._overall = 50;
    keeper._overall = 60;
    club._squadController->_matchSquad->_activePlayers[0] = &keeper;
    club._squadController->StoreMatchLineup();
    const auto addedTo = [](const Club& other) {
        const std::vector<Player*> listed = PlayersInList(other, SquadList::All);
        return std::vector(listed.begin() + other._squadController->GetPlayerCount(), listed.end());
    };
    EXPECT_THAT(addedTo(club), ElementsAre(&keeper, &regular, &lent));
    EXPECT_THAT(addedTo(rival), testing::IsEmpty());
    EXPECT_EQ(SquadSummary(club, SquadList::All).players, 22) << "he takes no place in the squad";
}

TEST_F(SquadOverview, OnlyOurOwnSettledPlayersAreListedAndOnlyInAWindow)
{
    Player &ours = PlayerOf(club, CM), &theirs = PlayerOf(rival, CM);
    PlayerContracts::ToggleListing(theirs);
    EXPECT_FALSE(theirs.IsTransferListed());
    EXPECT_NE(SquadActions::WhyNoLoan(theirs), nullptr);

    ours._contractStartDate = DateManager::gameDate.AddDays(-90);
    PlayerContracts::ToggleListing(ours);
    EXPECT_FALSE(ours.IsTransferListed());
    ours._contractStartDate = DateManager::gameDate.AddDays(-91);
    PlayerContracts::ToggleListing(ours);
    EXPECT_TRUE(ours.IsTransferListed());
    PlayerContracts::ToggleListing(ours);
    EXPECT_FALSE(ours.IsTransferListed());
    EXPECT_TRUE(MailManager::DoesMailForPlayerExist(MailType::TransferListRemoval, &ours));

    DateManager::SetDate(Date(2026, 9, 1));
    PlayerContracts::ToggleListing(ours);
    EXPECT_FALSE(ours.IsTransferListed());
}

TEST_F(SquadOverview, ASmallSquadSellsNobodyAndIsToldSoOnce)
{
    players.resize(18);
    Player& player = *players.front();
    PlayerContracts::ToggleListing(player);
    PlayerContracts::ToggleListing(player);
    EXPECT_FALSE(player.IsTransferListed());
    EXPECT_EQ(std::ranges::count(MailManager::GetMail(false), MailType::TransferListBlocked, &Mail::_mailType), 1);
}

TEST_F(SquadOverview, ALoanIsAskedAboutRefusedInWordsOrRecalled)
{
    user->userRole = UserRole::Manager;
    AddStaff(10, &club, StaffType::AssistantManager1);
    Player& lent = Lend(PlayerOf(club, CB));
    lent._canRecallFromLoan = false;
    SquadActions::OnLoan(lent);
    EXPECT_EQ(lent.GetClub(), &rival);

    PlayerOf(club, CF)._squadStatus = FirstString;
    SquadActions::OnLoan(PlayerOf(club, CF));
    EXPECT_EQ(TickerTapeList::tickerMessages.size(), 1u);
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::LoantermQ));

    Player& reserve = PlayerOf(club, CM, 3);
    reserve._squadStatus = Reserves;
    TickerTapeList::tickerMessages.clear();
    SquadActions::OnLoan(reserve);
    EXPECT_EQ(TickerTapeList::tickerMessages.size(), 1u) << "nobody wants him, so nobody asks for how long";
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::LoantermQ));

    League league(CompetitionID::EnglandLeague1, "League", "L", Country::Cuba, 1, 0, 3, 0, CompetitionID::None,
                  League::PlayoffType{}, false, false);
    rival._currentLeague = &league;
    rival._financeController->_wageBudget = 20'000'000;
    TransferMarket::AddSearchRequest(
        std::make_shared<PlayerSearchRequest>(&rival, CM, CM, TransferPrio::Reserve, 40, 90, 1));
    SquadActions::OnLoan(reserve);
    rival._currentLeague = nullptr;
    EXPECT_TRUE(TickerTapeList::IsTickerTapePendingWithParams(TickerTapePanelType::LoantermQ, reserve._pID, ""));

    // With offers on the table nobody looks for more, and nobody says so.
    user->loanOffers.push_back({.playerID = reserve._pID, .clubID = rival._clubID});
    TickerTapeList::tickerMessages.clear();
    SquadActions::OnLoan(reserve);
    EXPECT_EQ(TickerTapeList::tickerMessages.size(), 1u);
    EXPECT_FALSE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::LoantermQ));

    lent._canRecallFromLoan = true;
    SquadActions::OnLoan(lent);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePendingWithParams(TickerTapePanelType::ReturnPlayerFee, lent._pID, ""));
}

TEST_F(SquadOverview, TheDressingRoomNamesItsBestAndWorstCharacters)
{
    for (Player* model : {players[0], players[1]})
        model->_behaviour = model->_personality = 90;
    players[1]->_squadStatus = FirstString;
    EXPECT_THAT(DressingRoom::Influential(players), ElementsAre(players[1]));

    players[2]->_behaviour = 39;
    players[3]->_behaviour = 40;
    players[3]->_morale = 36;
    players[4]->_morale = 35;
    EXPECT_THAT(DressingRoom::Concerns(players), ElementsAre(players[4], players[2]));
}

TEST_F(SquadOverview, RankingsCopeWithNoMatchesAndStandoutsHaveToEarnIt)
{
    using namespace PlayerRankings;
    players[5]->_seasonStats = {._matchesPlayed = 4, ._leagueGoals = 2, ._fouls = 30};
    players[6]->_seasonStats = {._leagueGoals = 2};
    players[7]->_seasonStats = {._matchesPlayed = 5};
    players[1]->_seasonStats._fouls = 3;
    const std::vector<Player*> perGame = OfLeague(Country::England, 1, StatType::GoalsPerGame);
    ASSERT_EQ(perGame.size(), 20u);
    EXPECT_THAT(std::vector(perGame.begin(), perGame.begin() + 3), ElementsAre(players[6], players[5], players[7]));
    const std::vector<Player*> keepers = OfLeague(Country::England, 1, StatType::CleanSheets);
    ASSERT_EQ(keepers.size(), 4u);
    EXPECT_EQ(keepers.front(), players[1]);

    club._leagueInfo.played = 4;
    players[8]->_matchRating = {700, 700, 700};
    EXPECT_EQ(Standouts(club).topScorer, players[5]);
    EXPECT_EQ(Standouts(club).mostAppearances, nullptr);
    EXPECT_EQ(Standouts(club).topPerformer, nullptr);
    players[8]->_matchRating = {710, 710, 710};
    EXPECT_EQ(Standouts(club).topPerformer, players[8]);
}

TEST_F(SquadOverview, ANationalSquadLeavesOutYoungstersFarBelowItsMean)
{
    int id = 1;
    const auto callUp = [&](PlayingPosition position, float rating, int age) {
        Player& player = AddPlayer(++id, &rival, position, rating, age);
        player._onInternationalDuty = true;
        return &player;
    };
    Player *striker = callUp(CF, 94, 28), *goodEnough = callUp(CM, 70, 21), *veteran = callUp(CB, 60, 23);
    Player *keeper = callUp(GK, 94, 28), *winger = callUp(LW, 93, 28);
    callUp(CM, 69, 21);
    EXPECT_THAT(PlayerRankings::NationalSquad(Country::England),
                ElementsAre(keeper, veteran, goodEnough, winger, striker));
    EXPECT_TRUE(PlayerRankings::NationalSquad(Country::France).empty());
}
