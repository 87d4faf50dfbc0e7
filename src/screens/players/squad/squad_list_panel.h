#pragma once

#include "screens/players/squad/player_info_entry.h"
#include "squad/overview/squad_summary.h"
#include "ui/panels/refreshing_panel.h"

/// The players of any club, with the squad in figures beside them.
class SquadList_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

    /// None stands for the user's.
    void SetClub(Club* showDetailsForClub);
    void SetColumns(PlayerInfoEntry::ToggleState columns);
    Club* GetClub() const;
    SquadList GetPart() const { return squadList; }
    std::vector<Player*> GetPlayerList() const;

private:
    void PopulateList();
    void ShowColumns();

    Club* showClub = nullptr;
    SquadList squadList = SquadList::All;
    PlayerInfoEntry::ToggleState currentToggleState = PlayerInfoEntry::ToggleState::stats;
};

/// A page about the club that the squad list shows.
class SquadPage : public RefreshingPanel
{
public:
    void RefreshPanel() override;

protected:
    virtual void Fill(View screen, Club& club, const SquadList_Panel& list) = 0;
};

/// All the figures of the squad, and the ways to its other pages.
class SquadOverviewPanel : public SquadPage
{
public:
    void Bind(engine::Binder& layout) override;

private:
    void Fill(View screen, Club& club, const SquadList_Panel& list) override;
};

/// The squad in the name editor, where a row renames a player or changes his face.
class SquadListEditor_Panel : public RefreshingPanel
{
public:
    void SetClub(Club* club);
    void RefreshPanel() override;

private:
    Club* showClub = nullptr;
};
