/*
 * Reads the models for the levels that a StadiumController is set to, and puts them into shots.
 * Load comes first: it reads what has changed, then has Dress paint it and switch the fences.
 * FloorAt and AddTable need a Load of the whole table, AddAlone only one of its building, and they
 * use the objects without checking for null. A new model, cleared parkland or switched fences drop
 * the skyline concerned, and FloorAt builds it again when it is next wanted.
 */
#include "presentation/ground/stadium_controller.h"

#include "engine/core/log.h"
#include "engine/space/model.h"
#include "presentation/ground/stadium_fittings.h"
#include "presentation/inks.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr float kForecourt = 10; // around the stands
constexpr float kToTheMainStand = 64;
constexpr float kCraneAbove = 16;
constexpr float kPitchAbove = 0.3f; // all that lies on the land

std::unique_ptr<space::Object> ReadModel(const std::string& name) { return space::Model::Load(name).root; }

/// Takes a child out of a model, and leaves it where it was in the world.
std::unique_ptr<space::Object> SetAside(space::Object& model, const char* child)
{
    const space::Object& wanted = model.Get(child);
    // Only a direct child will do, since the places of parents in between would be lost. The
    // model's place replaces the part's own, so the part stays where it was only if it had no
    // offset within the model.
    if (wanted.Parent() != &model)
        throw space::DamagedModel(model.name + " has no " + child + " of its own");
    std::unique_ptr<space::Object> part = model.Take(wanted);
    part->place = model.place;
    return part;
}

/// Whether any of it stands within this reach of the centre spot.
bool ReachesInto(space::Object& object, glm::vec3 reach)
{
    const auto isInside = [&](const space::Vertex& vertex) {
        return std::abs(vertex.position.x) < reach.x && std::abs(vertex.position.z) < reach.z;
    };
    // Vertices are compared as they are modelled, without the object's place. An object with no
    // "Matt" mesh reaches nowhere.
    const space::Object* solid = object.Find("Matt");
    return solid && solid->mesh && std::ranges::any_of(solid->mesh->vertices, isInside);
}

/// From how far a camera that is turned so sees all of a plot, and what stands on it up to `reach.y`.
float DistanceToSee(glm::vec3 reach, glm::vec3 aim, const space::Camera& camera, float ratio)
{
    // Half the view as tangents, less a twentieth for a margin around the picture.
    const float tall = 0.95f * std::tan(glm::radians(camera.fieldOfView / 2)), wide = tall * ratio;
    float distance = 0;
    // Eight points stand for the whole: four at full reach just below the ground, and four at the
    // top, drawn in to 0.7.
    for (const glm::vec2 side : {glm::vec2(1, 1), glm::vec2(1, -1), glm::vec2(-1, 1), glm::vec2(-1, -1)})
        for (const glm::vec3 share : {glm::vec3(side.x, -0.1f, side.y), glm::vec3(side.x * 0.7f, 1, side.y * 0.7f)})
        {
            const glm::vec3 seen = inverse(camera.rotation) * (share * reach - aim);
            // The camera will stand `distance` behind the aim, so a point's depth is distance +
            // seen.z. A point 30 to the side and 10 beyond the aim, with `wide` at 0.3, needs 30 /
            // 0.3 - 10 = 90.
            distance = std::max({distance, std::abs(seen.x) / wide - seen.z, std::abs(seen.y) / tall - seen.z});
        }
    return distance;
}
}

bool StadiumController::Load(std::optional<FocusTarget> building)
{
    if (_isBroken || !space::Driver::Works())
        return false;
    try
    {
        // The fittings go first because LoadStadium clones its forecourt, works and plinth from
        // them.
        if (!_fittings)
            _fittings = ReadModel(campus::ModelName("Fittings"));
        for (int each = 0; each < campus::kTargets; ++each)
            if (!building || *building == FocusTarget(each))
                FocusTarget(each) == FocusTarget::Stadium ? LoadStadium() : LoadBuilding(FocusTarget(each));
        // The land follows the buildings, since its parkland is cleared to the reach of the
        // stadium just loaded.
        if (!building)
            LoadLand();
        // The flag is cleared by the setters of levels, works and colours, and by LoadBuilding and
        // LoadStadium when they read something new. An unchanged model so costs no repainting.
        if (!std::exchange(_isDressed, true))
            Dress();
    }
    catch (const std::exception& error)
    {
        // Shared by all controllers, so the log gets one warning however many pictures fail.
        // _isBroken belongs to this controller alone, and stops it from trying again.
        static bool isLogged = false;
        if (!std::exchange(isLogged, true))
            engine::Log::Warning("The club's grounds are shown flat. {}", error.what());
        _isBroken = true;
    }
    return !_isBroken;
}

