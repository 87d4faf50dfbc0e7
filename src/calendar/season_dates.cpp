#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "staff/summer_review.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kStaffMarketRounds = 2; // each day of its busy weeks
constexpr int kDaysOfStaffMarketCycle = 3;

void AskForSeasonTicketPrice(const Club& club)
{
    const Staff* manager = club.GetStaffMember(StaffType::CommercialManager);
    if (manager && !IsFootballRole(User().userRole))
        Letter{.kind = MailType::SetSeasonTicketPrice, .sender = manager->_name, .urgency = Urgency::MustBeAnswered}
            .Send();
}

/// The user's club comes last: whoever the others have let go may apply to it.
void RenegotiateStaffContracts(bool isFirstSeason)
{
    for (const bool isUsersTurn : {false, true})
        ForEachClub([&](Club& club) {
            if (club._staffController && (&club == MyClub()) == isUsersTurn)
                club._staffController->RenegotiateContractsAndDetermineRetirees(isFirstSeason);
        });
}

void FinaliseSeasonTickets()
{
    ForEachClub([](Club& club) {
        if (club._financeController && club._currentLeague)
            club._financeController->FinaliseSeasonTicketSales();
    });
}
}

/// The days of June on which contracts end, people retire and the next season takes shape.
void GameController::ProcessSeasonDates(Date today)
{
    if (today.Month() != June)
        return;
    const bool isFirstSeason = today.Year() == DateManager::startYear;
    if (today.Day() == 30)
    {
        TransferMarket::CheckShortlistOnWindowOpening();
        SeasonContractUpdates();
        CheckAcademyForFirstTeamPlayers();
        FinaliseSeasonTickets();
    }
    if (today.Day() == kStaffReviewDay)
        RenegotiateStaffContracts(isFirstSeason);
    if (!MyClub())
        return;

    switch (today.Day())
    {
    case 7:
        MyClub()->_squadController->FinalPlayerContractsExpiringReminder();
        MyClub()->_staffController->FinalStaffContractsExpiringReminder();
        break;
    case 8:
        MyClub()->_staffController->RetireRetirees(isFirstSeason);
        break;
    case 15:
        if (User().GetTimeAtClub() >= today.Day() - kSeasonChangeDay) // who has come since has found both years
        {
            YouthManager::GenerateNewYouthAtStartOfSeason();
            saveAtEndOfDay = true;
        }
        break;
    case 23:
        AskForSeasonTicketPrice(*MyClub());
        break;
    }
}

/// Clubs look for staff and answer offers by turns; between the seasons they do both every day.
void GameController::ProcessStaffMarket(Date today)
{
    if (today.Month() == June && today.Day() >= 8)
    {
        for (int round = 0; round < kStaffMarketRounds; ++round)
        {
            StaffTransferMarket::ProcessSearches();
            ForEachClub([&](Club& club) {
                if (&club != MyClub())
                    club._staffController->ProcessStaffActions(false);
            });
        }
        StaffTransferMarket::ProcessOffers();
    }
    else if (DateManager::dayIndex % kDaysOfStaffMarketCycle != 0)
        StaffTransferMarket::ProcessSearches();
    else
        StaffTransferMarket::ProcessOffers();
}
