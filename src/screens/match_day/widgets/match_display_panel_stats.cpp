#include "screens/match_day/widgets/match_display_panel_stats.h"

#include "engine/text/terms.h"
#include "screens/match_day/match_look.h"

#include <cmath>

namespace
{
using Stats = const MatchStats&;

struct Statistic
{
    const char* term;
    double (*of)(Stats ours, Stats theirs);
    const char* pattern = "{0}"; // none for a share
};

template <auto... Counts>
double SumOf(Stats ours, Stats)
{
    return (0.0 + ... + (ours.*Counts));
}

double ShareOfPossession(Stats ours, Stats theirs)
{
    return ours._possession > 0 ? std::nearbyint(100.0 * ours._possession / (ours._possession + theirs._possession))
                                : 0;
}

double PassAccuracy(Stats ours, Stats) { return ours.GetPassAccuracy(); }

constexpr Statistic kStatistics[] = {
    {"StatPossession", ShareOfPossession, nullptr},
    {"StatShots", SumOf<&MatchStats::_shotsOnTarget, &MatchStats::_shotsOffTarget>},
    {"StatOnTarget", SumOf<&MatchStats::_shotsOnTarget>},
    {"StatExpectedGoals", SumOf<&MatchStats::_expectedGoals>, "{0, number, 0.00}"},
    {"StatCorners", SumOf<&MatchStats::_corners>},
    {"StatOffTarget", SumOf<&MatchStats::_shotsOffTarget>},
    {"StatPasses", SumOf<&MatchStats::_successfulPasses, &MatchStats::_failedPasses>},
    {"StatPassAccuracy", PassAccuracy, nullptr},
    {"StatFouls", SumOf<&MatchStats::_foulsMade>},
    {"StatYellowCards", SumOf<&MatchStats::_yellowCards>},
    {"StatRedCards", SumOf<&MatchStats::_redCards>},
    {"StatCrosses", SumOf<&MatchStats::_attemptedCrosses>},
    {"StatCrossesCompleted", SumOf<&MatchStats::_successfulCrosses>},
    {"StatBoxTouches", SumOf<&MatchStats::_oppBoxTouches>},
    {"StatFinalThirdBreaks", SumOf<&MatchStats::_finalThirdBreaks>},
    {"StatLostInFinalThird", SumOf<&MatchStats::_possessionLostInFinalThird>},
    {"StatClearances", SumOf<&MatchStats::_clearances>},
    {"StatTouchesDefence", SumOf<&MatchStats::_defenseTouches>},
    {"StatTouchesBuildUp", SumOf<&MatchStats::_possessionTouches>},
    {"StatTouchesMidfield", SumOf<&MatchStats::_penetrateTouches>},
    {"StatTouchesLongRange", SumOf<&MatchStats::_attackingLongTouches>},
    {"StatTouchesMidRange", SumOf<&MatchStats::_attackingMidTouches>},
    {"StatTouchesShortRange", SumOf<&MatchStats::_attackingShortTouches>},
    {"StatTouchesDeepWing", SumOf<&MatchStats::_crossLongTouches>},
    {"StatTouchesHighWing", SumOf<&MatchStats::_crossShortTouches>},
    {"StatTouchesByline", SumOf<&MatchStats::_crossMaxTouches>},
    {"StatTouchesGoalmouth", SumOf<&MatchStats::_shootingTouches>},
};
}

/// While the match is running, the first line names the bar under the score.
void MatchDisplayPanel_Stats::UpdateStats()
{
    const int lines = _engine->IsActive() ? 1 : 0;
    View(*this)["rows"].Repeat(static_cast<int>(std::size(kStatistics)) + lines, [this, lines](View row, int index) {
        if (index < lines)
        {
            const double hosts = std::nearbyint(100 * MatchLook::Pressure());
            MatchLook::Sides(row).Versus(hosts, 100 - hosts, engine::Terms::Get("SquadPerCent"));
            row["label"].Term("StatPressure");
            return;
        }
        const Statistic& statistic = kStatistics[index - lines];
        Stats home = homeTeam->_stats, away = awayTeam->_stats;
        const std::string pattern = statistic.pattern ? statistic.pattern : engine::Terms::Get("SquadPerCent");
        MatchLook::Sides(row).Versus(statistic.of(home, away), statistic.of(away, home), pattern);
        row["label"].Term(statistic.term);
    });
}
