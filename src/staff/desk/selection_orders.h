#pragma once

enum class SelectionPreference;

/// How the user wants his manager to pick the side: `OverrideSelectionPref`, None when he leaves it to him.
namespace SelectionOrders
{
/// Until the user says otherwise, or the season ends.
void Give(SelectionPreference order);
/// For the next match only.
void GiveForOneMatch(SelectionPreference order);
void EndWithMatch();
}
