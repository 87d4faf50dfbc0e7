#include "engine/core/random.h"
#include "match/match_squad.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <ranges>

using engine::Random;

namespace
{
constexpr std::size_t kEnoughInvolved = 16;
constexpr int kUnder23Bench = 7;

template <class List, class Value>
bool Holds(const List& list, const Value& value)
{
    return std::ranges::find(list, value) != list.end();
}

Staff* Under23Coach(const Club& club)
{
    Staff* coach = club.GetStaffMember(StaffType::U23Manager);
    if (!coach)
        coach = club.GetAssistantManager();
    return coach ? coach : club.GetStaffMember(StaffType::Manager);
}

/// What a trialist on the bench should be: a goalkeeper, three for the back, two for further up, and one more.
PlayingPosition BenchPosition(int seat, const Eleven& positions)
{
    if (seat == 0)
        return PlayingPosition::GK;
    if (seat <= 3)
        return positions[Random::Between(1, 5)];
    if (seat <= 5)
        return positions[Random::Between(6, 9)];
    return Random::Below(0, 2) == 0 ? positions[10] : PlayingPosition::GK;
}

/// Whoever has no number gets the lowest one that is free.
void HandOutShirts(MatchSquad& side, std::vector<int> used)
{
    int number = 0;
    const auto dress = [&](Player* player) {
        while (player->_shirtNumber == 0)
            if (!Holds(used, ++number))
                player->_shirtNumber = static_cast<std::int8_t>(number);
    };
    std::ranges::for_each(side._activePlayers, dress);
    std::ranges::for_each(side._reserves, dress);
}
}

MatchSquad* SquadController::GetU23MatchDaySquad(bool selectSquad, std::vector<int>* freeAgentsUsed)
{
    return selectSquad ? CreateU23SquadFromAvailablePlayers(GetAllPlayersInU23Match(false), freeAgentsUsed)
                       : _u23MatchSquad.get();
}

/// The prospects, reserves who need a match, and the user's older scholars; a user who picks the side says who plays.
std::vector<Player*> SquadController::GetAllPlayersInU23Match(bool generateNewListForMyClub) const
{
    const bool isUsers = _club == MyClub();
    const UserMessageData& user = User().userMessageData;
    const std::vector<int>& approved = user.PlayersApprovedForNextU23Match;
    std::vector<Player*> players;
    const bool hasAnswered = !approved.empty() || !user.FirstTeamPlayersApprovedForNextU23Match;
    if (isUsers && IsFootballRole(User().userRole) && !generateNewListForMyClub && hasAnswered)
        players = Those(_allPlayers, [&](const Player& player) { return Holds(approved, player._pID); });
    else
    {
        players = Those(_allPlayers, [](const Player& player) {
            return player._squadStatus == SquadStatus::Prospects && !player._onInternationalDuty;
        });
        if (!isUsers || user.FirstTeamPlayersApprovedForNextU23Match)
            for (Player* senior : GetFirstTeamPlayersInU23Match())
                if (players.size() < kEnoughInvolved)
                    players.push_back(senior);
    }
    if (isUsers)
        for (Player* scholar : YouthManager::GetSecondYearScholars())
        {
            scholar->_shirtNumber = 0;
            players.push_back(scholar);
        }
    return players;
}

/// Reserves who are rested but rusty, the youngest first, and those whom the user sends.
std::vector<Player*> SquadController::GetFirstTeamPlayersInU23Match() const
{
    const std::vector<Player*> reserves =
        Those(_allPlayers, [](const Player& player) { return player._squadStatus == SquadStatus::Reserves; });
    std::vector<Player*> players = Those(reserves, [](const Player& player) {
        return player._matchSharpness < 70 && player._fitness > 90 && !player._onInternationalDuty;
    });
    std::ranges::stable_sort(players, {}, &Player::GetAge);
    players.resize(std::min<std::size_t>(players.size(), maxSeniorPlayersInU23Match));
    if (_club == MyClub())
        for (const int id : User().userMessageData.PlayersApprovedForNextU23Match)
            if (const auto sent = std::ranges::find(reserves, id, &Player::_pID);
                sent != reserves.end() && !Holds(players, *sent))
                players.push_back(*sent);
    return players;
}

