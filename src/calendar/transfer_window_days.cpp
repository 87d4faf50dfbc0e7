#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "competitions/leagues/league.h"
#include "goals/weekly_targets_controller.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
constexpr int kBusyDays = 7; // the first week of a window, in which the clubs deal three times a day
constexpr int kDaysOfWarning = 2;
constexpr int kClearImprovement = 3;

bool IsFirstWeekOfWindow(Date today)
{
    const auto isNear = [&](Date start) { return std::abs(today.DayOfYear() - start.DayOfYear()) < kBusyDays; };
    return isNear(TransferMarket::GetSummerWindowStartDate()) || isNear(TransferMarket::GetWinterWindowStartDate());
}

/// The manager whose side the user has dealt for; none for a user who manages himself.
Staff* GetJudge(const Club* club)
{
    return club && !IsFootballRole(User().userRole) ? club->GetStaffMember(StaffType::Manager) : nullptr;
}

/// Of the season, so that both windows count in winter.
int CountSignings(const Club& club)
{
    return static_cast<int>(std::ranges::count(TransferMarket::transferHistory, static_cast<int>(club._clubID),
                                               &TransferHistory::toClubID));
}

bool HasSquadImproved(Club& club)
{
    return club.GetClubRating() > User().userMessageData.SquadRatingAtStartOfTransferWindow + kClearImprovement;
}

/// Nobody has begged for players in vain who, or whose director, came after the window had opened; nor has a stand-in.
bool HasWaitedAllWinter(const Staff& manager)
{
    const int days = DateManager::gameDate - TransferMarket::GetWinterWindowStartDate();
    return StaffController::IsReal(&manager) && std::min(manager.GetTimeInJob(), User().GetTimeAtClub()) >= days;
}

void Say(Staff* manager, TickerTapePanelType verdict)
{
    TickerTapeList::NewMessage(manager, verdict, "", "ButtonOkay");
}

/// The players of whom top clubs hope much learn their trade elsewhere.
void LoanOutProspect(Club& club)
{
    if (club.GetTier(false) != 1)
        return;
    const std::vector<Player*> prospects = club._squadController->GetProspectPlayers();
    if (prospects.size() >= 2 &&
        club._squadController->CanLoanOutPlayer(prospects.front()) == LoanRequestResult::CanLoan)
        TransferMarket::QuickLoanPlayer(prospects.front());
}

/// Clubs that looked for youngsters in vain bring up their own once the summer window is closed.
void FillSquadsAfterSummer(const Club* usersClub)
{
    ForEachClub([&](Club& club) {
        if (&club != usersClub)
            club._squadController->GenerateYouthToFillSearchRequests();
    });
    DataManager::Instance()->TrimFreeAgentPlayersInOverwhelmedRoles(false);
}
}

/// A window opens on the eve of its first day and closes on its last.
void GameController::ProcessTransferWindows(Date today)
{
    const Date tomorrow = today.AddDays(1);
    const bool opensSummer = tomorrow.DayOfYear() == TransferMarket::GetSummerWindowStartDate().DayOfYear();
    const bool opens = opensSummer || tomorrow.DayOfYear() == TransferMarket::GetWinterWindowStartDate().DayOfYear();
    if (opens)
        OpenTransferWindow(tomorrow);
    if (opensSummer && MyClub())
        MyClub()->TransferWindowOpenCheckManagersThoughts();

    const Date summerEnd = TransferMarket::GetSummerWindowEndDate(),
               winterEnd = TransferMarket::GetWinterWindowEndDate();
    const bool closes = today == summerEnd || today == winterEnd;
    const bool isOpen = !closes && TransferMarket::IsOpen();
    if (closes)
        CloseTransferWindow();
    if (isOpen)
    {
        for (int round = 0; round < (IsFirstWeekOfWindow(today) ? 3 : 1); ++round)
            TransferMarket::TransferWindowUpdate();
        if (summerEnd - today == kDaysOfWarning || winterEnd - today == kDaysOfWarning)
            WarnAboutClosingTransferWindow();
    }
    Utils::UpdateAllAgentsConfidenceInYou();
    if (isOpen || opens)
        TransferMarket::RecommendOverseasPlayer();
    else
        TransferMarket::OutOfTransferWindowUpdate();

    if (today.Month() == September && today.Day() == 1)
        FillSquadsAfterSummer(MyClub());
}

