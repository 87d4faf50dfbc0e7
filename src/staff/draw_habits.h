#pragma once

#include "engine/core/random.h"
#include "world/records/staff.h"

/// Somebody new to the dugout comes with a formation, tactics and a temper of his own.
inline void DrawHabits(Staff& newcomer)
{
    using engine::Random;
    newcomer._preferredFormation = Random::UpTo(FormationID::Preset_541);
    newcomer._mentality = Random::UpTo(Mentality::Attacking);
    newcomer._tactic = Random::UpTo(DefensiveTactic::HighPressing);
    newcomer._personality = static_cast<std::int8_t>(Random::Between(1, 5));
    newcomer._shootingTactic = Random::UpTo(ShootingTactic::ShootEarly);
    newcomer._final3rdTactic = Random::UpTo(Final3rdTactic::CrossEarly);
    newcomer._exploitTactic = Random::UpTo(ExploitTactic::BothSides);
}
