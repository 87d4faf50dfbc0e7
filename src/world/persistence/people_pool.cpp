/*
 * Keeps the world supplied with players and staff, and keeps it from filling up. PlayerRetired
 * puts a record into EmptyPlayers, and GetEmptyPlayer hands it out again or has CreatePlayer make
 * one with a free id. GenerateAsNewPlayer then gives the record a position, a talent and an age,
 * and for the position it needs the shares that GetPlayersInPositionsAsPercentageOfOverall has
 * counted. The trimming methods work the other way: surplus free agents are retired, and retired
 * records beyond a limit are removed.
 */
#include "competitions/competition_manager.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "squad/squad_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>
#include <numeric>

using engine::Log;
using engine::Random;

namespace
{
constexpr int kFirstNewPlayerID = 500;
constexpr int kPositions = 14;

constexpr auto& kWantedShares = DataManager::playerPositionalRequirementsAsAPercentageOfOverallPlayers;

/// How good new players will become, and how many in 1,000 of them.
struct Talent
{
    int from, end, odds;
};
// The odds add up to 1,000 and are used up from top to bottom, so a change to one row needs an
// equal change in another.
constexpr Talent kTalents[] = {
    {48, 54, 20},  {55, 58, 40},  {59, 63, 50},  {64, 68, 120}, {69, 73, 210},
    {74, 78, 230}, {79, 83, 160}, {84, 88, 110}, {89, 94, 60},
};

// A free agent who has agreed to join a club, or whom the user's club has an option to buy, must
// stay, because those agreements refer to him by his id.
bool MayLeaveTheGame(const Player& player)
{
    const Club* myClub = MyClub();
    return player._clubID == Club::FREE_AGENT && !PreContractManager::DoesPlayerHavePreContractAgreement(player._pID) &&
           !(myClub && LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(myClub->_clubID, player._pID));
}

/// The older a free agent, the likelier he gives up; good ones hold on longer.
bool GivesUp(const Player& player)
{
    const int age = player.GetAge();
    // A man of 30 rated 70 gives up in about 72 of 100 cases: 30 in 50 on the first roll, and 30
    // in 100 on the second if the first spares him. Rated 75 or more, he faces only the second.
    return (player._overall < 75 && Random::Below(0, 50) < age) || Random::Below(0, 100) < age;
}
}

/// The first gap after the lowest id in use.
int DataManager::GetNextFreePlayerID() const
{
    // The search starts at the lowest id in use from 500 up, not at 500 itself: with 510, 511 and
    // 513 taken the answer is 512. If there is no such id, it is 500.
    int id = std::numeric_limits<int>::max();
    for (const Player* player : Players)
        if (player->_pID >= kFirstNewPlayerID)
            id = std::min<int>(id, player->_pID);
    if (id == std::numeric_limits<int>::max())
        return kFirstNewPlayerID;
    while (FindPlayer(id))
        ++id;
    return id;
}

// Gaps are not filled here: the id is one above the highest, and 0 when there is no staff.
int DataManager::GetNextFreeStaffID() const
{
    int highest = -1;
    for (const Staff* staff : Staffs)
        highest = std::max<int>(highest, staff->_staffID);
    return highest + 1;
}

/// A record for somebody new: of a retired player, best a countryman, or a fresh one. `Country::Count` is any country.
Player* DataManager::GetEmptyPlayer(int clubID, Country nationality)
{
    if (nationality == Country::RestOfWorld)
        nationality = CompetitionManager::GetRandomCountryForOtherCountriesClub(clubID);

    // A record that has a club again belongs to somebody in play; handing it out would turn him
    // into another person.
    if (std::erase_if(EmptyPlayers, [](const Player* player) { return player->_currentClub; }) > 0)
        Log::Error("Empty Player has Club");
    if (!EmptyPlayers.empty())
    {
        // If no countryman is in the pool the first record is taken, and it keeps its own country,
        // which GenerateAsNewPlayer then uses.
        auto taken = std::ranges::find(EmptyPlayers, nationality, &Player::_countryID);
        if (taken == EmptyPlayers.end())
            taken = EmptyPlayers.begin();
        Player* player = *taken;
        EmptyPlayers.erase(taken);
        return player;
    }
    return &CreatePlayer(nationality);
}

