#include "world/small_world.h"

using WorldLists = SmallWorld;

TEST_F(WorldLists, FindPeopleAndClubsByIdUntilTheyLeaveTheWorld)
{
    Club& club = AddClub(7);
    Player& player = AddPlayer(900, &club);
    AddStaff(50, &club, StaffType::Manager);

    EXPECT_EQ(data->FindClub(7), &club);
    EXPECT_EQ(data->FindPlayer(900), &player);
    EXPECT_EQ(data->FindStaff(51), nullptr);
    EXPECT_EQ(&User(), user);

    data->RemovePlayer(player);
    EXPECT_EQ(data->FindPlayer(900), nullptr);
    EXPECT_TRUE(data->Players.empty());
    EXPECT_EQ(player._pID, 900); // whoever still holds him may finish

    data->DropWorld();
    EXPECT_EQ(data->FindClub(7), nullptr);
    EXPECT_THROW(User(), std::logic_error);
}
