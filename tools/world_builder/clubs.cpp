#include "clubs.h"

#include "chance.h"
#include "colours.h"
#include "finance/finance_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/youth_pool.h"

#include <fmt/format.h>
#include <map>
#include <set>
#include <stdexcept>

namespace
{
const std::vector<KnownClubs> kKnownClubs = {
    {Country::England, {26, 90, 139, 36, 132, 80, 25}},
    {Country::Spain, {24, 38}},
    {Country::Germany, {69}},
    {Country::Italy, {154, 74}},
    {Country::France, {3}},
    {Country::Portugal, {82}},
    {Country::Netherlands, {368}},
    {Country::Belgium, {267}},
    {Country::Turkey, {71}},
    {Country::Russia, {143}},
    {Country::Scotland, {227}},
    {Country::Serbia, {65}},
    {Country::Brazil, {214, 182}},
    {Country::Argentina, {799}},
    {Country::Mexico, {402}},
    {Country::US, {822}},
    {Country::RestOfEurope, {768}},
    {Country::RestOfWorld, {833}},
};

/// Gives every club its id: known clubs theirs, the others the free ones in order, whatever the seed.
class ClubIds
{
public:
    ClubIds()
    {
        _taken.insert(kYouthPoolID);
        for (const KnownClubs& known : kKnownClubs)
            _taken.insert(known.ids.begin(), known.ids.end());
    }
    int Next(const Division& division, std::size_t place)
    {
        for (const KnownClubs& known : kKnownClubs)
            if (known.country == division.country && division.tier == 1 && place < known.ids.size())
                return known.ids[place];
        while (_taken.contains(_next))
            ++_next;
        return _next++;
    }

private:
    std::set<int> _taken;
    int _next = 1;
};

/// Somewhere a club can play: the first club of a big town has the most people behind it.
struct Home
{
    Country nation;
    const People::Town* town;
    float pull;
};

std::vector<Home> HomesOf(const NameBook& names, Country nation, int clubs)
{
    std::vector<Home> homes;
    const People& people = names.Of(nation);
    for (const People::Town& town : people.towns)
        for (int club = 0; club < town.clubs; ++club)
            homes.push_back({nation, &town, static_cast<float>(town.clubs - club) + engine::Random::Real(0, 1.6f)});
    if (static_cast<int>(homes.size()) < clubs)
        throw std::runtime_error(fmt::format("{}: the towns hold {} clubs, but {} needs {}. Add towns, or a higher "
                                             "number behind the big ones.",
                                             people.file, homes.size(), engine::NameOf(nation), clubs));
    std::ranges::stable_sort(homes, std::ranges::greater(), &Home::pull);
    homes.resize(static_cast<std::size_t>(clubs));
    return homes;
}

/// The homes of a country's clubs, the most promising first.
std::vector<Home> HomesOfLeagues(const NameBook& names, Country country, int clubs)
{
    std::vector<Home> homes;
    for (const Delegation& delegation : Delegations())
        if (delegation.league == country)
            for (Home home : HomesOf(names, delegation.nation, delegation.clubs))
                homes.push_back(home);
    if (homes.empty())
        return HomesOf(names, country, clubs);
    std::ranges::stable_sort(homes, std::ranges::greater(), &Home::pull);
    return homes;
}

std::string InTown(const std::string& pattern, const std::string& town)
{
    const auto at = pattern.find("{}");
    return at == std::string::npos ? pattern : pattern.substr(0, at) + town + pattern.substr(at + 2);
}

/// No two clubs of the world share a name, and hardly any two of a country a ground.
class Namer
{
public:
    explicit Namer(const NameBook& names) : _names(names) {}

    void Name(Club& club, const Home& home)
    {
        const People& people = _names.Of(home.nation);
        Patterns& patterns = _patterns.try_emplace(people.file, people).first->second;
        club._clubName = NameClub(people, patterns, home);
        // Plain names first: "Mill Lane" says more than "Wearbank Stadium".
        const bool plain = patterns.plainGroundsLeft > 0 && Chance(club._tier == 1 ? 0.8f : 0.55f);
        patterns.plainGroundsLeft -= plain;
        club._ground = plain ? patterns.plainGrounds.Deal() : NameGround(people, patterns, home);
    }

private:
    static constexpr int kTries = 200;
    static bool HoldsTown(const std::string& pattern) { return pattern.find("{}") != std::string::npos; }

    /// Dealt like cards, so that a rare way to name a club stays rare.
    struct Patterns
    {
        explicit Patterns(const People& people) : clubs(people.clubs)
        {
            std::vector<std::string> plain, named;
            for (const std::string& ground : people.grounds)
                (HoldsTown(ground) ? named : plain).push_back(ground);
            plainGroundsLeft = static_cast<int>(plain.size());
            plainGrounds = Deck<std::string>(plain);
            grounds = Deck<std::string>(named);
        }
        Deck<std::string> clubs, plainGrounds, grounds;
        int plainGroundsLeft;
    };

