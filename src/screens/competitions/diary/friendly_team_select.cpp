#include "screens/competitions/diary/friendly_team_select.h"

#include "competitions/competition_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "ui/kit/view.h"
#include "world/util/date_label.h"

void FriendlyTeamSelect::SetGameDate(DiaryPlan& plan, Date day)
{
    const View screen = *this;
    screen["page"]["subtitle"].Text(DateLabel(day, "dddd d MMMM"));
    screen["page"]["body"].ScrollTo(0);
    screen["clubs"].Rows(plan.GetFriendlyOffers(day), [&](View row, const FriendlyOpponents::Offer& offer) {
        const int fee = plan.GetFee(day, offer);
        row["badge"].As<ClubBadge>().SetBadge(offer.club);
        row["name"].Text(offer.club->_clubName);
        row["flag"].As<Flag>().SetCountry(offer.club->_countryID);
        row["league"].Text(CompetitionManager::GetCompetitionName(offer.club->_currentLeague->_compID));
        row["ground"].Term(offer.atHome ? "FriendlyAtHome" : "FriendlyAway").Icon(offer.atHome ? "home" : "plane");
        row["fee"].Show(fee > 0).Coins(fee);
        row["free"].Show(fee == 0);
        row.OnClick([this, &plan, day, offer] {
            plan.OnSelectTeam(day, offer);
            Dismiss();
        });
    });
    BringIn();
}
