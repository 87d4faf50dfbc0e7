#include "screens/match_day/widgets/match_events.h"

#include "match/day/match_day_controller.h"
#include "ui/kit/view.h"

using Incident = MatchStory::Incident;

static std::size_t IncidentsSoFar() { return TodaysMatch().Story().incidents.size(); }

static void ShowIncident(View row, const Incident& incident)
{
    constexpr const char* kEventIcons[] = {"football",      "football", "close",       "yellow-card",
                                           "second-yellow", "red-card", "substitution"};
    row["minute"].Text(incident.minute);
    row["home"]["entry"].Show(incident.team == 0);
    row["away"]["entry"].Show(incident.team == 1);

    const View side = row[incident.team == 0 ? "home" : "away"].Icon(kEventIcons[incident.kind]);
    side["text"].Text(incident.player->GetSurnameOnly()).Style(incident.IsGoal() ? "strong" : "");
    if (incident.kind == Incident::PenaltyGoal)
        side.Term("LivePenaltyGoal", incident.player->GetSurnameOnly());
    const bool isMissed = incident.kind == Incident::PenaltyMiss;
    for (const char* remark : {"off", "offBriefly"})
        side[remark].Show(incident.off || isMissed).Term("HighlightPenaltyMissed");
    if (incident.off)
    {
        side["off"].Term("LiveOnFor", incident.off->GetSurnameOnly());
        side["offBriefly"].Text(incident.off->GetSurnameOnly());
    }
}

void MatchEvents::PanelBringIn()
{
    MatchDisplayPanel::PanelBringIn();
    _listening +=
        _engine->MatchUpdated_Event.Subscribe([this] { Reveal(std::exchange(_lastQueueLength, IncidentsSoFar())); });
    _listening += _engine->EndOfHalf_Event.Subscribe([this](int) { RevealAll(); });
    _listening += _engine->MatchEnded_Event.Subscribe([this] { RevealAll(); });
    RevealAll();
    _isStale = true;
}

void MatchEvents::RevealAll() { Reveal(IncidentsSoFar()); }

void MatchEvents::Reveal(std::size_t count)
{
    _isStale = _isStale || count > _revealed;
    _revealed = std::max(_revealed, count);
}

void MatchEvents::Refresh()
{
    View(*this)["none"].Show(_revealed == 0);
    View(*this)["rows"].Rows(std::span(TodaysMatch().Story().incidents).first(_revealed) | std::views::reverse,
                             ShowIncident);
}
