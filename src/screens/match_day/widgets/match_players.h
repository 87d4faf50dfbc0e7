#pragma once

#include "screens/match_day/match_display_panel.h"

/// `<match-player>`, a line, and `<match-player-card>`: how somebody is doing in today's match.
class MatchPlayerDisplay : public engine::Component
{
public:
    static constexpr float showMoraleTime = 2;

    /// None shows nothing.
    void SetPlayer(Player* player);
    void UpdateDisplay();
    /// A card shows itself with a face that is glad above 7 and glum up to 5, and hides two seconds later.
    void ShowMoraleChange(float moraleBoost);

private:
    Player* _player = nullptr;
    engine::RoutineHandle _reaction;
};

/// `<match-ratings>`: the two elevens as they stand on the pitch.
class MatchDisplayPanel_Player : public MatchDisplayPanel
{
    void Refresh() override;
};

/// `<match-line-ups>`: everybody who has played, a card for each side. A row opens his profile.
class MatchLineUps : public MatchDisplayPanel
{
public:
    void PanelBringIn() override;
};
