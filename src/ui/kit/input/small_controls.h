#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/layout/binder.h"
#include "engine/ui/text.h"

/// Doesn't hear of the groups above it while its panel isn't drawn.
class RUDButton : public engine::Button
{
public:
    void AttachParentCanvas() { parentCanvas = GetNode().GetAbove<engine::Canvas>(); }
    void GroupChanged() override { OnCanvasGroupChanged(); }
    void OnCanvasGroupChanged();

private:
    engine::Ref<engine::Canvas> parentCanvas;
};

/// Usable whatever the groups above it say.
class RUDSlider : public engine::Slider
{
public:
    void GroupChanged() override {}
};

/// Usable whatever the groups above it say.
class RUDToggle : public engine::Toggle
{
public:
    void GroupChanged() override {}
};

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

/// A text that passes the words for which it has no room on to another, which `overflow="ID"` names.
class TextOverflow : public engine::Text, public engine::Bound
{
public:
    engine::Ref<engine::Text> overflowBox;
    int stringSplit = 0;

    void Bind(engine::Binder& layout) override { _overflowId = layout.Values().Text("overflow"); }

protected:
    void FirstRun() override;
    void Step() override;

private:
    std::string _overflowId;
    std::string _whole, _kept; // so that a larger box takes its words back
    glm::vec2 _lastSize{0, 0};
};

/// Moves its element into the narrower of the two that `usual="ID"` and `widest="ID"` name.
class WidthConstraint : public engine::Component, public engine::Bound
{
public:
    engine::Ref<engine::Rect> defaultWidth, maxWidth;

    void UpdateConstraints();
    void Bind(engine::Binder& layout) override;

protected:
    void FirstRun() override;

private:
    std::string _defaultId, _maxId;
};
