/*
 * Collects the shadow blobs of one picture and hands them over as instances of a single model.
 * Begin must come first, since it sets fScaleDir, by which Thrown and AddGoal shift a blob
 * according to height; Show then publishes the list and empties it for the next picture. At night
 * fScaleDir is zero, and a person gets crossed strips around the hips instead of one blob for each
 * limb.
 */
#include "presentation/highlights/blob_shadows.h"

#include "engine/space/model.h"

#include <utility>

static float HeadingOf(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }

BlobShadows::BlobShadows(space::Object& parent, bool isNight)
    : _object(parent.Add(space::Model::Load("3DAssets/BlobShadow").root->Get("BlobShadow").Clone())), bNight(isNight)
{
    Show();
}

// The floodlights stand on all sides, so at night a shadow stays below what throws it.
void BlobShadows::Begin(glm::vec3 toSun)
{
    constexpr float kLowestSun = 0.5f;
    // Raising a low sun to 0.5 keeps a shadow within two metres for each metre of height, as long
    // as toSun has unit length.
    fScaleDir = bNight ? glm::vec3() : glm::vec3(-toSun.x, 0, -toSun.z) / std::max(toSun.y, kLowestSun);
}

glm::vec3 BlobShadows::Thrown(glm::vec3 point) const { return point + fScaleDir * (point.y + 0.15f); }

void BlobShadows::Add(glm::vec3 at, float heading, glm::vec2 size, float darkness)
{
    constexpr float kAboveTheLines = 0.03f;
    _blobs.push_back({.position = {at.x, kAboveTheLines, at.z},
                      .heading = heading,
                      .scale = {size.x, 1, size.y},
                      .color = space::Packed({1, 1, 1, darkness})});
}

/// It lies along the shadow of the bone that ends in this part.
void BlobShadows::AddLimb(const space::Object& part, glm::vec2 size)
{
    const glm::vec3 at = Thrown(part.WorldPosition());
    Add(at, HeadingOf(Thrown(part.Parent()->WorldPosition()) - at), size, 0.36f);
}

void BlobShadows::AddPerson(space::Object& body)
{
    if (bNight)
    {
        const glm::vec3 hips = body.Get("MR_Hips").WorldPosition();
        Add(hips, 45, {0.8f, 5}, 0.17f);
        Add(hips, -45, {0.8f, 5}, 0.17f);
        Add(hips, 0, {1, 1}, 0.25f);
        return;
    }
    AddLimb(body.Get("MR_Chest"), {0.85f, 1.5f});
    AddLimb(body.Get("MR_LeftLeg"), {0.42f, 1.3f});
    AddLimb(body.Get("MR_RightLeg"), {0.42f, 1.3f});
}

// It tells how high the ball is, so it stays near to it, and never fades away.
void BlobShadows::AddBall(glm::vec3 centre)
{
    // The blob grows and pales up to a height of 4: at 2 it is 0.63 wide with a darkness of 0.475.
    // The throw counts no more than 1.5 of that height.
    const float height = std::clamp(centre.y / 4, 0.0f, 1.0f);
    Add(Thrown({centre.x, std::min(centre.y, 1.5f), centre.z}), 0, glm::vec2(0.48f + 0.3f * height),
        0.6f - 0.25f * height);
}

void BlobShadows::AddGoal(float z)
{
    constexpr float kPost = 3.73f, kBar = 2.5f;
    const glm::vec3 lean = fScaleDir * kBar, middle{0, 0, z};
    Add(middle + glm::vec3(0, 0, std::copysign(1.1f, z)) + lean / 2.0f, 0, {11, 3.6f}, 0.2f);
    if (bNight)
        return;
    // The bar's shadow lies at the full lean. A post's runs from its foot to there, so its centre
    // is at half the lean.
    Add(middle + lean, 0, {2.8f * kPost, 0.24f}, 0.3f);
    for (const float x : {-kPost, kPost})
        Add(middle + glm::vec3(x, 0, 0) + lean / 2.0f, HeadingOf(lean), {0.24f, 1.4f * glm::length(lean)}, 0.3f);
}

void BlobShadows::Show()
{
    _object.on = !_blobs.empty();
    _object.instances = std::make_shared<const std::vector<space::Instance>>(std::exchange(_blobs, {}));
}
