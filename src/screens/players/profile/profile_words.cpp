/*
 * Supplies the names and figures that several profile views share, treating goalkeepers apart
 * where their skills or tallies differ.
 */
#include "screens/players/profile/profile_words.h"

#include "engine/core/enum_names.h"
#include "engine/text/terms.h"

#include <cmath>

static bool KeepsGoal(const Player& player) { return player._position == PlayingPosition::GK; }

std::string NameOfCourse(PlayerRetrainingTimer::TrainingType type, PlayingPosition position)
{
    // Indexed by the training type, so the order must follow the enum. The null entry marks a
    // course for a position, which is named after that position.
    constexpr const char* kSkills[] = {nullptr, "Handling", "Defending", "Passing", "Attacking", "Finishing"};
    const char* skill = kSkills[static_cast<int>(type)];
    return skill ? engine::Terms::Get(skill) : Player::GetPositionName(position);
}

std::vector<View::Bar> SkillsOf(const Player& player, float growth)
{
    // Rounds down after growth: 61 at a factor of 1.25 is 76.25 and becomes 76.
    const auto grown = [growth](float skill) { return std::floor(skill * growth); };
    std::vector<View::Bar> skills = {{"Defending", grown(player.GetDefending())},
                                     {"Passing", grown(player.GetMidfielding())},
                                     {"Finishing", grown(player.GetFinishing())},
                                     {"PlayerInfoCrossing", player._crossing},
                                     {"PlayerInfoPace", std::floor(player.GetPace())}};
    // Either way six remain: handling goes first for a goalkeeper, attacking third for others.
    if (KeepsGoal(player))
        skills.insert(skills.begin(), {"Handling", grown(player.GetGoalkeeping())});
    else
        skills.insert(skills.begin() + 2, {"Attacking", grown(player.GetAttacking())});
    return skills;
}

const char* TermOfTally(const Player& player)
{
    return KeepsGoal(player) ? "PlayerStatCleanSheets" : "PlayerStatGoals";
}

int SeasonTally(const Player& player)
{
    const PlayerSeasonStats& season = player._seasonStats;
    // A goalkeeper's clean sheets are kept in the fouls field.
    return KeepsGoal(player) ? season._fouls : season._leagueGoals + season._nlGoals;
}
