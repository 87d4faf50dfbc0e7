#pragma once

#include "tools/pitch/figure/movement.h"

#include <cstdint>
#include <string>

namespace figure
{
/// A binary glTF 2.0 file: the skeleton, and one animation of it, sampled sixty times a second.
/// glTF is right-handed, so x is negated on the way out: a point (x, y, z) is stored as (-x, y, z), and a rotation
/// (x, y, z, w) as (x, -y, -z, w). Any viewer then shows the left foot on the left; the game mirrors it back.
std::vector<std::uint8_t> ClipFile(const Motion& motion, const std::string& name);
}
