/*
 * Turns players into staff, either as free agents or directly in a seat at their own club. Both
 * ways take a staff record with TakeRecord, overwrite it with the player's person in BecomeStaff
 * and then set the rating; the move within a club goes on to wage, contract and seat. The last
 * method lists the vacant seats that a club could offer to somebody who stops playing.
 */
#include "staff/staff_controller.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "squad/squad_controller.h"
#include "staff/contract_terms.h"
#include "staff/draw_habits.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
constexpr StaffType kNewCareers[] = {StaffType::Manager, StaffType::AssistantManager1, StaffType::HeadCoach,
                                     StaffType::AcademyManager, StaffType::U23Manager};

/// The record of somebody who retired, or a fresh one.
Staff& TakeRecord(bool forKeyRole)
{
    // A record found here still describes its former owner, so a caller that needs his name must
    // read it before BecomeStaff.
    DataManager* data = DataManager::Instance();
    const auto retired = std::ranges::find_if(data->Staffs, [forKeyRole](const Staff* person) {
        return person->_clubID < 1 && StaffController::IsKeyRole(person->_position) == forKeyRole;
    });
    if (retired != data->Staffs.end())
        return **retired;
    auto created = std::make_unique<Staff>();
    created->_staffID = static_cast<std::int16_t>(data->GetNextFreeStaffID());
    return data->AddStaff(std::move(created));
}

/// The player begins a career in the dugout. Nothing of the record's former owner remains but the id.
void BecomeStaff(const Player& player, Staff& record, StaffType role)
{
    const std::int16_t id = record._staffID;
    // The record is overwritten in place, so pointers to it stay valid but now mean the new
    // person. The id is set aside first because the assignment wipes it.
    record = Staff();
    record._staffID = id;
    record._clubID = Club::FREE_AGENT;
    record._name = player._playerName;
    record.SetPreferredPlaystyle(static_cast<PlayStyle>(player._preferredPlaystyle));
    record._dob = player._dob;
    record._countryID = player._countryID;
    record._morale = player._morale;
    record._avatarID = player._avatarID;
    DrawHabits(record);
    record.SetStaffRole(role);
}

/// A star starts well, but not as well as he played; of the others some are gifted and some aren't.
int FirstRating(const Player& player)
{
    constexpr int kStar = 84;
    const int overall = player.GetRoundedOverallRating();
    // An 84 starts between 79 and 83, a 92 between 86 and 88. Among the others a 70 gets 55 to 84,
    // and a 60 gets 48 to 74.
    return overall >= kStar ? Random::Between(std::max(overall, 85) - 6, std::min(overall, 89) - 1)
                            : Random::Between(std::max(overall - 15, 48), std::min(overall, 73) + 14);
}
}

/// Max is any key role. With `recycle` the player's record goes on as the person whose place he takes.
Staff* StaffController::CreateStaffMemberFromPlayer(Player* player, StaffType role, bool recycle)
{
    if (!player)
        return nullptr;
    if (role == StaffType::Max)
        role = kNewCareers[Random::Below(0, std::size(kNewCareers))];
    Staff& member = TakeRecord(true);
    const std::string formerName = member._name;
    const Country formerCountry = member._countryID;
    BecomeStaff(*player, member, role);
    member.SetRating(FirstRating(*player), role);
    if (recycle && !formerName.empty())
    {
        // Only now may the player be renamed, since BecomeStaff has copied his own name and
        // country. A fresh record has no former name, and then he stays as he is.
        player->_playerName = formerName;
        player->_countryID = formerCountry;
    }
    return &member;
}

/// A player of the club joins its staff. He earns at least the manager's wage, before the role's share of it.
Staff* StaffController::MovePlayerIntoStaffRoleWithinClub(Player& player, StaffType newRole)
{
    const auto reference = static_cast<float>(GetStaffMember(StaffType::Manager)->Wage());
    // With a manager on 1000, a player on 4000 counts as 1500 and one on 600 as 1000. The
    // manager's wage is read before Detach, as his may be the seat that is filled.
    const float wage = std::clamp(static_cast<float>(player.Wage()), reference, 1.5f * reference);
    const float squad = static_cast<float>(_club->GetClubRating());
    Staff& member = TakeRecord(IsKeyRole(newRole));
    BecomeStaff(player, member, newRole);
    member.SetRating(IsSupportRole(newRole) ? GetSupportStaffRating(newRole)
                                            : engine::Truncate(Random::Real(0.9f * squad, squad)),
                     newRole);

    Detach(newRole);
    member.SetClub(_club);
    member.SetWage(std::max<float>(wage * Staff::GetWageModifier(newRole), Staff::minStaffWage));
    member.SetContract(DateManager::gameDate, ContractTerms::EndAfter(0));
    member.ExtendContract(1, -1);
    Seat(newRole) = &member;
    _club->_squadController->ReleasePlayer(&player, false, nullptr, 0);
    if (IsMyClub())
        ClearApplications(newRole);
    return &member;
}

std::vector<StaffType> Club::GetAvailableStaffRoleForRetiringPlayer(const Player& player) const
{
    using enum StaffType;
    constexpr std::size_t kMost = 4;
    std::vector<StaffType> roles;
    const auto offer = [&](StaffType role) {
        // The order of the offers is the priority. A goalkeeper at a club with all these seats
        // empty gets GKCoach, both assistants and AcademyManager. The check for duplicates keeps
        // GKCoach from coming twice when the list reaches it.
        if (roles.size() < kMost && _staffController->IsVacant(role) && std::ranges::count(roles, role) == 0)
            roles.push_back(role);
    };
    if (player.GetRole() == PlayerRole::GoalKeeper)
        offer(GKCoach);
    for (const StaffType role : {AssistantManager1, AssistantManager2, AcademyManager, U23Manager, HeadCoach, GKCoach,
                                 HeadScout, YouthScout, OverseasScout, Physiotherapist, SportsScientist})
        offer(role);
    return roles;
}
