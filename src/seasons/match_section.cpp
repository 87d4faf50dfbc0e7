#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "seasons/report_section.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"

#include <fmt/format.h>

namespace
{
struct MatchCounts
{
    int played = 0, shots = 0, onTarget = 0, yellows = 0, reds = 0, injuries = 0, substitutions = 0;
    std::map<std::string, int> scores; // without penalties
    std::map<std::string, int> marks;  // of those who started, in steps of half a point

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
                injuries += team->_injuries;
                substitutions += team->_subsMade;
            }
        for (const Club* club : {match._homeTeam, match._awayTeam})
            for (const Player* player : club->_squadController->GetLastStartingEleven())
                if (player)
                    ++marks[fmt::format("{:.1f}", player->_matchRating[0] / 50 * 0.5)];
    }

    ReportSection::Json InFull() const
    {
        return {{"played", played}, {"scores", scores},     {"marks", marks},
                {"shots", shots},   {"onTarget", onTarget}, {"yellows", yellows},
                {"reds", reds},     {"injuries", injuries}, {"substitutions", substitutions}};
    }
};

/// Whoever has scored most league goals for a club that is in this league now.
ReportSection::Json TopScorerOf(const League& league)
{
    const Player* best = nullptr;
    for (const Club* club : league.GetLeagueTable())
        for (const Player* player : club->_squadController->_allPlayers)
            if (!best || player->_seasonStats._leagueGoals > best->_seasonStats._leagueGoals)
                best = player;
    return {{"name", best ? best->_playerName : ""}, {"goals", best ? best->_seasonStats._leagueGoals : 0}};
}

/// A season's matches: those played in full, the league matches among them, and those that only got a result.
class MatchSection : public ReportSection
{
public:
    MatchSection()
    {
        _listening += GameController::MatchPlayed.Subscribe([this](const Fixture* match, bool inFull) {
            (inFull ? _simulated : _instant).Add(*match);
            if (inFull && match->_fixtureType == FixtureType::League)
                _league.Add(*match);
        });
    }

    void AddToSeason(Json& season) override
    {
        season["matches"] = {{"simulated", _simulated.InFull()},
                             {"league", _league.InFull()},
                             {"instant", {{"played", _instant.played}, {"scores", _instant.scores}}}};
        _simulated = _league = _instant = {};
        for (Json& league : season["leagues"])
            league["topScorer"] = TopScorerOf(*CompetitionManager::GetLeagueOrPlayoffOwner(league["id"]));
    }

private:
    MatchCounts _simulated, _league, _instant;
};

const InReport<MatchSection> kMatchSection("matches");
}
