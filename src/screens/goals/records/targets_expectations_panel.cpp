#include "screens/goals/records/targets_expectations_panel.h"

#include "engine/text/terms.h"
#include "finance/board/board_expectations.h"
#include "goals/board/building_target.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static void UpdateTarget(View row, int slot)
{
    std::string title, expectation, current;
    bool complete = false;
    User().targets.GetTargetInfo(slot, title, expectation, current, complete);
    const int coins = User().targets.GetTargetReward(slot);
    row["targetType"].Text(title);
    if (PaceOfTarget(*MyClub(), User().targets, slot) == BuildingPace::InTimeIfSpedUp)
        expectation += "\n" + engine::Terms::Get("TargetNeedsSpeed");
    row["targetExpectation"].Text(expectation);
    const bool isOpen =
        User().targets.GetTarget(slot) == TargetsController::TargetType::LeagueTarget && !IsTargetUnderWay(*MyClub());
    row["targetCurrentValue"].Show(!current.empty() && !isOpen).Term("TargetStandsAt", current);
    row["coinReward"].Show(coins > 0).Text(engine::FormatText("{0, number, integer}", coins));
    row["onTarget"].Show(complete && !isOpen);
    const TargetsController::Outlook outlook = User().targets.GetOutlook(slot);
    const bool isAlarm = outlook != TargetsController::Outlook::Open;
    row["belowTarget"]
        .Show(!complete && !isOpen)
        .Term(outlook == TargetsController::Outlook::Lost ? "SeasonTargetMissed" : "TargetNotMet")
        .Icon(isAlarm ? "alert" : "clock")
        .Style(isAlarm ? "warn" : "muted");
}

void TargetsExpectationsPanel::UpdatePanel()
{
    std::vector<int> slots;
    for (int slot = 0; slot < TargetsController::maxSlots; ++slot)
        if (MyClub() && User().targets.GetTarget(slot) != TargetsController::TargetType::None)
            slots.push_back(slot);
    View(*this)["targets"].Rows(slots, UpdateTarget);
}
