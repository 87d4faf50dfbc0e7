#include "engine/text/terms.h"
#include "goals/targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/planning/squad_advice.h"
#include "squad/spoken_name.h"
#include "squad/team_world.h"
#include "transfers/transfer_market.h"

#include <gmock/gmock.h>

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
class SquadPlanning : public TeamWorld
{
protected:
    /// Exactly an eleven and its cover, at a club with money.
    Club& AddSettledTeam(int id)
    {
        Club& club = AddTeam(id, {{GK, 2}, {RB, 2}, {CB, 4}, {LB, 2}, {RM, 2}, {CM, 3}, {LM, 2}, {CF, 3}});
        for (Player* player : club._squadController->_allPlayers)
            player->_behaviour = player->_personality = 70;
        MakeSpecialists(club);
        ManagerOf(club)._personality = 3;
        club._financeController->_financialHealth = 3;
        club._financeController->_wageBudget = 50'000'000;
        club._financeController->_transferBudget = 9'000'000;
        return club;
    }
    Player& AddExtra(Club& club, float rating, int age)
    {
        Player& player = AddPlayer(++_lastExtra, &club, CB, rating, age);
        player._behaviour = 70;
        MakeSpecialists(club);
        return player;
    }
    static void Remove(Club& club, std::initializer_list<PlayingPosition> positions)
    {
        for (const PlayingPosition position : positions)
            club._squadController->RemovePlayer(&PlayerOf(club, position));
    }
    static const PlayerSearchRequest* Plan(Club& club, Date day)
    {
        DateManager::SetDate(day);
        TransferMarket::RemoveSearchRequest(club._squadController->_activeSearch);
        club._squadController->TransferWindowUpdate(WindowState::During);
        return club._squadController->_activeSearch.get();
    }

    const Date kMidJuly{2026, 7, 15};

private:
    int _lastExtra = 0;
};
}

TEST_F(SquadPlanning, AClubAsksForWhatItLacksMost)
{
    using enum TransferPrio;
    const struct
    {
        std::vector<PlayingPosition> gone;
        TransferPrio priority;
        PlayingPosition position, backup;
    } cases[] = {
        {{LB}, Reserve, LB, LB},         {{LB, LB}, FirstString, LB, LB},
        {{CM, GK}, Reserve, GK, CM},     {{CF, CF, RM, RM}, FirstString, RM, CF},
        {{CF, CF, CF}, Reserve, CF, CF},
    };
    int id = 0;
    for (const auto& test : cases)
    {
        Club& club = AddSettledTeam(++id);
        for (const PlayingPosition position : test.gone)
            Remove(club, {position});
        const PlayerSearchRequest* search = Plan(club, kMidJuly);
        ASSERT_TRUE(search) << id;
        EXPECT_EQ(std::tuple(search->_requestPriority, search->_position, search->_backupPosition),
                  std::tuple(test.priority, test.position, test.backup))
            << id;
        EXPECT_EQ(search->_maxPrice, 9'000'000);

        club._squadController->TransferWindowUpdate(WindowState::During);
        EXPECT_EQ(TransferMarket::GetSearchRequestsForClub(&club).size(), 1u) << "one search at a time";
        EXPECT_EQ(club._squadController->GenerateYouthToFillSearchRequests(), 1);
        EXPECT_EQ(club._squadController->_allPlayers.back()->GetAge(), 17);
        EXPECT_EQ(TransferMarket::GetSearchRequestsForClub(&club).size(), 1u) << "a boy doesn't end it";
        club._squadController->PositionFilled(test.position);
        EXPECT_THAT(TransferMarket::GetSearchRequestsForClub(&club), IsEmpty());
    }
}

TEST_F(SquadPlanning, AWeakRegularIsAGapAtFirstAndAnUpgradeLater)
{
    Club& club = AddSettledTeam(1);
    PlayerOf(club, LB)._overall = 60;
    PlayerOf(club, LB, 1)._overall = 59;
    EXPECT_EQ(Plan(club, Date(2026, 7, 5))->_requestPriority, TransferPrio::FirstString);
    EXPECT_EQ(club._squadController->_activeSearch->_minRating, club.GetClubRating() - 3);

    const PlayerSearchRequest* later = Plan(club, Date(2026, 7, 10));
    ASSERT_TRUE(later);
    EXPECT_EQ(later->_requestPriority, TransferPrio::FirstStringUpgrade);
    EXPECT_EQ(later->_position, LB);
    EXPECT_GT(later->_minRating, 60);

    PlayerOf(club, CF).SetWage(1'000'000);
    club._financeController->_transferBudget = 90'000'000;
    EXPECT_FALSE(Plan(club, Date(2027, 1, 24))) << "no wages, no upgrade";
    EXPECT_TRUE(Plan(club, Date(2027, 1, 25))) << "at the last moment transfer money pays them";
    EXPECT_LT(club._financeController->_transferBudget, 90'000'000);
}

