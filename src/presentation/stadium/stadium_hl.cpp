#include "presentation/stadium/stadium_hl.h"

#include "engine/space/model.h"
#include "presentation/stadium/crowd.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float kBeyondTheSky = 700; // from any camera of a match

/// The waypoint, its first child, that child's first child, and so on.
std::vector<glm::vec3> GetDestinations(const space::Object& waypoint)
{
    std::vector<glm::vec3> way{waypoint.WorldPosition()};
    for (const space::Object* at = &waypoint; !at->Children().empty(); way.push_back(at->WorldPosition()))
        at = at->Children().front().get();
    return way;
}
}

StadiumHL::StadiumHL(GroundScene scene) : _scene(scene), _root(space::Model::Load(scene.ModelName()).root)
{
    _tvCamera = _root->Get("TVCameraLocator").WorldPosition();
    _toTunnel = GetDestinations(_root->Get("Waypoint"));
    if (_toTunnel.size() < 2)
        throw space::DamagedModel(scene.ModelName() + " has no way into its tunnel");

    // Its hundreds of markers are no part of what is walked through for every shot.
    space::Object& placer = _root->Get("CrowdPlacer");
    _placer = placer.Parent()->Take(placer);
    for (const char* part : {"Pitch", "Stands"})
        _root->Get(part).ForEach([&](const space::Object& piece) {
            if (piece.mesh && piece.name != "Halos")
                for (const space::Vertex& vertex : piece.mesh->vertices)
                    _reach = glm::max(_reach, glm::abs(vertex.position));
        });
}

StadiumHL::~StadiumHL() = default;

void StadiumHL::SetSeatingColours(engine::Color colour, engine::Color colour2)
{
    _colours = {colour, colour2};
    _root->ForEach([&](space::Object& piece) {
        if (piece.material && piece.material->dyes)
            std::ranges::copy(_colours, piece.material->dyes->begin());
    });
    if (_crowd)
        _crowd->picture.colour = colour, _crowd->picture.colour2 = colour2;
}

void StadiumHL::SetAdvertisers(const std::vector<int>& companies)
{
    if (companies.empty())
        return;
    _root->ForEach([&](space::Object& piece) {
        if (!piece.mesh || piece.name != "Adverts")
            return;
        space::Mesh boards = *piece.mesh;
        for (space::Vertex& vertex : boards.vertices)
        {
            const float row = vertex.uv.y * kBoardsInPicture;
            const auto usual = std::ranges::find(kUsualBoards, static_cast<int>(row)) - std::begin(kUsualBoards);
            const int company = companies[static_cast<std::size_t>(usual) % companies.size()];
            vertex.uv.y = (static_cast<float>(company) + row - std::floor(row)) / kBoardsInPicture;
        }
        piece.mesh = space::Share(std::move(boards));
    });
}

void StadiumHL::CreateCrowd(float density, int graphicsLevel)
{
    _crowd = std::make_unique<Crowd>(*_placer, density, graphicsLevel);
    SetSeatingColours(_colours[0], _colours[1]);
}

void StadiumHL::CrowdShow(bool shown)
{
    if (_crowd)
        _crowd->shown = shown;
}

void StadiumHL::CrowdDisableHalfCharacters(bool disabled)
{
    if (_crowd)
        _crowd->picture.half = disabled;
}

void StadiumHL::CrowdCheer(bool cheering)
{
    if (_crowd)
        _crowd->picture.cheering = cheering;
}

void StadiumHL::AddTo(space::Shot& shot) const
{
    shot.light = _scene.Light();
    shot.background = shot.light.haze;
    shot.camera.farthest = std::max(shot.camera.farthest, kBeyondTheSky);
    shot.Add(*_root);
    if (_crowd)
        _crowd->AddTo(shot);
}

StadiumLoad::StadiumLoad(GroundScene scene)
    : _ground(std::async(std::launch::async, [scene] { return std::make_unique<StadiumHL>(scene); }))
{
}

bool StadiumLoad::IsDone() const
{
    return !_ground.valid() || _ground.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::unique_ptr<StadiumHL> StadiumLoad::Take() { return _ground.valid() ? _ground.get() : nullptr; }
