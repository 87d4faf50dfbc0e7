#pragma once
// What the maker of heads and the game agree on, in the units of the portraits' drawings.

#include "engine/ui/painting/draw_list.h"

namespace head_measures
{
/// The front half of a head is painted with this stretch of the portrait.
inline constexpr engine::Bounds kFaceView{{28, 18}, {72, 76}};
/// The back half is painted in profile, looking to the left: 50 lies between the ears.
inline constexpr engine::Bounds kProfileView{{38, 18}, {76, 76}};
inline constexpr float kMetresAUnit = 0.0056f;
}
