#include "engine/core/random.h"
#include "match/match_engine.h"

using engine::Random;

namespace
{
using Deed = Player::MatchRatingEvent;

constexpr int kGoalLine = MatchEngine::PitchLength - 1;
constexpr float kReachLostPerStep = 0.1f;

/// Where across the pitch a pass goes: so many times in thirty to the first columns, otherwise to the second.
struct Aim
{
    struct Columns
    {
        int left, right;
    };
    int ofThirty;
    Columns first, second;
};

/// By the side's exploit tactic, with the ball on the left, in the centre and on the right.
constexpr Aim kAims[][3] = {
    {{2, {16, 20}, {2, 10}}, {30, {1, 19}, {}}, {2, {0, 4}, {9, 17}}},        // Balanced
    {{18, {6, 14}, {0, 5}}, {30, {2, 18}, {}}, {18, {6, 14}, {15, 20}}},      // Centrally
    {{18, {0, 5}, {6, 14}}, {15, {0, 7}, {13, 20}}, {18, {15, 20}, {6, 14}}}, // BothSides
    {{21, {0, 5}, {6, 14}}, {18, {0, 6}, {14, 20}}, {9, {15, 20}, {6, 14}}},  // LeftSide
    {{9, {0, 5}, {6, 14}}, {18, {14, 20}, {0, 6}}, {21, {15, 20}, {6, 14}}},  // RightSide
};

/// Near the goal every pass looks for the middle.
int PassColumn(PitchCoord ball, ExploitTactic tactic)
{
    if (ball.y >= 24)
        return Random::Between(4, 16);
    if (ball.y >= 22)
        return Random::Between(2, 18);
    if (static_cast<std::size_t>(tactic) >= std::size(kAims))
        return 0;
    const Aim& aim = kAims[static_cast<int>(tactic)][(ball.x > 4) + (ball.x >= 16)];
    const Aim::Columns& columns = aim.ofThirty == 30 || Random::Below(0, 30) < aim.ofThirty ? aim.first : aim.second;
    return Random::Between(columns.left, columns.right);
}

/// A dribbler may step aside by one column, but not towards a touchline that is close.
int DribbleColumn(int column) { return Random::Between(column - (column > 1), column + (column < 19)); }

int DistanceToGoal(PitchCoord place)
{
    return std::min(MatchEngine::PitchLength + std::abs(place.x - 10) - place.y, 20);
}

/// The more directly a side plays in this third of the pitch, the less safe are its passes.
float Care(const MatchSquad& side, int row)
{
    constexpr float kBuilding[] = {1, 0.5f, 0.4f, 0.4f}, kCreating[] = {1, 0.6f, 0.4f, 0.4f};
    constexpr float kByStyle[] = {0.35f, 1, 0.6f, 0.4f, 0.35f, 0.35f};
    if (row <= 10)
        return kBuilding[static_cast<int>(side.GetBuildTactic())];
    if (row <= 17)
        return kCreating[static_cast<int>(side.GetCreateTactic())];
    return kByStyle[static_cast<int>(side._playStyle)];
}
}

/// A pass over so many rows; four in ten of those that gain a single row are a dribble instead.
void MatchEngine::CheckForChallenge(int passDist, bool reduceDistPenalty)
{
    Player* carrier = _currentPlayer;
    const bool isDribble = passDist == 1 && Random::Below(0, 10) < 4;
    const int column = isDribble ? DribbleColumn(_ballLoc.x) : PassColumn(_ballLoc, Attackers().GetExploitTactic());
    const PitchCoord target = Cell(column, std::clamp(_ballLoc.y + passDist, 0, kGoalLine));
    if (isDribble)
        MatchTouch::ClearFlags();
    MatchTouch::AddActionFlags(isDribble ? Touch::Dribble : Touch::Pass);
    MatchTouch::SetActionPosition(target);

    const CoverageModifier lane =
        column >= 5 && column <= 15 ? CoverageModifier::CentralPass : CoverageModifier::WidePass;
    const Cover cover = GenerateReceiverCoverageValues(target, kReachLostPerStep, kReachLostPerStep, lane);
    if (!IsContested(cover, target, passDist, reduceDistPenalty))
        return CompletePass(isDribble ? carrier : DrawReceiver(cover.attack, 2, 10, 7), target);

    ++Defenders()._stats._attemptedChallenges;
    Player* challenger = FirstToBall(target, kReachLostPerStep);
    Player* receiver = isDribble ? carrier : DrawReceiver(cover.attack, 3, 10, 7);
    if (!challenger || !receiver)
        return RecordTouch(Touch::None);
    switch (ProcessChallenge(challenger, receiver, target, passDist, static_cast<float>(DistanceToGoal(target))))
    {
    case Challenge::BallKept:
        if (isDribble)
        {
            carrier->AdjustMatchRating(Deed::SuccessfulDribble);
            MatchTouch::SetActionPosition(_ballLoc);
        }
        return CompletePass(receiver, target);
    case Challenge::BallWon:
        return LoseBall(challenger, target, isDribble);
    case Challenge::Foul:
        return Foul(carrier, challenger);
    }
}

