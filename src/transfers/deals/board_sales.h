#pragma once

class Player;

/// Whether the user's club is so deep in debt that its board takes such an offer, whatever he says.
bool WouldBoardSell(const Player& player, int offer);
