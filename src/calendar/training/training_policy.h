#pragma once

/// What the user asks of his head coach about training.
namespace TrainingPolicy
{
/// 0 very intense, 1 balanced, 2 relaxed. Who doesn't run the team has to persuade the coach first.
void OnToggleIntensity(int newIntensity);
/// On a day off the coach asks first whether the players are really to be called in.
void OnTakeTraining();
}
