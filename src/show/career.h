#pragma once

#include "show/cue.h"

namespace Show
{
inline Cue<void(bool endOfCareer)> MyProfile;
/// After the loss of his job the user finds himself among the vacancies.
inline Cue<void()> JobsAfterDismissal;
}
