#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/morale/user_morale_data.h"
#include "staff/market/staff_transfer_market.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

/// The size of a club, its squad and, at the user's club, the user's name. A better division adds to it.
float Staff::GetAttractiveness(Club* interestedClub) const
{
    const float rating = interestedClub->GetClubRating();
    const float size = interestedClub->GetClubSizeRating();
    float attraction = (3.5f * size + 2.5f * rating) / 6;
    if (interestedClub == MyClub())
    {
        const float name = User().GetRating();
        switch (User().userRole)
        {
        case UserRole::Manager:
            attraction = (name + 4 * rating + 3 * size) / 8;
            break;
        case UserRole::Coach:
            attraction = (0.5f * name + 4 * rating + 3.5f * size) / 8;
            break;
        default:
            attraction = (name + 4.5f * rating + 3.5f * size) / 9;
            break;
        }
        attraction += User().userMessageData.GetClubRepBoostPoints();
    }
    if (_currentClub && _currentClub->_currentLeague && interestedClub->_currentLeague)
        attraction += 2.5f * std::max(_currentClub->GetTier(true) - interestedClub->GetTier(true), 0);
    return attraction;
}

float Staff::GetAttractivenessWithMorale() const
{
    constexpr float kMiserable = 20;
    const DataManager* data = DataManager::Instance();
    if (!data || !data->CurrentUser || !_currentClub || _currentClub != MyClub() || _morale < kMiserable ||
        !_currentClub->GetStaffMember(StaffType::Manager))
        return 0;
    const float attraction =
        (User().GetRating() + 4 * _currentClub->GetClubRating() + 3 * _currentClub->GetClubSizeRating()) * 0.125f +
        (_morale - 50) * 0.2f;
    return attraction >= _rating ? attraction : 0;
}

bool Staff::IsStaffMemberAttractedToNewContract() const { return !_wontRenew && GetAttractivenessWithMorale() > 0; }

/// Good physios and sports scientists want something to work with: a level more for every ten points.
bool Staff::AreFacilitiesGoodEnoughForStaff(Club* interestedClub) const
{
    if (!interestedClub)
        return false;
    const int wanted = _rating <= 50 ? 0 : std::min((_rating + 14) / 10 - 4, 6);
    if (_position == StaffType::SportsScientist)
        return interestedClub->_fitnessLevel >= wanted;
    return _position != StaffType::Physiotherapist || interestedClub->_medicalLevel >= wanted;
}

/// Whom the user has paid to persuade is won over to his club alone.
Staff::ClubApproachResponse Staff::GetApproachResponseForRole(Club* interestedClub, StaffType role) const
{
    const DataManager* data = DataManager::Instance();
    const bool isWonOver =
        data && data->CurrentUser && interestedClub == MyClub() && data->CurrentUser->paidToApproachStaff == _staffID;
    return GetApproachResponseForRole(interestedClub, role, isWonOver);
}

/// Whether he listens to a club that wants him for a role. He must gain by the move, and the club must be good enough
/// for him.
Staff::ClubApproachResponse Staff::GetApproachResponseForRole(Club* interestedClub, StaffType role,
                                                              bool isWonOver) const
{
    using enum ClubApproachResponse;
    const DataManager* data = DataManager::Instance();
    if (GetRoleType(role) != GetStaffType() || _retiring || !interestedClub || !data || !data->CurrentUser ||
        interestedClub->_clubID == _lastClub)
        return NotInterested;
    if (interestedClub == MyClub() && StaffTransferMarket::HasApplied(*this, role))
        return Interested;

    if (_currentClub)
    {
        constexpr float kSmallClub = 45, kWorthIt = 1.4f;
        const float size = interestedClub->GetClubSizeRating();
        const float gain = (size - _currentClub->GetClubSizeRating()) / 6 +
                           (interestedClub->GetClubRating() - _currentClub->GetClubRating()) / 10.0f +
                           (4 - GetRemainingContractMonths() / 12.0f * 2) +
                           (_currentClub->_financeController->_financialHealth -
                            interestedClub->_financeController->_financialHealth) /
                               3.0f +
                           (GetRoleRank(role) - GetRoleRank(_position)) / 3;
        if (size >= kSmallClub && gain < kWorthIt)
            return NotInterested;
    }

    const bool acceptsRole =
        GetStaffType() == StaffType::Manager
            ? WillStaffAcceptManagementRoleFromClub(role, interestedClub) == ManagementRoleResponse::Accept
            : IsDesiredRole(role, true);
    if (!acceptsRole)
        return NotInterested;

    constexpr float kNobodysFirstChoice = 46;
    const float rating = GetRatingForRole(role);
    const float attraction = GetAttractiveness(interestedClub);
    if (rating <= attraction || isWonOver)
        return Interested;
    return rating <= attraction + 2.5f || rating < kNobodysFirstChoice ? Persuadable : NotInterested;
}

/// Clubs let their people talk to clearly bigger ones. A slightly bigger one must also stand well in its league, an
/// equal one must fare far worse than it hoped while his own flies high.
bool Staff::WillClubAcceptApproachFromClub(Club* club) const
{
    if (!_currentClub)
        return true;
    const float lead = club->GetClubSizeRating() - _currentClub->GetClubSizeRating();
    if (lead > 5)
        return true;
    if (lead > 2)
        return club->_leagueRank == 1 || club->_leagueRank < _currentClub->_leagueRank - 4;
    return lead >= 0 && club->_leagueRank > club->_expectedRank + 8 && _currentClub->_leagueRank < 6;
}

/// In percent; -1 for somebody whom nobody would try to take.
int Staff::GetChanceOfStaffBeingPoached() const
{
    if (!_currentClub || GetContractStatus() != ContractStatus::Expiring ||
        _currentClub->_leagueRank >= _currentClub->_expectedRank)
        return -1;
    const int rank = _currentClub->_leagueRank;
    int chance = std::min((_currentClub->_expectedRank - rank) * 10, 60);
    if (rank >= 1 && rank <= 6)
        chance += 30 / rank;
    return chance + engine::Truncate(User().userMoraleData.boardConfidenceInManager);
}
