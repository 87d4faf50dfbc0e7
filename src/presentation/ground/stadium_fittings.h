#pragma once

#include "presentation/ground/skyline.h"

/// Scaffolding, hoardings and a crane for each of a stadium's four sides, fitted to the back of whatever stands there.
/// The sides are its children.
std::unique_ptr<space::Object> MakeStadiumWorks(space::Object& fittings, const Skyline& stands, glm::vec3 reach);
/// What the stands keep of the sun from the land around them.
std::unique_ptr<space::Object> MakeStadiumShadow(const Skyline& stands, glm::vec3 reach);
/// Which of them the next seating after this one builds on. Both count from 0.
std::size_t SideThatGrows(int stadium, std::size_t seating);
