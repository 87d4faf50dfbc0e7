#pragma once

#include "match/tactics/tactic_settings.h"

/// The user lays down how the club is to play from now on. A manager or coach decides; a director or chairman asks.
namespace ForcedTactics
{
/// He is the user himself, in charge of his club's side.
bool IsPlayerManager(const Staff& staff);
/// His own tactics change with every touch.
void UpdateTacticsForPlayerManager(Staff& staff, const TacticSettings& tactics);
/// An easy-going manager agrees and loses some heart, a firm one can be argued with, and a controlling one refuses.
void Suggest(Staff& staff, const TacticSettings& tactics);
/// He goes back to how he played before.
void Undo(Staff& manager);
/// A firm manager who has been talked round tries them for six matches.
bool AreOnTrial();
/// He leaves his post, or tries others: what he hasn't made his own yet is given up.
void EndTrial(Staff& manager);
}
