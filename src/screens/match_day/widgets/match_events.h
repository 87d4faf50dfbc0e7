#pragma once

#include "screens/match_day/match_display_panel.h"

/// `<match-events>`: goals, missed penalties, cards and substitutions, the latest first.
class MatchEvents : public MatchDisplayPanel
{
    void Refresh() override;
};
