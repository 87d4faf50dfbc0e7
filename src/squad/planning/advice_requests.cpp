#include "messages/ticker_tape_list.h"
#include "squad/planning/squad_advice.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

void SquadAdvice::TryFormation(FormationID formation)
{
    Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    if (manager && IsFootballRole(User().userRole))
        manager->_preferredFormation = User().userFormation = formation;
}

void SquadAdvice::OnManagersReport()
{
    using Words = TickerTapePanelType;
    Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    if (!manager || TickerTapeList::IsTickerTapePending(Words::ManagersThoughts4))
        return;
    // Nobody presents an eleven that has gaps, and then says that he can't put it out.
    const bool isComplete =
        std::ranges::count(SquadAdvice(*MyClub())._priorities, AdvicePriority::FirstStringHoles) == 0;
    const bool hasSecond = manager->GetSecondaryFormation() != FormationID::Count;
    const Words opening = isComplete && hasSecond ? Words::ManagersThoughtsIntro : Words::ManagersThoughts1;
    TickerTapeList::NewMessage(manager, opening, "", "ButtonOkay", TickerTapeList::kFirst);
    for (const Words words :
         {Words::ManagersThoughts1, Words::ManagersThoughts2, Words::ManagersThoughts3, Words::ManagersThoughts4})
        if (words != opening)
            TickerTapeList::NewMessage(manager, words, "", "ButtonOkay");
}

bool SquadAdvice::CanReassignSquadNumbers()
{
    const Date today = DateManager::GetDate();
    return today.Month() == June ||
           (today >= TransferMarket::GetSummerWindowStartDate() && today <= TransferMarket::GetSummerWindowEndDate());
}
