/*
 * Keeps what the model of a club's grounds is to show: a level for each building, the seating,
 * where work goes on, and the colours. Club levels count from 1 and are turned into model indexes
 * from 0 on their way in. Nothing is read or painted here. The setters store values and mostly
 * clear _isDressed, and the next Load brings the models into line.
 */
#include "presentation/ground/stadium_controller.h"

#include "finance/construction_controller.h"
#include "presentation/inks.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
// An index like the shown level. At the model after it, 5, SetSeatingLevel leaves the seating as
// it was and a seating job puts up no fences.
constexpr int kLastStadiumWithSeating = 4;

// By FocusTarget.
constexpr ConstructionType kBuiltAs[campus::kTargets] = {ConstructionType::stadium, ConstructionType::facilities,
                                                         ConstructionType::academy, ConstructionType::trainingGround,
                                                         ConstructionType::fitness, ConstructionType::medical,
                                                         ConstructionType::scouting};

int LevelOf(const Club& club, FocusTarget building)
{
    return club.GetFacilityLevel(kBuiltAs[static_cast<int>(building)]);
}
}

FocusTarget StadiumController::TargetOf(ConstructionType building)
{
    // Seating isn't in the table, so it falls through to the stadium.
    const auto* found = std::ranges::find(kBuiltAs, building);
    return found == std::end(kBuiltAs) ? FocusTarget::Stadium : FocusTarget(found - kBuiltAs);
}

void StadiumController::ShowClub(const Club& club)
{
    // Levels come before jobs, because a seating job is fenced from the seating and stadium that
    // are shown at that moment.
    ResetDisplays(club);
    for (int kind = 0; kind < static_cast<int>(ConstructionType::max); ++kind)
        if (const ConstructionJob* job = ConstructionController::FindJob(club._clubID, ConstructionType(kind)))
            EnableConstruction(job->_jobType, job->_newLevel);
        else
            DisableConstruction(ConstructionType(kind));
    SetSeatingColours(Solid(Utils::HexToColor(club._color1)), Solid(Utils::HexToColor(club._color2)));
}

void StadiumController::ResetDisplays(const Club& club)
{
    for (int building = 0; building < campus::kTargets; ++building)
        ResetActiveDisplay(club, FocusTarget(building));
}

void StadiumController::ResetActiveDisplay(const Club& club, FocusTarget building)
{
    if (building == FocusTarget::Stadium)
        SetStadiumLevel(club.GetStadiumTier() - 1, club.GetSeatingTier() - 1);
    else
        SetLevel(building, LevelOf(club, building) - 1);
}

void StadiumController::PreviewNextRank(const Club& club, FocusTarget building, int ranks)
{
    // A club at level 3 shows model 2 today, and one rank on gives model 3. SetLevel stops it at
    // the building's last model.
    const int level = LevelOf(club, building) - 1 + ranks;
    if (building == FocusTarget::Stadium)
        SetStadiumLevel(level, 0);
    else
        SetLevel(building, level);
}

void StadiumController::SetStadiumLevel(int level, int seatingLevel)
{
    // The stadium goes first, since SetSeatingLevel looks at the stadium shown. A stadium's plot
    // is not left bare here: -1 becomes 0.
    SetLevel(FocusTarget::Stadium, std::max(level, 0));
    SetSeatingLevel(seatingLevel);
}

void StadiumController::SetSeatingLevel(int seatingLevel)
{
    if (ShownLevel(FocusTarget::Stadium) != kLastStadiumWithSeating + 1)
        _activeSeating = std::clamp(seatingLevel, 0, Club::GetMaxSeatingTier() - 1);
}

void StadiumController::SetLevel(FocusTarget building, int level)
{
    AreaOf(building).level = std::clamp(level, -1, campus::PlotOf(building).levels - 1);
    _isDressed = false;
}

void StadiumController::EnableConstruction(ConstructionType target, int newLevel)
{
    // Clears the marks of an earlier job, which the loop below would otherwise only add to.
    DisableConstruction(target);
    // Each mark stands for one step up from a seating model. With model 1 shown and a job up to
    // tier 4, the steps from 1 and from 2 are marked, and Dress turns them into sides of the
    // stadium. A tier that is already shown marks nothing.
    if (target != ConstructionType::seating)
        AreaOf(TargetOf(target)).isBeingBuilt = true;
    else if (ShownLevel(FocusTarget::Stadium) <= kLastStadiumWithSeating)
        for (int model = _activeSeating; model < std::min(newLevel, Club::GetMaxSeatingTier()) - 1; ++model)
            _fencedSeating.set(model);
}

void StadiumController::DisableConstruction(ConstructionType target)
{
    // Seating work is kept apart from work on the stadium itself, so ending one leaves the other's
    // fences up.
    if (target == ConstructionType::seating)
        _fencedSeating.reset();
    else
        AreaOf(TargetOf(target)).isBeingBuilt = false;
    _isDressed = false;
}

void StadiumController::SetSeatingColours(engine::Color colour, engine::Color colour2)
{
    _colour = colour;
    _colour2 = colour2;
    _isDressed = false;
}

void StadiumController::UpdateFocusTargets(CameraController& camera) const
{
    // The focuses are filled in when a building is loaded, so this belongs after Load, and again
    // whenever cameraGrounded changes.
    for (int building = 0; building < campus::kTargets; ++building)
        camera.UpdateFocusTarget(FocusTarget(building), camera.cameraGrounded ? _areas[building]._cameraGroundFocus
                                                                              : _areas[building]._cameraFocus);
}
