/*
 * Builds the two goals and makes their nets swing. ApplyForce gives the knots near the ball a
 * velocity and starts fTimer; Update then moves them on springs and gives the net a new mesh until
 * the timer runs out, and Rest puts the original mesh back. _atRest is never altered, so each
 * shape is worked out afresh from it.
 */
#include "presentation/highlights/goal_nets.h"

#include "engine/space/model.h"
#include "pitch/pitch_view.h"

using glm::vec3;

/// A net is tied to the posts and the bar, and pegged to the grass.
static float SlackAt(vec3 knot) { return std::clamp(std::min(-knot.z / 1.2f, knot.y / 0.5f), 0.0f, 1.0f); }

void MeshDeform::ApplyForce(vec3 worldPos, vec3 worldDir)
{
    constexpr float kReach = 3, kTicksOfSwinging = 120;
    const glm::mat4 toNet = glm::inverse(_net.ToWorld());
    const vec3 ball = space::PointThrough(toNet, worldPos), way = space::DirectionThrough(toNet, worldDir);
    // Knots that a former hit set swinging keep their offsets; new ones begin at zero.
    _knots.resize(_atRest->vertices.size());
    for (std::size_t i = 0; i < _knots.size(); ++i)
    {
        const vec3 toBall = ball - _atRest->vertices[i].position;
        if (const float distance = glm::length(toBall); distance < kReach)
        {
            // The cap of 0.5 holds within about 0.88 of the ball, where the push is 0.04; at a
            // distance of 1.5 it is 0.02.
            const float nearness = 1 - distance / kReach, push = std::min(nearness * nearness, 0.5f) * 0.08f;
            _knots[i].velocity = (3.0f * way - 0.05f * space::Normalised(toBall)) * push;
        }
    }
    fTimer = kTicksOfSwinging;
}

void MeshDeform::Update(float ticks)
{
    constexpr float kSpring = 0.01f, kDamping = 0.96f;
    if (fTimer <= 0 || ticks <= 0)
        return;
    fTimer -= ticks;
    const float damping = std::pow(kDamping, ticks);
    space::Mesh swung = *_atRest;
    for (std::size_t i = 0; i < _knots.size(); ++i)
    {
        Knot& knot = _knots[i];
        knot.offset += knot.velocity * ticks;
        knot.velocity = (knot.velocity - knot.offset * (kSpring * ticks)) * damping;
        // Slack is taken from the place at rest, so a knot at the posts or on the grass stays put
        // however large its offset.
        vec3& place = swung.vertices[i].position;
        place += knot.offset * SlackAt(place);
        place.y = std::max(place.y, 0.0f);
    }
    _net.mesh = space::Share(std::move(swung));
}

void MeshDeform::Rest()
{
    _net.mesh = _atRest;
    _knots.clear();
    fTimer = 0;
}

GoalNets::GoalNets(space::Object& parent)
{
    const space::Model model = space::Model::Load("3DAssets/Goals");
    for (const float end : {1.0f, -1.0f})
    {
        space::Object& goal = parent.Add(model.root->Clone());
        goal.name = end > 0 ? "GoalR" : "GoalL";
        goal.place = {HVQEngine::Pitch::Goal(end) * HVQEngine::PitchView::feetToMeters,
                      space::Turned(end > 0 ? 180 : 0)};
        space::Object& net = goal.Get("Net");
        if (!net.mesh)
            throw space::DamagedModel("the goal's net has no mesh");
        // FadeBefore sets the alpha of each net by its own distance, so the two can't share a
        // material.
        net.OwnMaterial();
        goalNets.emplace_back(net);
    }
}

void GoalNets::Update(float ticks)
{
    for (MeshDeform& net : goalNets)
        net.Update(ticks);
}

void GoalNets::Rest()
{
    for (MeshDeform& net : goalNets)
        net.Rest();
}

void GoalNets::FadeBefore(vec3 camera)
{
    constexpr float kInFocusFrom = 12, kFaintest = 0.35f, kBehindIt = 8;
    for (const MeshDeform& net : goalNets)
    {
        const float distance = glm::distance(camera, net.Net().WorldPosition());
        // At 6 m the alpha is 0.5, and from 4.2 m inwards it stays at 0.35.
        net.Net().material->color.a = std::clamp(distance / kInFocusFrom, kFaintest, 1.0f);
        net.Net().Parent()->Get("Poles").on = distance > kBehindIt;
    }
}
