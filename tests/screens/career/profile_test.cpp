#include "driven_test.h"
#include "show/career.h"
#include "world/user/rud_user.h"

#include <limits>

using Profile = DrivenTest;

TEST_F(Profile, CountsMoreFeesThanFitIntoTheUsersOwnSum)
{
    Play("career director");
    User().playerPurchases = std::numeric_limits<int>::max();
    User()._currentClubRecords->transfersInValue = 23'000'000'000;
    Show::MyProfile(false);
    Play("wait 1\n tap #tab-button:2\n see \"£23,000,000,000\"\n see \"Fees received\"");
}
