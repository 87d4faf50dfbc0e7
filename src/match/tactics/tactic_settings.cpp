#include "match/tactics/tactic_settings.h"

#include "match/match_squad.h"
#include "match/tactics/forced_tactics.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

TacticSettings TacticSettings::Of(const MatchSquad& side, bool withGamePlan)
{
    return {side.GetFormation(withGamePlan),
            side.GetDefensiveFormation(),
            side.GetPlayStyle(withGamePlan),
            side.GetMentality(withGamePlan),
            side.GetDefensiveTactic(withGamePlan),
            side.GetAggressionTactic(withGamePlan),
            side.GetShootingTactic(),
            side.GetFinal3rdTactic(),
            side.GetExploitTactic(),
            side.GetBuildTactic(),
            side.GetCreateTactic()};
}

TacticSettings TacticSettings::Of(const Staff& manager)
{
    const RUDUser& user = User();
    const auto chosenOr = [&]<class Tactic>(Tactic chosen, Tactic usual) {
        return ForcedTactics::IsPlayerManager(manager) && chosen != Tactic::Count ? chosen : usual;
    };
    const PlayStyle style = manager.GetPreferredPlaystyle();
    return {manager._preferredFormation,
            MyClub() ? MyClub()->GetDefensiveFormation() : user.userDefensiveFormation,
            style >= PlayStyle::Possession && style < PlayStyle::max ? style : PlayStyle::Possession,
            manager._mentality,
            manager._tactic,
            chosenOr(user.userAggTactic, MatchSquad::GetDefaultAggressionTacticBasedOnGamePlanAndDefensiveTactic(
                                             GamePlan::Normal, manager._tactic)),
            manager._shootingTactic,
            manager._final3rdTactic,
            manager._exploitTactic,
            chosenOr(user.userBuildTactic, manager.GetBuildTactic()),
            chosenOr(user.userCreateTactic, manager.GetCreateTactic())};
}

TacticSettings TacticSettings::Of(const RUDUser& user)
{
    return {user.userFormation,      user.userDefensiveFormation, static_cast<PlayStyle>(user.PreferredPlaystyle),
            user.userMentality,      user.userDefTactic,          user.userAggTactic,
            user.userShootingTactic, user.userFinal3rdTactic,     user.userExploitTactic,
            user.userBuildTactic,    user.userCreateTactic};
}

std::optional<TacticSettings> TacticSettings::OfLastMatch()
{
    const RUDUser& user = User();
    if (user.lastMatchPlaystyle == 0)
        return std::nullopt;
    return TacticSettings{
        user.lastMatchFormation,      user.lastMatchDefensiveFormation, static_cast<PlayStyle>(user.lastMatchPlaystyle),
        user.lastMatchMentality,      user.lastMatchDefTactic,          user.lastMatchAggTactic,
        user.lastMatchShootingTactic, user.lastMatchFinal3rdTactic,     user.lastMatchExploitTactic,
        user.lastMatchBuildTactic,    user.lastMatchCreateTactic};
}

void TacticSettings::ApplyTo(MatchSquad& side, const TacticSettings& before, bool preMatch) const
{
    if (formation != before.formation)
    {
        side.SetFormationAndUpdateGamePlan(formation, preMatch);
        side.UpdateActivePlayers();
    }
    if (defensiveFormation != before.defensiveFormation)
        side.SetDefensiveFormation(defensiveFormation);
    if (shooting != before.shooting)
        side.SetShootingTactic(shooting);
    if (final3rd != before.final3rd)
        side.SetFinal3rdTactic(final3rd);
    if (exploit != before.exploit)
        side.SetExploitTactic(exploit);
    if (playStyle != before.playStyle)
        side.SetPlaystyle(playStyle);
    if (mentality != before.mentality)
        side.SetMentality(mentality);
    if (defensiveTactic != before.defensiveTactic)
        side.SetDefensiveTactic(defensiveTactic);
    if (aggression != before.aggression)
        side.SetAggressionTactic(aggression);
    if (build != before.build)
        side.SetBuildTactic(build);
    if (create != before.create)
        side.SetCreateTactic(create);
    if (!HasSameApproach(before)) // the units are rated by where they stand
        side.ClearCachedRatings();
}

void TacticSettings::TeachTo(Staff& manager) const
{
    manager.SetPreferredPlaystyle(playStyle);
    manager._preferredFormation = formation;
    manager._mentality = mentality;
    manager._tactic = defensiveTactic;
    manager._shootingTactic = shooting;
    manager._final3rdTactic = final3rd;
    manager._exploitTactic = exploit;
}

void TacticSettings::StoreAsUsersOwn() const
{
    RUDUser& user = User();
    user.userFormation = formation;
    user.userDefensiveFormation = defensiveFormation;
    user.PreferredPlaystyle = static_cast<std::int8_t>(playStyle);
    user.userMentality = mentality;
    user.userDefTactic = defensiveTactic;
    user.userAggTactic = aggression;
    user.userShootingTactic = shooting;
    user.userFinal3rdTactic = final3rd;
    user.userExploitTactic = exploit;
    user.userBuildTactic = build;
    user.userCreateTactic = create;
}

void TacticSettings::StoreAsLastMatch() const
{
    RUDUser& user = User();
    user.lastMatchFormation = formation;
    user.lastMatchDefensiveFormation = defensiveFormation;
    user.lastMatchPlaystyle = static_cast<std::int8_t>(playStyle);
    user.lastMatchMentality = mentality;
    user.lastMatchDefTactic = defensiveTactic;
    user.lastMatchAggTactic = aggression;
    user.lastMatchShootingTactic = shooting;
    user.lastMatchFinal3rdTactic = final3rd;
    user.lastMatchExploitTactic = exploit;
    user.lastMatchBuildTactic = build;
    user.lastMatchCreateTactic = create;
}

bool TacticSettings::HasSameApproach(const TacticSettings& other) const
{
    return mentality == other.mentality && defensiveTactic == other.defensiveTactic && aggression == other.aggression;
}
