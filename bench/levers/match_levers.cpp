/*
 * Plays single league matches with one thing changed and prints what the change is worth in
 * points, goals, shots and cards. CompareLevers gives each pair of lever and club a process, which
 * sets up the user's club and then forks once more for each round; PlayLeague plays the round and
 * PlayOnce each of its matches. The sums come back as plain records through InProcesses. Round by
 * round they are set against those of the first lever, which changes nothing. Both begin with the
 * same seeds, so the seeding has to stay ahead of whatever draws random numbers.
 */
#include "bench/levers/match_levers.h"

#include "bench/levers/leaders.h"
#include "bench/levers/mean.h"
#include "bench/levers/processes.h"
#include "calendar/training/drills.h"
#include "calendar/unattended_play.h"
#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "engine/storage/scratch_folder.h"
#include "match/manager_match_advice_manager.h"
#include "match/match_day.h"
#include "match/match_engine.h"
#include "match/tactics/tactic_settings.h"
#include "squad/squad_controller.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/user/rud_user.h"
#include "world/util/debug_manager.h"

namespace
{
using enum FormationID;
// The opponents get these before each match; the user's side gets them too, unless the lever says
// otherwise.
constexpr float kFit = 95, kSharp = 92, kContent = 78;
constexpr int kReferees = 20; // they take turns

/// The user's side before one match.
struct Ours
{
    TacticSettings tactics;
    // Then the tactics above are not applied, and the side stays as PickSides left it.
    bool isUsual = false; // the side plays as its manager has it play
    float fitness = kFit, sharpness = kSharp, morale = kContent, drills = 1;
    float otherDrills = 1, theirDefence = 1; // the drills that no match asks for; how theirs meets crosses and wings
    // With max the players keep the styles they have.
    PlayStyle players = PlayStyle::max;      // the style that all of them like, if one
    bool takesGamePlans = false;             // from his assistant
};

// What isn't set here, such as create or mentality, stays as a new TacticSettings has it. The
// first four are also what KeepTheBall sets in the seasons.
void PlayAllTheBest(Ours& ours)
{
    ours.tactics.playStyle = PlayStyle::Possession;
    ours.tactics.shooting = ShootingTactic::Patient;
    ours.tactics.final3rd = Final3rdTactic::Patient;
    ours.tactics.build = BuildTactic::PlayInBehind;
    ours.tactics.aggression = AggressionTactic::MoreAggressive;
    ours.tactics.formation = Preset_433F;
}

// No exact mirror of the best: this one sets create and leaves build alone.
void PlayAllTheWorst(Ours& ours)
{
    ours.tactics.playStyle = PlayStyle::Counter;
    ours.tactics.shooting = ShootingTactic::ShootEarly;
    ours.tactics.final3rd = Final3rdTactic::CrossEarly;
    ours.tactics.create = CreateTactic::PlayIntoStriker;
    ours.tactics.aggression = AggressionTactic::LessAggressive;
    ours.tactics.formation = Preset_451;
}

// The figure for their defence goes to both crosses and wide areas in PlayOnce. With 100 it stays
// at 1 and only the tactics change, with 94 it is 0.94, so the gap between these two levers is
// what the weakness adds.
template <int Hundredths>
void CrossAgainst(Ours& ours)
{
    ours.tactics.exploit = ExploitTactic::BothSides;
    ours.tactics.final3rd = Final3rdTactic::CrossEarly;
    ours.theirDefence = Hundredths / 100.0f;
}

// Makes a plain function out of a member and a value, as the table of levers holds function
// pointers. The member may belong to Ours or to TacticSettings.
template <auto Setting, auto Value>
void Play(Ours& ours)
{
    // Decided at compile time: &Ours::isUsual fits ours itself, whereas &Tactics::shooting doesn't
    // and so goes to ours.tactics.
    if constexpr (requires { ours.*Setting; })
        ours.*Setting = Value;
    else
        ours.tactics.*Setting = Value;
}
// The figure comes in hundredths, so that one integer serves both scales: 6000 gives a fitness of
// 60, and 110 gives drills of 1.1.
template <auto Figure, int Hundredths>
void Have(Ours& ours)
{
    ours.*Figure = Hundredths / 100.0f;
}

/// Each lever has a process of its own, so nothing has to be flipped back.
template <bool* Switch>
void Flip(Ours&)
{
    *Switch = true;
}

using Tactics = TacticSettings;
// The first entry must stay the one that changes nothing, as CompareLevers takes its answers for
// the baseline. The others may stand in any order.
constexpr struct Lever
{
    // Printed before its row and matched from its beginning by --only: "style" takes three levers,
    // and "drills" leaves out "other drills 100".
    const char* name;
    // Called before each match on a new Ours, so it needn't undo anything there.
    void (*pull)(Ours&);
} kLevers[] = {
    {"neutral", [](Ours&) {}},
    {"as it is", Play<&Ours::isUsual, true>},
    {"style possession", Play<&Tactics::playStyle, PlayStyle::Possession>},
    {"style long ball", Play<&Tactics::playStyle, PlayStyle::LongBall>},
    {"style counter", Play<&Tactics::playStyle, PlayStyle::Counter>},
    {"shooting patient", Play<&Tactics::shooting, ShootingTactic::Patient>},
    {"shooting early", Play<&Tactics::shooting, ShootingTactic::ShootEarly>},
    {"crossing patient", Play<&Tactics::final3rd, Final3rdTactic::Patient>},
    {"crossing early", Play<&Tactics::final3rd, Final3rdTactic::CrossEarly>},
    {"build-up in behind", Play<&Tactics::build, BuildTactic::PlayInBehind>},
    {"build-up to the striker", Play<&Tactics::build, BuildTactic::PlayUpToStriker>},
    {"chances into the striker", Play<&Tactics::create, CreateTactic::PlayIntoStriker>},
    {"chances over the top", Play<&Tactics::create, CreateTactic::PlayItOver>},
    {"tackling hard", Play<&Tactics::aggression, AggressionTactic::MoreAggressive>},
    {"tackling careful", Play<&Tactics::aggression, AggressionTactic::LessAggressive>},
    {"attack through the middle", Play<&Tactics::exploit, ExploitTactic::Centrally>},
    {"attack on both wings", Play<&Tactics::exploit, ExploitTactic::BothSides>},
    {"attack on the left", Play<&Tactics::exploit, ExploitTactic::LeftSide>},
    {"attack on the right", Play<&Tactics::exploit, ExploitTactic::RightSide>},
    {"mentality attacking", Play<&Tactics::mentality, Mentality::Attacking>},
    {"mentality cautious", Play<&Tactics::mentality, Mentality::Cautious>},
    {"formation 4-3-3F", Play<&Tactics::formation, Preset_433F>},
    {"formation 4-5-1", Play<&Tactics::formation, Preset_451>},
    {"formation 3-5-2", Play<&Tactics::formation, Preset_352>},
    {"line dropping off", Play<&Tactics::defensiveTactic, DefensiveTactic::DropOff>},
    {"line pressing high", Play<&Tactics::defensiveTactic, DefensiveTactic::HighPressing>},
    {"without the ball 4-5-1", Play<&Tactics::defensiveFormation, Preset_451>},
    {"without the ball 4-3-2-1", Play<&Tactics::defensiveFormation, Preset_4321>},
    {"without the ball 4-1-3-2", Play<&Tactics::defensiveFormation, Preset_4132>},
    {"without the ball 5-3-2", Play<&Tactics::defensiveFormation, Preset_532>},
    {"without the ball 5-4-1", Play<&Tactics::defensiveFormation, Preset_541>},
    {"tactics all the best", PlayAllTheBest},
    {"tactics all the worst", PlayAllTheWorst},
    {"fitness 60", Have<&Ours::fitness, 6000>},
    {"fitness 85", Have<&Ours::fitness, 8500>},
    {"fitness 99", Have<&Ours::fitness, 9900>},
    {"sharpness 55", Have<&Ours::sharpness, 5500>},
    {"sharpness 99", Have<&Ours::sharpness, 9900>},
    {"morale 20", Have<&Ours::morale, 2000>},
    {"morale 100", Have<&Ours::morale, 10000>},
    {"drills 0", Have<&Ours::drills, 90>},
    {"drills 100", Have<&Ours::drills, 110>},
    {"other drills 100", Have<&Ours::otherDrills, 110>},
    {"players like the style", Play<&Ours::players, PlayStyle::Direct>},
    {"players like another", Play<&Ours::players, PlayStyle::Counter>},
    {"game plans taken", Play<&Ours::takesGamePlans, true>},
    {"wings and crosses", CrossAgainst<100>},
    {"wings where they're weak", CrossAgainst<94>},
    {"all without red cards", Flip<&DebugManager::StopRedCards>},
    {"all without their staff", Flip<&DebugManager::ForceStaffModToOne>},
};

/// Sums over many matches of one club with one lever.
struct Outcome
{
    // Only numbers and no pointers, since the record is passed between processes. The number
    // played also decides whose turn it is among the referees.
    int played = 0, points = 0, scored = 0, conceded = 0, shots = 0, draws = 0;
    int fouls = 0, theirFouls = 0, reds = 0, theirReds = 0;
};

// Wipes out what the last match did to a club, so that bans, injuries and tiredness don't pile up
// over a round and each match starts from the same condition.
void Rest(Club& club, float fitness, float sharpness, float morale)
{
    club._suspensions.clear();
    for (Player* player : club._squadController->_allPlayers)
    {
        player->_injuryIndex = -1;
        player->_fitness = fitness;
        player->_matchSharpness = sharpness;
        player->_morale = morale;
    }
}

/// Up to the ninetieth minute. Nothing comes of it.
void PlayOnce(Club& us, Club& them, bool atHome, const Lever& lever, Outcome& outcome)
{
    // The lever is pulled first, as all that follows reads from ours. Both clubs are then rested
    // before the sides are picked, so that nobody is missing because of an earlier match.
    Ours ours;
    lever.pull(ours);
    Rest(us, ours.fitness, ours.sharpness, ours.morale);
    Rest(them, kFit, kSharp, kContent);
    if (ours.players != PlayStyle::max)
        for (Player* player : us._squadController->_allPlayers)
            player->_preferredPlaystyle = static_cast<std::int8_t>(ours.players);
    // Each area gets one of two figures, depending on whether matches ask for it. Both these and
    // the opponent's are written anew for each match, so no change to them lasts into the next.
    for (int area = 0; area < DiaryManager::kTacticalAreas; ++area)
        User().diary.tacticalEffectiveness[area] =
            Drills::CountsInMatches(static_cast<DiaryManager::TacticalArea>(area)) ? ours.drills : ours.otherDrills;
    auto& theirDrills = User().userMessageData.nextOppTacticalEffectiveness;
    theirDrills.fill(1);
    theirDrills[DiaryManager::DefendingCrosses] = theirDrills[DiaryManager::DefendingWideAreas] = ours.theirDefence;

    // Made up for this one match and not taken from the league's calendar.
    Fixture match;
    match.SetClubs(atHome ? &us : &them, atHome ? &them : &us);
    match._compID = us._currentLeague->_compID;
    match._fixtureType = FixtureType::League;
    MatchDay::PickSides(match);
    // Belongs to the club and not to the match, so its statistics can still be read from here
    // after the last step.
    MatchSquad& side = *us._squadController->GetMatchDaySquad();
    // The settings may bring another formation, so the side is selected again once they are
    // applied.
    if (!ours.isUsual)
    {
        ours.tactics.ApplyTo(side, TacticSettings::Of(side), true);
        us._squadController->AutoSelectSquad(SelectionPreference::Default, match._compID, false);
    }

    // Home and away match against one opponent get the same referee: matches 0 and 1 have number
    // 0, matches 2 and 3 have number 1, and match 40 begins again with 0. This relies on
    // PlayLeague playing the two in a row.
    User().userMessageData.nextMatchReferee = static_cast<std::int8_t>(outcome.played / 2 % kReferees);
    MatchEngine engine;
    // Declared after the engine and therefore destroyed before it.
    engine::Subscriptions listening;
    if (ours.takesGamePlans)
        listening += engine.AdviceEvent.Subscribe(
            [&](Staff*, const std::string&, MatchAdviceType type, int team, int plan, int, bool) {
                // Advice of other kinds is let go. A game plan is carried out at once, while the
                // engine is still reporting it.
                if (type == MatchAdviceType::tacticsGamePlan)
                    UpcomingAdvice{nullptr, "", type, team, plan}.CarryOut(engine);
            });
    engine.PrepFixture(&match);
    engine.StartMatch();
    // The first half is played with its injury time, whatever InInjuryTime says then; in the
    // second half the loop stops as soon as injury time begins.
    while (engine.GetCurrentHalf() == 1 || !engine.InInjuryTime())
        engine.Step(1);

    const int team = atHome ? 0 : 1, lead = engine.Lead(team);
    const MatchStats &stats = side._stats, &theirs = *engine.GetTeamStats(!atHome);
    ++outcome.played;
    // A draw adds the truth of lead == 0, which is 1; a defeat adds 0.
    outcome.points += lead > 0 ? 3 : lead == 0;
    outcome.draws += lead == 0;
    outcome.scored += engine.Goals(team);
    outcome.conceded += engine.Goals(1 - team);
    outcome.shots += stats._shotsOnTarget + stats._shotsOffTarget;
    outcome.fouls += stats._foulsMade;
    outcome.theirFouls += theirs._foulsMade;
    outcome.reds += stats._redCards;
    outcome.theirReds += theirs._redCards;
}

// The seed depends on the round alone, so round 5 starts with seed 6 under each lever and for each
// club. In a league of 24 a round has 46 matches.
Outcome PlayLeague(Club& club, const Lever& lever, int round)
{
    engine::Random::Seed(round + 1);
    Outcome outcome;
    for (Club* opponent : club._currentLeague->GetLeagueTable())
        if (opponent != &club)
        {
            PlayOnce(club, *opponent, true, lever, outcome);
            PlayOnce(club, *opponent, false, lever, outcome);
        }
    return outcome;
}
}

