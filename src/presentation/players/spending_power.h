#pragma once

#include "ui/kit/view.h"

enum class SpendingOn { Anybody, Player, Staff };

/// `<facts>` or `<stats>`: what the user may spend on fees and on wages, the same figures that decide his negotiations.
/// Where players are bought a chairman also sees his transfer budget.
void ShowSpendingPower(View facts, SpendingOn whom = SpendingOn::Anybody);
