#pragma once

#include "ui/kit/view.h"

class Player;

/// A row of `<squad-table>`: a player, and the group of his facts that the table has been asked for.
namespace PlayerInfoEntry
{
enum class ToggleState { stats = 0, contract = 1, actions = 2, attributes = 3, personality = 4, condition = 5 };

/// Less is known of the condition of another club's players.
void UpdateToggleState(View table, ToggleState state, bool isOurClub);
/// A row opens the profile, which steps through these players. `changed` follows whatever a row's buttons have done.
void SetPlayers(View table, const std::vector<Player*>& players, std::function<void()> changed);

/// His goals with those in the league in brackets; a goalkeeper's clean sheets. The parts are "goals" and "keeper".
void ShowGoals(View row, const Player& player);
}
