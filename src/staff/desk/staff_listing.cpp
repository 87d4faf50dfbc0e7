/*
 * Builds the list of staff on the market, by filter or by name, and keeps it until the next
 * search. Both searches end in Sort, which marks the list as found; RefreshStaff then prunes it
 * instead of searching again. Whether searchString is empty tells the two kinds apart.
 */
#include "staff/desk/staff_listing.h"

#include "engine/text/bare_letters.h"
#include "engine/text/text_util.h"
#include "staff/desk/own_staff.h"
#include "staff/market/staff_transfer_market.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

std::vector<StaffType> StaffListing::SearchableRoles()
{
    using enum StaffType;
    std::vector<StaffType> roles = {Manager,       AssistantManager1, HeadCoach, AcademyManager,
                                    U23Manager,    Physiotherapist,   HeadScout, SportsScientist,
                                    OverseasScout, YouthScout,        GKCoach};
    if (HasHiredManager())
        roles.push_back(CommercialManager);
    return roles;
}

void StaffListing::RefineSearch()
{
    searchString.clear();
    _validTargets = StaffTransferMarket::GetAvailableStaff(&_filter);
    // A sort order of 0 puts the best first, other values the weakest.
    Sort(_filter.sortOrder == 0);
}

void StaffListing::SearchForRole(StaffType role)
{
    // The two assistants' seats are one job on the market, searched for under the first.
    _filter._staffRole = Staff::IsAssistantRole(role) ? StaffType::AssistantManager1 : role;
    _filter._interested = InterestedFilterStatus::Persuadable;
    RefineSearch();
}

/// Every name has a full stop after its initial, so that alone finds nobody.
void StaffListing::SearchForName(const std::string& search)
{
    searchString = search.empty() || search == "." ? "!" : search;
    _validTargets = StaffTransferMarket::GetAvailableStaff(nullptr);
    std::erase_if(_validTargets, [sought = engine::BareLetters(searchString)](const Staff* person) {
        return engine::BareLetters(person->_name).find(sought) == std::string::npos;
    });
    Sort(true);
}

void StaffListing::RefreshStaff()
{
    if (!_hasSearched)
        RefineSearch();
    std::erase_if(_validTargets, [this](const Staff* person) {
        // His own staff drop out of a filtered list, as when he has just hired one, but stay in a
        // search by name.
        return person->_clubID == Staff::kRetired || (searchString.empty() && OwnStaff::IsOwn(*person));
    });
}

void StaffListing::Clear()
{
    searchString.clear();
    _validTargets.clear();
    _hasSearched = false;
}

void StaffListing::Sort(bool bestFirst)
{
    std::vector<std::pair<int, Staff*>> ranked;
    for (Staff* person : _validTargets)
        ranked.emplace_back(bestFirst ? -person->GetRating() : person->GetRating(), person);
    std::ranges::stable_sort(ranked, {}, &std::pair<int, Staff*>::first);
    std::ranges::transform(ranked, _validTargets.begin(), &std::pair<int, Staff*>::second);
    _hasSearched = true;
}
