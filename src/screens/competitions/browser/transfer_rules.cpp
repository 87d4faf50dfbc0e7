#include "screens/competitions/browser/transfer_rules.h"

#include "competitions/competition_manager.h"
#include "competitions/overview/browsing.h"
#include "presentation/competitions/league_table_display.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "world/my_club.h"
#include "world/util/utils.h"

void TransferRules::SetCompetition(CompetitionID competitionID, CompetitionInfoType competitionInfoType)
{
    const View screen = *this;
    const bool showsRules = competitionInfoType == CompetitionInfoType::TransferRules;
    const bool isDomestic = !CompetitionManager::GetContinental(competitionID);
    screen.Mode(showsRules ? "rules" : "winners").Mark("domestic", isDomestic);
    screen["sheet"]["title"].Term(showsRules ? "CompetitionRules" : "CompetitionPastWinners");
    screen["sheet"]["subtitle"].Text(CompetitionManager::GetCompetitionName(competitionID));
    screen["sheet"]["body"].ScrollTo(0);
    screen["emblem"].As<CompetitionBadge>().SetCompetition(competitionID);
    if (isDomestic)
        screen["flag"].As<Flag>().SetCountry(CompetitionManager::GetCompetition(competitionID)._country);
    showsRules ? SetupTransferRules(competitionID) : SetupCompetitionHistory(competitionID);
    BringIn();
}

void TransferRules::SetupTransferRules(CompetitionID compID)
{
    const View screen = *this;
    LeagueTable_Display::ShowKey(screen["key"], compID);
    screen["places"].Show(screen["key"].IsShown());
    if (!CompetitionManager::GetContinental(compID))
        screen["foreigners"].Text(
            Utils::GetLeagueForeignPolicyString(CompetitionManager::GetCompetition(compID)._country, 1));
}

void TransferRules::SetupCompetitionHistory(CompetitionID compID)
{
    View(*this)["winners"].Rows(Browsing::PastWinners(compID), [](View row, const Browsing::PastWinner& winner) {
        row.Mark("chosen", winner.club && winner.club == MyClub());
        row["season"].Text(engine::FormatText("{0}/{1}", winner.yearWon - 1, winner.yearWon));
        row["badge"].Show(winner.club).As<ClubBadge>().SetBadge(winner.club);
        row["club"].Text(winner.club ? winner.club->_clubName : "–");
    });
}