    std::string NameClub(const People& people, Patterns& patterns, const Home& home)
    {
        for (int i = 0; i < kTries; ++i)
        {
            // Where several clubs play, the town's name alone would stand for none of them.
            const std::string& pattern = patterns.clubs.Deal();
            if (home.town->clubs > 1 && pattern == "{}")
                continue;
            if (const std::string name = InTown(pattern, home.town->name); _used.insert(name).second)
                return name;
        }
        throw std::runtime_error(
            fmt::format("{}: [clubs] has too few ways to name the clubs of {}", people.file, home.town->name));
    }
    std::string NameGround(const People& people, Patterns& patterns, const Home& home)
    {
        std::string ground;
        for (int i = 0; i < kTries; ++i)
        {
            ground = InTown(patterns.grounds.Deal(), home.town->name);
            if (_used.insert(people.file + ground).second)
                break;
        }
        return ground;
    }

    std::map<std::string, Patterns> _patterns;
    const NameBook& _names;
    std::set<std::string> _used;
};

/// From 1 for the strongest club of a division down to 0; with giants the fall is steep at the top.
float Standing(const Division& division, int place)
{
    const float y = division.clubs > 1 ? 1 - static_cast<float>(place) / static_cast<float>(division.clubs - 1) : 0.5f;
    return division.giants ? 0.45f * y + 0.55f * y * y * y : 0.8f * y + 0.2f * y * y * y;
}

std::int8_t Level(float level, int highest)
{
    return static_cast<std::int8_t>(std::clamp(WholeNear(level), 1, highest));
}

/// The smallest ground that holds the usual crowd, or one step beside it.
int StadiumLevelFor(float crowd)
{
    const float seats = crowd * engine::Random::Real(0.95f, 1.2f);
    int level = 1;
    while (level < 30 && static_cast<float>(Club::GetCapacity(level)) < seats)
        ++level;
    return level;
}

/// Ground and facilities grow with the crowd; a few clubs are ahead of their time, a few have neglected themselves.
void Build(Club& club, float crowd)
{
    club._stadiumLevel = static_cast<std::int8_t>(StadiumLevelFor(crowd));
    const int stadiumTier = club.GetStadiumTier();
    const int most = Club::GetMaxClubFacilitiesLevelFromStadiumLevel(stadiumTier);
    club._facilitiesLevel = Level(static_cast<float>(most) * engine::Random::Real(0.4f, 0.8f), most);

    const float usual = static_cast<float>(std::min(stadiumTier, 6)) - 0.4f;
    for (std::int8_t* level : {&club._trainingLevel, &club._fitnessLevel, &club._medicalLevel, &club._scoutingLevel})
        *level = Level(Around(usual, 1.5f), std::min(stadiumTier, 6));
    constexpr std::int8_t kForUnder23 = Club::YouthLevelRequiredForU23Squad;
    const bool hasUnder23 = Level(Around(usual, 1.5f), club._trainingLevel) >= kForUnder23;

    // Boards and fans want these two to keep up with the ground: pitches come before gyms, and the academy follows
    // them. An under-23 side is a step of its own.
    club._trainingLevel = std::max(club._trainingLevel, club._fitnessLevel);
    club._youthLevel = hasUnder23 ? club._trainingLevel : std::min<std::int8_t>(club._trainingLevel, kForUnder23 - 1);
}

/// Rich boards expect more, clubs owned by their supporters wait longer.
void SeatBoard(Club& club, float standing)
{
    club._boardType = Level(Around(1.6f + 2.2f * standing, 1.8f), 5);
    club._boardStyle = Level(Around(1.6f + 0.35f * static_cast<float>(club._boardType), 2), 5);
}

/// Good teams keep the ball, small ones hit it long.
void FindStyle(Club& club, float strength)
{
    const float skill = std::clamp((strength - 50) / 38, 0.0f, 1.0f);
    const float keeps = 0.38f + 0.55f * skill * skill, rest = 1 - keeps;
    const float styles[] = {0, keeps, 0.55f * rest, (0.25f - 0.2f * skill) * rest, 0.2f * rest};
    club._playingStyle = static_cast<std::int8_t>(PickByWeight(styles));
}

/// Most clubs live within their means, those of wealthy owners well.
void FillAccount(Club& club)
{
    constexpr float kUsual[] = {0.08f, 0.2f, 0.5f, 0.17f, 0.05f}, kRich[] = {0.22f, 0.36f, 0.36f, 0.06f, 0};
    constexpr float kBalance[][2] = {{3.1f, 4.5f}, {1.6f, 2.9f}, {-0.9f, 1.4f}, {-2.8f, -1.6f}, {-4, -3.1f}};
    const std::size_t health = PickByWeight(club._boardType >= 4 ? kRich : kUsual);
    FinanceController& accounts = *club._financeController;
    accounts.Initialise(&club);
    const float balance =
        static_cast<float>(accounts.GetThreshold()) * engine::Random::Real(kBalance[health][0], kBalance[health][1]);
    accounts._balance = static_cast<int>(std::clamp(balance / 1000, -900000.0f, 900000.0f)) * 1000;
    accounts._financialHealth = static_cast<std::int8_t>(health + 1);

    // A year's income for each fan, transfers included: top divisions live on television as well.
    constexpr float kPerFan[] = {210, 90, 48, 37, 29};
    const float income = static_cast<float>(club._fanbase) * kPerFan[club.GetFinancialTier() - 1];
    accounts._lastYearsRevenue = static_cast<int>(income / 1000) * 1000;
}

void GiveLife(Club& club, const Division& division, float standing)
{
    const float spread = static_cast<float>(division.fullest - division.emptiest);
    const float crowd =
        (static_cast<float>(division.emptiest) + spread * standing) * engine::Random::Real(0.88f, 1.12f);
    constexpr float kShareThatWantsATicket = 0.0225f;
    club._fanbase =
        std::clamp(static_cast<int>(crowd / kShareThatWantsATicket / 1000) * 1000, Club::minFanbase, Club::maxFanbase);
    Build(club, crowd);
    SeatBoard(club, standing);
    FillAccount(club);
}

/// The two regional divisions of England part their clubs by where they lie.
void PartNorthAndSouth(std::vector<ClubPlan>& plans)
{
    constexpr int kNorth = 6, kSouth = 7;
    std::vector<ClubPlan*> pair;
    for (ClubPlan& plan : plans)
        if (plan.division->country == Country::England && (plan.club->_tier == kNorth || plan.club->_tier == kSouth))
            pair.push_back(&plan);
    std::ranges::stable_sort(pair, [](const ClubPlan* one, const ClubPlan* other) {
        return std::pair(one->club->_countryNS, one->club->_clubName) <
               std::pair(other->club->_countryNS, other->club->_clubName);
    });
    for (std::size_t i = 0; i < pair.size(); ++i)
        pair[i]->club->_tier = pair[i]->club->_lastTier = i < pair.size() / 2 ? kNorth : kSouth;
}

/// Last season's table: mostly the order of strength, with the surprises that every season has.
void SettleLastSeason(std::vector<ClubPlan>& plans)
{
    for (const Division& division : Divisions())
    {
        std::vector<std::pair<float, Club*>> table;
        for (const ClubPlan& plan : plans)
            if (plan.club->_countryID == division.country && plan.club->_tier == division.tier)
                table.emplace_back(plan.strength, plan.club);
        std::ranges::stable_sort(table, std::ranges::greater(), &std::pair<float, Club*>::first);
        for (std::size_t i = 0; i < table.size(); ++i)
        {
            table[i].second->_expectedRank = static_cast<std::int8_t>(i + 1);
            const bool champion = i == 0 && division.tier == 1; // the history books name him
            table[i].first = champion ? -100 : Around(static_cast<float>(i), 5);
        }
        std::ranges::stable_sort(table, {}, &std::pair<float, Club*>::first);
        for (std::size_t i = 0; i < table.size(); ++i)
            table[i].second->_lastSeasonRank = table[i].second->_oldRank = static_cast<std::int8_t>(i + 1);
    }
}

int CountClubs(Country country)
{
    int clubs = 0;
    for (const Division& division : Divisions())
        clubs += division.country == country ? division.clubs : 0;
    return clubs;
}

int SecondCountryValue(const NameBook& names, Country country, const Home& home)
{
    if (country != Country::England)
        return static_cast<int>(home.nation);
    return home.town->north * 100 / static_cast<int>(names.Of(home.nation).towns.size());
}
}

