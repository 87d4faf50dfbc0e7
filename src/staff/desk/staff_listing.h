#pragma once

#include "staff/market/staff_filter.h"

class Staff;

/// The user's look at the staff market: whom his filter lets through, or who has the name that he asked for.
class StaffListing
{
public:
    StaffFilter _filter;
    std::vector<Staff*> _validTargets;
    std::string searchString; // empty unless he looks for a name

    /// A manager or coach leaves the business side to others.
    static std::vector<StaffType> SearchableRoles();

    void RefineSearch();
    /// Everybody who would at least listen to an offer of this role.
    void SearchForRole(StaffType role);
    /// Among his own staff too, in any case of the letters.
    void SearchForName(const std::string& search);
    /// The list stays as it was found, without those who have been hired or have retired since.
    void RefreshStaff();
    void Clear();

private:
    void Sort(bool bestFirst);

    bool _hasSearched = false;
};
