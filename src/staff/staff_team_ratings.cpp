#include "calendar/game_controller.h"
#include "engine/core/numbers.h"
#include "goals/achievement_manager.h"
#include "staff/staff_controller.h"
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

// Who develops the first team, and who develops the young.
constexpr Weight kDevelopment[] = {
    {StaffType::AssistantManager1, 2}, {StaffType::HeadCoach, 3}, {StaffType::SportsScientist, 1}};
constexpr Weight kU21Development[] = {
    {StaffType::HeadCoach, 1}, {StaffType::U23Manager, 4}, {StaffType::AcademyManager, 1}};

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

float StaffController::GetStaffDevelopmentRating() { return WeightedRating(*this, kDevelopment); }
float StaffController::GetU21StaffDevelopmentRating() { return WeightedRating(*this, kU21Development); }

int StaffController::GetAverageStaffMorale() const
{
    float sum = 0;
    const auto isFilled = [](const Staff* member) { return member != nullptr; };
    for (const Staff* member : _allStaff)
        sum += member ? member->_morale : 0;
    const auto count = std::ranges::count_if(_allStaff, isFilled);
    return count ? engine::Truncate(sum / static_cast<float>(count)) : 0;
}

void StaffController::AdjustStaffMoraleForAnyClubMode()
{
    const float stepDown = User().GetRating() - static_cast<float>(_club->GetClubRating());
    for (Staff* member : _allStaff)
        if (member)
            member->_morale = std::clamp(member->_morale + stepDown, 45.0f, 85.0f);
}
