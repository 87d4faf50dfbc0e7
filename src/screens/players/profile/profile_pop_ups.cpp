/*
 * Fills three pop-ups about one player: his statistics, his retraining courses and the choice of a
 * shirt number. Each ShowPlayer calls Introduce for the parts they share, fills its own rows or
 * cells, and calls BringIn last, when the content is in place. For the statistics, YearsOf and
 * DetailsOf turn the figures into finished text before a row is drawn. The retraining pop-up keeps
 * a reference to the player in its click handlers, so he must outlive them.
 */
#include "screens/players/profile/profile_pop_ups.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "presentation/players/player_widgets.h"
#include "screens/players/profile/profile_words.h"
#include "squad/development/retraining.h"
#include "transfers/deals/talks.h"

namespace
{
void Introduce(View screen, const Player& player)
{
    screen["popUp"]["subtitle"].Text(player._playerName);
    // Without this, a panel shown again could open where it was last scrolled to.
    screen["popUp"]["body"].ScrollTo(0);
    // A layout may do without a face, so it is looked for first.
    if (screen.Has("face"))
        screen["face"].As<Avatar>().SetFromPlayer(&player);
}

std::string Counted(int count) { return engine::FormatValue(count).ToText("#,##0"); }

// The cast keeps the fraction that integer division would drop: 7 in 20 matches gives 0.35. With
// no matches the answer is a plain 0, and nothing is divided by zero.
std::string PerMatch(int count, int matches)
{
    return matches > 0 ? engine::FormatValue(static_cast<double>(count) / matches).ToText("0.00") : "0";
}

struct YearsLine
{
    // A key, looked up when the row is drawn. The figures are text already, so that a dash or the
    // wording of IfKnown can stand in for a number.
    const char* term;
    std::string season, last, career;
};

// The two per-game rows share one term, so each must stay directly below the count that it
// averages.
std::vector<YearsLine> YearsOf(const Player& player)
{
    const auto known = [&](std::string words) { return IfKnown(player, PlayerReports::Detail::Statistics, words); };
    const PlayerSeasonStats& now = player._seasonStats;
    const PlayerSeasonStatsHistorical& last = player._seasonStatsHistorical;
    const PlayerCareerStats& ever = player._careerStats;
    const int tally = SeasonTally(player);
    return {
        {"PlayerStatGames", Counted(now._matchesPlayed), Counted(last._matchesPlayed), Counted(ever._matchesPlayed)},
        {"PlayerStatAsSubstitute", Counted(now._subbedOn), Counted(last._subbedOn), "–"},
        {TermOfTally(player), Counted(tally), Counted(last._goals), Counted(ever._goals)},
        {"PlayerStatPerGame", PerMatch(tally, now._matchesPlayed), PerMatch(last._goals, last._matchesPlayed),
         PerMatch(ever._goals, ever._matchesPlayed)},
        {"PlayerStatAssists", Counted(now._assists), known(Counted(last._assists)), known(Counted(ever._assists))},
        {"PlayerStatPerGame", PerMatch(now._assists, now._matchesPlayed),
         known(PerMatch(last._assists, last._matchesPlayed)), known(PerMatch(ever._assists, ever._matchesPlayed))},
        {"PlayerStatStar", known(Counted(now._starPlayer)), known(Counted(last._starPlayer)),
         known(Counted(ever._starPlayer))},
        {"PlayerStatReds", Counted(now._redCards), Counted(last._redCards), Counted(ever._redCards)},
    };
}

std::vector<View::Fact> DetailsOf(const Player& player)
{
    const auto known = [&](std::string words) { return IfKnown(player, PlayerReports::Detail::Statistics, words); };
    const PlayerSeasonStats& now = player._seasonStats;
    const int passes = now._successfulPasses + now._failedPasses;
    // The 100.0 makes the division a floating one: 45 of 60 passes gives 75. With no passes there
    // is no rate to give.
    const std::string accuracy = passes > 0 ? engine::PerCent(engine::Rounded(100.0 * now._successfulPasses / passes))
                                            : engine::Terms::Get("NotApplicable");
    std::vector<View::Fact> details = {{"PlayerStatLeagueGoals", Counted(now._leagueGoals)},
                                       {"PlayerStatShots", known(Counted(now._shots))},
                                       {"PlayerStatPasses", known(Counted(passes))},
                                       {"PlayerStatPassesCompleted", known(Counted(now._successfulPasses))},
                                       {"PlayerStatPassSuccess", known(accuracy)},
                                       {"PlayerStatYellows", Counted(now._yellowCards)},
                                       {"PlayerStatFouls", known(Counted(now._fouls))}};
    // Drops whatever stands last, so the fouls must stay at the end of the list above.
    if (player._position == PlayingPosition::GK) // his count holds clean sheets
        details.pop_back();
    return details;
}
}

void PlayerStatsDisplay::ShowPlayer(const Player& player)
{
    const View screen = *this;
    Introduce(screen, player);
    screen["years"].Rows(YearsOf(player), [](View row, const YearsLine& line) {
        row["what"].Term(line.term);
        row["season"].Text(line.season);
        row["last"].Text(line.last);
        row["career"].Text(line.career);
    });
    screen["details"].Facts(DetailsOf(player));
    BringIn();
}

void PlayerRetraining_Popup::ShowPlayer(Player& player)
{
    constexpr int kDaysOfMonth = 30;
    const View screen = *this;
    // Makes the row filler for both lists, whose layouts name the rating and the button
    // differently.
    const auto offer = [this, &player](const char* rating, const char* button) {
        return [=, this, &player](View row, const Retraining::Course& course) {
            row.Text(NameOfCourse(course.type, course.position));
            row["caption"].Term("RetrainingNow", course.before);
            row[rating].Value(course.after);
            // The course is copied into the handler, because the lists below are local and gone by
            // the time of a click.
            row[button].Coins(course.coins).OnClick([this, &player, course] {
                // The pop-up closes only when the order goes through; otherwise it stays open.
                if (Retraining::Order(player, course))
                    Dismiss();
            });
        };
    };
    const std::vector positions = Retraining::GetPotentialPositions(player);
    const std::vector skills = Retraining::GetAttributeCourses(player);
    Introduce(screen, player);
    // Integer division, so days beyond the last full 30 are not counted.
    screen["duration"].Term("RetrainingTakes", Retraining::kDays / kDaysOfMonth);
    screen["positionCourses"].Show(!positions.empty())["positions"].Rows(positions, offer("after", "order"));
    screen["specialistTraining"].Show(!skills.empty())["skills"].Rows(skills, offer("raised", "train"));
    BringIn();
}

/// Number 1 is the goalkeepers'.
void ShirtNumberPicker::ShowPlayer(Player& player)
{
    constexpr int kHighest = 49;
    // A goalkeeper gets 49 cells, 1 to 49, and the others 48, from 2.
    const int lowest = player._position == PlayingPosition::GK ? 1 : 2;
    Introduce(*this, player);
    View(*this)["numbers"].Repeat(kHighest - lowest + 1, [this, &player, lowest](View cell, int index) {
        cell.As<AssignShirtNumberBtn>().SetUpBtn(&player, lowest + index, [this] { Dismiss(); });
    });
    BringIn();
}
