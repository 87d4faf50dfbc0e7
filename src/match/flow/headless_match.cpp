#include "competitions/competition_manager.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "match/match_engine.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/debug_manager.h"
#include "world/util/utils.h"

namespace
{
constexpr int kSubstitutes = 5, kSubstitutesInFriendlies = 7;
constexpr int kAnyReferee = -1;

/// Nobody follows leagues and cups abroad closely enough to miss their ticks.
bool IsFarAway(const Fixture& fixture)
{
    const bool isDomestic = fixture._fixtureType == FixtureType::League || fixture._fixtureType == FixtureType::DomCup;
    return isDomestic && (!MyClub() || MyClub()->_countryID != fixture._homeTeam->_countryID);
}

/// Everybody's best in Europe and South America; the big clubs rest players in their country's main cup.
SelectionPreference SelectionPolicyOf(const Club& club, const Fixture& fixture)
{
    switch (fixture._fixtureType)
    {
    case FixtureType::Friendly:
        return SelectionPreference::RaiseSharpness;
    case FixtureType::Europa:
    case FixtureType::Champs:
    case FixtureType::Copa:
    case FixtureType::SuperCup:
        return SelectionPreference::Default;
    case FixtureType::DomCup:
        if (const CupData* cup = CompetitionManager::GetCupByID(fixture._compID);
            cup && cup->_tier == 1 && club.GetTier(true) == 1 && club._lastSeasonRank <= 6)
            return SelectionPreference::RestPlayers;
        [[fallthrough]];
    default:
        return club.GetDefaultSelectionPreference();
    }
}

MatchSquad* PickForUnwatchedMatch(const Club& club, const Fixture& fixture)
{
    SquadController& squad = *club._squadController;
    squad._matchSquad->ResetGamePlan();
    squad.AutoSelectSquad(SelectionPolicyOf(club, fixture), fixture._compID, true);
    return squad.GetMatchDaySquad();
}
}

void MatchEngine::GetSelectionPolicy(const Fixture* fixture, SelectionPreference& homePreference,
                                     SelectionPreference& awayPreference)
{
    homePreference = SelectionPolicyOf(*fixture->_homeTeam, *fixture);
    awayPreference = SelectionPolicyOf(*fixture->_awayTeam, *fixture);
}

/// The ticks of a live match, without its breaks, added time and game plans.
bool MatchEngine::QuickSimFixture(Fixture* fixture, QuickMatch how)
{
    _liveMatch = false;
    MatchSquad* home = PickForUnwatchedMatch(*fixture->_homeTeam, *fixture);
    LineUp(fixture, home, PickForUnwatchedMatch(*fixture->_awayTeam, *fixture));
    _forceLoss = how.userLoses && UsersSide() >= 0;
    simmingSkippedFixture = how.wasMissed;
    TakeGateMoney();
    if (!_forceLoss && (how.instantly || DebugManager::IsSkippingMatches || IsFarAway(*fixture)))
        return DebugSkipSim(fixture);

    PlayNormalTime();
    if (IsUndecided())
    {
        for (int tick = 0; tick < ExtraTimeDur; ++tick) // the clock stands still
            MatchUpdate();
        if (IsUndecided())
            HeadlessShootout();
    }
    MatchEnded(false);
    return true;
}

bool MatchEngine::QuickSimU23Fixture(Fixture* fixture, MatchSquad* homeTeam, MatchSquad* awayTeam)
{
    _liveMatch = false;
    LineUp(fixture, homeTeam, awayTeam);
    subCount = kSubstitutesInFriendlies;
    _isNeutral = true;
    PlayNormalTime();
    MatchEnded(false);
    return true;
}

/// Who has to lose starts a goal behind, and doesn't score.
void MatchEngine::PlayNormalTime()
{
    MatchTouch::StartMatch(false);
    LookAtSides();
    KickOff(0);
    if (_forceLoss)
    {
        KickOff(1 - UsersSide());
        GoalScored(_currentPlayer, ShotType::Penalty);
    }
    for (int tick = 0; tick < MatchDur; ++tick)
    {
        _matchTicks = tick;
        MatchUpdate();
    }
    WriteScore();
}

/// Nothing of the last match is left over.
void MatchEngine::ResetMatchData()
{
    MatchDur = 900;
    _halfTime = 450;
    _stateIndex = 1;
    _hGoals = _aGoals = 0;
    _matchTicks = _foulsInHalf = _activeCounter = _playerMeddlingCost = _teamOnBall = 0;
    _inInjuryTime = _isShootOut = shootoutOver = false;
    _freekickGiven = _penaltyGiven = _cornerGiven = _reboundShot = false;
    _forceLoss = forceLossSetThisMatch = playerClubWasBehind = simmingSkippedFixture = false;
    _kickoff = lastTeamOnBall = -1;
    _currentPlayer = _lastPlayer = nullptr;
    cachedTeamMods = cachedStaffMods = {-1, -1};
    managerMatchAdviceManager.reset();
    refereePersonality = Utils::GetRefereePersonalityForMatch(kAnyReferee);
}

/// The start of every match, watched or not.
void MatchEngine::LineUp(Fixture* fixture, MatchSquad* home, MatchSquad* away)
{
    ResetMatchData();
    _activeFixture = fixture;
    _teams = {home, away};
    home->_club = fixture->_homeTeam;
    away->_club = fixture->_awayTeam;
    const bool isFriendly = fixture->_fixtureType == FixtureType::Friendly;
    subCount = isFriendly ? kSubstitutesInFriendlies : kSubstitutes;
    _isNeutral = CompetitionManager::GetRevenueType(*fixture) == RevenueType::Neutral;
    for (int& tick : _nextSubFrame)
        tick = isFriendly ? engine::Random::Below(451, 550) : engine::Random::Below(550, 850);

    for (MatchSquad* side : _teams)
    {
        if (fixture->_fixtureType == FixtureType::U23)
            side->_club->_squadController->StoreU23MatchLineup(side);
        else if (fixture->_fixtureType != FixtureType::TeamVTeam)
            side->_club->_squadController->StoreMatchLineup();
        side->_stats.Clear();
        side->_staffMod = 0;
        side->ClearCachedRatings();
        for (Player* player : side->_activePlayers)
            if (player)
                player->NewMatchRating();
    }
}

/// Nobody pays to see an under-23 match, nor a friendly that the assistant takes behind closed doors. Such a crowd sets
/// no record either.
bool MatchEngine::HasPayingCrowd() const
{
    return _activeFixture->IsCompetitive() || (_liveMatch && _activeFixture->_fixtureType == FixtureType::Friendly);
}

void MatchEngine::TakeGateMoney()
{
    if (!HasPayingCrowd())
        return;
    for (const MatchSquad* side : _teams)
        side->_club->_financeController->AddFixtureRevenue(_activeFixture);
}
