#pragma once

#include "transfers/profile/deed.h"

struct Sentence;

/// What the user can buy for one of his own players: a duty, or a lift. Each deed is followed by its purchase.
namespace PlayerBoosts
{
/// A manager or coach names both with his side; a director pays to go over the manager's head.
Deed Captaincy(Player& player);
void OnMakeCaptain(Player& player);
/// What it does for the dressing room, and who won't like it.
Sentence CaptaincyHint();
Deed Penalties(Player& player);
void OnMakePenaltyTaker(Player& player);

Deed Fitness(Player& player);
void OnBoostFitness(Player& player);
Deed Sharpness(Player& player);
void OnBoostSharpness(Player& player);
Deed Morale(Player& player);
void OnImproveMorale(Player& player);
/// Behaviour and personality end up no higher, whatever they were.
constexpr int kBestAfterPsychology = 90;
/// Once a season.
Deed Psychology(Player& player);
void OnImproveBehaviour(Player& player);
const char* PsychologyHint(const Player& player);
/// Once in a career, for a youngster with a good way still to go.
Deed Growth(Player& player);
void OnBoostGrowth(Player& player);
const char* GrowthHint(const Player& player);

/// Numbers are given out from June until the summer window closes.
Deed ShirtNumber(Player& player);
}
