#pragma once

#include "ui/kit/view.h"

class Staff;

/// The parts of the staff card that only some roles have.
namespace StaffCardExtras
{
/// His attributes, how he likes to play, and his career as a manager.
void ShowAbilities(View card, const Staff& person);
/// What he has to say and what he is working on, if he works for the user.
void ShowWork(View card, Staff& person, bool isOwn);
}
