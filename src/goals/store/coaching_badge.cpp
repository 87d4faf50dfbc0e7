#include "goals/store/coaching_badge.h"

#include "career/job_manager.h"
#include "goals/row_of_kind.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
struct Course
{
    int kind = 0; // the badge's level
    int days = 0, coins = 0, pointsToFinish = 0;
};
constexpr Course kCourses[] = {
    {2, 30, 10000, 1}, {3, 90, 12000, 2}, {4, 180, 15000, 3}, {5, 270, 25000, 5}, {6, 360, 40000, 10},
};

Course CourseFor(int badge)
{
    const Course* course = RowOfKind(kCourses, badge);
    return course ? *course : Course();
}
}

int CoachingBadge::GetBadgeTrainingTimeInDays(int forBadge) { return CourseFor(forBadge).days; }
int CoachingBadge::GetBadgeCost(int forBadge) { return CourseFor(forBadge).coins; }
int CoachingBadge::GetExpediteBadgeCost(int forBadge) { return CourseFor(forBadge).pointsToFinish; }

int CoachingBadge::Next() { return CourseFor(std::max<int>(User().currentBadge, 1) + 1).kind; }
bool CoachingBadge::IsStudying() { return User().userMessageData.daysRemainingUntilBadgeUpgrade > 0; }

bool CoachingBadge::StartCourse()
{
    if (Next() == 0 || IsStudying() || !User().SpendCoins(GetBadgeCost(Next())))
        return false;
    User().StartTraining(Next());
    return true;
}

bool CoachingBadge::FinishCourse()
{
    if (!IsStudying() || !User().SpendDP(GetExpediteBadgeCost(Next())))
        return false;
    User().userMessageData.UserTrainingFinished(true);
    return true;
}

void CoachingBadge::Award(int level)
{
    User().UpgradeToLevel(level);
    if (Club* club = MyClub())
    {
        if (!User().playingAnyClubMode)
            TickerTapeList::NewMessage(club, TickerTapePanelType::UpgradeCoachingBadge1, "Decline", "Accept", 1);
        MoraleManager::UpdateBoardConfidenceInYou(20);
    }
    JobManager::ClearJobs();
    JobManager::GenerateVacancies();
}
