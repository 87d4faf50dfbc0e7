/*
 * Gives each player a nation, then a name and a face that depend on it. Settle first draws a
 * nation for everybody by the ways of his club, then turns some foreigners into men that
 * tournament favourites lack, and at last tops up nations with few players. Every change goes
 * through Move, which keeps the sizes of the nations and the foreigners at each club in step with
 * the players. The steps draw random numbers as they go, so changing their order gives another
 * world for the same seed.
 */
#include "nations.h"

#include "chance.h"
#include "football_nations.h"
#include "world/avatar_seed.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <map>
#include <set>
#include <unordered_map>

using enum Country;

namespace
{
/// Every nation present has more than this many players, so that its newborn players find names of their own.
constexpr int kFewestOfANation = 31;

bool IsRetired(const Player& player) { return player._clubID <= 0; }

// Keeps pointers to the club plans and a reference to the world's list of players, so both must
// outlive it and stay unchanged in size.
class Origins
{
public:
    Origins(DataManager& world, const std::vector<ClubPlan>& clubs, const NameBook& names)
        : _players(world.Players), _nations(names.Nations())
    {
        for (const ClubPlan& plan : clubs)
            _plans.emplace(plan.club->_clubID, &plan);
        for (const ClubPlan& plan : clubs)
            _clubs.push_back(&plan);
    }

    void Settle()
    {
        // Has to be finished before the filling starts: CanSpare and the counts rely on every
        // player having a nation.
        for (Player* player : _players)
            Move(*player, Draw(*player));
        for (const Country nation : TournamentFavourites())
            for (const CallUp& callUp : CallUps())
                FillCallUp(nation, callUp);
        for (const Country nation : _nations)
            FillNation(nation);
    }

private:
    /// The club whose ways a player shares: his own, his last, or any for a man who has retired.
    const ClubPlan& PlanOf(const Player& player) const
    {
        // For a man whose club isn't found each call may pick another plan, so Draw asks once and
        // hands the plan on.
        const auto found = _plans.find(player._currentClub ? player._clubID : player._lastClubID);
        return found != _plans.end() ? *found->second : *Pick(_clubs);
    }

    Country Draw(const Player& player) const
    {
        const ClubPlan& plan = PlanOf(player);
        const float natives = IsRetired(player) ? std::max(plan.division->natives, 0.85f) : plan.division->natives;
        // Each point above the club's strength takes 0.015 off the chance of a native. With
        // natives at 0.6, a player ten points better is from home with 0.45; a weaker one gains
        // nothing.
        const float star = std::max(player._overall - plan.strength, 0.0f) * 0.015f;
        // A club whose foreign places are taken gets a native, whatever the chance said. The
        // nation isn't drawn yet, so Count asks for the strictest case.
        if (Chance(natives - star) || !MayJoin(player, Country::Count))
            return plan.home;
        return DrawForeigner(plan, player);
    }

    Country DrawForeigner(const ClubPlan& plan, const Player& player) const
    {
        std::vector<float> weights;
        for (const Emigrants& emigrants : AllEmigrants())
        {
            // Take a nation whose best is 92: its level is 0 for a player of 94, 4/7 for one of
            // 90, and 1 from 87 down. The second factor works from below: it is 1 at 78 and above,
            // 0.5 at 68, and never less than 0.06.
            const float level = std::clamp((emigrants.best + 2 - player._overall) / 7, 0.0f, 1.0f);
            // Nobody crosses the world to play before five hundred people.
            const float travels = std::clamp(1.7f - (emigrants.best - player._overall) / 20, 0.06f, 1.0f);
            const bool home = emigrants.nation == plan.home;
            // The home nation gets a 0 rather than being skipped, or the drawn index would point
            // to the wrong row.
            weights.push_back(
                home ? 0 : emigrants.many * level * travels * TieBetween(plan.division->country, emigrants.nation));
        }
        return AllEmigrants()[PickByWeight(weights)].nation;
    }

    /// False when his club already has as many foreigners as its league allows. Count stands for any foreigner.
    bool MayJoin(const Player& player, Country nation) const
    {
        if (!player._currentClub || nation == PlanOf(player).home)
            return true;
        const ForeignLimit* limit = LimitOf(player._currentClub->_countryID);
        // A man who already takes a foreigner's place can change to another foreign nation even at
        // a full club, since the count stays the same.
        const bool countsAlready =
            limit && player._countryID != Country() && CountsAsForeign(*limit, player._countryID);
        if (!limit || countsAlready || (nation != Country::Count && !CountsAsForeign(*limit, nation)))
            return true;
        const auto found = _foreigners.find(player._clubID);
        // With Spain's limit of 8 a club that has seven may take one more, and one that has eight
        // may not. No entry means no foreigners so far.
        return found == _foreigners.end() || found->second < limit->most;
    }

    void Move(Player& player, Country nation)
    {
        // Must come before the nation changes, because CountForeigner judges by the nation the
        // player has at that moment. The second call then counts the new one.
        CountForeigner(player, -1);
        if (player._countryID != Country())
            --_size[player._countryID];
        player._countryID = nation;
        ++_size[nation];
        CountForeigner(player, 1);
    }

