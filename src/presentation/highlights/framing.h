#pragma once

#include "engine/space/shot.h"

/// Where a camera stands, what is in the middle of its picture, and how many degrees that is high.
struct Lens
{
    glm::vec3 position{}, lookAt{};
    float fFoV = 0;
    glm::vec3 up = space::kUp; // another for a camera that may look straight down

    space::Camera AsCamera() const;
};

/// The cameraman. A camera's rule is written for a wide screen at arm's length; he turns and zooms it so that it also
/// suits a telephone, upright or sideways. He has no memory, so the window may change its shape in any frame.
namespace Framing
{
struct Subject
{
    glm::vec3 ball;                       // always in the picture, with the grass below it and whoever stands there
    glm::vec3 followed;                   // the same with its jolts smoothed out
    std::optional<glm::vec3> destination; // in the picture as well, unless the players would get too small
    float manShare;                       // of the picture's height, for a man at the ball
    float pull = 0.25f;                   // towards the middle of the picture; 1 puts it there
    float overview = 0;                   // from 0 to 1: smaller players, and a destination that is further away
};

/// `aspect` is the picture's width over its height.
Lens Action(Lens wanted, float aspect, const Subject& subject);
/// Of somebody who may throw out his arms.
Lens Portrait(Lens wanted, float aspect);
/// A strip shows a slice of the usual picture, and doesn't bend it.
Lens Scenery(Lens wanted, float aspect);
}
