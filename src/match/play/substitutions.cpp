#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "match/match_engine.h"

using engine::Random;
using engine::Truncate;

namespace
{
/// A player who might come off, and for whom.
struct Change
{
    int slot = -1;
    Player* sub = nullptr;
    int need = 0;
};

/// Tired legs always count. Well ahead a manager spares the booked; behind he loses patience with a poor match.
int NeedToComeOff(const Player& player, int lead)
{
    const int tiredness = 100 - Truncate(player._fitness);
    const int bookings = player._lastMatchStats._yellowCards, rating = player._matchRating[0];
    if (lead >= 2)
        return tiredness - 10 + lead * (15 * bookings + 10);
    if (lead >= 0)
        return tiredness + 10 * bookings + (850 - rating) / (lead == 1 ? 20 : 10);
    return tiredness + 5 * bookings + (800 - rating) / 5;
}

/// An injured player before all others; else the starter whose going helps most, with the best man on the bench. A
/// goalkeeper stays on while he can, but an outfield player doesn't stay in goal.
Change MostNeededChange(const MatchSquad& side, int lead)
{
    Change best;
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
    {
        Player* player = side._activePlayers[slot];
        const bool isKeeperInGoal = player && slot == 0 && player->_position == PlayingPosition::GK;
        const bool isToStay = player && (isKeeperInGoal || player->_lastClubMatchStartTime > 0);
        if (!player || (isToStay && !player->IsInjured()))
            continue;
        const PitchCoord home = FormationManager::GetPositionOrigin(side.GetFormation(true), slot);
        Player* sub = side.GetBestSub(home);
        if (player->IsInjured())
            return {slot, sub, std::numeric_limits<int>::max()};
        if (!sub)
            continue;
        const int lossOfClass = Truncate(player->GetActiveRating() - sub->GetRatingForLocation(home));
        if (const int need = NeedToComeOff(*player, lead) + 25 - lossOfClass; need > best.need)
            best = {slot, sub, need};
    }
    return best;
}
}

/// A manager looks at his bench every few minutes of the last half hour, when the others have the ball. Now and then he
/// makes two changes at once; an assistant suggests them one at a time, or the second would go unheard.
void MatchEngine::CheckBench(int team)
{
    if (_matchTicks != _nextSubFrame[team])
        return;
    if (team == _teamOnBall)
    {
        ++_nextSubFrame[team];
        return;
    }
    ProcessSubstitution(team, true);
    if (!AssistantAdvises(team) && Random::Below(0, _activeFixture->_fixtureType == FixtureType::Friendly ? 2 : 4) == 1)
        ProcessSubstitution(team, true);
}

bool MatchEngine::ProcessSubstitution(int teamIndex, bool activePlay)
{
    const MatchSquad& side = *_teams[teamIndex];
    if (side._stats._subsMade >= subCount)
        return false;
    const Change change = MostNeededChange(side, Lead(teamIndex));
    if (activePlay)
        _nextSubFrame[teamIndex] += Random::Below(60, 120);
    if (!change.sub)
        return false;
    if (change.need > (Lead(teamIndex) >= 2 ? 20 : 45))
    {
        if (AssistantAdvises(teamIndex) && managerMatchAdviceManager)
            managerMatchAdviceManager->HandleSubstitution(teamIndex, change.slot, change.sub);
        else
            DoSubstitution(teamIndex, change.slot, change.sub);
    }
    return true;
}

void MatchEngine::DoSubstitution(int teamIndex, int worstPlayerIndex, Player* subToUse)
{
    MatchSquad& side = *_teams.at(teamIndex);
    Player* off = side._activePlayers.at(worstPlayerIndex);
    if (!off || std::ranges::count(side._reserves, subToUse) == 0)
        return;
    side.SubstitutePlayer(worstPlayerIndex, subToUse);
    ManualSubstitution(side._club, subToUse, off);
}

void MatchEngine::ManualSubstitution(Club* club, Player* on, Player* off)
{
    const auto now = static_cast<std::int16_t>(GetMatchTime());
    on->_lastClubMatchStartTime = off->_lastMatchStats._endTime = now;
    on->NewMatchRating();
    ++_teams[club == _teams[0]->_club ? 0 : 1]->_stats._subsMade;
    if (_currentPlayer == off) // nobody plays on from the bench
        _currentPlayer = on;
    LookAtSides();
    StartLogging(_stateIndex);
    SubstitutionEvent.Raise(club, on, off);
}
