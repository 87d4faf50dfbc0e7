/*
 * Takes the icon of one kind of winnings from a visible wallet and sends copies of it there from
 * the middle of the screen. StartSpawning sets up a canvas for them and starts Spawn on it, which
 * adds an icon every 0.1 seconds and gives each its own Fly. An icon destroys itself on landing,
 * and Spawn removes the canvas once no child is left. Distances are in the canvas's units, so the
 * wallet's place is converted to them before anything starts.
 */
#include "ui/kit/motion/hud_reward.h"

#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/picture.h"
#include "engine/ui/tweener.h"
#include "ui/kit/pages/wallet.h"
#include "ui/kit/view.h"

#include <glm/geometric.hpp>

using engine::Rect;
using engine::Ref;
using engine::Routine;

namespace
{
constexpr float spawnDelay = 0.1f, delayBeforeMove = 0.5f, moveSpeed = 500; // seconds, and units a second

/// The wallet in front, if any.
kit::Wallet* FindTarget()
{
    // A later match replaces an earlier one, so the last visible wallet in the order of Shown()
    // wins.
    kit::Wallet* target = nullptr;
    for (const engine::Canvas* sheet : engine::Canvas::Shown())
        for (kit::Wallet* wallet : sheet->GetNode().GetAllBelow<kit::Wallet>())
            if (wallet->GetRect().IsSeen())
                target = wallet;
    return target;
}

/// Around the middle, and if possible not on top of those before it.
glm::vec2 GetNonOverlappingPosition(std::vector<glm::vec2>& spawnedPositions, glm::vec2 screen)
{
    constexpr int kMostDraws = 10;
    constexpr float minDistanceBetweenRewards = 50;
    static engine::RandomStream chance; // its own, so that no reward changes how a career goes
    // On a screen of 1000 by 400 the radius is min(200, 400, 160) = 160.
    const float spawnRadius = std::min({200.0f, 0.4f * screen.x, 0.4f * screen.y});
    glm::vec2 position;
    const auto isOverlapping = [&](glm::vec2 other) {
        return glm::distance(position, other) < minDistanceBetweenRewards;
    };
    // After ten crowded draws the last is taken as it is, so the loop ends even when there is no
    // room left.
    for (int draw = 0; draw < kMostDraws; ++draw)
    {
        // Points outside the unit circle are drawn again, which spreads them evenly over the disc.
        do
            position = {chance.Real(-1, 1), chance.Real(-1, 1)};
        while (glm::length(position) > 1);
        position *= spawnRadius;
        if (std::ranges::none_of(spawnedPositions, isOverlapping))
            break;
    }
    return spawnedPositions.emplace_back(position);
}

Routine Fly(Ref<Rect> icon, glm::vec2 way)
{
    const glm::vec2 start = icon->Position();
    // 1000 units take 2 seconds. With no way to go the loop is skipped, so nothing is divided by
    // 0.
    const float seconds = glm::length(way) / moveSpeed;
    co_await engine::Seconds(delayBeforeMove);
    for (float passed = 0; passed < seconds; passed += static_cast<float>(engine::Time::FrameSeconds()))
    {
        icon->SetPosition(start +
                          way * engine::Tweener::Ease(engine::Tweener::Type::Quadratic_EaseIn, passed / seconds));
        co_await engine::NextFrame();
    }
    icon->GetNode().Destroy();
}

Routine Spawn(Ref<engine::Canvas> sky, std::string image, glm::vec2 target, Ref<kit::Wallet> wallet)
{
    constexpr float kSize = 28;
    std::vector<glm::vec2> spawnedPositions;
    for (int i = 0; i < HUDRewardSpawner::numberOfRewards; ++i)
    {
        auto& icon = sky->GetNode().AddChild("HUDReward").Add<engine::Picture>();
        icon.SetImage(image);
        icon.GetRect().SetLetsPointerThrough(true);
        icon.GetRect().SetSize({kSize, kSize});
        const glm::vec2 position = GetNonOverlappingPosition(spawnedPositions, sky->GetRect().Size());
        icon.GetRect().SetPosition(position);
        icon.StartRoutine(Fly(&icon.GetRect(), target - position));
        // The first icon sets the wait: over 600 units it lands after 0.5 + 600 / 500 = 1.7
        // seconds, and the wallet holds its numbers until then.
        if (i == 0 && wallet)
            wallet->WaitFor(delayBeforeMove + glm::distance(target, position) / moveSpeed);
        co_await engine::Seconds(spawnDelay);
    }
    // Destroying the canvas sooner would take the icons still in flight with it.
    co_await engine::Until([&icons = sky->GetNode()] { return icons.Children().empty(); });
    sky->GetNode().Destroy();
}
}

void HUDRewardSpawner::StartSpawning(std::string_view targetName)
{
    constexpr int kLevel = 99; // over all but the toast
    kit::Wallet* wallet = FindTarget();
    if (!wallet)
        return;
    const auto& target = View(*wallet)[targetName]["icon"].As<engine::Picture>();
    auto& sky = engine::Stage::Root().AddChild("HUDRewardSpawner").Add<engine::Canvas>();
    sky.SetLevel(kLevel);
    const glm::vec2 place = sky.GetRect().ToLocal(target.GetRect().WorldPosition());
    sky.StartRoutine(Spawn(&sky, target.Image(), place, wallet));
}
