#include "staff/staff_controller.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <optional>

using engine::Truncate;
using ManagerControl = RUDUser::ManagerControl;

namespace
{
/// A long search makes a club offer more, up to twice as much.
float UrgencyOf(const StaffSearchRequest& search)
{
    return 1 + std::min(0.02f * static_cast<float>(search._totalDays), 1.0f);
}

float ForGap(float ratingGap) { return ratingGap * 0.05f + 1; }

/// How easily the club gets him. Free agents are easier, the more so after refusals; none when he is out of reach.
std::optional<int> Availability(const Staff& person, const StaffSearchRequest& search, int wage)
{
    if (person._clubID == Club::FREE_AGENT)
        return std::min(static_cast<int>(search._rejectees.size()) + 2, 7);
    Club& club = *search._requestee;
    const float gap = person.GetRatingForRole(search._type) - static_cast<float>(club.GetClubRating());
    const int compensation =
        (person.GetRemainingContract() + 10) * Truncate(ForGap(gap) * static_cast<float>(person.Wage())) / 4;
    const FinanceController& accounts = *club._financeController;
    const int limit = std::max(accounts.GetRemainingTransferBudget(true), 24 * accounts.GetAverageWage());
    if (search._type != StaffType::Manager && compensation > limit)
        return std::nullopt;
    return Truncate(UrgencyOf(search) * static_cast<float>(wage)) < person.Wage() ? -11 : -1;
}

/// A club's own men and those who play its way are preferred; none for somebody whom it can't afford.
std::optional<int> Score(const Staff& person, const StaffSearchRequest& search)
{
    Club& club = *search._requestee;
    const bool isManager = search._type == StaffType::Manager;
    const int wage = club._staffController->GetWageOffer(person, search._type);
    if (person.GetMinimumWage() > static_cast<float>(wage))
        return std::nullopt;
    const std::optional<int> availability = Availability(person, search, wage);
    if (!availability)
        return std::nullopt;

    const int gap = Truncate(person.GetRatingForRole(search._type)) - club.GetClubRating();
    int score = 2 * gap + (gap >= 0 ? 1 : 0) + *availability;
    if (person._countryID == club._countryID)
        score += std::min(club.GetTier(true), 5);
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const auto style = isManager ? static_cast<PlayStyle>(club._playingStyle) : manager->GetPreferredPlaystyle();
    if (person.GetPreferredPlaystyle() == style)
        score += 3;
    const Club* myClub = MyClub();
    if (isManager && myClub && person._currentClub == myClub && person._position == StaffType::Manager)
        score += myClub->GetManagerHonorsScore();
    return score;
}

/// Who can't be had is not considered again.
Staff* BestApplicant(StaffSearchRequest& search)
{
    Staff* best = nullptr;
    int bestScore = 0;
    std::vector<int> refused;
    for (const StaffKeyPair& applicant : search._applicants)
    {
        if (!applicant._staff)
            continue;
        const std::optional<int> score = Score(*applicant._staff, search);
        if (!score)
            refused.push_back(applicant._staffID);
        else if (!best || *score > bestScore)
        {
            best = applicant._staff;
            bestScore = *score;
        }
    }
    search._rejectees.insert(search._rejectees.end(), refused.begin(), refused.end());
    return best;
}

StaffTransferOffer PrepareOffer(const Staff& person, const StaffSearch& search)
{
    Club& club = *search->_requestee;
    StaffTransferOffer offer(club, search->_type, search);
    const int wage = club._staffController->GetWageOffer(person, search->_type);
    int fee = 0;
    if (person._clubID != Club::FREE_AGENT)
    {
        const int gap = std::max(Truncate(person.GetRatingForRole(search->_type)) - club.GetClubRating(), -4);
        const int weeks = std::min(person.GetRemainingContract(), 104) + 10;
        fee = std::max(5 * wage, weeks * Truncate(ForGap(static_cast<float>(gap)) * static_cast<float>(wage)) / 4);
    }
    const float urgency = UrgencyOf(*search);
    offer._wageAmount = Truncate(urgency * static_cast<float>(wage));
    offer._feeAmount = Truncate(Utils::RoundToSignificantFigure(urgency * static_cast<float>(fee)));
    return offer;
}
}

void StaffController::ProcessStaffActions(bool myClub)
{
    if (myClub)
        ProcessSearchRequestsForMyClub();
    else
        ProcessSearchRequests();
}

/// Manager, head coach and academy manager every computer club wants, the others only those that are big and rich
/// enough; and not in the weeks in which contracts end.
bool StaffController::ContinueSearchRequestForStaffAtClub(StaffType role, const Club& forClub)
{
    const int need = 6 * forClub._financeController->_financialHealth + 4 * forClub.GetTier(true);
    const Date today = DateManager::gameDate;
    const bool isSettling = today.Month() == June && today.Day() <= 21;
    switch (role)
    {
    case StaffType::Manager:
    case StaffType::HeadCoach:
    case StaffType::AcademyManager:
        return true;
    case StaffType::AssistantManager1:
        return !isSettling && (need < 24 || !IsReal(forClub.GetAssistantManager()));
    case StaffType::AssistantManager2:
        return !isSettling && need < 24;
    case StaffType::U23Manager:
        return !isSettling && need < 30 && forClub._staffController->AreFacilitiesGoodEnoughForU23Squad();
    default:
        return false;
    }
}

