#pragma once

#include "competitions/overview/standings.h"
#include "engine/ui/layout/binder.h"
#include "ui/kit/view.h"

/// Which columns stand beside the clubs, in the order in which they are offered.
enum class LeagueEntryDisplayType { Default, TeamInfo, ClubInfo, LeagueForm, LeagueStats };

/// `<league-table/>`: a league or a continental league phase. It follows the results by itself, once a frame at most.
class LeagueTable_Display : public engine::Component, public engine::Bound
{
public:
    /// After it was filled with another table or new results, and so went back to the standings.
    engine::Event<> leagueTableUpdated;
    /// What a row does instead of opening the club's page.
    std::function<void(Club*)> Pressed;

    /// A league, or a continental competition.
    void SetCompetition(CompetitionID comp);

    void SetDisplayType(LeagueEntryDisplayType type);
    LeagueEntryDisplayType GetToggleState() const { return _displayType; }
    void ScheduleUpdate() { _updateDue = true; }
    void UpdateTableDisplay();
    void Bind(engine::Binder&) override { ScheduleUpdate(); }

    /// Fills a `<table-key/>`: what the places of this competition's table bring.
    static void ShowKey(View key, CompetitionID comp);

protected:
    void Enabled() override;
    void Disabled() override { _results.Leave(); }
    void LateStep() override;

private:
    void SetEntryInfo(View row, const Standings::Row& entry) const;
    void ShowLeague();

    Country _country = Country::England; // Count for a continental table
    CompetitionID _comp = CompetitionID::EnglandLeague1;
    LeagueEntryDisplayType _displayType{};
    bool _updateDue = true, _isNewTable = true;
    engine::Subscription _results;
};
