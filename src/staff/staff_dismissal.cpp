#include "messages/newspaper_headline.h"
#include "messages/press_question.h"
#include "staff/staff_controller.h"

#include "career/job_manager.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "match/tactics/forced_tactics.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/press/pre_match_conference.h"
#include "messages/settled.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "squad/tactics/managers_demands.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/debug_manager.h"

#include <algorithm>

namespace
{
constexpr int kRetirementAge = 66;
constexpr int kSupportApplicants = 6;

void Print(NewsPaperHeadline headline, int person, int club = -1)
{
    Newspaper::SetPendingNewspaper(headline, person, {}, club);
}

/// A long career is worth a headline; a manager's needn't be so long.
void PraiseRetiree(const Staff& staff, int daysInJob)
{
    const int years = engine::Truncate(engine::Rounded(daysInJob / 365.0f));
    if (years > 6 || (years >= 3 && staff._position == StaffType::Manager))
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::PersonRetires, staff._staffID, staff._name, -1, years);
}

/// His successor hasn't asked for the players whom he wanted.
void ForgetSigningsWanted()
{
    TransferMarket::ClearManagerRequest(false);
    std::erase_if(TransferMarket::_prevManagerRequests,
                  [](const SearchRequest& request) { return request.priority != TransferPrio::U23Squad; });
}

void OfferAssistantAsManager(Club& club)
{
    for (const StaffType seat : {StaffType::AssistantManager1, StaffType::AssistantManager2})
        if (!club._staffController->IsVacant(seat))
        {
            TickerTapeList::NewMessage(&club, TickerTapePanelType::PromoteAssistantManagerToManager, "ButtonOkay",
                                       "ViewProfile", 1, static_cast<int>(seat));
            return;
        }
}

NewsPaperHeadline SackingHeadline(const Staff& manager, Club& club)
{
    constexpr int kDisaster = 5; // places behind the target
    const int month = DateManager::gameDate.Month();
    const bool isNoSurprise = (month >= April && month <= August) || club.GetRankDifference() > kDisaster;
    if (!isNoSurprise)
        return NewsPaperHeadline::SackedManagerMoreTime;
    return manager.GetRating() < club.GetClubRating() + 4 ? NewsPaperHeadline::Managersacked3
                                                          : NewsPaperHeadline::Managersacked1;
}

/// What the user's club says when its manager goes.
void SpreadTheNews(const Staff& manager, Club& club, bool sacked)
{
    if (Player* star = club._squadController->GetHighestRatedPlayer();
        star && manager.GetRating() > club.GetClubRating() + 3)
        TickerTapeList::NewMessage(star, TickerTapePanelType::PlayerReactionToManagerLeaving, "", "ButtonOkay", 1,
                                   manager._staffID);
    const bool runsTheBusiness = !IsFootballRole(User().userRole);
    if (sacked)
        Print(SackingHeadline(manager, club), manager._staffID, club._clubID);
    else if (runsTheBusiness)
        Print(NewsPaperHeadline::Managerleaves, manager._staffID);
    if (runsTheBusiness)
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::ManagerChange, -1);
}

/// At a club that isn't the user's.
void OpenManagersJob(const Staff& manager, Club& club, bool isNews)
{
    if (isNews && MyClub() && club.GetTier(true) == 1 && club._countryID == MyClub()->_countryID)
        Print(NewsPaperHeadline::TopTierManagerSacked, manager._staffID, club._clubID);
    JobManager::ManagerFired(club._clubID);
}

/// Of a sacked manager the whole world hears, of all others who leave only their league.
void ReportDeparture(Staff& staff, StaffType role, Club& club, bool sacked)
{
    if (sacked)
        StaffTransferMarket::AddToGlobalTransferHistory(staff, DateManager::gameDate, &club, nullptr, 0);
    if (SocialMediaNews::IsOfInterest(&club))
        SocialMediaNews::NewMessage(sacked ? SocialMediaEntryType::NewsBarManagerSacked
                                           : SocialMediaEntryType::NewsBarStaffLeft,
                                    &club, nullptr, nullptr, &staff, static_cast<int>(role), -1);
}
}

