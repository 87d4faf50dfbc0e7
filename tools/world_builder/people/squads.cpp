#include "people/squads.h"

#include "chance.h"
#include "finance/finance_controller.h"
#include "people/footballer.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/youth_pool.h"

#include <array>
#include <unordered_map>

using enum PlayingPosition;

namespace
{
constexpr int kPositions = static_cast<int>(Count);
constexpr int kFreeAgents = 840;
constexpr int kRetiredPlayers = 2500;
constexpr float kHighestRating = 93;

constexpr auto& kShares = DataManager::playerPositionalRequirementsAsAPercentageOfOverallPlayers;

/// Two positions that do the same job count together when a squad is put together.
enum class Job { Keeper, CentreBack, LeftBack, RightBack, Midfield, Left, Right, Striker, Count };
constexpr Job kJobs[kPositions] = {Job::Keeper,    Job::CentreBack, Job::LeftBack, Job::RightBack, Job::LeftBack,
                                   Job::RightBack, Job::Midfield,   Job::Midfield, Job::Left,      Job::Right,
                                   Job::Midfield,  Job::Left,       Job::Right,    Job::Striker};
constexpr int kStarters[] = {1, 2, 1, 1, 3, 1, 1, 1};
constexpr int kFewest[] = {2, 4, 2, 2, 4, 1, 1, 1};
constexpr int kMost[] = {3, 7, 3, 4, 8, 3, 3, 4};

Job JobOf(PlayingPosition position) { return kJobs[static_cast<int>(position)]; }

/// How a club likes to play decides which of two similar positions it signs.
enum class Shape { Wingers, WideMidfielders, WingBacks };
constexpr float kShapes[] = {0.6f, 0.33f, 0.07f};

bool Fits(Shape shape, PlayingPosition position)
{
    switch (position)
    {
    case LW:
    case RW:
        return shape != Shape::WideMidfielders;
    case LM:
    case RM:
        return shape != Shape::Wingers;
    case LWB:
    case RWB:
        return shape == Shape::WingBacks;
    case LB:
    case RB:
        return shape != Shape::WingBacks;
    default:
        return true;
    }
}

/// Hands out positions so that the whole world keeps the shares while every squad can field a team.
class PositionPlan
{
public:
    std::vector<PlayingPosition> ForSquad(int size)
    {
        const Shape shape = static_cast<Shape>(PickByWeight(kShapes));
        for (int i = 0; i < kPositions; ++i)
            _owed[i] += kShares[i] * static_cast<float>(size);

        std::vector<PlayingPosition> squad;
        std::array<int, static_cast<int>(Job::Count)> men{};
        const auto sign = [&](const auto& needs) {
            squad.push_back(Take([&](PlayingPosition position) {
                const int job = static_cast<int>(JobOf(position));
                return Fits(shape, position) && needs(job) && men[job] < kMost[job];
            }));
            ++men[static_cast<int>(JobOf(squad.back()))];
        };
        for (int job = 0; job < static_cast<int>(Job::Count); ++job)
            while (men[job] < kFewest[job])
                sign([&](int other) { return other == job; });
        while (static_cast<int>(squad.size()) < size)
            sign([](int) { return true; });
        std::ranges::sort(squad);
        return squad;
    }

private:
    template <class Allows>
    PlayingPosition Take(const Allows& allows)
    {
        int best = -1;
        for (int i = 0; i < kPositions; ++i)
            if (allows(static_cast<PlayingPosition>(i)) && (best < 0 || _owed[i] > _owed[best]))
                best = i;
        _owed[best] -= 1;
        return static_cast<PlayingPosition>(best);
    }

