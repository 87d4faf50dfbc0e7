#include "engine/core/random.h"
#include "match/match_engine.h"
#include "squad/eleven.h"

using engine::Random;

namespace
{
constexpr int kFirstKicks = 10, kLastFreeKick = 18;
constexpr int kShootoutPeriod = 5;

/// The best finisher who hasn't had his turn; when all have, they start again.
Player* NextTaker(const MatchSquad& side)
{
    const auto hasTurn = [](const Player* player) { return player && !player->_lastMatchStats._tookPenalty; };
    if (std::ranges::none_of(side._activePlayers, hasTurn))
        for (Player* player : side._activePlayers)
            if (player)
                player->_lastMatchStats._tookPenalty = false;
    return HighestScoring(
        side._activePlayers, [](const Player& player) { return player.GetFinishing(false); },
        [&](const Player& player) { return hasTurn(&player); });
}

/// After so many kicks, the home side's first: the other side can't catch up any more.
bool IsShootoutDecided(const Fixture& fixture, int kicks)
{
    const int lead = fixture._homePenalties - fixture._awayPenalties;
    if (kicks > kFirstKicks)
        return kicks % 2 == 0 && lead != 0;
    return lead > 5 - kicks / 2 || -lead > 5 - (kicks + 1) / 2;
}
}

void MatchEngine::PenaltyShootout()
{
    EndMatchSpeedBoost();
    PenaltyShootout_Event.Raise();
    forceEndShootout = -1;
    _teamOnBall = 1;
    _stateIndex = 1;
    _isShootOut = true;
}

/// Six in ten go in. After nine kicks each the lot decides: one side scores, the other misses.
void MatchEngine::ShootoutPenalty()
{
    if (_stateIndex > kLastFreeKick && forceEndShootout < 0)
        forceEndShootout = _forceLoss ? 1 - UsersSide() : Random::Below(0, 2);
    _ballLoc = {10, 25};
    _currentPlayer = nullptr;
    Player* taker = NextTaker(Attackers());
    taker->_lastMatchStats._tookPenalty = true;
    StartLogging(kShootoutPeriod);
    TouchBy(taker);
    MatchTouch::AddActionFlags(Touch::ShootoutPen);
    MatchTouch::SetCurrentPosition(_ballLoc);
    MatchTouch::SetActionPosition(_ballLoc);

    if (forceEndShootout < 0 ? Random::Below(0, 100) < 60 : forceEndShootout == _teamOnBall)
    {
        RecordTouch(Touch::Goal, taker);
        GoalScored(taker, ShotType::Penalty);
    }
    else if (Random::Below(0, 2) == 0)
    {
        RecordTouch(Touch::Save, taker);
        KeeperSave(true, ShotType::Penalty, taker);
    }
    else
    {
        RecordTouch(Touch::GoalKick, taker);
        ShotMade_Event.Raise(taker, false, ShotType::Penalty);
    }
}

bool MatchEngine::IsLastKick() const { return _isShootOut && IsShootoutDecided(*_activeFixture, _stateIndex); }

/// The home side kicks first, and it is over as soon as it is decided.
void MatchEngine::LiveShootoutKick()
{
    if (shootoutOver)
        return MatchEnded(false);
    _teamOnBall = (_stateIndex + 1) % 2;
    ShootoutPenalty();
    shootoutOver = IsLastKick();
    if (shootoutOver)
        WriteScore();
    else
        ++_stateIndex;
}

/// The visitors kick first, and the first ten kicks are all taken.
void MatchEngine::HeadlessShootout()
{
    PenaltyShootout();
    while (_stateIndex <= kFirstKicks || !IsShootoutDecided(*_activeFixture, _stateIndex - 1))
    {
        _teamOnBall = _stateIndex % 2;
        ShootoutPenalty();
        ++_stateIndex;
    }
    WriteScore();
}
