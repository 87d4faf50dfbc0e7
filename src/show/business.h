#pragma once

#include "show/cue.h"

namespace Show
{
inline Cue<void()> PendingSponsorshipOffers;
inline Cue<void()> Board, CommercialOverview, Budgets, RaiseFinance, FanbaseHomepage;
inline Cue<void()> Finances, Facilities;
/// Through the loading screen to the view of the ground.
inline Cue<void()> Stadium;
}
