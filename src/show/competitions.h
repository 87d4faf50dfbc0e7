#pragma once

#include "show/cue.h"

namespace Show
{
inline Cue<void()> Fixtures;
inline Cue<void()> NextMonthsDiary;
}
