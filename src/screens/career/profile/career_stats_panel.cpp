#include "screens/career/profile/career_stats_panel.h"

#include "competitions/competition_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "show/goals.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <limits>

namespace
{
float ShareOf(int part, int whole) { return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0; }

/// Only league matches bring points.
std::string PointsPerGame(const ClubRecord& record)
{
    return engine::FormatValue(ShareOf(record._points, record._leaguePlayed)).ToText("0.00");
}

void UpdateStatsBox(View profile)
{
    const RUDUser& user = User();
    const ClubRecord total = user.GetCareerTotals();
    // His own sums stop at the largest int. The records of his clubs go on, but count scholars, too.
    const bool areFull = std::max(user.playerSales, user.playerPurchases) == std::numeric_limits<int>::max();
    const std::int64_t sales = areFull ? total.transfersOutValue : user.playerSales,
                       purchases = areFull ? total.transfersInValue : user.playerPurchases, net = sales - purchases;
    profile["results"].Facts({{"ProfilePlayed", total._played},
                              {"ProfileWon", total._won},
                              {"ProfileDrawn", total._drawn},
                              {"ProfileLost", total._lost}});
    profile["record"].Facts({{"ProfileWinRate", engine::PerCent(100 * ShareOf(total._won, total._played), "0.0")},
                             {"ProfileGoalsFor", total._goalsFor},
                             {"ProfileGoalsAgainst", total._goalsAgainst},
                             {"ProfileGoalDifference", total._goalsFor - total._goalsAgainst},
                             {"ProfilePoints", total._points},
                             {"ProfilePointsPerGame", PointsPerGame(total)}});
    profile["honours"].Facts({{"ProfileTitles", total.leagueTitles},
                              {"ProfileCups", total.cupWins},
                              {"ProfilePromotions", total.promotions},
                              {"ProfileRelegations", total.relegations}});
    profile["transfers"].Facts({{areFull ? "RecordsReceived" : "ProfileSales", Utils::GetFormattedCurrency(sales)},
                                {"ProfilePurchases", Utils::GetFormattedCurrency(purchases)},
                                {"ProfileNet", Utils::GetFormattedCurrency(net), net < 0 ? "bad" : ""}});
}

void UpdateTrophies(View profile)
{
    profile["noTrophies"].Show(User().trophiesWon.empty());
    profile["trophies"]
        .Show(!User().trophiesWon.empty())
        .Rows(User().trophiesWon, [](View entry, const TrophiesWon& won) {
            entry["trophy"].As<TrophyManager>().SetCompetition(won.competitionID);
            entry["competition"].Text(CompetitionManager::GetCompetitionName(won.competitionID));
            entry["year"].Text(std::to_string(won.year));
        });
}

void SetHistory(View row, const ClubRecord* spell)
{
    const auto written = [](const std::string& day) {
        return Utils::ToDateString(Date::Parse(day).value_or(DateManager::gameDate), "d MMM yyyy");
    };
    const Club* club = DataManager::Instance()->FindClub(spell->_clubID);
    row.Text(club ? club->_clubName : "")["caption"].Term(spell->_endDate.empty() ? "ProfileSince" : "ProfileFromTo",
                                                          written(spell->_startDate), written(spell->_endDate));
    row["spellBadge"].As<ClubBadge>().SetBadge(club);
    row["spellResults"].Term("ProfileSpell", spell->_played, spell->_won, spell->_drawn, spell->_lost);
    row["spellPoints"].Term("ProfileSpellPointsPerGame", PointsPerGame(*spell));
    row.OnClick([spell] { Show::Records(spell); });
}
}

void CareerStatsPanel::Populate(View profile)
{
    UpdateStatsBox(profile);
    UpdateTrophies(profile);
    profile["spells"].Rows(User().GetSpells(), SetHistory);
}
