#include "match/line_up/meddling.h"

#include "staff/staff_controller.h"
#include "world/records/staff.h"

#include <algorithm>

Meddling::Verdict Meddling::VerdictOf(const Staff* manager, int cost, int costSoFar)
{
    if (cost < 1)
        return Verdict::NoChanges;
    if (!StaffController::IsReal(manager))
        return Verdict::ChangesAcceptable;
    const int total = cost + costSoFar, patience = 15 / std::max<int>(manager->_personality, 1);
    return total < patience       ? Verdict::ChangesAcceptable
           : total < patience + 6 ? Verdict::NotHappy
                                  : Verdict::TooMuchInterference;
}
