#include "nations.h"

#include "chance.h"
#include "competitions/competition_manager.h"
#include "presentation/avatar.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <map>
#include <set>
#include <unordered_map>

using enum Country;

namespace
{
/// How many of a nation's players earn their living abroad, and how good the best of them are.
struct Emigrants
{
    Country nation;
    float many;
    float best;
};
constexpr Emigrants kEmigrants[] = {
    {France, 60, 92},
    {Brazil, 60, 92},
    {Argentina, 48, 92},
    {Spain, 36, 91},
    {Portugal, 32, 91},
    {Netherlands, 28, 90},
    {England, 24, 88},
    {Germany, 24, 89},
    {Belgium, 20, 90},
    {Italy, 16, 88},
    {Croatia, 18, 89},
    {Serbia, 20, 85},
    {Denmark, 17, 87},
    {Sweden, 15, 86},
    {Norway, 13, 89},
    {Switzerland, 13, 85},
    {Austria, 13, 85},
    {Poland, 13, 87},
    {Uruguay, 17, 89},
    {Colombia, 18, 87},
    {Senegal, 20, 87},
    {IvoryCoast, 18, 85},
    {Nigeria, 24, 87},
    {Ghana, 19, 84},
    {Cameroon, 15, 84},
    {Morocco, 17, 88},
    {Algeria, 12, 85},
    {Egypt, 4, 88},
    {Tunisia, 6, 79},
    {Mali, 10, 82},
    {Scotland, 9, 85},
    {Ireland, 9, 81},
    {Wales, 7, 82},
    {NorthernIreland, 5, 78},
    {Turkey, 9, 86},
    {Ukraine, 8, 85},
    {Czech_Republic, 8, 83},
    {Slovakia, 8, 82},
    {Hungary, 5, 84},
    {Romania, 7, 80},
    {Greece, 7, 82},
    {Slovenia, 7, 84},
    {BosniaAndHerzegovina, 8, 80},
    {Albania, 7, 80},
    {Kosovo, 7, 79},
    {NorthMacedonia, 4, 77},
    {Montenegro, 4, 78},
    {Bulgaria, 4, 76},
    {Finland, 5, 78},
    {Iceland, 5, 78},
    {Georgia, 5, 84},
    {Armenia, 3, 75},
    {Israel, 4, 77},
    {Cyprus, 2, 72},
    {Russia, 4, 80},
    {Belarus, 4, 72},
    {Kazakhstan, 2, 70},
    {Lithuania, 2, 70},
    {Latvia, 2, 70},
    {Estonia, 2, 70},
    {Chile, 9, 83},
    {Ecuador, 8, 86},
    {Paraguay, 8, 82},
    {Peru, 5, 76},
    {Venezuela, 7, 78},
    {Bolivia, 2, 70},
    {Mexico, 5, 83},
    {US, 10, 83},
    {Canada, 6, 86},
    {CostaRica, 4, 78},
    {Honduras, 3, 73},
    {Panama, 3, 73},
    {Guatemala, 2, 68},
    {ElSalvador, 2, 67},
    {Jamaica, 6, 80},
    {TrinidadAndTobago, 3, 70},
    {Haiti, 3, 72},
    {Curacao, 3, 73},
    {Suriname, 3, 74},
    {Japan, 13, 84},
    {SouthKorea, 7, 88},
    {Australia, 8, 79},
    {NewZealand, 3, 76},
    {Iran, 3, 79},
    {China, 1, 72},
    {SaudiArabia, 1, 73},
    {Iraq, 2, 71},
    {Qatar, 1, 72},
    {UnitedArabEmirates, 1, 71},
    {Jordan, 2, 72},
    {Uzbekistan, 3, 77},
    {Guinea, 8, 84},
    {BurkinaFaso, 5, 80},
    {Gambia, 5, 78},
    {Togo, 4, 75},
    {Benin, 3, 74},
    {DRCongo, 10, 82},
    {Congo, 4, 75},
    {Gabon, 4, 79},
    {CapeVerde, 5, 76},
    {Angola, 4, 75},
    {GuineaBissau, 4, 75},
    {Mozambique, 2, 72},
    {SouthAfrica, 4, 76},
    {Zambia, 3, 75},
    {Zimbabwe, 3, 74},
    {Kenya, 2, 71},
    {Uganda, 2, 69},
    {Tanzania, 2, 73},
    {Burundi, 2, 70},
    {Madagascar, 2, 69},
    {Mauritania, 2, 70},
    {Namibia, 2, 68},
    {SierraLeone, 3, 73},
    {Liberia, 2, 69},
    {Libya, 2, 70},
};

/// Neighbours, a shared language, old ties: from there come most of a league's players from abroad.
struct Ties
{
    Country league;
    float strength; // how much more likely they come than anybody else
    std::vector<Country> nations;
};
const Ties kTies[] = {
    {England,
     6,
     {Scotland, Wales, Ireland, NorthernIreland, Jamaica, Nigeria, Ghana, France, Netherlands, Australia, US}},
    {Scotland, 10, {England, Ireland, NorthernIreland, Wales, Australia, Sweden, Denmark, Canada}},
    {Spain, 8, {Argentina, Uruguay, Portugal, Colombia, Venezuela, Morocco, Brazil, Paraguay, Ecuador, France}},
    {Germany,
     6,
     {Austria, Switzerland, Turkey, Poland, Croatia, Denmark, France, Netherlands, Japan, BosniaAndHerzegovina,
      Kosovo}},
    {Italy, 6, {Argentina, Brazil, Croatia, Serbia, Albania, Romania, Slovenia, Uruguay, France, Poland, Nigeria}},
    {France,
     8,
     {Senegal, IvoryCoast, Mali, Algeria, Morocco, Tunisia, Guinea, Cameroon, DRCongo, Congo, BurkinaFaso, Togo, Benin,
      Haiti, Madagascar, Belgium, Portugal}},
    {Portugal, 10, {Brazil, Angola, CapeVerde, GuineaBissau, Mozambique, Spain, Argentina, Colombia, Nigeria}},
    {Netherlands, 8, {Belgium, Suriname, Curacao, Morocco, Denmark, Germany, Sweden, Turkey, Ghana, Norway}},
    {Belgium, 6, {France, Netherlands, DRCongo, Senegal, Morocco, IvoryCoast, Japan, Ghana, Denmark, Mali}},
    {Turkey, 5, {Nigeria, Senegal, Brazil, BosniaAndHerzegovina, Morocco, Romania, Cameroon, Kosovo, Ghana, Algeria}},
    {Russia, 10, {Belarus, Armenia, Kazakhstan, Uzbekistan, Georgia, Serbia, Brazil, Argentina, Colombia}},
    {Serbia, 12, {Montenegro, BosniaAndHerzegovina, NorthMacedonia, Slovenia, Ghana, Nigeria, Gambia, Russia}},
    {Brazil, 80, {Argentina, Uruguay, Paraguay, Colombia, Chile, Ecuador, Venezuela, Bolivia}},
    {Argentina, 80, {Uruguay, Paraguay, Chile, Colombia, Bolivia, Peru, Venezuela}},
    {Mexico,
     50,
     {Argentina, Colombia, Uruguay, Ecuador, Chile, Paraguay, US, CostaRica, Honduras, Panama, Guatemala, ElSalvador}},
    {US,
     12,
     {Canada, Mexico, Jamaica, CostaRica, Honduras, Panama, Guatemala, ElSalvador, TrinidadAndTobago, Haiti, England,
      Argentina, Venezuela, Colombia, Ghana}},
    {RestOfEurope,
     6,
     {Slovakia, Slovenia, Hungary, Bulgaria, Cyprus, Finland, Iceland, Lithuania, Latvia, Estonia, Georgia, Israel,
      Nigeria, Gambia, Kosovo, Albania, Belarus, Armenia, Liberia}},
    {RestOfWorld,
     6,
     {Brazil,   NewZealand, Iraq,       Jordan,      Qatar,      UnitedArabEmirates, Peru,       Ecuador,   Venezuela,
      Bolivia,  Tunisia,    Algeria,    Libya,       Zambia,     Zimbabwe,           Namibia,    Kenya,     Uganda,
      Tanzania, Burundi,    Mauritania, SierraLeone, Uzbekistan, Paraguay,           Madagascar, Kazakhstan}},
};

constexpr ForeignLimit kLimits[] = {
    {Spain, 8, true},    {France, 6, true},   {Argentina, 8, false}, {Brazil, 8, false},
    {Mexico, 10, false}, {Russia, 10, false}, {US, 10, false},       {Germany, 14, false},
};

/// Every nation present has more than this many players, so that its newborn players find names of their own.
constexpr int kFewestOfANation = 31;

bool IsRetired(const Player& player) { return player._clubID <= 0; }

bool HasLeague(Country nation) { return CompetitionManager::GetLeagueCountForCountry(nation) > 0; }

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
        const auto found = _plans.find(player._currentClub ? player._clubID : player._lastClubID);
        return found != _plans.end() ? *found->second : *Pick(_clubs);
    }

    Country Draw(const Player& player) const
    {
        const ClubPlan& plan = PlanOf(player);
        const float natives = IsRetired(player) ? std::max(plan.division->natives, 0.85f) : plan.division->natives;
        const float star = std::max(player._overall - plan.strength, 0.0f) * 0.015f;
        if (Chance(natives - star) || !MayJoin(player, Country::Count))
            return plan.home;
        return DrawForeigner(plan, player);
    }

    Country DrawForeigner(const ClubPlan& plan, const Player& player) const
    {
        std::vector<float> weights;
        for (const Emigrants& emigrants : kEmigrants)
        {
            const float level = std::clamp((emigrants.best + 2 - player._overall) / 7, 0.0f, 1.0f);
            // Nobody crosses the world to play before five hundred people.
            const float travels = std::clamp(1.7f - (emigrants.best - player._overall) / 20, 0.06f, 1.0f);
            const bool home = emigrants.nation == plan.home;
            weights.push_back(home ? 0 : emigrants.many * level * travels * TieTo(plan, emigrants.nation));
        }
        return kEmigrants[PickByWeight(weights)].nation;
    }

    static float TieTo(const ClubPlan& plan, Country nation)
    {
        for (const Ties& ties : kTies)
            if (ties.league == plan.division->country && std::ranges::count(ties.nations, nation) > 0)
                return ties.strength;
        return 1;
    }

    /// False when his club already has as many foreigners as its league allows. Count stands for any foreigner.
    bool MayJoin(const Player& player, Country nation) const
    {
        if (!player._currentClub || nation == PlanOf(player).home)
            return true;
        const ForeignLimit* limit = LimitOf(player._currentClub->_countryID);
        const bool countsAlready =
            limit && player._countryID != Country() && CountsAsForeign(*limit, player._countryID);
        if (!limit || countsAlready || (nation != Country::Count && !CountsAsForeign(*limit, nation)))
            return true;
        const auto found = _foreigners.find(player._clubID);
        return found == _foreigners.end() || found->second < limit->most;
    }

    void Move(Player& player, Country nation)
    {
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
        if (limit && player._countryID != Country() && CountsAsForeign(*limit, player._countryID))
            _foreigners[player._clubID] += by;
    }

    /// Who could as well be from somewhere else: a foreigner at his club, from a nation that has plenty.
    bool CanSpare(const Player& player) const
    {
        constexpr int kPlenty = 90, kPlentyWithLeague = 300;
        const Country nation = player._countryID;
        if (std::ranges::count(TournamentFavourites(), nation) > 0 && !HasLeague(nation))
            return false;
        return nation != PlanOf(player).home && _size.at(nation) > (HasLeague(nation) ? kPlentyWithLeague : kPlenty);
    }

    void FillCallUp(Country nation, const CallUp& callUp)
    {
        // A summer may cost a man a point.
        const auto suits = [&](const Player& player) {
            return std::ranges::find(callUp.positions, player._position) != callUp.positions.end() &&
                   CanBeCalledUp(player, nation) && (HasLeague(nation) || player._overall > 69);
        };
        auto missing = callUp.wanted - std::ranges::count_if(_players, [&](const Player* player) {
                           return player->_countryID == nation && suits(*player);
                       });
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
        if (!_size.contains(nation))
            return;
        const auto emigrants = std::ranges::find(kEmigrants, nation, &Emigrants::nation);
        const float best = emigrants == std::end(kEmigrants) ? 99 : emigrants->best;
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
        for (int i = 0; i < kTries; ++i)
        {
            player->_playerName = names.NamePerson(player->_countryID);
            if (known.emplace(player->_clubID, player->GetSurnameOnly()).second || !player->_currentClub)
                break;
        }
        constexpr int kTattoos = 1 << 31;
        player->_avatarID = Avatar::GetRandomSeed(player->_countryID, player->GetAge()) & ~kTattoos;
        if (player->_personality < 50)
            player->_avatarID |= kTattoos;
    }
}
}

