#include "screens/goals/records/targets_expectations_panel.h"

#include "competitions/fixtures/fixture_manager.h"
#include "competitions/overview/rounds.h"
#include "engine/text/terms.h"
#include "finance/board/board_expectations.h"
#include "goals/board/building_target.h"
#include "goals/rewards/season_rewards.h"
#include "ui/kit/view.h"
#include "world/date_manager.h"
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
    const BuildingPace pace = PaceOfTarget(*MyClub(), User().targets, slot);
    if (pace == BuildingPace::InTimeIfSpedUp)
        expectation += "\n" + engine::Terms::Get("TargetNeedsSpeed");
    row["targetExpectation"].Text(expectation);
    const TargetsController::TargetType kind = User().targets.GetTarget(slot);
    const bool isOpen = kind == TargetsController::TargetType::LeagueTarget && !IsTargetUnderWay(*MyClub());
    row["targetCurrentValue"].Show(!current.empty() && !isOpen).Term("TargetStandsAt", current);
    row["coinReward"].Show(coins > 0).Text(engine::FormatText("{0, number, integer}", coins));
    row["onTarget"].Show(complete && !isOpen);
    const bool isOver = kind == TargetsController::TargetType::LeagueTarget &&
                        !FixtureManager::AnyRemainingSeasonFixturesForClub(MyClub()->_clubID); // a play-off may be left
    const bool isSettled = DateManager::gameDate > SeasonRewards::GetDay(DateManager::GetEndOfSeasonDate().Year());
    const bool isLost = isOver || isSettled || pace == BuildingPace::TooLate ||
                        kind == TargetsController::TargetType::TransferFees || // spent money is gone
                        Rounds::IsKnockedOut(*MyClub(), TargetsController::GetCupOfTarget(kind));
    const bool isBehind = isLost || pace != BuildingPace::InTime || kind == TargetsController::TargetType::LeagueTarget;
    row["belowTarget"]
        .Show(!complete && !isOpen)
        .Term(isLost ? "SeasonTargetMissed" : "TargetNotMet")
        .Icon(isBehind ? "alert" : "clock")
        .Style(isBehind ? "warn" : "muted");
}

void TargetsExpectationsPanel::UpdatePanel()
{
    std::vector<int> slots;
    for (int slot = 0; slot < TargetsController::maxSlots; ++slot)
        if (MyClub() && User().targets.GetTarget(slot) != TargetsController::TargetType::None)
            slots.push_back(slot);
    View(*this)["targets"].Rows(slots, UpdateTarget);
}
