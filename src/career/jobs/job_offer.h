#pragma once

#include <tuple>

class Club;
class FinanceController;
enum class InterviewType;

/// In days. A manager's or head coach's name suffers when he changes jobs sooner.
inline constexpr int kShortJob = 120;

/// What a club would pay the user, in coins. What he is shown is what he gets.
struct JobOffer
{
    int monthlyWage = 0, winBonus = 0, hitTargetBonus = 0, signingOnBonus = 0;

    /// At a club of his own choice only its target pays.
    static JobOffer At(Club& club, bool anyClubMode);
};

/// While this lives, the club has the budgets that the job would bring: smaller ones for whoever may choose any club.
class JobBudgets
{
public:
    JobBudgets(Club& club, InterviewType type);
    JobBudgets(const JobBudgets&) = delete;
    ~JobBudgets();

private:
    FinanceController& _accounts;
    std::tuple<float, float, int, int, int, int, int> _real;
};
