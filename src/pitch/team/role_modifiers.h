#pragma once
// How each kind of player bends his place in the formation to the ball, and which runs he likes to make.

#include "pitch/player/assignments.h"

namespace HVQEngine
{
struct FormPlayer;

struct TRoleFuncs
{
    void (*DefFormationModifier)(HVQPlayer& p);
    void (*AttFormationModifier)(HVQPlayer& p);
    AttSubTask (*AttSubRolePicker)(const HVQPlayer& p);

    /// A goalkeeper counts as a centre-back.
    static const TRoleFuncs& Of(const FormPlayer& slot);
};
}