Player& DataManager::CreatePlayer(Country nationality)
{
    auto created = std::make_unique<Player>();
    created->_pID = static_cast<std::int16_t>(GetNextFreePlayerID());
    created->_countryID = Country::England;
    created->_playerName = Player::kPlaceholderName;
    // Drawing a player instead of a country makes common nationalities the likelier ones. In an
    // empty world there is nobody to draw, and England stands.
    if (!Players.empty())
        created->_countryID = nationality == Country::Count ? Random::AnyOf(Players)->_countryID : nationality;
    return AddPlayer(std::move(created));
}

/// The first retired member who wants the role, or would at least take it; none when there is nobody.
Staff* DataManager::GetEmptyStaff(StaffType staffType, std::vector<Staff*>& retiredStaff)
{
    // The whole list is searched for the desired role before anybody is considered for his backup
    // role. Whoever is found leaves the caller's list, so he can't be hired twice.
    for (const bool backupRole : {false, true})
    {
        const auto taken = std::ranges::find_if(
            retiredStaff, [&](Staff* member) { return member->IsDesiredRole(staffType, backupRole); });
        if (taken != retiredStaff.end())
        {
            Staff* member = *taken;
            retiredStaff.erase(taken);
            return member;
        }
    }
    return nullptr;
}

std::array<float, 14> DataManager::GetPlayersInPositionsAsPercentageOfOverall() const
{
    // Shares are measured against this fixed size, not against the present number of players:
    // 1,200 men in a position are always 0.05. A growing world therefore exceeds the wanted
    // shares, and a shrinking one falls below them.
    constexpr float kUsualWorld = 24'000;
    std::array<float, kPositions> shares{};
    for (const Player* player : Players)
        if (player->_clubID >= 1 && player->_position < PlayingPosition::Count)
            ++shares[static_cast<int>(player->_position)];
    for (float& share : shares)
        share /= kUsualWorld;
    return shares;
}

/// One of the positions that the world is short of.
PlayingPosition DataManager::GetPositionForNewlyGeneratedPlayer(
    const std::array<float, 14>& playersInPositionsAsPercentageOfOverall) const
{
    // A position above its wanted share gets no chance; the others keep their wanted share as
    // their weight, however short of it they are. If every position is above, all are open again,
    // since there must be something to draw from.
    std::array<float, kPositions> chances = kWantedShares;
    for (int i = 0; i < kPositions; ++i)
        if (playersInPositionsAsPercentageOfOverall[i] > kWantedShares[i])
            chances[i] = 0;
    if (std::accumulate(chances.begin(), chances.end(), 0.0f) == 0)
        chances = kWantedShares;

    // The roll is used up by one weight after the other: with 0.1 and 0.3 still open, a roll of
    // 0.25 leaves 0.15 after the first and falls into the second.
    float roll = Random::Real(0, std::accumulate(chances.begin(), chances.end(), 0.0f));
    int last = 0;
    for (int i = 0; i < kPositions; ++i)
    {
        if (chances[i] == 0)
            continue;
        // Remembered in case rounding leaves a little of the roll at the end: the last open
        // position is then taken, never a closed one.
        last = i;
        roll -= chances[i];
        if (roll <= 0)
            break;
    }
    return static_cast<PlayingPosition>(last);
}

void DataManager::GenerateAsNewPlayer(Player* newPlayer,
                                      const std::array<float, 14>& playersInPositionsAsPercentageOfOverall, int clubID)
{
    const PlayingPosition position = GetPositionForNewlyGeneratedPlayer(playersInPositionsAsPercentageOfOverall);
    int roll = Random::Between(0, 1000);
    const Talent* talent = kTalents;
    // A roll of 100 passes the first row (80 left) and the second (40 left) and stops at the
    // third, 59 to 63. The last row takes whatever is left, so the pointer can't run off the
    // table.
    while (talent != std::end(kTalents) - 1 && roll > talent->odds)
        roll -= talent++->odds;

    int potential = Random::Below(talent->from, talent->end);
    // The result lies 2 to 5 below the number drawn from the row, so 60 becomes 55 to 58.
    potential += Random::Between(-5, -2);
    const bool wonderBoy = talent == std::end(kTalents) - 1;
    // Players from the top row start at 20 at the latest, the others at up to 29.
    const int age = Random::Between(17, wonderBoy ? 20 : 29);
    newPlayer->GenerateAsNewPlayer(potential, position, newPlayer->_countryID, age, clubID);
}

void DataManager::PlayerRetired(Player* player)
{
    // A record that was in the pool twice could be handed out as two different players.
    if (std::ranges::find(EmptyPlayers, player) != EmptyPlayers.end())
        Log::Error("Retiring player who is already retired");
    else
        EmptyPlayers.push_back(player);
}