const std::vector<KnownClubs>& ClubsOfHistory() { return kKnownClubs; }

std::vector<ClubPlan> FoundClubs(DataManager& world, const NameBook& names)
{
    std::vector<ClubPlan> plans;
    ClubIds ids;
    Namer namer(names);
    Wardrobe wardrobe;
    std::vector<Home> homes;
    std::size_t nextHome = 0;
    for (const Division& division : Divisions())
    {
        if (division.tier == 1)
        {
            homes = HomesOfLeagues(names, division.country, CountClubs(division.country));
            nextHome = 0;
        }
        for (int place = 0; place < division.clubs; ++place)
        {
            const Home& home = homes[nextHome++];
            const float standing = Standing(division, place);
            auto club = std::make_unique<Club>();
            club->_clubID = static_cast<std::int16_t>(ids.Next(division, static_cast<std::size_t>(place)));
            club->_countryID = division.country;
            club->_tier = club->_lastTier = static_cast<std::int8_t>(division.tier);
            club->_countryNS = SecondCountryValue(names, division.country, home);
            namer.Name(*club, home);
            wardrobe.Dress(*club, engine::NameOf(home.nation) + home.town->name);
            GiveLife(*club, division, standing);
            const float strength = Around(division.worst + (division.best - division.worst) * standing, 0.8f);
            FindStyle(*club, strength);
            plans.push_back({&world.AddClub(std::move(club)), &division, home.nation, strength});
        }
    }
    PartNorthAndSouth(plans);
    SettleLastSeason(plans);
    return plans;
}
