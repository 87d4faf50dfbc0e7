#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/painting/paint.h"

namespace engine
{
/// A value between two ends, drawn as a track, the part of it that is filled, and a knob.
class Slider : public Control, public TakesDrag
{
public:
    Event<float> Changed;

    void SetRange(float lowest, float highest);
    float Lowest() const { return _lowest; }
    float Highest() const { return _highest; }
    /// Sets and gives back the value, clamped to the range.
    float SetValue(float value);
    float SetValueQuietly(float value);
    float Value() const { return _value; }
    /// Only whole numbers can be chosen.
    void SetWhole(bool whole);
    void SetFillColor(Paint fill) { _fill = fill; }
    void SetTrackColor(Paint track) { _track = track; }
    void SetKnobColor(Paint knob) { _knob = knob; }

    void Draw(Painter& painter) const override;
    void PointerClicked(const PointerEvent& event) override;
    void HearKeys() override;
    bool WantsDrag(glm::vec2 direction) const override;
    void DragMoved(const PointerEvent& event) override;

private:
    void Set(float value, bool quietly);
    void SetFrom(const PointerEvent& event);
    float Share() const;

    float _lowest = 0, _highest = 1, _value = 0;
    bool _whole = false;
    Paint _fill, _track, _knob;
};
}
