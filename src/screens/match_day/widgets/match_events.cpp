#include "screens/match_day/widgets/match_events.h"

#include "match/day/match_day_controller.h"
#include "ui/kit/view.h"

using Incident = MatchStory::Incident;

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

void MatchEvents::Refresh()
{
    const std::vector<Incident>& incidents = TodaysMatch().Story().incidents;
    View(*this)["none"].Show(incidents.empty());
    View(*this)["rows"].Rows(incidents | std::views::reverse, ShowIncident);
}
