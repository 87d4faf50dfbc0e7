#include "calendar/diary/diary_manager.h"
#include "engine/core/random.h"
#include "match/match_engine.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

#include <span>

using engine::Random;

namespace
{
constexpr PitchCoord kPenaltySpot = {10, 26};

/// From this row on a free kick is sent into the box: the more direct the style, the sooner.
int FirstRowForCrossing(PlayStyle style)
{
    constexpr int kByStyle[] = {22, 21, 19, 18, 20, 22};
    return kByStyle[static_cast<int>(style)];
}
}

/// The club's usual taker, unless he can't.
Player* MatchEngine::IfOnPitch(Player* taker) const
{
    return Attackers().PlayerIndex(taker) >= 0 && !taker->IsInjured() ? taker : nullptr;
}

/// About one corner in four finds a head; one that is harder to reach is the better chance.
void MatchEngine::Corner()
{
    _cornerGiven = false;
    MatchSquad& side = Attackers();
    ++side._stats._corners;
    const bool isRight = Random::Below(0, 2) == 1;
    _ballLoc = Cell(isRight ? 20 : 0, PitchLength - 1);
    const SquadController& squad = *side._club->_squadController;
    Player* taker = IfOnPitch(isRight ? squad.GetCornerRightTaker() : squad.GetCornerLeftTaker());
    if (!taker)
        taker = HighestScoring(std::span(side._activePlayers).subspan(1),
                               [](const Player& player) { return player.GetPossession(true); });
    if (!taker)
        return GiveKeeperTheBall(_ballLoc, false);
    _currentPlayer = taker;
    CornerTaken_Event.Raise(taker);

    const int column = Random::Between(7, 13);
    const PitchCoord target = Cell(column, Random::Between(24, 27));
    const float quality = target.Distance(Cell(10, PitchLength)) * 0.02f + 0.25f;
    TouchBy(taker);
    MatchTouch::SetCurrentPosition(_ballLoc);
    MatchTouch::SetActionPosition(_ballLoc);
    MatchTouch::AddActionFlags(Touch::Corner);
    RecordTouch(Touch::None);
    MatchTouch::SetActionPosition(target);
    MatchTouch::AddActionFlags(Touch::Corner | Touch::Cross);

    const float defence = 100 * Effectiveness(OOPIndex(), DiarySession::defendingSetPlays);
    const float attack = 100 * quality * Effectiveness(_teamOnBall, DiarySession::attackingSetPlays);
    if (Random::Real(0, defence + attack) <= defence)
        return CornerDefended(target);

    Player* header = side._activePlayers[Random::Between(2, 10)];
    if (!header || header == taker)
        header = SelectPlayer(_teamOnBall, Selection::CornerReceiver, _ballLoc, 0, true, taker);
    if (!header)
        return CornerDefended(target);
    SwitchPossession(header, target, false);
    MatchTouch::SetPlayerTo(side.PlayerIndex(header)); // kick and header are one touch, the taker's
    Shoot(target, quality, ShotType::Corner);
}

/// Of a hundred, 12 go out again, 38 are won outright, and half are headed away. The keeper takes those on his line.
void MatchEngine::CornerDefended(PitchCoord target)
{
    const int roll = Random::Below(0, 100);
    Player *keeper = Defenders()._activePlayers[0], *defender = FirstOutfieldDefender();
    if (roll < 12)
    {
        RecordTouch(Touch::Corner);
        AwardCorner();
    }
    else if (roll >= 50 && defender)
        ClearBall(SelectPlayer(OOPIndex(), Selection::CornerReceiver, _ballLoc.Mirrored(), 0.06f, true), target, 5, 12);
    else if (keeper && (target.y == 27 || !defender))
    {
        CornerInterceptedByKeeper_Event.Raise(keeper);
        RecordTouch(Touch::Save, keeper);
        GiveKeeperTheBall(target, true);
    }
    else
    {
        CornerCleared_Event.Raise(defender);
        RecordTouch(Touch::Turnover, defender);
        SwitchPossession(defender, target, true);
    }
}

/// Played short in midfield, shot from in front of the goal, crossed from anywhere else. A foul meanwhile gives
/// another.
void MatchEngine::FreeKick()
{
    _freekickGiven = false;
    _isFreeKickOn = true;
    const bool isShort = _ballLoc.y < FirstRowForCrossing(Attackers().GetPlayStyle(true));
    const bool isDirect = _ballLoc.y >= 22 && std::abs(_ballLoc.x - 10) <= 4;
    Player* taker = IfOnPitch(Attackers()._club->_squadController->GetFreeKickTaker(_ballLoc.y));
    if (!taker)
        taker = SelectPlayer(_teamOnBall, isDirect ? Selection::Finishing : Selection::Midfielding, _ballLoc, 0, true);
    SwitchPossession(taker, _ballLoc, false);
    TouchBy(_currentPlayer);
    MatchTouch::SetActionPosition(_ballLoc);
    MatchTouch::AddActionFlags(Touch::FreeKick);

    if (isShort)
        CheckForChallenge(Random::Between(2, 3), true);
    else if (isDirect)
        Shoot(_ballLoc, 1.5f, ShotType::Freekick);
    else
        Cross(Random::Below(0, 4) == 0 ? CrossType::Low : CrossType::High);
    _isFreeKickOn = false;
}

void MatchEngine::Penalty()
{
    _penaltyGiven = false;
    _ballLoc = kPenaltySpot;
    Player* taker = IfOnPitch(Attackers()._club->_squadController->GetPenaltyTaker());
    if (!taker)
        taker = HighestScoring(Attackers()._activePlayers, [](const Player& player) {
            return std::pair(!player.IsInjured(), player.GetFinishing(false));
        });
    _currentPlayer = taker;
    TouchBy(taker);
    Shoot(kPenaltySpot, 2.6f, ShotType::Penalty);
}
