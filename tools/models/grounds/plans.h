#pragma once

#include "presentation/stadium/ground_scene.h"

#include <array>

namespace grounds
{
enum class Roof {
    None,
    Shed,       // tin, on posts
    Cantilever, // hung from masts
    Canopy,     // white vaults, one to a bay
};

struct Stand
{
    int bays = 0;              // around the middle of its side; a touchline has 12 and an end 8
    std::array<int, 3> rows{}; // of each tier
    Roof roof = Roof::None;
    bool seated = true;

    bool operator==(const Stand&) const = default;
};

enum class Lights { Poles, Pylons, OnRoofs };

struct Plan
{
    Stand main, opposite, north, south; // at +x, -x, +z and -z
    Stand farCorners, nearCorners;      // beside the opposite stand, and beside the main stand
    Lights lights;

    bool IsBowl() const { return main == nearCorners && main == north; }
};

const Plan& PlanOf(GroundScene scene);
}
