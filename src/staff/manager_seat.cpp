#include "staff/manager_seat.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "match/tactics/forced_tactics.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/ticker_tape_list.h"
#include "squad/eleven.h"
#include "staff/contract_terms.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
bool& IsInterimInCharge() { return User().userMessageData.PromotedAssistantManagerToManager; }

void EndInterim()
{
    IsInterimInCharge() = false;
    MailManager::ClearMailOfType(MailType::InterimManagerReturns);
}

/// What the old boss was told is of no interest to the new one.
void StartInboxAfresh()
{
    MailManager::ClearMail(true);
    TickerTapeList::StartNewJob();
    Newspaper::ClearNewspaperHeadlines();
}
}

void StartAfreshWithManager()
{
    RUDUser& user = User();
    UserMessageData& memory = user.userMessageData;
    memory.ConfidenceInManagerQuestioned = memory.NumManagerBackings = 0;
    memory.ManagerPerformancePraised = memory.ManagerImprovementDemanded = false;
    memory.ManagerQuitThreatInterferenceIssued = false;
    memory.MatchesRemainingForManagersForcedChange = 0;
    memory.DaysWithoutKeyStaff = 0; // he hasn't asked for anybody yet
    user.TeamMeddlingCostToDate = 0;
}

/// An assistant takes over for the time being, on double pay.
void StaffController::PromoteAssistantManagerToManager(StaffType assistantRole)
{
    Staff* assistant = Seat(assistantRole);
    if (!assistant)
        return;
    IsInterimInCharge() = true;
    StartAfreshWithManager();
    Detach(StaffType::Manager);
    Seat(StaffType::Manager) = assistant;
    assistant->SetStaffRole(StaffType::Manager);
    assistant->SetWage(static_cast<float>(assistant->Wage() * wageMultiplierWhenPromotingToManager));
    Seat(assistantRole) = CreateCaretaker(assistantRole);
    if (assistant->GetContractExpiryYear() <= DateManager::GetEndOfSeasonDate().Year())
        assistant->ExtendContract(1, -1);
    _club->UpdateStaffRating();
}

/// Back to an assistant's seat that nobody real holds. When both are taken the user must make room first.
void StaffController::RestoreManagerToAssistantManager()
{
    Staff* interim = Seat(StaffType::Manager);
    if (!interim)
        return;
    auto seat = StaffType::AssistantManager1;
    if (!IsVacant(seat))
        seat = StaffType::AssistantManager2;
    if (!IsVacant(seat))
    {
        if (!MailManager::DoesMailExist(MailType::InterimManagerReturns))
            Letter{.kind = MailType::InterimManagerReturns, .staff = interim, .urgency = Urgency::MustBeAnswered}
                .Send();
        return;
    }

    EndInterim();
    std::string replaced;
    if (const Staff* caretaker = Seat(seat))
    {
        replaced = caretaker->_name;
        _club->_financeController->PaySeverance(caretaker->GetDefaultSeverance());
        Detach(seat);
    }
    ForcedTactics::EndTrial(*interim);
    Seat(seat) = interim;
    interim->SetStaffRole(seat);
    interim->SetWage(static_cast<float>(interim->Wage() / wageMultiplierWhenPromotingToManager));
    Seat(StaffType::Manager) = CreateCaretaker(StaffType::Manager);
    _club->UpdateStaffRating();
    Letter{.kind = MailType::AssistantManagerReturns, .staff = interim, .text = replaced, .delay = 1}.Send();
}

Staff* StaffController::CandidateForManager(StaffType assistantRole) const
{
    return Seat(IsInterimInCharge() ? StaffType::Manager : assistantRole);
}

/// Twice an assistant's wage, and more or less as he compares with the squad.
int StaffController::CalcManagerWageWhenPromotingAssistant(StaffType assistantRole) const
{
    const Staff* candidate = CandidateForManager(assistantRole);
    if (!candidate)
        return Staff::minStaffWage;
    const bool isPaidAsManager = candidate->_position == StaffType::Manager;
    const int wage = isPaidAsManager ? candidate->Wage() / wageMultiplierWhenPromotingToManager : candidate->Wage();
    const float factor = (candidate->GetRating() - _club->GetClubRating()) / 20.0f + 2;
    return std::max(Staff::minStaffWage, engine::Truncate(Utils::RoundToSignificantFigure(factor * wage)));
}

