#include "messages/dialogues/manager_talks.h"

#include "competitions/leagues/league.h"
#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
bool IsBelowExpectation(const Club& club) { return club._leagueRank > club.GetExpectedFinishLowerBound(); }

void React(Staff& manager, TickerTapePanelType reply, float morale, bool& hasHeardIt)
{
    TickerTapeList::NewMessage(&manager, reply, "", "ButtonOkay", TickerTapeList::kFirst);
    if (!std::exchange(hasHeardIt, true))
        MoraleManager::AdjustStaffMoraleByPercentage(MyClub(), StaffType::Manager, morale);
}
}

/// Praise means most when he hasn't earned it.
void ManagerTalks::DoPraisePerformance(Staff& manager)
{
    if (!MyClub())
        return;
    bool& wasPraised = User().userMessageData.ManagerPerformancePraised;
    if (IsBelowExpectation(*MyClub()))
        React(manager, TickerTapePanelType::TalkToManagerPraisePerformanceBelow, 10, wasPraised);
    else
        React(manager, TickerTapePanelType::TalkToManagerPraisePerformanceAbove, 5, wasPraised);
}

/// He takes it to heart only when he is behind the target although he has been given the money for it.
void ManagerTalks::DoDemandImprovement(Staff& manager)
{
    using enum TickerTapePanelType;
    const Club* club = MyClub();
    if (!club)
        return;
    bool& wasTold = User().userMessageData.ManagerImprovementDemanded;
    if (!IsBelowExpectation(*club))
        React(manager, TalkToManagerPraiseDemandImprovementsAbove, -5, wasTold);
    else if (PlaceByWages(*club, &FinanceController::_wageBudget) > club->_expectedRank)
        React(manager, TalkToManagerPraiseDemandImprovementsBelowWageLower, -10, wasTold);
    else
        React(manager, TalkToManagerPraiseDemandImprovementsBelowWageHigher, 10, wasTold);
}

void ManagerTalks::AskForUsersStyle(Staff& manager)
{
    if (!StaffController::IsReal(&manager))
        return;
    User().ForceManagerToMatchYourPlayStyle = 0;
    if (static_cast<int>(manager.GetPreferredPlaystyle()) != User().PreferredPlaystyle)
        AnswerOnStyle(manager, TickerTapeList::kFirst);
    else
        TickerTapeList::NewMessage(&manager, TickerTapePanelType::TalkToManagerMatchPlaystyle, "", "ButtonOkay",
                                   TickerTapeList::kFirst);
}

void ManagerTalks::AnswerOnStyle(Staff& manager, int delay)
{
    constexpr int kControlling = 5;
    if (manager._personality == kControlling)
        TickerTapeList::NewMessage(&manager, TickerTapePanelType::ManagerWontAdoptPlaystyle, "", "ButtonOkay", delay);
    else
        TickerTapeList::NewMessage(&manager, TickerTapePanelType::ManagerAdoptPlaystyle, "BtnNo", "BtnYes", delay);
}

int ManagerTalks::PlaceByWages(const Club& club, const std::function<int(const FinanceController&)>& budgetOf)
{
    std::vector<Club*> clubs = club._currentLeague ? club._currentLeague->GetLeagueTable() : std::vector<Club*>();
    std::ranges::stable_sort(clubs, std::greater(),
                             [&](const Club* one) { return budgetOf(*one->_financeController); });
    const auto place = std::ranges::find(clubs, &club);
    return place == clubs.end() ? 0 : static_cast<int>(place - clubs.begin()) + 1;
}
