#pragma once
// The shapes under the clothes. Metres; x is to his right, y up and z ahead of him.

#include "tools/models/bodies/cage.h"

namespace bodies
{
struct Physique
{
    Gender gender;
    bool isNear;

    bool IsWoman() const { return gender == Gender::Woman; }
};

/// How closely a shape follows the limb.
enum class Fit { Bare, Slim, Loose, Baggy };

constexpr float kWrist = 0.55f; // down the arm

/// From below the hips into the head, with both arms to the wrists.
Surface UpperBody(Physique physique, Fit sleeves);
/// From the waist to the ankles.
Surface LowerBody(Physique physique, Fit legs);
Surface Skirt(Physique physique);
Surface Feet(Physique physique);
Surface Hands(Physique physique);
/// What lies around the neck: a hood or a scarf, of these thicknesses at the throat and at the nape.
Surface NeckRoll(Physique physique, float atThroat, float atNape, float sag);
}
