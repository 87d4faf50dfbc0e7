/*
 * Plays league seasons with the same clubs under different leaders and daily habits, and prints
 * how points, condition and money differ. CompareLeaders lists the tasks and Play runs each in a
 * process of its own: it seeds the random numbers, makes the user, gives him his club and lets a
 * Season run through the calendar. The Season hears of each new day, when it settles the unwatched
 * matches and lives the habit, and of each match played, which it adds to the club's tally. The
 * tallies return through shared memory, are paired with a baseline by leader, club and seed, and
 * are averaged in rows.
 */
#include "bench/levers/season_levers.h"

#include "bench/levers/leaders.h"
#include "bench/levers/mean.h"
#include "bench/levers/processes.h"
#include "calendar/game_controller.h"
#include "calendar/training/training_intensity.h"
#include "calendar/training/user_training.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "engine/storage/scratch_folder.h"
#include "finance/finance_controller.h"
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
// A fixed number, because tallies are passed between processes as one plain record.
constexpr std::size_t kMostClubs = 80;

/// One club's league matches under one leader, each figure added up over them.
struct Tally
{
    // A club of 0 marks an entry that is still free.
    int club = 0, played = 0, points = 0;
    // Sums over the matches, which become means only when a Row is shown.
    float scored = 0, conceded = 0, ability = 0, fitness = 0, sharpness = 0, morale = 0, squad = 0, drills = 0,
          theirDrills = 0;
    int balance = 0; // after the last match

    // A tally without matches gives 0 instead of a division by zero.
    float Points() const { return static_cast<float>(points) / static_cast<float>(std::max(played, 1)); }
};
using Tallies = std::array<Tally, kMostClubs>;

float MeanDrill(const std::array<float, DiaryManager::kTacticalAreas>& drills)
{
    float sum = 0;
    // Relies on the order of the areas: whatever comes after DefendingTheBox is left out.
    for (int area = 0; area <= DiaryManager::DefendingTheBox; ++area)
        sum += area == DiaryManager::HighPress ? 0 : drills[area];
    return sum / kDrillsThatCount;
}

/// The side as it left the pitch: a computer club's condition is only worked out for its matches.
void Add(Tally& tally, const Club& club, int scored, int conceded)
{
    ++tally.played;
    // Overwritten each time and not added up, so the balance at the last counted match remains.
    tally.balance = club._financeController->_balance;
    tally.points += scored > conceded ? 3 : scored == conceded ? 1 : 0;
    tally.scored += static_cast<float>(scored);
    tally.conceded += static_cast<float>(conceded);
    tally.squad += static_cast<float>(club._squadController->GetPlayerCount());
    // Each player adds his share, so that a match adds one mean of the side. An empty place adds
    // nothing while the divisor stays the same, which lowers the mean.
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
    // Today's training is only asked for once training is possible at all.
    if (!UserTraining::IsPossible())
        return;
    UserTraining training = UserTraining::OfToday();
    if (training.CanStart())
        training.OnStartTraining();
}

// Covers all areas, also those that don't count in matches. Being repeated daily, it undoes
// whatever a day has changed.
void HoldDrills() { User().diary.tacticalEffectiveness.fill(1); }

// Injured players are left as they are. MyClub() needs no check here or in the other habits, since
// Season lives a habit only while the user has a club.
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

// Goes through ChangeTrainingIntensity and not straight to the field, and only if there is
// something to change, so that the daily call doesn't repeat the change.
template <int Intensity>
void Train()
{
    if (User().trainingIntensity != Intensity)
        ChangeTrainingIntensity(Intensity);
}

template <int Percent>
void Charge()
{
    User().gatePrice = Percent;
}

// Written straight into the club and not bought, so the row shows what the ground does without the
// price of building it.
template <int Level>
void TrainOnGround()
{
    MyClub()->_trainingLevel = Level;
}

/// The style that wins most points.
void KeepTheBall()
{
    // Starts from what the user has now, so that his formation and other settings stay. The result
    // goes to two places, his own settings and the manager that he himself is.
    TacticSettings tactics = TacticSettings::Of(User());
    tactics.playStyle = PlayStyle::Possession;
    tactics.shooting = ShootingTactic::Patient;
    tactics.final3rd = Final3rdTactic::Patient;
    tactics.build = BuildTactic::PlayInBehind;
    tactics.StoreAsUsersOwn();
    tactics.TeachTo(*User().GetYourselfAsManager(-1, -1));
}

