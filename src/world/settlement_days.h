#pragma once

#include "engine/core/date.h"

#include <algorithm>

/// The Fridays, on which clubs settle their accounts, from one day up to another that doesn't count itself.
inline int CountSettlementDays(engine::Date from, engine::Date until)
{
    constexpr int kFriday = 5;
    const engine::Date first = from.AddDays((kFriday - from.Weekday() + 7) % 7);
    return std::max((until - first + 6) / 7, 0);
}
