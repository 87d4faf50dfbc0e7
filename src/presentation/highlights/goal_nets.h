#pragma once

#include "engine/space/object.h"

/// Lets the mesh of a net bulge where the ball hits it, and swing back.
class MeshDeform
{
public:
    explicit MeshDeform(space::Object& net) : _net(net), _atRest(net.mesh) {}

    void ApplyForce(glm::vec3 worldPos, glm::vec3 worldDir);
    /// In sixtieths of a second, so that it swings alike on every device.
    void Update(float ticks);
    void Rest();
    space::Object& Net() const { return _net; }

private:
    struct Knot
    {
        glm::vec3 offset{}, velocity{};
    };

    space::Object& _net;
    space::SharedMesh _atRest;
    std::vector<Knot> _knots; // none while it hangs still
    float fTimer = 0;         // ticks that it has left to swing
};

/// The two goals. Net 0 is at the top end.
class GoalNets
{
public:
    /// Throws when the model is missing or damaged.
    explicit GoalNets(space::Object& parent);

    /// The place is in metres, the velocity in feet a tick.
    void SetGoal(int index, glm::vec3 ballPos, glm::vec3 ballVel) { goalNets.at(index).ApplyForce(ballPos, ballVel); }
    void Update(float ticks);
    void Rest();
    /// A net that hangs right before the lens is out of focus and hardly seen, and its poles would stand in the way.
    void FadeBefore(glm::vec3 camera);

private:
    std::vector<MeshDeform> goalNets;
};
