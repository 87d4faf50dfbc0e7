#pragma once

#include "engine/ui/layout/binder.h"

/// Gives a layout of the hub an action for every place of the game: `on-click="Squad"`.
void BindWays(engine::Binder& layout);
