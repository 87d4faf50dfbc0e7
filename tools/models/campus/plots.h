#pragma once

#include "engine/space/model.h"
#include "presentation/ground/campus_plan.h"

namespace campus
{
/// "Building", in its "Garden" or by itself on a "Plinth"; "ConstructionFences" around what the next level brings; and
/// the markers "CameraFocus", "CameraGroundFocus" and "PlinthReach", whose scale is the size of what there is to see.
space::Model MakePlot(FocusTarget building, int level);
/// "Table", and below "Parkland" the strips that make way as the stadium grows.
space::Model MakeLand();
/// What the game fits to whichever stadium or plot it shows.
space::Model MakeFittings();
}
