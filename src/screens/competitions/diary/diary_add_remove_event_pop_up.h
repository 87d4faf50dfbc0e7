#pragma once

#include "calendar/diary/diary_manager.h"
#include "ui/panels/base_panel.h"

class DiaryPanel;
class DiaryPlan;

/// One day of the diary, and what can be done with it: in a plan, or for today at once.
class DiaryAddRemoveEventPopUp : public BasePanel
{
public:
    /// Brings it in.
    void SetupOptions(DiaryPanel& diary, Date day, bool quickAdd, bool withDayOff);
    void GoBack() override;

private:
    struct Offer;
    std::vector<Offer> OffersInPlan(DiaryPlan& plan);
    std::vector<Offer> OffersForToday(bool withDayOff);
    Offer FriendlyOffer(DiaryPlan& plan, const char* deed) const;
    void OnQuickAddEvent(DiaryEvent event);
    void GoHome();

    Date _day;
    bool _quickAdd = false;
};
