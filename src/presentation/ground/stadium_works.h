#pragma once

#include "presentation/ground/skyline.h"

/// Scaffolding, hoardings and a crane for each of a stadium's four sides, fitted to the back of whatever stands there.
/// The sides are the children, in the order in which seating is added.
std::unique_ptr<space::Object> MakeStadiumWorks(space::Object& fittings, const Skyline& stands, glm::vec3 reach);