/// He gets what he named before: as a manager he would be rated anew.
void StaffController::MakeAssistantManagerPromotionPermanent(int wage)
{
    if (Staff* interim = Seat(StaffType::Manager))
        interim->SetWage(static_cast<float>(wage));
    EndInterim();
}

bool WouldManage(const Staff& assistant, Club& club) { return assistant.GetRating() >= club.GetClubRating() - 2; }

bool IsOnlyForSecondFormation(PlayingPosition position, const Staff& manager)
{
    return std::ranges::count(PositionsOf(manager._preferredFormation), position) == 0 &&
           std::ranges::count(PositionsOf(manager.GetSecondaryFormation()), position) > 0;
}

void StaffController::AskToMakeAssistantManagerPromotionPermanent(bool assistantOfferedResignation,
                                                                  StaffType assistantRole)
{
    Staff* candidate = CandidateForManager(assistantRole);
    if (!candidate)
        return;
    if (!WouldManage(*candidate, *_club))
        TickerTapeList::NewMessage(candidate, TickerTapePanelType::AssistantManPromoteNo, "", "ButtonOkay", -1,
                                   assistantOfferedResignation);
    else
        TickerTapeList::NewMessage(candidate, TickerTapePanelType::AssistantManPromoteOfferYes, "BtnNo", "BtnYes", -1,
                                   wageMultiplierWhenPromotingToManager,
                                   CalcManagerWageWhenPromotingAssistant(assistantRole), assistantOfferedResignation);
}

void StaffController::SeatUserAsManager(int term, int wage)
{
    Staff* user = User().GetYourselfAsManager(term, wage);
    Seat(StaffType::Manager) = user;
    user->SetClub(_club);
    _club->UpdateStaffRating();
}

void StaffController::SetPlayerAsManager(int term, int wage)
{
    User().managerModeWages = wage;
    SeatUserAsManager(term, wage);
    StartInboxAfresh();
}

/// The club's own manager is back when the user goes upstairs.
void StaffController::RestoreNonPlayerManager()
{
    if (IsMyClub() && IsFootballRole(User().userRole))
        SeatUserAsManager(2, 2 * _club->_financeController->GetAverageWage());
    else
    {
        const std::vector<Staff*> people = DataManager::Instance()->StaffOfClub(_club->_clubID);
        const auto manager = std::ranges::find(people, StaffType::Manager, &Staff::_position);
        Seat(StaffType::Manager) = manager == people.end() ? nullptr : *manager;
        if (Seat(StaffType::Manager))
            Seat(StaffType::Manager)->SetClub(_club);
        _club->UpdateStaffRating();
    }
    StartInboxAfresh();
}

void StaffController::RemoveYouAsManager()
{
    Seat(StaffType::Manager) = CreateCaretaker(StaffType::Manager);
    _club->UpdateStaffRating();
}

/// Before the season begins, clubs that found no manager take the best free one who isn't far below them.
void StaffController::ForceHireManagerIfPositionVacant()
{
    constexpr int kFarBelow = 10;
    constexpr auto kManager = StaffType::Manager;
    if (!IsVacant(kManager))
        return;
    Staff* candidate = StaffTransferMarket::FindNextBestStaffMemberForClub(_club, kManager, {}, false);
    if (!candidate || candidate->_clubID != Club::FREE_AGENT ||
        candidate->GetRatingForRole(kManager) < static_cast<float>(_club->GetClubRating() - kFarBelow))
        return;
    int agentDemands = 0, wage = 0;
    candidate->GetNewMinimumAndAgentDemands(_club, kManager, agentDemands, wage);
    Hire(*candidate, wage, 0, ContractTerms::GetRandomAgentTerm(*candidate), -1, kManager);
    StaffTransferMarket::NotifyActiveOffersOfStaffMovementWhenForceHiring(*candidate);
}
