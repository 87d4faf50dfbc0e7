#pragma once

#include "ui/kit/view.h"
#include "world/records/football.h"

class Club;
class Staff;

/// `<staff-seat/>`: one post of a club, with whoever holds it or with what it takes to fill it.
class StaffDataCard : public engine::Component
{
public:
    void UpdateDisplayData(Club& club, StaffType role);
};

/// What the screens of the staff show of a person.
namespace StaffViews
{
/// A caretaker has no face.
void ShowFace(View portrait, Staff* person);
/// A caretaker leaves the stage empty.
void ShowFigure(View figure, const Staff* person);
/// Whether he would take this role at the user's club; for Max, the role that he has.
void ShowInterest(View tag, const Staff& person, StaffType role);
}
