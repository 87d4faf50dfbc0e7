/*
 * Decides which jobs a member of staff can do, wants and will accept. A table indexed by StaffType
 * gives each role its family, rank and priority. A person's staff type selects the roles open to
 * him, and his ratings in them give a main and a backup wish. The acceptance tests rest on those
 * wishes: a manager also weighs a lesser job against the club's standing, while the others take a
 * role of their family only if they wish for it.
 */
#include "world/records/club.h"
#include "world/records/staff.h"

#include <utility>

namespace
{
struct Role
{
    // The kind of person who fills the role, not the role itself. The role HeadCoach belongs to
    // the family Manager, while the family HeadCoach holds the specialist coaches.
    StaffType family = StaffType::Max;
    float rank = 0;     // how senior the role is
    float priority = 0; // management only, 1 the most senior
};

// By StaffType.
constexpr Role kRoles[] = {
    {StaffType::Manager, 6, 1},           // Manager
    {StaffType::Manager, 3.5f, 2.5f},     // AssistantManager1
    {StaffType::Manager, 3.5f, 3},        // HeadCoach
    {StaffType::Physiotherapist, 0, 0},   // Physiotherapist
    {StaffType::Manager, 2.5f, 3},        // AcademyManager
    {StaffType::HeadScout, 4, 0},         // HeadScout
    {StaffType::CommercialManager, 0, 0}, // CommercialManager
    {StaffType::SportsScientist, 0, 0},   // SportsScientist
    {StaffType::HeadScout, 2, 0},         // OverseasScout
    {StaffType::Manager, 2.5f, 3.5f},     // U23Manager
    {StaffType::Manager, 2.5f, 4},        // AssistantManager2
    {StaffType::HeadCoach, 1, 0},         // GKCoach
    {StaffType::HeadCoach, 2.5f, 0},      // DefensiveCoach
    {StaffType::HeadCoach, 2.5f, 0},      // PossessionCoach
    {StaffType::HeadCoach, 2.5f, 0},      // AttackingCoach
    {StaffType::HeadCoach, 1.5f, 0},      // SetPieceCoach
    {StaffType::HeadScout, 1, 0},         // YouthScout
};

// Max and values outside the table get a blank Role: family Max, rank 0, priority 0. So the
// getters below can be asked about Max, which GetDesiredRoles gives when it finds no role.
Role Of(StaffType role)
{
    // The enum value is the row number, so a new StaffType needs its row at the same place in the
    // table.
    const bool isRole = role >= StaffType::Manager && role < StaffType::Max;
    return isRole ? kRoles[static_cast<std::size_t>(role)] : Role();
}

// What people of each family may do, the most wanted first. Every coach can take the goalkeepers.
constexpr StaffType kManagement[] = {StaffType::Manager,           StaffType::AssistantManager1,
                                     StaffType::AssistantManager2, StaffType::AcademyManager,
                                     StaffType::U23Manager,        StaffType::HeadCoach};
constexpr StaffType kCoaching[] = {StaffType::GKCoach};
constexpr StaffType kScouting[] = {StaffType::HeadScout, StaffType::YouthScout, StaffType::OverseasScout};
constexpr StaffType kPhysio[] = {StaffType::Physiotherapist};
constexpr StaffType kCommercial[] = {StaffType::CommercialManager};
constexpr StaffType kScience[] = {StaffType::SportsScientist};
}

StaffType Staff::GetRoleType(StaffType role) { return Of(role).family; }
float Staff::GetRoleRank(StaffType role) { return Of(role).rank; }
float Staff::GetManagementRolePriority(StaffType role) { return Of(role).priority; }

// The span views a constant array that lives as long as the program, so callers may keep it. Its
// order matters, because GetDesiredRoles settles ties by it. Other staff types get an empty span.
std::span<const StaffType> Staff::GetPotentialRolesForStaff() const
{
    switch (GetStaffType())
    {
    case StaffType::Manager:
        return kManagement;
    case StaffType::HeadCoach:
        return kCoaching;
    case StaffType::HeadScout:
        return kScouting;
    case StaffType::Physiotherapist:
        return kPhysio;
    case StaffType::CommercialManager:
        return kCommercial;
    case StaffType::SportsScientist:
        return kScience;
    default:
        return {};
    }
}

// One pass keeps the two best rated roles. With ratings 70, 75, 72 the first role leads, the
// second pushes it down to backup, and the third then replaces it there. On equal ratings the
// earlier role keeps its place. A list of one role leaves the backup at Max.
void Staff::GetDesiredRoles(StaffType& mainRole, StaffType& backupRole) const
{
    mainRole = backupRole = StaffType::Max;
    // Below zero, so that a role rated 0 can still be chosen.
    float best = -1, second = -1;
    for (const StaffType role : GetPotentialRolesForStaff())
    {
        // The first assistant's seat stands for both; otherwise the same job could fill the main
        // and the backup wish.
        if (role == StaffType::AssistantManager2)
            continue;
        const float rating = GetRatingForRole(role);
        if (rating > best)
        {
            // The old leader moves down together with its rating, before the new one overwrites
            // it.
            backupRole = std::exchange(mainRole, role);
            second = std::exchange(best, rating);
        }
        else if (rating > second)
        {
            backupRole = role;
            second = rating;
        }
    }
}

