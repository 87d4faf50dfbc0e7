#include "bench/levers/season_levers.h"

#include "bench/levers/leaders.h"
#include "bench/levers/mean.h"
#include "bench/levers/processes.h"
#include "calendar/game_controller.h"
#include "calendar/training/user_training.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "engine/storage/scratch_folder.h"
#include "match/match_day.h"
#include "match/match_engine.h"
#include "match/tactics/tactic_settings.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <map>

namespace
{
constexpr int kDrillsThatCount = 10; // the first areas, all but the high press
constexpr std::size_t kMostClubs = 80;

/// One club's league matches under one leader, each figure added up over them.
struct Tally
{
    int club = 0, played = 0, points = 0;
    float scored = 0, conceded = 0, ability = 0, fitness = 0, sharpness = 0, morale = 0, squad = 0, drills = 0,
          theirDrills = 0;

    float Points() const { return static_cast<float>(points) / static_cast<float>(std::max(played, 1)); }
};
using Tallies = std::array<Tally, kMostClubs>;

float MeanDrill(const std::array<float, DiaryManager::kTacticalAreas>& drills)
{
    float sum = 0;
    for (int area = 0; area <= DiaryManager::DefendingTheBox; ++area)
        sum += area == DiaryManager::HighPress ? 0 : drills[area];
    return sum / kDrillsThatCount;
}

/// The side as it left the pitch: a computer club's condition is only worked out for its matches.
void Add(Tally& tally, const Club& club, int scored, int conceded)
{
    ++tally.played;
    tally.points += scored > conceded ? 3 : scored == conceded ? 1 : 0;
    tally.scored += static_cast<float>(scored);
    tally.conceded += static_cast<float>(conceded);
    tally.squad += static_cast<float>(club._squadController->GetPlayerCount());
    for (const Player* player : club._squadController->GetLastStartingEleven())
        if (player)
        {
            tally.ability += player->_activeRating / MatchSquad::kSlots;
            tally.fitness += player->_fitness / MatchSquad::kSlots;
            tally.sharpness += player->_matchSharpness / MatchSquad::kSlots;
            tally.morale += player->_morale / MatchSquad::kSlots;
        }
}

// What a user may do besides taking what he is given, each day before anything else happens.

void TakeEveryTraining()
{
    if (!UserTraining::IsPossible())
        return;
    UserTraining training = UserTraining::OfToday();
    if (training.CanStart())
        training.OnStartTraining();
}

void HoldDrills() { User().diary.tacticalEffectiveness.fill(1); }

template <auto Figure, int Value>
void Hold()
{
    for (Player* player : MyClub()->_squadController->_allPlayers)
        if (!player->IsInjured())
            player->*Figure = Value;
}

template <TrainingFocus Focus>
void Choose()
{
    User().TrainingFocus = static_cast<std::int8_t>(Focus);
}

/// What the health check leads him to.
void KeepTheBall()
{
    TacticSettings tactics = TacticSettings::Of(User());
    tactics.playStyle = PlayStyle::Possession;
    tactics.shooting = ShootingTactic::Patient;
    tactics.final3rd = Final3rdTactic::Patient;
    tactics.build = BuildTactic::PlayInBehind;
    tactics.StoreAsUsersOwn();
    tactics.TeachTo(*User().GetYourselfAsManager(-1, -1));
}

void TakeCare()
{
    KeepTheBall();
    TakeEveryTraining();
}

constexpr struct Habit
{
    const char *name, *means;
    void (*live)();
} kHabits[] = {
    {"training", "takes every training himself", TakeEveryTraining},
    {"patience", "keeps the ball and waits for his chances", KeepTheBall},
    {"care", "both of these", TakeCare},
    {"drilled", "every drill stands at neutral", HoldDrills},
    {"fit", "everybody is fit", Hold<&Player::_fitness, 97>},
    {"sharp", "everybody is sharp", Hold<&Player::_matchSharpness, 95>},
    {"content", "everybody is in good heart", Hold<&Player::_morale, 80>},
    {"defending", "training focus", Choose<TrainingFocus::Defending>},
    {"possession", "training focus", Choose<TrainingFocus::Possession>},
    {"attacking", "training focus", Choose<TrainingFocus::Attacking>},
    {"finishing", "training focus", Choose<TrainingFocus::Finishing>},
    {"tactics", "training focus", Choose<TrainingFocus::Tactics>},
    {"set-plays", "training focus", Choose<TrainingFocus::SetPlays>},
};

/// Counts what it hears of these divisions. The world's other matches only get a result, which is ten times quicker.
class Season
{
public:
    Season(std::vector<const League*> leagues, const Habit* habit) : _leagues(std::move(leagues)), _habit(habit) {}

