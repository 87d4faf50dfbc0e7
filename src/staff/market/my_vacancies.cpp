#include "messages/newspaper_headline.h"
#include "staff/market/staff_transfer_market.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/mail/mail.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "squad/tactics/managers_demands.h"
#include "staff/contract_terms.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

using ManagerControl = RUDUser::ManagerControl;

namespace
{
constexpr int kDaysWithoutManager = 14; // then the club takes the choice out of the user's hands
constexpr int kDaysWithoutStaff = 12;
constexpr int kDaysBetweenTries = 3;

struct Terms
{
    int wage = 0, fee = 0;
    int cost = 0; // to the club on the day that he signs, the fee included
};

/// What he wants, and what his club asks for him while his contract lasts.
Terms TermsFor(Staff& person, Club& club, StaffType role, int years)
{
    Terms terms;
    int agentDemands = 0;
    person.GetNewMinimumAndAgentDemands(&club, role, agentDemands, terms.wage);
    if (person._currentClub && person.GetRemainingContractMonths() > 2)
        person.GetCompensationValue(&club, terms.fee);
    terms.cost = terms.fee + FinanceController::GetAgentFee(terms.wage, years, Utils::GetAgent(&person)) +
                 FinanceController::GetSigningOnFee(terms.wage, years, person._currentClub != nullptr);
    return terms;
}

Terms Sign(Staff& person, Club& club, StaffType role, int years)
{
    const Terms terms = TermsFor(person, club, role, years);
    club._staffController->Hire(person, terms.wage, terms.fee, years, -1, role);
    StaffTransferMarket::NotifyActiveOffersOfStaffMovementWhenForceHiring(person);
    return terms;
}

/// A chairman may take his time, and summer is no time for haste.
bool MayForceHire(Date day)
{
    const bool isSummer = day >= Date(day.Year(), 6, 1) && day <= Date(day.Year(), 7, 7);
    return User().userRole != UserRole::Chairman && !isSummer;
}

bool IsTime(Date day, int daysOfSearch, StaffType role)
{
    const int limit = role == StaffType::Manager ? kDaysWithoutManager : kDaysWithoutStaff;
    return MayForceHire(day) &&
           (daysOfSearch == limit || (daysOfSearch > limit && daysOfSearch % kDaysBetweenTries == 0));
}

/// The club appoints the best it can get. False when there is nobody.
bool ForceHire(Club& club, const StaffSearchRequest& search)
{
    Staff* person = StaffTransferMarket::FindNextBestStaffMemberForClub(&club, search._type, search._rejectees, true);
    if (!person)
        return false;
    if (search._type == StaffType::Manager)
        User().managerInterviewConditions = ManagerControl::None;
    const Terms terms = Sign(*person, club, search._type, ContractTerms::GetRandomAgentTerm(*person));
    Letter{.kind = MailType::ManagerForceHire,
           .staff = person,
           .club = &club,
           .values = {terms.fee, terms.wage, terms.cost},
           .urgency = Urgency::None}
        .Send();
    return true;
}

/// A chairman without a manager hears from the club, then from the captain, then reads about it. Nobody likes it.
void ComplainToChairman(Club& club, int days)
{
    constexpr int kFortnight = 14;
    if (days < 1 || days % kFortnight != 0)
        return;
    if (days % (3 * kFortnight) == 0)
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::NoManagerHired, -1, {}, -1, -1, 1);
    else if (Player* spokesman = club._squadController->GetSpokesman(); spokesman && days % (2 * kFortnight) == 0)
        TickerTapeList::NewMessage(spokesman, TickerTapePanelType::ManagerNotInPlacePlayer, "", "ButtonOkay");
    else
        TickerTapeList::NewMessage(&club, TickerTapePanelType::ManagerNotInPlace, "", "ButtonOkay");
    MoraleManager::AdjustAllStaffMoraleByPercentage(&club, -5);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(&club, -5);
    MoraleManager::UpdateFansConfidenceInYou(-5);
}

void LookForManager(Club& club, StaffSearchRequest& search)
{
    if (User().userRole == UserRole::Chairman)
        ComplainToChairman(club, search._searchDuration);
    else if (IsTime(DateManager::gameDate, search._searchDuration, search._type) && ForceHire(club, search))
        return;
    ++search._searchDuration;
}

/// Whether the manager fills this seat without asking the user.
bool IsManagersChoice(const Club& club, StaffType role)
{
    const RUDUser& user = User();
    const bool isManagersClub = user._managerHireConditions < ManagerControl::ReleaseStaff;
    if (Staff::IsAssistantRole(role) || role == StaffType::HeadCoach)
        return isManagersClub;
    const bool userDecides = !isManagersClub && (!IsFootballRole(user.userRole) || user.hireSupportStaff);
    return !userDecides && (role == StaffType::AcademyManager || club._staffController->CanHireU23Manager());
}