void CompareLevers(const MatchPlan& plan)
{
    // Set before the first fork, so that each process inherits it.
    MatchDay::savesAfterMatches = false;
    std::vector<const Lever*> levers;
    // The first lever stays in whatever --only asks for, because the others are measured against
    // it. An empty prefix fits every name.
    for (const Lever& lever : kLevers)
        if (&lever == kLevers || std::string_view(lever.name).starts_with(plan.only))
            levers.push_back(&lever);

    // An answer has to have a fixed size to fit into the shared memory, so it has room for this
    // many rounds even if fewer are played. More than these are cut off.
    constexpr int kMostRounds = 400;
    using Rounds = std::array<Outcome, kMostRounds>;
    // Tasks are numbered lever by lever: with 2 clubs, task 5 is club 1 of lever 2, by remainder
    // and quotient.
    const int rounds = std::min(plan.rounds, kMostRounds), tasks = static_cast<int>(levers.size()) * plan.clubs;
    const auto answers = InProcesses<Rounds>(tasks, plan.processes, [&](int task) {
        const engine::ScratchFolder own;
        MatchDay::SetForcedLoss(true); // else each draw at half-time would write it down
        const std::vector<Club*> table =
            CompetitionManager::GetLeague(Country::England, plan.division)->GetLeagueTable();
        // Takes the middle of equal slices of the table: 2 clubs out of 24 give the indexes 6 and
        // 18. The index stays within the table because 2 * club + 1 is less than 2 * clubs.
        Club& club = *table[(2 * (task % plan.clubs) + 1) * table.size() / (2 * plan.clubs)];
        // Before the user is made, so that each lever's task for a club starts from the same
        // numbers.
        engine::Random::Seed(1);
        UnattendedPlay::CreateUser();
        TakeJobAt(club, plan.leader);
        Rounds played;
        // One round at a time, so that the number of processes at work is set by the plan alone.
        const auto outcomes = InProcesses<Outcome>( // a round's injuries and cards are forgotten with it
            rounds, 1, [&](int round) { return PlayLeague(club, *levers[task / plan.clubs], round); });
        // value() throws if a round has no answer. The whole task then fails and is left out
        // below, rather than counting an empty round.
        for (int round = 0; round < rounds; ++round)
            played[round] = outcomes[round].value();
        return played;
    });

    fmt::print("{:<28}{:>8}{:>16}{:>7}:{:<6}{:>6}{:>7}{:>9}{:>22}\n", "", "matches", "points", "goals", "", "shots",
               "draws", "fouls", "matches for a red card");
    for (std::size_t i = 0; i < levers.size(); ++i)
    {
        Outcome sum;
        Mean gap;
        for (int club = 0; club < plan.clubs; ++club)
            for (int round = 0; round < rounds; ++round)
            {
                // The first lever's tasks come first, so answers[club] is the same club with
                // nothing changed. If either is missing, the club counts neither in the sums nor
                // in the gap.
                const auto &answer = answers[i * plan.clubs + club], &neutral = answers[club];
                if (!answer || !neutral)
                    continue;
                const Outcome &now = (*answer)[round], &usual = (*neutral)[round];
                for (const auto figure :
                     {&Outcome::played, &Outcome::points, &Outcome::scored, &Outcome::conceded, &Outcome::shots,
                      &Outcome::draws, &Outcome::fouls, &Outcome::theirFouls, &Outcome::reds, &Outcome::theirReds})
                    sum.*figure += now.*figure;
                // One entry for each club and round: 69 points against 60 in 46 matches add 9 /
                // 46, about 0.2. The error is thus taken over rounds, not over matches. For the
                // first lever itself each entry is 0.
                gap.Add(static_cast<double>(now.points - usual.points) / now.played);
            }
        // At least 1, so that a lever without answers prints zeros instead of dividing by zero.
        // Red cards are treated likewise below: where there were none, the column shows the number
        // of matches played.
        const double played = std::max(sum.played, 1);
        fmt::print(
            "{:<28}{:>8}{:>6.2f}{:>+6.2f} ±{:.2f}{:>6.2f}:{:<6.2f}{:>6.1f}{:>6.0f}%{:>7.1f}:{:<6.1f}{:>6.1f}:{:.1f}\n",
            levers[i]->name, sum.played, sum.points / played, gap.Value(), gap.Error(), sum.scored / played,
            sum.conceded / played, sum.shots / played, 100 * sum.draws / played, sum.fouls / played,
            sum.theirFouls / played, played / std::max(sum.reds, 1), played / std::max(sum.theirReds, 1));
    }
}
