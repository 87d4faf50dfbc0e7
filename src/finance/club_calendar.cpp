#include "calendar/date_manager.h"
#include "calendar/game_controller.h"
#include "engine/core/pending.h"
#include "messages/mail_manager.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"

namespace
{
/// The league decides wages: promotion raises them, relegation lowers them. Figures are percentages.
void TellUserOfNewWages(const Club& club)
{
    const int oldLevel = Club::GetTier(club._lastTier, true), newLevel = club.GetTier(true);
    const auto tell = [&](MailType mail, int percent) {
        MailManager::AddMail(mail, MailManager::GetFromMyClubAddress(), 7, 1, -1, nullptr, nullptr, nullptr, percent);
    };
    if (newLevel < oldLevel)
        tell(MailType::PromotionWageRise, club._tier == 1 ? 50 : 20);
    else if (newLevel > oldLevel)
        tell(MailType::RelegationWageFall, club._lastTier == 1 ? 50 : 19);
}
}

void Club::MonthlyUpdate()
{
    PENDING("the board's reviews of the staff");
    const int month = DateManager::gameDate.Month();
    if (month == 2)
        _squadController->RenegotiateContracts();
    else if (month == 12)
        _squadController->ForceReleaseSurplus();
    UpdateClubRating();
}

/// Also notes the division, so that the summer knows who went up or down.
void Club::FinalWeeklyUpdate()
{
    PENDING("the board's end of season: expectations, staff ratings, upgrades");
    _lastTier = _tier;
    ClearAllNonLeagueSuspensions();
    ResetJobDifficulty();
}

void Club::EndOfYearUpdate() { _squadController->RetrieveLoans(true); }

void Club::StartOfSeasonUpdate()
{
    _squadController->RetirePlayers();
    _squadController->ResolveContracts();
    _squadController->DetermineRetirees();
    if (this == MyClub() && DateManager::gameDate.Year() > DateManager::startYear)
        TellUserOfNewWages(*this);
}
