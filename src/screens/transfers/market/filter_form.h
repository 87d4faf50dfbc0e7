#pragma once

#include "ui/kit/view.h"

struct PlayerFilter;

/// Lets `<player-filter>` edit the filter of the market or of the shortlist, which has to outlive it.
void EditPlayerFilter(View form, PlayerFilter& filter, const std::function<void()>& changed);
