#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"
#include "engine/ui/layout/template.h"

/// A burst of icons around the middle of the screen, which then fly to the element named by `target="NAME"`. It sits on
/// a panel of its own with the template "reward", and outlives its scene.
class HUDRewardSpawner : public engine::Single<HUDRewardSpawner>, public engine::Bound
{
public:
    int numberOfRewards = 10;
    float spawnDelay = 0.1f, spawnRadius = 200, minDistanceBetweenRewards = 50;
    std::string targetName;
    engine::Ref<engine::Node> targetObject;
    engine::Ref<engine::Rect> canvasTransform;

    void StartSpawning();
    void FindTarget();
    glm::vec2 GetRandomPosition() const;
    bool IsOverlapping(glm::vec2 position) const;
    glm::vec2 GetNonOverlappingPosition();
    void SpawnReward(glm::vec2 position);

    void Bind(engine::Binder& layout) override;

protected:
    void CreatedOnce() override { GetNode().Survive(); }
    void Enabled() override;

private:
    engine::Template* _reward = nullptr;
    std::vector<glm::vec2> spawnedPositions;
};

class HUDReward : public engine::Element
{
public:
    float delayBeforeMove = 0.5f;
    float moveSpeed = 500, destroyDistance = 10; // units

protected:
    void FirstRun() override { StartRoutine(Fly()); }

private:
    engine::Routine Fly();
};
