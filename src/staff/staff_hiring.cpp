#include "messages/newspaper_headline.h"
#include "staff/staff_controller.h"

#include "career/job_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "goals/achievement_manager.h"
#include "match/tactics/forced_tactics.h"
#include "messages/dialogues/manager_talks.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/settled.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "staff/manager_seat.h"
#include "staff/market/staff_transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using ManagerControl = RUDUser::ManagerControl;

namespace
{
void Say(Staff& speaker, TickerTapePanelType message, int param = -1)
{
    TickerTapeList::NewMessage(&speaker, message, "", "ButtonOkay", 1, param);
}

bool RunsTheBusiness() { return !IsFootballRole(User().userRole); }

/// A manager who earns less than a newcomer wants a fifth more than him.
void AskForMoreThan(const Staff& newcomer, Staff* manager)
{
    constexpr auto kRequest = TickerTapePanelType::ManagerWantsImprovedDeal;
    if (!RunsTheBusiness() || !StaffController::IsReal(manager) || manager->Wage() >= newcomer.Wage() ||
        TickerTapeList::IsTickerTapePending(kRequest))
        return;
    const int wanted = Staff::RoundWage(1.2f * newcomer.Wage(), 0);
    TickerTapeList::NewMessage(manager, kRequest, "Decline", "AGREE", 1, wanted);
}

/// The changes that come with a role at the user's club.
void StartWork(Staff& newcomer, Club& club)
{
    RUDUser& user = User();
    switch (newcomer._position)
    {
    case StaffType::HeadCoach:
        user.ForceCoachToMatchYourPlayStyle = 0;
        break;
    case StaffType::CommercialManager:
        club._financeController->RecalculateRemainingAdvertisingOffers(true);
        break;
    case StaffType::U23Manager:
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::HireU23Manager);
        if (RunsTheBusiness() || !user.hireSupportStaff)
            Say(newcomer, TickerTapePanelType::U23ManagerHired);
        break;
    case StaffType::OverseasScout:
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::HireOverseasScout);
        break;
    case StaffType::AcademyManager:
        user.youthGenerationFormation = newcomer._preferredFormation;
        break;
    default:
        break;
    }
}

void WelcomeStaff(Staff& newcomer, Club& club)
{
    const bool isSenior = Staff::IsAssistantRole(newcomer._position) || newcomer._position == StaffType::HeadCoach;
    if (isSenior && newcomer.GetRating() >= club.GetClubRating())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::StaffSign, newcomer._staffID, {}, -1, -1, 1);
    StartWork(newcomer, club);
    MoraleManager::UpdateMoraleAfterHiringStaff(&newcomer);
    AskForMoreThan(newcomer, club.GetStaffMember(StaffType::Manager));
}

/// A manager with a say in the philosophy who plays another style than the user wishes: the stubborn keep to it.
void TalkAboutPlayStyle(Staff& manager)
{
    const RUDUser& user = User();
    if (user._managerHireConditions <= ManagerControl::Philosophy || !StaffController::IsReal(&manager) ||
        static_cast<int>(manager.GetPreferredPlaystyle()) == user.PreferredPlaystyle || user.GetTimeInCurrentJob() <= 1)
        return;
    ManagerTalks::AnswerOnStyle(manager, 1);
}

void ImpressPlayers(const Staff& manager, Club& club)
{
    const std::vector<Player*> players = club._squadController->GetFirstStringPlayers();
    if (players.empty() || manager.GetRating() <= club.GetClubRating() + 4)
        return;
    Player* player = players[engine::Random::Below(0, static_cast<int>(players.size()))];
    TickerTapeList::NewMessage(player, TickerTapePanelType::ImpressedWithManager, "", "ButtonOkay", 7,
                               manager._staffID);
}

void WelcomeManager(Staff& manager, Club& club)
{
    RUDUser& user = User();
    UserMessageData& memory = user.userMessageData;
    user.ConfirmManagerHireConditionsOnHire();
    if (user._managerHireConditions != ManagerControl::None)
        club.CarryOutNewManagersInterviewRequests(); // first, as his coming changes the mood and so what leavers cost
    const bool isCoup = manager.GetRating() > club.GetClubRating() + 2;
    Newspaper::SetPendingNewspaper(isCoup ? NewsPaperHeadline::NewManagerAppointment1
                                          : NewsPaperHeadline::NewManagerAppointment3,
                                   -1, {}, -1, -1, 1);
    StartAfreshWithManager();
    MoraleManager::UpdateMoraleAfterHiringManager();

    memory.MatchesRemainingForSetTarget = 0; // it was set to the man before him
    user.ForceManagerToMatchYourPlayStyle = 0;
    user.ClearCurrentManagerRecords();

    Say(manager, TickerTapePanelType::ManagerThanks);
    TalkAboutPlayStyle(manager);
    if (RunsTheBusiness())
    {
        if (user._managerHireConditions != ManagerControl::ReleaseStaff)
            club._staffController->CheckManagerWantsStaff(manager);
        ImpressPlayers(manager, club);
    }
    memory.ShowNewRecruitStaffID = manager._staffID;
    JobManager::ManagerHired(club._clubID);
}
}

