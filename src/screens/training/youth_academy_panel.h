#pragma once

#include "ui/panels/refreshing_panel.h"

class Club;
class Player;

/// The scholars of the user's club, who runs their academy, and the step up to the squad.
class YouthAcademyPanel : public RefreshingPanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void RefreshPanel() override;
    void OpenAt(Player* scholar);

private:
    static std::vector<Player*> GetYouthPlayers();
    void ShowAcademy(Club& club);
    void ShowScholar(Player& scholar, Club& club);
    void OnSelectPlayer(Player* player);
    void OnPromote();

    Player* selectedPlayer = nullptr;
};