// A task has only one habit, so two together need an entry of their own.
void TakeCare()
{
    KeepTheBall();
    TakeEveryTraining();
}

// Each entry becomes rows of its own, compared with the same leader without a habit.
constexpr struct Habit
{
    // The name is what --habits takes and what the row is called; the meaning only appears in the
    // help.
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
    {"relaxed", "training intensity", Train<kRelaxedTraining>},
    {"intense", "training intensity", Train<kVeryIntenseTraining>},
    {"small-ground", "a training ground of level 1", TrainOnGround<1>},
    {"great-ground", "a training ground of level 6", TrainOnGround<6>},
    {"cheap", "tickets at 80 percent", Charge<80>},
    {"dear", "tickets at 120 percent", Charge<120>},
};

/// Counts what it hears of these divisions. The world's other matches only get a result, which is ten times quicker.
class Season
{
public:
    // Without a habit the pointer is null, and the user does nothing of his own accord.
    Season(std::vector<const League*> leagues, const Habit* habit) : _leagues(std::move(leagues)), _habit(habit) {}

    // With 0 the matches of all watched clubs are counted, otherwise those of one club while the
    // user is there.
    void Play(int onlyClub)
    {
        _listening +=
            GameController::MatchPlayed.Subscribe([&](const Fixture* match, bool) { Count(*match, onlyClub); });
        // The unwatched matches are settled first, then the habit is lived. A user who has lost
        // his job has no club, and his habit rests.
        _listening += DateManager::DateChanged.Subscribe([this] {
            PlayTheRest();
            if (_habit && MyClub())
                _habit->live();
        });
        const auto isOver = [](const League* league) { return league->AllPlayed(); };
        // Goes on week by week until the watched leagues are through, or until the user has left
        // the one club that matters. His tally then has fewer matches, which is why points are
        // compared per match.
        while (!std::ranges::all_of(_leagues, isOver) && (onlyClub == 0 || IsAt(onlyClub)))
            if (!UnattendedPlay::Until(DateManager::gameDate.AddDays(7)))
                throw std::runtime_error("A season ended early: " + UnattendedPlay::WhereItStands());
    }

    // The user has to begin somewhere even if computer managers lead all the clubs.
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
        // Leaves out what has been played, what has no clubs yet, the user's own match and any
        // match with a watched club. A cup match between a watched and an unwatched club is
        // therefore not shortened.
        for (Fixture* match : FixtureManager::GetFixturesForDate(DateManager::gameDate))
            if (!match->_played && match->HasClubs() && !match->Involves(MyClub()) && !IsWatched(match->_homeTeam) &&
                !IsWatched(match->_awayTeam))
            {
                // The event is raised here so that its other listeners hear of the match as well.
                // Count hears of it too and drops it, since the home club isn't watched.
                MatchEngine().QuickSimFixture(match, {.instantly = true});
                GameController::MatchPlayed.Raise(match, false);
            }
    }

    void Count(const Fixture& match, int onlyClub)
    {
        // Looking at the home club is enough, as both clubs of a league match play in the same
        // league.
        if (match._fixtureType != FixtureType::League || !IsWatched(match._homeTeam))
            return;
        for (const Club* club : {match._homeTeam, match._awayTeam})
        {
            // Once the user has left, the club's further matches are no longer his doing and don't
            // count.
            if (onlyClub != 0 && (club->_clubID != onlyClub || !IsAt(onlyClub)))
                continue;
            // Finds the club's entry or, at its first match, the first free one. Entries fill up
            // from the front, so a club that has one is met before any free one.
            Tally& tally = *std::ranges::find_if(
                tallies, [=](const Tally& each) { return each.club == club->_clubID || each.club == 0; });
            tally.club = club->_clubID;
            const bool isHome = club == match._homeTeam;
            // Turned to the club's point of view: after a 1:3 the away club has scored 3 and
            // conceded 1.
            Add(tally, *club, isHome ? match._homeScore : match._awayScore,
                isHome ? match._awayScore : match._homeScore);
            // The drills are kept for the user only, so they would say nothing about the other
            // clubs. In a season of computer managers they stay at 0.
            if (onlyClub != 0)
            {
                tally.drills += MeanDrill(User().diary.tacticalEffectiveness);
                tally.theirDrills += MeanDrill(User().userMessageData.nextOppTacticalEffectiveness);
            }
        }
    }

    std::vector<const League*> _leagues;
    const Habit* _habit;
    // The last member and so the first to be destroyed, before the tallies and leagues that its
    // listeners use.
    engine::Subscriptions _listening;
};