bool StaffController::AddSearchRequest(const StaffSearch& search)
{
    if (std::ranges::find(_currentSearches, search->_type, &StaffSearchRequest::_type) != _currentSearches.end())
        return false;
    // A loaded game brings them role by role, but they are worked off in the order in which they were opened.
    _currentSearches.insert(
        std::ranges::upper_bound(_currentSearches, search->_requestID, {}, &StaffSearchRequest::_requestID), search);
    return true;
}

void StaffController::OpenSearch(StaffType role)
{
    const auto search = std::make_shared<StaffSearchRequest>(*_club, role);
    StaffTransferMarket::AddSearchRequest(search);
    _currentSearches.push_back(search);
}

/// A computer club looks for whom it misses, and makes an offer to the best applicant.
void StaffController::ProcessSearchRequests()
{
    std::erase_if(_currentSearches,
                  [](const StaffSearch& search) { return search->_stage == TransferStage::AwaitingDeletion; });
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        const bool isSearching =
            std::ranges::find(_currentSearches, role, &StaffSearchRequest::_type) != _currentSearches.end();
        if (IsVacant(role) && !isSearching && ContinueSearchRequestForStaffAtClub(role, *_club))
            OpenSearch(role);
    }
    for (const StaffSearch& search : _currentSearches)
        if (search->_stage == TransferStage::OfferMade && !StaffTransferMarket::AwaitsAnswer(*search))
            search->SearchOn(nullptr);
    for (std::size_t i = _currentSearches.size(); i > 0; --i)
        if (const StaffSearch& search = _currentSearches[i - 1];
            !search->_active && search->_stage == TransferStage::ApplicantsFound)
            ChooseApplicant(search);
}

void StaffController::ChooseApplicant(const StaffSearch& search)
{
    Staff* best = BestApplicant(*search);
    search->_applicants.clear();
    if (!best)
    {
        search->SearchOn(nullptr);
        return;
    }
    const StaffTransferOffer offer = PrepareOffer(*best, search);
    if (StaffTransferMarket::MakeOffer(best, offer))
    {
        _club->_financeController->WithholdTransferFunds(offer._feeAmount);
        search->_stage = TransferStage::OfferMade;
    }
    else
        search->SearchOn(best);
}

/// Which of his club's vacancies the user leaves to others depends on his job and on what he lets the manager decide.
bool StaffController::IsSearchedForMyClub(StaffType role) const
{
    const RUDUser& user = User();
    const bool isFootballMan = IsFootballRole(user.userRole);
    const bool managesYouth =
        isFootballMan ? user.hireSupportStaff : user._managerHireConditions > ManagerControl::HireMinorStaff;
    switch (role)
    {
    case StaffType::Manager:
    case StaffType::HeadCoach:
    case StaffType::AssistantManager1:
        return true;
    case StaffType::AssistantManager2:
        return !isFootballMan && user._managerHireConditions <= ManagerControl::HireMajorStaff;
    case StaffType::AcademyManager:
        return !managesYouth;
    case StaffType::U23Manager:
        return !managesYouth && AreFacilitiesGoodEnoughForU23Squad();
    default:
        return false;
    }
}

void StaffController::ProcessSearchRequestsForMyClub()
{
    const bool oneAssistantIsEnough =
        IsFootballRole(User().userRole) || User()._managerHireConditions > ManagerControl::HireMajorStaff;
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        if (!IsSearchedForMyClub(role))
            continue;
        const bool isCovered =
            role == StaffType::AssistantManager1 && oneAssistantIsEnough && IsReal(GetAssistantManager());
        const StaffSearch search = StaffTransferMarket::DoesRequestExistForClub(*_club, role);
        if (!IsVacant(role) || isCovered)
        {
            if (search)
                StaffTransferMarket::RemoveSearchRequest(search);
            std::erase(_currentSearches, search);
        }
        else if (!search)
            OpenSearch(role);
        else if (!search->_active)
            search->SearchOn(nullptr);
    }
    StaffTransferMarket::ProcessSearchesForMyClub();
}

void StaffController::RejectSearchRequestApproach(const Staff& staff, StaffType forRole)
{
    const auto search = std::ranges::find(_currentSearches, forRole, &StaffSearchRequest::_type);
    if (search != _currentSearches.end())
        (*search)->SearchOn(&staff);
}

void StaffController::ClearSearchRequests(bool removeFromMarket)
{
    if (!removeFromMarket)
        _currentSearches.clear();
}
