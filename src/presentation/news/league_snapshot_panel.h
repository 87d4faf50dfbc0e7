#pragma once

#include "engine/ui/layout/binder.h"
#include "world/records/country.h"

/// `<league-snapshot rows="5">`: a few rows of a league table on a card, with the user's club tinted.
class LeagueSnapshotPanel : public engine::Component, public engine::Shaped
{
public:
    /// `Country::Count` stands for the user's own league, around his club.
    void RefreshPanel(Country country = Country::Count, int tier = 0);
    void Shape(engine::LayoutValues& values) override;

protected:
    void LateStep() override;

private:
    int numberOfTeamsToShow = 5;
    int _rowsShown = 0; // none until it is first refreshed
    Country _country = Country::Count;
    int _tier = 0;
};
