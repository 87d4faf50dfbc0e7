/*
 * Works out the formation, style and tactics that a side plays at the moment. The getters leave
 * the stored settings alone: if FollowsGamePlan agrees, Bend looks up what the current gamePlan
 * makes of a setting, while aggression has a table of its own. A forced debug value beats both.
 * The methods further down write the stored settings, from a manager, a coach or a newly chosen
 * formation.
 */
#include "match/match_squad.h"
#include "world/my_club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
/// What becomes of a setting under each game plan but the normal one.
template <class Setting>
struct UnderPlan
{
    // The tables below fill these by position, so a new order here would shift their meaning and
    // still compile.
    Setting veryDefensive, cautious, attacking, allOut;
};

using enum FormationID;
// Bend uses the number of the formation as the row, so the rows must keep the order of the enum. A
// 442 is played as 433 under AllOutAttack; as that result isn't stored, the next plan starts from
// 442 again.
constexpr UnderPlan<FormationID> kFormationUnderPlan[] = {
    {Preset_541, Preset_352, Preset_352, Preset_343},   // 352
    {Preset_541, Preset_343, Preset_343, Preset_334},   // 343
    {Preset_532, Preset_343, Preset_334, Preset_334},   // 334
    {Preset_352, Preset_3421, Preset_343, Preset_334},  // 3412
    {Preset_541, Preset_3421, Preset_3412, Preset_343}, // 3421
    {Preset_541, Preset_343D, Preset_343D, Preset_334}, // 343D
    {Preset_541, Preset_451, Preset_442, Preset_433},   // 451
    {Preset_541, Preset_442, Preset_442, Preset_433},   // 442
    {Preset_451, Preset_442D, Preset_442D, Preset_424}, // 442D
    {Preset_4411, Preset_442, Preset_424, Preset_334},  // 424
    {Preset_451, Preset_433F, Preset_433, Preset_4213}, // 433
    {Preset_451, Preset_4141, Preset_433, Preset_4213}, // 4231
    {Preset_451, Preset_4321, Preset_4231, Preset_433}, // 4321
    {Preset_451, Preset_4411, Preset_442, Preset_433},  // 4411
    {Preset_451, Preset_4141, Preset_433, Preset_433},  // 4141
    {Preset_442, Preset_4222, Preset_4132, Preset_352}, // 4132
    {Preset_442, Preset_442D, Preset_4222, Preset_433}, // 4222
    {Preset_451, Preset_433F, Preset_433, Preset_334},  // 433F
    {Preset_451, Preset_4231, Preset_433, Preset_334},  // 4213
    {Preset_541, Preset_541, Preset_532, Preset_334},   // 532
    {Preset_541, Preset_4411, Preset_532, Preset_343},  // 541
};

// Row 0 keeps Possession at row 1, and a style of 0 comes out as 0 again.
constexpr UnderPlan<PlayStyle> kStyleUnderPlan[] = {
    {{}, {}, {}, {}},                                                                      // no style
    {PlayStyle::Counter, PlayStyle::Possession, PlayStyle::Possession, PlayStyle::Direct}, // Possession
    {PlayStyle::Counter, PlayStyle::Counter, PlayStyle::Direct, PlayStyle::LongBall},      // Direct
    {PlayStyle::Counter, PlayStyle::Counter, PlayStyle::LongBall, PlayStyle::LongBall},    // LongBall
    {PlayStyle::Counter, PlayStyle::Counter, PlayStyle::Direct, PlayStyle::LongBall},      // Counter
};

/// Mentality and defensive line alike: 0 holds back, 1 is balanced, 2 goes forward.
constexpr UnderPlan<int> kBoldnessUnderPlan[] = {{0, 0, 1, 2}, {0, 1, 2, 2}, {0, 1, 2, 2}};

/// A setting without a row, such as a formation that the user drew, stays as it is.
template <class Setting, class Entry, std::size_t Rows>
Setting Bend(Setting setting, GamePlan plan, const UnderPlan<Entry> (&table)[Rows])
{
    // A negative setting turns into a huge number here, so the one comparison catches it as well.
    const auto row = static_cast<std::size_t>(setting);
    if (row >= Rows)
        return setting;
    switch (plan)
    {
    case GamePlan::VeryDefensive:
        // The casts let a table of plain ints serve two enums: a defensive line of 2 reads {0, 1,
        // 2, 2} and becomes 0 here.
        return static_cast<Setting>(table[row].veryDefensive);
    case GamePlan::Cautious:
        return static_cast<Setting>(table[row].cautious);
    case GamePlan::Attacking:
        return static_cast<Setting>(table[row].attacking);
    case GamePlan::AllOutAttack:
        return static_cast<Setting>(table[row].allOut);
    default:
        return setting;
    }
}
}

/// Computer managers have game plans. The user's own side, and an under-23 side, play as they were set up.
bool MatchSquad::FollowsGamePlan(bool withGamePlan) const
{
    // The manager of a user without a football role still follows his plan, until CancelGamePlan
    // sets ignoreGamePlan.
    return withGamePlan && !ignoreGamePlan && !IsRunByUser() &&
           !(_manager && _manager->GetStaffRole(true) == StaffType::U23Manager);
}

