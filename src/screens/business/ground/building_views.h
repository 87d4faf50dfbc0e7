#pragma once

#include "finance/ground/building_site.h"
#include "ui/kit/view.h"
#include "world/records/football.h"

struct ConstructionJob;

/// How the screens name one kind of building.
struct BuildingLook
{
    const char *name, *icon, *about, *upgradeLine;

    static const BuildingLook& Of(ConstructionType building);
};

namespace BuildingViews
{
/// In the order in which the user walks past them. The seats stand for the stadium.
inline constexpr ConstructionType kTour[] = {ConstructionType::seating, ConstructionType::facilities,
                                             ConstructionType::academy, ConstructionType::trainingGround,
                                             ConstructionType::fitness, ConstructionType::medical,
                                             ConstructionType::scouting};

/// <building-level>
void ShowLevel(View widget, const BuildingSite& site, int potential);
/// <construction>, hidden without a job.
void ShowJob(View widget, const ConstructionJob* job);
/// What is left if the user pays to speed it up, in the unit in which the days left are shown.
void ShowHaste(View button, const ConstructionJob& job);
/// What else comes with the work, beside its price: the seats that it closes, and what is there afterwards.
std::vector<View::Fact> Consequences(const BuildingSite& site, int toLevel);
/// What stops all spending here. Says whether the work may go ahead.
bool ShowBlock(View notice, BuildingSite::Block block);
/// Why a building can't grow today.
std::string ObstacleAt(const BuildingSite& site);
/// "Level 3 of 6"
std::string GetLevelText(const BuildingSite& site);
}
