#pragma once

#include "engine/core/date.h"

/// The last day of the month that was agreed, or 31 May for a whole season.
engine::Date LastDayOfLoan(int expiryMonth);
/// From that day on, to the nearest month.
int MonthsOfLoan(engine::Date begins, int expiryMonth);
