#include "presentation/stadium/stadium_hl.h"

#include "engine/space/shapes.h"

class Crowd
{
};

StadiumHL::StadiumHL(GroundScene scene)
    : _scene(scene), _root(std::make_unique<space::Object>(scene.Name())), _reach(60, 20, 80),
      _tvCamera(52, 21, 0), _toTunnel{{-20, 0, -53.5f}, {-20, 0, -57}}
{
    _root->Add("Pitch", space::Box({-44, -1, -62}, {44, -0.01f, 62}).Paint(engine::Rgb(0x3F8F45)));
    for (const char* part : {"Stands", "Surroundings", "Sky"})
        _root->Add(part);
}

StadiumHL::~StadiumHL() = default;

void StadiumHL::SetSeatingColours(engine::Color, engine::Color) {}
void StadiumHL::CreateCrowd(float, int) {}
void StadiumHL::CrowdShow(bool) {}
void StadiumHL::CrowdDisableHalfCharacters(bool) {}
void StadiumHL::CrowdCheer(bool) {}

void StadiumHL::AddTo(space::Shot& shot) const
{
    shot.light = _scene.Light();
    shot.background = shot.light.haze;
    shot.Add(*_root);
}

StadiumLoad::StadiumLoad(GroundScene scene)
    : _ground(std::async(std::launch::async, [scene] { return std::make_unique<StadiumHL>(scene); }))
{
}

bool StadiumLoad::IsDone() const
{
    return !_ground.valid() || _ground.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::unique_ptr<StadiumHL> StadiumLoad::Take()
{
    try
    {
        return _ground.valid() ? _ground.get() : nullptr;
    }
    catch (const std::exception& error)
    {
        space::Driver::Refuse(error.what());
        return nullptr;
    }
}
