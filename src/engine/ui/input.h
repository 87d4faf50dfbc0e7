#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <string>

namespace engine
{
enum class TouchPhase { None, Began, Moved, Ended, Cancelled, Stationary };

struct Touch
{
    std::int64_t finger = 0;
    glm::vec2 position{0, 0};
    glm::vec2 movement{0, 0}; // since the last frame
    TouchPhase phase = TouchPhase::None;
};

enum class MouseButton { Left, Right };

// The device's back key arrives as Escape. Letters, digits and signs follow the characters they print.
enum class Key : std::uint8_t {
    None,
    Escape,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Shift,
    Control, // or the key that a system uses instead for copying
    Space = ' ',
    Digit0 = '0',
    Digit9 = '9',
    A = 'A',
    Z = 'Z',
    Count = 128
};

/// Touches, mouse and keys as they stand in this frame. Positions are pixels from the lower left corner of the screen.
class Input
{
public:
    /// A touch that ends in this frame still counts.
    static std::span<const Touch> Touches();

    static bool HasMouse();
    /// False once it has left the window, until it is heard of again. A press that it began goes on.
    static bool IsMouseInside();
    static glm::vec2 MousePosition();
    /// Where it was pressed or let go in this frame, else where the mouse is.
    static glm::vec2 PositionOf(MouseButton button);
    static bool IsHeld(MouseButton button);
    /// Lines turned in this frame, positive away from the user.
    static float Wheel();

    /// The key went down in this frame.
    static bool WasPressed(Key key);
    static bool IsHeld(Key key);
    /// Whoever acts on a press takes it away: nobody else sees it in this frame.
    static void Consume(Key key);
    /// Every press of this frame in order, repeats of a held key included: what an input field edits with.
    static std::span<const Key> Presses();
    static const std::string& TypedText();
    /// What an input method is still putting together; its next step replaces it.
    static const std::string& Composition();

    /// An input field waits for typing: a phone shows its keyboard.
    static void SetTyping(bool typing);
    static bool IsTyping();
    /// The field keeps what is being composed as its own text, and the input method has to begin anew.
    static void KeepComposition();
    /// True once after that.
    static bool TakeNewBeginning();

    // What the window, or a test, reports: BeginFrame first, then whatever happened since the last frame. A press that
    // begins and ends between two frames is seen to begin in one frame and to end in the next.
    static void BeginFrame();
    static void ReportTouch(std::int64_t finger, TouchPhase phase, glm::vec2 position);
    static void ReportMouse(glm::vec2 position);
    static void ReportMouseLeavesWindow();
    static void ReportMouseButton(MouseButton button, bool down);
    static void ReportWheel(float lines);
    static void ReportKey(Key key, bool down);
    static void ReportText(std::string_view text);
    static void ReportComposition(std::string_view text);
    /// Forgets everything, the mouse included.
    static void Clear();
};
}
