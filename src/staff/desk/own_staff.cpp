/*
 * Answers what the user may do with the staff of his club, and acts on his clicks. The Can and Is
 * functions are plain tests, while the On functions check the obstacles in a fixed order and end
 * in a warning, a queued question or the next screen. Changes to contracts and roles first pass
 * the season and spending checks, then the man's own wishes, which a paid approach to his agent
 * can override. People from outside are passed on to StaffRecruitment.
 */
#include "staff/desk/own_staff.h"

#include "calendar/diary/diary_manager.h"
#include "finance/money.h"
#include "goals/store_manager.h"
#include "messages/dialogues/dialogues.h"
#include "messages/mail_manager.h"
#include "show/goals.h"
#include "show/staff.h"
#include "squad/squad_controller.h"
#include "staff/desk/desk_words.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/staff_controller.h"
#include "transfers/deals/talks.h"
#include "world/date_manager.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
// A false result ends the matter for the caller, which adds no message of its own. Out of season
// the club explains why; in season the spending check decides for the post he holds.
bool CheckContractsMayChange(const Staff& member)
{
    if (!DateManager::IsOutOfSeason())
        return StaffRecruitment::CheckSpending(member._position);
    Desk::ClubSays("NoTransactions");
    return false;
}

/// He retires, or has waited so long for an offer that he has made other plans.
bool HasMadeUpHisMind(const Staff& member)
{
    return member.IsRetiring() || member.GetRemainingContractDays() < member.GetDaysToContractDeadline();
}
}

// Without a club of the user's own nobody is his. The null test matters because somebody without a
// club would otherwise match a missing one.
bool OwnStaff::IsOwn(const Staff& person) { return MyClub() && person.GetClub() == MyClub(); }
bool OwnStaff::IsEmployee(const Staff& person) { return IsOwn(person) && person._staffID >= 0; }

bool OwnStaff::CanBeTrained(const Staff& member)
{
    constexpr int kHasLearntItAll = 90;
    // A man on a course can't be sent on a second one until the first is over.
    return IsEmployee(member) && member.GetRating() < kHasLearntItAll &&
           !TickerTapeList::IsStaffTrainingInProgress(&member);
}

/// No course takes a man far beyond the level of the players with whom he works.
const char* OwnStaff::ObstacleToCourse(const Staff& member)
{
    // At a club rated 60 the limit is 65: a man of 65 may go, one of 66 may not. At a club rated
    // 83 the sum would be 88, so the limit of 85 holds. Somebody rated 86 to 89 thus passes
    // CanBeTrained and still meets an obstacle here.
    constexpr int kOldestStudent = 58, kBestStudent = 85, kAheadOfClub = 5;
    if (member.GetAge() > kOldestStudent || member.IsRetiring())
        return "StaffToOld";
    // The result is the term for the warning, and null means that nothing stands in the way.
    return member.GetRating() > std::min(kBestStudent, MyClub()->GetClubRating() + kAheadOfClub) ? "StaffNoTraining"
                                                                                                 : nullptr;
}

// A click doesn't start the course. It queues a question that carries the man's id, so that the
// answer can be tied to him.
void OwnStaff::OnClickTraining(Staff& member)
{
    if (const char* obstacle = ObstacleToCourse(member))
        TickerTapeList::ShowWarning(&member, Desk::Words(obstacle));
    else
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::TrainingConf, "Cancel", "ButtonOkay",
                                   TickerTapeList::kFirst, member._staffID);
}

bool OwnStaff::CanBeCheeredUp(const Staff& member)
{
    // The comparison needs the morale states to be listed from good to bad, with Unhappy and what
    // is worse at the end.
    return IsEmployee(member) && Utils::GetMoraleState(member._morale) >= Utils::MoraleState::Unhappy;
}

void OwnStaff::OnCheerUp(Staff& member)
{
    // Asked again, so that a call for somebody who has cheered up since takes no payment.
    if (!CanBeCheeredUp(member))
        return;
    // Listeners hear of the change only when the purchase went through; otherwise the user is
    // shown where to get coins.
    if (StoreManager::PurchaseStaffMoraleBoost(&member))
        Dialogues::OnStaffDataChange.Raise();
    else
        Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
}

bool OwnStaff::CanOfferContract(Staff& member)
{
    // An acceptance blocks a new offer just as a refusal does, until the mail is gone.
    constexpr MailType kAnswers[] = {MailType::ContractRenewalRejected, MailType::ContractNotAgreedHC,
                                     MailType::ContractRenewalAccepted};
    return IsEmployee(member) && std::ranges::none_of(kAnswers, [&](MailType kind) {
               return MailManager::DoesMailForStaffExist(kind, &member);
           });
}