void StaffController::Fire(Staff* firee, Departure how)
{
    if (!firee)
        return;
    const bool isMine = MyClub() && firee->_currentClub == MyClub();
    const StaffType role = firee->_position;
    const bool sacked = how.withSeverance || how.byBoard;
    if (DebugManager::StopManagerSackings && !isMine && sacked && role == StaffType::Manager && !how.retires)
        return;
    const bool isEnding =
        how.retires || firee->_wontRenew || firee->GetRemainingContractDays() < firee->GetDaysToContractDeadline();
    const int daysInJob = firee->GetTimeInJob();

    if (const auto seat = std::ranges::find(_allStaff, firee); seat != _allStaff.end())
    {
        if (how.withSeverance)
            _club->_financeController->PaySeverance(firee->GetDefaultSeverance());
        firee->SetClub(nullptr);
        Vacate(static_cast<StaffType>(seat - _allStaff.begin()));
    }
    if (isMine && how.retires && !how.withSeverance)
        PraiseRetiree(*firee, daysInJob);
    if (firee->_staffID >= Staff::kNewStaff && (how.retires || firee->GetAge() >= kRetirementAge))
        firee->Retire();

    if (isMine && role == StaffType::Manager)
        LoseManager(*firee, how.withSeverance, how.byBoard, isEnding);
    else if (isMine)
        LoseStaff(*firee, how.byBoard);
    else if (role == StaffType::Manager)
        OpenManagersJob(*firee, *_club, sacked && !how.retires);

    if (isMine && IsSupportRole(role))
    {
        DataManager::Instance()->RemoveStaff(*firee);
        GenerateApplicantsForSupportStaffRole(role, true, kSupportApplicants);
    }
    else if (!sacked || role == StaffType::Manager)
        ReportDeparture(*firee, role, *_club, sacked);
    _club->UpdateStaffRating();
    // Where the manager chooses his own staff, nobody writes to the user.
    if (isMine && !IsLeftToManager(role) && StaffTransferMarket::NeedToSetUpStaffApplicantsForRole(role, _club))
        StaffTransferMarket::SetUpStaffApplicants(role);
}

/// Somebody but the manager leaves the user's club.
void StaffController::LoseStaff(Staff& staff, bool firedByBoard)
{
    constexpr auto kPromotion = TickerTapePanelType::PromoteAssistantManagerToManager;
    const StaffType role = staff._position;
    if (Staff::IsAssistantRole(role))
    {
        if (IsVacant(StaffType::AssistantManager1) && IsVacant(StaffType::AssistantManager2))
            TickerTapeList::RemoveEntriesOfType(kPromotion, -1, -1, -1);
        if (User().userMessageData.PromotedAssistantManagerToManager &&
            MailManager::DoesMailExist(MailType::InterimManagerReturns))
            RestoreManagerToAssistantManager();
    }
    if (Staff::GetRoleType(role) == StaffType::HeadScout)
        TransferMarket::CancelScoutSearch(role);
    MoraleManager::UpdateMoraleAfterLosingStaff(&staff, firedByBoard);
    ForgetTalks(staff);
}

void StaffController::LoseManager(Staff& manager, bool severance, bool firedByBoard, bool contractEnding)
{
    RUDUser& user = User();
    ForcedTactics::EndTrial(manager);
    ForgetSigningsWanted();
    user.ResetManagerHireConditionsOnHire(); // what he was promised binds nobody who follows him
    user.CheckManagersCareerForRecords(&manager);
    MoraleManager::UpdateMoraleAfterSackingManager(firedByBoard, manager.GetRating(), severance);
    user.ClearCurrentManagerRecords();

    user.userMessageData.PromotedAssistantManagerToManager = false;
    for (const auto mail :
         {MailType::InterimManagerReturns, MailType::BoardConfInManager1, MailType::BoardConfInManager2})
        MailManager::ClearMailOfType(mail);
    OfferAssistantAsManager(*_club);
    CheckAssistantAndCoachAfterFiringManager(contractEnding);
    SpreadTheNews(manager, *_club, severance || firedByBoard);
    ForgetTalks(manager);
}

/// Nobody talks about a contract with somebody who has left.
void StaffController::ForgetTalks(Staff& staff)
{
    Settle(staff, CareerStep::Leaves);
    _club->CheckBudgets(false);
}
