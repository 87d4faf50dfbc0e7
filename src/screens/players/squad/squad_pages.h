#pragma once

#include "screens/players/squad/squad_list_panel.h"

/// The squad as cards, role by role.
class SquadDisplay_Panel : public SquadPage
{
    void Fill(View screen, Club& club, const SquadList_Panel& list) override;
};

/// The mood of the dressing room, who sets it, and the players role by role or by their contracts.
class SquadInfoPanel : public SquadPage
{
public:
    using SquadPage::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void Fill(View screen, Club& club, const SquadList_Panel& list) override;
    void UpdatePlayers(std::vector<Player*> players);
};

/// How the team has played this season, and who has stood out.
class TeamStatsPanel : public SquadPage
{
    void Fill(View screen, Club& club, const SquadList_Panel& list) override;
};
