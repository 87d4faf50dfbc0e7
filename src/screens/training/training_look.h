#pragma once

#include "calendar/diary/diary_manager.h"
#include "engine/core/date.h"
#include "squad/player_pick.h"
#include "ui/kit/view.h"

enum class StaffType;

/// What the training screens show alike.
namespace TrainingLook
{
/// "+1.5", "-2", "0".
std::string Signed(float change);
const char* TacticalTerm(float tactical);
/// A change of morale as a value for a `<morale>` face. A whole day needs twice as much for the same face.
float MoodOf(float moraleChange, bool ofWholeDay);
/// How much of a drill the squad has learnt, 0 to 100.
float LearntOf(DiarySession drill);

/// How many of those who train come from the academy, after the name of the day.
std::string WithBoys(const std::string& day, const std::vector<Player*>& pupils);

void ShowSign(View sign, DiarySession session);
void ShowEffects(View effects, const SessionEffect& effect, bool ofWholeDay = false);
/// A `<session-slot>`, whose parts "choose" and "pick" are its targets. `eligible` take part when nobody is picked.
void ShowSlot(View row, const TrainingSlot& slot, int eligible, bool mayChange);
/// A `<training-day>`, of which the first `openSlots` can be changed.
void ShowDay(View card, engine::Date date, const DiaryEntry& entry, int openSlots,
             const std::function<void(View row, int slot)>& bindSlot = {});
/// A `<training-players>`. `changed` follows each tap on a row, and has to show the pick again.
void ShowPick(View table, PlayerPick& pick, const std::function<void()>& changed);
/// A `<training-host>`; the user himself stands in for an empty post.
void ShowHost(View host, StaffType post);
}
