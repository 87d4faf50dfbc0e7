#include "ui/touch_input.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(TouchInput, AMouseStandsInForAFinger)
{
    Input::Clear();
    EXPECT_EQ(TouchInput::GetTouchPosition(), glm::vec2(0, 0));
    EXPECT_EQ(TouchInput::GetTouchPhase(), TouchPhase::None);

    Input::ReportMouse({5, 5});
    Input::ReportMouseButton(MouseButton::Left, true);
    EXPECT_EQ(TouchInput::GetNumTouches(), 1);
    EXPECT_EQ(TouchInput::GetTouchPhase(), TouchPhase::None) << "held, but still";
    Input::BeginFrame();
    Input::ReportMouse({8, 5});
    EXPECT_EQ(TouchInput::GetTouchPhase(), TouchPhase::Moved);
    EXPECT_EQ(TouchInput::GetTouchDelta(), glm::vec2(3, 0));

    Input::ReportTouch(7, TouchPhase::Began, {100, 100});
    Input::ReportTouch(9, TouchPhase::Began, {200, 100});
    Input::BeginFrame();
    Input::ReportTouch(9, TouchPhase::Ended, {210, 100});
    EXPECT_EQ(TouchInput::GetNumTouches(), 2) << "one that ends in this frame still counts";
    EXPECT_EQ(TouchInput::GetTouchPhase(), TouchPhase::Stationary);
    EXPECT_EQ(TouchInput::GetTouchPhase(1), TouchPhase::Ended);
    EXPECT_EQ(TouchInput::GetTouchDelta(1), glm::vec2(10, 0));
    EXPECT_EQ(TouchInput::GetTouchPosition(3), glm::vec2(8, 5)) << "no such finger: the mouse";
    Input::BeginFrame();
    EXPECT_EQ(TouchInput::GetNumTouches(), 1);
    Input::Clear();
}
