#include "calendar/diary/diary_manager.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>

/// In June the squad is on holiday.
std::vector<DiaryEvent> DiaryManager::GetBoostsForToday() const
{
    const Date today = DateManager::gameDate;
    if (today.Month() == June || today.Day() > static_cast<int>(thisMonthsDiary.size()))
        return {};
    return GetPotentialBoostsForDay(thisMonthsDiary, today);
}

bool DiaryManager::BuyBoost(DiaryEvent event)
{
    constexpr int kDaysUntilThanks = 2;
    const int price = GetActivityIAPCost(event, 0, false);
    if (std::ranges::count(GetBoostsForToday(), event) == 0 || !User().SpendCoins(price))
        return false;
    SetTodaysEvent(event, price);
    if (event == DiaryEvent::squadRecoveryResort)
        ++User().userMessageData.FitnessCampsThisSeason;
    if (event != DiaryEvent::squadStaffLuxuryBreak)
        return true;

    const auto thank = [](auto* speaker) {
        if (speaker)
            TickerTapeList::NewMessage(speaker, TickerTapePanelType::StaffSquadLuxuryBreak, "", "ButtonOkay",
                                       kDaysUntilThanks);
    };
    if (IsFootballRole(User().userRole))
        thank(MyClub()->_squadController->GetSpokesman());
    else
        thank(MyClub()->GetStaffMember(StaffType::Manager));
    return true;
}

void DiaryManager::GiveSquadDayOff()
{
    if (!CanAddSquadDayOffToday(thisMonthsDiary))
        return;
    SetTodaysEvent(DiaryEvent::training, static_cast<int>(TrainingIntensity::dayOff));
    if (Player* spokesman = MyClub()->_squadController->GetSpokesman())
        TickerTapeList::NewMessage(spokesman, TickerTapePanelType::SquadRested, "", "ButtonOkay", -1);
}