    void Play(int onlyClub)
    {
        _listening +=
            GameController::MatchPlayed.Subscribe([&](const Fixture* match, bool) { Count(*match, onlyClub); });
        _listening += DateManager::DateChanged.Subscribe([this] {
            PlayTheRest();
            if (_habit && MyClub())
                _habit->live();
        });
        const auto isOver = [](const League* league) { return league->AllPlayed(); };
        while (!std::ranges::all_of(_leagues, isOver) && (onlyClub == 0 || IsAt(onlyClub)))
            if (!UnattendedPlay::Until(DateManager::gameDate.AddDays(7)))
                throw std::runtime_error("A season ended early: " + UnattendedPlay::WhereItStands());
    }

    Club* AnyClub() const { return _leagues.front()->GetLeagueTable().front(); }

    Tallies tallies;

private:
    static bool IsAt(int club) { return MyClub() && MyClub()->_clubID == club; }
    bool IsWatched(const Club* club) const
    {
        return std::ranges::any_of(_leagues, [=](const League* league) { return club->_currentLeague == league; });
    }

    void PlayTheRest() const
    {
        for (Fixture* match : FixtureManager::GetFixturesForDate(DateManager::gameDate))
            if (!match->_played && match->HasClubs() && !match->Involves(MyClub()) && !IsWatched(match->_homeTeam) &&
                !IsWatched(match->_awayTeam))
            {
                MatchEngine().QuickSimFixture(match, {.instantly = true});
                GameController::MatchPlayed.Raise(match, false);
            }
    }

    void Count(const Fixture& match, int onlyClub)
    {
        if (match._fixtureType != FixtureType::League || !IsWatched(match._homeTeam))
            return;
        for (const Club* club : {match._homeTeam, match._awayTeam})
        {
            if (onlyClub != 0 && (club->_clubID != onlyClub || !IsAt(onlyClub)))
                continue;
            Tally& tally = *std::ranges::find_if(
                tallies, [=](const Tally& each) { return each.club == club->_clubID || each.club == 0; });
            tally.club = club->_clubID;
            const bool isHome = club == match._homeTeam;
            Add(tally, *club, isHome ? match._homeScore : match._awayScore,
                isHome ? match._awayScore : match._homeScore);
            if (onlyClub != 0)
            {
                tally.drills += MeanDrill(User().diary.tacticalEffectiveness);
                tally.theirDrills += MeanDrill(User().userMessageData.nextOppTacticalEffectiveness);
            }
        }
    }

    std::vector<const League*> _leagues;
    const Habit* _habit;
    engine::Subscriptions _listening;
};

struct Task
{
    std::string leader;
    int division, club, seed;
};

Tallies Play(const Task& task, const SeasonPlan& plan, const Habit* habit)
{
    const engine::ScratchFolder own;
    engine::Random::Seed(task.seed);
    UnattendedPlay::CreateUser();
    std::vector<const League*> leagues;
    for (const int division : plan.divisions)
        if (task.division == 0 || division == task.division)
            leagues.push_back(CompetitionManager::GetLeague(Country::England, division));
    Season season(std::move(leagues), habit);
    Club* club = DataManager::Instance()->FindClub(task.club);
    TakeJobAt(club ? *club : *season.AnyClub(), task.leader);
    season.Play(task.club);
    return season.tallies;
}

struct Row
{
    Mean points, gap;
    Tally sum;

