#include "calendar/diary/diary_manager.h"
#include "engine/core/random.h"
#include "match/match_engine.h"

using engine::Random;

namespace
{
/// Where a cross comes down, and how good a chance it makes.
struct Delivery
{
    int firstRow, spread;
    float quality;
};
constexpr Delivery kDeliveries[] = {
    {25, 4, 0.65f}, // High
    {26, 3, 0.95f}, // Low
    {26, 2, 1.4f},  // CutBack
};

/// The taller man wins a high ball, the quicker one any other.
bool WinsDuel(const Player* marker, const Player& receiver, CrossType type)
{
    return marker &&
           (type == CrossType::High ? marker->_height > receiver._height : marker->GetPace() > receiver.GetPace());
}
}

/// The nearer to the goal it starts, the likelier a cross finds its man, and the better is his chance.
void MatchEngine::Cross(CrossType crossType)
{
    Player* crosser = _currentPlayer;
    MatchTouch::AddActionFlags(Touch::Cross);
    if (crossType != CrossType::CutBack && !_isFreeKickOn && IsCrossBlocked())
        return;
    ++Attackers()._stats._attemptedCrosses;
    Cross_Event.Raise(crosser);

    const Delivery& delivery = kDeliveries[static_cast<int>(crossType)];
    const int row = Random::Between(delivery.firstRow, 27);
    const PitchCoord target = Cell(Random::Between(10 - delivery.spread, 10 + delivery.spread), row);
    MatchTouch::SetActionPosition(target);
    Player* receiver = CrossReceiver(target);
    if (!receiver)
        return CrossFails(target);

    const Player* marker = SelectPlayer(OOPIndex(), Selection::Defending, target, 0.08f, true);
    const float quality = delivery.quality * (1 - 0.05f * _ballLoc.Distance(Cell(10, PitchLength))) *
                          (WinsDuel(marker, *receiver, crossType) ? 0.95f : 1.05f) *
                          (1 + Effectiveness(_teamOnBall, DiarySession::attackingCrosses) -
                           Effectiveness(OOPIndex(), DiarySession::defendingCrosses));
    if (50 * quality <= Random::Below(0, 100))
        return CrossFails(target);

    ++Attackers()._stats._successfulCrosses;
    crosser->AdjustMatchRating(Player::MatchRatingEvent::CrossSuccess);
    SwitchPossession(receiver, target, false);
    RecordTouch(Touch::None, receiver);
    TouchBy(receiver);
    Shoot(target, quality, ShotType::Cross);
}

/// An early cross is easier to block. Near the goal line the block mostly goes out for a corner.
bool MatchEngine::IsCrossBlocked()
{
    Player* blocker = SelectPlayer(OOPIndex(), Selection::Defending, _ballLoc.Mirrored(), 0.1f, false);
    if (!blocker)
        return false;
    const int rowsToGoalLine = _ballLoc.Mirrored().y;
    const float attack = _currentPlayer->GetAttacking(true, GetSquadModifier(_teamOnBall));
    const float defence = blocker->GetDefense(true, GetSquadModifier(OOPIndex())) - 10 + (rowsToGoalLine - 4);
    if (Random::Real(0, attack + defence) >= defence)
        return false;

    const bool winsBall = rowsToGoalLine > 2 || Random::Below(0, 10) < 4;
    MatchTouch::SetActionPosition(_ballLoc);
    RecordTouch(winsBall ? Touch::Turnover : Touch::Corner, blocker);
    if (winsBall)
    {
        blocker->AdjustMatchRating(Player::MatchRatingEvent::Tackle);
        SwitchPossession(blocker, _ballLoc, true);
    }
    else
        AwardCorner();
    return true;
}

/// Four in ten of the crosses for the centre-forward find another of the front five.
Player* MatchEngine::CrossReceiver(PitchCoord target) const
{
    Player* receiver = SelectPlayer(_teamOnBall, Selection::Attacking, target, 0.06f, true, _currentPlayer);
    if (!receiver || receiver->_position != PlayingPosition::CF || Random::Below(0, 10) >= 4)
        return receiver;
    const MatchSquad::Players& eleven = Attackers()._activePlayers;
    int slot = Random::Between(6, 10);
    if (eleven[slot] == _currentPlayer)
        do
            --slot;
        while (slot > 5 && !eleven[slot]);
    return eleven[slot] ? eleven[slot] : receiver;
}

/// Of thirteen, two go out for a corner, three to the goalkeeper, and eight are cleared.
void MatchEngine::CrossFails(PitchCoord target)
{
    using enum Player::MatchRatingEvent;
    const int roll = Random::Below(0, 13);
    _currentPlayer->AdjustMatchRating(roll < 2 ? CrossSuccess : CrossUnsuccessful);
    if (roll < 2)
    {
        AwardCorner();
        RecordTouch(Touch::Corner, _currentPlayer);
    }
    else if (roll < 5)
    {
        const Player* keeper = Defenders()._activePlayers[0];
        RecordTouch(keeper ? Touch::Save : Touch::Turnover, keeper ? keeper : FirstOutfieldDefender());
        GiveKeeperTheBall(target, true);
    }
    else
        ClearBall(SelectPlayer(OOPIndex(), Selection::Defending, _ballLoc.Mirrored(), 0.06f, false), target, 6, 12);
}
