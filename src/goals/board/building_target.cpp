#include "goals/board/building_target.h"

#include "finance/construction_job.h"
#include "finance/ground/building_site.h"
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

BuildingPace PaceOfTarget(Club& club, const TargetsController& targets, int slot)
{
    const auto* row = std::ranges::find(kBuildings, targets.GetTarget(slot), &std::pair<Kind, ConstructionType>::first);
    if (row == std::end(kBuildings) || targets.HasHitTarget(slot))
        return BuildingPace::InTime;
    const BuildingSite site{club, row->second};
    const ConstructionJob* job = site.Job();
    const int days = job ? job->GetRemainingJobDuration() : site.DaysToBuild(site.Level() + 1);
    const int daysSpedUp =
        job ? job->GetRemainingJobDurationIfWeExpedite() : days / ConstructionJob::expediteMultiplier;
    const int daysLeft = DateManager::GetDaysUntilEndOfSeason();
    return days <= daysLeft         ? BuildingPace::InTime
           : daysSpedUp <= daysLeft ? BuildingPace::InTimeIfSpedUp
                                    : BuildingPace::TooLate;
}