const ForeignLimit* LimitOf(Country league)
{
    const auto found = std::ranges::find(kLimits, league, &ForeignLimit::league);
    return found == std::end(kLimits) ? nullptr : &*found;
}

bool CountsAsForeign(const ForeignLimit& limit, Country nation)
{
    const bool fromEU = nation > EuropeEU && nation < Africa;
    return nation != limit.league && !(limit.onlyFromOutsideEU && fromEU);
}

const std::vector<CallUp>& CallUps()
{
    using enum PlayingPosition;
    static const std::vector<CallUp> callUps = {
        {{GK}, 3},  {{CB}, 4}, {{LB, LWB}, 2}, {{RB, RWB}, 2}, {{CDM}, 3}, {{CM}, 3},
        {{CAM}, 2}, {{LM}, 1}, {{RM}, 1},      {{LW}, 2},      {{RW}, 2},  {{CF}, 2},
    };
    return callUps;
}

bool CanBeCalledUp(const Player& player, Country nation)
{
    constexpr int kOldest = 34, kFewestPoints = 68;
    return player._clubID > 0 && player.GetAge() <= kOldest && (HasLeague(nation) || player._overall >= kFewestPoints);
}

const std::vector<Country>& TournamentFavourites()
{
    static const std::vector<Country> favourites = {
        Argentina, Belgium,     Brazil,     England, France,  Germany, Italy,    Spain,
        Croatia,   Netherlands, Portugal,   Chile,   Uruguay, Mexico,  Colombia, Cameroon,
        Egypt,     Ghana,       IvoryCoast, Morocco, Nigeria, Senegal, Tunisia,
    };
    return favourites;
}

void GiveNationalities(DataManager& world, const std::vector<ClubPlan>& clubs, NameBook& names)
{
    Origins(world, clubs, names).Settle();
    NamePlayers(world, names);
}
