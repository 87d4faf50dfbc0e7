#include "screens/match_day/press/message_card.h"

#include "engine/scene/stage.h"
#include "engine/ui/element.h"
#include "presentation/sound/sound_manager.h"

engine::Routine MessageCard::GrowInTurn(engine::Node& holder, bool chirps)
{
    const std::vector<MessageCard*> all = holder.GetAllBelow<MessageCard>();
    const std::vector<engine::Ref<MessageCard>> cards(all.begin(), all.end());
    for (const engine::Ref<MessageCard>& card : cards)
        if (card && card->GetNode().IsActive())
        {
            card->StartLerp(chirps);
            while (card && !card->HasGrown())
                co_await engine::NextFrame();
        }
}

void MessageCard::Shrink()
{
    lerpStarted = false;
    SetScale(0);
}

void MessageCard::StartLerp(bool chirps)
{
    lerpStarted = true;
    if (chirps)
        SoundManager::Get().PlaySoundEffect(SFX::tweet);
}

void MessageCard::SetScale(float share)
{
    scale = std::min(share, 1.0f);
    GetNode().Get<engine::Rect>()->SetScale({scale, scale, 1});
}

void MessageCard::Step()
{
    if (lerpStarted && !HasGrown())
        SetScale(scale + static_cast<float>(engine::Time::FrameSeconds()) / lerpTime);
}
