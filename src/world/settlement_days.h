#pragma once

#include "engine/core/date.h"
#include "world/calendar_days.h"

#include <algorithm>

/// The Fridays, on which clubs settle their accounts, from one day up to another that doesn't count itself.
inline int CountSettlementDays(engine::Date from, engine::Date until)
{
    const engine::Date first = OnOrAfter(from, Friday);
    return std::max((until - first + 6) / 7, 0);
}
