#pragma once

#include "match/tactics/tactic_worth.h"

class Club;
enum class DiarySession;

/// Where the user's side loses points just now, in points a match. What each thing is worth was measured:
/// docs/matches.md.
namespace LostPoints
{
float ThroughDrills();
float ThroughFitness(const Club& club);
float ThroughSharpness(const Club& club);
float ThroughMorale(const Club& club);
float ThroughInjuries(const Club& club);
float ThroughSquad(Club& club);
/// Only who picks the side himself has a choice, and he isn't advised to give up the style that his board asks for.
BetterTactic ThroughTactics(const Club& club);
/// By keeping to that style.
BetterTactic ThroughBoardsStyle(const Club& club);

/// Of the drills that a match asks for.
DiarySession WeakestDrill();
}