void StadiumController::LoadBuilding(FocusTarget building)
{
    StadiumArea& area = AreaOf(building);
    const campus::Plot& plot = campus::PlotOf(building);
    // A level of -1 asks for model 0, the bare plot. The name is also what tells whether the right
    // model is loaded already.
    const std::string name = campus::ModelName(plot, area.level + 1);
    if (area.loaded == name)
        return;
    area._objects = ReadModel(name);
    // The place has to be set before the markers below are asked for their world positions.
    area._objects->place.position = {plot.middle.x, 0, plot.middle.y};
    area._constructionFences = &area._objects->Get("ConstructionFences");
    // The markers carry numbers in their scale: scale.x goes into the CameraFocus beside the
    // position, and the scale of PlinthReach is the reach of the plot.
    const space::Object &air = area._objects->Get("CameraFocus"), &ground = area._objects->Get("CameraGroundFocus");
    area._cameraFocus = {air.WorldPosition(), air.place.scale.x};
    area._cameraGroundFocus = {ground.WorldPosition(), ground.place.scale.x};
    const space::Object& plinth = area._objects->Get("PlinthReach");
    area.middle = plinth.WorldPosition();
    area.reach = plinth.place.scale;
    // Garden and plinth are kept apart from the building because AddTable shows it with the one
    // and AddAlone with the other.
    area.garden = SetAside(*area._objects, "Garden");
    area.plinth = SetAside(*area._objects, "Plinth");
    area.loaded = name;
    area.skyline.reset();
    _isDressed = false;
}

void StadiumController::LoadStadium()
{
    StadiumArea& area = AreaOf(FocusTarget::Stadium);
    // Level and seating together decide the model, so a change of either rebuilds the stadium and
    // all that is fitted to it.
    const GroundScene scene(area.level, _activeSeating);
    if (_stadium && _stadium->Scene() == scene)
        return;
    _stadium = std::make_unique<StadiumHL>(scene);
    const glm::vec3 reach = _stadium->Reach();
    area.reach = reach + glm::vec3(kForecourt, 0, kForecourt);
    area._cameraFocus = {{0, 0, 0}, length(reach)};
    area._cameraGroundFocus = {{0, 5 + reach.y * 0.05f, 0}, 24, kToTheMainStand};

    area._objects = std::make_unique<space::Object>("Stadium");
    // The pitch, stands and goals hang on one raised object, so they lie clear of the land.
    space::Object& ground = area._objects->Add("Ground", {.position = {0, kPitchAbove, 0}});
    for (const char* part : {"Pitch", "Stands"})
        ground.Add(_stadium->Root().Get(part).Clone());
    const auto goal = ReadModel("3DAssets/Goals");
    for (const float end : {-1, 1})
        ground.Add(goal->Clone()).place = {{0, 0, end * campus::kGoalLine}, space::Turned(end > 0 ? 180 : 0)};
    area._objects->Add(_fittings->Get("Forecourt").Clone()).place.scale = {area.reach.x, 1, area.reach.z};
    // Measured on `ground` alone, so that the works and the shadow are fitted to the stands and
    // not to the forecourt or the fences.
    const Skyline stands({&ground});
    area._constructionFences = &area._objects->Add(MakeStadiumWorks(*_fittings, stands, reach));
    area.garden = MakeStadiumShadow(stands, reach);
    area.plinth = _fittings->Get("Plinth").Clone();
    area.plinth->place.scale = {area.reach.x + 2, area.reach.z, area.reach.z + 2};
    _boldLines = _fittings->Get("BoldLines").Clone();
    // The bold lines are drawn separately, so they need the same lift as the pitch they lie on.
    _boldLines->place = ground.place;
    area.skyline.reset();
    _isDressed = false;
}

void StadiumController::LoadLand()
{
    if (!_land)
        _land = ReadModel(campus::ModelName("Land"));
    const glm::vec3 reach = AreaOf(FocusTarget::Stadium).reach;
    // The reach starts at 0, which a stadium with its forecourt exceeds, so the first call goes
    // on. Later ones do so only after a stadium of another size.
    if (std::exchange(_parklandClearedFor, reach) == reach)
        return;
    // Strips are switched both ways, so parkland comes back when a smaller stadium follows a
    // larger one.
    for (const auto& strip : _land->Get("Parkland").Children())
        strip->on = !ReachesInto(*strip, reach);
    _landSkyline.reset();
}

