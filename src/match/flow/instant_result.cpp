#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "match/match_engine.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

using engine::Random;

// A result without ticks: the score comes from the clubs' ratings, and the players' figures are made up to fit it.

namespace
{
struct Span
{
    int least, most;

    int Draw() const { return Random::Between(least, most); }
};

/// An outfield player's usual match. Chances are of a hundred; each further goal needs the one before.
struct UsualMatch
{
    Span shareOfPasses, accuracy, shots;
    std::array<int, 3> goalChancesAtHome, goalChancesAway;
    int assistedOfTen;
};
constexpr UsualMatch kUsualMatches[] = {
    {{9, 12}, {75, 89}, {0, 0}, {5}, {5}, 9},                   // Defender
    {{9, 12}, {75, 85}, {0, 1}, {15, 15, 20}, {15, 15, 20}, 9}, // Midfielder
    {{6, 9}, {65, 74}, {0, 4}, {35, 35, 30}, {35, 30, 30}, 8},  // Forward
};

/// Percent of possession that a play style is worth.
int LoveOfTheBall(const MatchSquad& side)
{
    constexpr int kByStyle[] = {0, 20, 10, 5, 10, 0};
    return kByStyle[static_cast<int>(side.GetPlayStyle(true))];
}

/// The stronger club always scores; between equals that is the visitor. The wider the gap, the rarer an open match.
std::pair<int, int> DrawScore(int homeRating, int awayRating)
{
    const bool isOpen = Random::Below(0, std::abs(homeRating - awayRating) + 6) <= 2;
    const int weaker = Random::Between(0, isOpen ? 2 : 1);
    if (homeRating > awayRating)
        return {Random::Between(1, isOpen ? 5 : 4), weaker};
    return {weaker, Random::Between(1, 3)};
}

/// Shares out what one side did among its players, from the front to the back.
class MadeUpMatch
{
public:
    MadeUpMatch(MatchSquad& side, const Fixture& fixture, bool atHome, int passes)
        : _side(side), _fixture(fixture), _atHome(atHome), _passes(passes),
          _goalsLeft(atHome ? fixture._homeScore : fixture._awayScore)
    {
    }

    void Play(int lead, int possession)
    {
        const Span ratings = lead > 0 ? Span{600, 899} : lead < 0 ? Span{400, 699} : Span{400, 799};
        MatchStats& stats = _side._stats;
        stats._goals = _goalsLeft;
        int shots = 0;
        for (Player* player : _side._activePlayers | std::views::reverse)
        {
            if (!player)
                continue;
            player->ForceSetMatchRating(ratings.Draw());
            if (player->GetRole() == PlayerRole::GoalKeeper)
                KeepGoal(*player);
            else
                PlayOutfield(*player);
            shots += player->_lastMatchStats._shots;
        }
        stats._expectedGoals = stats._goals > 0 ? stats._goals + Random::Real(-0.15f, 0.15f) : Random::Real(0.1f, 0.5f);
        stats._shotsOnTarget = engine::Truncate(Random::Real(0.2f, 0.45f) * shots);
        stats._shotsOffTarget = shots - stats._shotsOnTarget;
        stats._attemptedCrosses = Random::Between(1, 9) + 2 * static_cast<int>(_side.GetPlayStyle(true));
        stats._possession = 10.0f * possession;
    }

private:
    static void KeepGoal(Player& keeper)
    {
        keeper._lastMatchStats._successfulPasses = static_cast<std::uint16_t>(Random::Between(0, 4));
        keeper.DecrementFitness(Random::Between(10, 19));
    }

    void PlayOutfield(Player& player)
    {
        const UsualMatch& usual = kUsualMatches[static_cast<int>(player.GetRole()) - 1];
        PlayerMatchStats& his = player._lastMatchStats;
        const int passes = _passes * usual.shareOfPasses.Draw() / 100;
        const int completed = passes * usual.accuracy.Draw() / 100;
        his._successfulPasses = static_cast<std::uint16_t>(completed);
        his._failedPasses = static_cast<std::uint16_t>(passes - completed);
        _side._stats._successfulPasses += completed;
        _side._stats._failedPasses += passes - completed;
        his._shots = static_cast<std::uint16_t>(usual.shots.Draw());
        if (_atHome && player.GetRole() == PlayerRole::Defender)
            his._shots = Random::Below(0, 10) == 0;
        TryToScore(his, usual);
        RiskCard(player);
        player.DecrementFitness(_atHome ? Random::Between(20, 39) : Random::Between(90, 109));
    }

    void TryToScore(PlayerMatchStats& his, const UsualMatch& usual)
    {
        for (const int chance : _atHome ? usual.goalChancesAtHome : usual.goalChancesAway)
        {
            if (_goalsLeft == 0 || Random::Below(0, 100) >= chance)
                return;
            --_goalsLeft;
            ++his._goals;
            ++his._shots;
            if (Random::Below(0, 10) >= usual.assistedOfTen)
                continue;
            if (Player* provider = _side._activePlayers[Random::Between(1, 10)])
                ++provider->_lastMatchStats._assists;
        }
    }

    void RiskCard(Player& player) const
    {
        const int roll = Random::Below(0, 150);
        if (roll < 5)
            ++player._lastMatchStats._yellowCards;
        else if (_atHome ? Random::Below(0, 170) == 0 : roll == 5)
        {
            ++player._lastMatchStats._redCards;
            player.SuspendPlayer(3, _fixture._compID, true, 0);
        }
    }

    MatchSquad& _side;
    const Fixture& _fixture;
    bool _atHome;
    int _passes, _goalsLeft;
};
}

bool MatchEngine::DebugSkipSim(Fixture* fixture)
{
    Club &home = *fixture->_homeTeam, &away = *fixture->_awayTeam;
    const int gap = home._squadController->GetActiveSquadRating() - away._squadController->GetActiveSquadRating();
    const int homeShare = std::clamp(50 + gap + LoveOfTheBall(*_teams[0]) - LoveOfTheBall(*_teams[1]), 0, 100);
    const int passes = Random::Below(725, 850), homePasses = homeShare * passes / 100;

    const auto [homeGoals, awayGoals] = DrawScore(home.GetClubRating(), away.GetClubRating());
    _hGoals = static_cast<std::uint8_t>(homeGoals);
    _aGoals = static_cast<std::uint8_t>(awayGoals);
    if (IsUndecided())
    {
        ++(Random::Below(0, 2) == 1 ? _hGoals : _aGoals);
        WriteScore();
    }

    MadeUpMatch(*_teams[0], *fixture, true, homePasses).Play(Lead(0), homeShare);
    MadeUpMatch(*_teams[1], *fixture, false, passes - homePasses).Play(Lead(1), 100 - homeShare);
    _matchTicks = MatchDur;
    MatchEnded(true);
    return false;
}
