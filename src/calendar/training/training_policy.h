#pragma once

#include "engine/core/date.h"

enum class TrainingFocus;

/// What the user asks of his head coach about training.
namespace TrainingPolicy
{
/// 0 very intense, 1 balanced, 2 relaxed. Who doesn't run the team has to persuade the coach first.
void OnToggleIntensity(int newIntensity);
/// Who asks for good spirits or fit players doesn't want the time spent on weak drills.
bool IsAboutPlayers(TrainingFocus focus);
/// The Monday of the first week that the coaches plan around the focus he chooses now.
engine::Date FocusCountsFrom();
/// On a day off the coach asks first whether the players are really to be called in.
void OnTakeTraining();
}
