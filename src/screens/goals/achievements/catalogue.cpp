#include "ui/panels/catalogue.h"

#include "engine/core/enum_names.h"
#include "online/cloud_data_manager.h"
#include "screens/goals/achievements/achievement_panel.h"
#include "screens/goals/achievements/leaderboard_panel.h"
#include "show/goals.h"
#include "world/avatar_seed.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
/// While it lives the world's staff stand on every leaderboard, and the user far below them.
class SampleRankings : public OnlineService
{
public:
    SampleRankings()
    {
        Use(this);
        CloudDataManager::internetAvailable = true;
    }
    ~SampleRankings() override
    {
        Use(nullptr);
        CloudDataManager::internetAvailable = false;
    }

    bool IsLoggedIn() const override { return true; }
    void GetLeaderboard(Text, int mostRows, RankingAnswer answer) override
    {
        std::vector<LeaderboardRow> rows;
        for (int place = 0; place < mostRows; ++place)
        {
            const Staff& staff = *DataManager::Instance()->Staffs.at(place);
            rows.push_back({staff._name, fmt::format("{:010}{}", staff._avatarID, staff._name), place, 90 - place});
        }
        answer(rows);
    }
    void GetLeaderboardAroundPlayer(Text, int, RankingAnswer answer) override
    {
        answer(std::vector{LeaderboardRow{CloudDataManager::backendPlayerID, "A.Visitor", 12'344, 3}});
    }
};

void ListAchievements(Catalogue& area)
{
    area.Screen<AchievementPanel>(Layer::Overlay, SceneID::Hub)
        .Before([] {
            for (const char* feat : {"DoTheTreble", "UpgradeYouth", "SeasonUnbeaten"})
                Catalogue::Do("achieve", feat);
        })
        .Variant("claimed")
        .Then("scroll #achievementList 400")
        .Variant("any-club")
        .Before([] { User().playingAnyClubMode = true; });
    area.Answer<AchievementPanel>(Show::Achievements);

    area.Screen<LeaderboardPanel>(Layer::Overlay, SceneID::Hub).Variant("online").SetUp([](LeaderboardPanel& panel) {
        const SampleRankings rankings;
        panel.BringIn();
    });
    area.Answer<LeaderboardPanel>(Show::Leaderboard);

    area.Step("achieve", [](const std::string& name) {
        AchievementManager::SetAchievementProgress(engine::FromName<AchievementManager::Achievement>(name).value(),
                                                   RUDAchievement::completedPercentage, false);
    });
}

const Catalogue::Entry kAchievementScreens("goals/achievements", ListAchievements);
}
