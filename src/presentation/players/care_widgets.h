#pragma once

#include "ui/kit/view.h"

class Player;

/// Fills the parts "face", "name", "position" and "rating" that any row of a player has.
void ShowPlayerInRow(View row, const Player& player);

/// His fitness and sharpness, in words as well where there is room: "fitness", "sharpness", and each with "Word".
void ShowFitness(View row, const Player& player);

/// An average mark slides from red over yellow to green.
engine::Color ColourOfAverage(std::optional<double> mark);

/// `<injured-player/>`: what is wrong with him and for how long, and the way to a specialist.
class InjuredPlayerBtn : public engine::Component
{
public:
    void SetPlayer(Player* player, bool offersMedicalCentre = false);
};

/// `<academy-formation/>`: the formation whose positions the academy fills with its next scholars.
class AcademyManager_Panel : public engine::Component
{
public:
    void SetUp();
};