void StaffController::Hire(Staff& hiree, int wage, int fee, int term, int withAlternateSigningOnFee, StaffType intoRole)
{
    Club* oldClub = hiree._currentClub;
    const StaffType role = intoRole == StaffType::Max ? hiree._position : intoRole;
    FinanceController& accounts = *_club->_financeController;
    const int agent = Utils::GetAgent(&hiree);
    if (oldClub)
    {
        accounts.PayTransferFee(oldClub, fee, agent, true);
        oldClub->_staffController->Fire(&hiree);
    }

    Detach(role);
    hiree.SetStaffRole(role);
    hiree.SetClub(_club);
    hiree.SetWage(static_cast<float>(std::max(wage, Staff::minStaffWage)));
    Seat(role) = &hiree;

    const Date today = DateManager::gameDate;
    hiree.SetContract(today, ContractTerms::EndAfter(term));
    accounts.PayAgentFee(wage, term, agent);
    if (withAlternateSigningOnFee > 0)
        accounts.PaySigningOnFee(withAlternateSigningOnFee);
    else
        accounts.PaySigningOnFee(wage, term, oldClub != nullptr);
    CloseSearches(role);

    const bool isManager = role == StaffType::Manager;
    if (isManager) // who was told of the post can't have it any more
        for (const MailType offer : {MailType::JobAvailable, MailType::JobApproachMANHC})
            MailManager::ClearMailForClub(offer, _club);
    if (IsMyClub())
    {
        isManager ? WelcomeManager(hiree, *_club) : WelcomeStaff(hiree, *_club);
        ClearApplications(role);
        _club->CheckBudgets(false);
    }
    else if (constexpr int kFamous = 86; isManager && _club->GetClubRating() > kFamous)
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::FanLikePlaystyle, hiree._staffID, {}, -1, -1, 1);

    if (isManager)
        StaffTransferMarket::AddToGlobalTransferHistory(hiree, today, oldClub, _club, term);
    if (SocialMediaNews::IsOfInterest(_club, oldClub))
        SocialMediaNews::NewMessage(isManager ? SocialMediaEntryType::NewsBarManagerAppointed
                                              : SocialMediaEntryType::NewsBarStaffAppointed,
                                    _club, nullptr, nullptr, &hiree, static_cast<int>(role), term);
    _club->UpdateStaffRating();
    Settle(hiree, CareerStep::Joins);
    if (isManager)
        ++hiree._careerStats._clubsManaged;
}

/// A filled seat needs no search. Whoever looked for one assistant stops looking for the other when he is there too.
void StaffController::CloseSearches(StaffType filledRole)
{
    const auto isOver = [&](const StaffSearch& search) {
        const bool isOtherAssistant = Staff::IsAssistantRole(filledRole) && Staff::IsAssistantRole(search->_type);
        return search->_type == filledRole || (isOtherAssistant && !IsVacant(search->_type));
    };
    for (const StaffSearch& search : _currentSearches)
        if (isOver(search))
            StaffTransferMarket::RemoveSearchRequest(search);
    std::erase_if(_currentSearches, isOver);
}

/// The role is taken: whoever else applied or was recommended needs no answer.
void StaffController::ClearApplications(StaffType role)
{
    MailManager::ClearMailWithArg(MailType::ManagerStaffRecommend, static_cast<int>(role));
    MailManager::ClearMailWithArg(MailType::MultipleStaffJobApply, static_cast<int>(role));
}

/// He goes on in another role at the same club.
void StaffController::ChangeStaffRole(Staff& staff, StaffType newRole)
{
    const StaffType oldRole = staff._position;
    if (staff._currentClub != _club || newRole == oldRole)
        return;
    Detach(newRole);
    Seat(newRole) = &staff;
    staff.SetStaffRole(newRole);
    Vacate(oldRole);
    _club->UpdateStaffRating();
    if (!IsMyClub())
        return;

    if (newRole == StaffType::Manager)
        StartAfreshWithManager();
    bool& isInterimInCharge = User().userMessageData.PromotedAssistantManagerToManager;
    if (oldRole == StaffType::Manager)
    {
        ForcedTactics::EndTrial(staff);
        isInterimInCharge = false; // he was it
        MailManager::ClearMailOfType(MailType::InterimManagerReturns);
    }
    else if (isInterimInCharge && Staff::IsAssistantRole(oldRole) &&
             MailManager::DoesMailExist(MailType::InterimManagerReturns))
        RestoreManagerToAssistantManager();

    constexpr int kApplicants = 6;
    const bool boardFindsHim = User().userRole == UserRole::Coach && oldRole == StaffType::CommercialManager;
    if (IsSupportRole(oldRole) && GenerateApplicantsForSupportStaffRole(oldRole, true, kApplicants) && !boardFindsHim)
        TickerTapeList::NewMessage(_club, TickerTapePanelType::SupportStaffApplicants, "", "ButtonOkay", -1,
                                   static_cast<int>(oldRole));
    ClearApplications(newRole);
}
