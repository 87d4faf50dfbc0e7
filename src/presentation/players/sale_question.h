#pragma once

#include <functional>

class Player;

/// Nobody sells a player with a press that was meant for something else.
void AskBeforeSale(const Player& player, std::function<void()> sell);
