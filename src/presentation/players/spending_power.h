#pragma once

#include "ui/kit/view.h"

/// `<facts>` or `<stats>`: what the user may spend on fees and on wages, the same figures that decide his negotiations.
void ShowSpendingPower(View facts, bool onStaff = false);
