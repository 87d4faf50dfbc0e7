#pragma once

#include "engine/core/date.h"
#include "world/of_career.h"

#include <map>
#include <tuple>
#include <utility>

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

    /// What is shown now holds for the day, though the club may go down for him: the lowest division couldn't pay its
    /// squad.
    static void PromiseAnyClub(Club& club);
    /// False when the club has promised nothing today.
    static bool KeepPromise(Club& club);

private:
    using Budgets = std::tuple<float, float, int, int, int, int, int>;

    FinanceController& _accounts;
    Budgets _real;
    static inline auto& promises = OfCareer<std::map<std::pair<const Club*, engine::Date>, Budgets>>();
};
