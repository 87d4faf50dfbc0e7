/*
 * Puts players into the slots of a formation and swaps them with the reserves. Place is the step
 * that ties a man to a slot, with a pointer back to this side and a spot on the pitch;
 * UpdateActivePlayers repeats it for the whole side and SubstitutePlayer runs it for one slot. A
 * slot number must therefore mean the same in _activePlayers and in the formation.
 */
#include "match/formation_manager.h"
#include "match/match_squad.h"
#include "squad/eleven.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

MatchSquad MatchSquad::CreateMatchSquadFromSquadAndPlayersListToGetRatings(const MatchSquad& baseSquad,
                                                                           const Players& currentPlayers)
{
    MatchSquad copy;
    copy._formation = baseSquad.GetFormation(true);
    copy._playStyle = baseSquad.GetPlayStyle(true);
    copy._defenseTactic = baseSquad.GetDefensiveTactic(true);
    copy._mentality = baseSquad.GetMentality(true);
    copy._aggressionTactic = baseSquad.GetAggressionTactic(true);
    copy._defensiveFormation = baseSquad._defensiveFormation;
    copy._shooting = baseSquad._shooting;
    copy._final3rd = baseSquad._final3rd;
    copy._exploit = baseSquad._exploit;
    copy._build = baseSquad._build;
    copy._create = baseSquad._create;
    copy._activePlayers = currentPlayers;
    // Without this flag the defence, midfield and attack ratings of the copy would all come back
    // as 0.
    copy._initialised = true;
    return copy;
}

bool MatchSquad::IsUsers() const { return _club && _club == MyClub(); }
bool MatchSquad::IsRunByUser() const { return IsUsers() && IsFootballRole(User().userRole); }

int MatchSquad::PlayerIndex(const Player* player) const
{
    const auto slot = std::ranges::find(_activePlayers, player);
    // An empty slot holds null, so a search for null could hit one; the test on player turns that
    // into -1.
    return player && slot != _activePlayers.end() ? static_cast<int>(slot - _activePlayers.begin()) : -1;
}

void MatchSquad::Place(int slot, Player& player)
{
    _activePlayers.at(slot) = &player;
    player._squadRef = this;
    player.SetActivePosition(slot, FormationManager::GetPositionOrigin(GetFormation(true), slot));
}

void MatchSquad::UpdateActivePlayers()
{
    for (int slot = 0; slot < kSlots; ++slot)
        if (Player* player = _activePlayers[slot])
            Place(slot, *player);
    ClearCachedRatings();
}

bool MatchSquad::IsSubAvailable(PlayingPosition pos) const
{
    return std::ranges::any_of(_reserves, [pos](const Player* sub) { return sub && sub->_position == pos; });
}

/// Whoever has been taken off doesn't come back.
Player* MatchSquad::GetBestSub(PitchCoord pos) const
{
    const auto rating = [pos](const Player& sub) { return sub.GetRatingForLocation(pos); };
    Player* best =
        HighestScoring(_reserves, rating, [](const Player& sub) { return sub._lastMatchStats._endTime < 0; });
    return best && rating(*best) > 0 ? best : nullptr;
}

void MatchSquad::SubstitutePlayer(int index, Player* sub)
{
    const auto seat = std::ranges::find(_reserves, sub);
    if (!sub || seat == _reserves.end())
        return;
    // A slot out of range throws here, before the reserves have changed.
    Player* off = _activePlayers.at(index);
    // Erased before the push_back below, which could leave seat invalid.
    _reserves.erase(seat);
    if (off)
        _reserves.push_back(off);
    Place(index, *sub);
}
