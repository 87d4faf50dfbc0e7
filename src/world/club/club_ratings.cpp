#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

/// The halves of a split division have numbers of their own, the first pair 6 and 7. Counted as one, all below move up.
int Club::GetTier(int tier, bool countSplitLeaguesAsOne)
{
    return countSplitLeaguesAsOne && tier > 6 ? tier - 1 : tier;
}
int Club::GetTier(bool countSplitLeaguesAsOne) const { return GetTier(_tier, countSplitLeaguesAsOne); }
void Club::SetTier(int newTierExcludingLowerLimit) { _tier = static_cast<std::int8_t>(newTierExcludingLowerLimit); }
int Club::GetFinancialTier() const { return std::min<int>(_tier, 5); }
int Club::GetMaxClubFacilitiesLevel() { return 30; }
int Club::GetMaxFacilityTier() { return 6; }

int Club::GetClubRating()
{
    if (_clubRating < 0)
        UpdateClubRating();
    return _clubRating;
}

void Club::UpdateClubRating()
{
    _clubRating = _squadController->GetClubRating();
    ResetJobDifficulty();
}

int Club::GetStaffRating()
{
    if (_staffRating < 0)
        UpdateStaffRating();
    return _staffRating;
}

void Club::UpdateStaffRating()
{
    _staffRating = _staffController->GetStaffRating();
    ResetJobDifficulty();
}

/// A job is hard with a squad and staff below the league's level, high hopes and little money.
int Club::GetJobDifficulty()
{
    if (!_currentLeague)
        return 0;
    if (calculatedJobDifficulty >= 0)
        return calculatedJobDifficulty;
    const int league = _currentLeague->GetAverageSquadRating();
    const int modesty = static_cast<int>(GetExpectedFinish(_expectedRank, _tier, _countryID)) %
                        static_cast<int>(ExpectedFinish::Promotion);
    const int burden = 5 * (league - GetClubRating()) + 5 * (2 - modesty) + 2 * (league - GetStaffRating()) +
                       5 * _financeController->_financialHealth - 15;
    return calculatedJobDifficulty = engine::Truncate(std::clamp(1.25f * burden + 50, 1.0f, 100.0f));
}

void Club::ResetJobDifficulty() { calculatedJobDifficulty = -1; }

float Club::GetFacilitiesReputation() const
{
    const float levels = 3 * _trainingLevel + 2 * _youthLevel + _stadiumLevel / 2.0f + 5 * _facilitiesLevel / 2.0f +
                         (_medicalLevel + 2 * _fitnessLevel) / 3.0f;
    return 0.25f * levels + (IsCustomClub() ? 2 : 0);
}

/// Division and fans, but never far from what the squad is worth; and the facilities.
float Club::GetClubSizeRating()
{
    const int tier = GetTier(true);
    const float division = tier == 1 ? 75 : 75 - 5 * tier;
    const float fans = std::max(tier / 1.4f, 0.7f) * _fanbase * 0.0000025f;
    const float squad = GetClubRating();
    return std::max(std::min(division + fans, squad + 5), squad - 3) + GetFacilitiesReputation();
}

namespace
{
/// The weight of squad, size and the people in charge.
float BaseAttractiveness(Club& club, const Staff* manager)
{
    const float squad = club.GetClubRating();
    const float size = club.GetClubSizeRating();
    if (&club != MyClub())
        return manager ? (3 * squad + 2 * size) / 5 : (4.5f * squad + 3.5f * size) * 0.125f;

    const float user = User().GetRating();
    if (!manager)
        return (user + 4 * squad + 2 * size) / 7;
    switch (User().userRole)
    {
    case UserRole::Manager:
        return (2.5f * user + 4.5f * squad + 3 * size) / 10;
    case UserRole::Coach:
        return (2 * user + 4.5f * squad + 3.5f * size) / 10;
    default:
        return (0.5f * user + 4 * squad + 2.5f * manager->GetRating() + 3 * size) / 10;
    }
}

bool HasFamousLeague(Country country)
{
    switch (country)
    {
    case Country::England:
    case Country::France:
    case Country::Germany:
    case Country::Italy:
    case Country::Spain:
        return true;
    default:
        return false;
    }
}
}

/// What the club is to a player or manager. Success counts: this season's position in its second half, and last
/// season's in the top division, above all where the world watches.
float Club::GetClubAttractiveness()
{
    float attraction = BaseAttractiveness(*this, GetStaffMember(StaffType::Manager));
    if (DateManager::gameDate.Month() <= May)
        attraction += 2.0f / std::max<int>(_leagueRank, 1) - 1;
    if (GetTier(true) == 1 && _lastSeasonRank >= 1 && _lastSeasonRank <= 8)
        attraction += HasFamousLeague(_countryID) ? std::max((5 - _lastSeasonRank) / 1.5f, 0.0f)
                                                  : std::max((3 - _lastSeasonRank) * 0.5f, 0.0f);
    if (this == MyClub())
        attraction += User().userMessageData.GetClubRepBoostPoints();
    return std::clamp(attraction, 0.0f, 94.0f);
}

/// A famous manager lifts his club a little, an unknown one lowers it.
int Club::GetManagerAttractivenessRating()
{
    const float club = GetClubAttractiveness();
    const Staff* manager = GetStaffMember(StaffType::Manager);
    const float blended = manager ? std::clamp((club + manager->GetRating()) / 2, club - 4, club + 2) : club;
    return engine::Truncate(blended);
}

int Club::GetAcademyRating() const
{
    constexpr int kWithoutManager = 50;
    const Staff* manager = GetStaffMember(StaffType::AcademyManager);
    const int rating = manager ? manager->GetRating() : kWithoutManager;
    return (2 * rating + 8 * _youthLevel + 48) / 3;
}

/// Medical facilities speed up every recovery; at the user's club the physio does too, if he's better than the squad.
float Club::GetHealingModifier()
{
    float staff = 0.03f;
    if (this == MyClub())
    {
        const Staff* physio = GetStaffMember(StaffType::Physiotherapist);
        staff = physio ? std::clamp((physio->GetRating() - GetClubRating()) * 0.02f, -0.1f, 0.1f) : -0.1f;
    }
    return 0.85f + 0.05f * _medicalLevel + staff;
}

Staff* Club::GetStaffMember(StaffType type) const { return _staffController->GetStaffMember(type); }
Staff* Club::GetAssistantManager() const { return _staffController->GetAssistantManager(); }

/// Demanding boards of high divisions leave their head of football only the coaching.
UserRole Club::GetManagerRoleAtClub() const
{
    const int tier = GetTier(true);
    return tier > 0 && (_boardStyle + _boardType) / tier >= 4 ? UserRole::Coach : UserRole::Manager;
}
