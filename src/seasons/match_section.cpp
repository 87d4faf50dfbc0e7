#include "calendar/game_controller.h"
#include "seasons/report_section.h"
#include "world/records/fixture.h"

#include <fmt/format.h>

namespace
{
struct MatchCounts
{
    int played = 0, shots = 0, onTarget = 0, yellows = 0, reds = 0;
    std::map<std::string, int> scores; // without penalties

    void Add(const Fixture& match)
    {
        ++played;
        ++scores[fmt::format("{}-{}", match._homeScore - match._homePenalties,
                             match._awayScore - match._awayPenalties)];
        for (const MatchStats* team : {match.homeTeamStats, match.awayTeamStats})
            if (team)
            {
                shots += team->_shotsOnTarget + team->_shotsOffTarget;
                onTarget += team->_shotsOnTarget;
                yellows += team->_yellowCards;
                reds += team->_redCards;
            }
    }
};

/// A season's matches: those played in full, and those that only got a result.
class MatchSection : public ReportSection
{
public:
    MatchSection()
    {
        _listening += GameController::MatchPlayed.Subscribe(
            [this](const Fixture* match, bool inFull) { (inFull ? _simulated : _instant).Add(*match); });
    }

    void AddToSeason(Json& season) override
    {
        const MatchCounts simulated = std::exchange(_simulated, {}), instant = std::exchange(_instant, {});
        season["matches"] = {{"simulated",
                              {{"played", simulated.played},
                               {"scores", simulated.scores},
                               {"shots", simulated.shots},
                               {"onTarget", simulated.onTarget},
                               {"yellows", simulated.yellows},
                               {"reds", simulated.reds}}},
                             {"instant", {{"played", instant.played}, {"scores", instant.scores}}}};
    }

private:
    MatchCounts _simulated, _instant;
};

const InReport<MatchSection> kMatchSection("matches");
}
