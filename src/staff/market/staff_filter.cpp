/*
 * Decides who appears in the staff market's list. GetAvailableStaff walks through the shared staff
 * list and keeps whoever gets through Passes, where one failed test is enough to drop him; a
 * neutral setting, such as the role Max, lets its test pass. The test of interest needs a role to
 * ask about, and when the filter names none, UsualRoleOf supplies it.
 */
#include "staff/market/staff_filter.h"

#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
bool SuitsRole(const Staff& person, const StaffFilter& filter)
{
    if (filter._staffRole == StaffType::Max)
        return true;
    if (filter.suitability == StaffFilter::HisMainRole || filter.suitability == StaffFilter::MainOrBackupRole)
        return person.IsDesiredRole(filter._staffRole, filter.suitability == StaffFilter::MainOrBackupRole);
    // Reached for AnyOfHisRoles and, as suitability is a plain int, for other numbers too.
    return std::ranges::count(person.GetPotentialRolesForStaff(), filter._staffRole) > 0;
}

/// Who earns nothing passes any range of wages.
bool SuitsContract(const Staff& person, const StaffFilter& filter)
{
    const auto status = person.GetClub() ? StaffFilter::Contract::Undercontract : StaffFilter::Contract::FreeAgent;
    return (filter.contractStatus == StaffFilter::Contract::All || filter.contractStatus == status) &&
           (!person.Wage() || (person.Wage() >= filter._minWage && person.Wage() <= filter._maxWage));
}

bool SuitsRating(const Staff& person, const StaffFilter& filter)
{
    // The full range skips the comparison. Narrower limits are inclusive but meet the exact
    // rating, so 80.4 fails a maximum of 80.
    if (filter._minRating <= 0 && filter._maxRating >= 100)
        return true;
    const float rating =
        filter._staffRole == StaffType::Max ? person.GetRating() : person.GetRatingForRole(filter._staffRole);
    return rating >= filter._minRating && rating <= filter._maxRating;
}

bool SuitsInterest(const Staff& person, const StaffFilter& filter)
{
    using enum Staff::ClubApproachResponse;
    // NotInterested switches this test off, so the keen ones stay in as well; it doesn't pick out
    // people who refuse.
    if (filter._interested == InterestedFilterStatus::NotInterested || !MyClub())
        return true;
    const StaffType role = filter._staffRole == StaffType::Max ? StaffFilter::UsualRoleOf(person) : filter._staffRole;
    const auto answer = person.GetApproachResponseForRole(MyClub(), role);
    return answer == Interested || (answer == Persuadable && filter._interested == InterestedFilterStatus::Persuadable);
}

bool Passes(const Staff& person, const StaffFilter& filter)
{
    // The check for a user's club comes first because null equals null: without it, a game with no
    // such club would drop everybody who has no club himself.
    return (!MyClub() || person.GetClub() != MyClub()) && person._name.find(filter._name) != std::string::npos &&
           (filter._playStyle == PlayStyle::max || filter._playStyle == person.GetPreferredPlaystyle()) &&
           SuitsContract(person, filter) && SuitsRole(person, filter) && SuitsRating(person, filter) &&
           SuitsInterest(person, filter);
}
}

/// The post that he has applied for, or else his own. Where the user runs the side himself, a manager is asked about
/// the best of his other posts: mostly whether he would assist him.
StaffType StaffFilter::UsualRoleOf(const Staff& person)
{
    // The first role in this list with an application wins, before his present position is looked
    // at.
    for (const StaffType role : person.GetPotentialRolesForStaff())
        if (StaffTransferMarket::HasApplied(person, role))
            return role;
    if (StaffController::IsSupportRole(person._position))
        return person._position;
    const StaffType own = person.GetStaffRole(true);
    if (own != StaffType::Manager || HasHiredManager())
        return own;
    StaffType best, second;
    person.GetDesiredRoles(best, second);
    return best == StaffType::Manager ? second : best;
}

/// Support staff come into the world only when the user looks for them.
std::vector<Staff*> StaffTransferMarket::GetAvailableStaff(const StaffFilter* filter)
{
    constexpr int kSupportApplicants = 6;
    // This has to run before the copy below, so that people who come into the world through it can
    // already be in the same list.
    if (filter && MyClub() && StaffController::IsSupportRole(filter->_staffRole))
        MyClub()->_staffController->GenerateApplicantsForSupportStaffRole(filter->_staffRole, false,
                                                                          kSupportApplicants);
    std::vector<Staff*> people;
    std::ranges::copy_if(DataManager::Instance()->Staffs, std::back_inserter(people), [filter](const Staff* person) {
        return person->_clubID > 0 && (!filter || Passes(*person, *filter));
    });
    return people;
}
