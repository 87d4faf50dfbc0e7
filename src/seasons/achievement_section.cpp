#include "goals/achievement_manager.h"
#include "seasons/report_section.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
class AchievementSection : public ReportSection
{
    void AddToTop(Json& report) override
    {
        report["user"]["achievements"] =
            std::ranges::count_if(User().achievementProgress, &RUDAchievement::IsCompleted);
    }
};

const InReport<AchievementSection> kAchievementSection("user's achievements");
}
