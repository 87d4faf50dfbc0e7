#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "match/match_engine.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr int kTicksPerMinute = 10;
constexpr int kPeriodEnds[] = {450, 900, 1050, 1200};
constexpr float kRestAtHalfTime = 4;

/// What a manager sees when he looks at a side; empty slots count as nothing.
int PaperRating(const MatchSquad& side)
{
    int sum = 0;
    for (const Player* player : side._activePlayers)
        if (player)
            sum += player->GetRoundedOverallRating();
    return sum / MatchSquad::kSlots;
}
}

void MatchEngine::PrepFixture(Fixture* fixture)
{
    const bool isU23 = fixture->_fixtureType == FixtureType::U23;
    const auto sideOf = [isU23](const Club* club) {
        return isU23 ? club->_squadController->GetU23MatchDaySquad(false) : club->_squadController->GetMatchDaySquad();
    };
    _liveMatch = true;
    LineUp(fixture, sideOf(fixture->_homeTeam), sideOf(fixture->_awayTeam));
    LookAtSides();
    refereePersonality = Utils::GetRefereePersonalityForMatch(User().userMessageData.nextMatchReferee);
    UpdateGamePlans(0);
    UpdateGamePlans(1);
    KickOff(0);
    TakeGateMoney();
    if (const int users = UsersSide(); users >= 0 && _teams[users]->IsRunByUser() && !isU23)
        managerMatchAdviceManager.emplace().Initialise(this, fixture);
    _matchPrepped = true;
}

void MatchEngine::StartMatch()
{
    if (!std::exchange(_matchPrepped, false))
        return;
    _matchActive = true;
    MatchTouch::StartMatch(true);
    StartLogging(1);
}

void MatchEngine::Step(float seconds)
{
    if (managerMatchAdviceManager)
        managerMatchAdviceManager->Step(seconds);
    if (IsPaused())
        return;
    _delay = std::max(_delay - seconds, 0.0f);
    if (_delay > 0 || !_matchActive)
        return;
    _timeSinceLastUpdate += seconds;
    if (_timeSinceLastUpdate <= _realMatchLength / 900)
        return;
    LookAtSides(); // the user may have changed anything between two ticks
    MatchFrame();
}

void MatchEngine::Resume()
{
    --_matchPaused;
    ClearCachedSquadModifiers();
}

void MatchEngine::SkipToEnd()
{
    if (!_matchActive)
        return;
    _isSkipping = true;
    SkipMatch_Event.Raise();
    LookAtSides();
    while (_matchActive)
        MatchFrame();
}

/// A tick, a kick of the shoot-out, the fourth official's board, or the whistle. A penalty is always taken first.
void MatchEngine::MatchFrame()
{
    if (_isShootOut)
        return LiveShootoutKick();
    if (_matchTicks == _halfTime && _inInjuryTime && _penaltyGiven)
        ++_halfTime;
    if (_matchTicks != _halfTime)
        RegularTick();
    else if (_inInjuryTime)
        HalfTime();
    else
        AddInjuryTime();
}

void MatchEngine::RegularTick()
{
    MatchUpdate();
    MatchUpdated_Event.Raise();
    _timeSinceLastUpdate = 0;
    ++_matchTicks;
    if (managerMatchAdviceManager)
        managerMatchAdviceManager->UpdateManagerAdvice(_matchTicks);
    for (int team = 0; team < 2; ++team)
        if (_matchTicks % 5 == 0 && _matchTicks % ReviewPeriod(team) == 0)
            UpdateGamePlans(team);
    if (_ballLoc.y >= 10 && _ballLoc.y <= 17)
        QuietCommentaryEvent.Raise(_activeFixture, _teams[0], _teams[1], _matchTicks);
    if (IsDoingMatchSpeedBoost() && GetMatchTime() / 60 - matchSpeedBoostStartTime >= 15)
        EndMatchSpeedBoost();
}

/// Ticks between two looks at the game plan, a multiple of five: a manager who is better than his side reacts sooner.
int MatchEngine::ReviewPeriod(int team)
{
    MatchSquad& side = *_teams[team];
    if (side.IsRunByUser())
        return 100;
    const int players = engine::Truncate(side.GetRatingWithoutTactics());
    const int manager = side._manager ? side._manager->GetRating() : 0;
    return std::clamp((players - 3 * manager) * 5 + 50, 30, 80);
}

