#include "ui/panels/transition.h"

#include "engine/scene/stage.h"
#include "engine/ui/group.h"

#include <limits>

Transition Transition::Translate(glm::vec2 from, glm::vec2 to, float seconds)
{
    return {.m_type = TransitionType::Translate, .m_startVec2 = from, .m_endVec2 = to, .m_time = seconds};
}

Transition Transition::Scale(float from, float to, float seconds)
{
    return {.m_type = TransitionType::Scale, .m_startVec2 = {from, from}, .m_endVec2 = {to, to}, .m_time = seconds};
}

Transition Transition::Fade(float from, float to, float seconds)
{
    return {.m_type = TransitionType::Fade, .m_startValue = from, .m_endValue = to, .m_time = seconds};
}

bool Transition::UpdateTransition(engine::Rect* transform, engine::Group* canvasGroup, float time) const
{
    const float elapsed = time - m_delay;
    if (elapsed < 0)
        return false;
    const bool finished = m_time <= 0 || (m_type == TransitionType::Translate ? elapsed >= m_time : elapsed > m_time);
    const auto between = [&](auto start, auto end) {
        return finished ? end : start + (end - start) * engine::Tweener::Ease(m_easing, elapsed / m_time);
    };
    if (m_type == TransitionType::Translate && transform)
        transform->SetShift(between(m_startVec2, m_endVec2));
    else if (m_type == TransitionType::Scale && transform)
        transform->SetScale(glm::vec3(between(m_startVec2, m_endVec2), 1));
    else if (m_type == TransitionType::Fade && canvasGroup)
        canvasGroup->SetAlpha(between(m_startValue, m_endValue));
    return finished;
}

engine::Group* TransitionManager::GetCanvasGroup() const { return Get<engine::Group>(); }

void TransitionManager::PlayTransition(TransitionPlacement placement, std::function<void()> TransitionComplete)
{
    const std::vector<Transition>& steps = m_transitions.at(static_cast<int>(placement)).transitions;
    if (steps.empty())
    {
        if (TransitionComplete)
            TransitionComplete();
        engine::Log::Warning("No Transition exists on panel: {} for placement: ", GetNode().Name());
        return;
    }
    m_activeTransitions = steps;
    m_bIsTransitioning = true;
    m_activeTime = 0;
    TransitionCompleteEvent = std::move(TransitionComplete);
    for (const Transition& step : steps) // this frame may be drawn before the next step comes
        step.UpdateTransition(Get<engine::Rect>(), GetCanvasGroup(), 0);
}

void TransitionManager::ForceEndTransitions() { PlayUpTo(std::numeric_limits<float>::max()); }

void TransitionManager::Step()
{
    if (!m_bIsTransitioning)
        return;
    using engine::Time;
    m_activeTime += static_cast<float>(m_unscaledTime ? Time::UnscaledFrameSeconds() : Time::FrameSeconds());
    PlayUpTo(m_activeTime);
}

void TransitionManager::PlayUpTo(float time)
{
    std::erase_if(m_activeTransitions, [&](const Transition& step) {
        return step.UpdateTransition(Get<engine::Rect>(), GetCanvasGroup(), time);
    });
    if (!m_activeTransitions.empty())
        return;
    m_bIsTransitioning = false;
    if (const auto complete = std::exchange(TransitionCompleteEvent, nullptr)) // it may begin the next transition
        complete();
}
