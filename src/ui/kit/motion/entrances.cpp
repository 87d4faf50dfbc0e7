/*
 * Plays how an element comes in or goes, by fading, scaling or sliding. Phase is the clock behind
 * these: frame by frame it hands a share of the way to a function, which sets the opacity, scale
 * or shift. Begin waits out the delay, plays the sound and starts the fade, so an entrance awaits
 * it before its own movement.
 */
#include "ui/kit/motion/entrances.h"

#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/ui/animator.h"
#include "engine/ui/group.h"
#include "presentation/sound/sound_manager.h"
#include "ui/kit/view.h"

using engine::Routine;

void Entrance::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    animationDuration = values.Real("seconds", animationDuration);
    startDelay = values.Real("delay", startDelay);
    useTransparency = values.Bool("fades", useTransparency);
    if (values.Has("ease"))
        easeType = static_cast<EaseType>(values.Word("ease", {"none", "in", "out", "in-out"}));
    if (const std::string* name = values.Find("sound"))
    {
        const std::optional<SFX> sound = engine::FromName<SFX>(*name);
        if (!sound)
            values.Element().Refuse("there is no sound named " + *name);
        soundEffect = *sound;
        playSound = true;
    }
}

void Entrance::Created()
{
    // Read before an animation changes the scale, as Scale multiplies by it.
    originalScale = GetRect().Scale();
    SetOpacity(0);
}

float Entrance::ApplyEasing(float t) const
{
    switch (easeType)
    {
    case EaseType::EaseIn:
        return t * t;
    case EaseType::EaseOut:
        return t * (2 - t);
    case EaseType::EaseInOut:
        // The two halves meet at 0.5 and end at 1: 0.25 gives 0.125 and 0.75 gives 0.875.
        return t < 0.5f ? 2 * t * t : (4 - 2 * t) * t - 1;
    default:
        return t;
    }
}

void Entrance::SetOpacity(float alpha)
{
    if (!useTransparency)
        return;
    auto* group = Get<engine::Group>();
    (group ? *group : GetNode().Add<engine::Group>()).SetAlpha(alpha);
}

Routine Entrance::Phase(float duration, std::function<void(float)> show)
{
    // A duration of 0 skips the loop, and with it the division, and goes straight to the end.
    // Frames needn't hit the duration exactly, so the last call sets 1 itself.
    for (float elapsed = 0; elapsed < duration; elapsed += static_cast<float>(engine::Time::FrameSeconds()))
    {
        show(std::clamp(ApplyEasing(elapsed / duration), 0.0f, 1.0f));
        co_await engine::NextFrame();
    }
    show(1);
}

Routine Entrance::FadeCanvasGroup(float startAlpha, float endAlpha, float duration)
{
    return Phase(duration, [=, this](float share) { SetOpacity(std::lerp(startAlpha, endAlpha, share)); });
}

Routine Entrance::Scale(float from, float to)
{
    return Phase(animationDuration,
                 [=, this](float share) { GetRect().SetScale(originalScale * std::lerp(from, to, share)); });
}

Routine Entrance::Begin()
{
    if (startDelay > 0)
        co_await engine::Seconds(startDelay);
    if (playSound && soundEffect != SFX::COUNT)
        SoundManager::Get().PlaySoundEffect(soundEffect);
    // Started but not awaited, so that the fade runs alongside the movement that follows.
    if (useTransparency)
        StartRoutine(FadeCanvasGroup(0, 1, animationDuration));
}

void UIPopupAnimator::Bind(engine::Binder& layout)
{
    Entrance::Bind(layout);
    popUpScaleFactor = layout.Values().Real("factor", popUpScaleFactor);
}

void UIPopupAnimator::Play()
{
    StopRoutines();
    // Nothing shows during the delay; then it starts at full size, goes to the factor and back,
    // which takes animationDuration twice.
    GetRect().SetScale(0.0f);
    StartRoutine([this]() -> Routine {
        co_await Begin();
        co_await Scale(1, popUpScaleFactor);
        co_await Scale(popUpScaleFactor, 1);
    });
}

void UIScaleAnimator::Bind(engine::Binder& layout)
{
    Entrance::Bind(layout);
    scaleFactor = layout.Values().Real("factor", scaleFactor);
}

Routine UIScaleAnimator::ScaleIn()
{
    co_await Begin();
    co_await Scale(scaleFactor, 1);
}

void UIScaleAnimator::Hide()
{
    StopRoutines();
    StartRoutine(ScaleOut());
}

Routine UIScaleAnimator::ScaleOut()
{
    if (useTransparency)
        StartRoutine(FadeCanvasGroup(1, 0, animationDuration));
    co_await Scale(1, scaleFactor);
    // Comes last, since switching off earlier would hide the fade and the scaling.
    GetNode().SetOn(false);
}

void UIScaleAnimator::Disabled()
{
    StopRoutines();
    // The state in which ScaleIn starts, so the element doesn't show at full size first when it is
    // switched on again.
    GetRect().SetScale(originalScale * scaleFactor);
    SetOpacity(0);
}

void UISlideAnimator::Bind(engine::Binder& layout)
{
    Entrance::Bind(layout);
    moveDistanceFactor = layout.Values().Real("factor", moveDistanceFactor);
    slideDirection = static_cast<SlideDirection>(layout.Values().Word("from", {"left", "right", "top", "bottom"}));
}

Routine UISlideAnimator::SlideInAnimation()
{
    using engine::Screen;
    // In the order of the words that Bind reads, with y growing upwards.
    static constexpr glm::vec2 kSides[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};
    // 1920 by 1080 at a screen scale of 2 is 960 by 540, so from the left with a factor of 1 the
    // shift is -960.
    const glm::vec2 screen = glm::vec2(Screen::Width(), Screen::Height()) / Screen::Scale();
    const glm::vec2 away = kSides[static_cast<int>(slideDirection)] * screen * moveDistanceFactor;
    GetRect().SetShift(away);
    co_await engine::EndOfFrame();
    co_await Begin();
    Routine slide = Phase(animationDuration, [this, away](float share) { GetRect().SetShift(away * (1 - share)); });
    co_await std::move(slide);
}