/// The side that the user runs is changed only by him, until he skips.
bool MatchEngine::AssistantAdvises(int team) const
{
    return _liveMatch && !_isSkipping && _teams[team]->IsRunByUser() &&
           _activeFixture->_fixtureType != FixtureType::U23;
}

int MatchEngine::GoalsInTie(int team) const
{
    int home = 0, away = 0;
    _activeFixture->GetAggregateScore(_hGoals, _aGoals, home, away);
    return team == 0 ? home : away;
}

void MatchEngine::UpdateGamePlans(int team)
{
    MatchSquad& side = *_teams[team];
    const GamePlan before = side.gamePlan;
    const int passed = _matchTicks / kTicksPerMinute, remaining = std::max(MatchDur / kTicksPerMinute - passed, 0);
    const int ours = PaperRating(side), theirs = PaperRating(*_teams[1 - team]);
    if (!AssistantAdvises(team))
        side.UpdateGamePlan(ours, theirs, team == 0, Goals(team), Goals(1 - team), passed, remaining);
    else if (managerMatchAdviceManager)
        managerMatchAdviceManager->HandleGamePlanSuggestions(passed, remaining, ours, theirs);

    if (side.gamePlan != before)
    {
        side.UpdateTactics(side.IsUsers());
        LookAtSides();
        GamePlan_Event.Raise(side._club, side._manager, side.gamePlan, Lead(team) == 0);
    }
    ClearCachedSquadModifiers();
}

/// The more fouls, the longer it may be; in steps of eight ticks.
void MatchEngine::AddInjuryTime()
{
    const int most = _stateIndex <= 2 ? _foulsInHalf / 6 + 2 : _foulsInHalf / (_stateIndex == 3 ? 8 : 10) + 1;
    _inInjuryTime = true;
    _injuryTimeAmount = 8 * engine::Random::Between(1, most);
    _halfTime += _injuryTimeAmount;
}

/// The whistle: the clock goes back to where the period should have ended, and no restart outlives the break.
void MatchEngine::HalfTime()
{
    const int period = _stateIndex;
    _inInjuryTime = _freekickGiven = _cornerGiven = _reboundShot = false;
    _foulsInHalf = 0;
    _matchTicks = kPeriodEnds[period - 1];
    if (period % 2 == 0 && !IsUndecided())
        MatchEnded(false);
    else if (period == 4)
    {
        EndOfHalf_Event.Raise(period);
        return PenaltyShootout();
    }
    else
    {
        _halfTime = kPeriodEnds[period];
        _kickoff = period % 2;
        if (period == 2)
            MatchDur += ExtraTimeDur;
        EndOfHalf_Event.Raise(period);
    }

    if (period == 1)
    {
        if (const int users = UsersSide(); users < 0 || !AssistantAdvises(users)) // else his team talk does it
            for (MatchSquad* side : _teams)
                ApplyTeamTalkFitnessChanges(side, kRestAtHalfTime);
        if (Lead(0) == 0)
            GuardAgainstLeaving();
    }
    EndMatchSpeedBoost();
    StartLogging(++_stateIndex);
}

/// Writes the score into the fixture, and asks the competition whether it needs more.
bool MatchEngine::IsUndecided()
{
    WriteScore();
    return CompetitionManager::GoToExtraTime(*_activeFixture);
}

/// Young legs recover most.
void MatchEngine::ApplyTeamTalkFitnessChanges(MatchSquad* team, float multiplier)
{
    for (Player* player : team->_activePlayers)
        if (player && !player->IsInjured())
            player->ApplyFitnessChange(28.0f / player->GetAge() * multiplier);
}

void MatchEngine::StartLogging(int period)
{
    if (_liveMatch)
        MatchTouch::StartLogging(*_teams[0], *_teams[1], _hGoals, _aGoals, period);
}

int MatchEngine::UsersSide() const { return _teams[0]->IsUsers() ? 0 : _teams[1]->IsUsers() ? 1 : -1; }