// The first case that fits decides, so their order is part of the rules. Having paid for the
// approach skips the first four, which are about his willingness, but not the one about the time
// left on his contract. A retiring man of 71 is beyond persuading; one of 70 falls through to the
// cases for those who have made up their minds, where the board's wage limit comes before the
// agent's answer.
void OwnStaff::OnClickRenewContract(Staff& member)
{
    constexpr int kTooOldToPersuade = 71, kMostMonthsLeft = 18;
    if (!CheckContractsMayChange(member))
        return;
    const bool isPaid = Desk::IsPaidFor(member);
    if (!isPaid && !member.IsRetiring() && !member.IsStaffMemberAttractedToNewContract())
        Desk::AgentSays(member, "ThankYouClientNotInterestedNewChallenge");
    else if (!isPaid && member.IsRetiring() && member.GetAge() >= kTooOldToPersuade)
        Desk::AgentSays(member, "ThankYouClientNotInterestedWillLeave");
    else if (!isPaid && HasMadeUpHisMind(member) && !Talks::CanAffordWages(0))
        Desk::ClubSays("BoardBlocksOffers"); // before his agent is paid to hear terms that the board won't sign
    else if (!isPaid && HasMadeUpHisMind(member))
        TickerTapeList::ShowWarning(Utils::GetAgent(&member), Desk::Words("ThankYouClientNotInterestedWillLeave"),
                                    &member, false);
    else if (member.GetRemainingContractMonths() > kMostMonthsLeft)
        Desk::AgentSays(member, "ThankYouClientNotInterestedYearsLeft");
    else if (User().userRole == UserRole::Coach)
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ExtendStaffDealAsCoach, "Back", "",
                                   TickerTapeList::kFirst, member._staffID);
    else
        Show::StaffContractTalks(&member, member._position);
}

bool OwnStaff::CanForceThroughTermination(const Staff& member)
{
    // The mail is the sign that somebody is on his way back from the manager's job and needs his
    // seat.
    return Staff::IsAssistantRole(member._position) && MailManager::DoesMailExist(MailType::InterimManagerReturns);
}

void OwnStaff::OnClickTerminateContract(Staff& member)
{
    if (DateManager::IsOutOfSeason() && !CanForceThroughTermination(member))
        return Desk::ClubSays("NoTransactions");
    // Nothing is ended yet. The question carries the id and the severance worked out at this
    // moment.
    TickerTapeList::NewMessage(Utils::GetAgent(&member), TickerTapePanelType::TerminateClientContractStaff, "Reject",
                               "Accept", TickerTapeList::kFirst, member._staffID, member.GetDefaultSeverance());
}

bool OwnStaff::IsAlternativeRoleAvailable(const Staff& member)
{
    return IsEmployee(member) && std::ranges::any_of(member.GetPotentialRolesForStaff(), [&](StaffType role) {
               // Moving from one assistant's seat to the other is no new job, so a vacancy there
               // doesn't count.
               const bool isSameJob = Staff::IsAssistantRole(role) && Staff::IsAssistantRole(member._position);
               return !isSameJob && MyClub()->_staffController->IsVacant(role);
           });
}

void OwnStaff::OnOfferNewRole(Staff& member)
{
    if (!CheckContractsMayChange(member))
        return;
    // Once the user has paid for the approach, neither his plans nor his lack of interest stops
    // the talk.
    if (!Desk::IsPaidFor(member) && HasMadeUpHisMind(member))
        Desk::AgentSays(member, "ThanksForInterestClientLeaveEndOfDeal");
    else if (!Desk::IsPaidFor(member) && !member.IsStaffMemberAttractedToNewContract())
        Desk::AgentSays(member, "ThankYouClientNotInterestedNewChallenge");
    else
        Show::StaffRoles(&member);
}

bool OwnStaff::IsStepDown(const Staff& person, StaffType role)
{
    // A role of equal value is no step down. For outsiders this is false, whatever the role.
    return IsOwn(person) && person.GetStaffRoleChangeValue(role) < 0;
}

// Ownership comes first, because an outsider takes the hiring route with its own checks. For his
// own man the refusal comes before the check of the facilities, which the new role must pass
// before talks open.
void OwnStaff::OnDoOfferNewRole(Staff& person, StaffType role)
{
    if (!IsOwn(person))
        StaffRecruitment::OnDoGoToSalary(person, role);
    else if (IsStepDown(person, role))
        Desk::AgentSays(person, "StaffRejectsOfferLowRep");
    else if (StaffRecruitment::CheckFacilities(role))
        Show::StaffContractTalks(&person, role);
}

