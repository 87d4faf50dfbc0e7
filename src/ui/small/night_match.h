#pragma once

#include "engine/ui/element.h"

/// A ground under floodlights on a match night, drawn to fill whatever shape the element has: more sky on a tall
/// screen, more stand on a wide one.
class NightMatch : public engine::Element
{
public:
    void Draw(engine::Painter& painter) const override { DrawGround(painter, true); }

protected:
    /// Gives where the crowd sits.
    engine::Bounds DrawGround(engine::Painter& painter, bool isLit) const;
};
