#include "calendar/diary/diary_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "match/match_engine.h"

using engine::Random;

namespace
{
/// Pace counts most on the flanks, then in the middle of the last third, for those who attack.
float ValueOfPace(PitchCoord place, bool isAttacking)
{
    static constexpr float kValues[2][2] = {{0.002f, 0.002f}, {0.00075f, 0.00125f}};
    return kValues[place.IsCentral()][isAttacking & (place.y > 18)];
}

/// The shorter the pass, the easier it is for the receiver to shield the ball.
float Shielding(int passDist)
{
    if (passDist < 1)
        return 5;
    return passDist <= 2 ? 2 : passDist <= 4 ? 1 : passDist <= 6 ? 0.5f : 0.25f;
}
}

/// Whose share holds this point.
Player* MatchEngine::Shares::At(float point) const
{
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        if (upTo[slot] >= point && upTo[slot] > 0)
            return side->_activePlayers[slot];
    return nullptr;
}

Player* MatchEngine::Shares::Draw() const { return At(Random::Real(0, total)); }

/// How well each outfield player of one side covers a place: what he is worth there, less for every step that he has to
/// run. Only a live match measures steps across the pitch in full. Most of a match's time is spent here.
template <bool IsAttacking>
MatchEngine::Shares MatchEngine::CoverOf(PitchCoord place, PitchCoord ball, float falloff, float drill)
{
    const int team = IsAttacking ? _teamOnBall : OOPIndex();
    const float modifier = GetSquadModifier(team);
    const int halving = _liveMatch ? 0 : 1;

    std::array<float, MatchSquad::kSlots + 1> reach{}, counts{};
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        const Runner& runner = _onPitch[team].runners[slot];
        if (!runner.player)
            continue;
        const PitchCoord his = (IsAttacking ? runner.withBall : runner.withoutBall).At(ball);
        const int steps = std::abs(his.y - place.y) + (std::abs(his.x - place.x) >> halving);
        const float worth = IsAttacking ? runner.player->GetReceiverAttackValue(place.y, modifier)
                                        : runner.player->GetReceiverDefensiveValue(place.Mirrored().y, modifier);
        reach[slot] = (1.1f - (1 - runner.pace * ValueOfPace(his, IsAttacking)) * (steps + 1) * falloff) * worth;
        counts[slot] = runner.player != _currentPlayer;
    }
    for (std::size_t slot = 0; slot < reach.size(); ++slot) // apart, so that it is done four at a time
        reach[slot] = std::min(std::max(reach[slot], 0.1f), 200.0f);

    Shares shares{_teams[team]};
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        shares.Add(slot, reach[slot] * drill * counts[slot]);
    return shares;
}

/// The man on the ball covers nothing. A pass in a live match also depends on how both sides have trained for its lane.
/// How hard the defence presses is read off its shape as if it attacked the same goal: the scores of the whole world
/// rest on that. Who then gets to the ball is for `FirstToBall`.
MatchEngine::Cover MatchEngine::GenerateReceiverCoverageValues(PitchCoord passDestLoc, float atkFalloff,
                                                               float defFalloff, CoverageModifier covMod)
{
    using enum DiarySession;
    const auto drill = [&](int team, DiarySession centrally, DiarySession wide) {
        if (covMod == CoverageModifier::None)
            return 1.0f;
        return Effectiveness(team, covMod == CoverageModifier::CentralPass ? centrally : wide);
    };
    return {
        CoverOf<true>(passDestLoc, _ballLoc, atkFalloff, drill(_teamOnBall, attackingCentrally, attackingWideAreas)),
        CoverOf<false>(passDestLoc, _ballLoc, defFalloff, drill(OOPIndex(), defendingCentrally, defendingWideAreas))
            .total};
}

/// A defender by lot: the nearer he stands to the place, the likelier. In front of his goal that is a centre-back.
Player* MatchEngine::FirstToBall(PitchCoord place, float falloff)
{
    return CoverOf<false>(place.Mirrored(), _ballLoc.Mirrored(), falloff, 1).Draw();
}

