/*
 * Checks that a touch reported as ended stays listed, with its last movement, until the next frame
 * begins.
 */
#include "engine/ui/input.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Input, ATouchThatEndsInThisFrameStillCounts)
{
    Input::Clear();
    Input::ReportTouch(7, TouchPhase::Began, {100, 100});
    Input::ReportTouch(9, TouchPhase::Began, {200, 100});
    // Turns touch 7 from Began to Stationary; touch 9 moves on from x 200, hence 10.
    Input::BeginFrame();
    Input::ReportTouch(9, TouchPhase::Ended, {210, 100});
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Stationary);
    EXPECT_EQ(Input::Touches()[1].phase, TouchPhase::Ended);
    EXPECT_EQ(Input::Touches()[1].movement, glm::vec2(10, 0));
    Input::BeginFrame();
    EXPECT_EQ(Input::Touches().size(), 1u);
    Input::Clear();
}