FormationID MatchSquad::GetFormation(bool withGamePlan) const
{
    // A forced formation wins even when the caller asks for the setting without the game plan.
    return DebugManager::ForceFormationForAllClubs.value_or(
        FollowsGamePlan(withGamePlan) ? Bend(_formation, gamePlan, kFormationUnderPlan) : _formation);
}

PlayStyle MatchSquad::GetPlayStyle(bool withGamePlan) const
{
    return DebugManager::ForcePlayStyleForAllClubs.value_or(
        FollowsGamePlan(withGamePlan) ? Bend(_playStyle, gamePlan, kStyleUnderPlan) : _playStyle);
}

DefensiveTactic MatchSquad::GetDefensiveTactic(bool withGamePlan) const
{
    return DebugManager::ForceDefenseTacticForAllClubs.value_or(
        FollowsGamePlan(withGamePlan) ? Bend(_defenseTactic, gamePlan, kBoldnessUnderPlan) : _defenseTactic);
}

Mentality MatchSquad::GetMentality(bool withGamePlan) const
{
    return DebugManager::ForceMentalityForAllClubs.value_or(
        FollowsGamePlan(withGamePlan) ? Bend(_mentality, gamePlan, kBoldnessUnderPlan) : _mentality);
}

AggressionTactic MatchSquad::GetAggressionTactic(bool withGamePlan) const
{
    // The stored tactic isn't bent but passed over: while the plan is followed, even a Normal one,
    // aggression comes from the plan and the defensive line.
    return DebugManager::ForceAggressionTacticForAllClubs.value_or(
        FollowsGamePlan(withGamePlan) ? GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic()
                                      : _aggressionTactic);
}

float MatchSquad::GetAggressionTacticEffect() const
{
    // A tactic numbered 0 gives 0.8, 1 gives 1.0 and 2 gives 1.2.
    return static_cast<int>(GetAggressionTactic(true)) * 0.2f + 0.8f;
}

AggressionTactic MatchSquad::GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic() const
{
    // Takes the stored line, not the bent one, so that the plan counts once. Attacking with a
    // balanced line gives Balanced; the bent line would be 2 and give MoreAggressive.
    return GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic(gamePlan, _defenseTactic);
}

AggressionTactic MatchSquad::GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic(GamePlan gamePlan,
                                                                                         DefensiveTactic defenseTactic)
{
    using enum AggressionTactic;
    // Dropping off, balanced, pressing high.
    static constexpr AggressionTactic kAggression[][3] = {
        {LessAggressive, LessAggressive, Balanced},       // VeryDefensive
        {LessAggressive, Balanced, Balanced},             // Cautious
        {Balanced, Balanced, MoreAggressive},             // Normal
        {Balanced, Balanced, MoreAggressive},             // Attacking
        {MoreAggressive, MoreAggressive, MoreAggressive}, // AllOutAttack
    };
    const auto plan = static_cast<std::size_t>(gamePlan), line = static_cast<std::size_t>(defenseTactic);
    // A plan or line outside the table counts as Balanced.
    return plan < std::size(kAggression) && line < std::size(kAggression[0]) ? kAggression[plan][line] : Balanced;
}

void MatchSquad::ResetFormation()
{
    if (_manager)
        SetFormation(_manager->_preferredFormation);
}

void MatchSquad::SetFormationAndUpdateGamePlan(FormationID formation, bool preMatch)
{
    // Under the Normal plan the new formation is played as chosen; a plan left at AllOutAttack
    // could turn a 442 into a 433.
    gamePlan = GamePlan::Normal;
    // Once set, this survives later changes during the match, until ResetGamePlan. It makes
    // GetSuggestedGamePlan hold on to the plan up to the closing stages.
    planAlteredPreMatch = planAlteredPreMatch || preMatch;
    // The ratings weigh each slot by its place in the formation, so the old ones no longer count.
    ClearCachedRatings();
    SetFormation(formation);
}

void MatchSquad::AdoptTacticsOf(const Staff& coach)
{
    // A coach whose preferred style lies outside the range leaves the side with the style it has.
    if (const PlayStyle style = coach.GetPreferredPlaystyle(); style >= PlayStyle::Possession && style < PlayStyle::max)
        _playStyle = style;
    _defenseTactic = coach._tactic;
    _mentality = coach._mentality;
    _shooting = coach._shootingTactic;
    _final3rd = coach._final3rdTactic;
    _exploit = coach._exploitTactic;
    _build = coach.GetBuildTactic();
    _create = coach.GetCreateTactic();
    // Has to follow the new _defenseTactic, from which it is derived together with the current
    // game plan.
    SetAggressionTactic(GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic());
}

/// With a new game plan a computer manager also goes back to his own way of building attacks.
void MatchSquad::UpdateTactics(bool isMyClub)
{
    // Under a user without a football role the manager still gets past this, unless ignoreGamePlan
    // is set.
    if (ignoreGamePlan || !_manager || (isMyClub && IsFootballRole(User().userRole)))
        return;
    SetBuildTactic(_manager->GetBuildTactic());
    SetCreateTactic(_manager->GetCreateTactic());
}
