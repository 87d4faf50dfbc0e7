#include "engine/core/random.h"
#include "match/match_engine.h"
#include "squad/injury_data.h"

#include <cmath>

using engine::Random;

namespace
{
constexpr PitchCoord kCentreSpot = {10, 14};
constexpr int kKeeperStandsBack = 15; // he runs as little as a player that much further from the ball
constexpr int kMostInjuries = 11;

/// In the order of the areas.
constexpr int MatchStats::*kTouchesByArea[] = {
    &MatchStats::_defenseTouches,        &MatchStats::_possessionTouches,   &MatchStats::_penetrateTouches,
    &MatchStats::_attackingLongTouches,  &MatchStats::_attackingMidTouches, &MatchStats::_crossLongTouches,
    &MatchStats::_attackingShortTouches, &MatchStats::_crossShortTouches,   &MatchStats::_crossMaxTouches,
    &MatchStats::_shootingTouches,
};

/// A counter-attack lasts longest for a side that lies in wait, against one that pushed up, from deep in its own half.
int CounterAttackTicks(const MatchSquad& winners, const MatchSquad& losers, int row)
{
    if (row > 15)
        return 0;
    const Mentality caughtOut = losers.GetMentality(true);
    const int ticks = (winners.GetPlayStyle(true) == PlayStyle::Counter ? 2 : 1) + (caughtOut == Mentality::Attacking) -
                      (caughtOut == Mentality::Cautious) + (row <= 4) + (row <= 10);
    return std::clamp(ticks, 0, 5);
}
}

void MatchEngine::MatchUpdate()
{
    ++Attackers()._stats._possession;
    if (_liveMatch && HeatAddedEvent.HasListeners())
    {
        HeatAddedEvent.Raise(GetBallPos(false));
        LogTouchZone();
    }
    _activeCounter = std::max(_activeCounter - 1, 0);
    if (PlayRestart())
        return;

    CheckBench(0);
    CheckBench(1);
    TirePlayers();
    RollForInjury();
    TouchBy(_currentPlayer);
    MatchTouch::SetCurrentPosition(_ballLoc);
    PlayBall();
}

/// What the last tick left to be taken fills this one.
bool MatchEngine::PlayRestart()
{
    if (_kickoff >= 0)
        KickOff(std::exchange(_kickoff, -1));
    else if (_freekickGiven)
        FreeKick();
    else if (_penaltyGiven)
        Penalty();
    else if (_reboundShot)
    {
        TouchBy(_currentPlayer);
        const bool isFar = _ballLoc.y <= 22;
        Shoot(_ballLoc, isFar ? 0.8f : 1, isFar ? ShotType::LongShot : ShotType::ShortShot);
    }
    else if (_cornerGiven)
    {
        StartLogging(_stateIndex);
        CornerGiven_Event.Raise(_teamOnBall);
        Corner();
    }
    else
        return false;
    return true;
}

void MatchEngine::TirePlayers()
{
    const PitchCoord ball = _ballLoc;
    for (int team = 0; team < 2; ++team)
    {
        if (_teams[team]->_injuries > kMostInjuries)
            continue;
        const bool hasBall = team == _teamOnBall;
        int standsBack = kKeeperStandsBack;
        for (const Runner& runner : _onPitch[team].runners)
        {
            if (runner.player)
                runner.player->ApplyFitnessChange(runner.home.Distance(ball) + standsBack, hasBall, runner.form);
            standsBack = 0;
        }
    }
}

/// In every tick a player's risk is (100 - fitness)^1.4 in a million, less for a strong character. No risk is above
/// 631 in a million, so one draw for the whole pitch says who, if anybody, is in danger at all.
void MatchEngine::RollForInjury()
{
    constexpr int kMillion = 1'000'000, kHighestRisk = 631;
    const int endangered = Random::Below(0, kMillion) / kHighestRisk;
    if (endangered >= 2 * MatchSquad::kSlots || _activeFixture->_fixtureType == FixtureType::U23)
        return;
    const int team = endangered % 2;
    const MatchSquad& side = *_teams[team];
    Player* player = side._activePlayers[endangered / 2];
    if (!player || side._injuries > kMostInjuries || (team == 0 && player == _currentPlayer))
        return;
    const float risk = std::ceil(std::pow(100 - player->_fitness, 1.4f)) / (1 + player->_personality / 100.0f);
    if (Random::Real(0, kHighestRisk) < risk)
        Injure(team, *player);
}

