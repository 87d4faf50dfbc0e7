#pragma once

#include "screens/business/business_panel.h"
#include "world/records/football.h"

class GroundsView;
struct BuildingSite;

/// A walk round the club's seven buildings: how each stands, and what its next level takes.
class Stadium_Panel : public BusinessPanel
{
public:
    /// From the hub, through the loading screen.
    static void Visit(ConstructionType building);

    void Bind(engine::Binder& layout) override;
    void GoBack() override;
    void ActivePanelUpdate() override;
    void SetActiveDisplay(ConstructionType building);
    GroundsView& Grounds();
    void OnToggleCamera();

protected:
    void Created() override;
    void Fill(View screen, Club& club) override;

private:
    void ShowTour(View screen, Club& club);
    void ShowNextLevel(View screen, const BuildingSite& site) const;
    void ShowRequest(View screen, const BuildingSite& site) const;
    int PotentialLevel(const BuildingSite& site) const;
    void OnRequestUpgrade();

    static inline ConstructionType _firstTarget = ConstructionType::seating;
    ConstructionType _activeTarget = ConstructionType::seating;
    int _potentialTier = 0; // of the seats
    bool _previewActive = false;
};
