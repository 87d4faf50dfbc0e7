#pragma once

#include "screens/match_day/match_display_panel.h"

/// `<match-events>`: goals, missed penalties, cards and substitutions, the latest first. A new one waits until play has
/// gone on, so that the list gives nothing away, or until the score has told.
class MatchEvents : public MatchDisplayPanel
{
public:
    void PanelBringIn() override;
    void RevealAll();

private:
    void Reveal(std::size_t count);
    void Refresh() override;

    std::size_t _revealed = 0, _lastQueueLength = 0;
};
