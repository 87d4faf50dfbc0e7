#pragma once
// Where things lie on the one texture of a body. The maker of the models and the artist of the texture both read this.

#include <glm/vec2.hpp>

namespace cloth
{
/// The texture is this many units wide and high. A shirt lies in the first 100, as it does in drawings/kits.svg.
constexpr float kSize = 128;

constexpr glm::vec2 kPlain{124, 124};
constexpr glm::vec2 kArmTattoo{102, 2}, kArmTattooSize{24, 64};
constexpr glm::vec2 kNeckTattoo{102, 72}, kNeckTattooSize{24, 24};
/// The ten digits stand in a row, each on the shirt's first colour.
constexpr glm::vec2 kDigits{0, 102}, kDigitSize{12, 24};
}