void MatchEngine::Injure(int team, Player& player)
{
    MatchSquad& side = *_teams[team];
    player.InjurePlayer(InjuryData::GetRandomInjury(false));
    ++side._injuries;
    ++side._stats._injuries;
    if (side.IsUsers())
        EndMatchSpeedBoost();
    if (!ProcessSubstitution(team, false) && AssistantAdvises(team) && managerMatchAdviceManager)
        managerMatchAdviceManager->HandleInjuryWithoutSubstitute(player);
    LookAtSides();
}

void MatchEngine::LogTouchZone()
{
    constexpr int kLastRowBeforeFinalThird = 20;
    MatchStats& stats = Attackers()._stats;
    const ActionArea area = GetAreaForZone();
    ++(stats.*kTouchesByArea[static_cast<int>(area)]);
    stats._oppBoxTouches +=
        area == ActionArea::AttackingShort || area == ActionArea::CrossMax || area == ActionArea::Shooting;
    if (_ballLoc.y > kLastRowBeforeFinalThird)
    {
        if (lastTeamOnBall == _teamOnBall)
            stats._finalThirdBreaks += lastBallPos.y <= kLastRowBeforeFinalThird;
        else if (lastTeamOnBall >= 0)
            ++Defenders()._stats._possessionLostInFinalThird;
    }
    lastBallPos = _ballLoc;
    lastTeamOnBall = _teamOnBall;
}

/// Whenever players, formations or tactics may have changed.
void MatchEngine::LookAtSides()
{
    for (int team = 0; team < 2; ++team)
    {
        MatchSquad& side = *_teams[team];
        const FormationID formation = side.GetFormation(true);
        const Mentality mentality = side.GetMentality(true);
        const DefensiveTactic line = side.GetDefensiveTactic(true);
        SideOnPitch& onPitch = _onPitch[team] = {};
        for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
            if (Player* player = side._activePlayers[slot])
            {
                player->_squadRef = &side;
                ++onPitch.count;
                onPitch.runners[slot] = {player,
                                         player->GetForm(),
                                         player->GetPace(),
                                         FormationManager::GetPositionOrigin(formation, slot),
                                         FormationManager::GetLivePosition(formation, slot, mentality),
                                         FormationManager::GetLivePosition(side.GetDefensiveFormation(), slot, line)};
            }
    }
}

/// The foremost player kicks off.
void MatchEngine::KickOff(int teamRef)
{
    for (int slot = MatchSquad::kSlots - 1; slot > 0; --slot)
        if (Player* player = _teams[teamRef]->_activePlayers[slot])
        {
            SwitchPossession(player, kCentreSpot, false);
            break;
        }
    Kickoff_Event.Raise();
}

void MatchEngine::SwitchPossession(Player* newPlayer, PitchCoord place, bool counterattack)
{
    if (!newPlayer)
        return;
    _ballLoc = place;
    _lastPlayer = std::exchange(_currentPlayer, newPlayer);
    if (newPlayer->_squadRef == &Attackers())
        return;
    _teamOnBall = OOPIndex();
    _ballLoc = place.Mirrored();
    if (counterattack)
        _activeCounter = CounterAttackTicks(Attackers(), Defenders(), _ballLoc.y);
}

void MatchEngine::TouchBy(const Player* player)
{
    if (_liveMatch)
        MatchTouch::SetPlayer(Attackers().PlayerIndex(player), _teamOnBall);
}

void MatchEngine::RecordTouch(Touch outcome)
{
    MatchTouch::AddOutcomeFlags(outcome);
    MatchTouch::AddCurrent(_liveMatch);
}

void MatchEngine::RecordTouch(Touch outcome, const Player* target)
{
    if (_liveMatch)
        MatchTouch::SetPlayerTo(std::max(Attackers().PlayerIndex(target), Defenders().PlayerIndex(target)));
    RecordTouch(outcome);
}
