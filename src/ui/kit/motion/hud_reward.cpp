#include "ui/kit/motion/hud_reward.h"

#include "engine/core/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"

#include <glm/geometric.hpp>

void HUDRewardSpawner::Bind(engine::Binder& layout)
{
    layout.Get("reward", _reward);
    layout.On("StartSpawning", [this] { StartSpawning(); });
    canvasTransform = Get<engine::Rect>();
    targetName = layout.Values().Text("target");
    numberOfRewards = layout.Values().Int("count", numberOfRewards);
}

void HUDRewardSpawner::Enabled()
{
    if (!canvasTransform)
        engine::Log::Error("Canvas Transform is not assigned in HUDRewardSpawner.");
}

void HUDRewardSpawner::StartSpawning()
{
    StartRoutine([this]() -> engine::Routine {
        for (int i = 0; i < numberOfRewards; ++i)
        {
            SpawnReward(GetNonOverlappingPosition());
            co_await engine::Seconds(spawnDelay);
        }
    });
}

glm::vec2 HUDRewardSpawner::GetRandomPosition() const
{
    const auto [x, y] = engine::Random::InUnitCircle();
    return canvasTransform->LocalBounds().Middle() + glm::vec2(x, y) * spawnRadius;
}

bool HUDRewardSpawner::IsOverlapping(glm::vec2 position) const
{
    return std::ranges::any_of(
        spawnedPositions, [&](glm::vec2 other) { return glm::distance(position, other) < minDistanceBetweenRewards; });
}

glm::vec2 HUDRewardSpawner::GetNonOverlappingPosition()
{
    constexpr int kMostDraws = 10;
    glm::vec2 position = GetRandomPosition();
    for (int draw = 1; draw < kMostDraws && IsOverlapping(position); ++draw)
        position = GetRandomPosition();
    return spawnedPositions.emplace_back(position);
}

void HUDRewardSpawner::SpawnReward(glm::vec2 position)
{
    _reward->Copy(canvasTransform->GetNode()).Get<engine::Rect>()->SetPosition(position);
}

void HUDRewardSpawner::FindTarget()
{
    if (targetObject)
        return;
    engine::Log::Info("Searching for a new target.");
    targetObject = engine::Stage::FindByName(targetName);
}

// It never flies past its target, around which slow frames would keep it swinging, and it goes when the target does.
engine::Routine HUDReward::Fly()
{
    const engine::Ref<HUDRewardSpawner> spawner = HUDRewardSpawner::Instance();
    if (spawner && !spawner->targetObject)
    {
        spawner->FindTarget();
        co_await engine::EndOfFrame();
    }
    const engine::Ref<engine::Rect> target =
        spawner && spawner->targetObject ? spawner->targetObject->Get<engine::Rect>() : nullptr;
    if (target)
        co_await engine::Seconds(delayBeforeMove);
    else
        engine::Log::Warning("HUD Reward Target object not found!");
    while (target)
    {
        const glm::vec3 way = target->WorldPosition() - GetRect().WorldPosition();
        const float distance = glm::length(way) / engine::Screen::Scale();
        const float step = moveSpeed * static_cast<float>(engine::Time::FrameSeconds());
        if (distance - step <= destroyDistance)
            break;
        GetRect().SetWorldPosition(GetRect().WorldPosition() + way * (step / distance));
        co_await engine::NextFrame();
    }
    GetNode().Destroy();
}
