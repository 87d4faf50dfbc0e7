#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"

// Each of these sits on a text: <text class="GameDate_Display"/>.

/// Today's date in the game.
class GameDate_Display : public engine::Component
{
public:
    void UpdateDisplay();

protected:
    void Enabled() override;
    void Disabled() override { _dateChanged.Leave(); }

private:
    engine::Subscription _dateChanged;
};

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
