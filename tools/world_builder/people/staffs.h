#pragma once

#include "clubs.h"
#include "world/records/football.h"

/// Gives every club the people it can't do without, and the market a choice of others.
void HireStaff(DataManager& world, const std::vector<ClubPlan>& clubs, NameBook& names);

/// The seats that a club has to fill itself; support staff come when the user takes over.
std::vector<StaffType> SeatsOf(const Club& club);
