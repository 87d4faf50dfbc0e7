#pragma once

#include "engine/core/random.h"
#include "ui/small/night_match.h"

#include <optional>

/// The ground behind a screen: by daylight at the weekend, under floodlights and camera flashes during the week.
class RUDBackground : public NightMatch
{
public:
    void RefreshBackground();
    void OnDateChanged();
    void Draw(engine::Painter& painter) const override;

protected:
    void Created() override;
    void FirstRun() override;
    void Step() override;

private:
    bool nightTime = true;
    float timeToNextFlash = 0;
    engine::Color sky;
    std::optional<glm::vec2> cameraFlash; // as shares of the stands
    engine::RandomStream _chance;         // its own: how long the user looks at it must not change his career
    engine::Subscription _dateChanged;
};