bool OwnStaff::CanBePromoted(const Staff& member)
{
    return IsEmployee(member) && Staff::IsAssistantRole(member._position) &&
           MyClub()->_staffController->IsVacant(StaffType::Manager);
}

void OwnStaff::OnPromoteStaffMember(const Staff& assistant)
{
    // The question carries his seat and not his id, unlike the others here, so the seat has to be
    // turned back into a person when it is answered.
    TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::PromoteAssistantManagerToManagerAllSeason, "Decline", "",
                               TickerTapeList::kFirst, static_cast<int>(assistant._position));
}

bool OwnStaff::IsInterimManager(const Staff& member)
{
    // The flag belongs to the user's story and not to the man, so it means something only together
    // with the manager's seat.
    return IsEmployee(member) && member._position == StaffType::Manager &&
           User().userMessageData.PromotedAssistantManagerToManager;
}

void OwnStaff::OnSetPlayingStyle(Staff& coach)
{
    using enum TickerTapePanelType;
    constexpr int kControlling = 5;
    // Agreement is tested first: a controlling coach who already likes the user's style says so
    // instead of refusing.
    if (static_cast<int>(coach.GetPreferredPlaystyle()) == User().PreferredPlaystyle)
        Desk::Replies(coach, CoachAgreesWithPlaystyle);
    else if (coach._personality == kControlling)
        Desk::Replies(coach, CoachWontAdoptPlaystyle);
    else
        TickerTapeList::NewMessage(&coach, CoachAdoptPlaystyle, "BtnNo", "BtnYes", TickerTapeList::kFirst);
}

/// For long injuries, at clubs whose own medical centre can't do as much.
bool OwnStaff::IsSquadRehabOnOffer()
{
    constexpr float kLongInjuryDays = 14;
    // An average of exactly 14 days isn't long enough, and the cooldown must have run out
    // completely.
    return MyClub()->_squadController->GetAverageDaysUntilInjuriesRecovered() > kLongInjuryDays &&
           MyClub()->_medicalLevel < Club::medicalLevelForFreeSpecialistRehab &&
           User().diary.squadRehabCooldownDaysRemaining == 0;
}

Staff* OwnStaff::Neighbour(const Staff& member, int direction)
{
    using enum StaffType;
    // The order of this ring is the order in which the user leafs through his staff. The manager
    // and the commercial manager aren't in it, so they have no neighbours.
    constexpr StaffType kRing[] = {AssistantManager1, AssistantManager2, HeadCoach,       GKCoach,
                                   U23Manager,        AcademyManager,    SportsScientist, Physiotherapist,
                                   HeadScout,         OverseasScout,     YouthScout};
    constexpr int kSeats = std::size(kRing);
    const auto start = static_cast<int>(std::ranges::find(kRing, member._position) - kRing);
    if (!member.GetClub() || start == kSeats)
        return nullptr;
    // Adding the 11 seats keeps the index from going below zero for a direction of -1. From the
    // first assistant (0) a step back gives (0 + 11 - 1) % 11 = 10, the youth scout. Empty seats
    // and caretakers' are passed over, and step 11 comes back to where it began, which is how he
    // can be his own neighbour.
    for (int step = 1; step <= kSeats; ++step)
        if (Staff* holder = member.GetClub()->GetStaffMember(kRing[(start + kSeats + direction * step) % kSeats]);
            StaffController::IsReal(holder))
            return holder;
    return nullptr;
}

int OwnStaff::UsersPay(const Club& club)
{
    if (&club != MyClub())
        return 0;
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    // The wage is added when the user himself sits in the manager's seat; a hired manager's wage
    // isn't his.
    return Money::Sum(User().GetDirectorSalaryAsCash(),
                      manager && manager->_staffID == Staff::kUser ? manager->Wage() : 0);
}

std::vector<Staff*> OwnStaff::ExpiringContracts(const Club& club)
{
    std::vector<Staff*> expiring;
    std::ranges::copy_if(club._staffController->GetAllStaff(), std::back_inserter(expiring), [](const Staff* member) {
        // Empty entries and people without a proper id are left out. Exactly 12 months left
        // doesn't count as expiring.
        return member && member->_staffID >= 0 && member->GetRemainingContractMonths() < 12;
    });
    return expiring;
}
