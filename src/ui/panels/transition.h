#pragma once

#include "engine/scene/node.h"
#include "engine/ui/tweener.h"

#include <array>
#include <glm/vec2.hpp>

namespace engine
{
class Group;
class Rect;
}

enum class TransitionPlacement { BringIn = 0, Dismiss = 1, Count = 2 };

/// One step of a panel's way in or out.
struct Transition
{
    enum class TransitionType { Translate = 0, Scale = 1, Fade = 2 };

    engine::Tweener::Type m_easing = engine::Tweener::Type::Cubic_EaseOut;
    TransitionType m_type = TransitionType::Fade;
    glm::vec2 m_startVec2{0, 0}, m_endVec2{0, 0}; // a scale, or units away from the place that the layout gives
    float m_startValue = 0, m_endValue = 1;
    float m_time = 0, m_delay = 0;

    static Transition Translate(glm::vec2 from, glm::vec2 to, float seconds);
    static Transition Scale(float from, float to, float seconds);
    static Transition Fade(float from, float to, float seconds);

    /// Shows the step as it stands `time` after the transition began. True when it has finished.
    bool UpdateTransition(engine::Rect* transform, engine::Group* canvasGroup, float time) const;
};

/// Plays the transitions of the panel or backdrop that it sits on.
class TransitionManager : public engine::Component
{
public:
    struct TransitionCollection
    {
        std::vector<Transition> transitions;
    };

    bool m_unscaledTime = true; // a match in fast motion doesn't hurry its pop-ups
    std::array<TransitionCollection, static_cast<int>(TransitionPlacement::Count)> m_transitions;

    /// Takes the place of what is playing, whose completion is then never called.
    void PlayTransition(TransitionPlacement placement, std::function<void()> TransitionComplete);
    /// Lands on the end values and completes at once.
    void ForceEndTransitions();
    bool IsTransitioning() const { return m_bIsTransitioning; }
    engine::Group* GetCanvasGroup() const;

protected:
    void Step() override;

private:
    void PlayUpTo(float time);

    std::vector<Transition> m_activeTransitions;
    bool m_bIsTransitioning = false;
    float m_activeTime = 0;
    std::function<void()> TransitionCompleteEvent;
};