struct Task
{
    std::string leader;
    // Null for a season without one.
    const Habit* habit;
    int division, club, seed; // no division and club with computer managers, who lead them all

    std::string Name() const { return habit ? leader + ", " + habit->name : leader; }
};

Tallies Play(const Task& task, const SeasonPlan& plan)
{
    const engine::ScratchFolder own;
    // Before the user is made, so that tasks with the same seed start from the same numbers,
    // whoever leads.
    engine::Random::Seed(task.seed);
    UnattendedPlay::CreateUser();
    std::vector<const League*> leagues;
    // A task without a division watches all of the plan's divisions in one season.
    for (const int division : plan.divisions)
        if (task.division == 0 || division == task.division)
            leagues.push_back(CompetitionManager::GetLeague(Country::England, division));
    Season season(std::move(leagues), task.habit);
    Club* club = DataManager::Instance()->FindClub(task.club);
    // A task without a club of its own gives him the one at the top of the first league.
    TakeJobAt(club ? *club : *season.AnyClub(), task.leader);
    season.Play(task.club);
    return season.tallies;
}

struct Row
{
    // These weigh each season alike, however many matches it had, whereas the sum below is divided
    // by matches and so gives a longer season more weight.
    Mean points, gap, profit;
    Tally sum;

    void Add(const Tally& tally, const Tally& usual)
    {
        points.Add(tally.Points());
        gap.Add(tally.Points() - usual.Points());
        // In millions: a balance that is higher by 2,500,000 adds 2.5.
        profit.Add((tally.balance - usual.balance) / 1e6);
        sum.played += tally.played;
        for (const auto figure : {&Tally::scored, &Tally::conceded, &Tally::ability, &Tally::fitness, &Tally::sharpness,
                                  &Tally::morale, &Tally::squad, &Tally::drills, &Tally::theirDrills})
            sum.*figure += tally.*figure;
    }
    void Show(int division, const std::string& name) const
    {
        const auto mean = [this](float Tally::*figure) {
            return sum.*figure / static_cast<float>(std::max(sum.played, 1));
        };
        fmt::print("{:>2} {:<22}{:>5}{:>8.2f}{:>+8.2f} ±{:.2f}{:>7.2f}:{:.2f}{:>9.1f}{:>9.1f}{:>7.1f}{:>8.1f}{:>7.1f}"
                   "{:>8.2f}:{:.2f}{:>+8.1f} ±{:.1f}\n",
                   division, name, points.count, points.Value(), gap.Value(), gap.Error(), mean(&Tally::scored),
                   mean(&Tally::conceded), mean(&Tally::ability), mean(&Tally::fitness), mean(&Tally::sharpness),
                   mean(&Tally::morale), mean(&Tally::squad), mean(&Tally::drills), mean(&Tally::theirDrills),
                   profit.Value(), profit.Error());
    }
};

/// From the top of the table to its bottom.
std::vector<int> SpreadOver(const League& league, int count)
{
    // Takes the middle of equal slices: 3 clubs out of 20 give the indexes 3, 10 and 16. The count
    // is cut to the size of the table first, so no club comes up twice.
    const std::vector<Club*> table = league.GetLeagueTable();
    count = std::min(count, static_cast<int>(table.size()));
    std::vector<int> clubs;
    for (int i = 0; i < count; ++i)
        clubs.push_back(table[(2 * i + 1) * table.size() / (2 * count)]->_clubID);
    return clubs;
}

const Habit* FindHabit(const std::string& name)
{
    // Compares by value, since == between a const char* and a std::string looks at the text. An
    // unknown name throws before any season has begun.
    const Habit* habit = std::ranges::find(kHabits, name, &Habit::name);
    if (habit == std::end(kHabits))
        throw std::invalid_argument("There is no habit \"" + name + "\"");
    return habit;
}
}