/// One assistant's seat is as good as the other.
bool Staff::IsDesiredRole(StaffType role, bool includeBackupRoles) const
{
    StaffType mainRole, backupRole;
    GetDesiredRoles(mainRole, backupRole);
    const auto suits = [role](StaffType wanted) {
        return role == wanted || (IsAssistantRole(role) && IsAssistantRole(wanted));
    };
    return suits(mainRole) || (includeBackupRoles && suits(backupRole));
}

bool Staff::IsAssistantRole(StaffType role)
{
    return role == StaffType::AssistantManager1 || role == StaffType::AssistantManager2;
}

// The whole management family counts, so assistants, the academy manager and the U23 manager are
// major too.
bool Staff::IsMajorStaffMember() const
{
    const StaffType role = GetStaffRole(true);
    return GetRoleType(role) == StaffType::Manager || role == StaffType::CommercialManager;
}

// Not the opposite of IsMajorStaffMember: the defensive, possession, attacking and set piece
// coaches are neither.
bool Staff::IsMinorStaffMember() const
{
    switch (GetStaffRole(true))
    {
    case StaffType::OverseasScout:
    case StaffType::GKCoach:
    case StaffType::Physiotherapist:
    case StaffType::SportsScientist:
    case StaffType::YouthScout:
    case StaffType::HeadScout:
        return true;
    default:
        return false;
    }
}

/// He takes the job that he wants. A lesser one tempts him at a club above his class, but not too far above it.
Staff::ManagementRoleResponse Staff::WillStaffAcceptManagementRoleFromClub(StaffType role, Club* club) const
{
    using enum ManagementRoleResponse;
    if (GetStaffType() != StaffType::Manager || !club)
        return NotInterested;
    StaffType mainRole, backupRole;
    GetDesiredRoles(mainRole, backupRole);
    // The job he wants is accepted before the club's rating is looked at.
    if (role == mainRole || (IsAssistantRole(role) && IsAssistantRole(mainRole)))
        return Accept;

    const float rating = GetRatingForRole(role);
    // Positive when the offered role ranks lower: from AssistantManager1 at 3.5 to AcademyManager
    // at 2.5 gives 1.
    const float stepDown = GetRoleRank(mainRole) - GetRoleRank(role);
    const auto clubRating = static_cast<float>(club->GetClubRating());
    if (rating < clubRating && stepDown > 2)
        return NotInterested;
    const float lessSenior = GetManagementRolePriority(role) - GetManagementRolePriority(mainRole);
    // Each point of lower seniority adds 5 percent. An assistant rated 70 as AcademyManager has a
    // step down of 1 and a priority gap of 0.5, so (70 + 1) * 1.025 = 72.8. A club rated 75 passes
    // the next test, and he accepts if its attractiveness is at most about 79.
    const float standing = (rating + stepDown) * (1 + lessSenior * 5 / 100);
    if (standing > clubRating)
        return NotInterested;
    return standing >= 0.92f * club->GetClubAttractiveness() ? Accept : NotReady;
}

bool Staff::WillStaffAcceptRoleFromClub(StaffType role, Club* club) const
{
    // Nobody changes family, whatever his rating for the role.
    if (GetRoleType(role) != GetStaffType())
        return false;
    // NotReady and NotInterested both become a plain no here. Only managers compare the club; for
    // the others it plays no part.
    if (GetStaffType() == StaffType::Manager)
        return WillStaffAcceptManagementRoleFromClub(role, club) == ManagementRoleResponse::Accept;
    return IsDesiredRole(role, true);
}

/// Above 0 the change appeals to him. He is readier for it when his contract runs out, and not in his first year.
float Staff::GetStaffRoleChangeValue(StaffType newRole) const
{
    // Rank is added to rating, so a senior job can outweigh a slightly worse fit: from
    // AssistantManager1 at 70 + 3.5 to Manager at 69 + 6 is a gain of 1.5.
    const auto standing = [this](StaffType role) { return GetRatingForRole(role) + GetRoleRank(role); };
    float value = standing(newRole) - standing(GetStaffRole(true));
    if (GetRemainingContractMonths() < 12)
        value += 1;
    // Both adjustments can apply at once, which leaves him 1 down.
    if (GetTimeInJob() < 365)
        value -= 2;
    // Morale of 100 changes nothing; 50 takes off half a point.
    return _morale / 100 - 1 + value;
}
