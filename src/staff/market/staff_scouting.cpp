#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
constexpr int kFirstScholar = -10; // the club ids of the academy's scholars, downwards

/// Where he must be watched.
Country CountryOf(const Player& player)
{
    return player._currentClub ? player._currentClub->_countryID : player._countryID;
}
}

/// Scholars are the academy manager's business, players abroad the overseas scout's, if there is one.
Staff* StaffController::GetScoutForPlayer(const Player& player)
{
    if (player._clubID <= kFirstScholar)
        return GetStaffMember(StaffType::AcademyManager);
    Staff* overseas = Seat(StaffType::OverseasScout);
    return overseas && CountryOf(player) != _club->_countryID ? overseas : Seat(StaffType::HeadScout);
}

/// The potential is known at once, for a coin; for two where nobody is at home abroad, for nothing with the best
/// facilities. False without a scout.
bool StaffController::GetPotentialReportDetails(const Player& player, int& coinCost, int& days, int& expeditedCost,
                                                float& expeditedDays)
{
    coinCost = days = expeditedCost = 0;
    expeditedDays = 0;
    const Staff* scout = GetScoutForPlayer(player);
    if (!scout)
        return false;
    const Club* myClub = MyClub();
    const bool isAbroad = player._clubID > kFirstScholar && CountryOf(player) != _club->_countryID &&
                          (!player._currentClub || player._currentClub != myClub);
    const bool hasBestFacilities = myClub && myClub->_scoutingLevel >= Club::GetMaxFacilityTier();
    if (!hasBestFacilities)
        coinCost = expeditedCost = isAbroad && scout->_position != StaffType::OverseasScout ? 2 : 1;
    return true;
}