    std::array<float, kPositions> _owed{};
};

enum class Part { Starter, Cover, Fringe };

int AgeFor(Part part, PlayingPosition position)
{
    const float older = position == GK ? 2.5f : 0;
    switch (part)
    {
    case Part::Starter:
        return static_cast<int>(Around(27, 8.5f) + older);
    case Part::Cover:
        return static_cast<int>((Chance(0.45f) ? Around(22, 4) : Around(29.5f, 7.5f)) + older);
    default:
        return static_cast<int>(Chance(0.72f) ? Around(19, 2.5f) : Around(28, 8.5f) + older);
    }
}

/// A grown man is as good as he'll ever be; a boy may become twice the player.
Footballer Plan(PlayingPosition position, int age, float rating, float clubStrength)
{
    constexpr int kGrown = 24;
    if (age >= kGrown)
        return {position, age, std::min(rating / Around(UsualGrowth(age), 0.022f), 94.0f), rating};

    const float growth = Around(UsualGrowth(age) + 0.02f, 0.04f);
    const float potential = std::clamp(rating / growth, 46.0f, std::min(91.0f, clubStrength + 3));
    return {position, age, potential, std::min(rating, potential * (growth + 0.02f))};
}

/// Promise counts for a boy on the fringe of the squad, not what he can do today.
Footballer PlanProspect(PlayingPosition position, int age, float clubStrength)
{
    const float potential = std::clamp(clubStrength + Around(-4.5f, 11), 46.0f, 93.0f);
    return {position, age, potential, potential * Around(UsualGrowth(age), 0.08f)};
}

struct SquadPlace
{
    PlayingPosition position;
    Part part;
    int age;
    float rating;
};

std::vector<SquadPlace> PlanSquad(const std::vector<PlayingPosition>& positions)
{
    std::array<int, static_cast<int>(Job::Count)> taken{};
    std::vector<SquadPlace> places;
    for (const PlayingPosition position : positions)
    {
        const int job = static_cast<int>(JobOf(position));
        const int depth = taken[job]++;
        const Part part = depth < kStarters[job]       ? Part::Starter
                          : depth < 2 * kStarters[job] ? Part::Cover
                                                       : Part::Fringe;
        constexpr float kBehind[] = {1.5f, -2.7f, -7};
        const float rating = Around(kBehind[static_cast<int>(part)], part == Part::Fringe ? 6 : 5);
        places.push_back({position, part, std::clamp(AgeFor(part, position), 17, 38), rating});
    }
    if (Chance(0.45f)) // one man whom everybody in the ground has come to see, a forward as a rule
    {
        std::vector<float> fame;
        for (const SquadPlace& place : places)
            fame.push_back(place.part != Part::Starter ? 0.1f : place.position >= CAM ? 4 : 1);
        places[PickByWeight(fame)].rating += engine::Random::Real(3.5f, 6.5f);
    }
    return places;
}

/// Lifts or lowers the plan so that the best fifteen rate as the club should.
void Level(std::vector<SquadPlace>& places, float strength)
{
    constexpr std::size_t kBest = 15;
    std::vector<float> ratings;
    for (const SquadPlace& place : places)
        ratings.push_back(place.rating);
    std::ranges::sort(ratings, std::ranges::greater());
    float sum = 0;
    for (std::size_t i = 0; i < kBest; ++i)
        sum += ratings[i];
    for (SquadPlace& place : places)
        place.rating = std::clamp(place.rating + strength - sum / kBest, 40.0f, kHighestRating);
}

/// Signed in a summer or a January; young men for longer than old ones.
void SignContract(Player& player, int age)
{
    constexpr int kThisSummer = 2026;
    constexpr float kSeasonsAtClub[] = {0, 6, 3.5f, 2, 1.2f, 0.7f, 0.4f, 0.2f};
    const int seasons = std::min(static_cast<int>(PickByWeight(kSeasonsAtClub)), std::max(age - 16, 1));
    player._contractStartDate = Chance(0.18f) ? Date(kThisSummer - seasons + 1, 1, engine::Random::Between(2, 31))
                                              : Date(kThisSummer - seasons, 7, engine::Random::Between(1, 28));
    const int longest = age > 33 ? 1 : age > 30 ? 2 : 4;
    player._contractEnd = static_cast<std::int16_t>(kThisSummer + engine::Random::Between(1, longest));
    player._totalMatchesPlayedForClub = static_cast<std::int16_t>(seasons * engine::Random::Between(14, 38));
}

/// What the paper said about him last season.
void RememberLastSeason(Player& player, Part part)
{
    using engine::Random;
    constexpr int kMatches[][2] = {{24, 40}, {8, 26}, {0, 9}};
    const int matches = Random::Between(kMatches[static_cast<int>(part)][0], kMatches[static_cast<int>(part)][1]);
    constexpr float kGoals[kPositions] = {0.32f, 0.04f, 0.03f, 0.03f, 0.05f, 0.05f, 0.04f,
                                          0.07f, 0.12f, 0.12f, 0.17f, 0.2f,  0.2f,  0.36f};
    constexpr float kAssists[kPositions] = {0,    0.02f, 0.1f,  0.1f, 0.14f, 0.14f, 0.05f,
                                            0.1f, 0.17f, 0.17f, 0.2f, 0.17f, 0.17f, 0.1f};
    const auto share = [&](const float(&table)[kPositions]) {
        return WholeNear(static_cast<float>(matches) * table[static_cast<int>(player._position)] *
                         Random::Real(0.4f, 1.5f));
    };
    PlayerSeasonStatsHistorical& season = player._seasonStatsHistorical;
    season._matchesPlayed = static_cast<std::uint8_t>(matches);
    season._goals = static_cast<std::uint16_t>(share(kGoals));
    season._assists = static_cast<std::uint16_t>(share(kAssists));
    season._subbedOn = static_cast<std::uint8_t>(matches * Random::Between(0, part == Part::Starter ? 15 : 60) / 100);
    season._redCards = Chance(0.06f);
    season._starPlayer = static_cast<std::uint8_t>(part == Part::Starter ? Random::Between(0, 5) : 0);
}

/// Hands out player ids from 1.
std::int16_t NextPlayerID(const DataManager& world) { return static_cast<std::int16_t>(world.Players.size() + 1); }

Player& Join(DataManager& world, std::unique_ptr<Player> player, int clubID)
{
    player->_pID = NextPlayerID(world);
    player->_clubID = static_cast<std::int16_t>(clubID);
    return world.AddPlayer(std::move(player));
}

int SquadSize(const ClubPlan& plan)
{
    const float usual = plan.strength > 72 ? 26 : plan.strength > 60 ? 24.6f : 23;
    return std::clamp(WholeNear(Around(usual, 2.5f)), 21, 29);
}
}

