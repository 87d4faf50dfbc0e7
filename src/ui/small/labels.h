#pragma once

#include "engine/scene/node.h"

// Each of these sits on a text: <text class="AppverDisplay"/>.

/// The version of the game.
class AppverDisplay : public engine::Component
{
protected:
    void FirstRun() override;
};

/// A piece of advice, drawn by lot.
class Hints : public engine::Component
{
protected:
    void FirstRun() override;
};