bool CanStayEmpty(StaffType role) { return role == StaffType::U23Manager || role == StaffType::AssistantManager2; }

/// The manager's men stay as long as he does.
void LetManagerHire(Club& club, const Staff& manager, const StaffSearchRequest& search)
{
    Staff* person = StaffTransferMarket::FindNextBestStaffMemberForClub(&club, search._type, search._rejectees, false);
    if (!person)
        return;
    const float years = static_cast<float>(manager.GetRemainingContractMonths()) / 12;
    const Terms terms = Sign(*person, club, search._type, std::max(engine::Truncate(engine::Rounded(years)), 1));
    Letter{.kind = terms.fee > 0 ? MailType::StaffTransferComplete : MailType::NewContractOfferConfirmed,
           .staff = person,
           .values = {terms.wage, terms.cost},
           .urgency = Urgency::None,
           .expiry = 5,
           .delay = 1}
        .Send();
}

/// Each recommendation names somebody else.
void Recommend(Club& club, const Staff& manager, StaffSearchRequest& search)
{
    Staff* person = StaffTransferMarket::FindNextBestStaffMemberForClub(&club, search._type, search._rejectees, false);
    if (!person)
        return;
    Letter{.kind = MailType::ManagerStaffRecommend,
           .sender = manager._name,
           .staff = person,
           .club = &club,
           .values = {static_cast<int>(search._type)},
           .urgency = Urgency::None,
           .expiry = 14}
        .Send();
    search._rejectees.push_back(person->_staffID);
}

void LookForStaff(Club& club, StaffSearchRequest& search)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    if (!StaffController::IsReal(manager))
        return;
    if (IsManagersChoice(club, search._type))
    {
        LetManagerHire(club, *manager, search);
        return;
    }
    const int days = search._searchDuration;
    if (!CanStayEmpty(search._type))
    {
        if (IsTime(DateManager::gameDate, days, search._type) && ForceHire(club, search))
            return;
        if (!IsFootballRole(User().userRole) && (days == 1 || days == 7))
            Recommend(club, *manager, search);
    }
    ++search._searchDuration;
}
}

int StaffTransferMarket::NumOpenOffersForStaffInThisRole(StaffType role)
{
    int count = 0;
    for (const auto& [staffID, list] : ActiveOffers)
        count += static_cast<int>(std::ranges::count_if(list.offers, [role](const StaffTransferOffer& offer) {
            const bool isSameSeat =
                offer.role == role || (Staff::IsAssistantRole(offer.role) && Staff::IsAssistantRole(role));
            return offer._club && offer._club == MyClub() && isSameSeat;
        }));
    return count;
}

/// Whom he can't name today he finds later: for about the same wage, but at another club, with a year to run there.
/// When nobody is keen, a free man who could be persuaded shows what they will cost.
PriceOfStaff StaffTransferMarket::ForeseeManagersHires(Staff& manager, Club& club, int years)
{
    constexpr float kUsualCompensation = 0.75f * 52; // weeks of his wage
    const std::vector<StaffType> seats = SeatsOfHisChoice(club, User().managerInterviewConditions);
    PriceOfStaff price;
    int compensations = 0;
    std::vector<int> chosen = {manager._staffID};
    const auto choose = [&](Staff& person, StaffType role) {
        const Terms terms = TermsFor(person, club, role, std::max(years, 1));
        price.wages += terms.wage;
        price.fees += terms.cost;
        compensations += terms.fee;
        chosen.push_back(person._staffID);
    };
    club._staffController->AskUnder(manager, [&] {
        for (const StaffType role : seats)
            if (Staff* person = FindNextBestStaffMemberForClub(&club, role, chosen, false))
                choose(*person, role);
        if (chosen.size() > 1 || seats.empty())
            return;
        if (const auto people = GetPotentialStaffForRole(club, seats.front(), {.freeAgentsOnly = true});
            !people.empty())
            choose(*people.front(), seats.front());
    });
    const int named = static_cast<int>(chosen.size()) - 1;
    if (named == 0)
        return price;
    const float others = static_cast<float>(seats.size()) / static_cast<float>(named) - 1;
    const float theirFees = others * (price.fees - compensations + kUsualCompensation * price.wages);
    return {price.wages + engine::Truncate(others * price.wages), price.fees + engine::Truncate(theirFees)};
}

