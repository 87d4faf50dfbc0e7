#pragma once

#include "match/tactics/tactic_settings.h"

class Sketch;

/// Tactics as a coach would chalk them on a pitch.
namespace TacticSketch
{
void Goalkeeper(const Sketch& sketch);
void Dots(const Sketch& sketch, FormationID formation, bool isDefensive);
/// Where the side stands with the ball, and without it.
void InPossession(const Sketch& sketch, const TacticSettings& tactics);
void OutOfPossession(const Sketch& sketch, const TacticSettings& tactics);
/// The channels that it looks for, and how a move goes from the goalkeeper to the shot.
void Attack(const Sketch& sketch, const TacticSettings& tactics);
}
