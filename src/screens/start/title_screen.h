#pragma once

#include "engine/ui/layout/binder.h"

/// The first thing that a player sees: the game's name on a match night, and the way in.
class TitleScreen : public engine::Component, public engine::Bound
{
public:
    void Bind(engine::Binder& layout) override;
};
