#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/development/play_styles.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

namespace
{
/// The league decides wages: promotion raises them, relegation lowers them. Figures are percentages.
void TellUserOfNewWages(const Club& club)
{
    const int oldLevel = Club::GetTier(club._lastTier, true), newLevel = club.GetTier(true);
    const auto tell = [&](MailType mail, int percent) { Letter{.kind = mail, .values = {percent}, .delay = 1}.Send(); };
    if (newLevel < oldLevel)
        tell(MailType::PromotionWageRise, club._tier == 1 ? 50 : 20);
    else if (newLevel > oldLevel)
        tell(MailType::RelegationWageFall, club._lastTier == 1 ? 50 : 20);
}

/// Who can't play on after an injury may stay in football, on the staff of some club.
void RetireInjuredPlayers(Club& club)
{
    const std::vector<Player*> players = club._squadController->_allPlayers;
    for (auto player = players.rbegin(); player != players.rend(); ++player)
    {
        if (!(*player)->CheckForInjuryRetirement())
            continue;
        Staff* successor = StaffController::CreateStaffMemberFromPlayer(*player, StaffType::Max, false);
        (*player)->SetRetiring();
        club._squadController->ReleasePlayer(*player, false, nullptr, 0);
        if (successor)
            TickerTapeList::NewMessage(successor, TickerTapePanelType::PlayerRetiresDueToInjury, "", "ButtonOkay", 0,
                                       (*player)->_pID);
    }
}

/// The month's review of the manager, and how impatient a board must be to hold it. Stricter as the season goes on.
struct BoardReview
{
    int month, boardStyle, review;
};
constexpr BoardReview kBoardReviews[] = {
    {October, 4, 1}, {November, 4, 2}, {December, 3, 3}, {January, 1, 2}, {February, 1, 2}};
}

/// `day` is the weekday.
void Club::DailyUpdate(int day)
{
    const bool isMine = this == MyClub();
    _staffController->ProcessStaffActions(isMine);
    if (day == Monday || day == Thursday)
        _oldRank = _leagueRank;
    if (isMine)
    {
        CheckBudgets(true);
        RetireInjuredPlayers(*this);
        _squadController->CheckLoanedPlayersForLongInjuries();
    }
    if (day == Monday)
        CheckPlayerPlayStylesAgainstCoach(*this);
}

void Club::WeeklyUpdate() { _financeController->UpdateWeeklyFinances(); }

void Club::MonthlyUpdate()
{
    const int month = DateManager::gameDate.Month();
    for (const BoardReview& review : kBoardReviews)
        if (review.month == month && _boardStyle >= review.boardStyle)
            _staffController->StaffReview(review.review);
    if (month == February)
        _squadController->RenegotiateContracts();
    else if (month == December)
        _squadController->ForceReleaseSurplus();
    UpdateClubRating();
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
