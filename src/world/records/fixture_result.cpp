#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"

#include <cmath>

namespace
{
bool IsDrawn(const Fixture& fixture)
{
    return fixture._homeScore == fixture._awayScore && fixture._homePenalties == fixture._awayPenalties;
}

bool HomeClubWon(const Fixture& fixture)
{
    return fixture._homeScore > fixture._awayScore || fixture._homePenalties > fixture._awayPenalties;
}
}

Club* Fixture::GetWinner() const
{
    if (!_played || IsDrawn(*this))
        return nullptr;
    return HomeClubWon(*this) ? _homeTeam : _awayTeam;
}

Club* Fixture::GetLoser() const
{
    if (!_played || IsDrawn(*this))
        return nullptr;
    return HomeClubWon(*this) ? _awayTeam : _homeTeam;
}

int PointsFrom(const Club& club, std::span<Fixture* const> matches)
{
    int points = 0;
    for (const Fixture* match : matches)
        if (match->Involves(&club))
            points += PointsFor((match->GetWinner() == &club) - (match->GetLoser() == &club));
    return points;
}

std::string Fixture::GetScoreText(bool homeTeam) const
{
    if (!_played)
        return {};
    const int goals = homeTeam ? HomeGoals() : AwayGoals(), penalties = homeTeam ? _homePenalties : _awayPenalties;
    return WentToPenalties() ? fmt::format("{}\u00A0({})", goals, penalties) : std::to_string(goals);
}

bool Fixture::IsCup() const
{
    switch (_fixtureType)
    {
    case FixtureType::DomCup:
    case FixtureType::Europa:
    case FixtureType::EuropaConf:
    case FixtureType::Champs:
    case FixtureType::Copa:
    case FixtureType::WinnersCup:
    case FixtureType::SuperCup:
        return true;
    default:
        return false;
    }
}

bool Fixture::IsSecondLegMatch() const
{
    int rounds = 0, roundType = 0;
    if (_replay == -1)
        return false;
    if (_fixtureType == FixtureType::Playoffs)
        return true;
    CompetitionManager::GetCupFixtureDetails(*this, rounds, roundType);
    return roundType == static_cast<int>(CupData::RoundType::TwoLeg);
}

void Fixture::GetAggregateScore(int& aggHomeScore, int& aggAwayScore) const
{
    GetAggregateScore(_homeScore, _awayScore, aggHomeScore, aggAwayScore);
}

void Fixture::GetAggregateScore(int homeGoals, int awayGoals, int& aggHomeScore, int& aggAwayScore) const
{
    aggHomeScore = homeGoals;
    aggAwayScore = awayGoals;
    const Fixture* firstLeg = IsSecondLegMatch() ? FixtureManager::GetFixture(_replay) : nullptr;
    if (!firstLeg)
        return;
    aggHomeScore += firstLeg->_awayScore;
    aggAwayScore += firstLeg->_homeScore;
}

void Fixture::SetMatchStats(MatchStats* homeTeamMatchStats, MatchStats* awayTeamMatchStats)
{
    homeTeamStats = homeTeamMatchStats;
    awayTeamStats = awayTeamMatchStats;
}

/// The best of both sides; between equals the winners' man, and after a draw the better player.
Player* Fixture::GetStarPlayer() const
{
    if (!HasClubs())
        return nullptr;
    Player *home = nullptr, *away = nullptr;
    const float homePoints = _homeTeam->_squadController->GetLastMatchStarPlayer(*this, nullptr, home);
    const float awayPoints = _awayTeam->_squadController->GetLastMatchStarPlayer(*this, nullptr, away);
    if (homePoints != awayPoints)
        return homePoints > awayPoints ? home : away;
    if (const Club* winner = GetWinner())
        return winner == _homeTeam ? home : away;
    return home && away && home->GetRoundedOverallRating() > away->GetRoundedOverallRating() ? home : away;
}

void MatchStats::Clear()
{
    const int matches = _matchesPlayed + 1;
    *this = {};
    _matchesPlayed = matches;
}

float MatchStats::GetPassAccuracy() const
{
    const float passes = _successfulPasses + _failedPasses;
    return _successfulPasses < 1 ? 0 : std::floor(_successfulPasses / passes * 100);
}
