#include "goals/board/building_target.h"

#include "finance/construction_job.h"
#include "finance/ground/building_site.h"
#include "goals/rewards/season_rewards.h"
#include "world/date_manager.h"

#include <algorithm>

using Kind = TargetsController::TargetType;

constexpr std::pair<Kind, ConstructionType> kBuildings[] = {
    {Kind::DevelopNewStadium, ConstructionType::stadium},
    {Kind::Upgradeseating, ConstructionType::seating},
    {Kind::ImproveCommercialFacilities, ConstructionType::facilities},
    {Kind::DevelopTrainingGround, ConstructionType::trainingGround},
    {Kind::UpgradeYouthFacilities, ConstructionType::academy},
    {Kind::DevelopFitnessFacilities, ConstructionType::fitness},
    {Kind::DevelopMedicalFacilities, ConstructionType::medical},
    {Kind::DevelopScoutingFacilities, ConstructionType::scouting},
};

ConstructionType BuildingOf(Kind target)
{
    const auto* row = std::ranges::find(kBuildings, target, &std::pair<Kind, ConstructionType>::first);
    return row == std::end(kBuildings) ? ConstructionType::max : row->second;
}

BuildingPace PaceOfTarget(Club& club, const TargetsController& targets, int slot)
{
    const ConstructionType building = BuildingOf(targets.GetTarget(slot));
    if (building == ConstructionType::max || targets.HasHitTarget(slot))
        return BuildingPace::InTime;
    const BuildingSite site{club, building};
    const ConstructionJob* job = site.Job();
    const int days = job ? job->GetRemainingJobDuration() : site.DaysToBuild(site.Level() + 1);
    const int daysSpedUp =
        job ? job->GetRemainingJobDurationIfWeExpedite() : days / ConstructionJob::expediteMultiplier;
    const Date reckoning = SeasonRewards::GetDay(DateManager::GetEndOfSeasonDate().Year());
    const int daysLeft = reckoning - DateManager::gameDate + 1; // the user is paid on the morning after
    return days <= daysLeft         ? BuildingPace::InTime
           : daysSpedUp <= daysLeft ? BuildingPace::InTimeIfSpedUp
                                    : BuildingPace::TooLate;
}