void StadiumController::Dress()
{
    // A first colour lighter than 0.85, such as white, gives way to the second on the trimmings.
    // The seats still get both.
    const engine::Color trim = Lightness(_colour) > 0.85f ? _colour2 : _colour;
    const auto paint = [&](space::Object& object) {
        if (object.material && object.material->name == "Club")
            object.material->color = trim;
    };
    if (_land)
        _land->ForEach(paint);
    if (_stadium)
        _stadium->SetSeatingColours(_colour, _colour2);
    for (StadiumArea& area : _areas)
    {
        if (!area._objects)
            continue;
        const auto show = [&](space::Object& fences, bool shown) {
            // A Skyline counts only what is on, so it is out of date as soon as fences appear or
            // go.
            if (std::exchange(fences.on, shown) != shown)
                area.skyline.reset();
        };
        area._objects->ForEach(paint);
        if (&area != &AreaOf(FocusTarget::Stadium))
        {
            show(*area._constructionFences, area.isBeingBuilt);
            continue;
        }
        // Work on the stadium itself fences all four sides. Seating work adds the side that each
        // marked step builds on: at stadium 0, a mark on seating 1 gives side 1.
        std::bitset<4> sides = area.isBeingBuilt ? ~0ul : 0;
        for (std::size_t model = 0; model < _fencedSeating.size(); ++model)
            if (_fencedSeating[model])
                sides.set(SideThatGrows(area.level, model));
        // Relies on MakeStadiumWorks adding its sides as children in the order that SideThatGrows
        // counts them.
        for (std::size_t side = 0; side < sides.size(); ++side)
            show(*area._constructionFences->Children()[side], sides[side]);
    }
}

float StadiumController::FloorAt(glm::vec2 spot)
{
    constexpr float kNear = 30;
    // Skylines are costly to build, so they are made when a camera first asks and kept until
    // something resets them.
    if (!_landSkyline)
        _landSkyline = Skyline({_land.get()});
    float floor = _landSkyline->FloorAt(spot);
    for (int building = 0; building < campus::kTargets; ++building)
    {
        const campus::Plot& plot = campus::kPlots[building];
        // A building's floor falls 4 for each metre, so from 30 metres off the plot it can be left
        // out: for something 80 high at the edge, 80 - 4 * (30 - 3) is below 0.
        if (glm::any(greaterThan(abs(spot - plot.middle), plot.reach + kNear)))
            continue;
        StadiumArea& area = _areas[building];
        if (!area.skyline)
            area.skyline = Skyline({area._objects.get(), area.garden.get()});
        floor = std::max(floor, area.skyline->FloorAt(spot));
    }
    return floor;
}

void StadiumController::AddTable(space::Shot& shot) const
{
    for (const StadiumArea& area : _areas)
    {
        shot.Add(*area._objects);
        shot.Add(*area.garden);
    }
    shot.Add(*_land);
    // Measured from the centre spot, so a camera closer than the goal line sees the pitch without
    // the bold lines.
    if (length(shot.camera.position) > campus::kGoalLine)
        shot.Add(*_boldLines);
    if (space::Object* dusk = _fittings->Find("Dusk"))
    {
        // The dusk moves with the camera, so flying brings it no nearer, and its size stays a
        // little under the far plane so as not to be cut off.
        dusk->place = {.position = shot.camera.position, .scale = glm::vec3(shot.camera.farthest * 0.95f)};
        shot.Add(*dusk);
    }
}

void StadiumController::AddAlone(FocusTarget building, float ratio, space::Shot& shot) const
{
    const StadiumArea& area = AreaOf(building);
    shot.Add(*area._objects);
    shot.Add(*area.plinth);
    if (building == FocusTarget::Stadium)
        shot.Add(*_boldLines);

    // Seating work puts up cranes too, though it leaves isBeingBuilt alone.
    const bool hasCrane = area.isBeingBuilt || (building == FocusTarget::Stadium && _fencedSeating.any());
    // Adds room above the building, so that DistanceToSee backs off far enough for the crane.
    const glm::vec3 reach = area.reach + space::kUp * (hasCrane ? kCraneAbove : 0);
    // Aims a fifth of the way up and a little off the middle, in proportion to the plot, so small
    // and large ones are framed alike.
    const glm::vec3 aim = reach * glm::vec3(-0.04f, 0.2f, -0.12f);
    // The rotation and the lens have to be set before DistanceToSee, which reads both. The
    // position follows from its answer.
    shot.camera = {.rotation = space::Turned(building == FocusTarget::Stadium ? 58 : 20, 28), .fieldOfView = 22};
    const float distance = DistanceToSee(reach, aim, shot.camera, ratio);
    // Backs away from the aim along the line of sight, which keeps the aim in the centre of the
    // picture at whatever distance.
    shot.camera.position = area.middle + aim - shot.camera.rotation * space::kAhead * distance;
    shot.camera.nearest = distance / 4;
    shot.camera.farthest = distance * 2;
}