void GameController::OpenTransferWindow(Date tomorrowDate)
{
    TransferMarket::Reset();
    ForEachClub([](Club& club) { club._squadController->ResetTransferStates(); });
    if (MyClub())
    {
        if (Newspaper::CanShowHeadlineToday(NewsPaperHeadline::Squadnotgoodenough))
            Newspaper::SetPendingNewspaper(NewsPaperHeadline::Squadnotgoodenough, -1, "", -1, -1, 1);
        const bool isSummer = tomorrowDate == TransferMarket::GetSummerWindowStartDate();
        Letter{.kind = isSummer ? MailType::TransferWindowOpenSummer : MailType::TransferWindowOpenWinter, .expiry = 3}
            .Send();
        if (!isSummer)
            MyClub()->TransferWindowOpenCheckSquad();
        User().userMessageData.SquadRatingAtStartOfTransferWindow = MyClub()->GetClubRating();
        TransferMarket::CheckPreOffersOnWindowOpening();
    }
    ForEachClub([](Club& club) { club._squadController->TransferWindowUpdate(WindowState::Opening); });
    TransferMarket::ExpediteSearches();
    User().weeklyTargets.OnTransferWindowOpen();
}

void GameController::WarnAboutClosingTransferWindow()
{
    if (MyClub())
        Letter{.kind = MailType::TransferWindowClosing, .expiry = 1}.Send();
}

void GameController::CloseTransferWindow()
{
    ForEachClub(LoanOutProspect);
    TransferMarket::ProcessOffers(true);
    TransferMarket::WipeSearches();
    ForEachClub([](Club& club) { club._squadController->ClearActiveSearch(); });
    TransferMarket::DistributeFreeYouth();
    TransferMarket::FailOpenDeals();
    TransferMarket::ClearPlayerBids();
    User().ClearLoanOffers();
    ForEachClub([](Club& club) { club._squadController->ResetTransferStates(); });

    const bool isSummer = DateManager::gameDate == TransferMarket::GetSummerWindowEndDate();
    if (MyClub())
    {
        Letter{.kind = MailType::TransferWindowClosed, .expiry = 2}.Send();
        isSummer ? CheckManagersThoughtsOnSummerWindow() : CheckManagersThoughtsOnWinterWindow();
    }
    if (isSummer)
        LoanAgreementManager::ClearUnusedLoanAgreements();
    User().weeklyTargets.OnTransferWindowClosed();
}

void GameController::CheckManagersThoughtsOnSummerWindow()
{
    Staff* manager = GetJudge(MyClub());
    if (!manager)
        return;
    const int signings = CountSignings(*MyClub());
    if (signings >= 2)
    {
        if (signings > 4 || HasSquadImproved(*MyClub()))
            Say(manager, TickerTapePanelType::ManagerImpressedWithRecruitment);
        return;
    }
    if (!MyClub()->_currentLeague)
        return;
    const int rating = MyClub()->GetClubRating();
    const auto better = std::ranges::count_if(MyClub()->_currentLeague->GetLeagueTable(),
                                              [&](Club* club) { return club->GetClubRating() > rating; });
    if (better >= MyClub()->GetExpectedFinishLowerBound() && rating < manager->GetRating())
        Say(manager, TickerTapePanelType::ManagerNotImpressedWithSquadInvestment);
}

void GameController::CheckManagersThoughtsOnWinterWindow()
{
    Staff* manager = GetJudge(MyClub());
    if (!manager)
        return;
    const int signings = CountSignings(*MyClub());
    const bool isFarBehind = MyClub()->_leagueRank >= MyClub()->GetExpectedFinishLowerBound() + 6;
    const bool wantsMore = MyClub()->GetClubRating() < manager->GetRating() && manager->_personality >= 4;
    if (signings <= 2 && isFarBehind && wantsMore && HasWaitedAllWinter(*manager))
        Say(manager, TickerTapePanelType::ManagerQuitsNoInvestmentAndBehindTarget);
    else if (signings >= 5 || (signings > 0 && HasSquadImproved(*MyClub())))
        Say(manager, TickerTapePanelType::ManagerImpressedWithRecruitment);
}
