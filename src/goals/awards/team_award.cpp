#include "goals/awards/team_award.h"

#include "engine/text/terms.h"
#include "goals/awards/honours.h"
#include "goals/store/exchange.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/debug_manager.h"

#include <charconv>
#include <ranges>

namespace
{
constexpr int kSeasonInWeeks = 3; // what the team of the season pays

template <class Person>
bool IsOurs(const Person* person)
{
    return person && MyClub() && person->_currentClub == MyClub();
}
}

template <class Archive>
void TeamAward::JsonFields(Archive& io)
{
    io("type", type);
    io("formation", formation);
    io("players", _info);
    io("manager", managerID);
    io("owesCoins", teamCoinsPending);
    io("markersPaid", _lastPlayerCheck);
    io("coinsPaid", _coinsPaid);
    if constexpr (Archive::kReading)
        GetPlayersFromPlayerList(_info);
}

static auto& awardPending = OfCareer<std::optional<TeamAward>>("teamAwardWaiting");
TeamAward& TeamAward::shown = OfCareer<TeamAward>("teamAwardShown");

void TeamAward::SetPending(AwardsType type, const std::string& info, FormationID formation, int managerID,
                           bool hasCoins)
{
    if (!DebugManager::CanReceiveMessages)
        return;
    TeamAward& award = awardPending.emplace();
    award.type = type;
    award.formation = formation;
    award.managerID = managerID;
    award.teamCoinsPending = hasCoins;
    award.GetPlayersFromPlayerList(award._info = info);
}

void TeamAward::SetPendingTeamOfTheWeek(const std::string& info, FormationID formation, int managerID, bool hasCoins)
{
    SetPending(AwardsType::TeamOfTheWeek, info, formation, managerID, hasCoins);
}

void TeamAward::SetPendingTeamOfTheSeason(const std::string& info, FormationID formation, int managerID)
{
    SetPending(AwardsType::TeamOfTheSeason, info, formation, managerID, true);
}

TeamAward::AwardsType TeamAward::AwardsPending() { return awardPending ? awardPending->type : shown.type; }

std::optional<TeamAward> TeamAward::TakePending()
{
    if (!awardPending && shown.type != AwardsType::None)
        return std::exchange(shown, {});
    return std::exchange(awardPending, {});
}

std::string TeamAward::GetAwardsTitle(AwardsType awardsType)
{
    if (awardsType == AwardsType::TeamOfTheSeason)
        return engine::Terms::Get("TeamOfTheSeason");
    return awardsType == AwardsType::TeamOfTheWeek ? engine::Terms::Get("EH_TeamOfTheWeek") : std::string();
}

/// What is no whole number is passed over; a number that is nobody's leaves its place empty.
void TeamAward::GetPlayersFromPlayerList(const std::string& commaSeparatedPlayerList)
{
    for (const auto piece : commaSeparatedPlayerList | std::views::split(','))
    {
        const std::string_view entry(piece.begin(), piece.end());
        int id = 0;
        const auto [stop, error] = std::from_chars(entry.data(), entry.data() + entry.size(), id);
        if (error == std::errc() && stop == entry.data() + entry.size())
            (players.size() < kEleven ? players : subs).push_back(DataManager::Instance()->FindPlayer(id));
    }
    players.resize(kEleven);
}

int TeamAward::CoinsFor(int marker) const
{
    const int weeks = type == AwardsType::TeamOfTheSeason ? kSeasonInWeeks : 1;
    if (marker == ManagerMarker())
        return IsOurs(FindManager(managerID)) ? weeks * managerInTeamCoinAward : 0;
    if (marker < kEleven)
        return IsOurs(players.at(marker)) ? weeks * playerInFirst11CoinAward : 0;
    return IsOurs(subs.at(marker - kEleven)) ? weeks * playerInSubsCoinAward : 0;
}

int TeamAward::CoinsOwed() const
{
    int coins = 0;
    for (int marker = _lastPlayerCheck; teamCoinsPending && marker <= ManagerMarker(); ++marker)
        coins += CoinsFor(marker);
    return Exchange::CoinsThatFit(coins);
}

std::optional<int> TeamAward::PayNext()
{
    while (teamCoinsPending && _lastPlayerCheck <= ManagerMarker())
    {
        const int marker = _lastPlayerCheck++;
        if (const int coins = CoinsFor(marker); coins > 0)
        {
            _coinsPaid += Exchange::CoinsThatFit(coins);
            User().AddCoins(coins);
            return marker;
        }
    }
    teamCoinsPending = false;
    return std::nullopt;
}

void TeamAward::PayTheRest()
{
    while (teamCoinsPending)
        PayNext();
}