TEST_F(SquadPlanning, TheWeakAndTheTooManyAreListed)
{
    Club& club = AddSettledTeam(1);
    Player &weak = AddExtra(club, 55, 28), &decent = AddExtra(club, 66.5f, 28), &locked = AddExtra(club, 55, 28);
    locked.BlockTransfers();
    PlayerOf(club, GK).TransferListPlayer(1'000);
    Plan(club, kMidJuly);
    const auto listed = [&] { return Those(club._squadController->_allPlayers, &Player::IsTransferListed); };
    EXPECT_THAT(listed(), ElementsAre(&weak));
    EXPECT_EQ(decent._squadStatus, Surplus);

    for (int i = 0; i < 14; ++i)
        AddExtra(club, 50, 19);
    const auto listedProspects = [&] {
        Plan(club, kMidJuly);
        return std::ranges::count(listed(), Prospects, &Player::_squadStatus);
    };
    EXPECT_EQ(listedProspects(), 10) << "four stay";
    EXPECT_TRUE(decent.IsTransferListed()) << "the squad was still too large";
    AddStaff(9, &club, StaffType::U23Manager);
    EXPECT_EQ(listedProspects(), 0) << "an under-23 side has room for them";
    EXPECT_FALSE(decent.IsTransferListed());
}

TEST_F(SquadPlanning, TheUsersClubListsPlayersOnlyAsFarAsHeLetsIt)
{
    Club& club = AddSettledTeam(1);
    Player& weak = AddExtra(club, 55, 28);
    const struct
    {
        const char* why;
        Date day;
        UserRole role;
        bool handlesListings, isListed;
        int variant; // of the dialogue, -1 for none
    } cases[] = {
        {"not before the window's last days", {2026, 8, 26}, UserRole::Director, false, false, -1},
        {"in July he is only advised", {2026, 7, 27}, UserRole::Director, false, false, 1},
        {"he sees to it himself", {2026, 8, 27}, UserRole::Chairman, true, false, 1},
        {"he leaves it to the manager", {2026, 8, 27}, UserRole::Director, false, true, 0},
        {"a head coach is told, on any day", {2026, 7, 15}, UserRole::Coach, true, true, 0},
    };
    for (const auto& test : cases)
    {
        SCOPED_TRACE(test.why);
        GiveUser(club, test.role);
        user->handleTransferListings = test.handlesListings;
        weak.ResetPlayerTransferState();
        weak.ClearValue();
        TickerTapeList::ClearAllMessages();
        Plan(club, test.day);
        EXPECT_EQ(weak.IsTransferListed(), test.isListed);
        EXPECT_GT(weak._listedValue, 0) << "every club in the world would bid for him";
        ASSERT_EQ(TickerTapeList::tickerMessages.size(), test.variant >= 0);
        for (const TickerTapeEntry& said : TickerTapeList::tickerMessages)
        {
            EXPECT_EQ(std::pair(said.param1, said.param2), std::pair(int{weak._pID}, test.variant));
            EXPECT_EQ(said.clubID == 1, test.role == UserRole::Coach);
        }
    }

    Player& other = AddExtra(club, 55, 28);
    GiveUser(club, UserRole::Director);
    weak.ResetPlayerTransferState();
    user->handleTransferListings = true;
    for (const Date day : {Date(2026, 7, 29), Date(2026, 12, 31)})
    {
        TickerTapeList::ClearAllMessages();
        Plan(club, day);
        ASSERT_EQ(TickerTapeList::tickerMessages.size(), 1) << "he names both at once";
        for (const TickerTapeEntry& said : TickerTapeList::tickerMessages)
            EXPECT_THAT(TickerTapeEntry::GetMessage(said).value_or(""),
                        AllOf(HasSubstr(SpokenName(weak)), HasSubstr(SpokenName(other))));
    }
    club._squadController->RemovePlayer(&other);

    // Too many players, and prospects among them: still his business.
    constexpr int kHisPrice = 2'500'000;
    for (int i = 0; i < 14; ++i)
        AddExtra(club, 50, 19);
    const auto countListed = [&](UserRole role, bool handlesListings) {
        GiveUser(club, role);
        user->handleTransferListings = handlesListings;
        for (Player* player : club._squadController->_allPlayers)
            player->ResetPlayerTransferState();
        weak.TransferListPlayer(kHisPrice);
        Plan(club, Date(2026, 8, 27));
        return std::ranges::count_if(club._squadController->_allPlayers, &Player::IsTransferListed);
    };
    EXPECT_EQ(countListed(UserRole::Chairman, true), 1);
    EXPECT_EQ(weak._listedValue, kHisPrice);
    EXPECT_GT(countListed(UserRole::Chairman, false), 5);
    for (int i = 0; i < 14; ++i)
        club._squadController->RemovePlayer(club._squadController->_allPlayers.back());

    constexpr int kFortune = 500'000'000;
    GiveUser(club, UserRole::Director);
    user->handleTransferListings = false;
    Player &ending = AddExtra(club, 50, 28), &second = AddExtra(club, 50, 28);
    Remove(club, {CF, CM, LB});
    for (Player* player : {&ending, &second})
    {
        player->_squadStatus = Surplus;
        player->SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
    }
    for (const int budget : {-kFortune, kFortune})
    {
        club._financeController->_transferBudget = budget;
        TickerTapeList::ClearAllMessages();
        club.TransferWindowOpenCheckSquad();
        EXPECT_TRUE(ending.IsTransferListed());
        EXPECT_FALSE(second.IsTransferListed()) << "nineteen have to stay";
        EXPECT_EQ(TickerTapeList::tickerMessages.size(), budget > 0) << "he asks for no pay-off that would be refused";
    }

    ending.ResetPlayerTransferState();
    ending.SetRetiring();
    club.TransferWindowOpenCheckSquad();
    EXPECT_FALSE(ending.IsTransferListed()) << "nobody pays for a man who is about to stop";
    EXPECT_TRUE(second.IsTransferListed());
}

TEST_F(SquadPlanning, WhomACoachHasListedStaysOnTheList)
{
    Club& club = AddSettledTeam(1);
    Player& boy = AddExtra(club, 60, 19);
    for (const UserRole role : {UserRole::Coach, UserRole::Director})
    {
        GiveUser(club, role);
        boy.TransferListPlayer(1'000);
        Plan(club, role == UserRole::Coach ? kMidJuly : Date(2026, 8, 27));
        EXPECT_EQ(boy.IsTransferListed(), role == UserRole::Coach);
    }
}

TEST_F(SquadPlanning, TheManagerKnowsWhereHisSquadIsThin)
{
    using enum SquadAdvice::AdvicePriority;
    using enum SquadAdvice::ManagerAdvice;
    Club& club = AddSettledTeam(1);
    EXPECT_THAT(SquadAdvice(club)._priorities, IsEmpty());
    const std::string content = SquadAdvice(club).managersThoughts1;

    Player &boy = AddExtra(club, 50, 20), &spare = AddExtra(club, 50, 21), &ending = AddExtra(club, 50, 30);
    ending.SetContract(Date(2025, 7, 1), DateManager::gameDate.AddDays(200));
    Remove(club, {GK, LB, LB});
    const SquadAdvice advice(club);
    EXPECT_THAT(advice._priorities, ElementsAre(FirstStringHoles, ReserveHoles));
    EXPECT_THAT(advice._rolesNeedFilling, ElementsAre(LB, GK));
    EXPECT_THAT(std::span(advice.reserveVacancies).first(2), ElementsAre(GK, LB));
    EXPECT_NE(advice.managersThoughts1, content);
    std::vector<std::pair<Player*, SquadAdvice::ManagerAdvice>> rest;
    for (const SquadAdvice::Card& card : advice._surplus)
        rest.emplace_back(card._player, card._advice);
    EXPECT_THAT(rest, ElementsAre(std::pair(&boy, OneToWatch), std::pair(&spare, Sell), std::pair(&ending, Release)));
    Player& allRounder = AddPlayer(99, &club, CB, 60);
    allRounder.m_goalkeeping = 0;
    const SquadAdvice patched(club);
    EXPECT_THAT(patched._wantedPlayers, testing::Contains(&allRounder));
    EXPECT_THAT(patched._priorities, ElementsAre(ReserveHoles, FirstStringUpgrades)) << "he fills the gap, poorly";

    club._squadController->_allPlayers.clear();
    const std::vector<PlayingPosition> targets = SquadAdvice(club).GetTransferTargets();
    ASSERT_EQ(targets.size(), 6u);
    EXPECT_EQ(targets.front(), GK);
}

TEST_F(SquadPlanning, OnlyTheSecondFormationWantsMenForPlacesThatOthersCover)
{
    using enum SquadAdvice::ManagerAdvice;
    Club& club = AddTeam(1, {{GK, 2}, {LB, 1}, {CB, 4}, {RB, 2}, {CDM, 2}, {CAM, 3}, {LW, 2}, {RW, 2}, {CF, 2}});
    MakeSpecialists(club);
    Player& helpsOutAtLeftBack = AddPlayer(99, &club, CM, 60);
    helpsOutAtLeftBack.m_goalkeeping = 0;
    Player& secondWinger = PlayerOf(club, LW, 1);
    secondWinger._overall = 65;
    Staff& manager = ManagerOf(club);
    manager._preferredFormation = FormationID::Preset_433;
    manager._mentality = Mentality::Attacking;
    manager._tactic = DefensiveTactic::HighPressing;
    ASSERT_EQ(manager.GetSecondaryFormation(), FormationID::Preset_3421) << "it has two men in front of the defence";

    const SquadAdvice advice(club), inAnotherFormation(club, FormationID::Preset_442);
    EXPECT_THAT(advice._priorities, testing::Not(testing::Contains(SquadAdvice::AdvicePriority::ReserveHoles)));
    EXPECT_THAT(advice.reserveVacancies, testing::UnorderedElementsAre(CB, CDM, LM, RM));
    const auto left = std::ranges::find(inAnotherFormation._surplus, &secondWinger, &SquadAdvice::Card::_player);
    ASSERT_NE(left, inAnotherFormation._surplus.end());
    EXPECT_EQ(left->_advice, None);
}

TEST_F(SquadPlanning, ScoutAndAgentNameOutsidersForTheGaps)
{
    Club& club = AddSettledTeam(1);
    GiveUser(club, UserRole::Manager);
    user->SetReputation(RUDUser::maxReputation); // everybody would come
    Remove(club, {LB, LB});
    const auto rating = static_cast<float>(club.GetClubRating());
    std::vector<int> suitable;
    for (int id = 100; id < 110; ++id)
    {
        AddPlayer(id, nullptr, LB, rating - 1, 27)._personality = 45;
        suitable.push_back(id);
    }
    AddPlayer(200, nullptr, LB, rating - 10, 27)._personality = 45;
    AddPlayer(201, nullptr, GK, rating, 27)._personality = 45;
    AddPlayer(202, nullptr, LB, rating, 18).SetAsUserYouth(2);
    AddPlayer(203, nullptr, LB, rating, 27).Retire();

    Staff& scout = AddStaff(9, &club, StaffType::HeadScout);
    for (const auto& [aboveClub, names] : {std::pair(-10.0f, 4u), {3.0f, 8u}})
    {
        scout._attribute1 = scout._attribute2 = scout._attribute3 = scout._attribute4 = scout._attribute5 =
            rating + aboveClub;
        club.TransferWindowOpenCheckManagersThoughts();
        EXPECT_EQ(TransferMarket::GetShortlistedPlayerIDs().size(), names);
        EXPECT_THAT(TransferMarket::GetShortlistedPlayerIDs(), testing::IsSubsetOf(suitable));
        TransferMarket::ClearShortlistedPlayers();
    }

    user->currentAgent = 1;
    club.CheckAgentRecommendations(Date(2026, 12, 31));
    EXPECT_THAT(TransferMarket::GetShortlistedPlayerIDs(), IsEmpty()) << "free agents are June's business";
    club.CheckAgentRecommendations(Date(2026, 6, 30));
    EXPECT_EQ(TransferMarket::GetShortlistedPlayerIDs().size(), 8u);
    EXPECT_THAT(TransferMarket::GetShortlistedPlayerIDs(), testing::IsSubsetOf(suitable));
}
