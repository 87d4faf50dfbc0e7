#pragma once
// Pictures to judge the pitch by, as SVG.

#include "tools/pitch/data/repertoire.h"
#include "tools/pitch/study/spectator.h"

namespace study
{
/// Each highlight from above: the tracks of ball and players up to the goal, and the touches numbered. Five to a row.
std::string DrawFromAbove(Spectator& spectator, std::span<const Highlight> highlights);
/// Each highlight as a row of moments around its last touches, seen from beside the ball.
std::string DrawMoments(Spectator& spectator, std::span<const Highlight> highlights);
/// Each skill as a strip of stick figures, the right limbs red and the left blue.
std::string DrawStrips(std::span<const repertoire::Skill> skills);
}
