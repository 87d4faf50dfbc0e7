#pragma once

#include <functional>

class Club;
class FinanceController;
class Staff;

/// What the user says to his hired manager, in a dialogue or from the manager's card. The answers are queued.
class ManagerTalks
{
public:
    /// Each moves his morale only once a season.
    static void DoPraisePerformance(Staff& manager);
    static void DoDemandImprovement(Staff& manager);

    static void AskForUsersStyle(Staff& manager);
    /// One who would rather play otherwise offers to change, unless he must be in control of everything.
    static void AnswerOnStyle(Staff& manager, int delay);

    /// The club's place in its league by what may be spent on wages; 0 without a league.
    static int PlaceByWages(const Club& club, const std::function<int(const FinanceController&)>& budgetOf);
};
