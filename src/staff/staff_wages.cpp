#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

/// Who has no proper wage yet gets what his club usually pays.
void StaffController::InitialiseWages()
{
    for (Staff* member : _allStaff)
        if (member && member->Wage() < Staff::minStaffWage)
            member->SetWage(static_cast<float>(GetDefaultWage(*member, true)));
}

/// A share of the year's wage budget by role, a little more for those who are better than the squad.
int StaffController::GetDefaultWage(Staff& staff, bool forInit) const
{
    const FinanceController& accounts = *_club->_financeController;
    const float forRating = 0.0025f * static_cast<float>(staff.GetRating() - _club->GetClubRating());
    float year;
    if (forInit)
    {
        const float share = accounts._financialHealth < 4 ? standardBudgetMultiplier : poorHealthBudgetMultiplier;
        year = (std::max(forRating, -0.03f) + share) * static_cast<float>(accounts.GetTotalWageBudget());
    }
    else
        year = (forRating + standardBudgetMultiplier) * static_cast<float>(accounts._wageBudget);
    const float week = year / 52 * Staff::GetWageModifier(staff.GetStaffRole(true));
    return std::max(engine::Truncate(week), Staff::minStaffWage);
}

/// What the club offers somebody who shall join it: more for those who are better than the squad.
int StaffController::GetWageOffer(const Staff& staff, StaffType role) const
{
    const int aboveSquad = engine::Truncate(staff.GetRatingForRole(role)) - _club->GetClubRating();
    const float year = (0.003f * std::max(aboveSquad, -4) + 0.08f) * _club->_financeController->_wageBudget;
    return std::max(engine::Truncate(year / 52 * Staff::GetWageModifier(role)), Staff::minStaffWage);
}

/// The director is paid with the staff.
int StaffController::GetTotalStaffWage() const
{
    int total = _club == MyClub() ? User().GetDirectorSalaryAsCash() : _club->_financeController->_directorSalary;
    for (const Staff* member : _allStaff)
        total += member ? member->Wage() : 0;
    return total;
}
