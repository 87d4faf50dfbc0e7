#pragma once

#include "engine/space/object.h"

/// The soft shadows on the grass. They are gathered anew for every picture, and drawn in one go.
class BlobShadows
{
public:
    /// Throws when the model is missing or damaged.
    BlobShadows(space::Object& parent, bool isNight);

    void Begin(glm::vec3 toSun);
    /// Of anybody with the players' skeleton, as he is posed now.
    void AddPerson(space::Object& body);
    void AddBall(glm::vec3 centre);
    void AddGoal(float z);
    void Show();

private:
    glm::vec3 Thrown(glm::vec3 point) const;
    void Add(glm::vec3 at, float heading, glm::vec2 size, float darkness);
    void AddLimb(const space::Object& part, glm::vec2 size);

    space::Object& _object;
    bool bNight;
    glm::vec3 fScaleDir{}; // how far a shadow is thrown for each metre of height
    std::vector<space::Instance> _blobs;
};
