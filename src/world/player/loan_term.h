#pragma once

#include "engine/core/date.h"

class Player;

/// The last day of the month that was agreed, or 31 May for a whole season.
engine::Date LastDayOfLoan(int expiryMonth);
/// From that day on, to the nearest month.
int MonthsOfLoan(engine::Date begins, int expiryMonth);
/// A borrower sends him back, and nobody borrows him.
bool IsHurtTooLongForLoan(const Player& player);
