#pragma once

/// The user pays for the course of his next badge in coins and studies for it, or ends his studies with director
/// points. A level without a course, below 2 or above 6, costs and takes nothing.
class CoachingBadge
{
public:
    static int GetBadgeTrainingTimeInDays(int forBadge);
    static int GetBadgeCost(int forBadge);
    static int GetExpediteBadgeCost(int forBadge);

    /// 0 when he holds the highest.
    static int Next();
    static bool IsStudying();
    /// Both are false, and nothing has changed, when he can't pay or there is nothing to pay for.
    static bool StartCourse();
    static bool FinishCourse();
    /// The badge is his without a course; board and job market take note.
    static void Award(int level);
};
