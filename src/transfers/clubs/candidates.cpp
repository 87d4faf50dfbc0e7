#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "transfers/clubs/player_supply.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/selling_talks.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"

namespace
{
using Candidates = PlayerSupply::Candidates;

constexpr int kDaysToSettleIn = 90;
constexpr int kLastDayOfLookingAbroad = 13; // for players under contract, by clubs that look at home first

/// One search looks through one supply. Each source is opened only while those before it leave room for a better player
/// and money to buy him.
class CandidateSearch
{
public:
    CandidateSearch(const PlayerSearchRequest& search, const PlayerSupply& supply)
        : _search(search), _club(*search._requestee), _supply(supply),
          _isForYoungster(search._position == PlayingPosition::Count)
    {
    }

    std::vector<Player*> Run(Wanted wanted)
    {
        TakeFreeAgents();
        if (CanDoBetter(1))
        {
            TakeListed();
            if (CanDoBetter(1.1f))
                TakeContracted(wanted);
        }
        if (wanted == Wanted::AnyOne && !_found.empty())
            return {engine::Random::AnyOf(_found).player};
        std::vector<Player*> players;
        for (const Candidate& candidate : _found)
            players.push_back(candidate.player);
        return players;
    }

private:
    bool CanDoBetter(float margin) const
    {
        return _best < _search._targetRating - 1 &&
               (_found.empty() || _found.front().player->GetBaseValueToClub(&_club) * margin < _search._maxPrice);
    }

    bool PrefersHome() const { return !_isForYoungster && LooksAtHomeFirst(_search._targetRating); }

    void Take(const Candidate& candidate)
    {
        _found.push_back(candidate);
        _best = engine::Truncate(candidate.grade);
    }

    /// The best below the target, and those within a point of him.
    void TakeFreeAgents()
    {
        for (const Candidate& candidate : _supply.free)
        {
            if (candidate.grade < _best - 1 || candidate.grade < _search._minRating)
                break;
            if (candidate.grade >= _search._targetRating || !MaySign(_club, *candidate.player))
                continue;
            _found.push_back(candidate);
            _best = std::max(_best, engine::Truncate(candidate.grade));
        }
    }

    /// Listed players who are better than the free agents. A search for a grown player keeps those behind them.
    void TakeListed()
    {
        const int lowest = std::max(_search._minRating, _best + 1);
        Candidates pool;
        for (const Candidate& candidate : _supply.listed)
        {
            if (candidate.grade < lowest)
                break;
            if (candidate.grade < _search._targetRating && candidate.price <= _search._maxPrice &&
                IsElsewhereAndCanBeSpared(*candidate.player, _club) && MaySign(_club, *candidate.player))
                pool.push_back(candidate);
        }
        if (!_isForYoungster)
            pool.insert(pool.end(), _found.begin(), _found.end());
        if (pool.empty())
            return;

        _found.clear();
        if (PrefersHome())
            TakeCompatriots(pool);
        if (!PrefersHome() || (_found.empty() && TransferMarket::DaysIntoWindow() >= kLateInWindow))
            TakeDownToFirstGap(pool);
    }

    void TakeCompatriots(const Candidates& pool)
    {
        for (const Candidate& candidate : pool)
        {
            if (candidate.grade < _best - 3)
                break;
            if (candidate.player->_countryID == _search._country)
                Take(candidate);
        }
    }

    void TakeDownToFirstGap(const Candidates& pool)
    {
        for (const Candidate& candidate : pool)
        {
            if (candidate.grade < _best - 2)
                break;
            Take(candidate);
        }
    }

    bool CanBeBought(Player& player) const
    {
        return IsElsewhereAndCanBeSpared(player, _club) && player.GetTimeInJob() > kDaysToSettleIn &&
               !player.IsTransferLocked() && !SellingTalks::IsNotForSaleTo(_club, player) && MaySign(_club, player);
    }

    bool WouldBeSold(Player& player) const
    {
        return GetClubResponseToApproach(&player, &_club) != Player::ClubApproachResponse::NotInterested;
    }

    bool IsCompatriotForSale(const Candidate& candidate) const
    {
        return candidate.grade < _search._targetRating - 1 && candidate.player->_countryID == _club._countryID &&
               CanBeBought(*candidate.player) && WouldBeSold(*candidate.player);
    }

    /// Players under contract who are better than all before, within the club's means, and worth more to it than their
    /// price. Early in a window a modest club that finds no compatriot tries anybody, without asking his club first.
    void TakeContracted(Wanted wanted)
    {
        const int above = std::max(_best, _search._minRating);
        Candidates inReach;
        std::ranges::copy_if(_supply.contracted, std::back_inserter(inReach), [&](const Candidate& candidate) {
            return candidate.grade > above && candidate.grade < _search._targetRating &&
                   candidate.price < _search._maxPrice;
        });
        const auto isCompatriot = [this](const Candidate& candidate) { return IsCompatriotForSale(candidate); };
        const bool staysAtHome = PrefersHome() && (TransferMarket::DaysIntoWindow() > kLastDayOfLookingAbroad ||
                                                   std::ranges::any_of(inReach, isCompatriot));
        const bool asksFirst = !_isForYoungster && !PrefersHome();
        const auto fits = [&](const Candidate& candidate) {
            Player& player = *candidate.player;
            const bool isForSale =
                staysAtHome ? isCompatriot(candidate) : CanBeBought(player) && (!asksFirst || WouldBeSold(player));
            return isForSale && candidate.price < player.GetBaseValueToClub(&_club);
        };

        if (wanted == Wanted::AnyOne)
            KeepOneAtRandom(inReach, fits);
        else
            std::erase_if(inReach, std::not_fn(fits));
        if (!inReach.empty())
            _found = std::move(inReach);
    }

    /// Draws until one fits: each who fits is as likely as the others, and most are never looked at.
    template <class Test>
    static void KeepOneAtRandom(Candidates& candidates, Test fits)
    {
        while (!candidates.empty())
        {
            Candidate& drawn = candidates[engine::Random::Below(0, static_cast<int>(candidates.size()))];
            if (fits(drawn))
            {
                candidates = {Candidate(drawn)};
                return;
            }
            drawn = candidates.back();
            candidates.pop_back();
        }
    }

    const PlayerSearchRequest& _search;
    Club& _club;
    const PlayerSupply& _supply;
    const bool _isForYoungster;
    Candidates _found;
    int _best = 0; // the grade that a further source has to beat
};
}

std::vector<Player*> FindCandidates(const PlayerSearchRequest& search, const PlayerSupply& supply, Wanted wanted)
{
    return CandidateSearch(search, supply).Run(wanted);
}