/// Short, careful passes in the own half mostly go through; long ones, and those near the goal, meet a defender.
bool MatchEngine::IsContested(const Cover& cover, PitchCoord target, int passDist, bool reduceDistPenalty)
{
    const int length = reduceDistPenalty ? passDist - 3 : passDist;
    const float room = std::min(1 + 0.02f * (12 - target.y), 1.6f);
    const float attack = (1.4f - 0.08f * length) * Care(Attackers(), _ballLoc.y) * room *
                         (2 * Attackers().GetAttackRating() * GetSquadModifier(_teamOnBall) + cover.attack.total);

    struct Pressure
    {
        float perRowPassed, perRowUpfield, nearGoal;
    };
    const Pressure pressure = _ballLoc.IsCentral() ? Pressure{0.1f, 0.08f, 6} : Pressure{0.05f, 0.06f, 1};
    const float defence =
        (pressure.perRowPassed * passDist + std::max(pressure.perRowUpfield * (target.y - 18) + 1, 0.2f) +
         pressure.nearGoal / DistanceToGoal(target)) *
        (2 * Defenders().GetDefensiveRating() * GetSquadModifier(OOPIndex()) + cover.defence);
    return Random::Real(0, attack + defence) > attack;
}

/// Some of the balls that are meant for the centre-forward run on to another of the front players.
Player* MatchEngine::DrawReceiver(const Shares& attack, int layOffs, int outOf, int firstSlot) const
{
    Player* receiver = attack.Draw();
    if (!receiver || receiver->_position != PlayingPosition::CF || Random::Below(0, outOf) >= layOffs)
        return receiver;
    Player* other = Attackers()._activePlayers[Random::Below(firstSlot, MatchSquad::kSlots)];
    return other && other != _currentPlayer ? other : receiver;
}

/// A dribbler is his own receiver, and has played no pass.
void MatchEngine::CompletePass(Player* receiver, PitchCoord target)
{
    if (receiver && receiver != _currentPlayer)
    {
        ++_currentPlayer->_lastMatchStats._successfulPasses;
        ++Attackers()._stats._successfulPasses;
        _currentPlayer->AdjustMatchRating(Deed::SuccessfulPass);
    }
    RecordTouch(Touch::None, receiver);
    SwitchPossession(receiver, target, false);
}

/// Two in five lost passes count as a tackle, the others as given away.
void MatchEngine::LoseBall(Player* challenger, PitchCoord target, bool wasDribble)
{
    if (wasDribble || Random::Below(0, 5) < 2)
    {
        ++Defenders()._stats._successfulChallenges;
        challenger->AdjustMatchRating(Deed::Tackle);
    }
    _currentPlayer->AdjustMatchRating(wasDribble ? Deed::UnSuccessfulDribble : Deed::FailedPass);
    _currentPlayer->_lastMatchStats._failedPasses += !wasDribble;
    Attackers()._stats._failedPasses += !wasDribble;
    RecordTouch(Touch::Turnover, challenger);
    SwitchPossession(challenger, target, true);
}

/// A long ball to anywhere; the longer it is, the fewer team-mates get near it.
void MatchEngine::ClearanceForChallenge(int passDist)
{
    const PitchCoord target = Cell(Random::Between(0, 20), std::min(_ballLoc.y + passDist, kGoalLine));
    const float falloff = 0.015f * passDist + 0.01f;
    const Cover cover = GenerateReceiverCoverageValues(target, falloff, kReachLostPerStep, CoverageModifier::None);
    const auto fallsTo = [&](Player* player, Touch outcome) {
        if (!player)
            return;
        MatchTouch::AddActionFlags(Touch::Clearance);
        MatchTouch::SetActionPosition(target);
        RecordTouch(outcome, player);
        SwitchPossession(player, target, outcome == Touch::Turnover);
    };

    const float point = Random::Real(0, cover.attack.total + cover.defence);
    if (point <= cover.attack.total)
        return fallsTo(cover.attack.At(point), Touch::None);

    ++Defenders()._stats._attemptedChallenges;
    Player* challenger = FirstToBall(target, kReachLostPerStep);
    Player* recipient = DrawReceiver(cover.attack, 3, 17, 8);
    if (!challenger || !recipient)
        return;
    switch (ProcessChallenge(challenger, recipient, target, passDist, falloff))
    {
    case Challenge::BallKept:
        return fallsTo(recipient, Touch::None);
    case Challenge::BallWon:
        ++Defenders()._stats._successfulChallenges;
        challenger->AdjustMatchRating(Deed::Tackle);
        return fallsTo(challenger, Touch::Turnover);
    case Challenge::Foul:
        return Foul(_currentPlayer, challenger);
    }
}

/// A defender gets to a ball in his box first, and sends it so many rows upfield.
void MatchEngine::ClearBall(Player* clearer, PitchCoord place, int shortest, int longest)
{
    if (!clearer)
        return;
    ++Defenders()._stats._clearances;
    clearer->AdjustMatchRating(Deed::Clearance);
    RecordTouch(Touch::Turnover, clearer);
    SwitchPossession(clearer, place, false);
    TouchBy(clearer);
    MatchTouch::SetCurrentPosition(_ballLoc);
    ClearanceForChallenge(Random::Between(shortest, longest));
}
