#pragma once

#include "screens/competitions/browser/competition_choice.h"
#include "ui/panels/refreshing_panel.h"

/// Any table and any cup of the world. It stays where it was until it is told where to start.
class CompetitionDisplay_Panel : public RefreshingPanel
{
public:
    using RefreshingPanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

    /// Opens it at the club's league; without a club, at the first league of the country that the user prefers.
    void SetStartLeague(const Club* startClub);
    void ShowCompetition(CompetitionID competition);

private:
    void CompetitionChanged();
    void StageChanged();
    void ShowRound();
    void UpdateDisplay();
    void OpenInformation(bool pastWinners);

    CompetitionChoice _choice;
    engine::Subscription _tableUpdated;
};