// He only leaves the list of managers here; his record stays in Staffs.
void DataManager::StaffRetired(Staff* staff) { std::erase(_managersOrdered, staff); }

/// Where the world has too many players of a position, free agents give up: at most half of them, the oldest first.
void DataManager::TrimFreeAgentPlayersInOverwhelmedRoles(bool)
{
    constexpr int kTooOld = 33;
    const std::array<float, kPositions> shares = GetPlayersInPositionsAsPercentageOfOverall();
    const auto active = std::ranges::count_if(Players, [](const Player* player) { return player->_clubID > 0; });
    for (int i = 0; i < kPositions; ++i)
    {
        // Shares and active players are counted once, before anybody retires. A share of 0.09
        // where 0.07 is wanted means about 400 too many among 20,000.
        const int excess = engine::Truncate((shares[i] - kWantedShares[i]) * active);
        if (excess <= 0)
            continue;
        std::vector<Player*> free;
        std::ranges::copy_if(Players, std::back_inserter(free), [i](const Player* player) {
            return player->_position == static_cast<PlayingPosition>(i) && MayLeaveTheGame(*player);
        });
        // With 400 too many but only 301 free agents who may go, 150 is the most that retire.
        int toRetire = std::min(excess, static_cast<int>(free.size()) / 2);
        // Both passes below count down the same toRetire, so together they stay within it. Whoever
        // retires is also erased from the list, and the second pass doesn't meet him again.
        const auto retireIf = [&toRetire](auto&& decides) {
            return [&toRetire, decides](Player* player) {
                if (toRetire <= 0 || !decides(*player))
                    return false;
                player->Retire();
                --toRetire;
                return true;
            };
        };
        // Those over 33 go without a roll. The rest are asked from the oldest down and may refuse,
        // so fewer than toRetire may leave.
        std::erase_if(free, retireIf([](const Player& player) { return player.GetAge() > kTooOld; }));
        std::ranges::stable_sort(free, std::greater(), &Player::GetAge);
        std::erase_if(free, retireIf(GivesUp));
    }
}

/// The pool of retired players is kept at a size that a season can use.
void DataManager::TrimSparePlayers()
{
    // A list of its own, because RemovePlayer changes the world's players while the loop runs.
    std::vector<Player*> spare;
    std::ranges::copy_if(Players, std::back_inserter(spare), [](const Player* player) { return player->IsRetired(); });
    // Below the limit this is negative, and the loop removes nobody.
    const int tooMany = std::min(static_cast<int>(spare.size()) - sparePlayerLimit, maxSparePlayersToTrimPerSeason);
    for (int i = 0; i < tooMany; ++i)
    {
        const int last = static_cast<int>(spare.size()) - 1;
        // The chosen one is swapped to the end, where he can be dropped without moving the others.
        // He must be dropped, or a later draw could hit a record that is gone.
        std::swap(spare[Random::Between(0, last)], spare[last]);
        RemovePlayer(*spare[last]);
        spare.pop_back();
    }
}

/// Squads of a new game are completed; later the academies deliver, as long as the world isn't full.
void DataManager::EnsureSquadSizesOnSeasonStart(bool firstSeason)
{
    // Counted once for all clubs, so youths made for the first clubs don't cost the later ones
    // theirs. After the first season the user's club is passed over here.
    const auto active = std::ranges::count_if(Players, [](const Player* player) { return player->_clubID > 0; });
    for (Club* club : Clubs)
    {
        if (firstSeason)
            club->_squadController->GeneratePlayersForFirstSeasonStart();
        else if (club != MyClub() && active < StopPlayerInjectionLimit)
            club->_squadController->GenerateYouthForSeasonStart(active < RestrictPlayerInjectionLimit);
    }
}

/// Every new game has other talents among its young free agents. Who is nearly as good as they get stays as he is.
void DataManager::RandomisePlayerPotential()
{
    constexpr int kBestTalent = 85;
    for (Player* player : Players)
    {
        // Somebody rated 70 gets a new potential from 75 up; at 80 the lower bound reaches 85, and
        // he is left alone.
        const int least = player->GetRoundedOverallRating() + 5;
        if (player->_clubID > 0 && !player->_currentClub && player->GetAge() < 22 && least < kBestTalent)
            player->SetPlayerPotentialRatingAndPosition(Random::Below(least, kBestTalent), player->_position);
    }
}
