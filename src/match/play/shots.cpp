#include "calendar/diary/diary_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "goals/achievement_manager.h"
#include "match/match_engine.h"

using engine::Random;

namespace
{
using Deed = Player::MatchRatingEvent;

/// The middle of the goal line, as the attackers see it.
constexpr PitchCoord kInGoal = {10, 28};

/// By multiplying, which gives the same on every machine.
float Power(float base, int exponent)
{
    float power = 1;
    for (int i = std::abs(exponent); i > 0; --i)
        power *= base;
    return exponent < 0 ? 1 / power : power;
}

/// The angle counts only against shots from the left half. The scores of the whole world rest on that.
float ExpectedGoals(PitchCoord from)
{
    return std::min(2.6f / (Power(2.5f, 10 - from.x) + Power(2.1f, MatchEngine::PitchLength - from.y)), 0.85f);
}

void Credit(Player* player, Deed deed)
{
    if (player)
        player->AdjustMatchRating(deed);
}
}

/// Of the shots that don't go in, about one in seven is saved; the rest miss.
void MatchEngine::Shoot(PitchCoord location, float shotTypeModifier, ShotType shotType)
{
    Player* shooter = _currentPlayer;
    const bool isHeader = shotType == ShotType::Cross || shotType == ShotType::Corner;
    if (std::exchange(_reboundShot, false))
        shotType = ShotType::Rebound;
    else if (!isHeader && shotType != ShotType::Penalty)
        shotType = _isFreeKickOn ? ShotType::Freekick : location.y < 24 ? ShotType::LongShot : ShotType::ShortShot;

    const float expectedGoals = ExpectedGoals(location) * shotTypeModifier;
    const int roll = Random::Below(0, 100);
    const bool isGoal = GoalChance(expectedGoals) > roll, isOnTarget = isGoal || roll >= 85;
    MatchStats& stats = Attackers()._stats;
    stats._expectedGoals += expectedGoals;
    ++(isOnTarget ? stats._shotsOnTarget : stats._shotsOffTarget);
    ++shooter->_lastMatchStats._shots;
    shooter->AdjustMatchRating(isOnTarget ? Deed::OnTargetShot : Deed::MissedShot);
    if (shotType != ShotType::Corner) // that touch begins at the taker's flag
        MatchTouch::SetCurrentPosition(_ballLoc);
    MatchTouch::SetActionPosition(location);
    MatchTouch::AddActionFlags(isHeader ? Touch::Shoot | Touch::Header : Touch::Shoot);

    if (isGoal)
    {
        RecordTouch(Touch::Goal);
        return GoalScored(shooter, shotType);
    }
    if (!isOnTarget)
    {
        RecordTouch(Touch::GoalKick);
        ShotMade_Event.Raise(shooter, false, shotType);
        return GiveKeeperTheBall(location, false);
    }
    Player* keeper = Defenders()._activePlayers[0];
    Credit(keeper, Deed::Save);
    const bool isParried = roll >= 96;
    RecordTouch(isParried ? Touch::Save | Touch::Parry : Touch::Corner);
    ShotMade_Event.Raise(shooter, true, shotType);
    if (!isParried)
        return AwardCorner();
    KeeperSave_Event.Raise(keeper, true);
    const int column = Random::Between(6, 14);
    Parry(Cell(column, Random::Between(24, 26)));
}

/// In percent: the chance of the place, weighed by shooter and attack against goalkeeper and defence. A side that is
/// two goals up is less ruthless.
float MatchEngine::GoalChance(float expectedGoals)
{
    const Player* keeper = Defenders()._activePlayers[0];
    const float attack =
        (Attackers().GetAttackRating() * GetSquadModifier(_teamOnBall) + 3 * _currentPlayer->GetFinishing(true)) *
        Effectiveness(_teamOnBall, DiarySession::shootingFinishing);
    const float defence = (Defenders().GetDefensiveRating() * GetSquadModifier(OOPIndex()) +
                           (keeper ? 3 * keeper->GetGoalkeeping(true) : 0)) *
                          Effectiveness(OOPIndex(), DiarySession::defendingTheBox);
    return (1 - std::min(0.05f * CatchupMod(_teamOnBall), 0.2f)) * expectedGoals * (attack / defence) * 100;
}

