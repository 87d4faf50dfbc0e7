#pragma once

class Club;

/// The day in June on which staff contracts are settled and the user's staff move to the pay of their new division.
constexpr int kStaffReviewDay = 9;

/// By how much that will change the weekly wages; nothing once it's done.
int StaffPayToComeWithDivision(const Club& club);
