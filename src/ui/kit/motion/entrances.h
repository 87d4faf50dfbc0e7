#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/binder.h"
#include "ui/sound_effect.h"

/// An element's way in, played each time it is switched on.
class Entrance : public engine::Element, public engine::Bound
{
public:
    enum class EaseType { Linear = 0, EaseIn = 1, EaseOut = 2, EaseInOut = 3 };

    float animationDuration = 0.3f; // of each phase, and of the fade
    float startDelay = 0;
    bool useTransparency = false;
    EaseType easeType = EaseType::EaseInOut;
    bool playSound = false;
    SFX soundEffect = SFX::COUNT;

    float ApplyEasing(float t) const;
    engine::Routine FadeCanvasGroup(float startAlpha, float endAlpha, float duration);

    void Bind(engine::Binder& layout) override;

protected:
    void Created() override;
    /// Waits, sounds, and starts the fade.
    engine::Routine Begin();
    /// `show` is given the eased share of the way in every frame, and 1 at the end.
    engine::Routine Phase(float duration, std::function<void(float)> show);
    engine::Routine Scale(float from, float to);
    void SetOpacity(float alpha);

    glm::vec3 originalScale{1, 1, 1};
};

/// Shows up and swells once.
class UIPopupAnimator : public Entrance
{
public:
    float popUpScaleFactor = 1.2f;
    void Bind(engine::Binder& layout) override;
    /// Once more.
    void Play();

protected:
    void Enabled() override { Play(); }
};

/// Settles from a larger size, and can zoom away.
class UIScaleAnimator : public Entrance
{
public:
    float scaleFactor = 1.2f;
    /// At its end the element is switched off.
    void Hide();
    void Bind(engine::Binder& layout) override;

protected:
    void Enabled() override { StartRoutine(ScaleIn()); }
    void Disabled() override;

private:
    engine::Routine ScaleIn();
    engine::Routine ScaleOut();
};

/// Comes from beyond an edge of the screen to the place that its layout gives it.
class UISlideAnimator : public Entrance
{
public:
    enum class SlideDirection { Left = 0, Right = 1, Top = 2, Bottom = 3 };
    float moveDistanceFactor = 1.5f; // of the screen's width or height
    SlideDirection slideDirection = SlideDirection::Left;
    void Bind(engine::Binder& layout) override;

protected:
    void Enabled() override { StartRoutine(SlideInAnimation()); }

private:
    engine::Routine SlideInAnimation();
};