    void Add(const Tally& tally, double computersPoints)
    {
        if (tally.played == 0)
            return;
        points.Add(tally.Points());
        gap.Add(tally.Points() - computersPoints);
        sum.played += tally.played;
        for (const auto figure : {&Tally::scored, &Tally::conceded, &Tally::ability, &Tally::fitness, &Tally::sharpness,
                                  &Tally::morale, &Tally::squad, &Tally::drills, &Tally::theirDrills})
            sum.*figure += tally.*figure;
    }
    void Show(int division, const std::string& leader) const
    {
        const auto mean = [this](float Tally::*figure) {
            return sum.*figure / static_cast<float>(std::max(sum.played, 1));
        };
        fmt::print("{:>2} {:<9}{:>5}{:>8.2f}{:>+8.2f} ±{:.2f}{:>7.2f}:{:.2f}{:>9.1f}{:>9.1f}{:>7.1f}{:>8.1f}{:>7.1f}"
                   "{:>8.2f}:{:.2f}\n",
                   division, leader, points.count, points.Value(), gap.Value(), gap.Error(), mean(&Tally::scored),
                   mean(&Tally::conceded), mean(&Tally::ability), mean(&Tally::fitness), mean(&Tally::sharpness),
                   mean(&Tally::morale), mean(&Tally::squad), mean(&Tally::drills), mean(&Tally::theirDrills));
    }
};

/// From the top of the table to its bottom.
std::vector<int> SpreadOver(const League& league, int count)
{
    const std::vector<Club*> table = league.GetLeagueTable();
    count = std::min(count, static_cast<int>(table.size()));
    std::vector<int> clubs;
    for (int i = 0; i < count; ++i)
        clubs.push_back(table[(2 * i + 1) * table.size() / (2 * count)]->_clubID);
    return clubs;
}
}

std::string DescribeHabits()
{
    std::string text;
    for (const Habit& habit : kHabits)
        text += fmt::format("{}{} ({})", text.empty() ? "" : ", ", habit.name, habit.means);
    return text;
}

void CompareLeaders(const SeasonPlan& plan)
{
    const Habit* habit = std::ranges::find(kHabits, plan.habit, &Habit::name);
    if (habit == std::end(kHabits) && !plan.habit.empty())
        throw std::invalid_argument("There is no habit \"" + plan.habit + "\"");
    if (plan.habit.empty())
        habit = nullptr;
    MatchDay::savesAfterMatches = false;
    UnattendedPlay::habit = UnattendedPlay::Answers::Declining;

    std::vector<Task> tasks;
    for (int seed = 1; seed <= plan.seeds; ++seed)
        tasks.push_back({"computer", 0, 0, seed});
    for (const int division : plan.divisions)
        for (const int club : SpreadOver(*CompetitionManager::GetLeague(Country::England, division), plan.clubs))
            for (const std::string& leader : plan.leaders)
                for (int seed = 1; seed <= plan.seeds; ++seed)
                    tasks.push_back({leader, division, club, seed});
    const auto answers = InProcesses<Tallies>(static_cast<int>(tasks.size()), plan.processes,
                                              [&](int task) { return Play(tasks[task], plan, habit); });

    std::map<int, Mean> byComputer;
    for (int seed = 0; seed < plan.seeds; ++seed)
        if (answers[seed])
            for (const Tally& tally : *answers[seed])
                if (tally.club != 0)
                    byComputer[tally.club].Add(tally.Points());

    fmt::print(
        "   leader   clubs  points    against computer  goals    ability  fitness  sharp  morale  squad  drills\n");
    for (const int division : plan.divisions)
    {
        std::vector<std::string> leaders = {"computer"};
        leaders.insert(leaders.end(), plan.leaders.begin(), plan.leaders.end());
        for (const std::string& leader : leaders)
        {
            Row row;
            for (std::size_t i = 0; i < tasks.size(); ++i)
                if (answers[i] && tasks[i].leader == leader && (tasks[i].division == division || leader == "computer"))
                    for (const Tally& tally : *answers[i])
                        if (std::ranges::any_of(tasks, [&](const Task& task) {
                                return task.division == division && task.club == tally.club && tally.club != 0;
                            }))
                            row.Add(tally, byComputer[tally.club].Value());
            row.Show(division, leader);
        }
    }
    if (const auto failed = std::ranges::count_if(answers, [](const auto& answer) { return !answer; }))
        fmt::print("{} of {} seasons failed\n", failed, tasks.size());
}
