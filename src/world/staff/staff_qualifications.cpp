/*
 * Turns a rating into one of six qualification levels and looks up the text for that level.
 * Coaches and physios share the same limits and differ only in the term that is looked up.
 */
#include "engine/text/terms.h"
#include "world/records/staff.h"

#include <algorithm>
#include <span>

namespace
{
constexpr int kCoachingLevels = 6;
// Five limits separate six levels, so a change here must go with kCoachingLevels.
constexpr int kCoachingLimits[] = {50, 60, 70, 80, 90}; // the rating from which the next level holds

int LevelOf(int rating, std::span<const int> limits)
{
    // Counts the limits reached: 49 gives level 1, 50 gives 2, and 75 passes three limits and
    // gives 4.
    return 1 + static_cast<int>(std::ranges::count_if(limits, [rating](int limit) { return rating >= limit; }));
}

std::string Licence(const char* term, int level)
{
    // The level number is appended to the term to form the key. Levels outside 1 to 6 give an
    // empty text.
    return level >= 1 && level <= kCoachingLevels ? engine::Terms::Get(term + std::to_string(level)) : std::string();
}

std::string Physio(int level) { return Licence("PhysioQualifications", level); }
// At the top level the next one is the same, so 90 and above still name level 6.
int NextLevel(int rating) { return std::min(Staff::GetCoachingLevelFromRating(rating) + 1, kCoachingLevels); }
}

int Staff::GetCoachingLevelFromRating(int rating) { return LevelOf(rating, kCoachingLimits); }
std::string Staff::GetCoachingStringForLevel(int level) { return Licence("CoachingQualification", level); }
std::string Staff::GetCoachingQualification(int rating)
{
    return GetCoachingStringForLevel(GetCoachingLevelFromRating(rating));
}
std::string Staff::GetPhysioQualification(int rating) { return Physio(GetCoachingLevelFromRating(rating)); }
std::string Staff::GetNextCoachingQualification(int rating) { return GetCoachingStringForLevel(NextLevel(rating)); }
std::string Staff::GetNextPhysioQualification(int rating) { return Physio(NextLevel(rating)); }

std::string Staff::GetNextQualification(const Staff& staff)
{
    switch (staff.GetStaffType())
    {
    case StaffType::Max:
        return {};
    // These three types take their titles from the physio list.
    case StaffType::Physiotherapist:
    case StaffType::CommercialManager:
    case StaffType::SportsScientist:
        return GetNextPhysioQualification(staff.GetRating());
    default:
        return GetNextCoachingQualification(staff.GetRating());
    }
}
