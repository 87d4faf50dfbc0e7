#pragma once

#include "squad/planning/squad_advice.h"
#include "ui/panels/refreshing_panel.h"

/// The user's squad as its manager sees it: his eleven, their cover, the rest. Of another club, its likely side.
class ManagerAdvice_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    /// Brings it in. None is the user's club.
    void SetUpForClub(Club* forClub);

private:
    void UpdateHeader(Club& club);
    void ShowOwnSquad(Club& club);
    void ShowEleven(const SquadAdvice& advice);
    void ShowThoughts(const Staff* adviser, const SquadAdvice& advice);
    void SetupDepthDisplay(const Club& club, FormationID primaryFormation);
    void SetupDisplayForScoutReport(Club& club);
    void ShowFormation(FormationID formation);

    Club* showClub = nullptr;
    FormationID showingFormation = FormationID::Count; // the manager's favourite, until another is tried
    std::string _thoughts;
    engine::Subscription _tacticsUpdated;
};
