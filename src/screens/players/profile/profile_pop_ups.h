#pragma once

#include "ui/panels/base_panel.h"

class Player;

/// This season beside the last and his whole career.
class PlayerStatsDisplay : public BasePanel
{
public:
    void ShowPlayer(const Player& player);
};

/// The courses that one of the user's players could go on, each with its price.
class PlayerRetraining_Popup : public BasePanel
{
public:
    void ShowPlayer(Player& player);
};

class ShirtNumberPicker : public BasePanel
{
public:
    void ShowPlayer(Player& player);
};
