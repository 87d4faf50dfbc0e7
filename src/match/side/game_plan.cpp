#include "match/match_squad.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kFirstRethink = 51, kClosingStages = 81; // minutes

float HomeUrge(bool atHome) { return atHome ? 0.5f : -0.5f; }

/// The more a manager feels that he should be winning, the more he attacks; beyond `extreme` he risks all or nothing.
GamePlan PlanFor(float urge, float extreme)
{
    constexpr double kNoticeable = 1.2;
    if (urge < -kNoticeable)
        return urge < -extreme ? GamePlan::VeryDefensive : GamePlan::Cautious;
    if (urge > kNoticeable)
        return urge > extreme ? GamePlan::AllOutAttack : GamePlan::Attacking;
    return GamePlan::Normal;
}

/// In the last ten minutes the score decides. A draw is worth more away than at home.
GamePlan ClosingPlan(float urge, bool atHome, int lead)
{
    if (lead > 0)
        return urge < (atHome ? -2 : -1) ? GamePlan::VeryDefensive : GamePlan::Cautious;
    if (atHome)
        return lead == 0 ? GamePlan::Attacking : GamePlan::AllOutAttack;
    if (lead == 0)
        return urge < -1 ? GamePlan::Cautious : GamePlan::Normal;
    return lead == -1 ? GamePlan::Attacking : GamePlan::AllOutAttack;
}
}

void MatchSquad::PrepareGamePlan(int ourRating, int oppRating, bool atHome)
{
    gamePlan = PlanFor(HomeUrge(atHome) + (ourRating - oppRating) / 15.0f, 6);
}

/// The plan of the kick-off stands for fifty minutes, for eighty when the user chose the formation.
GamePlan MatchSquad::GetSuggestedGamePlan(int ourRating, int oppRating, bool atHome, int ourGoals, int oppGoals,
                                          int matchTime, int minutesRemaining)
{
    if (matchTime == 0)
        ignoreGamePlan = false;
    else if (ignoreGamePlan || matchTime < kFirstRethink)
        return gamePlan;

    const float urge = HomeUrge(atHome) + (ourRating - oppRating) / 10.0f + (oppGoals - ourGoals) / 1.2f;
    if (matchTime >= kClosingStages)
        return ClosingPlan(urge, atHome, ourGoals - oppGoals);
    if (planAlteredPreMatch)
        return gamePlan;
    const float haste = matchTime == 0 ? 1 : (100 - minutesRemaining) / 120.0f + 0.6f;
    return PlanFor(urge * haste, 2.5f);
}

void MatchSquad::UpdateGamePlan(int ourRating, int oppRating, bool atHome, int ourGoals, int oppGoals, int matchTime,
                                int minutesRemaining)
{
    ForceSetGamePlan(
        GetSuggestedGamePlan(ourRating, oppRating, atHome, ourGoals, oppGoals, matchTime, minutesRemaining));
}

void MatchSquad::ForceSetGamePlan(GamePlan newGamePlan)
{
    previousGamePlan = std::exchange(gamePlan, newGamePlan);
    if (gamePlan != previousGamePlan)
        ClearCachedRatings();
}

/// A director who changes his manager's side takes it out of the manager's hands.
void MatchSquad::CancelGamePlan()
{
    if (!IsFootballRole(User().userRole))
        ignoreGamePlan = true;
}

void MatchSquad::ResetGamePlan()
{
    gamePlan = previousGamePlan = GamePlan::Normal;
    ignoreGamePlan = planAlteredPreMatch = false;
}
