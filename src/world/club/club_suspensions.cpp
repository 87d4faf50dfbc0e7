#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
bool IsLeague(CompetitionID comp) { return CompetitionManager::IsLeagueOrPlayoffID(comp); }

/// A ban in the league holds in its play-offs too, whichever division either belongs to.
auto BansIn(CompetitionID comp, int playerID)
{
    return [comp, playerID](const MatchBan& ban) {
        return ban._playerID == playerID && (ban._compID == comp || (IsLeague(comp) && IsLeague(ban._compID)));
    };
}
}

void Club::AddSuspension(const Player& player, CompetitionID comp, int duration)
{
    AddSuspension(player._pID, comp, duration);
}

void Club::AddSuspension(int playerID, CompetitionID comp, int duration)
{
    PasteSuspension({playerID, comp, static_cast<std::int16_t>(duration)});
}

/// League bans stand under the club's own league; outside the leagues there are none.
void Club::PasteSuspension(const MatchBan& suspension)
{
    const bool isLeague = IsLeague(suspension._compID);
    if (isLeague && !_currentLeague)
        return;
    _suspensions.push_back(suspension);
    if (isLeague)
        _suspensions.back()._compID = _currentLeague->_compID;
}

bool Club::CheckForSuspension(const Player& player, CompetitionID comp) const
{
    return CheckForSuspension(player._pID, comp);
}

bool Club::CheckForSuspension(int playerID, CompetitionID comp) const
{
    return std::ranges::any_of(_suspensions, [isBan = BansIn(comp, playerID)](const MatchBan& ban) {
        return isBan(ban) && ban._duration > 0;
    });
}

int Club::GetSuspensionDuration(int playerID, CompetitionID comp) const
{
    const auto ban = std::ranges::find_if(_suspensions, BansIn(comp, playerID));
    return ban == _suspensions.end() ? 0 : ban->_duration;
}

int Club::MatchesToMiss(int playerID) const
{
    const Fixture* next = FixtureManager::GetNextCompetitiveFixtureForClub(this);
    const CompetitionID league = _currentLeague ? _currentLeague->_compID : CompetitionID::None;
    const auto isBan = BansIn(next ? next->_compID : league, playerID); // between two seasons, in the league
    int matches = 0;
    for (const MatchBan& ban : _suspensions) // he serves one after the other
        matches += isBan(ban) ? ban._duration : 0;
    return matches;
}

void Club::DecrementSuspension(int playerID, CompetitionID comp)
{
    const auto ban = std::ranges::find_if(_suspensions, BansIn(comp, playerID));
    if (ban != _suspensions.end() && --ban->_duration < 1)
        _suspensions.erase(ban);
}

std::vector<MatchBan> Club::GetActiveSuspensions(int playerID) const
{
    std::vector<MatchBan> active;
    std::ranges::copy_if(_suspensions, std::back_inserter(active),
                         [playerID](const MatchBan& ban) { return ban._playerID == playerID && ban._duration > 0; });
    return active;
}

void Club::RemoveAnySuspensionsForPlayer(int playerID)
{
    std::erase_if(_suspensions, [playerID](const MatchBan& ban) { return ban._playerID == playerID; });
}

void Club::MoveSuspensionsToNewClub(int playerID, Club& newClub)
{
    for (const MatchBan& ban : std::vector(_suspensions))
        if (ban._playerID == playerID)
            newClub.PasteSuspension(ban);
    RemoveAnySuspensionsForPlayer(playerID);
}

void Club::UpdateAllLeagueSuspensionsToActiveLeague()
{
    if (!_currentLeague)
        std::erase_if(_suspensions, [](const MatchBan& ban) { return IsLeague(ban._compID); });
    for (MatchBan& ban : _suspensions)
        if (IsLeague(ban._compID))
            ban._compID = _currentLeague->_compID;
}

void Club::ClearAllNonLeagueSuspensions()
{
    std::erase_if(_suspensions, [](const MatchBan& ban) { return !IsLeague(ban._compID); });
}