MatchSquad* SquadController::CreateU23SquadFromAvailablePlayers(std::vector<Player*> involvedPlayers,
                                                                std::vector<int>* freeAgentsUsed)
{
    std::erase_if(involvedPlayers, std::mem_fn(&Player::IsInjured));
    Staff* coach = Under23Coach(*_club);
    if (!coach)
        throw std::runtime_error(_club->_clubName + " has nobody to pick an under-23 side");
    MatchSquad& side = *_u23MatchSquad = {};
    side._club = _club;
    side._manager = side._assManager = side._coach = coach;
    side._formation = coach->_preferredFormation;
    side._defensiveFormation = FormationID::Preset_451;
    side.AdoptTacticsOf(*coach);
    side._initialised = true;

    std::vector<int> ownList;
    std::vector<int>& used = freeAgentsUsed ? *freeAgentsUsed : ownList;
    const auto take = [&](Player* player, auto trialistPosition) -> Player& {
        if (!player)
        {
            player = CreateDummyPlayerForU23Match(trialistPosition(), &used);
            player->_shirtNumber = 0; // that of an earlier trial may be taken
            used.push_back(player->_pID);
        }
        std::erase(involvedPlayers, player);
        player->_squadRef = &side;
        player->UpdateMatchModifiers(true);
        return *player;
    };

    const Eleven positions = PositionsOf(side._formation);
    const auto fill = [&](int slot, Player* player) {
        side.Place(slot, take(player, [&] { return positions[slot]; }));
    };
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        if (const auto natural = std::ranges::find(involvedPlayers, positions[slot], &Player::_position);
            natural != involvedPlayers.end())
            fill(slot, *natural);
    if (!side._activePlayers[0])
        fill(0, nullptr);
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        if (!side._activePlayers[slot])
            fill(slot, HighestScoring(
                           involvedPlayers,
                           [&](const Player& player) { return player.GetRatingForPosition(positions[slot]); },
                           [](const Player& player) { return player._position != PlayingPosition::GK; }));
    for (int seat = 0; seat < kUnder23Bench; ++seat)
        side._reserves.push_back(&take(HighestScoring(involvedPlayers, &Player::GetRoundedOverallRating),
                                       [&] { return BenchPosition(seat, positions); }));
    HandOutShirts(side, GetUsedShirtNumbers());
    return &side;
}

/// A young free agent who is no threat to the first team, or else somebody made up for the day.
Player* SquadController::CreateDummyPlayerForU23Match(PlayingPosition targetPos, const std::vector<int>* freeAgentsUsed)
{
    constexpr std::size_t kConsidered = 11; // the last one found is never taken, unless he is the only one
    const std::vector<Player*>& world = DataManager::Instance()->Players;
    const int tooGood = _club->GetClubRating() - 5;
    std::vector<Player*> candidates;
    for (auto next = world.begin(); next != world.end() && candidates.size() < kConsidered; ++next)
        if (Player* player = *next;
            player->_clubID == Club::FREE_AGENT && player->GetRoundedOverallRating() < tooGood &&
            player->GetAge() <= 23 && !(freeAgentsUsed && Holds(*freeAgentsUsed, player->_pID)) &&
            (player->GetBestPosition() == targetPos || player->GetSecondaryPosition() == targetPos))
            candidates.push_back(player);
    if (!candidates.empty())
        return candidates[Random::Below(0, static_cast<int>(candidates.size()) - 1)];

    Player& trialist = *_trialists.emplace_back(std::make_unique<Player>());
    const bool isLocal = _club == MyClub() && Random::Below(0, 1000) < 900;
    const Country country = isLocal ? _club->GetHome() : Random::AnyOf(world)->_countryID;
    const int potential = YouthManager::GetYouthPlayerPotential();
    trialist.GenerateAsNewPlayer(potential, targetPos, country, Random::Between(17, 23), _club->_clubID);
    trialist.ApplyGrowth();
    trialist._shirtNumber = 0;
    return &trialist;
}

std::vector<Player*> SquadController::GetU23Squad()
{
    if (!_club->GetStaffMember(StaffType::U23Manager))
        return {};
    const std::vector<Player*> firstTeam = GetFirstTeamSquad();
    return Those(_allPlayers, [&](const Player& player) { return !Holds(firstTeam, &player); });
}
