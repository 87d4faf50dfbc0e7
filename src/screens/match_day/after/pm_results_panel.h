#pragma once

#include "match/day/after_the_match.h"
#include "screens/match_day/match_day_panel.h"

/// The league tables in turn, for as long as they are seen and the user doesn't take over.
class PMLeagueTable_Panel : public engine::Component, public engine::Bound
{
public:
    static constexpr float viewLeagueDuration = 8;

    void Bind(engine::Binder& layout) override;
    void PMLeagueTableBringIn();
    void GetNextLeague();

protected:
    void Step() override;

private:
    void SetUpLeagueTable();
    void Rotate(bool rotates);

    std::optional<LeagueTour> _tour;
    float timeOnLeague = 0;
    bool _rotates = true;
};

/// The day's results, the tables and a last bonus. Leaving it ends match day.
class PMResults_Panel : public MatchDayPanel
{
public:
    PMResults_Panel() : MatchDayPanel(MatchDayStep::Results) {}
    using BasePanel::BringIn;

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void ShowOwnMatch();
};
