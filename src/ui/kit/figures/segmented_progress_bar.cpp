#include "ui/kit/figures/segmented_progress_bar.h"

#include "engine/ui/box.h"
#include "ui/kit/view.h"

void SegmentedProgressBar::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    _activeColor = values.Color("reached", _activeColor);
    _potentialColor = values.Color("reachable", _potentialColor);
    _inactiveColor = values.Color("rest", _inactiveColor);
    _activeCount = values.Int("active", 0);
    _potentialCount = values.Int("potential", 0);
    SetSegmentCount(values.Int("count", 5));
}

void SegmentedProgressBar::SetSegmentCount(int count)
{
    _segments = count;
    SetProgress(std::min(_activeCount, count), std::min(_potentialCount, count));
}

void SegmentedProgressBar::SetProgress(int active, int potential)
{
    if (active > _segments || potential > _segments)
        return engine::Log::Error("Segmented Progress bar value out of range");
    _activeCount = active;
    _potentialCount = potential;
    View(*this).Repeat(_segments, [&](View segment, int i) {
        segment.As<engine::Box>().SetColor((i < active      ? _activeColor
                                            : i < potential ? _potentialColor
                                                            : _inactiveColor)
                                               .Get());
    });
}
