#pragma once

#include "squad/overview/squad_summary.h"
#include "ui/kit/view.h"

/// The cards that sum a squad up, beside its list and on its overview.
namespace SquadFigures
{
void ShowBrief(View stats, const SquadSummary& summary);
void ShowStrength(View card, Club& club, const SquadSummary& summary);
void ShowAvailability(View card, const SquadSummary& summary);
void ShowCondition(View card, const SquadSummary& summary);
void ShowMoney(View card, const SquadSummary& summary);
/// Hidden unless the under-23s are looked at.
void ShowUnder23Manager(View card, const Club& club, SquadList part);
}
