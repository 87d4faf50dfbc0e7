#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "match/match_engine.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/debug_manager.h"

using engine::Random;

namespace
{
/// For four weeks after the user has raised the matter, his players are more careful.
bool WasWarnedAboutDiscipline(const MatchSquad& side)
{
    if (!side.IsUsers())
        return false;
    const int week = User().userMessageData.ManagerQuestionDisciplineWeek;
    return week > 0 && week + 4 >= DateManager::GetWeek();
}

/// Those who are left take the first slots, each the best man for it: somebody has to go in goal.
void CloseRanks(MatchSquad& side)
{
    MatchSquad::Players left = std::exchange(side._activePlayers, {});
    const FormationID formation = side.GetFormation(true);
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
    {
        const PitchCoord home = FormationManager::GetPositionOrigin(formation, slot);
        const PlayingPosition position = FormationManager::GetRoleForPos(formation, slot);
        Player* best = HighestScoring(left, [&](const Player& player) {
            return std::pair(player._position == position,
                             player.GetSelectionRating(home, SelectionPreference::Default));
        });
        side._activePlayers[slot] = best;
        std::ranges::replace(left, best, static_cast<Player*>(nullptr));
    }
}
}

/// The ball stays where it is; the free kick or the penalty is taken at the next tick.
void MatchEngine::Foul(Player* victim, Player* fouler, Card card)
{
    ++_foulsInHalf;
    ++Defenders()._stats._foulsMade;
    fouler->AdjustMatchRating(Player::MatchRatingEvent::Foul);
    fouler->_lastMatchStats._fouls += fouler->_position != PlayingPosition::GK;
    const bool isPenalty = _ballLoc.y >= 25 && _ballLoc.IsCentral();
    (isPenalty ? _penaltyGiven : _freekickGiven) = true;

    if (card == Yellow)
    {
        ++Defenders()._stats._yellowCards;
        ++fouler->_lastMatchStats._yellowCards;
    }
    else if (card != NoCard)
        SendOff(*fouler, card);
    FoulEvent.Raise(isPenalty, card, fouler, victim);

    StartLogging(_stateIndex);
    TouchBy(victim);
    MatchTouch::SetCurrentPosition(_ballLoc);
    MatchTouch::SetActionPosition(_ballLoc);
    MatchTouch::AddActionFlags(Touch::Dribble);
    RecordTouch(Touch::Foul, fouler);
}

/// Of some 420 fouls one is a straight red and 24 are yellow. Referees go easy on ten men, and book nobody of nine.
MatchEngine::Card MatchEngine::DrawCard(const Player& fouler) const
{
    const int players = _onPitch[OOPIndex()].count;
    if (players < 10)
        return NoCard;
    const float leniency = (1 - refereePersonality) * 100 + (WasWarnedAboutDiscipline(Defenders()) ? 100 : 0);
    const int roll =
        engine::Truncate(players == 10 ? Random::Real(1, leniency + 500) : Random::Real(0, leniency + 350));
    if (roll > 24)
        return NoCard;
    const Card card = roll == 0 ? StraightRed : fouler._lastMatchStats._yellowCards > 0 ? SecondYellow : Yellow;
    return DebugManager::StopRedCards && card != Yellow ? NoCard : card;
}

/// A ban counts the match in which it was earned. Two yellow cards count as one red, and no more as yellow.
void MatchEngine::SendOff(Player& fouler, Card card)
{
    MatchSquad& side = Defenders();
    if (card == SecondYellow)
    {
        --side._stats._yellowCards;
        fouler._lastMatchStats._yellowCards = 0;
    }
    ++side._stats._redCards;
    ++fouler._lastMatchStats._redCards;
    side._activePlayers.at(side.PlayerIndex(&fouler)) = nullptr;
    UpdateActiveSquad();
    fouler.SuspendPlayer(card == SecondYellow ? 2 : Random::Between(3, 4), _activeFixture->_compID, true, 0);
    fouler.AdjustMatchRating(Player::MatchRatingEvent::RedCard);
}

/// The side that has lost a man, and the other if it is short too. But there a user's ten stay where he has put them.
void MatchEngine::UpdateActiveSquad()
{
    for (MatchSquad* side : _teams)
        if (GetRemainingPlayers(side) < MatchSquad::kSlots && (side == &Defenders() || !side->IsRunByUser()))
            CloseRanks(*side);
    ClearCachedSquadModifiers();
    LookAtSides();
}
