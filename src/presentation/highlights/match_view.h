#pragma once

#include "engine/ui/element.h"
#include "engine/ui/painting/painter.h"

/// `<match-view/>`: today's ground, and whatever the presenter shows in it. It runs while its screen is in front, and
/// is empty where there is no ground.
class MatchView : public engine::Element
{
public:
    void Draw(engine::Painter& painter) const override;

protected:
    void Step() override;
};

/// `<match-backdrop/>`: the same behind words. It fades in under a veil, and low graphics do without it.
class MatchBackdrop : public MatchView
{
public:
    bool Shows() const override;
    void Prepare(engine::Painter& painter) const override { painter.Fade(_presence, false); }
    void Draw(engine::Painter& painter) const override;

protected:
    void Step() override;

private:
    float _presence = 0;
};