/// A day of the user's vacancies: the manager fills them, recommends somebody, or the club loses its patience.
void StaffTransferMarket::ProcessSearchesForMyClub()
{
    Club* club = MyClub();
    if (!club)
        return;
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        const StaffSearch search = DoesRequestExistForClub(*club, role);
        if (!search || !search->_active || !StaffController::IsKeyRole(role) || NumOpenOffersForStaffInThisRole(role))
            continue;
        if (role == StaffType::Manager)
            LookForManager(*club, *search);
        else
            LookForStaff(*club, *search);
    }
}

std::optional<Date> StaffTransferMarket::LastDayToFill(StaffType role)
{
    const Club* club = MyClub();
    const StaffSearch search = club ? DoesRequestExistForClub(*club, role) : nullptr;
    if (!search || !search->_active || User().userRole == UserRole::Chairman || !StaffController::IsKeyRole(role) ||
        CanStayEmpty(role))
        return std::nullopt;
    const bool awaitsManager = !StaffController::IsReal(club->GetStaffMember(StaffType::Manager));
    if (role != StaffType::Manager && (awaitsManager || IsManagersChoice(*club, role)))
        return std::nullopt;
    int days = search->_searchDuration;
    Date day = DateManager::gameDate;
    for (; !IsTime(day, days, role); ++days)
        day = day.AddDays(1);
    return day;
}

std::string StaffTransferMarket::WhoFills(StaffType role)
{
    const std::optional<Date> lastDay = LastDayToFill(role);
    if (!lastDay)
        return "";
    int days = DoesRequestExistForClub(*MyClub(), role)->_searchDuration;
    Date day = DateManager::gameDate;
    bool hasTried = false;
    for (int tries = 0; tries < kDaysBetweenTries; ++tries)
    {
        day = day.AddDays(-1);
        hasTried = hasTried || IsTime(day, --days, role);
    }
    return Utils::StringFormat(engine::Terms::Get(hasTried ? "MailPostNobodyFound" : "MailPostDeadline"),
                               Utils::ToDateString(*lastDay, "d MMMM"));
}

/// The day after a key seat fell vacant, the five most suitable people without a job apply for it. The support staff
/// write by themselves.
void StaffTransferMarket::SetUpStaffApplicants(StaffType role)
{
    constexpr int staffRoleApplicants = 5;
    if (!MyClub() || !StaffController::IsKeyRole(role))
        return;
    role = MyClub()->_staffController->SeatFor(role);
    const std::vector<Staff*> interested =
        GetPotentialStaffForRole(*MyClub(), role, {.interestedOnly = true, .likesFacilities = true});
    const auto applies = [](const Staff* person) {
        return !person->_currentClub && !StaffRecruitment::ObjectingManager(*person);
    };
    std::string ids;
    for (const Staff* person : interested | std::views::filter(applies) | std::views::take(staffRoleApplicants))
        ids += std::to_string(person->_staffID) + ",";
    if (ids.empty())
        return;
    MailManager::ClearMailWithArg(MailType::MultipleStaffJobApply, static_cast<int>(role));
    Letter{.kind = MailType::MultipleStaffJobApply,
           .staff = interested.front(),
           .values = {static_cast<int>(role)},
           .text = ids,
           .urgency = Urgency::None,
           .delay = 1}
        .Send();
}

/// By letter. Support staff of the class that the club can expect are glad of any post that is open.
bool StaffTransferMarket::HasApplied(const Staff& person, StaffType role)
{
    if (!MyClub() || person._clubID != Club::FREE_AGENT)
        return false;
    const StaffController& seats = *MyClub()->_staffController;
    role = seats.SeatFor(role);
    if (!seats.IsVacant(role))
        return false;
    if (StaffController::IsSupportRole(role) &&
        seats.IsWithinSupportStaffRating(role, person.GetRating(), person.GetAge()))
        return true;
    return std::ranges::any_of(MailManager::GetMail(false), [&](const Mail* mail) {
        return mail->_mailType == MailType::MultipleStaffJobApply && mail->_value1 == static_cast<int>(role) &&
               std::ranges::count(mail->GetListedIDs(), person._staffID) > 0;
    });
}

bool StaffTransferMarket::IsIntegralStaffRole(StaffType role)
{
    return role >= StaffType::Max || StaffController::ShouldHireCaretaker(role);
}

/// Nobody applies unasked for a seat that a club can leave empty, nor to be its second assistant.
bool StaffTransferMarket::NeedToSetUpStaffApplicantsForRole(StaffType role, Club* club)
{
    using enum StaffType;
    constexpr StaffType kOptional[] = {OverseasScout,   U23Manager,     GKCoach,       DefensiveCoach,
                                       PossessionCoach, AttackingCoach, SetPieceCoach, YouthScout};
    if (club && Staff::IsAssistantRole(role))
        return !StaffController::IsReal(club->GetAssistantManager());
    return std::ranges::count(kOptional, role) == 0;
}