/// Aggression wins more balls and gives away more fouls, the more so under a strict referee.
MatchEngine::Challenge MatchEngine::ProcessChallenge(Player* challenger, Player* recipient, PitchCoord targetLoc,
                                                     int passDist, float disttogoal)
{
    const float attackMod = GetSquadModifier(_teamOnBall);
    const float attack = (recipient->GetReceiverValue(targetLoc.y, attackMod) +
                          recipient->GetPossession(true, attackMod + recipient->_behaviour)) *
                         (0.01f * disttogoal + Shielding(passDist));
    const float bite = Defenders().GetAggressionTacticEffect();
    const float foul = bite * (refereePersonality + 0.08f) * 0.2f * (attack + challenger->_aggression);
    const float defence = (bite + 0.2f) * challenger->_aggression + challenger->_behaviour +
                          challenger->GetDefense(true, GetSquadModifier(OOPIndex()));
    const float point = Random::Real(0, attack + foul + defence);
    if (point < attack)
        return Challenge::BallKept;
    return point < attack + foul ? Challenge::Foul : Challenge::BallWon;
}

/// An outfield player by lot: the more skilled, and the nearer to the place in the formation, the likelier.
Player* MatchEngine::SelectPlayer(int team, Selection selectionStat, PitchCoord loc, float falloff, bool inPos,
                                  const Player* excludePlayer) const
{
    static constexpr float (Player::*kSkills[])(bool, float)
        const = {&Player::GetDefense, &Player::GetPossession, &Player::GetAttacking, &Player::GetFinishing};
    const MatchSquad& side = *_teams[team];
    const bool isForCorner = selectionStat == Selection::CornerReceiver;
    if (Player* tall = isForCorner ? SelectPlayerForCorner(side, excludePlayer) : nullptr)
        return tall;

    const FormationID formation = side.GetFormation(true);
    const Mentality mentality = side.GetMentality(true);
    const DefensiveTactic line = side.GetDefensiveTactic(true);
    const float perStep = loc.IsCentral() ? falloff : 0.8f * falloff;
    Shares shares{&side};
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        const Runner& runner = _onPitch[team].runners[slot];
        if (!runner.player || runner.player == excludePlayer)
            continue;
        const PitchCoord home = inPos ? FormationManager::GetPositionOrigin(formation, slot, mentality)
                                      : FormationManager::GetPositionOrigin(formation, slot, line);
        const int steps = engine::Truncate(runner.pace / (home.IsCentral() ? 20 : 10)) - 3 + home.Distance(loc);
        const float skill = isForCorner ? 0 : (runner.player->*kSkills[static_cast<int>(selectionStat)])(true, 1);
        shares.Add(slot, std::max(skill * (1 - perStep * steps), 0.1f));
    }
    return shares.Draw();
}

/// One of the four tallest, by height; none for a side without three tall men.
Player* MatchEngine::SelectPlayerForCorner(const MatchSquad& team, const Player* excludePlayer)
{
    const auto height = [&](int slot) {
        const Player* player = team._activePlayers[slot];
        return player && player != excludePlayer ? player->_height : 0;
    };
    Shares shares{&team};
    int tall = 0;
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        int taller = 0;
        for (int other = 1; other < MatchSquad::kSlots; ++other)
            taller += height(other) > height(slot) || (height(other) == height(slot) && other < slot);
        if (height(slot) < minHeightForCornerReceiver || taller >= numTallestPlayersConsideredForCorners)
            continue;
        shares.Add(slot, static_cast<float>(height(slot)));
        ++tall;
    }
    return tall >= 3 ? shares.Draw() : nullptr;
}

Player* MatchEngine::FirstOutfieldDefender() const
{
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        if (Player* player = Defenders()._activePlayers[slot])
            return player;
    return nullptr;
}
