#pragma once

#include "ui/panels/refreshing_panel.h"
#include "world/records/competition_id.h"

class Club;

/// A row whose club is renamed right there.
class ClubNameInput : public engine::Component
{
public:
    void SetClub(Club& club);

private:
    engine::Subscription _ended;
};

/// The clubs of a league in the order of its table, each with its name to be changed and the way to all the rest.
class CompetitionDisplayEditor_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void ShowLeague(CompetitionID league);
    void RefreshPanel() override;

private:
    CompetitionID _league = CompetitionID::EnglandLeague1;
};

/// One club's name, ground, kits and people, each with the way to change it.
class ClubOverviewEditorPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void SetupEditClub(Club* club);
    void RefreshPanel() override;

private:
    Club* clubEditor = nullptr;
};
