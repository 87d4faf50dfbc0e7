#pragma once

#include "ui/panels/base_panel.h"
#include "world/records/competition_id.h"

/// `<trophy-entry/>`: a competition's trophy with the years in which the user won it; a shadow while there are none.
class TrophyCabinetEntry : public engine::Component
{
public:
    void SetupTrophy(CompetitionID competitionID, const std::string& yearsWon);
};

/// What the user has won, on a shelf that turns, and all that a country's clubs can win.
class TrophyCabinetPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    /// Its place among the countries of the cabinet.
    void CountryChanged(int country);
    void ShowShelf();

    engine::Subscription _turned;
};