    void CountForeigner(const Player& player, int by)
    {
        const ForeignLimit* limit = player._currentClub ? LimitOf(player._currentClub->_countryID) : nullptr;
        // Clubs in leagues without a limit are never counted, nor are players who have no nation
        // yet.
        if (limit && player._countryID != Country() && CountsAsForeign(*limit, player._countryID))
            _foreigners[player._clubID] += by;
    }

    /// Who could as well be from somewhere else: a foreigner at his club, from a nation that has plenty.
    bool CanSpare(const Player& player) const
    {
        constexpr int kPlenty = 90, kPlentyWithLeague = 300;
        const Country nation = player._countryID;
        // Their call-ups may just have been filled, and FillNation must not take the men away
        // again.
        if (std::ranges::count(TournamentFavourites(), nation) > 0 && !HasLeague(nation))
            return false;
        // A nation with a league gives players away while it has more than 300, another one while
        // it has more than 90, so neither falls below that by sparing. The at() needs a nation
        // that Move has counted.
        return nation != PlanOf(player).home && _size.at(nation) > (HasLeague(nation) ? kPlentyWithLeague : kPlenty);
    }

    void FillCallUp(Country nation, const CallUp& callUp)
    {
        // A summer may cost a man a point.
        const auto suits = [&](const Player& player) {
            // Asks for 70 points where CanBeCalledUp is content with 68, so the man still
            // qualifies after losing one.
            return std::ranges::find(callUp.positions, player._position) != callUp.positions.end() &&
                   CanBeCalledUp(player, nation) && (HasLeague(nation) || player._overall > 69);
        };
        // Goes below zero when there are more than enough; the loop then doesn't start.
        auto missing = callUp.wanted - std::ranges::count_if(_players, [&](const Player* player) {
                           return player->_countryID == nation && suits(*player);
                       });
        // Goes round the list once from a random place, for instance 3, 4, 0, 1, 2 with five
        // players, so the front of the list isn't favoured. If too few men suit, the call-up stays
        // short.
        for (std::size_t i = 0, from = Random(); missing > 0 && i < _players.size(); ++i)
        {
            Player& player = *_players[(from + i) % _players.size()];
            // Nobody notices that a good but ordinary player of a foreign club has another passport.
            if (player._countryID != nation && player._overall < 78 && suits(player) && player._currentClub &&
                CanSpare(player) && MayJoin(player, nation))
            {
                Move(player, nation);
                --missing;
            }
        }
    }

    void FillNation(Country nation)
    {
        // A nation nobody has stays absent. The test comes first because _size[nation] below would
        // add an entry.
        if (!_size.contains(nation))
            return;
        const auto emigrants = std::ranges::find(AllEmigrants(), nation, &Emigrants::nation);
        // Keeps the newcomers well below the nation's best: with a best of 72 they have less than
        // 68 points. A nation without a row is held to less than 95.
        const float best = emigrants == AllEmigrants().end() ? 99 : emigrants->best;
        for (std::size_t i = 0, from = Random(); _size[nation] < kFewestOfANation && i < _players.size(); ++i)
        {
            Player& player = *_players[(from + i) % _players.size()];
            if (player._countryID != nation && player._overall < best - 4 && CanSpare(player) &&
                MayJoin(player, nation))
                Move(player, nation);
        }
    }

    std::size_t Random() const
    {
        return static_cast<std::size_t>(engine::Random::Below(0, static_cast<int>(_players.size())));
    }

    const std::vector<Player*>& _players;
    std::vector<Country> _nations;
    std::vector<const ClubPlan*> _clubs;
    std::unordered_map<int, const ClubPlan*> _plans;
    std::map<Country, int> _size;
    std::unordered_map<int, int> _foreigners; // at clubs whose league limits them
};

/// Two men of a squad seldom share a surname.
void NamePlayers(DataManager& world, NameBook& names)
{
    std::set<std::pair<int, std::string>> known;
    for (Player* player : world.Players)
    {
        constexpr int kTries = 5;
        // After five tries the last name stays, even if a teammate has the same surname. A man
        // without a club keeps his first.
        for (int i = 0; i < kTries; ++i)
        {
            player->_playerName = names.NamePerson(player->_countryID);
            if (known.emplace(player->_clubID, player->GetSurnameOnly()).second || !player->_currentClub)
                break;
        }
        // The top bit of the avatar number is cleared from the random seed and then set for a
        // personality below 50, so it depends on the personality alone: 49 sets it, 50 doesn't.
        constexpr int kTattoos = 1 << 31;
        player->_avatarID = AvatarSeed::GetRandomSeed(player->_countryID, player->GetAge()) & ~kTattoos;
        if (player->_personality < 50)
            player->_avatarID |= kTattoos;
    }
}
}

void GiveNationalities(DataManager& world, const std::vector<ClubPlan>& clubs, NameBook& names)
{
    Origins(world, clubs, names).Settle();
    NamePlayers(world, names);
}
