#include "online/fake_service.h"

#include <gmock/gmock.h>

static std::string ServerDate()
{
    std::string heard = "nothing";
    CloudDataManager::GetServerDate([&](engine::DateTime now) { heard = now.date.ToText(); },
                                    [&] { heard = "failed"; });
    return heard;
}

TEST(OnlineAccount, IsOfflineAtOnceWithoutANetworkAndAfterAServiceThatDoesNotAnswer)
{
    CloudDataManager::PerformInternetCheck();
    EXPECT_EQ(ServerDate(), "failed");

    FakeService service;
    CloudDataManager::PerformInternetCheck();
    EXPECT_EQ(ServerDate(), "1/2/2030");
    service.ping(OnlineService::Offline());
    EXPECT_EQ(ServerDate(), "failed");
}

TEST(OnlineAccount, ANameAndAFaceComeBackFromTheLeaderboardsAsTheyWereSent)
{
    FakeService service;
    for (const int seed : {7, -7, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()})
    {
        CloudDataManager::UpdateDisplayName("9.Brandt", seed);
        std::pair<int, std::string> read;
        EXPECT_TRUE(
            CloudDataManager::GetPlayerDetailsFromDisplayName(service.displayNames.back(), read.first, read.second));
        EXPECT_EQ(read, std::pair(seed, std::string("9.Brandt")));
    }
    EXPECT_EQ(service.displayNames.front(), "00000000079.Brandt");
}
