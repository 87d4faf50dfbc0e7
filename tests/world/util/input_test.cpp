#include "engine/ui/input.h"
#include "world/util/utils.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(UtilsInput, AMouseStandsInForAFinger)
{
    Input::Clear();
    EXPECT_EQ(Utils::GetTouchPosition(), glm::vec2(0, 0));
    EXPECT_EQ(Utils::GetTouchPhase(), TouchPhase::None);

    Input::ReportMouse({5, 5});
    Input::ReportMouseButton(MouseButton::Left, true);
    EXPECT_EQ(Utils::GetNumTouches(), 1);
    EXPECT_EQ(Utils::GetTouchPhase(), TouchPhase::None) << "held, but still";
    Input::BeginFrame();
    Input::ReportMouse({8, 5});
    EXPECT_EQ(Utils::GetTouchPhase(), TouchPhase::Moved);
    EXPECT_EQ(Utils::GetTouchDelta(), glm::vec2(3, 0));

    Input::ReportTouch(7, TouchPhase::Began, {100, 100});
    Input::ReportTouch(9, TouchPhase::Began, {200, 100});
    Input::BeginFrame();
    Input::ReportTouch(9, TouchPhase::Ended, {210, 100});
    EXPECT_EQ(Utils::GetNumTouches(), 2) << "one that ends in this frame still counts";
    EXPECT_EQ(Utils::GetTouchPhase(), TouchPhase::Stationary);
    EXPECT_EQ(Utils::GetTouchPhase(1), TouchPhase::Ended);
    EXPECT_EQ(Utils::GetTouchDelta(1), glm::vec2(10, 0));
    EXPECT_EQ(Utils::GetTouchPosition(3), glm::vec2(8, 5)) << "no such finger: the mouse";
    Input::BeginFrame();
    EXPECT_EQ(Utils::GetNumTouches(), 1);
    Input::Clear();
}
