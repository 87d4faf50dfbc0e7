#pragma once

#include "engine/core/date.h"
#include "ui/panels/base_panel.h"

/// The strip of days that is up while they pass. It starts the day loop, which waits after each day until the strip has
/// slid on to it; a touch asks the loop to stop, and when it has, the strip leaves.
class CalendarDisplay : public BasePanel
{
public:
    using BasePanel::BringIn;
    /// From the start of its way in to the end of its way out. Nobody speaks to the user meanwhile.
    static inline bool _isActive = false;
    float _dayLength = 0.25f; // seconds

    void BringIn(bool calledByManager) override;
    void BringInCompleteEvent() override;
    void DismissCompleteEvent() override;

protected:
    void Destroyed() override { _isActive = false; }
    void ActivePanelUpdate() override;

private:
    void Slide(float seconds);
    void ShowDays();
    void PlaceCards();
    engine::Routine Exit();

    engine::Date _displayDate;           // on the large card, when no slide is running
    std::optional<float> _tweenProgress; // 0 to 1 while the next day's card takes its place
    std::vector<engine::Ref<engine::Node>> _entries;
    bool _isRunning = false; // between the start of the day loop and the exit
};