void MatchEngine::GiveKeeperTheBall(PitchCoord otherwiseAt, bool counterattack)
{
    Player* keeper = Defenders()._activePlayers[0];
    SwitchPossession(keeper ? keeper : FirstOutfieldDefender(), keeper ? kInGoal : otherwiseAt, counterattack);
    TouchBy(_currentPlayer);
    MatchTouch::SetCurrentPosition(_ballLoc);
}

/// A shot that must not go in: mostly held, sometimes tipped over, seldom parried.
void MatchEngine::KeeperSave(bool allowCommentary, ShotType shotType, Player* striker)
{
    Player* keeper = Defenders()._activePlayers[0];
    Credit(keeper, Deed::Save);
    const int roll = _isShootOut ? 0 : engine::Truncate(Random::Real(0, 100));
    const bool isParried = roll > 95, isCorner = roll > 80 && !isParried;
    ShotMade_Event.Raise(striker, true, shotType);
    if (allowCommentary)
        KeeperSave_Event.Raise(keeper, isParried);
    if (isParried)
    {
        const int column = Random::Between(5, 15);
        Parry(Cell(column, Random::Between(25, 28)));
    }
    else if (isCorner)
        AwardCorner();
    else if (!_isShootOut)
        GiveKeeperTheBall(kInGoal, true);
}

/// The ball drops in the box: an attacker shoots again at the next tick, a defender breaks away.
void MatchEngine::Parry(PitchCoord parryLoc)
{
    MatchTouch::AddActionFlags(Touch::Parry);
    MatchTouch::SetActionPosition(parryLoc);
    constexpr float kInScramble = 0.02f;
    const Cover cover = GenerateReceiverCoverageValues(parryLoc, kInScramble, kInScramble, CoverageModifier::None);
    const float point = Random::Real(0, cover.attack.total + cover.defence);
    const bool isRebound = point < cover.attack.total;
    Player* first = isRebound ? cover.attack.At(point) : FirstToBall(parryLoc, kInScramble);
    if (!first)
        return;
    _reboundShot = isRebound;
    RecordTouch(isRebound ? Touch::Pass : Touch::Turnover, first);
    if (!isRebound)
        ParryTurnover_Event.Raise();
    SwitchPossession(first, parryLoc, !isRebound);
}

void MatchEngine::GoalScored(Player* scorer, ShotType shotType)
{
    if (_forceLoss && Attackers().IsUsers())
        return KeeperSave(false, shotType, scorer);

    ++(_teamOnBall == 0 ? _hGoals : _aGoals);
    if (_isShootOut)
        ++(_teamOnBall == 0 ? _activeFixture->_homePenalties : _activeFixture->_awayPenalties);
    else
        CreditGoal(*scorer, shotType);
    GoalScored_Event.Raise(scorer, shotType);
    if (managerMatchAdviceManager)
        managerMatchAdviceManager->HandleGoalScored(scorer);

    if (const int users = UsersSide(); users >= 0)
    {
        playerClubWasBehind =
            playerClubWasBehind || (Lead(users) < 0 && _activeFixture->_fixtureType != FixtureType::U23);
        if (Lead(users) < 0 || (Lead(users) == 0 && _stateIndex >= 2))
            GuardAgainstLeaving();
        CheckGoalAchievements();
    }
    ClearCachedSquadModifiers();
    _kickoff = OOPIndex();
}

/// Free kicks, penalties and rebounds have no assist.
void MatchEngine::CreditGoal(Player& scorer, ShotType shotType)
{
    const bool isAssisted =
        shotType <= ShotType::Corner && _lastPlayer && _lastPlayer != &scorer && _lastPlayer->_squadRef == &Attackers();
    Player* provider = isAssisted ? _lastPlayer : nullptr;
    if (provider)
        ++provider->_lastMatchStats._assists;
    Credit(provider, Deed::Assist);

    ++Attackers()._stats._goals;
    ++Defenders()._stats._conceded;
    ++scorer._lastMatchStats._goals;
    scorer.AdjustMatchRating(Deed::Goal);
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
    {
        Credit(Defenders()._activePlayers[slot], slot == 0 ? Deed::Conceded : Deed::TeamConceded);
        if (Player* mate = Attackers()._activePlayers[slot]; mate != &scorer && mate != provider)
            Credit(mate, Deed::TeamGoal);
    }
}

/// A goal of the user's side in the last two minutes, after which it leads.
void MatchEngine::CheckGoalAchievements()
{
    if (Attackers().IsUsers() && !_isShootOut && GetRemainingMatchDurationInMinutes() <= 1 && Lead(_teamOnBall) > 0)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::ScoreLastMinuteWinner);
}
