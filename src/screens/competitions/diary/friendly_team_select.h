#pragma once

#include "calendar/diary/diary_plan.h"
#include "ui/panels/base_panel.h"

/// The clubs that would play a friendly on one day of a plan, each at home or away, with its fee.
class FriendlyTeamSelect : public BasePanel
{
public:
    /// Brings it in, over the diary that holds the plan.
    void SetGameDate(DiaryPlan& plan, Date day);
};
