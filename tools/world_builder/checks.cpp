#include "checks.h"

#include "clubs.h"
#include "competitions/competition_manager.h"
#include "football_nations.h"
#include "people/staffs.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <fmt/format.h>
#include <map>
#include <set>
#include <stdexcept>

namespace
{
template <class... Values>
void Require(bool holds, fmt::format_string<Values...> sentence, Values&&... values)
{
    if (!holds)
        throw std::runtime_error(fmt::format(sentence, std::forward<Values>(values)...));
}

void CheckClubs(const DataManager& world)
{
    std::set<int> ids;
    std::set<std::string> names;
    std::map<std::pair<Country, int>, std::set<int>> ranks;
    for (const Club* club : world.Clubs)
    {
        const std::string& name = club->_clubName;
        Require(club->_clubID > 0 && club->_clubID != Club::FREE_AGENT && ids.insert(club->_clubID).second,
                "{} has the id {}, which is taken or not for clubs", name, club->_clubID);
        Require(names.insert(name).second, "Two clubs are called {}", name);
        Require(!club->_ground.empty(), "{} has no ground", name);
        Require(club->_color1 != club->_color2, "{} has two colours that are the same", name);
        Require(club->_stadiumLevel >= 1 && club->_stadiumLevel <= Club::maxStadiumLevel,
                "{} has a stadium of level {}", name, club->_stadiumLevel);
        Require(club->_fanbase >= Club::minFanbase && club->_fanbase <= Club::maxFanbase, "{} has {} fans", name,
                club->_fanbase);
        Require(ranks[{club->_countryID, club->_tier}].insert(club->_lastSeasonRank).second,
                "{} finished on a place that another club of its division has", name);
    }
    for (const auto& [division, places] : ranks)
        Require(*places.begin() == 1 && *places.rbegin() == static_cast<int>(places.size()),
                "Tier {} of {} has gaps in last season's table", division.second, engine::NameOf(division.first));
    for (const KnownClubs& known : ClubsOfHistory())
        for (const int id : known.ids)
        {
            const Club* club = world.FindClub(id);
            Require(club && club->_countryID == known.country && club->_tier == 1,
                    "The club with the id {} has to play in the first division of {}", id,
                    engine::NameOf(known.country));
        }
}

/// Clubs behind the last division play in the cups, so there have to be enough of them.
void CheckCupEntrants(const DataManager& world)
{
    for (const auto& cup : CompetitionManager::Cups)
        for (const CupData::Round& round : cup->_rounds)
            for (const CupData::Participants& entrants : round._addParticipants)
            {
                const auto clubs = std::ranges::count_if(world.Clubs, [&](const Club* club) {
                    return club->_countryID == entrants._country && club->_tier == entrants._tier;
                });
                Require(clubs >= entrants._count, "The {} wants {} clubs of tier {}, but there are {}",
                        cup->_displayName, entrants._count, entrants._tier, clubs);
            }
}

void CheckPlayer(const Player& player)
{
    const std::string& name = player._playerName;
    Require(player._position == player.GetBestPosition(), "{} ({}) is put where his skills don't belong", name,
            player._pID);
    Require(player._overall >= 25 && player._overall < 94, "{} ({}) is rated {}", name, player._pID, player._overall);
    Require(player._clubID <= 0 || player._contractEnd >= 2026, "{} ({}) has a contract that ended in {}", name,
            player._pID, player._contractEnd);
    Require(player._matchSharpness >= 50, "{} ({}) is less sharp than the rules allow", name, player._pID);
    Player again = player;
    again.UpdateOverallRating();
    Require(again._overall == player._overall, "{} ({}) has a rating that his skills don't give", name, player._pID);
}

struct Squad
{
    int players = 0, keepers = 0, foreigners = 0;
    std::set<PlayerRole> roles;
};

void CheckSquads(const DataManager& world)
{
    std::map<const Club*, Squad> squads;
    std::set<int> ids;
    for (const Player* player : world.Players)
    {
        Require(player->_pID > 0 && player->_pID <= DataManager::AllPlayersLimit && ids.insert(player->_pID).second,
                "{} has the id {}, which is taken or too high", player->_playerName, player->_pID);
        CheckPlayer(*player);
        if (!player->_currentClub)
            continue;
        Squad& squad = squads[player->_currentClub];
        ++squad.players;
        squad.keepers += player->_position == PlayingPosition::GK;
        squad.roles.insert(player->GetRole());
        const ForeignLimit* limit = LimitOf(player->_currentClub->_countryID);
        squad.foreigners += limit && CountsAsForeign(*limit, player->_countryID);
    }
    for (const Club* club : world.Clubs)
    {
        constexpr int kFewest = 19, kMost = 32;
        const Squad& squad = squads[club];
        Require(squad.players >= kFewest && squad.players <= kMost, "{} has {} players", club->_clubName,
                squad.players);
        Require(squad.keepers >= 2, "{} has {} goalkeepers", club->_clubName, squad.keepers);
        Require(squad.roles.size() == 4, "{} can't fill every line of a team", club->_clubName);
        const ForeignLimit* limit = LimitOf(club->_countryID);
        Require(!limit || squad.foreigners <= limit->most, "{} has {} foreigners, more than its league allows",
                club->_clubName, squad.foreigners);
    }
}

void CheckNations(const DataManager& world)
{
    constexpr int kFewest = 31;
    std::map<Country, int> players;
    std::map<std::pair<Country, std::string>, int> bearers;
    for (const Player* player : world.Players)
    {
        ++players[player->_countryID];
        ++bearers[{player->_countryID, player->GetSurnameOnly()}];
    }
    for (const auto& [nation, count] : players)
        Require(count >= kFewest, "{} has {} players, so its newborn ones would get foreign names",
                engine::NameOf(nation), count);
    for (const auto& [name, count] : bearers)
        Require(count <= std::max(players[name.first] / 40, 4), "{} players of {} are called {}", count,
                engine::NameOf(name.first), name.second);

    for (const Country nation : TournamentFavourites())
        for (const CallUp& callUp : CallUps())
        {
            const auto men = std::ranges::count_if(world.Players, [&](const Player* player) {
                return player->_countryID == nation &&
                       std::ranges::find(callUp.positions, player->_position) != callUp.positions.end() &&
                       CanBeCalledUp(*player, nation);
            });
            Require(men >= callUp.wanted, "{} has {} players for the position {}, but its coach wants {}",
                    engine::NameOf(nation), men, engine::NameOf(callUp.positions.front()), callUp.wanted);
        }
}

void CheckPositionShares(const DataManager& world)
{
    constexpr float kTolerance = 0.012f;
    std::array<int, static_cast<std::size_t>(PlayingPosition::Count)> men{};
    float all = 0;
    for (const Player* player : world.Players)
        if (player->_clubID > 0)
        {
            ++men[static_cast<std::size_t>(player->_position)];
            ++all;
        }
    for (std::size_t i = 0; i < men.size(); ++i)
    {
        const float share = static_cast<float>(men[i]) / all;
        const float wanted = DataManager::playerPositionalRequirementsAsAPercentageOfOverallPlayers[i];
        Require(std::abs(share - wanted) <= kTolerance, "{:.1f} of 100 players play {}, but it should be {:.1f}",
                100 * share, engine::NameOf(static_cast<PlayingPosition>(i)), 100 * wanted);
    }
}

void CheckStaff(const DataManager& world)
{
    std::map<std::pair<int, StaffType>, int> seats;
    std::set<int> ids;
    for (const Staff* staff : world.Staffs)
    {
        Require(staff->_staffID > 0 && ids.insert(staff->_staffID).second, "{} has the staff id {}, which is taken",
                staff->_name, staff->_staffID);
        Require(staff->_rating >= Staff::lowerRatingClamp && staff->_rating <= Staff::upperRatingClamp,
                "{} is rated {}", staff->_name, staff->_rating);
        ++seats[{staff->_clubID, staff->_position}];
    }
    for (const Club* club : world.Clubs)
        for (const StaffType role : SeatsOf(*club))
            Require(seats[{club->_clubID, role}] == 1, "{} has {} people for the one job of {}", club->_clubName,
                    seats[{club->_clubID, role}], engine::NameOf(role));
}
}

void CheckWorld(const DataManager& world)
{
    CheckClubs(world);
    CheckCupEntrants(world);
    CheckSquads(world);
    CheckPositionShares(world);
    CheckNations(world);
    CheckStaff(world);
}
