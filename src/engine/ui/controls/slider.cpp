#include "engine/ui/controls/slider.h"

#include "engine/core/numbers.h"
#include "engine/ui/input.h"

#include <algorithm>
#include <cmath>

namespace engine
{
namespace
{
constexpr float kTrackHeight = 6;
constexpr float kKnobSize = 22;
constexpr float kShownWhenDisabled = 0.4f;
}

void Slider::SetRange(float lowest, float highest)
{
    _lowest = lowest;
    _highest = std::max(lowest, highest);
    SetValueQuietly(_value);
}

void Slider::SetWhole(bool whole)
{
    _whole = whole;
    SetValueQuietly(_value);
}

float Slider::SetValue(float value)
{
    Set(value, false);
    return _value;
}

float Slider::SetValueQuietly(float value)
{
    Set(value, true);
    return _value;
}

void Slider::Set(float value, bool quietly)
{
    if (!(value >= _lowest)) // no number is the lowest one too
        value = _lowest;
    value = std::min(_whole ? Rounded(value) : value, _highest);
    if (value == _value)
        return;
    _value = value;
    if (quietly)
        return;
    const Ref<Slider> self = this;
    Changed.Raise(value);
    if (self)
        GetAction().Run(GetNode(), Truncate(Rounded(value)));
}

float Slider::Share() const { return _highest > _lowest ? (_value - _lowest) / (_highest - _lowest) : 0; }

void Slider::SetFrom(const PointerEvent& event)
{
    if (!IsUsable() || event.isRightButton)
        return;
    const Bounds bounds = GetRect().LocalBounds();
    const float way = std::max(bounds.Size().x - kKnobSize, 1.0f);
    const float share = (GetRect().ToLocal(event.position).x - bounds.low.x - kKnobSize / 2) / way;
    SetValue(_lowest + std::clamp(share, 0.0f, 1.0f) * (_highest - _lowest));
}

void Slider::HearKeys()
{
    constexpr float kSteps = 20;
    const float step = _whole ? std::max(Rounded((_highest - _lowest) / kSteps), 1.0f) : (_highest - _lowest) / kSteps;
    for (const auto& [key, value] : {std::pair(Key::Left, _value - step), {Key::Right, _value + step}})
        if (std::ranges::find(Input::Presses(), key) != Input::Presses().end())
        {
            Input::Consume(key);
            SetValue(value);
        }
}

void Slider::PointerClicked(const PointerEvent& event) { SetFrom(event); }
bool Slider::WantsDrag(glm::vec2 direction) const { return std::abs(direction.x) >= std::abs(direction.y); }
void Slider::DragMoved(const PointerEvent& event) { SetFrom(event); }

void Slider::Draw(Painter& painter) const
{
    const float shown = IsUsable() ? 1 : kShownWhenDisabled;
    const Bounds bounds = GetRect().LocalBounds();
    const float middle = (bounds.low.y + bounds.high.y) / 2;
    const float knob = bounds.low.x + kKnobSize / 2 + Share() * (bounds.Size().x - kKnobSize);
    const auto bar = [&](float to, const Paint& paint) {
        const Bounds part{{bounds.low.x, middle - kTrackHeight / 2}, {to, middle + kTrackHeight / 2}};
        const Color color = paint.Get().WithAlpha(paint.Get().a * shown);
        painter.Box(part, {.top = color, .bottom = color, .radius = kTrackHeight / 2});
    };
    bar(bounds.high.x, _track);
    bar(knob, _fill);
    const glm::vec2 half(kKnobSize / 2);
    const Color color = IsUsable() ? _knob.Get() : _track.Get();
    painter.Box({glm::vec2(knob, middle) - half, glm::vec2(knob, middle) + half},
                {.top = color, .bottom = color, .radius = kKnobSize / 2});
}
}
