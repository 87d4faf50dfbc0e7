#pragma once

#include "ui/kit/view.h"

/// What the board and the fans think of the user, in whole points as he sees them.
struct UserStanding
{
    static UserStanding Now();
    /// Fills an <answer-effect> with whoever has changed his mind since then, and tells whether anybody has.
    bool ShowChanges(View effect) const;
    /// Fills a <match-confidence>.
    static void ShowTrust(View row, int now, int change);

    int board = 0, fans = 0;
};