void FillSquads(DataManager& world, const std::vector<ClubPlan>& clubs)
{
    PositionPlan positions;
    for (const ClubPlan& plan : clubs)
    {
        std::vector<SquadPlace> places = PlanSquad(positions.ForSquad(SquadSize(plan)));
        Level(places, plan.strength);
        for (const SquadPlace& place : places)
        {
            const bool prospect = place.part == Part::Fringe && place.age <= 21;
            Player& player =
                Join(world,
                     MakeFootballer(prospect ? PlanProspect(place.position, place.age, plan.strength)
                                             : Plan(place.position, place.age, place.rating, plan.strength)),
                     plan.club->_clubID);
            player._currentClub = plan.club;
            if (Chance(0.45f)) // the club signed him because he plays its way
                player._preferredPlaystyle = plan.club->_playingStyle;
            SignContract(player, place.age);
            RememberLastSeason(player, place.part);
        }
    }
}

/// Released boys, men between two clubs, and old hands who aren't ready to stop: a bit below the clubs they left.
void AddFreeAgents(DataManager& world, const std::vector<ClubPlan>& clubs)
{
    constexpr int kOldestInYouthPool = 18;
    for (int i = 0; i < kFreeAgents; ++i)
    {
        const ClubPlan& last = Pick(clubs);
        const auto position = static_cast<PlayingPosition>(PickByWeight(kShares));
        const int age = static_cast<int>(i % 10 < 4 ? Around(20, 3.5f) : i % 10 < 7 ? Around(27, 5) : Around(34, 4));
        const float rating = std::clamp(last.strength + Around(-4, 8), 44.0f, 82.0f);
        Player& player = Join(world, MakeFootballer(Plan(position, std::clamp(age, 17, 38), rating, last.strength)),
                              age <= kOldestInYouthPool ? kYouthPoolID : Club::FREE_AGENT);
        player._lastClubID = last.club->_clubID;
        player._contractEnd = 2026;
        player._contractStartDate = Date(2026 - engine::Random::Between(1, 3), 7, 1);
        player._morale = Around(50, 12);
    }
}

/// Stopped one to five summers ago. Newborn players take over these records, so there are many of every kind; the few
/// great names among the latest may come back as managers.
void AddRetiredPlayers(DataManager& world)
{
    constexpr int kLegends = 6, kPasses = 5;
    for (int i = 0; i < kRetiredPlayers; ++i)
    {
        const int clubID = Player::kRetired + i % kPasses;
        const auto position = static_cast<PlayingPosition>(PickByWeight(kShares));
        const int age = engine::Random::Between(35, 38) + i % kPasses;
        const float rating =
            i < kLegends * kPasses && clubID == Player::kRetired ? engine::Random::Real(84, 87) : Around(60, 20);
        Join(world, MakeFootballer(Plan(position, age, rating, rating)), clubID);
    }
}

void PayWages(const std::vector<ClubPlan>& clubs, const DataManager& world)
{
    constexpr float kShareOfBudget = 0.8f;
    std::unordered_map<int, float> worth;
    const auto weight = [](const Player& player) {
        const float quality = std::max(player._overall - 38, 2.0f);
        return quality * quality * quality * (player.GetAge() < 21 ? 0.55f : 1);
    };
    for (const Player* player : world.Players)
        worth[player->_clubID] += weight(*player);
    std::unordered_map<int, float> purse;
    for (const ClubPlan& plan : clubs)
        purse[plan.club->_clubID] =
            static_cast<float>(plan.club->_financeController->GetWeeklyWageBudget()) * kShareOfBudget;
    for (Player* player : world.Players)
        if (player->_currentClub)
        {
            const float wage = purse[player->_clubID] * weight(*player) / worth[player->_clubID];
            player->SetWage(std::max(wage, static_cast<float>(Player::minPlayerWage)));
        }
}
