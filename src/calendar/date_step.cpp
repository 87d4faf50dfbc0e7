#include "calendar/day_part.h"
#include "calendar/diary/diary_manager.h"
#include "career/job_manager.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "goals/weekly_targets_controller.h"
#include "messages/mail_manager.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

namespace
{
// Whatever counts days, in this order. All of it sees the new date.
constexpr void (*kDailyUpdates[])() = {
    MailManager::AdvanceDate,
    TickerTapeList::AdvanceDay,
    [] { JobManager::UpdateJobs(true); },
    TransferMarket::DailyUpdate,
    StaffTransferMarket::DailyUpdate,
    ConstructionController::UpdateConstruction,
    [] { User().UpdateRetraining(); },
    LoanDesk::AdvanceDay,
    [] { User().userMessageData.DailyUpdate(); },
    [] { User().weeklyTargets.AdvanceDay(); },
    MoraleManager::AdvanceDay,
    SocialMediaNews::AdvanceDay,
};

// Then what the user's club is warned about, while he has one.
constexpr void (*kUsersClubChecks[])(Club&) = {
    [](Club& club) { club._financeController->CheckForAndHandleAdministration(); },
    [](Club& club) { club._squadController->CheckForAndWarnAboutEndingContracts(); },
    [](Club& club) { club._staffController->CheckForAndWarnAboutEndingContracts(DateManager::gameDate); },
    [](Club& club) { club._financeController->CheckSponsorshipRenewals(); },
    [](Club& club) { club._financeController->UpdateStadiumAdvertiserEmails(); },
    [](Club& club) { club.CheckDailyMessage(); },
    [](Club&) { User().CheckForAndHandleOverdraftExpiry(); },
};
}

void DateManager::AdvanceDate()
{
    const Date today = gameDate, tomorrow = today.AddDays(1);
    RunPart([&] { User().diary.Advance(today.Day(), tomorrow.Day() == 1); });

    if (IsFirstDayOfSeason(tomorrow))
        SetDate(tomorrow);
    else
    {
        gameDate = tomorrow;
        ++dayIndex;
        DateChanged.Raise();
    }

    for (const auto update : kDailyUpdates)
        RunPart(update);
    for (const auto check : kUsersClubChecks)
        if (Club* club = MyClub())
            RunPart([&] { check(*club); });
}
