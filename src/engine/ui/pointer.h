#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"

#include <glm/vec2.hpp>

namespace engine
{
/// A finger or the mouse at work. Positions are pixels on the screen.
struct PointerEvent
{
    glm::vec2 position{0, 0};
    glm::vec2 movement{0, 0}; // since the last frame
    glm::vec2 pressedAt{0, 0};
    bool isRightButton = false;
    bool isMouse = false;
    bool isCancelled = false; // the press ends without the user's doing
};

// Components take part by deriving from one of these. An event goes to the nearest one at or above the element that is
// seen at that point.

class TakesPress
{
public:
    virtual void PointerPressed(const PointerEvent&) {}
    /// Also when the finger has left the element, or the press became a drag of something else.
    virtual void PointerReleased(const PointerEvent&) {}
    /// Pressed and released on this element.
    virtual void PointerClicked(const PointerEvent&) {}

protected:
    ~TakesPress() = default;
};

/// A drag goes to the element it began on until it ends, wherever that element or the pointer has moved meanwhile.
class TakesDrag
{
public:
    /// A finger touches the element or something on it. True when that has stopped a movement: then the touch does
    /// nothing else.
    virtual bool HoldStill() { return false; }
    /// True takes a press as a drag from its very beginning, whatever lies under it: the mouse on a scroll bar.
    virtual bool Grabs(const PointerEvent&) { return false; }
    /// False passes the drag on to the next one above, by the way the pointer set off.
    virtual bool WantsDrag(glm::vec2 /*direction*/) const { return true; }
    virtual void DragStarted(const PointerEvent&) {}
    virtual void DragMoved(const PointerEvent&) {}
    virtual void DragEnded(const PointerEvent&) {}

protected:
    ~TakesDrag() = default;
};

class TakesHover
{
public:
    virtual void PointerEntered() {}
    virtual void PointerLeft() {}

protected:
    ~TakesHover() = default;
};

class TakesWheel
{
public:
    /// False passes the turn on to the next one above.
    virtual bool WantsWheel(float /*lines*/) const { return true; }
    virtual void WheelTurned(float lines) = 0;

protected:
    ~TakesWheel() = default;
};

/// Brings touches and mouse to the elements on the screen.
class Pointer
{
public:
    /// The frame loop calls it once a frame, before the steps.
    static void Deliver();
    /// Raised when pointers and the focus have had their turn: who takes a key now takes it before any step.
    static inline Event<> Delivered;
    /// Off, elements hear nothing, while Input can still be asked.
    static void SetOn(bool on);
    static bool IsOn();

    /// For a control that has just got another meaning: a second click that was meant for the old one does nothing.
    static void IgnoreSecondClick();
    /// The same for a choice that has come to where the last click was. It takes longer to see what it is about.
    static void IgnoreHastyClick(double seconds = 1);
    /// For what has come by itself, such as a screen: as a hasty click if what lies there now can't be taken back, and
    /// else only as a second one.
    static void IgnoreClickFromBefore(double seconds = 1);
    /// A press here, now, would only be the second half of a double click on something that has gone.
    static bool IsSecondClick(glm::vec2 position);

    /// What is drawn at this point and stops pointers, topmost first.
    static std::vector<Node*> NodesAt(glm::vec2 position);
    /// Forgets presses and drags under way.
    static void Clear();
};
}
