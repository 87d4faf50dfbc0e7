#include "calendar/diary/diary_manager.h"
#include "match/match_engine.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

/// A factor on a side's ratings in every duel: its numbers, its class against the other's, its crowd and its staff.
/// With the ball a big lead slackens it; without, a counter-attack catches it out.
float MatchEngine::GetSquadModifier(int teamIndex)
{
    constexpr float kHomeAdvantage = 1.025f;
    MatchSquad& side = *_teams[teamIndex];
    float &strength = cachedTeamMods[teamIndex], &staff = cachedStaffMods[teamIndex];
    if (strength <= 0)
    {
        const float theirs = _teams[1 - teamIndex]->GetTeamRating();
        strength = theirs > 0 ? std::clamp(side.GetTeamRating() / theirs, 0.85f, 1.15f) : 1;
    }
    if (staff <= 0)
        staff =
            _activeFixture->_fixtureType == FixtureType::Friendly ? side.GetStaffModForFriendly() : side.GetStaffMod();

    const int players = _onPitch[teamIndex].count;
    float modifier = (players == 11 ? 1 : players == 10 ? 0.8f : 0.6f) * strength;
    if (teamIndex == 0 && !_isNeutral)
        modifier *= kHomeAdvantage;
    if (teamIndex == _teamOnBall)
        modifier *= std::max(1 - 0.015f * CatchupMod(teamIndex), 0.88f);
    else if (_ballLoc.y <= 22)
        modifier *= 1 - 0.01f * _activeCounter;
    return modifier * staff;
}

int MatchEngine::GetRemainingPlayers(const MatchSquad* squad)
{
    return MatchSquad::kSlots - static_cast<int>(std::ranges::count(squad->_activePlayers, nullptr));
}

void MatchEngine::ClearCachedSquadModifiers()
{
    cachedTeamMods = {-1, -1};
    for (MatchSquad* side : _teams)
        if (side)
            side->ClearCachedRatings();
}

/// What the user's training, and his words at half-time, are worth in one area of play.
float MatchEngine::GetOurTacticalEffectiveness(DiarySession tactic) const
{
    const bool wasStressed = tactic == halfTimeTeamTalkDefendingBoost || tactic == halfTimeTeamTalkAttackingBoost;
    return User().diary.GetTacticalEffectivenessForEvent(tactic) +
           (wasStressed ? teamTalkTacticalEffectivenessBoost : 0);
}

float MatchEngine::GetOppTacticalEffectiveness(DiarySession tactic)
{
    const float prepared = Club::GetAITacticsAndTacticalEffectiveness(tactic);
    return prepared > 0 ? prepared : 1;
}

/// How well a side is drilled in one area of play. Only a live match asks.
float MatchEngine::Effectiveness(int team, DiarySession tactic) const
{
    if (!_liveMatch)
        return 1;
    return _teams[team]->IsUsers() ? GetOurTacticalEffectiveness(tactic) : GetOppTacticalEffectiveness(tactic);
}
