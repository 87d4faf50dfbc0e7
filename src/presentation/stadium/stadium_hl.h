#pragma once

#include "presentation/stadium/ground_scene.h"

#include <future>

class Crowd;

/// A loaded ground, around the centre spot: the main stand and the dug-outs at +x, the tunnel behind the goal at -z.
/// It has no goals. Its light and shade are painted in, so it looks the same in any shot's light.
class StadiumHL
{
public:
    /// Safe on any thread. Throws, naming the file, when the model is missing or damaged.
    explicit StadiumHL(GroundScene scene);
    ~StadiumHL();

    GroundScene Scene() const { return _scene; }
    /// Its children are "Pitch" (with boards and dug-outs), "Stands" (with floodlights), "Surroundings" and "Sky".
    space::Object& Root() { return *_root; }
    /// How far pitch, stands and floodlights reach from the centre spot: across, up and along.
    glm::vec3 Reach() const { return _reach; }
    glm::vec3 TVCameraPosition() const { return _tvCamera; }
    /// At least two points.
    const std::vector<glm::vec3>& ToTunnel() const { return _toTunnel; }

    /// Seats, trimmings, flags and the crowd's clothes.
    void SetSeatingColours(engine::Color colour, engine::Color colour2);

    /// Their boards replace the usual ones. With nobody the ground stays as it is.
    void SetAdvertisers(const std::vector<int>& companies);

    /// `density` is the share of seats sold; graphics level 0 is the best, and 2 has no crowd. Replaces an earlier one.
    void CreateCrowd(float density, int graphicsLevel);
    void CrowdShow(bool shown);
    void CrowdDisableHalfCharacters(bool disabled);
    /// On their feet with their arms up, until they are told otherwise.
    void CrowdCheer(bool cheering);

    /// Puts the ground into a shot whose camera and `seconds` are set, with its light, and lets that camera see the
    /// sky.
    void AddTo(space::Shot& shot) const;

private:
    GroundScene _scene;
    std::unique_ptr<space::Object> _root, _placer;
    std::unique_ptr<Crowd> _crowd;
    std::array<engine::Color, 2> _colours{engine::Rgb(0x2F6FD0), engine::Rgb(0xF2F2F2)};
    glm::vec3 _reach{0, 0, 0}, _tvCamera{0, 0, 0};
    std::vector<glm::vec3> _toTunnel;
};

/// A ground on its way, read by a thread of its own. Dropping it waits for that thread, a few hundredths of a second.
class StadiumLoad
{
public:
    explicit StadiumLoad(GroundScene scene);

    bool IsDone() const;
    /// Waits if need be, and hands it over, once. Throws, naming the file, when the model is missing or damaged.
    std::unique_ptr<StadiumHL> Take();

private:
    std::future<std::unique_ptr<StadiumHL>> _ground;
};
