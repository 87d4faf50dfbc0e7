/*
 * Moves a built world on by one summer, changing its records in place. PlaySummer first changes
 * the growth of players at clubs, then builds a Market that groups them by position and rating.
 * Trades and signings exchange two players of one position, so squads keep their size and balance.
 * Loans break this balance, and come after the wages because they copy one.
 */
#include "summer.h"

#include "chance.h"
#include "football_nations.h"
#include "people/squads.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <map>

namespace
{
// Transfers count completed swaps, each moving two players. Signings and loans are upper limits
// for one pass over the players, and the managers' number counts attempts, which may change
// nothing.
constexpr int kTransfers = 3200;
constexpr int kSignedFreeAgents = 260;
constexpr int kNewManagers = 120;
constexpr int kLoans = 240;

void Grow(Player& player)
{
    const int age = player.GetAge();
    const float before = player._cumulativeGrowth;
    if (age < 24 && player._cumulativeGrowth < 1)
        player._cumulativeGrowth = std::min(player._cumulativeGrowth + engine::Random::Real(0.005f, 0.03f), 1.0f);
    else if (age > 32)
        player._cumulativeGrowth -= engine::Random::Real(0.002f, 0.012f);
    if (player.GetBestPosition() != player._position) // rounding has tipped him into another one
        player._cumulativeGrowth = before;
    player.UpdateOverallRating();
}

/// Who could take whose place: the same position and nearly the same rating.
class Market
{
public:
    explicit Market(const std::vector<Player*>& players)
    {
        // The stalls are filled once. Ratings and positions stay fixed while players are traded
        // and signed, so the keys hold, but a player may lose his club meanwhile, and callers
        // check _currentClub for that.
        for (Player* player : players)
            if (player->_clubID > 0)
                _stalls[KeyOf(*player, 0)].push_back(player);
    }
    Player* FindEqual(const Player& player, int better)
    {
        const auto stall = _stalls.find(KeyOf(player, better));
        return stall == _stalls.end() ? nullptr : Pick(stall->second);
    }

private:
    static std::pair<PlayingPosition, int> KeyOf(const Player& player, int better)
    {
        // Halving puts two ratings in one stall: 70 and 71 both give 35. With better at -3, a 70
        // looks in stall 33, which holds 66 and 67, and a 71 in stall 34, which holds 68 and 69.
        return {player._position, (player.GetRoundedOverallRating() + better) / 2};
    }
    std::map<std::pair<PlayingPosition, int>, std::vector<Player*>> _stalls;
};

/// A club whose league counts foreigners signs one only for one that leaves.
bool KeepsLimit(const Player& leaves, const Player& comes)
{
    // Without a club there is no limit. Otherwise the swap fails only when a foreigner would
    // replace someone who doesn't count as one, so a club's number of foreigners never rises here.
    const ForeignLimit* limit = leaves._currentClub ? LimitOf(leaves._currentClub->_countryID) : nullptr;
    return !limit || !CountsAsForeign(*limit, comes._countryID) || CountsAsForeign(*limit, leaves._countryID);
}

void Join(Player& player, Club* club, std::int16_t clubID)
{
    player._lastClubID = player._clubID;
    player._clubID = clubID;
    player._currentClub = club;
    player._totalMatchesPlayedForClub = 0;
    player._contractStartDate = Date(2026, 6, engine::Random::Between(8, 22));
    // A player over 31 signs until 2028 at the latest, others until 2031. Without a club the year
    // is 2026 and the wage drops to zero.
    player._contractEnd =
        static_cast<std::int16_t>(club ? 2026 + engine::Random::Between(1, player.GetAge() > 31 ? 2 : 5) : 2026);
    if (!club)
        player.SetWage(0);
}

bool ChangePlaces(Player& one, Player& other)
{
    if (one._clubID == other._clubID || !KeepsLimit(one, other) || !KeepsLimit(other, one))
        return false;
    // Both clubs are copied first, because the first Join overwrites what the second one needs.
    Club *const from = one._currentClub, *const to = other._currentClub;
    const std::int16_t fromID = one._clubID, toID = other._clubID;
    Join(one, to, toID);
    Join(other, from, fromID);
    return true;
}

void TradePlayers(DataManager& world, Market& market)
{
    // Refused swaps add nothing to the count, so the loop needs enough possible deals to reach its
    // end.
    for (int done = 0; done < kTransfers;)
    {
        Player& player = *Pick(world.Players);
        if (!player._currentClub)
            continue;
        Player* other = market.FindEqual(player, engine::Random::Between(-1, 1));
        // Most deals are made within a country.
        if (other && other->_currentClub &&
            (other->_currentClub->_countryID == player._currentClub->_countryID || Chance(0.12f)))
            done += ChangePlaces(player, *other);
    }
}

void SignFreeAgents(DataManager& world, Market& market)
{
    int left = kSignedFreeAgents;
    for (Player* player : world.Players)
        if (left > 0 && player->_clubID == Club::FREE_AGENT && Chance(0.5f))
            if (Player* released = market.FindEqual(*player, -3); released && released->_currentClub)
                left -= ChangePlaces(*player, *released);
}

/// Boys go where they play: on loan for a season to a smaller club of their country.
void LendProspects(const DataManager& world, const std::vector<ClubPlan>& clubs)
{
    constexpr int kMostForAClub = 2, kSquadToSpare = 24;
    std::map<const Club*, int> borrowed, squad;
    for (const Player* player : world.Players)
        ++squad[player->_currentClub];
    std::map<int, float> strength;
    for (const ClubPlan& plan : clubs)
        strength[plan.club->_clubID] = plan.strength;

    int left = kLoans;
    for (Player* player : world.Players)
    {
        Club* parent = player->_currentClub;
        if (left == 0 || !parent || player->GetAge() > 21 || player->_position == PlayingPosition::GK ||
            squad[parent] <= kSquadToSpare || !Chance(0.35f))
            continue;
        // One host is drawn for each candidate, with no second try. For a host of strength 65 the
        // player must be rated 58 to 68 and his parent club at least 69.
        const ClubPlan& host = Pick(clubs);
        const float gap = player->_overall - host.strength;
        if (host.club == parent || host.club->_countryID != parent->_countryID || gap < -7 || gap > 3 ||
            strength[parent->_clubID] < host.strength + 4 || player->_countryID != host.home ||
            borrowed[host.club] == kMostForAClub)
            continue;
        player->_listedValue = player->Wage();
        player->_transferState = 3;
        player->_lastClubID = parent->_clubID;
        player->_clubID = host.club->_clubID;
        player->_currentClub = host.club;
        player->_canRecallFromLoan = Chance(0.5f);
        // The contract has to cover the loan season: one ending in 2026 is stretched to 2027, one
        // ending in 2029 stays.
        player->_contractEnd = std::max<std::int16_t>(player->_contractEnd, 2027);
        ++borrowed[host.club];
        --squad[parent];
        --left;
    }
}

/// Managers are replaced by others of about the same name.
void ChangeManagers(DataManager& world)
{
    std::vector<Staff*> managers;
    std::map<int, std::vector<Staff*>> byRating;
    for (Staff* staff : world.Staffs)
        if (staff->_position == StaffType::Manager)
        {
            managers.push_back(staff);
            // Ratings 60 to 62 share the key 20. Every manager is in his own group, so the pick
            // below never meets an empty one.
            byRating[staff->_rating / 3].push_back(staff);
        }
    for (int i = 0; i < kNewManagers; ++i)
    {
        Staff& one = *Pick(managers);
        Staff& other = *Pick(byRating[one._rating / 3]);
        if (one._clubID == other._clubID)
            continue;
        std::swap(one._clubID, other._clubID);
        std::swap(one._preferredFormation, other._preferredFormation); // the squads stay as they are
        std::swap(one._contractEnd, other._contractEnd);
        std::swap(one._contractStart, other._contractStart);
        // After the swap, other holds the club that one has left. A manager who had no club gets
        // 0.
        one._lastClub = other._clubID == Club::FREE_AGENT ? 0 : other._clubID;
        other._lastClub = one._clubID == Club::FREE_AGENT ? 0 : one._clubID;
    }
}
}

void PlaySummer(DataManager& world, const std::vector<ClubPlan>& clubs)
{
    for (Player* player : world.Players)
        if (player->_clubID > 0)
            Grow(*player);
    Market market(world.Players);
    TradePlayers(world, market);
    SignFreeAgents(world, market);
    PayWages(clubs, world);
    LendProspects(world, clubs);
    ChangeManagers(world);
}
