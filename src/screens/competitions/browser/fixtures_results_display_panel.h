#pragma once

#include "screens/competitions/browser/competition_choice.h"
#include "ui/panels/base_panel.h"

/// The matches of the user's club, of a country's competition or of an international one, by month.
class FixturesResultsDisplay_Panel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    /// Brings it in at all matches of the user's club; without a job, at those of the country that he prefers.
    void Open();

private:
    void OfferMonths(int chosen);
    void UpdateFixturesResultsDisplay();

    CompetitionChoice _choice;
};
