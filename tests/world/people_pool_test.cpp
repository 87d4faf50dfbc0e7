#include "engine/storage/files.h"
#include "world/small_world.h"

#include <algorithm>
#include <set>

using enum PlayingPosition;

class PeoplePool : public SmallWorld
{
protected:
    Player& AddRetired(int id, int clubID = -4)
    {
        Player& player = AddPlayer(id, nullptr);
        player._clubID = static_cast<std::int16_t>(clubID);
        return player;
    }
};

TEST_F(PeoplePool, NewPeopleGetIdsThatNobodyHas)
{
    EXPECT_EQ(data->GetNextFreePlayerID(), 500);
    for (const int id : {12, 501, 502})
        AddPlayer(id, nullptr);
    EXPECT_EQ(data->GetNextFreePlayerID(), 503);
    AddPlayer(500, nullptr);
    AddPlayer(504, nullptr);
    EXPECT_EQ(data->GetNextFreePlayerID(), 503);

    EXPECT_EQ(data->GetNextFreeStaffID(), 0);
    AddStaff(-2, nullptr, StaffType::Manager);
    AddStaff(40, nullptr, StaffType::Manager);
    EXPECT_EQ(data->GetNextFreeStaffID(), 41);
}

TEST_F(PeoplePool, ANewcomerTakesTheRecordOfARetiredCountrymanOrAFreshOne)
{
    Player& first = AddRetired(1);
    Player& countryman = AddRetired(2);
    countryman._countryID = Country::Brazil;
    data->PlayerRetired(&first);
    data->PlayerRetired(&countryman);
    data->PlayerRetired(&first); // refused
    EXPECT_EQ(data->GetEmptyPlayer(1, Country::Brazil), &countryman);
    EXPECT_EQ(data->GetEmptyPlayer(1, Country::Brazil), &first);

    Player* fresh = data->GetEmptyPlayer(1, Country::Brazil);
    EXPECT_EQ(fresh->_pID, 500);
    EXPECT_EQ(fresh->_countryID, Country::Brazil);
    EXPECT_FALSE(fresh->GetSurnameOnly().empty());
    EXPECT_EQ(data->FindPlayer(500), fresh);

    data->DropWorld();
    EXPECT_EQ(data->GetEmptyPlayer(-1, Country::Count)->_countryID, Country::England);
}

TEST_F(PeoplePool, OnlyRetiredRecordsAreThrownAway)
{
    constexpr int kRetired = 3000, kScholars = 20;
    for (int i = 0; i < kRetired; ++i)
        AddRetired(1000 + i, -(i % 5));
    for (int i = 0; i < kScholars; ++i)
        AddRetired(1 + i, i % 2 ? Player::kFirstYearScholar : Player::kSecondYearScholar);
    data->TrimSparePlayers();
    EXPECT_EQ(data->Players.size(), 2500u + kScholars);
    for (int i = 0; i < kScholars; ++i)
        EXPECT_TRUE(data->FindPlayer(1 + i));
    data->TrimSparePlayers();
    EXPECT_EQ(data->Players.size(), 2500u + kScholars);
}

TEST_F(PeoplePool, NewPlayersFillTheGapsOfTheWorld)
{
    std::array<float, 14> shares;
    shares.fill(1);
    shares[static_cast<int>(GK)] = shares[static_cast<int>(CF)] = 0;
    int wonderBoys = 0;
    for (int i = 0; i < 1000; ++i)
    {
        Player player;
        data->GenerateAsNewPlayer(&player, shares, 1);
        EXPECT_TRUE(player._position == GK || player.GetRole() == PlayerRole::Forward);
        wonderBoys += player.GetPotential() > 85;
    }
    EXPECT_NEAR(wonderBoys, 85, 60);
}

TEST_F(PeoplePool, TheGenerationsChangeOnceAYear)
{
    // 22,550 players, too many of them goalkeepers without a club; some have just retired.
    Club& club = AddClub(1);
    club._clubRating = 70;
    GiveUser(club, UserRole::Manager);
    int id = 499;
    for (int i = 0; i < 22'550; ++i)
        AddPlayer(++id, nullptr, static_cast<PlayingPosition>(i % 14), 60, 20 + i % 15);
    Player& great = AddRetired(++id);
    great._overall = 88;
    Player& retired = AddRetired(++id);
    Player& longGone = AddRetired(++id, -1);
    Player& unplaceable = AddRetired(30'001);
    const std::size_t before = data->Players.size();

    data->StaffAndPlayerRecycling();
    EXPECT_EQ(data->FindPlayer(unplaceable._pID), nullptr);
    // 100 newcomers; the retired were the first to lend their records.
    EXPECT_EQ(data->Players.size(), before - 1 + 100 - 3);
    for (const Player* reborn : {&great, &retired, &longGone})
    {
        EXPECT_EQ(reborn->_clubID, Club::FREE_AGENT);
        EXPECT_LT(reborn->GetAge(), 31);
    }
    std::set<int> ids;
    for (const Player* player : data->Players)
        EXPECT_TRUE(ids.insert(player->_pID).second);
}

TEST_F(PeoplePool, FreeAgentsGiveUpWhereThereAreTooMany)
{
    GiveUser(AddClub(1), UserRole::Manager);
    for (int i = 0; i < 3000; ++i)
        AddPlayer(500 + i, nullptr, GK, 60, i % 3 ? 25 : 36);
    data->TrimFreeAgentPlayersInOverwhelmedRoles(true);
    const auto left = std::ranges::count_if(data->Players, [](Player* player) { return player->_clubID > 0; });
    EXPECT_EQ(left, 3000 - 135); // (3,000 / 24,000 - 0.08) of 3,000
    EXPECT_TRUE(std::ranges::all_of(data->EmptyPlayers, [](Player* player) { return player->GetAge() == 36; }));
}
