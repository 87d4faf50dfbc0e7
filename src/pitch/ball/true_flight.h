#pragma once
// The tables are coarse, and a goal that sails over the bar would contradict the score. So each ball that matters is
// flown once in advance, and put right if it would do what the record forbids. No chance is drawn for it.

#include "pitch/ball/ball_phys.h"

namespace HVQEngine::TrueFlight
{
/// A shot that has just been struck at a point on a goal line: on target or off it, as the current touch says.
void KeepToRecord(BallPhys& ball, Vector3 aim);
/// The ball crosses the goal line of `aim` outside the frame: over the bar when `aim` is above it, else wide.
void KeepOut(BallPhys& ball, Vector3 aim);
/// A touch is taken softly enough for the ball to stop short of the lines.
void KeepInPlay(BallPhys& ball);
}