std::string DescribeHabits()
{
    // Gives "training (takes every training himself), patience (...)" and so on. It is called
    // while the options are set up, before the game is loaded, so it may use nothing but the
    // table.
    std::string text;
    for (const Habit& habit : kHabits)
        text += fmt::format("{}{} ({})", text.empty() ? "" : ", ", habit.name, habit.means);
    return text;
}

void CompareLeaders(const SeasonPlan& plan)
{
    // Both switches are set before the fork, so that every task inherits them.
    MatchDay::savesAfterMatches = false;
    UnattendedPlay::habit = UnattendedPlay::Answers::Declining;
    // The null comes first and stays in even if habits are asked for, as seasons without a habit
    // are what the others are measured against.
    std::vector<const Habit*> habits = {nullptr};
    std::ranges::transform(plan.habits, std::back_inserter(habits), FindHabit);

    const auto clubsOf = [&](int division) {
        return SpreadOver(*CompetitionManager::GetLeague(Country::England, division), plan.clubs);
    };
    std::vector<Task> tasks;
    // One season under computer managers yields tallies for all the clubs at once, so one for each
    // seed will do. With habits the baseline is the leader himself, and these seasons aren't
    // needed.
    for (int seed = 1; seed <= plan.seeds && plan.habits.empty(); ++seed)
        tasks.push_back({"computer", nullptr, 0, 0, seed});
    // Club and seed must stay the inner loops: the table below begins a new row when the name
    // changes, so the tasks of one leader and habit have to stand together. With 3 divisions, 2
    // leaders, no habits, 4 clubs and 5 seeds this makes 120 tasks, besides the 5 above.
    for (const int division : plan.divisions)
        for (const std::string& leader : plan.leaders)
            for (const Habit* habit : habits)
                for (const int club : clubsOf(division))
                    for (int seed = 1; seed <= plan.seeds; ++seed)
                        tasks.push_back({leader, habit, division, club, seed});
    const auto answers = InProcesses<Tallies>(static_cast<int>(tasks.size()), plan.processes,
                                              [&](int task) { return Play(tasks[task], plan); });

    std::map<std::tuple<std::string, int, int>, Tally> usual; // by leader, club and seed
    // An answer has the index of its task. Free entries land under club 0 and are passed over
    // below, as they have no matches.
    for (std::size_t i = 0; i < tasks.size(); ++i)
        if (answers[i] && !tasks[i].habit)
            for (const Tally& tally : *answers[i])
                usual[{tasks[i].leader, tally.club, tasks[i].seed}] = tally;

    fmt::print("   {:<22}clubs  points  difference  goals    ability  fitness  sharp  morale  squad  drills      £m\n",
               "");
    for (const int division : plan.divisions)
    {
        // The same clubs as when the tasks were made, because the seasons ran in other processes
        // and left this one's table as it was.
        const std::vector<int> clubs = clubsOf(division);
        std::vector<std::pair<std::string, Row>> rows;
        // Computer seasons belong to no division and are looked through for each.
        for (std::size_t i = 0; i < tasks.size(); ++i)
            if (const Task& task = tasks[i]; answers[i] && (task.division == division || task.division == 0))
                for (const Tally& tally : *answers[i])
                {
                    // Either the computer's season or the leader's own without a habit, for the
                    // same club and seed. Measured against itself, a baseline shows a difference
                    // of 0.
                    const auto base =
                        usual.find({plan.habits.empty() ? "computer" : task.leader, tally.club, task.seed});
                    // Drops the clubs that no leader was given, those without a match, and those
                    // whose baseline failed, as there is nothing to compare them with.
                    if (std::ranges::count(clubs, tally.club) == 0 || tally.played == 0 || base == usual.end())
                        continue;
                    if (rows.empty() || rows.back().first != task.Name())
                        rows.emplace_back(task.Name(), Row());
                    rows.back().second.Add(tally, base->second);
                }
        for (const auto& [name, row] : rows)
            row.Show(division, name);
    }
    // Failed seasons are missing from the rows, whose first figure then shows fewer entries than
    // were planned.
    if (const auto failed = std::ranges::count_if(answers, [](const auto& answer) { return !answer; }))
        fmt::print("{} of {} seasons failed\n", failed, tasks.size());
}
