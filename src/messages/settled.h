#pragma once

class Player;
class Staff;

/// A step in somebody's career. It settles what has waited for the user until then: the row of each kind of mail and
/// dialogue says which steps end it.
enum class CareerStep {
    Renews = 0,
    Joins = 1,
    Leaves = 2, // for good
    IsLent = 3,
    ReturnsEarly = 4, // before his loan was over
    Retires = 5,
};

/// A set of steps, as the rows keep it.
constexpr unsigned StepBit(CareerStep step) { return 1u << static_cast<int>(step); }
/// Whatever hangs on any step ends with the career.
constexpr bool IsEndedBy(CareerStep step, unsigned steps)
{
    return step == CareerStep::Retires ? steps != 0 : (steps & StepBit(step)) != 0;
}

/// Mails, dialogues, offers and agreements about him that this has settled go without an answer, and nobody minds.
void Settle(Player& player, CareerStep step);
void Settle(Staff& person, CareerStep step);
