#pragma once

#include "engine/ui/layout/binder.h"
#include "engine/ui/painting/painter.h"

/// `<segments count="5"/>`: a level, and the level that an upgrade would reach.
class SegmentedProgressBar : public engine::Component, public engine::Bound
{
public:
    /// Both are counted from the first segment. More than there are is logged and changes nothing.
    void SetProgress(int active, int potential);
    void SetSegmentCount(int count);

    void Bind(engine::Binder& layout) override;

private:
    int _segments = 0, _activeCount = 0, _potentialCount = 0;
    engine::Paint _activeColor = engine::Color{0, 1, 0, 1};
    engine::Paint _potentialColor = engine::Color{1, 0.92156863f, 0.015686275f, 1};
    engine::Paint _inactiveColor = engine::Color{0.5f, 0.5f, 0.5f, 1};
};
