#include "engine/core/numbers.h"
#include "goals/achievement_manager.h"
#include "squad/tactics/managers_demands.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <span>

namespace
{
struct Weight
{
    StaffType role;
    int weight;
};

constexpr Weight kImportance[] = {
    {StaffType::Manager, 3},           {StaffType::AssistantManager1, 2}, {StaffType::HeadCoach, 2},
    {StaffType::HeadScout, 1},         {StaffType::Physiotherapist, 1},   {StaffType::AcademyManager, 2},
    {StaffType::CommercialManager, 2}, {StaffType::SportsScientist, 1},
};

// Who develops the first team, and who develops the young.
constexpr Weight kDevelopment[] = {
    {StaffType::AssistantManager1, 2}, {StaffType::HeadCoach, 3}, {StaffType::SportsScientist, 1}};
constexpr Weight kU21Development[] = {
    {StaffType::HeadCoach, 1}, {StaffType::U23Manager, 4}, {StaffType::AcademyManager, 1}};

int MeanMorale(const StaffController& staff, bool ofMajorStaff)
{
    float sum = 0;
    int count = 0;
    for (const Staff* member : staff.GetAllStaff())
        if (member && (!ofMajorStaff || member->IsMajorStaffMember()))
        {
            sum += member->_morale;
            ++count;
        }
    return count ? engine::Truncate(sum / static_cast<float>(count)) : 0;
}

float WeightedRating(StaffController& staff, std::span<const Weight> weights)
{
    int sum = 0, total = 0;
    for (const auto [role, weight] : weights)
        if (Staff* member = staff.GetStaffMember(role))
        {
            sum += weight * member->GetRating();
            total += weight;
        }
    return total ? static_cast<float>(sum) / static_cast<float>(total) : 0;
}
}

/// The user answers for all of his staff; other clubs are judged by the key people.
int StaffController::GetStaffRating()
{
    const bool isMyClub = _club == MyClub();
    int sum = 0, count = 0;
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
    {
        const auto role = static_cast<StaffType>(seat);
        if (!isMyClub && !IsKeyRole(role))
            continue;
        if (Staff* member = GetStaffMember(role))
        {
            sum += member->GetRating();
            ++count;
        }
    }
    if (isMyClub && sum >= 90 * count)
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Have90PlusRatedStaff);
    return sum / count;
}

float StaffController::GetWeightedStaffRating() { return WeightedRating(*this, kImportance); }
float StaffController::GetStaffDevelopmentRating() { return WeightedRating(*this, kDevelopment); }
float StaffController::GetU21StaffDevelopmentRating() { return WeightedRating(*this, kU21Development); }

int StaffController::GetAverageStaffMorale() const { return MeanMorale(*this, false); }
int StaffController::GetAverageMajorStaffMorale() const { return MeanMorale(*this, true); }

void StaffController::AdjustStaffMoraleForAnyClubMode()
{
    const float stepDown = User().GetRating() - static_cast<float>(_club->GetClubRating());
    for (Staff* member : _allStaff)
        if (member)
            member->_morale = std::clamp(member->_morale + stepDown, 45.0f, 85.0f);
}

/// From 0 to 1. Without a commercial manager the manager does it on the side.
float StaffController::GetCommercialLevel()
{
    if (const Staff* commercial = Seat(StaffType::CommercialManager))
        return 0.01f * static_cast<float>(commercial->GetRating());
    return 0.0075f * static_cast<float>(GetStaffMember(StaffType::Manager)->GetRating());
}

/// Those that the user left to his manager are no fault of his.
std::vector<StaffType> StaffController::GetKeyStaffRolesUnfilled() const
{
    using enum StaffType;
    std::vector<StaffType> roles = {Manager, AssistantManager1, HeadCoach, AcademyManager};
    std::erase_if(roles, [this](StaffType role) {
        return !IsVacant(role) || (IsMyClub() && IsLeftToManager(role)) ||
               (role == AssistantManager1 && IsReal(GetAssistantManager()));
    });
    return roles;
}

void StaffController::AdjustStaffRatings(float keyRoles, float otherRoles)
{
    for (std::size_t seat = 0; seat < _allStaff.size(); ++seat)
        if (Staff* member = _allStaff[seat])
            member->AdjustRatingByAmount(IsKeyRole(static_cast<StaffType>(seat)) ? keyRoles : otherRoles);
}

void StaffController::BoostStaffMoraleByAmount(float amount)
{
    for (Staff* member : _allStaff)
        if (member)
            member->AdjustMorale(amount);
}
