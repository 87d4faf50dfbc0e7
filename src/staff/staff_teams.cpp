#include "staff/staff_teams.h"

#include "staff/staff_controller.h"
#include "world/records/staff.h"

#include <algorithm>

/// Two who do the same work are a little more than their mean.
static float Together(float one, float other) { return std::min((one + other) * 0.5f * 1.05f, 100.0f); }

/// The head coach sees to all of it, each specialist to his own part.
CoachingTeam GetCoachingTeamRating(StaffController& staff)
{
    const Staff& coach = *staff.GetStaffMember(StaffType::HeadCoach);
    const auto area = [&staff](float own, StaffType specialist) {
        return staff.IsVacant(specialist)
                   ? own
                   : Together(own, static_cast<float>(staff.GetStaffMember(specialist)->GetRating()));
    };
    CoachingTeam team;
    team.goalkeeping = area(coach._attribute1, StaffType::GKCoach);
    team.defence = area(coach._attribute2, StaffType::DefensiveCoach);
    team.midfield = area(coach._attribute3, StaffType::PossessionCoach);
    team.attack = area(coach._attribute4, StaffType::AttackingCoach);
    team.setPieces = area(coach._attribute5, StaffType::SetPieceCoach);
    team.overall = (team.goalkeeping + team.defence + team.midfield + team.attack + team.setPieces) / 5;
    return team;
}

/// The manager and his assistants; the academy counts for the players' development, the coaches for the coaching.
ManagementTeam GetManagementTeamRating(StaffController& staff)
{
    const Staff& manager = *staff.GetStaffMember(StaffType::Manager);
    const Staff& academy = *staff.GetStaffMember(StaffType::AcademyManager);
    const Staff* first = staff.GetStaffMember(StaffType::AssistantManager1);
    const Staff* second = staff.GetStaffMember(StaffType::AssistantManager2);
    const auto assistants = [&](float Staff::*attribute) {
        if (first && second)
            return Together(first->*attribute, second->*attribute);
        const Staff* only = first ? first : second;
        return only ? only->*attribute : 0;
    };
    const auto both = [&](float Staff::*attribute) { return assistants(attribute) + manager.*attribute; };

    ManagementTeam team;
    team.reputation = both(&Staff::_attribute1) / 2;
    team.tactical = both(&Staff::_attribute2) / 2;
    const float development = both(&Staff::_attribute3) + 2 * academy._attribute3;
    const Staff* u23 = staff.GetStaffMember(StaffType::U23Manager);
    team.playerDevelopment = u23 ? (development + 2 * u23->_attribute3) / 6 : development / 4;
    team.coaching = (both(&Staff::_attribute4) + 2 * GetCoachingTeamRating(staff).overall) / 4;
    team.manManagement = both(&Staff::_attribute5) / 2;
    team.overall = (team.reputation + team.tactical + team.playerDevelopment + team.coaching + team.manManagement) / 5;
    return team;
}

float GetCoachingLevel(StaffController& staff, PlayerRole playerRole)
{
    const CoachingTeam coaches = GetCoachingTeamRating(staff);
    const float areas[] = {coaches.goalkeeping, coaches.defence, coaches.midfield, coaches.attack};
    const auto area = static_cast<std::size_t>(playerRole);
    return ((area < std::size(areas) ? areas[area] : coaches.overall) +
            GetManagementTeamRating(staff).playerDevelopment) /
           2;
}
