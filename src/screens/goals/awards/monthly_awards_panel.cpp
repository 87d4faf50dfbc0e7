#include "screens/goals/awards/monthly_awards_panel.h"

#include "competitions/competition_manager.h"
#include "goals/awards/honours.h"
#include "presentation/emblems/competition_badge.h"
#include "screens/goals/awards/award_rows.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"

namespace
{
void SetTopScorerInfo(View row, const TopScorerInfo& scorer)
{
    ShowWinner(row, DataManager::Instance()->FindPlayer(scorer.playerID));
    row["goals"].Term("GoalsAllAndInLeague", scorer.totalGoals, scorer.leagueGoals);
}

void SetAwards(View card, const MonthlyLeagueAwards& awards)
{
    card["badge"].As<CompetitionBadge>().SetCompetition(awards.competitionId);
    card["league"].Text(CompetitionManager::GetCompetitionName(awards.competitionId));
    card["nobody"].Show(!ShowWinner(card["manager"], FindManager(awards.managerOfTheMonthID)).IsShown());
    card["scoring"].Show(!awards.topScorerInfo.empty());
    card["scorers"].Rows(awards.topScorerInfo, SetTopScorerInfo);
}
}

void MonthlyAwardsPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    const bool hasAwards = !User().monthlyLeagueAwards.empty();
    const Date lastOfTheirMonth = DateManager::gameDate.AddDays(-DateManager::gameDate.Day());
    screen["page"]["subtitle"].Text(hasAwards ? DateLabel(lastOfTheirMonth, "MMMM yyyy") : "");
    screen["none"].Show(!hasAwards);
    screen["awardObjects"].Rows(User().monthlyLeagueAwards, SetAwards);
    screen["page"]["body"].ScrollTo(0);
}
