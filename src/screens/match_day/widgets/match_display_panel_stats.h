#pragma once

#include "screens/match_day/match_display_panel.h"

/// `<match-stats>`: the figures of both sides, those that say most first.
class MatchDisplayPanel_Stats : public MatchDisplayPanel
{
public:
    void UpdateStats();

private:
    void Refresh() override { UpdateStats(); }
};
